/*
 * Works out the login form's next state from the old one and an action. LoginReducer compares the
 * result with the old state to see whether anything changed, and an action without a case here
 * edits nothing.
 */
using Kelvo;

namespace Orvane;

public static class LoginPanelReducer
{
    public static LoginPanelState Reduce(LoginPanelState old, OrvaneAction action)
    {
        var next = new Draft<LoginPanelState>(old);
        switch (action.Action)
        {
            case ACTIONS.SYSTEM_LOAD_SCENE when action.Get<SCENES>() == SCENES.SPORT:
                // Once the sport scene loads, the password is dropped from the state; the e-mail
                // stays.
                next.Edit.Password = null;
                break;
            case ACTIONS.GAME_REFRESH_STORE:
                next.Replace(new());
                break;

            // When no error can be read from the data, the guard fails and an earlier message
            // stays.
            case ACTIONS.LOGIN_SHOW_ERROR when FormError.Read(action.Data) is { } error:
                (next.Edit.ErrorMessage, next.Edit.ErrorField) = error;
                break;
            case ACTIONS.LOGIN_HIDE_ERROR:
                (next.Edit.ErrorMessage, next.Edit.ErrorField) = ("", APIRequest.FIELD.NONE);
                break;

            // Typing empties the autofill, whereas LOGIN_EMAIL_AUTOFILL leaves Email alone.
            case ACTIONS.LOGIN_PANEL_EMAIL_ENTERED:
                (next.Edit.Email, next.Edit.EmailAutofill) = (action.Get<string>(), "");
                break;
            case ACTIONS.LOGIN_PANEL_PASSWORD_ENTERED:
                next.Edit.Password = action.Get<string>();
                break;
            case ACTIONS.LOGIN_EMAIL_AUTOFILL:
                next.Edit.EmailAutofill = action.Get<string>();
                break;

            case ACTIONS.LOGIN_NO_INTERNET:
                next.Edit.ConnectionStatus = CONNECTION_TYPES.NO_INTERNET;
                break;
            case ACTIONS.LOGIN_ORVANE_SERVICE_DOWN:
                next.Edit.ConnectionStatus = CONNECTION_TYPES.ORVANE_DOWN;
                break;
            // This resets the status alone; the page stays until another action changes it.
            case ACTIONS.LOGIN_INTERNET_CONNECTION_ESTABLISHED:
                next.Edit.ConnectionStatus = CONNECTION_TYPES.CONNECTED;
                break;
        }

        return next.Result;
    }
}
