/*
 * Lists the looks under way at the current animation time, each with the share of it that is done.
 */
using Kelvo;

namespace Orvane;

public static partial class LooksReducer
{
    [DerivedFrom<OrvaneState>]
    public static LooksState Reduce(LooksState old, ActivePlayState newActivePlay, TimeState newTime)
    {
        // Without a play the last looks stay, whereas CourtItemsReducer clears its items.
        if (newActivePlay.ActivePlay is not { } play) return old;
        LooksState next = old.Clone();
        next.LookInstants = GetLookInstants(play.PlayTiming, newTime.AnimationTime);
        return next;
    }

    public static List<LookInstantData> GetLookInstants(PlayTimingData option, float time) =>
        option.GetCurrentLooksAtTime(time).ConvertAll(look => new LookInstantData(look, look.ComputePercentDone(time)));
}
