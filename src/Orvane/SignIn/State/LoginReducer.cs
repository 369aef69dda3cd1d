/*
 * Reduces the whole sign-in state by handing each action to one reducer for each of its four
 * members, then joins the results. LoginActivePageReducer, also here, decides which page is
 * active.
 */
using Kelvo;

namespace Orvane;

public static class LoginReducer
{
    public static LoginState Reduce(LoginState old, OrvaneAction action, SettingsState settings)
    {
        LoginActivePageState page = LoginActivePageReducer.Reduce(old.ActivePage, action);
        LoginPanelState login = LoginPanelReducer.Reduce(old.LoginPanel, action);
        RegisterPanelState register = RegisterPanelReducer.Reduce(old.RegisterPanel, action);
        // The settings must already contain this action's change, or a newly accepted agreement
        // would still count as unaccepted.
        LegalPanelState legal = LegalPanelReducer.Reduce(old.LegalPanel, action, settings);
        if (page == old.ActivePage && login == old.LoginPanel && register == old.RegisterPanel && legal == old.LegalPanel) return old;
        // A member added to LoginState has to be reduced, compared and copied here as well, or its
        // changes are lost.
        return new LoginState(initStateContainers: false) { ActivePage = page, LoginPanel = login, RegisterPanel = register, LegalPanel = legal };
    }
}

public static class LoginActivePageReducer
{
    public static LoginActivePageState Reduce(LoginActivePageState old, OrvaneAction action)
    {
        var next = new Draft<LoginActivePageState>(old);
        switch (action.Action)
        {
            case ACTIONS.GAME_REFRESH_STORE:
                next.Replace(new());
                break;
            case ACTIONS.LOGIN_CHANGE_PAGE:
                next.Edit.ActivePage = action.Get<LOGIN_PAGES>();
                break;
            case ACTIONS.LOGIN_NO_INTERNET or ACTIONS.LOGIN_ORVANE_SERVICE_DOWN:
                // The same action sets the connection status in LoginPanelReducer; here the last
                // user's data decides between the two offline pages.
                next.Edit.ActivePage = Globals.HasValidLastUserData() ? LOGIN_PAGES.NO_INTERNET_CACHED_CONFIG : LOGIN_PAGES.NO_INTERNET_NO_CONFIG;
                break;
            case ACTIONS.LOGIN_DISMISS_UPDATE:
                next.Edit.UpdateMenuDismissed = true;
                break;
            case ACTIONS.REGISTER_PANEL_PREVIOUS:
                // From REGISTER_TEAM_INVITE (2) this leads to REGISTER_ROLE_SELECT (1), and from
                // there to LOGIN (0).
                next.Edit.ActivePage--;
                break;
            case ACTIONS.REGISTER_PANEL_NEXT:
                next.Edit.ActivePage++;
                break;
        }

        return next.Result;
    }
}
