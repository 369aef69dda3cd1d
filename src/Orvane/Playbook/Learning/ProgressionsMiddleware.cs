using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>Records how far the user has come with each play, and keeps it on the device.</summary>
public sealed class ProgressionsMiddleware : OrvaneMiddleware
{
    /// <summary>The record that is being written now, and all before it: each is joined with what the file holds.</summary>
    Task storing = Task.CompletedTask;

    /// <summary>Records that could not be written, by their places.</summary>
    readonly Dictionary<(string Folder, string File), PlayProgressionData> unsaved = [];

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        switch (action.Action)
        {
            case ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG or ACTIONS.UPDATE_CONFIG_FOR_AUTH_USER:
                CheckRedownload(state.SettingsState.GetSetting<int>(SETTINGS.CONFIG_REDOWNLOAD_TRIGGER), dispatch);
                break;
            case ACTIONS.CONFIG_LOADED:
                World.Current.Jobs.Forget(LoadAll(state.ConfigState.Config.PlaysById.Values, state.ConfigState, dispatch), "progress with plays");
                break;
            case ACTIONS.SYSTEM_PLAY_COMPLETE
                when state.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE && state.ActivePlayState is { ShowQuestions: false, ActivePlay: { } play }:
                Improve(play, state.ConfigState, dispatch, progress => progress.Watch(play.PlayOption));
                break;
            case ACTIONS.PRACTICE_MODE_GRADE_OPEN when state.ActivePlayState.ActivePlay is { } practised:
                int grade = action.Get<PlayerTestPerformance>().PerformanceMetric;
                Improve(practised, state.ConfigState, dispatch, progress => PlayProgressionData.Raise(progress.PracticeScore, practised.PlayOption, grade));
                break;
            case ACTIONS.IN_PLAY_QUIZ_ENDED:
                foreach (var quizzes in state.UIState.QuestionsUIState.ActiveTest!.TestList.GroupBy(quiz => quiz.PlayId))
                {
                    if (state.ConfigState.Config.GetPlayWithId(quizzes.Key) is not { } quizzed) continue;
                    // All options first: each has its own grade.
                    Improve(quizzed, state.ConfigState, dispatch,
                        progress => quizzes.Count(quiz => quiz.PlayLastModified == quizzed.LastModified
                            && PlayProgressionData.Raise(progress.QuizScore, quiz.OptionNumber, quiz.Grade)) > 0);
                }

                break;
            case ACTIONS.TEST_CLEAR_PROGRESSIONS when state.ConfigState.CurrentUserData?.Id is { } user:
                World.Current.Outside.Data.DeleteFolder(FileUtility.FolderOf(user, FileUtility.ProgressionsFolder));
                break;
            case ACTIONS.APPLICATION_QUIT:
                SaveRest();
                break;
        }

        return action;
    }

    static void CheckRedownload(int answered, Action<OrvaneAction> dispatch)
    {
        int asked = KelvoRemoteSettings.RedownloadTrigger;
        if (answered >= asked) return;
        try { PlaybookFiles.OutdateAll(); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { Logger.Error("{0}", exception.Message); }
        dispatch(new(ACTIONS.SETTINGS_SET_INT, (SETTINGS.CONFIG_REDOWNLOAD_TRIGGER, asked)));
    }

    static string Folder => FileUtility.FolderOf(Globals.GetLastUserId(), FileUtility.ProgressionsFolder);

    /// <summary>A play that was changed may have come back with more options than its record knows.</summary>
    static PlayProgressionData ProgressionOf(PlayData play, ConfigState playbook)
    {
        PlayProgressionData? known = playbook.PlayProgressionsById.GetValueOrDefault(play.Id);
        if (known?.Watched.Length == play.PlayOptions.Length) return known;
        PlayProgressionData fitting = PlayProgressionData.For(play.Id, play.PlayOptions.Length);
        return known == null ? fitting : fitting.MergedWith(known);
    }

    /// <summary>Everybody knows at once; the file follows. What cannot be written still counts, and is tried again until the program ends.</summary>
    void Improve(PlayData play, ConfigState playbook, Action<OrvaneAction> dispatch, Predicate<PlayProgressionData> improve)
    {
        // A refresh has brought a changed play meanwhile, with which everybody begins anew.
        if (playbook.Config.GetPlayWithId(play.Id) is { } current && current.LastModified != play.LastModified) return;
        PlayProgressionData progression = ProgressionOf(play, playbook);
        if (!improve(progression)) return;
        dispatch(new(ACTIONS.CONFIG_STORE_PROGRESSION, progression));
        Store(progression, (Folder, FileUtility.PlayVersionFileName(play)));
    }

    void Store(PlayProgressionData progression, (string Folder, string File) place)
    {
        storing = updateStoredProgression(storing, progression, place);
        World.Current.Jobs.Forget(storing, "progress with a play");
    }

    async Task updateStoredProgression(Task before, PlayProgressionData progression, (string Folder, string File) place)
    {
        await before.Ended();
        // While a playbook comes in, nobody has read yet what was reached before.
        if (await ReadStored(place.File, place.Folder) is { } stored) progression.MergedWith(stored);
        try
        {
            await FileUtility.WriteFileAsync(JsonSerializer.Serialize(progression), place.File, place.Folder);
            unsaved.Remove(place);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Logger.Log("PlayProgression could not be updated\n\terror: {0}", exception.Message);
            if (unsaved.Count == 0) World.Current.Jobs.Forget(TryAgain(), "progress with a play");
            unsaved[place] = progression;
            World.Current.Get<SavingTrouble>().Tell(exception.Message);
        }
    }

    async Task TryAgain()
    {
        do
        {
            await World.Current.Jobs.Seconds(SavingTrouble.Patience);
            SaveRest();
            await storing.Ended();
        }
        while (unsaved.Count > 0);
    }

    void SaveRest()
    {
        foreach ((var place, PlayProgressionData progression) in unsaved) Store(progression, place);
    }

    async Task LoadAll(List<PlayData> plays, ConfigState playbook, Action<OrvaneAction> dispatch)
    {
        string folder = Folder;
        await storing.Ended();
        foreach (PlayData play in plays)
        {
            PlayProgressionData? stored = await ReadStored(FileUtility.PlayVersionFileName(play), folder);
            // Somebody else may have signed in meanwhile, with the same plays.
            if (folder != Folder) return;
            // Another refresh may have changed the play while the file was read.
            if (stored == null || playbook.Config.GetPlayWithId(play.Id) != play) continue;
            // It may have been watched to its end meanwhile.
            dispatch(new(ACTIONS.CONFIG_STORE_PROGRESSION, ProgressionOf(play, playbook).MergedWith(stored)));
        }
    }

    /// <summary>None when there is no record, or none that can be read.</summary>
    static async Task<PlayProgressionData?> ReadStored(string file, string folder)
    {
        if (!FileUtility.FileExists(file, folder)) return null;
        try
        {
            string text = await FileUtility.LoadFileAsync(file, folder);
            return JsonSerializer.Deserialize<PlayProgressionData>(text) is { Watched: not null, QuizScore: not null, PracticeScore: not null } stored
                ? stored : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Logger.Warn("Error gathering progression data\n\t{0}", exception.Message);
            return null;
        }
    }
}
