/*
 * Works out the ball's instant from the open play and the time.
 */
using Kelvo;

namespace Orvane;

public static partial class BallTimeBasedReducer
{
    [DerivedFrom<OrvaneState>]
    public static BallTimeBasedState Reduce(BallTimeBasedState old, ActivePlayState newActivePlay, TimeState newTime)
    {
        // An already empty state is returned as it is, so nothing new appears while no play is
        // open.
        if (newActivePlay.ActivePlay is not { } play) return old.BallInstants.Count > 0 ? new() : old;

        PlayTimingData option = play.PlayTiming;
        BallTimeBasedState next = old.Clone();
        // A completed play is read at its full duration, whatever AnimationTime says.
        next.BallInstants = BallInstantDataUtils.GetBallInstants(option, newTime.PlayComplete ? option.PlayDuration : newTime.AnimationTime);
        return next;
    }
}
