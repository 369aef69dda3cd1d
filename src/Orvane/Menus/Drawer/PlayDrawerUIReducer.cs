/*
 * Decides from each action whether the play drawer is open, and hands actions it does not list to
 * PenReducer.
 */
using Kelvo;

namespace Orvane;

public static class PlayDrawerUIReducer
{
    public static PlayDrawerUIState Reduce(PlayDrawerUIState old, OrvaneAction action)
    {
        var next = new Draft<PlayDrawerUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN:
                next.Edit.PlayDrawerActive = true;
                break;
            case ACTIONS.TOP_MENU_OPEN_PLAY_MENU or ACTIONS.TOP_MENU_PRACTICE_START or ACTIONS.TOP_MENU_SETTINGS_SELECT
                or ACTIONS.ERROR_POST_ERROR or ACTIONS.PLAY_DRAWER_CLOSE_MENU or ACTIONS.PLAY_DRAWER_SHOW_SCREEN_CAPTURE:
                next.Edit.PlayDrawerActive = false;
                break;
            // Starts over with a new state, so the drawer is closed again.
            case ACTIONS.GAME_REFRESH_STORE:
                next.Replace(new());
                break;
            default:
                // Passed by ref, so that the pen's edits land in the draft returned below.
                PenReducer.Apply(ref next, action);
                break;
        }

        return next.Result;
    }
}
