/*
 * Decides whether the expanded player panel of the side menu stands open.
 * SIDE_MENU_SELECT_PLAYER_OPEN opens it; its own close action closes it, and so does whatever
 * leads elsewhere, such as the play menu, practice or an error. Other actions leave the draft
 * unedited.
 */
using Kelvo;

namespace Orvane;

public static class SideMenuUIReducer
{
    public static SideMenuUIState Reduce(SideMenuUIState old, OrvaneAction action)
    {
        var next = new Draft<SideMenuUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.SIDE_MENU_SELECT_PLAYER_OPEN:
                next.Edit.ExpandedPlayerSelectPanelVisible = true;
                break;
            case ACTIONS.TOP_MENU_OPEN_PLAY_MENU or ACTIONS.TOP_MENU_PRACTICE_START or ACTIONS.TOP_MENU_SETTINGS_SELECT
                or ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN or ACTIONS.SIDE_MENU_SELECT_PLAYER_CLOSE or ACTIONS.ERROR_POST_ERROR
                or ACTIONS.GAME_REFRESH_STORE:
                next.Edit.ExpandedPlayerSelectPanelVisible = false;
                break;
        }

        return next.Result;
    }
}
