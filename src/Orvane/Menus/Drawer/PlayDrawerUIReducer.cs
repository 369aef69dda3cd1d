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
            case ACTIONS.GAME_REFRESH_STORE:
                next.Replace(new());
                break;

            case ACTIONS.GAME_WHITEBOARD_TOGGLE:
                next.Edit.DrawingMode = action.Get<bool>() ? DRAW_MODE.WORLD : DRAW_MODE.NONE;
                // That is what a whiteboard is for, and there is no view to move there.
                if (action.Get<bool>()) next.Edit.DrawingState = DRAW_STATE.DRAW;
                break;
            case ACTIONS.PLAY_DRAWER_SET_DRAW_MODE:
                next.Edit.DrawingMode = action.Get<DRAW_MODE>();
                // Whoever takes the pen wants to draw at once, and the open drawer would be in the way.
                if (old.DrawingMode == DRAW_MODE.NONE && next.Edit.DrawingMode != DRAW_MODE.NONE)
                    (next.Edit.DrawingState, next.Edit.PlayDrawerActive) = (DRAW_STATE.DRAW, false);
                break;
            case ACTIONS.PLAY_DRAWER_DRAW_SET_DRAW or ACTIONS.SELECT_PLAY_MENU_PLAYLIST_WATCH or ACTIONS.PRACTICE_MODE_MENU_CONFIRM:
                next.Edit.DrawingState = DRAW_STATE.DRAW;
                break;
            // In a quiz a touch of the field is an answer.
            case ACTIONS.PLAY_DRAWER_DRAW_SET_PAN or ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ or ACTIONS.LEARN_PANEL_PLAY_QUIZ
                or ACTIONS.LEARN_PANEL_OPTION_QUIZ:
                next.Edit.DrawingState = DRAW_STATE.PAN;
                break;
            case ACTIONS.PLAY_DRAWER_DRAW_SET_COLOR:
                next.Edit.ActiveColorIndex = action.Get<int>();
                break;
        }

        return next.Result;
    }
}
