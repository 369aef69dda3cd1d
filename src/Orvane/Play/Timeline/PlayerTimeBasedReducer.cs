/*
 * Keeps a timeline for each player of the active play and reads from these what the players do at
 * the current time.
 */
using Kelvo;

namespace Orvane;

public static partial class PlayerTimeBasedReducer
{
    [DerivedFrom<OrvaneState>]
    public static PlayerTimeBasedState Reduce(
        PlayerTimeBasedState old, ActivePlayState newActivePlay, PracticeModeState newPracticeMode, TimeState newTime,
        WorldObjectsState newWorldObjects)
    {
        if (newActivePlay.ActivePlay is not { } play) return old;

        PlayerTimeBasedState next = old.Clone();
        // A timeline covers the whole option, so it is rebuilt only for a dirty play; other frames
        // reuse the ones at hand.
        if (newActivePlay.Dirty) next.PlayerTimelinesById = PlayerInstants.BuildTimelines(play.PlayTiming);
        next.PlayerInstantsById = PlayerInstants.At(newTime.AnimationTime, play.PlayTiming, next.PlayerTimelinesById);
        return next;
    }
}
