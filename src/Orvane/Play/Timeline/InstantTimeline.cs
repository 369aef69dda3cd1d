namespace Orvane;

/// <summary>
/// One player's way through an option. What it tells of a moment depends on that moment alone, so that playing to it, scrubbing
/// to it and rewinding to it end in the same picture.
/// </summary>
public class InstantTimeline(float endTime)
{
    /// <summary>An option's last picture lies this much before its end, where the last timings still count.</summary>
    const float LastMoment = 0.001f;

    Runs? runs;

    public List<PlayerLocationTimingData> locations { get; } = [];
    public List<PlayerFacingTimingData> facings { get; } = [];

    /// <summary>Copies that never overlap.</summary>
    public List<PlayerActionTimingData> actions { get; } = [];
    public float endTime { get; } = endTime;

    public PlayerInstantData GetInstantSetAtTime(float t, string playerId)
    {
        float time = Clamp(t);
        PlayerLocationInstantData? location = GetLocationAtTime(t);
        return new PlayerInstantData(
            Current(actions, time)?.GetPlayerActionInstantAtTime(time, location),
            Current(facings, time)?.GetPlayerFacingInstantAtTime(time),
            location,
            playerId);
    }

    /// <summary>Null only for a player who is never anywhere.</summary>
    public PlayerLocationInstantData? GetLocationAtTime(float t)
    {
        float time = Clamp(t);
        PlayerLocationTimingData? timing = Current(locations, time);
        PlayerLocationInstantData? location = timing?.GetPlayerLocationInstantAtTime(time) ?? StandInGap(time);
        if (location is PlayerMoveInstantData move) move.Onward = (runs ??= new Runs(locations)).RouteAfter((PlayerMoveTimingData)timing!);
        return location;
    }

    /// <summary>Where a player who now stands was running last; before the first run, where it will lead.</summary>
    public float? GetRunningHeading(float t)
    {
        float time = Clamp(t);
        PlayerMoveTimingData? move = locations.OfType<PlayerMoveTimingData>().LastOrDefault(each => each.StartTime <= time)
            ?? locations.OfType<PlayerMoveTimingData>().FirstOrDefault();
        if (move == null) return null;
        float inside = Math.Clamp(time, move.StartTime, move.StartTime + move.Duration * 0.99f);
        return ((PlayerMoveInstantData)move.GetPlayerLocationInstantAtTime(inside)).MoveDirectionAngle;
    }

    /// <summary>
    /// The dribbling of a run that may change its pace: each touch goes on where the last one ended, though fast runs have shorter ones.
    /// </summary>
    public DribbleInfo GetDribbleAtTime(float since, float t, float speed)
    {
        float touches = 0;
        foreach (PlayerLocationTimingData timing in locations)
        {
            float from = Math.Max(timing.StartTime, since), to = Math.Min(timing.EndTime(), t);
            if (to <= from) continue;
            // Whoever stands holds the ball and begins anew.
            touches = timing is PlayerMoveTimingData move ? touches + (to - from) / DribbleInfo.AtSpeed(0, move.Speed).Duration : 0;
        }

        DribbleInfo now = DribbleInfo.AtSpeed(t, speed);
        return now with { StartTime = t - touches * now.Duration };
    }

    float Clamp(float t) => Math.Max(Math.Min(t, endTime - LastMoment), 0);

    /// <summary>Where two timings meet, the later one counts.</summary>
    static T? Current<T>(List<T> timings, float time) where T : HasTimeAndDuration
    {
        foreach (T timing in timings)
            if ((timing.StartTime <= time && timing.EndTime() > time) || (timing.Duration == 0 && timing.StartTime == time)) return timing;
        return null;
    }

    /// <summary>Between two timings a player stays where the earlier one has led, and before all of them where the first begins.</summary>
    PlayerLocationInstantData? StandInGap(float time)
    {
        if (locations.Count == 0) return null;
        PlayerLocationTimingData? last = locations.FindLast(timing => timing.IsRecentTiming(time));
        PlayerLocationTimingData near = last ?? locations[0];
        return new PlayerLocationInstantData(near, last is PlayerMoveTimingData move ? move.ToLocation : near.GetMoveLocation(), 0, time);
    }
}
