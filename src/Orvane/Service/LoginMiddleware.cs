/*
 * Turns a log-out or the choice of the demo into the steps that follow from it: first the global
 * session data is changed, then further actions are dispatched in order. Every other action passes
 * through untouched.
 */
namespace Orvane;

/// <summary>Leads into the demo and, after a log-out, back to the sign-in.</summary>
public sealed class LoginMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        switch (action.Action)
        {
            case ACTIONS.SELECT_PLAY_MENU_LOG_OUT or ACTIONS.SETTINGS_MENU_LOG_OUT:
                Globals.ClearAuthToken();
                dispatch(new(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.LOGIN));
                dispatch(new(ACTIONS.GAME_REFRESH_STORE));
                break;

            case ACTIONS.LOGIN_OPEN_DEMO:
                // Set before the first dispatch, so that whatever handles the actions below
                // already finds demo mode and the demo user's id.
                Globals.SetToDemoMode();
                Globals.SetLastUserId(UserData.DemoId);
                dispatch(new(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT));
                dispatch(new(ACTIONS.LOAD_DEMO_CONFIG));
                dispatch(new(ACTIONS.CONFIG_AUTHENTICATE));
                dispatch(new(ACTIONS.CONFIG_LOADED));
                dispatch(new(ACTIONS.STORE_USER_DATA, UserData.Demo));
                break;
        }

        return action;
    }
}
