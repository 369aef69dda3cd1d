/*
 * Works out the next mode state from the old one and an action, by way of a Draft whose Result is
 * returned. SetModeMiddleware supplies the SET_MODE that most changes of screen come by.
 */
using Kelvo;

namespace Orvane;

public static class ActiveModeReducer
{
    public static ActiveModeState Reduce(ActiveModeState old, OrvaneAction action)
    {
        var next = new Draft<ActiveModeState>(old);
        switch (action.Action)
        {
            case ACTIONS.SELECT_PLAY_MENU_LOG_OUT or ACTIONS.SETTINGS_MENU_LOG_OUT:
                // The defaults are the startup menu and no play view.
                next.Replace(new());
                break;
            case ACTIONS.SET_MODE:
                next.Edit.ActiveMode = action.Get<ACTIVE_MODES>();
                break;
            case ACTIONS.GAME_WHITEBOARD_TOGGLE:
                // Off means NONE, whatever view was set before.
                next.Edit.PlayMode = action.Get<bool>() ? PLAY_MODE_VIEWS.WHITEBOARD : PLAY_MODE_VIEWS.NONE;
                break;
            // The stopped store lets no SET_MODE in.
            case ACTIONS.ERROR_POST_ERROR:
                next.Edit.ActiveMode = ACTIVE_MODES.ERROR;
                break;
        }

        return next.Result;
    }
}
