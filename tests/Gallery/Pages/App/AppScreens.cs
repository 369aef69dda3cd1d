/*
 * Shows single screens of the program in a world that holds little else, each brought into a state
 * worth looking at. A table pairs the method that builds a screen with an action on the store, and
 * its keys are the page names. Open adds the screen, lets one frame pass and only then runs the
 * action, so the screen is already in the scene when the store changes.
 */
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>The program's own screens: splash and startup menu, and what lies over all others.</summary>
sealed class AppScreens : Page
{
    /// <summary>
    /// A new entry is all that a further page needs. The screen is held as a method, not as an
    /// object, so each opening builds its own.
    /// </summary>
    static readonly Dictionary<string, (Func<SceneObject> Screen, Action<OrvaneStore> Show)> Screens = new()
    {
        ["error"] = (ErrorMenuUIController.Screen, ShowError),
        ["alert"] = (AlertWarningUIController.Screen, store => store.Dispatch(ACTIONS.ALERT_POST, new AlertInfo(
            "Screen recording saved to your device. See details for additional information.",
            "save location: /Movies/break-side-flood.mp4", "Recording Saved"))),
        ["alert/short"] = (AlertWarningUIController.Screen, store => store.Dispatch(ACTIONS.ALERT_POST, new AlertInfo(
            "This part of the program could not be loaded. Please try again.", "", "Loading failed"))),
        ["toast"] = (ToastMessageUIController.Screen, ShowToast),
        ["loading"] = (LoadingWheelController.Screen, store => store.Dispatch(ACTIONS.LOADING_WHEEL_REQUEST, "Loading Ultimate Field")),
        ["startup"] = (StartupMenuUIController.Screen, store => store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_PLAYER_MODELS, 2))),
        ["sign-in-ground"] = (BackgroundResizerComponent.Screen, LeaveAsItIs),
        ["sign-in-ground/register"] = (BackgroundResizerComponent.Screen,
            store => store.appState.LoginState.ActivePage.ActivePage = LOGIN_PAGES.REGISTER_ROLE_SELECT),
        ["splash"] = (SplashAnimation.Screen, LeaveAsItIs),
        ["overlay"] = (DevToolsUIController.Screen, ShowActions),
    };

    public override IEnumerable<string> Names => Screens.Keys;
    public override bool HasField => false;
    public override bool ShowsError(string name) => name == "error";

    public override void Open(World world, string name)
    {
        (Func<SceneObject> screen, Action<OrvaneStore> show) = Screens[name];
        // The order matters: this frame gives the screen its start before the store changes. Run
        // earlier, the action would come before the screen had seen any frame.
        world.Scenes.Active.Add(screen());
        world.Frames.Step();
        show(OrvaneStore.Instance);
    }

    static void ShowError(OrvaneStore store)
    {
        // Written straight into the state, without an action, so that the scene is already the
        // sport when the error is dispatched.
        store.appState.SceneState.ActiveScene = SCENES.SPORT;
        store.Dispatch(ACTIONS.DEV_TEST_ERROR);
    }

    static void LeaveAsItIs(OrvaneStore store) { }

    static void ShowToast(OrvaneStore store)
    {
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.TOAST_POST_MESSAGE, "Unhiding defense for defense-only play");
    }

    static void ShowActions(OrvaneStore store)
    {
        DevToolsUIState tools = store.appState.UIState.DevToolsUIState;
        tools.ShowDevTools = tools.ShowActions = true;
        // These entries go into the tools' list without being dispatched, so the overlay has
        // something to list although the program did none of it. SET_MODE alone carries a value;
        // the others get null.
        foreach (ACTIONS action in (ACTIONS[])[ACTIONS.GAME_INITIALIZED, ACTIONS.SET_MODE, ACTIONS.BOTTOM_MENU_PLAY, ACTIONS.SIDE_MENU_SET_OPTION])
            tools.AddAction(new OrvaneAction(action, action == ACTIONS.SET_MODE ? ACTIVE_MODES.PLAY_MODE : null));
        store.Dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.SHOW_AR_MENU, true));
    }
}
