/*
 * Works out what the top menu shows from other slices of the state, without looking at an action.
 * Reduce sets visibility, which buttons can be used, and the action behind the playbook button,
 * and takes both text lines from calcTextValues. TopMenuUIController shows the result, and its
 * OpenPlaybook dispatches the stored action.
 */
using Kelvo;

namespace Orvane;

public static partial class TopMenuUIReducer
{
    [DerivedFrom<OrvaneState>]
    public static TopMenuUIState Reduce(
        TopMenuUIState old, ActiveModeState newActiveMode, ActivePlayState newActivePlay, PlayDrawerUIState newPlayDrawer, NetworkState newNetwork,
        PracticeModeState newPracticeMode, ConfigState newConfig, PlaybookUIState newPlaybook, TimeState newTime, VRState newVr)
    {
        var next = new Draft<TopMenuUIState>(old);
        // Practice counts as being in play, so the menus do not vanish when it starts.
        bool isPractising = newActiveMode.ActiveMode == ACTIVE_MODES.PRACTICE_MODE, showsQuestions = newActivePlay.ShowQuestions;
        bool isInPlay = isPractising || newActiveMode.ActiveMode == ACTIVE_MODES.PLAY_MODE;
        next.Set(menu => ref menu.TopCenterMenuVisible, isInPlay);
        next.Set(menu => ref menu.TopLeftMenuVisible, isInPlay && !newVr.UsingVR && !newPlayDrawer.PlayDrawerActive);
        next.Set(menu => ref menu.TopRightMenuVisible, isInPlay && !newVr.UsingVR && newActiveMode.PlayMode != PLAY_MODE_VIEWS.WHITEBOARD);
        next.Set(menu => ref menu.Practicing, isPractising);
        // Practising locks all four buttons here. Questions lock only the three below, because the
        // playbook button is then the way out of the quiz.
        next.Set(menu => ref menu.PlaybookInteractable, !isPractising);
        next.Set(menu => ref menu.PlayDrawerInteractable, !isPractising && !showsQuestions);
        next.Set(menu => ref menu.SettingsInteractable, !isPractising && !showsQuestions);
        next.Set(menu => ref menu.NetworkingInteractable, !isPractising && !showsQuestions);
        next.Set(menu => ref menu.PracticeComplete, newPracticeMode.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.FINISHED);
        // Practice needs a running play, a chosen player, no questions on show and no network
        // session.
        next.Set(menu => ref menu.PracticeButtonActive, newActivePlay.IsPlayActive() && !string.IsNullOrEmpty(newActivePlay.ActivePlayerId)
            && !showsQuestions && newNetwork.Status == NetworkState.NetworkStatus.NONE);

        // While questions are shown and the play is not complete, the playbook button leaves the
        // quiz with the playbook as its destination instead of opening the menu directly.
        bool leavesQuiz = showsQuestions && !newTime.PlayComplete;
        // The action held tells which choice was made last, so a new one is made only when the
        // choice flips.
        if (leavesQuiz != (old.PlaybookButtonAction.Action == ACTIONS.QUIZ_EARLY_EXIT))
            next.Edit.PlaybookButtonAction = leavesQuiz
                ? new OrvaneAction(ACTIONS.QUIZ_EARLY_EXIT, QuestionsUIState.EARLY_EXIT_DESTINATION.PLAYBOOK_MENU)
                : new OrvaneAction(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);

        (string playlist, string play) = calcTextValues(newConfig, newPlaybook, newActivePlay, newActiveMode, newVr);
        next.Set(menu => ref menu.PlaylistText, playlist);
        next.Set(menu => ref menu.PlayText, play);
        return next.Result;
    }

    /// <summary>The upper and the lower line.</summary>
    public static (string Playlist, string Play) calcTextValues(
        ConfigState config, PlaybookUIState playbook, ActivePlayState activePlay, ActiveModeState activeMode, VRState vr)
    {
        // Without a play both lines are empty, at which the controller hides the name plate.
        if (activePlay.ActivePlay is not { } play) return ("", "");
        // The check comes first because the ID may be null or name no playlist; the upper line is
        // then empty.
        string playlist = config.Config.PlaylistWithIdExists(playbook.ActivePlaylistID)
            ? config.Config.PlaylistsById[playbook.ActivePlaylistID!].Name : "";
        string name = activePlay.MirrorPlay ? play.Name + " (Mirror)" : play.Name;
        if (activeMode.PlayMode != PLAY_MODE_VIEWS.WHITEBOARD) return (playlist, name);
        // On the whiteboard outside VR the controller hides the lower line, so the play's name
        // moves to the upper one and the playlist is dropped.
        if (!vr.UsingVR) return (name, "");
        // With more than one option the chosen one is added: a mirrored play "A" with option "B"
        // reads "A (Mirror) (B)".
        return (playlist, play.PlayOptions.Length > 1 ? $"{name} ({play.PlayTiming.optionName})" : name);
    }
}
