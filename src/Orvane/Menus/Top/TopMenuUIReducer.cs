using Kelvo;

namespace Orvane;

public static class TopMenuUIReducer
{
    /// <summary>Runs after every action; what it looks at is new, but for the slices that it compares with their old selves.</summary>
    public static TopMenuUIState Reduce(
        TopMenuUIState old, ActiveModeState newActiveMode, ActivePlayState newActivePlay, ActivePlayState oldActivePlay,
        PlayDrawerUIState newPlayDrawer, NetworkState newNetwork, PracticeModeState newPracticeMode, ConfigState newConfig,
        PlaybookUIState newPlaybook, TimeState newTime, TimeState oldTime, VRState newVr)
    {
        var next = new Draft<TopMenuUIState>(old);
        if (newActiveMode.Dirty || newActivePlay.Dirty || newPlayDrawer.Dirty || newVr.Dirty)
            SetGroups(next.Edit, newActiveMode, newActivePlay.ShowQuestions, newPlayDrawer.PlayDrawerActive, newVr.UsingVR);

        if (newActivePlay.ShowQuestions != oldActivePlay.ShowQuestions || newTime.PlayComplete != oldTime.PlayComplete)
            next.Edit.PlaybookButtonAction = newActivePlay.ShowQuestions && !newTime.PlayComplete
                ? new OrvaneAction(ACTIONS.QUIZ_EARLY_EXIT, QuestionsUIState.EARLY_EXIT_DESTINATION.PLAYBOOK_MENU)
                : new OrvaneAction(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);

        if (newNetwork.Dirty || newActivePlay.Dirty)
            next.Edit.PracticeButtonActive = newActivePlay.IsPlayActive() && !string.IsNullOrEmpty(newActivePlay.ActivePlayerId)
                && !newActivePlay.ShowQuestions && newNetwork.Status == NetworkState.NetworkStatus.NONE;

        bool isFinished = newPracticeMode.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.FINISHED;
        if (next.Result.PracticeComplete != isFinished) next.Edit.PracticeComplete = isFinished;

        if (newConfig.Dirty || newPlaybook.Dirty || newActivePlay.Dirty || newActiveMode.Dirty || newVr.Dirty)
            (next.Edit.PlaylistText, next.Edit.PlayText) = calcTextValues(newConfig, newPlaybook, newActivePlay, newActiveMode, newVr);

        return next.Result;
    }

    /// <summary>The upper and the lower line.</summary>
    public static (string Playlist, string Play) calcTextValues(
        ConfigState config, PlaybookUIState playbook, ActivePlayState activePlay, ActiveModeState activeMode, VRState vr)
    {
        if (activePlay.ActivePlay is not { } play) return ("", "");
        string playlist = config.Config.PlaylistWithIdExists(playbook.ActivePlaylistID)
            ? config.Config.PlaylistsById[playbook.ActivePlaylistID!].Name : "";
        string name = activePlay.MirrorPlay ? play.Name + " (Mirror)" : play.Name;
        if (activeMode.PlayMode != PLAY_MODE_VIEWS.WHITEBOARD) return (playlist, name);
        if (!vr.UsingVR) return (name, "");
        return (playlist, play.PlayOptions.Length > 1 ? $"{name} ({play.PlayTiming.optionName})" : name);
    }

    static void SetGroups(TopMenuUIState menu, ActiveModeState mode, bool showsQuestions, bool drawerIsOpen, bool usesVr)
    {
        bool isPractising = mode.ActiveMode == ACTIVE_MODES.PRACTICE_MODE, isInPlay = isPractising || mode.ActiveMode == ACTIVE_MODES.PLAY_MODE;
        menu.TopCenterMenuVisible = isInPlay;
        menu.TopLeftMenuVisible = isInPlay && !usesVr && !drawerIsOpen;
        menu.TopRightMenuVisible = isInPlay && !usesVr && mode.PlayMode != PLAY_MODE_VIEWS.WHITEBOARD;
        menu.Practicing = isPractising;
        menu.PlayDrawerInteractable = menu.SettingsInteractable = menu.NetworkingInteractable = !isPractising && !showsQuestions;
        menu.PlaybookInteractable = !isPractising;
    }
}
