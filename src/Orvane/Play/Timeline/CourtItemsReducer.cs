/*
 * Finds the court items of the active play that show at the current animation time and wraps each
 * in an instant.
 */
using Kelvo;

namespace Orvane;

public static partial class CourtItemsReducer
{
    [DerivedFrom<OrvaneState>]
    public static CourtItemsState Reduce(CourtItemsState old, ActivePlayState newActivePlay, TimeState newTime)
    {
        // Without a play, a new empty state is made only if items are left to clear.
        if (newActivePlay.ActivePlay is not { } play) return old.Instants.Count > 0 ? new() : old;
        CourtItemsState next = old.Clone();
        next.Instants = GetInstants(play.PlayTiming, newTime.AnimationTime);
        return next;
    }

    public static List<CourtItemInstantData> GetInstants(PlayTimingData option, float time) =>
        option.GetCurrentItemsAtTime(time).ConvertAll(item => new CourtItemInstantData(item));
}
