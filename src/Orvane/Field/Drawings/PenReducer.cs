using Kelvo;

namespace Orvane;

/// <summary>The part of the drawer's reducer that takes the pen, puts it away, and chooses its colour.</summary>
static class PenReducer
{
    public static void Apply(ref Draft<PlayDrawerUIState> next, OrvaneAction action)
    {
        switch (action.Action)
        {
            case ACTIONS.GAME_WHITEBOARD_TOGGLE:
                next.Edit.DrawingMode = action.Get<bool>() ? DRAW_MODE.WORLD : DRAW_MODE.NONE;
                // That is what a whiteboard is for, and there is no view to move there.
                if (action.Get<bool>()) next.Edit.DrawingState = DRAW_STATE.DRAW;
                break;
            case ACTIONS.PLAY_DRAWER_SET_DRAW_MODE:
                bool hadPen = next.Result.DrawingMode != DRAW_MODE.NONE;
                next.Edit.DrawingMode = action.Get<DRAW_MODE>();
                // Whoever takes the pen wants to draw at once, and the open drawer would be in the way.
                if (!hadPen && next.Edit.DrawingMode != DRAW_MODE.NONE)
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
    }
}
