/*
 * Plays the demo plays of a sport in a `DemoField` and measures the athletes' bodies and the ball
 * at many moments. A test opens a play, moves the clock with `field.Do`, either in steps or by a
 * jump, and then reads `Bodies` and `Ball`, which belong to the time the clock has just reached.
 * Several tests gather their findings in a list of complaints and assert at the end, so one run
 * reports every bad moment with its play and time. `ForEachOption` does the walk over plays and
 * options for the tests that need every option.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Pair = (string One, string Other);

namespace Orvane.Tests;

/// <summary>Watches whole demo plays for what no athlete and no ball would do.</summary>
public class MovementTests
{
    /// <summary>
    /// Speeds are a distance divided by this, so the clock must move by exactly one `Frame` between
    /// the two positions compared.
    /// </summary>
    const float Frame = 1 / 30f;

    /// <summary>Toes that are lower, in metres, are on the ground; there they slide when they are faster, in metres a second.</summary>
    const float Ground = 0.035f, Slide = 0.3f;

    /// <summary>No hand and no foot is faster, in metres a second.</summary>
    const float FastestLimb = 18;

    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void FeetStandLimbsSwingAndNobodyRunsInANeighboursStep(SPORTS sport)
    {
        using var field = new DemoField(sport);
        // Both are counted over all plays of the sport, since sliding is judged as a share and not
        // foot by foot.
        int standing = 0, sliding = 0;
        var complaints = new List<string>();
        for (int play = 0; play < field.PlayCount; play++)
        {
            field.Open(play);
            var inStep = new Dictionary<Pair, float>();
            // The comparison needs each read of `Bodies` to be a snapshot of its own. If an
            // earlier one changed along with the clock, each speed would come out as 0.
            Dictionary<string, Body> before = field.Bodies;
            while (field.Time < field.Option.PlayDuration)
            {
                field.Do(ACTIONS.TIME_UPDATE, Frame);
                Dictionary<string, Body> now = field.Bodies;
                foreach ((string id, Body body) in now)
                {
                    for (int i = 0; i < body.Points.Length; i++)
                    {
                        (Vector3 from, Vector3 to) = (before[id].Points[i], body.Points[i]);
                        float speed = Vector3.Distance(from, to) / Frame;
                        // At 30 frames a second, 18 m/s is 0.6 m from one frame to the next.
                        if (speed > FastestLimb) complaints.Add($"{Body.Joints[i].Name} of {id} leaps at {field.Time:0.00} of play {play + 1}");
                        // The toes have to be the first two entries of `Body.Joints`, as other
                        // points are left out here. Both ends of the step must be near the ground,
                        // so a foot that is landing or lifting off is not taken for a sliding one.
                        // The limit of 0.3 m/s is 1 cm a frame.
                        if (i > 1 || from.Y > Ground || to.Y > Ground) continue;
                        standing++;
                        if ((to - from).Flat().Length() / Frame > Slide) sliding++;
                    }
                }

                WatchSteps(now, inStep);
                before = now;
            }

            // The times are kept per play, in a dictionary made anew for each, so they are
            // reported before the next play opens.
            complaints.AddRange(inStep.Where(pair => pair.Value > 1.5f).Select(pair => $"{pair.Key} run in step for {pair.Value:0.0} s in play {play + 1}"));
        }

        Assert.True(complaints.Count == 0, string.Join("\n", complaints));
        // One sample in a thousand may slide. Had no foot ever stood, the quotient would be NaN,
        // which lies outside the range, so the test cannot pass without having measured something.
        Assert.InRange((float)sliding / standing, 0, 0.001f);
    }

    /// <summary>Notes for how long two who run near each other have put down the same foot together, the longest time of all.</summary>
    static void WatchSteps(Dictionary<string, Body> bodies, Dictionary<Pair, float> inStep)
    {
        // Within 5 of each other, both faster than 1.5, and with gait phases less than 0.06 of a
        // cycle apart.
        const float Near = 5, Runs = 1.5f, Together = 0.06f;
        foreach ((string one, Body a) in bodies)
        {
            foreach ((string other, Body b) in bodies)
            {
                // The ordinal comparison takes each pair once and nobody with themselves. A pair
                // that has passed 1.5 s is left alone from then on; otherwise the first frame out
                // of step would set it back to 0 and the finding would be lost before the play
                // ends.
                if (string.CompareOrdinal(one, other) >= 0 || inStep.GetValueOrDefault((one, other)) > 1.5f) continue;
                bool run = a.Velocity.Length() > Runs && b.Velocity.Length() > Runs && Vector3.Distance(a.Place, b.Place) < Near;
                // Measures the phases' distance round the cycle, so that the end of one step is
                // close to the start of the next. Phases 0.98 and 0.01 differ by 0.97; plus 0.5
                // that is 1.47, wrapped 0.47, less 0.5 is -0.03, hence 0.03 apart and together.
                bool together = MathF.Abs(Gait.Wrap(a.Phase - b.Phase + 0.5f) - 0.5f) < Together;
                // One frame that misses a condition starts the count again, so this is the length
                // of an unbroken run.
                inStep[(one, other)] = run && together ? inStep.GetValueOrDefault((one, other)) + Frame : 0;
            }
        }
    }

    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void EveryBallLeavesABodyAndMeetsOneAtABelievableSpeed(SPORTS sport)
    {
        // Distances are taken to the ball's centre. Less the radius they become the gap to its
        // surface, which may be up to `Touch`.
        const float Radius = 0.14f, Touch = 0.1f;
        using var field = new DemoField(sport);
        var complaints = new List<string>();
        int flights = 0;
        for (int play = 0; play < field.PlayCount; play++)
        {
            field.Open(play);
            foreach (BallTravelsTimingData flight in field.Option.BallTimings.ballTimings.OfType<BallTravelsTimingData>())
            {
                if (flight is not (BallPassFlightTimingData or BallShootFlightTimingData)) continue;
                flights++;
                // This stays null for a shot. Below, that decides who threw, whether bystanders
                // are checked, and whether there is a receiver to check.
                var pass = flight as BallPassFlightTimingData;
                string thrower = pass?.FromPlayerId ?? ((BallShootFlightTimingData)flight).PlayerId;
                string where = $"at {flight.StartTime:0.00} of play {play + 1}";
                // Reads the field anew at each call, so the result belongs to the time last set.
                float Gap(string id) => field.Bodies[id].To(field.Ball) - Radius;

                field.Do(ACTIONS.TIME_SET_TIME, flight.StartTime);
                if (Gap(thrower) > Touch) complaints.Add($"the ball leaves {Gap(thrower):0.00} m away from {thrower} {where}");
                Vector3 last = field.Ball;
                // Begins one frame after the start because `last` already holds the ball at the
                // start. It stops before the end, so each distance covers one full frame.
                for (float time = flight.StartTime + Frame; time < flight.EndTime(); time += Frame)
                {
                    field.Do(ACTIONS.TIME_SET_TIME, time);
                    float speed = Vector3.Distance(last, field.Ball) / Frame;
                    // From 3 to 25 m/s is 10 to 83 cm a frame.
                    if (speed is < 3 or > 25) complaints.Add($"the ball flies {speed:0.0} m/s {where}");
                    if (field.Ball.Y < 0.1f) complaints.Add($"the ball is in the ground {where}");
                    // If nobody is that close, `FirstOrDefault` gives a default pair whose key is
                    // null, and the pattern does not match. The shooter is left out, as the ball
                    // starts in their reach.
                    if (pass == null && field.Bodies.FirstOrDefault(each => each.Key != thrower && each.Value.To(field.Ball) < 0.4f).Key is { } hit)
                        complaints.Add($"the shot goes through {hit} {where}");
                    last = field.Ball;
                }

                // Just before the end, so that the ball is still measured as it flies in and not
                // after the flight has given way to what follows.
                field.Do(ACTIONS.TIME_SET_TIME, flight.EndTime() - 0.002f);
                if (pass != null && Gap(pass.ToPlayerId) > Touch)
                    complaints.Add($"the ball comes down {Gap(pass.ToPlayerId):0.00} m away from {pass.ToPlayerId} {where}");
            }
        }

        // Guards against passing because the demo plays held next to no flights.
        Assert.True(flights > 20);
        // The messages carry the start of the flight and not the current time, so neighbouring
        // frames can produce the same text.
        Assert.True(complaints.Count == 0, string.Join("\n", complaints.Distinct()));
    }

    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.SOCCER)]
    public void ReceiversSeeTheBallComeAlsoFromBehind(SPORTS sport)
    {
        const float InSight = 75;
        using var field = new DemoField(sport);
        var complaints = new List<string>();
        ForEachOption(field, where =>
        {
            foreach (BallPassFlightTimingData flight in field.Option.BallTimings.ballTimings.OfType<BallPassFlightTimingData>())
            {
                // The last moments before the catch, when the head must already have turned,
                // wherever the pass comes from.
                foreach (float before in (ReadOnlySpan<float>)[0.4f, 0.3f, 0.2f])
                {
                    field.Do(ACTIONS.TIME_SET_TIME, flight.EndTime() - before);
                    Transform player = field.Store.appState.WorldObjectsState.PlayerTransformForId[flight.ToPlayerId];
                    Transform head = player.Object.GetBelow<Animator>()!.Bones.ObjectOf("head").Transform;
                    // Both directions are flattened, so only the turn to the side counts and not
                    // how high the ball is. The angle has no sign: 75 degrees are allowed to
                    // either side.
                    float aside = Angles.Between(head.DirectionToWorld(Vector3.UnitZ).Flat(), (field.Ball - head.Position).Flat());
                    if (aside > InSight) complaints.Add($"{flight.ToPlayerId} looks {aside:0} degrees past the ball at {field.Time:0.00} of {where}");
                }
            }
        });
        Assert.True(complaints.Count == 0, string.Join("\n", complaints));
    }

    [Fact]
    public void WhoIsToldToLookAtAGoalTurnsToThatOneAndNotToTheNearest()
    {
        using var field = new DemoField(SPORTS.BASKETBALL);
        // The look lasts from 0 to 9 and the player waits at its starting point for 10, so at 5
        // both hold. The goal is named by `toId` along with a location at the far end from the
        // player.
        string look = """
            ,"looks":[{"t":0,"duration":9,"fromPlayer":"1","toId":"goal","fromLocation":{"x":3,"y":20},"toLocation":{"x":7,"y":2}}]
            """;
        field.Store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, Sketch.Play(Sketch.Option(Sketch.Player("1", Sketch.Wait(0, 10, 3, 20)), more: look)));
        field.Store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "p");
        field.Do(ACTIONS.TIME_SET_TIME, 5f);
        Transform head = field.Store.appState.WorldObjectsState.PlayerTransformForId["aut:1"].Object.GetBelow<Animator>()!.Bones.ObjectOf("head").Transform;
        Vector3 way = Venue.Basketball.Goal - head.Position;
        // Nothing is flattened here: the head has to be raised to the goal as well as turned to
        // it.
        Assert.InRange(Angles.Between(head.DirectionToWorld(Vector3.UnitZ), way), 0, 10);
    }

    /// <summary>A whole back line did when it stepped back for a moment.</summary>
    [Fact]
    public void NobodySpinsRoundAndBack()
    {
        // A spin is a heading more than `Round` degrees away from where it was both before and
        // after, all within `Moment` samples. Nine samples taken 0.1 s apart span 0.8 s.
        const float Round = 80, Step = 0.1f;
        const int Moment = 9;
        using var field = new DemoField(SPORTS.SOCCER);
        var complaints = new HashSet<string>();
        ForEachOption(field, where =>
        {
            var headings = new List<Dictionary<string, float>>();
            for (float time = 0; time < field.Option.PlayDuration; time += Step)
            {
                field.Do(ACTIONS.TIME_SET_TIME, time);
                headings.Add(field.Bodies.ToDictionary(each => each.Key, each => each.Value.Heading));
                // Waits until the list holds more samples than the window needs, as
                // `headings[^Moment]` would throw on a shorter list.
                if (headings.Count <= Moment) continue;
                foreach ((string id, float now) in headings[^1])
                {
                    float before = headings[^Moment][id];
                    // The distance to the nearer of the two ends, so a turn that leads from one to
                    // the other does not count by itself. Headings 0, 100, 5 give min(100, 95) =
                    // 95, which is a spin.
                    float Away(float heading) => MathF.Min(MathF.Abs(Angles.Difference(before, heading)), MathF.Abs(Angles.Difference(now, heading)));
                    // Somebody who ends up 40 degrees or more from where they began has turned for
                    // a reason and is not judged.
                    bool isBack = MathF.Abs(Angles.Difference(before, now)) < Round / 2;
                    if (isBack && headings[^Moment..].Max(each => Away(each[id])) > Round) complaints.Add($"{id} before {time:0.0} of {where}");
                }
            }
        });
        Assert.True(complaints.Count == 0, string.Join("\n", complaints));
    }

    /// <summary>
    /// Runs `watch` once for each option of each play, with that option already chosen, so
    /// `field.Option` is the right one inside it. The text passed on counts from 1, while the
    /// indices dispatched count from 0.
    /// </summary>
    static void ForEachOption(DemoField field, Action<string> watch)
    {
        for (int play = 0; play < field.PlayCount; play++)
        {
            field.Open(play);
            for (int option = 0; option < field.Store.appState.ActivePlayState.ActivePlay!.PlayOptions.Count(); option++)
            {
                field.Do(ACTIONS.SYSTEM_PLAY_SET_OPTION, option);
                watch($"option {option + 1} of play {play + 1}");
            }
        }
    }

    [Fact]
    public void ADiscStaysInTheHandsThatHaveIt()
    {
        const float Radius = 0.14f, Touch = 0.05f;
        using var field = new DemoField(SPORTS.ULTIMATE);
        var complaints = new List<string>();
        for (int play = 0; play < field.PlayCount; play++)
        {
            field.Open(play);
            while (field.Time < field.Option.PlayDuration)
            {
                field.Do(ACTIONS.TIME_UPDATE, Frame);
                BallInstantData? ball = field.Store.appState.BallTimeBasedState.CurBallInstant();
                // A pass in flight is in nobody's hands, and a ball without a carrier has no one
                // to be measured against.
                if (ball is BallPassFlightInstantData || BallInstantDataUtils.GetCarrierId(ball) is not { } holder) continue;
                float gap = field.Bodies[holder].To(field.Ball) - Radius;
                if (gap > Touch) complaints.Add($"the disc is {gap:0.00} m away from {holder} at {field.Time:0.00} of play {play + 1}");
            }
        }

        Assert.True(complaints.Count == 0, string.Join("\n", complaints));
    }

    [Fact]
    public void TheTopOfARollingBallGoesWhereTheBallGoes()
    {
        using var field = new DemoField(SPORTS.SOCCER);
        int forwards = 0, backwards = 0;
        // Ends by the number of passes seen and not by `PlayCount`, so the soccer plays have to
        // hold at least five ground passes. A play that has been begun is finished, which can
        // bring the count above five.
        for (int play = 0; forwards + backwards < 5; play++)
        {
            field.Open(play);
            foreach (BallPassFlightTimingData pass in field.Option.BallTimings.ballTimings.OfType<BallPassFlightTimingData>())
            {
                if (pass.PassType != PASS_TYPES.GROUND) continue;
                Transform ball = BallContainer.GetAutonomousBall()!.Transform;
                field.Do(ACTIONS.TIME_SET_TIME, pass.StartTime + pass.Duration / 2);
                (Vector3 place, Quaternion turn) = (ball.Position, ball.Rotation);
                field.Do(ACTIONS.TIME_SET_TIME, field.Time + 0.005f);
                // The new rotation times the inverse of the old one is the turn made in those 5
                // ms, seen from the world. Applied to straight up, it shows where the ball's top
                // went; for a ball that rolls, that is the way it travels. One that slides over
                // level ground without turning gives 0 and counts as backwards.
                Vector3 top = Vector3.Transform(Vector3.UnitY, ball.Rotation * Quaternion.Inverse(turn));
                if (Vector3.Dot(top, ball.Position - place) > 0) forwards++;
                else backwards++;
            }
        }

        Assert.Equal(0, backwards);
    }

    [Fact]
    public void AKeeperReachesForAShotThatGoesPast()
    {
        const float Room = 0.4f;
        using var field = new DemoField(SPORTS.SOCCER);
        for (int play = 0; play < field.PlayCount; play++)
        {
            field.Open(play);
            if (field.Option.BallTimings.ballTimings.OfType<BallShootFlightTimingData>().FirstOrDefault() is not { } shot) continue;
            // Nobody is marked as keeper here: it is whoever stands nearest to where the shot is
            // aimed. Each call looks again, at the time the clock then shows.
            Body Keeper() => field.Bodies.Values.MinBy(body => Vector3.Distance(body.Place, shot.ToLocation.Flat()))!;
            // `Joints` and `Points` run in the same order, so zipping them gives each point its
            // name.
            float HighestHand() => Body.Joints.Zip(Keeper().Points)
                .Where(each => each.First.Name.StartsWith("fingers", StringComparison.Ordinal)).Max(each => each.Second.Y);

            field.Do(ACTIONS.TIME_SET_TIME, shot.StartTime);
            float before = HighestHand(), highest = 0;
            // Goes on for a second after the flight, so that a ball that passes the keeper late is
            // caught too.
            for (float time = shot.StartTime; time < shot.EndTime() + 1; time += Frame)
            {
                field.Do(ACTIONS.TIME_SET_TIME, time);
                highest = MathF.Max(highest, HighestHand());
                // Height is left out, so a ball straight above the keeper would count as going
                // through.
                float past = (Keeper().Place - field.Ball).Flat().Length();
                Assert.True(past > Room, $"The ball goes through the keeper at {time:0.00} of play {play + 1}.");
            }

            // Keeping clear of the ball is not enough; the hands must also rise by more than 25 cm
            // from where they were at the shot.
            Assert.True(highest > before + 0.25f, $"The keeper's hands rise from {before:0.00} to {highest:0.00} m in play {play + 1}.");
        }
    }

    [Fact]
    public void AfterAPlaysEndTheBallFallsAsFastWhetherTheClockRunsOrStands()
    {
        using var field = new DemoField(SPORTS.BASKETBALL);
        // Opens the play afresh for each run, so the second does not start from the ball the first
        // one dropped. Fifteen steps of 1/45 s are a third of a second; with 0 the clock stands
        // still, yet the ball has to move on just as far.
        float Height(bool runs)
        {
            field.Open(3);
            field.Do(ACTIONS.TIME_SET_TIME, field.Option.PlayDuration);
            float first = field.Ball.Y;
            for (int i = 0; i < 15; i++) field.Do(ACTIONS.TIME_UPDATE, runs ? 1 / 45f : 0);
            // Without this, two balls that both hung in the air would agree perfectly.
            Assert.True(MathF.Abs(field.Ball.Y - first) > 0.1f);
            return field.Ball.Y;
        }

        Assert.InRange(Height(runs: true) - Height(runs: false), -0.15f, 0.15f);
    }

    [Theory]
    [InlineData(SPORTS.ULTIMATE, 3)]
    [InlineData(SPORTS.BASKETBALL, 7)]
    [InlineData(SPORTS.SOCCER, 7)]
    public void AMomentIsTheSamePictureHoweverTheClockCameThere(SPORTS sport, int play)
    {
        using var field = new DemoField(sport);
        field.Open(play);
        var seen = new List<(float Time, Dictionary<string, Body> Bodies, Vector3 Ball)>();
        // Thirty steps of 1/45 s put two thirds of a second between the pictures. The last one may
        // lie up to that far past the loop's limit, which still leaves a third of a second before
        // the play's end.
        while (field.Time < field.Option.PlayDuration - 1)
        {
            for (int i = 0; i < 30; i++) field.Do(ACTIONS.TIME_UPDATE, 1 / 45f);
            seen.Add((field.Time, field.Bodies, field.Ball));
        }

        // The clock must stand at one of the recorded times, to within a millisecond, or there is
        // no picture to compare with.
        void Compare(string how)
        {
            (_, Dictionary<string, Body> bodies, Vector3 ball) = seen.Find(moment => MathF.Abs(moment.Time - field.Time) < 1e-3f);
            string where = $"{how} to {field.Time:0.00}";
            Assert.True(Vector3.Distance(ball, field.Ball) < 0.01f, $"The ball is elsewhere when {where}.");
            foreach ((string id, Body body) in field.Bodies)
            {
                // Places may differ by 1 cm and headings by 3 degrees; the joints below get 3 cm.
                Assert.True(Vector3.Distance(bodies[id].Place, body.Place) < 0.01f && MathF.Abs(Angles.Difference(bodies[id].Heading, body.Heading)) < 3,
                    $"{id} stands elsewhere when {where}.");
                Assert.True(bodies[id].Points.Zip(body.Points).All(pair => Vector3.Distance(pair.First, pair.Second) < 0.03f),
                    $"{id} moves otherwise when {where}.");
            }
        }

        // Backwards, so each jump goes to an earlier time than the one before.
        // `Enumerable.Reverse` is called by name because `seen.Reverse()` would be the list's own
        // method, which turns it round in place and returns nothing.
        foreach (var moment in Enumerable.Reverse(seen))
        {
            field.Do(ACTIONS.TIME_SET_TIME, moment.Time);
            Compare("scrubbed");
            field.Do(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
            field.Do(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, false);
            Compare("mirrored there and back");
        }

        // The loop above ended at the earliest picture, and rewinding needs to start from the
        // latest.
        field.Do(ACTIONS.TIME_SET_TIME, seen[^1].Time);
        // The first moment is where the clock already stands, so it is compared without a step.
        // Later ones are reached in steps of which the last is half of what remains: with 0.02 s
        // to go, 0.01 is dispatched and the clock moves back by 0.02.
        foreach (var moment in Enumerable.Reverse(seen))
        {
            // The clock goes back at twice the pace.
            while (field.Time - moment.Time > 1e-3f) field.Do(ACTIONS.QUESTION_TIME_REWIND, MathF.Min(1 / 45f, (field.Time - moment.Time) / 2));
            Compare("rewound");
        }
    }
}
