/*
 * Sets PlayLoaded and raises LoadCount on a load; the next other action clears the flag, and later
 * ones return the same object.
 */
using Kelvo;

namespace Orvane;

public static class PlaySetupReducer
{
    public static PlaySetupState Reduce(PlaySetupState old, OrvaneAction action, ActivePlayState activePlay)
    {
        bool isLoaded = action.Action == ACTIONS.SYSTEM_LOAD_PLAY;
        if (!isLoaded && !old.PlayLoaded) return old;
        PlaySetupState next = old.Clone();
        next.PlayLoaded = isLoaded;
        if (isLoaded) next.LoadCount++;
        return next;
    }
}
