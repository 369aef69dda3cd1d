/*
 * Checks what the timings of a play yield at a chosen moment: where a player is, what they do,
 * where they look and where the ball is. Sketch writes the play as JSON text, Option turns that
 * into timing data, and At builds the timelines and samples them at one time. The ball tests share
 * the text Throw and read it through BallInstantDataUtils. A point (x, y) in the text comes out as
 * (-x, 0, y), and heading 0 points along +z while 90 points along +x, so the expected numbers have
 * to be read with that turn in mind.
 */
using System.Numerics;
using Engine;

namespace Orvane.Tests;

/// <summary>Small plays whose right answers were worked out by hand.</summary>
public sealed class TimelineTests : StoreFixture
{
    /// <summary>
    /// Builds the timelines anew for each call, so no state passes from one sample to the next. The
    /// player sketched as "1" is found under "aut:1".
    /// </summary>
    static PlayerInstantData At(float time, PlayTimingData option, string id = "aut:1") =>
        PlayerInstants.At(time, option, PlayerInstants.BuildTimelines(option))[id];

    /// <summary>
    /// Only player "1" is in the play, and the option ends at 10 unless told otherwise. Locations,
    /// actions, facings and balls are the inner text of JSON lists, so several entries are joined
    /// with commas.
    /// </summary>
    static PlayTimingData Option(string locations, string actions = "", string facings = "", string balls = "", float end = 10) =>
        Sketch.Play(Sketch.Option(Sketch.Player("1", locations, actions, facings), balls, end)).PlayTiming;

    // Four seconds along the x axis, two seconds of rest, then back on a curve.
    static readonly string run =
        $"{Sketch.Move(0, 4, (10, 0), (0, 0))},{Sketch.Wait(4, 2, 0, 0)},{Sketch.Move(6, 4, (0, 0), (8, 8), ",\"control\":{\"x\":8,\"y\":0}")}";

    /// <summary>
    /// Times outside the play are held at its ends: -3 gives the start and 99 the last point, still
    /// with heading and speed. At 4 the run ends and the rest begins, and the rest wins, hence no
    /// heading. At 8 the curve from (0, 0) by (-8, 0) to (-8, 8) is half done: x = 0.5 * -8 + 0.25
    /// * -8 = -6, z = 0.25 * 8 = 2, and the direction (-8, 8) is 315.
    /// </summary>
    [Theory]
    [InlineData(0, -10, 0, 90, 5)]
    [InlineData(1, -7.5f, 0, 90, 5)]
    [InlineData(4, 0, 0, null, 0)]
    [InlineData(5.9f, 0, 0, null, 0)]
    // Half of the curve's length lies at its middle, a quarter of each control way from the corner.
    [InlineData(8, -6, 2, 315, 5)]
    [InlineData(10, -8, 8, 0, 5)]
    [InlineData(99, -8, 8, 0, 5)]
    [InlineData(-3, -10, 0, 90, 5)]
    public void A_player_is_where_the_timings_lead(float time, float x, float z, int? heading, float speed)
    {
        PlayerLocationInstantData location = At(time, Option(run)).LocationInstant;

        Assert.True(Vector3.Distance(new Vector3(x, 0, z), location.Location) < 0.02f, $"{location}");
        // The speed is the one written in the timing, not distance by time: the first run covers
        // 10 in 4 seconds, which would be 2.5, yet 5 is expected.
        Assert.Equal(speed, location.Speed);
        // A null heading stands for rest, when the location must not be a move at all. The
        // difference is taken between angles, so that 359.9 counts as close to 0.
        if (heading == null) Assert.IsNotType<PlayerMoveInstantData>(location);
        else Assert.Equal(0, Angles.Difference(heading.Value, ((PlayerMoveInstantData)location).MoveDirectionAngle), 0.5f);
    }

    [Fact]
    public void Between_two_timings_a_player_stands_where_the_earlier_one_led()
    {
        // The run lasts from 1 to 2 and the rest starts at 5. Time 0 lies before both and gives
        // the run's start, -4; time 3 lies in the gap and gives the run's end, -2, with no speed.
        PlayTimingData option = Option($"{Sketch.Move(1, 1, (4, 0), (2, 0))},{Sketch.Wait(5, 5, 2, 0)}");

        Assert.Equal(new Vector3(-4, 0, 0), At(0, option).LocationInstant.Location);
        Assert.Equal(new Vector3(-2, 0, 0), At(3, option).LocationInstant.Location);
        Assert.Equal(0, At(3, option).LocationInstant.Speed);
    }

    [Fact]
    public void A_run_that_ends_before_it_begins_has_a_heading_all_the_same()
    {
        var way = new InstantTimeline(endTime: 10);
        // With a duration of -1 the run starts at 2 and ends at 1. Its heading must come from its
        // two points, (5, 3) to (5, 9), which lead along +z and so give 0.
        PlayData play = Sketch.Play(Sketch.Option(Sketch.Player("1", Sketch.Move(2, -1, (5, 3), (5, 9)))));
        way.locations.AddRange(play.PlayTiming.PlayerTimings.GetLocationsForPlayer("aut:1"));
        Assert.Equal(0, way.GetRunningHeading(4));
    }

    [Fact]
    public void Who_stands_looks_along_the_last_run()
    {
        // The first run leads along +z, heading 0. The second goes from x = -5 to x = -11, heading
        // 270. Time 1.5 lies between them and 5 after both, so each is answered by the latest run
        // that has ended.
        string runs = Sketch.Move(0, 1, (5, 3), (5, 9)) + "," + Sketch.Move(2, 1, (5, 9), (11, 9));
        InstantTimeline timeline = PlayerInstants.BuildTimelines(Option(runs))["aut:1"];
        Assert.Equal((0, 270), (timeline.GetRunningHeading(1.5f), timeline.GetRunningHeading(5)));
    }

    [Fact]
    public void A_route_leads_to_the_end_of_the_run()
    {
        // Starts, runs, brakes; then another run begins.
        PlayTimingData option = Option(string.Join(",",
            Sketch.Move(0, 1, (0, 0), (2, 0)).Replace("5,", "2,"), Sketch.Move(1, 1, (2, 0), (8, 0)).Replace("5,", "6,"),
            Sketch.Move(2, 1, (8, 0), (10, 0)).Replace("5,", "2,"), Sketch.Move(3, 1, (10, 0), (16, 0)).Replace("5,", "6,")));

        // The speeds are 2, 6, 2, 6. From 0.5 the route goes on over the ends of the following
        // runs, -8 and -10, and stops where the speed rises again after braking. The end of the
        // present run, -2, is not among the points. At 2.5 the player is already braking and at
        // 3.5 in the last run, so nothing follows.
        Assert.Equal([-8, -10], Onward(0.5f));
        Assert.Equal([], Onward(2.5f));
        Assert.Equal([], Onward(3.5f));

        float[] Onward(float time) => [.. ((PlayerMoveInstantData)At(time, option).LocationInstant).Onward.Select(point => point.X)];
    }

    [Fact]
    public void Motions_follow_one_another_and_what_would_end_earlier_is_dropped()
    {
        Configurator.Sport = SPORTS.BASKETBALL;
        // The pass is written to end at 1.3, but its motion lasts until 1.54, and whatever comes
        // next has to wait for that.
        string pass = Action(1, 0.3f, "PASS", ",\"passType\":\"Basketball.Chest\"");

        // The screen asks for 1.2 to 2; its start is moved to 1.54 and its end stays.
        Assert.Equal([(1, 1.54f), (1.54f, 2)], Windows(pass, Action(1.2f, 0.8f, "SCREEN")));
        // Here the end is not the written 1.2 + 0.5 = 1.7 but 2.14, which is 0.6 after the moved
        // start.
        Assert.Equal([(1, 1.54f), (1.54f, 2.14f)], Windows(pass, Action(1.2f, 0.5f, "RECEIVE_PASS")));
        // This screen would be over at 1.4, before the pass is, so nothing of it remains.
        Assert.Equal([(1, 1.54f)], Windows(pass, Action(1.1f, 0.3f, "SCREEN")));

        static string Action(float t, float duration, string type, string more = "") =>
            $$$"""{"t":{{{t}}},"duration":{{{duration}}},"type":"{{{type}}}","location":{"x":1,"y":1}{{{more}}}}""";

        // End times are sums of floats; rounding to four places lets them be compared exactly.
        static (float, float)[] Windows(params string[] actions) => [.. TimelineBuilder.Build(Option(run, string.Join(",", actions)), "aut:1").actions
            .Select(action => (action.StartTime, MathF.Round(action.EndTime(), 4)))];
    }

    [Fact]
    public void A_shot_with_a_disc_is_left_out()
    {
        // The time asked for, 1.5, lies inside the shot's 1 to 2, so a missing action means that
        // it was dropped, and exactly one log entry must say so.
        PlayTimingData option = Option(run, """{"t":1,"duration":1,"type":"SHOOT"}""");
        Assert.Null(At(1.5f, option).ActionInstant);
        Assert.Contains("SHOOT", Assert.Single(log).Text);
    }

    [Fact]
    public void Who_has_the_ball_holds_or_dribbles_it()
    {
        // The same carrier timing covers the whole run, so only the sport and the player's
        // movement decide between holding and dribbling.
        PlayTimingData option = Option(run, balls: """{"t":0,"duration":10,"type":"CARRIER","playerId":"1"}""");
        Assert.IsType<PlayerHoldBallInstantData>(At(1, option).ActionInstant);

        Configurator.Sport = SPORTS.BASKETBALL;
        Assert.Equal(0.65f * 0.9f + 0.2f * 0.9f, Assert.IsType<PlayerDribbleInstantData>(At(1, option).ActionInstant).DribbleInfo.Duration, 0.1f);
        // At 5 the player rests. At 10, the very end, the ball is held too, although the location
        // there still reports a run.
        Assert.IsType<PlayerHoldBallInstantData>(At(5, option).ActionInstant);
        Assert.IsType<PlayerHoldBallInstantData>(At(10, option).ActionInstant);
    }

    /// <summary>
    /// Player 1 has the ball at 0 for no time at all, winds up until 1, and the pass flies from 1
    /// to 3. Until 4 nobody has it, then player 2 does. Other tests swap the pass type and the text
    /// of "extreme" by Replace, which changes nothing if the wording or spacing here differs.
    /// </summary>
    const string Throw = """
        {"t":0,"duration":0,"type":"CARRIER","playerId":"1"},
        {"t":0,"duration":1,"type":"PASS_START","fromLocation":{"x":0,"y":0},"toLocation":{"x":0,"y":30},
         "fromPlayerId":"1","toPlayerId":"2","passType":"Ultimate.Backhand"},
        {"t":1,"duration":2,"type":"PASS_FLIGHT","fromLocation":{"x":0,"y":0},"toLocation":{"x":0,"y":30},
         "fromPlayerId":"1","toPlayerId":"2","passType":"Ultimate.Backhand","extreme":{"percent":0.5,"height":3}},
        {"t":4,"duration":1,"type":"CARRIER","playerId":"2"}
        """;

    /// <summary>
    /// Where two timings meet, the wind-up wins: over the carrier of zero length at 0, and over the
    /// flight that begins at 1. In the gap at 3.5 there is no ball, and after the end the last
    /// carrier keeps it.
    /// </summary>
    [Theory]
    [InlineData(0, typeof(BallPassStartInstantData), "aut:1")]
    [InlineData(1, typeof(BallPassStartInstantData), "aut:1")]
    [InlineData(2, typeof(BallPassFlightInstantData), null)]
    [InlineData(3.5f, null, null)]
    [InlineData(4, typeof(BallCarrierInstantData), "aut:2")]
    [InlineData(99, typeof(BallCarrierInstantData), "aut:2")]
    public void The_ball_is_in_a_hand_or_on_its_way(float time, Type? kind, string? holder)
    {
        PlayTimingData option = Option(run, balls: Throw);
        // SingleOrDefault also fails the test if one pass yields two balls at the same moment.
        BallInstantData? ball = BallInstantDataUtils.GetBallInstants(option, time).SingleOrDefault();
        Assert.Equal(kind, ball?.GetType());
        Assert.Equal(holder, BallInstantDataUtils.GetCarrierId(ball));
        // The thrower counts as holder during the wind-up, yet GetCarriersAtTime names only real
        // carriers and is empty then.
        Assert.Equal(ball is BallCarrierInstantData ? [holder!] : [], option.BallTimings.GetCarriersAtTime(time));
    }

    [Fact]
    public void A_disc_flies_from_hand_to_hand_over_its_highest_point()
    {
        var flight = (BallPassFlightInstantData)BallInstantDataUtils.GetBallInstants(Option(run, balls: Throw), 2)[0];
        // The flight starts and ends 0.45 short of the two players' spots, 0 and 30.
        Assert.Equal((0.45f, 29.55f), (flight.FromLocation.Z, flight.ToLocation.Z));

        var pass = new TimeBasedUltimatePass(flight, flight.FromLocation with { Y = 1 });
        // The start height is the one handed in, the peak is the 3 from "extreme" at its 0.5, and
        // the catch is at 1.26.
        Assert.Equal((1, 3, 1.26f), (pass.GetBallPositionFromPercent(0).Y, pass.GetBallPositionFromPercent(0.5f).Y, pass.GetBallPositionFromPercent(1).Y));
        Assert.Equal(15, pass.GetBallPositionFromPercent(0.5f).Z, 0.01f);

        // A straight backhand lies flat; a scoober flies on its back.
        Assert.True(Up(PASS_TYPES.BACKHAND).Y > 0.99f);
        Assert.True(Up(PASS_TYPES.SCOOBER).Y < -0.99f);

        // Turns the upward axis along with the disc: a Y near 1 means that its top faces up, near
        // -1 that it is upside down.
        Vector3 Up(PASS_TYPES type) => Vector3.Transform(Vector3.UnitY, Angles.FromEuler(pass.GetBallRotationFromPercent(type, 0.5f)));
    }

    /// <summary>
    /// Sampled exactly at the turning point. The chest pass reaches the written height, while the
    /// bounce stays at 0.1311 for a written 0 and the hand-off passes at 1.7 for a written 1.6.
    /// </summary>
    [Theory]
    [InlineData("Basketball.Chest", 3, 0.5f, 3)]
    [InlineData("Basketball.Bounce", 0, 0.6f, 0.1311f)]
    [InlineData("Basketball.HandOff", 1.6f, 0.6f, 1.7f)]
    public void A_basketball_is_thrown_bounced_and_handed_over(string type, float height, float turn, float expected)
    {
        string throws = Throw.Replace("Ultimate.Backhand", type).Replace("\"percent\":0.5,\"height\":3", $"\"percent\":{turn},\"height\":{height}");
        var flight = (BallPassFlightInstantData)BallInstantDataUtils.GetBallInstants(Option(run, balls: throws), 2)[0];
        Assert.Equal(expected, new TimeBasedBasketballPass(flight, new Vector3(0, 1.5f, 0)).GetBallPositionFromPercent(turn).Y, 0.001f);
    }

    [Fact]
    public void Players_face_what_the_play_tells_them_to()
    {
        const string ahead = """{"t":0,"duration":10,"type":"MOVE_DIRECTION"}""";
        // The thrower backhands to (0, 30) from the origin; the receiver looks at the disc; the defender turns the back to the goal.
        string thrower = Sketch.Player("1", Sketch.Wait(0, 10, 0, 0),
            """{"t":0,"duration":1,"type":"PASS","location":{"x":0,"y":0},"passType":"Ultimate.Backhand"}""",
            """{"t":0,"duration":10,"type":"AT_LOCATION","location":{"x":0,"y":30}}""");
        string receiver = Sketch.Player("2", Sketch.Wait(0, 10, 0, 30), "", """{"t":0,"duration":10,"type":"AT_BALL"}""");
        string defender = Sketch.Player("9", Sketch.Wait(0, 10, 18.288f, 60), "", """{"t":0,"duration":10,"type":"AUTO_DEFENSE"}""");
        string runner = Sketch.Player("1", Sketch.Move(1, 3, (20, 40), (10, 40)) + "," + Sketch.Wait(4, 6, 10, 40), "", ahead);
        string stander = Sketch.Player("2", Sketch.Wait(0, 10, 18.288f, 40), "", ahead);
        PlayData play = Sketch.Play(Sketch.Option($"{thrower},{receiver},{defender}", Throw), Sketch.Option($"{runner},{stander}"));

        // The target lies straight ahead at 0; the backhand wind-up turns the thrower a quarter to
        // the left, which outweighs AT_LOCATION.
        Assert.Equal(-90, Angle(0.5f, "aut:1"), 0.01f);
        Assert.Equal(180, Angle(0.5f, "aut:2"), 0.01f);
        Assert.Equal(180, Angle(2.9f, "aut:2"), 0.01f);
        // It still looks where the disc came from once it has it.
        Assert.Equal(180, Angle(4.5f, "aut:2"), 0.01f);
        // At 3.5 the pass has landed and nobody carries the disc, so Facings is given no ball
        // here.
        Assert.Equal(0, Angle(3.5f, "aut:9"), 0.01f);

        // At rest a runner looks where the run led, and who never ran looks at the goal.
        play.SetOption(1);
        // The run went from x = -20 to x = -10, so along +x.
        Assert.Equal(90, Angle(6, "aut:1"), 0.01f);
        Assert.Equal(AngleUtils.GetAngle(new Vector3(-18.288f, 0, 40), Goals.TargetOf(TeamData.Offense)), Angle(6, "aut:2"), 0.01f);

        // Reads the option that is set at the moment of the call, so calls after SetOption(1) see
        // the second one. The order is fixed: the instants are sampled from the timelines, and
        // Facings needs both as well as the ball.
        float Angle(float time, string id)
        {
            var players = new PlayerTimeBasedState { PlayerTimelinesById = PlayerInstants.BuildTimelines(play.PlayTiming) };
            players.PlayerInstantsById = PlayerInstants.At(time, play.PlayTiming, players.PlayerTimelinesById);
            BallInstantData? ball = BallInstantDataUtils.GetBallInstants(play.PlayTiming, time).FirstOrDefault();
            return new Facings(play, players, ball, time).AngleOf(players.PlayerInstantsById[id]);
        }
    }

    [Fact]
    public void Headings_are_weighed_within_a_field_of_view()
    {
        // The mean goes the short way round: 350 and 20 are 30 apart and give 5, not 185.
        Assert.Equal(5, AngleUtils.WeightedMeanWithinFOV([new(350, 1, 1), new(20, 1, 1)], 160), 0.01f);
        // These two are 180 apart, more than the 160 allowed, so they are not averaged and the one
        // with the larger last number wins.
        Assert.Equal(180, AngleUtils.WeightedMeanWithinFOV([new(0, 1, 1), new(180, 1, 2)], 160), 0.01f);
        Assert.Equal(0, AngleUtils.WeightedMeanWithinFOV([], 160));
    }
}
