using Engine;

namespace Orvane;

/// <summary>Brings the user from the sign-in scene to the field, by way of the service, the demo or the plays on the device, and back.</summary>
public sealed partial class LoginMiddleware : OrvaneMiddleware
{
    public const string NULL_AUTH_FROM_WEB = "There was an error authorizing your credentials. Please try again.";
    public const string UNKNOWN_CREDENTIAL_ERROR_MESSAGE = "An unknown error occurred. Please check your credentials and try again.";
    public const string INTERNAL_SERVER_ERROR_MESSAGE =
        "Internal server error: Our site is experiencing difficulties at this time, please check back later.";

    /// <summary>What the user waits for; nothing when there is nothing.</summary>
    CancellationTokenSource? running;

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        switch (action.Action)
        {
            case ACTIONS.SELECT_PLAY_MENU_LOG_OUT or ACTIONS.SETTINGS_MENU_LOG_OUT:
                running?.Cancel();
                // Whoever leaves the demo stays signed in: without a connection they could not do so again.
                if (Globals.IsDemoMode()) Globals.SetToAuthMode();
                else Globals.ClearAuthToken();
                dispatch(new(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.LOGIN));
                dispatch(new(ACTIONS.GAME_REFRESH_STORE));
                // As after a start: the camera begins where it was chosen to.
                dispatch(new(ACTIONS.SETTINGS_INITIALIZED));
                break;
            case ACTIONS.SYSTEM_LOAD_SCENE when action.Get<SCENES>() == SCENES.LOGIN:
                Forget(checkLastUserEmail(dispatch));
                break;
            case ACTIONS.APPLICATION_QUIT:
                running?.Cancel();
                break;

            // Whoever turns to another page does not wait any longer.
            case ACTIONS.LOGIN_CHANGE_PAGE:
                hideErrorMessages(dispatch);
                running?.Cancel();
                break;
            case ACTIONS.LOGIN_CHECK_ALREADY_LOGGED_IN:
                Start("Checking for Cached Login", dispatch, checkAlreadyLoggedIn, CheckFailed);
                break;
            case ACTIONS.LOGIN_CHECK_CONNECTION:
                hideErrorMessages(dispatch);
                Start("Attempting to Connect", dispatch, retryConnection, ConnectionFailed);
                break;
            case ACTIONS.LOGIN_OFFLINE_LOAD_SAVED_PLAYS:
                Forget(checkLoginOfflineWithSavedPlays(dispatch));
                break;
            case ACTIONS.LOGIN_OPEN_DEMO or ACTIONS.LOGIN_WEBGL_DEMO:
                running?.Cancel();
                OpenDemo(dispatch);
                break;
            case ACTIONS.LOGIN_WEBGL_AUTH_TOKEN:
                running?.Cancel();
                Forget(loginFromWebPage(action.Get<string>(), dispatch));
                break;
            case ACTIONS.LOGIN_OPEN_APP_STORE_URL:
                if (World.Current.Get<Addresses>().StorePage is { } page) World.Current.Outside.Desktop.OpenAddress(page);
                break;

            // A second press while the first one is on its way would only fail.
            case ACTIONS.LOGIN_SUBMIT_LOGIN when running == null:
                hideErrorMessages(dispatch);
                LoginPanelState panel = state.LoginState.LoginPanel;
                Start("Logging In", dispatch, (tell, cancel) => login(panel, tell, cancel),
                    (failure, tell) => SignInFailed(failure, "logging in", ACTIONS.LOGIN_SHOW_ERROR, tell));
                break;
            case ACTIONS.REGISTER_PANEL_REGISTER_SUBMIT when running == null:
                hideErrorMessages(dispatch);
                RegisterPanelState form = state.LoginState.RegisterPanel;
                Start("Finalizing Registration", dispatch, (tell, cancel) => register(form, tell, cancel),
                    (failure, tell) => SignInFailed(failure, "registering", ACTIONS.REGISTER_SHOW_ERROR, tell));
                break;
        }

        return action;
    }

    static void OpenDemo(Action<OrvaneAction> dispatch)
    {
        Globals.SetToDemoMode();
        Forget(saveUserData(UserData.Demo, dispatch, CancellationToken.None));
        dispatch(new(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT));
        dispatch(new(ACTIONS.LOAD_DEMO_CONFIG));
        dispatch(new(ACTIONS.CONFIG_AUTHENTICATE));
        dispatch(new(ACTIONS.CONFIG_LOADED));
        hideErrorMessages(dispatch);
    }

    static void hideErrorMessages(Action<OrvaneAction> dispatch)
    {
        dispatch(new(ACTIONS.LOGIN_HIDE_ERROR));
        dispatch(new(ACTIONS.REGISTER_HIDE_ERROR));
    }

    static void Forget(Task task) => World.Current.Jobs.Forget(task, "sign-in");
}
