namespace Orvane;

/// <summary>What the players of an option do at any moment.</summary>
public static class PlayerInstants
{
    public static Dictionary<string, InstantTimeline> BuildTimelines(PlayTimingData option) =>
        option.PlayerTimings.PlayerIds.ToDictionary(id => id, id => TimelineBuilder.Build(option, id));

    public static Dictionary<string, PlayerInstantData> At(float time, PlayTimingData option, Dictionary<string, InstantTimeline> timelines)
    {
        var instants = new Dictionary<string, PlayerInstantData>(timelines.Count);
        var carried = option.BallTimings.GetBallAtTime(time) as BallCarrierTimingData;
        foreach ((string id, InstantTimeline timeline) in timelines)
        {
            PlayerInstantData instant = timeline.GetInstantSetAtTime(time, id);
            if (id == carried?.PlayerId) instant.ActionInstant ??= Carry(instant, carried.StartTime, time, option, timeline);
            instants.Add(id, instant);
        }

        return instants;
    }

    /// <summary>Who has the ball and nothing else to do dribbles while running, where the sport is played so, and holds it otherwise.</summary>
    static PlayerActionInstantData Carry(PlayerInstantData instant, float since, float time, PlayTimingData option, InstantTimeline timeline)
    {
        bool dribbles = instant.LocationInstant is PlayerMoveInstantData && Globals.IsDribbleSport(Configurator.Sport) && time < option.PlayDuration;
        if (!dribbles) return new PlayerHoldBallInstantData(instant.PlayerId, time);
        return new PlayerDribbleInstantData(instant.PlayerId, since, time, instant.LocationInstant.Speed)
        {
            DribbleInfo = timeline.GetDribbleAtTime(since, time, instant.LocationInstant.Speed),
        };
    }
}
