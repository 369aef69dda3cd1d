/*
 * Copies the PLAY_DRAWER_TOGGLE_CONTROLS switch into a clone; for other actions the same state
 * object comes back.
 */
using Kelvo;

namespace Orvane;

public static class PlayModeReducer
{
    public static PlayModeStateContainer Reduce(PlayModeStateContainer old, OrvaneAction action)
    {
        if (action.Action != ACTIONS.PLAY_DRAWER_TOGGLE_CONTROLS) return old;
        PlayModeStateContainer next = old.Clone();
        next.ShowControls = action.Get<bool>();
        return next;
    }
}
