/*
 * Works out the next state of the open play from an action and the neighbouring states. Reduce
 * deals with a reset first, then fills an empty selection and lets ReducePlay handle what needs an
 * open play, then leaves a finished quiz, and last runs the switch for the rest. Options and
 * mirroring change the PlayData record itself, and the overlay switches sit in an object that the
 * copies share, so these changes show through the old state too.
 */
using Engine;
using Kelvo;

namespace Orvane;

public static class ActivePlayReducer
{
    public static ActivePlayState Reduce(
        ActivePlayState old, OrvaneAction action, ActiveModeState activeMode, ConfigState config, QuestionsUIState questions,
        TimeState time, PlaybookUIState playbook)
    {
        if (action.Action is ACTIONS.GAME_REFRESH_STORE or ACTIONS.ERROR_POST_ERROR) return new();

        var next = new Draft<ActivePlayState>(old);
        if (old.ActivePlay is { } open)
        {
            // An empty id means that nobody has been selected yet. A choice that found nobody
            // leaves NoPlayer, which is not empty, so it is not replaced here.
            if (old.ActivePlayerId.Length == 0 && open.Players.GetFirstPlayer() != null) SelectFirstVisiblePlayer(next.Edit);
            ReducePlay(ref next, open, action, activeMode, time);
        }

        // The quiz ends by what the states say, on whichever action comes next. This stands before
        // the switch so that a retry in the same call finds ShowQuestions off and saves the
        // restored settings, not the quiz's own.
        if (old.ShowQuestions && time.PlayComplete && IsQuizOver(questions, config.Config)) LeaveQuiz(next.Edit);

        switch (action.Action)
        {
            case ACTIONS.SYSTEM_LOAD_PLAY:
                LoadPlay(next.Edit, config.Config.GetPlayWithId(action.Data as string));
                break;
            case ACTIONS.SELECT_PLAY_MENU_LOG_OUT or ACTIONS.SETTINGS_MENU_LOG_OUT:
                next.Edit.ActivePlay = null;
                break;

            case ACTIONS.SELECT_PLAY_MENU_PLAYLIST_WATCH:
                next.Edit.WatchPlaylist = true;
                next.Edit.PlaylistWatchList = config.Config.GetAvailablePlayIdsForPlaylist(playbook.ActivePlaylistID);
                // The list's first play has been opened already.
                next.Edit.PlaylistWatchIndex = 0;
                break;
            case ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY or ACTIONS.SYSTEM_END_PLAYLIST_WATCH or ACTIONS.PRACTICE_MODE_MENU_CONFIRM:
                next.Edit.WatchPlaylist = false;
                break;

            case ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ or ACTIONS.LEARN_PANEL_PLAY_QUIZ or ACTIONS.LEARN_PANEL_OPTION_QUIZ or ACTIONS.IN_PLAY_QUIZ_RETRY:
                ShowForQuiz(next.Edit);
                break;
            // Outside a quiz, BeforeQuiz is unset or left from an earlier one, and restoring it
            // would overwrite the user's switches.
            case ACTIONS.QUIZ_EARLY_EXIT_END when old.ShowQuestions:
                LeaveQuiz(next.Edit);
                break;

            case ACTIONS.PRACTICE_MODE_TOGGLE_MIRROR_PLAY or ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY:
                next.Edit.MirrorPlay = action.Get<bool>();
                MirrorAsChosen(next.Edit);
                break;
            case ACTIONS.PRACTICE_MODE_TOGGLE_SHOW_DEFENSE or ACTIONS.PLAY_DRAWER_TOGGLE_DEFENSE:
                next.Edit.ShowDefense = action.Get<bool>();
                // ActivePlayState.Hides spares the selected player, so a defender who stayed
                // selected would remain in view after the defense is switched off.
                if (old.ActivePlayerId.Length == 0 || (!next.Edit.ShowDefense && IsDefender(old))) SelectFirstVisiblePlayer(next.Edit);
                break;
            case ACTIONS.PLAY_DRAWER_TOGGLE_PATHS:
                next.Edit.OverlaysSettings.ShowPaths = action.Get<bool>();
                break;
            case ACTIONS.HOST_QUIZZES when action.Get<bool>() != old.OverlaysSettings.CoachQuizzes:
                next.Edit.OverlaysSettings.CoachQuizzes = action.Get<bool>();
                break;
            // Whatever status arrives ends the coach's quizzing, so that it no longer holds the
            // paths back.
            case ACTIONS.NETWORK_STATUS when old.OverlaysSettings.CoachQuizzes:
                next.Edit.OverlaysSettings.CoachQuizzes = false;
                break;
            case ACTIONS.PLAY_DRAWER_TOGGLE_LABELS:
                next.Edit.OverlaysSettings.ShowLabels = action.Get<bool>();
                break;
            case ACTIONS.PLAY_DRAWER_TOGGLE_OVERLAYS:
                next.Edit.OverlaysSettings.ShowOverlays = action.Get<bool>();
                break;
            case ACTIONS.PLAY_DRAWER_TOGGLE_PASSING_LANES:
                next.Edit.ShowPassingLanes = action.Get<bool>();
                break;
            case ACTIONS.PLAY_DRAWER_TOGGLE_INFLUENCE:
                next.Edit.ShowInfluence = action.Get<bool>();
                break;
            // Closing the whiteboard passes by this case, so the two stay off until they are
            // switched on again.
            case ACTIONS.GAME_WHITEBOARD_TOGGLE when action.Get<bool>():
                next.Edit.ShowPassingLanes = next.Edit.ShowInfluence = false;
                break;

            case ACTIONS.SYSTEM_TRIGGER_EXAMPLE_ERROR:
                Logger.Error("Triggering Example Error");
                break;
        }

        return next.Result;
    }

    /// <summary>Opens a copy of the demo's first play that no playbook lists.</summary>
    public static void setTutorialPlay(ActivePlayState state, ConfigState config)
    {
        // The text is parsed anew on each call, so the new name and id touch this copy alone. Only
        // the play is set here: the next Reduce fills the selection if it is still empty.
        Config demo = ConfigDeserializer.LoadConfig(config.DemoConfigText);
        if (demo.PlaysById.Values.FirstOrDefault() is not { } play) return;
        demo.GiveListedName(play);
        play.Id = "tutorial";
        state.ActivePlay = play;
    }

    /// <summary>What concerns a play only while it is open: its options, the selected player and when its viewing began.</summary>
    static void ReducePlay(ref Draft<ActivePlayState> next, PlayData play, OrvaneAction action, ActiveModeState activeMode, TimeState time)
    {
        // Read from the draft, not the old state, because Reduce may just have filled an empty
        // selection; next and previous then count from that player.
        string selected = next.Result.ActivePlayerId;
        switch (action.Action)
        {
            case ACTIONS.SIDE_MENU_SELECT_PLAYER_UP or ACTIONS.PRACTICE_MODE_MENU_NEXT_PLAYER:
                Select(next.Edit, play.Players.GetPlayerAfter(selected));
                break;
            case ACTIONS.SIDE_MENU_SELECT_PLAYER_DOWN or ACTIONS.PRACTICE_MODE_MENU_PREVIOUS_PLAYER:
                Select(next.Edit, play.Players.GetPlayerBefore(selected));
                break;
            case ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT:
                Select(next.Edit, play.Players.GetPlayerWithId(action.Get<PlayerData>().Id));
                break;
            // Who is tapped in a quiz is an answer.
            case ACTIONS.INPUT_PLAYER_CLICK
                when !next.Result.ShowQuestions && activeMode.ActiveMode is ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE_SETUP:
                Select(next.Edit, play.Players.GetPlayerWithId(action.Data as string));
                break;

            case ACTIONS.SIDE_MENU_SET_OPTION or ACTIONS.LEARN_PANEL_SET_OPTION or ACTIONS.PRACTICE_MODE_SET_OPTION or ACTIONS.PLAY_QUIZ_SET_OPTION:
                SetOption(next.Edit, action.Get<int>(), time);
                next.Edit.WatchPlaylist = false;
                break;
            // Unlike the user's own choice of an option above, this one lets a watched playlist go
            // on.
            case ACTIONS.SYSTEM_PLAY_SET_OPTION:
                SetOption(next.Edit, action.Get<int>(), time);
                break;
            case ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION:
                play.SetOptionRandom();
                MirrorAsChosen(next.Edit);
                break;

            // At the end of a play any of these begins a new viewing. While the play still runs,
            // pausing or scrubbing belongs to the present one and keeps its start time.
            case ACTIONS.BOTTOM_MENU_PLAY_PAUSE or ACTIONS.BOTTOM_MENU_PAUSE or ACTIONS.BOTTOM_MENU_PLAY
                or ACTIONS.BOTTOM_MENU_SCRUB or ACTIONS.BOTTOM_MENU_RESTART
                when time.PlayComplete:
                next.Edit.ActivePlayStartTime = Now;
                break;
        }
    }

    static DateTime Now => World.Current.Outside.Calendar.GetUtcNow().UtcDateTime;

    /// <summary>
    /// With null the play is closed, while the selection and start time stay as they were. The play
    /// must be stored first, since mirroring and selecting read it from the state. In a watched
    /// playlist the index follows the play's id: with a, b, c in the list, loading c gives 2, and
    /// an id that is not listed gives -1.
    /// </summary>
    static void LoadPlay(ActivePlayState state, PlayData? play)
    {
        state.ActivePlay = play;
        if (play == null) return;
        state.ActivePlayStartTime = Now;
        MirrorAsChosen(state);
        SelectFirstVisiblePlayer(state);
        // Not every load goes on to the next one: a refresh may open the same play anew.
        if (state.WatchPlaylist) state.PlaylistWatchIndex = state.PlaylistWatchList!.IndexOf(play.Id);
    }

    /// <summary>
    /// Needs an open play, which ReducePlay's caller has checked. Mirroring comes last, so that the
    /// play matches MirrorPlay whatever the option did to it.
    /// </summary>
    static void SetOption(ActivePlayState state, int option, TimeState time)
    {
        state.ActivePlay!.SetOption(option);
        if (time.PlayComplete) state.ActivePlayStartTime = Now;
        MirrorAsChosen(state);
    }

    /// <summary>A quiz shows everybody the same picture and gives nothing away.</summary>
    static void ShowForQuiz(ActivePlayState state)
    {
        ActivePlayState.OverlaysVisibilities overlays = state.OverlaysSettings;
        // A retry comes while the quiz's own settings are in force, and saving those would lose
        // the user's. With the defense off before the quiz, false is saved and the defense shown;
        // a second save would store true, and leaving would keep it on.
        if (!state.ShowQuestions)
            state.BeforeQuiz = (state.ShowDefense, state.MirrorPlay, state.ShowPassingLanes, state.ShowInfluence,
                overlays.ShowOverlays, overlays.ShowPaths, overlays.ShowLabels);
        (state.ShowQuestions, state.ShowDefense, state.MirrorPlay, state.WatchPlaylist) = (true, true, false, false);
        (state.ShowPassingLanes, state.ShowInfluence) = (false, false);
        (overlays.ShowOverlays, overlays.ShowPaths, overlays.ShowLabels) = (true, false, true);
        MirrorAsChosen(state);
    }

    /// <summary>
    /// Restores what ShowForQuiz saved, before MirrorAsChosen reads MirrorPlay. WatchPlaylist is
    /// not among the saved values and stays off.
    /// </summary>
    static void LeaveQuiz(ActivePlayState state)
    {
        ActivePlayState.OverlaysVisibilities overlays = state.OverlaysSettings;
        state.ShowQuestions = false;
        (state.ShowDefense, state.MirrorPlay, state.ShowPassingLanes, state.ShowInfluence,
            overlays.ShowOverlays, overlays.ShowPaths, overlays.ShowLabels) = state.BeforeQuiz;
        MirrorAsChosen(state);
        // The quiz showed the defense, so a defender may be selected who is now to be hidden.
        if (!state.ShowDefense && IsDefender(state)) SelectFirstVisiblePlayer(state);
    }

    /// <summary>
    /// Compares the play with the choice instead of flipping blindly, so calling it twice does no
    /// harm. It has to run after each change of play, option or MirrorPlay.
    /// </summary>
    static void MirrorAsChosen(ActivePlayState state)
    {
        if (state.ActivePlay is { } play && play.IsMirrored != state.MirrorPlay) play.MirrorPlay(CameraReferences.CourtCenterAxes.X);
    }

    /// <summary>
    /// If the first player is a defender and the defense is off, the first attacker is taken. With
    /// nobody to take, the id becomes empty, and Reduce tries again on the next action.
    /// </summary>
    static void SelectFirstVisiblePlayer(ActivePlayState state)
    {
        if (state.ActivePlay is not { } play) return;
        PlayerData? player = play.Players.GetFirstPlayer();
        if (player is { TeamIsOffense: false } && !state.ShowDefense) player = play.Players.GetPlayersForTeamSide(offense: true).FirstOrDefault();
        (state.ActivePlayerId, state.ActivePlayerLabel) = (player?.Id ?? "", player?.Label ?? "");
    }

    /// <summary>
    /// Finding nobody gives NoPlayer instead of an empty id, which keeps Reduce from choosing the
    /// first player in its place.
    /// </summary>
    static void Select(ActivePlayState state, PlayerData? player) =>
        (state.ActivePlayerId, state.ActivePlayerLabel) = (player?.Id ?? ActivePlayState.NoPlayer, player?.Label ?? "");

    static bool IsDefender(ActivePlayState state) => state.ActivePlay?.Players.IsDefensivePlayer(state.ActivePlayerId) == true;

    /// <summary>
    /// Between two quizzes of a test PeekNextQuiz still finds one, so the quiz settings hold until
    /// the last is complete. Without an active test this is false, and QUIZ_EARLY_EXIT_END is what
    /// leaves the quiz.
    /// </summary>
    static bool IsQuizOver(QuestionsUIState questions, Config playbook) =>
        questions is { Stage: QuestionsUIState.QUESTION_STAGE.NONE, CurrentQuiz.QuestionsComplete: true, ActiveTest: { } test }
        && test.PeekNextQuiz(playbook) == null;
}
