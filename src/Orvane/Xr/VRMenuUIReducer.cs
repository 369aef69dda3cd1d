/*
 * Computes the next menu state from one action: whether the menu is visible, and where each hand
 * points at it. Edits go through a draft, and an action that matches no case makes none. The
 * pointer entries come from VRTVScreenEventHandler, which sits on the menu and on the VRTV display
 * alike, so pointing at either makes PointerOnMenu true.
 */
using System.Numerics;
using Kelvo;

namespace Orvane;

public static class VRMenuUIReducer
{
    public static VRMenuUIState Reduce(VRMenuUIState old, OrvaneAction action, PracticeModeState practiceMode)
    {
        var next = new Draft<VRMenuUIState>(old);
        switch (action.Action)
        {
            case ACTIONS.SYSTEM_LOAD_SCENE:
                next.Edit.Visibility = VISIBILITY.HIDDEN;
                break;
            case ACTIONS.SYSTEM_SCENE_LOADED:
                next.Edit.Visibility = VISIBILITY.VISIBLE;
                break;
            // The condition covers both actions; in other practice sub-states neither touches the
            // menu.
            case ACTIONS.INPUT_LEFT_JOYSTICK_MOVE or ACTIONS.BOTTOM_MENU_PLAY_PAUSE
                when practiceMode.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE:
                next.Edit.Visibility = VISIBILITY.HIDDEN;
                break;
            case ACTIONS.VR_MENU_TOGGLE_VISIBILITY:
                next.Edit.Visibility = old.Visibility.IsVisible() ? VISIBILITY.HIDDEN : VISIBILITY.VISIBLE;
                break;
            case ACTIONS.VR_MENU_SET_VISIBILITY:
                next.Edit.Visibility = action.Get<bool>() ? VISIBILITY.VISIBLE : VISIBILITY.HIDDEN;
                break;
            case ACTIONS.VR_MENU_POINTER_ENTER or ACTIONS.VR_MENU_POINTER_POSITION:
                (HAND hand, Vector3? place) = action.Get<(HAND, Vector3?)>();
                next.Edit.PointerPositionOnMenuByHand[hand] = place;
                break;
            case ACTIONS.VR_MENU_POINTER_EXIT:
                // Null, not a removed key, marks a hand as off the surface, because VRMenuUIState
                // indexes both hands directly.
                next.Edit.PointerPositionOnMenuByHand[action.Get<HAND>()] = null;
                break;
        }

        return next.Result;
    }
}
