/*
 * Samples each option of the demo playbooks 45 times a second and collects complaints about gaps,
 * speeds, collisions and passes that do not fit the players' bodies. The test loads one sport's
 * playbook in its own world and fails with all complaints joined into one message. Complaints
 * first walks the timeline, comparing each moment with the one before, and then checks each pass
 * around its release and its catch.
 */
using System.Numerics;
using Engine;

namespace Orvane.Tests;

/// <summary>Plays every option of every demo play through the program's own timeline and complains about what no athlete could do.</summary>
public sealed class DemoPlaysTests
{
    const float Step = 1 / 45f;
    /// <summary>
    /// Speeds are in metres per second and distances in metres. Per step a player may cover 9 / 45
    /// = 0.2 m and the ball 32 / 45, about 0.71 m.
    /// </summary>
    const float FastestAthlete = 9, NearestBodies = 0.45f, ArmLength = 0.6f, FastestBall = 32;

    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void Demo_plays_can_be_played(SPORTS sport)
    {
        var log = new List<LogEntry>();
        using World world = Sketch.World(log, sport);
        using World.Scope scope = world.Enter();
        // The file name follows the sport set in the entered world, so the scope has to be open
        // before this line.
        Config config = ConfigDeserializer.LoadConfig(DiskFiles.Shipped.ReadText($"playbooks/{Globals.GetURLSportKey()}.json")!);
        Assert.Equal(CONFIG_STATUS.AUTHENTICATED, config.AuthenticatePlays());

        var complaints = new List<string>();
        // Collisions are reported to a tenth of a second, which spans four or five steps, so
        // Distinct folds their repeated texts into one.
        foreach (PlayData play in config.PlaysById.Values)
            foreach (PlayTimingData option in play.PlayOptions)
                complaints.AddRange(Complaints(option).Distinct().Select(complaint => $"{play.Name} - {option.optionName}: {complaint}"));

        Assert.True(complaints.Count == 0, string.Join("\n", complaints));
        Assert.Empty(log);
    }

    static IEnumerable<string> Complaints(PlayTimingData option)
    {
        Dictionary<string, InstantTimeline> timelines = PlayerInstants.BuildTimelines(option);
        Dictionary<string, PlayerInstantData>? before = null;
        Vector3? ballBefore = null;
        for (float time = 0; time < option.PlayDuration; time += Step)
        {
            Dictionary<string, PlayerInstantData> now = PlayerInstants.At(time, option, timelines);
            foreach ((string id, PlayerInstantData player) in now)
            {
                Vector3 here = player.LocationInstant.Location;
                if (!timelines[id].locations.Exists(timing => timing.IsTimingCurrent(time))) yield return $"{id} is nowhere at {time:0.00}";
                if (before != null && Vector3.Distance(here, before[id].LocationInstant.Location) / Step is > FastestAthlete and var speed)
                    yield return $"{id} runs {speed:0.0} m/s at {time:0.00}";
                foreach ((string other, PlayerInstantData neighbour) in now)
                {
                    // The ordinal comparison lets each pair through once and keeps a player from
                    // being compared with himself.
                    if (string.CompareOrdinal(id, other) < 0 && Vector3.Distance(here, neighbour.LocationInstant.Location) < NearestBodies)
                        yield return $"{id} and {other} are inside each other at {time:0.0}";
                }
            }

            BallInstantData? ball = BallInstantDataUtils.GetBallInstants(option, time).FirstOrDefault();
            Vector3? there = BallInstantDataUtils.GetGroundPosition(ball, now);
            if (there == null) yield return $"the ball is nowhere at {time:0.00}";
            else if (ballBefore is { } last && Vector3.Distance(last, there.Value) / Step > FastestBall) yield return $"the ball leaps at {time:0.00}";
            (before, ballBefore) = (now, there);
        }

        foreach (BallPassFlightTimingData flight in option.BallTimings.ballTimings.OfType<BallPassFlightTimingData>())
        {
            float release = flight.StartTime, caught = flight.EndTime();
            // A hundredth after the release the flight is already current, while passer and
            // receiver are read a hundredth before their moment, when pass and catch are still
            // under way.
            var pass = (BallPassFlightInstantData)BallInstantDataUtils.GetBallInstants(option, release + 0.01f)[0];
            PlayerInstantData passer = PlayerInstants.At(release - 0.01f, option, timelines)[flight.FromPlayerId];
            PlayerInstantData receiver = PlayerInstants.At(caught - 0.01f, option, timelines)[flight.ToPlayerId];
            if (Vector3.Distance(pass.FromLocation, passer.LocationInstant.Location) > ArmLength)
                yield return $"a pass leaves away from {passer.PlayerId} at {release:0.00}";
            if (Vector3.Distance(pass.ToLocation, receiver.LocationInstant.Location) > ArmLength)
                yield return $"a pass misses {receiver.PlayerId} at {caught:0.00}";
            // For a release at 2.00 the hand must hold the ball at 1.99 and be empty at 2.03. Any
            // other action than a pass fails the first pattern, and motion is not read.
            if (passer.ActionInstant is not PlayerPassInstantData { Animation: var motion }
                || !motion.ShouldHoldBall(release - 0.01f) || motion.ShouldHoldBall(release + 0.03f))
                yield return $"{passer.PlayerId} does not let go at {release:0.00}";
            if (receiver.ActionInstant is not PlayerReceiveInstantData) yield return $"{receiver.PlayerId} does not reach for the ball at {caught:0.00}";
        }
    }
}
