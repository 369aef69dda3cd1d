/*
 * Works out the registration form's next state from the old one and an action. Entries are stored
 * as they were typed, without being checked or compared. Moving between the form's pages is left
 * to LoginActivePageReducer, which handles REGISTER_PANEL_NEXT and REGISTER_PANEL_PREVIOUS.
 */
using Kelvo;

namespace Orvane;

public static class RegisterPanelReducer
{
    public static RegisterPanelState Reduce(RegisterPanelState old, OrvaneAction action)
    {
        var next = new Draft<RegisterPanelState>(old);
        switch (action.Action)
        {
            // A successful registration empties the whole form, so neither password stays in the
            // state.
            case ACTIONS.GAME_REFRESH_STORE or ACTIONS.REGISTER_SUCCESS:
                next.Replace(new());
                break;

            // Without a readable error the guard fails, and the state keeps the message it had.
            case ACTIONS.REGISTER_SHOW_ERROR when FormError.Read(action.Data) is { } error:
                (next.Edit.ErrorMessage, next.Edit.ErrorField) = error;
                break;
            case ACTIONS.REGISTER_HIDE_ERROR:
                (next.Edit.ErrorMessage, next.Edit.ErrorField) = ("", APIRequest.FIELD.NONE);
                break;

            case ACTIONS.REGISTER_PANEL_ACCOUNT_SELECT_PLAYER:
                next.Edit.AccountType = ACCOUNT_TYPES.PLAYER;
                break;
            case ACTIONS.REGISTER_PANEL_ACCOUNT_SELECT_COACH:
                next.Edit.AccountType = ACCOUNT_TYPES.COACH;
                break;
            case ACTIONS.REGISTER_PANEL_USE_TEAM_INVITE_CODE:
                ForgetRefusedCode();
                next.Edit.TeamInviteActive = action.Get<bool>();
                // A code typed before the user answered no must not remain; after a yes, the code
                // is kept.
                if (next.Edit.TeamInviteActive == false) next.Edit.TeamInviteCode = null;
                break;
            case ACTIONS.REGISTER_PANEL_TEAM_INVITE_CODE_ENTERED:
                ForgetRefusedCode();
                next.Edit.TeamInviteCode = action.Get<string>();
                break;

            // Unlike the invitation, these entries leave the error standing until
            // REGISTER_HIDE_ERROR or a new error.
            case ACTIONS.REGISTER_PANEL_EMAIL_ENTERED: next.Edit.Email = action.Get<string>(); break;
            case ACTIONS.REGISTER_PANEL_FIRST_NAME_ENTERED: next.Edit.FirstName = action.Get<string>(); break;
            case ACTIONS.REGISTER_PANEL_LAST_NAME_ENTERED: next.Edit.LastName = action.Get<string>(); break;
            case ACTIONS.REGISTER_PANEL_PASSWORD_ENTERED: next.Edit.Password = action.Get<string>(); break;
            case ACTIONS.REGISTER_PANEL_PASSWORD_CONFIRM_ENTERED: next.Edit.PasswordConfirmation = action.Get<string>(); break;
        }

        return next.Result;

        // An error that names none of the account's fields may be about the invitation, which has just changed.
        void ForgetRefusedCode()
        {
            // A message with ErrorField NONE is emptied, while one that marks an account field
            // stays, since a new code does not settle it.
            if (next.Edit.ErrorField == APIRequest.FIELD.NONE) next.Edit.ErrorMessage = "";
        }
    }
}
