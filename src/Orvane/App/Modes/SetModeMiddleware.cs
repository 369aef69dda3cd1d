/*
 * Looks up the mode an action leads to and dispatches SET_MODE with it, while the action itself
 * passes unchanged. ModeAfter decides from the action and the state alone, and its null means that
 * the mode stays.
 */
namespace Orvane;

/// <summary>Answers what leads to another screen with that screen's mode, which is set before the cause itself is reduced.</summary>
public sealed class SetModeMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        // SET_MODE has no arm in ModeAfter, so this dispatch does not set off another.
        if (ModeAfter(action.Action, state) is { } mode) dispatch(new OrvaneAction(ACTIONS.SET_MODE, mode));
        return action;
    }

    /// <summary>
    /// Arms are tried from the top, so STARTUP_MENU_CLOSE_MENU with its condition must stand above
    /// its plain entry: it gives the play menu only when no play is open and the camera tutorial is
    /// not available, otherwise PLAY_MODE. The two tutorial actions have no plain entry; with a
    /// play open, or anything watched, they give null. All is true for an empty collection, so a
    /// user without progressions counts as having watched nothing.
    /// </summary>
    static ACTIVE_MODES? ModeAfter(ACTIONS action, OrvaneState state) => action switch
    {
        ACTIONS.TOP_MENU_OPEN_PLAY_MENU => ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE,
        // An empty field tells a new user nothing, unless a tutorial begins there.
        ACTIONS.STARTUP_MENU_CLOSE_MENU when state.ActivePlayState.ActivePlay == null
            && !state.UIState.TutorialModeState.AvailableTutorials.Contains(Tutorials.SEGMENT.CAMERA_CONTROLS) => ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE,
        ACTIONS.TUTORIAL_USER_SHOW_LATER or ACTIONS.TUTORIAL_USER_STOP_SHOWING when state.ActivePlayState.ActivePlay == null
            && state.ConfigState.PlayProgressionsById.Values.All(each => !each.Watched.Contains(true)) => ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE,
        ACTIONS.TOP_MENU_SETTINGS_SELECT => ACTIVE_MODES.SETTINGS_MENU_ACTIVE,

        ACTIONS.TOP_MENU_PRACTICE_START
            or ACTIONS.TOP_MENU_PRACTICE_STOP
            or ACTIONS.LEARN_PANEL_PRACTICE
            or ACTIONS.PRACTICE_MODE_GRADE_SET_UP => ACTIVE_MODES.PRACTICE_MODE_SETUP,

        ACTIONS.PRACTICE_MODE_MENU_CONFIRM
            or ACTIONS.PRACTICE_MODE_GRADE_RETRY
            or ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION => ACTIVE_MODES.PRACTICE_MODE,

        ACTIONS.STARTUP_MENU_CLOSE_MENU
            or ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU
            or ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ
            or ACTIONS.SELECT_PLAY_MENU_PLAYLIST_WATCH
            or ACTIONS.LEARN_PANEL_WATCH_PLAY
            or ACTIONS.LEARN_PANEL_PLAY_QUIZ
            or ACTIONS.LEARN_PANEL_OPTION_QUIZ
            or ACTIONS.SETTINGS_MENU_CLOSE_MENU
            or ACTIONS.PRACTICE_MODE_CLOSE_MENU
            or ACTIONS.PRACTICE_MODE_GRADE_QUIT
            or ACTIONS.ERROR_CONTINUE
            or ACTIONS.IN_PLAY_QUIZ_RETRY => ACTIVE_MODES.PLAY_MODE,

        ACTIONS.GAME_INITIALIZED => state.SettingsState.GetSetting<bool>(SETTINGS.SHOW_STARTUP_MENU) && !state.VRState.UsingVR
            ? ACTIVE_MODES.STARTUP_MENU_ACTIVE
            : ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE,

        ACTIONS.ERROR_POST_ERROR => ACTIVE_MODES.ERROR,
        _ => null,
    };
}
