using PlayTest = Orvane.QuestionsUIState.PlayTest;

namespace Orvane;

/// <summary>What one is quizzed about when a quiz of a playlist, a play or some of its options is asked for.</summary>
public static class QuizSources
{
    /// <summary>The options to be asked about, in order. There are none when their play has left the playbook.</summary>
    public static IEnumerable<(PlayData Play, int Option)> Quizzes(ACTIONS source, Config playbook, ActivePlayState activePlay, PlaybookUIState choices)
    {
        PlayData? play = playbook.GetPlayWithId(activePlay.ActivePlay?.Id);
        return source switch
        {
            ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ => playbook.GetAvailablePlayIdsForPlaylist(choices.ActivePlaylistID)
                .SelectMany(id => playbook.PlaysById[id].OptionsWithQuestions().Select(option => (playbook.PlaysById[id], option))),
            ACTIONS.LEARN_PANEL_PLAY_QUIZ when play != null => Asked(option => option == activePlay.ActivePlay!.PlayOption),
            ACTIONS.LEARN_PANEL_OPTION_QUIZ when play != null => Asked(choices.OptionQuizOptions.Contains),
            _ => [],
        };

        IEnumerable<(PlayData, int)> Asked(Func<int, bool> isChosen) => play.OptionsWithQuestions().Where(isChosen).Select(option => (play, option));
    }

    public static PlayTest Build(ACTIONS source, Config playbook, ActivePlayState activePlay, PlaybookUIState choices)
    {
        string subject = activePlay.ActivePlay?.FullName ?? "";
        PlayTest test = source switch
        {
            ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ => new(PlayTest.QUIZ_SOURCE.PLAYLIST_QUIZ, playbook.PlaylistsById[choices.ActivePlaylistID!].Name),
            ACTIONS.LEARN_PANEL_PLAY_QUIZ => new(PlayTest.QUIZ_SOURCE.PLAY_QUIZ, subject),
            _ => new(PlayTest.QUIZ_SOURCE.OPTION_QUIZ, subject),
        };

        // A quiz asks about the option that is selected when it is made.
        foreach ((PlayData play, int option) in Quizzes(source, playbook, activePlay, choices).ToArray())
        {
            play.SetOption(option);
            test.AddQuiz(play);
        }

        return test;
    }
}
