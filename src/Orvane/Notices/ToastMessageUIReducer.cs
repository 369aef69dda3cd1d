/*
 * Keeps a posted toast text until ToastMessageUIController has shown it and dispatched
 * TOAST_RESET_STATE, which empties it so that no later render posts it again.
 */
using Kelvo;

namespace Orvane;

public static class ToastMessageUIReducer
{
    public static ToastMessageUIState Reduce(ToastMessageUIState old, OrvaneAction action)
    {
        var next = new Draft<ToastMessageUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.TOAST_POST_MESSAGE:
                // Data that is no string becomes null, which the controller treats like empty
                // text.
                next.Edit.ToastMessage = action.Data as string;
                break;
            case ACTIONS.TOAST_RESET_STATE:
                next.Edit.ToastMessage = "";
                break;
            case ACTIONS.TOAST_OVERRIDE_VISIBILITY:
                next.Edit.VisibilityOverride = action.Get<bool>() ? VISIBILITY.VISIBLE : VISIBILITY.HIDDEN;
                break;
        }

        return next.Result;
    }
}
