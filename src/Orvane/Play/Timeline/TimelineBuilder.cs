/*
 * Fills one player's timeline from an option, pushing the actions one by one so that their motions
 * never overlap.
 */
using Engine;

namespace Orvane;

/// <summary>A timeline while it is being filled. Motions last longer than what they do, so each waits until the one before is over.</summary>
public sealed class TimelineBuilder(float endTime) : InstantTimeline(endTime)
{
    public static InstantTimeline Build(PlayTimingData option, string playerId)
    {
        var builder = new TimelineBuilder(option.PlayDuration);
        // Locations must be complete before the first action is pushed: GetLocationAtTime builds
        // its runs once, and a move added later would be missing from them.
        builder.locations.AddRange(option.PlayerTimings.GetLocationsForPlayer(playerId));
        builder.facings.AddRange(option.PlayerTimings.GetFacingsForPlayer(playerId));
        foreach (PlayerActionTimingData timing in option.PlayerTimings.GetActionsForPlayer(playerId)) builder.PushTiming(timing);
        return builder;
    }

    public void PushTiming(PlayerActionTimingData timing)
    {
        if (MotionOf(timing) is not { } motion) return;
        // Start and duration change below, so the option's own timing is left alone.
        PlayerActionTimingData copy = timing.Clone();
        copy.Duration *= motion.FillRatio;
        if (actions.Count > 0)
        {
            float free = actions[^1].EndTime();
            // Say the last motion ends at 2. A copy from 1 to 1.8 is dropped. One from 1 to 3
            // starts at 2 instead; if it loops it still ends at 3, otherwise it keeps its length
            // and ends at 4.
            if (copy.EndTime() < free) return;
            float start = Math.Max(copy.StartTime, free);
            if (motion.Looping) copy.Duration -= start - copy.StartTime;
            copy.StartTime = start;
        }

        actions.Add(copy);
    }

    /// <summary>
    /// The motion at the action's first moment decides. Null leaves out this action alone, and the
    /// rest of the timeline is still built.
    /// </summary>
    AnimationData? MotionOf(PlayerActionTimingData timing)
    {
        try
        {
            return timing.GetPlayerActionInstantAtTime(timing.StartTime, GetLocationAtTime(timing.StartTime)).Animation;
        }
        catch (SportNotImplementedException exception)
        {
            World.Current.Log.Warning($"{timing.Type} of {timing.PlayerId} at {timing.StartTime} is left out: {exception.Message}");
            return null;
        }
    }
}
