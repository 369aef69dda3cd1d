/*
 * Loads plays, either sketched as JSON or read from the shipped playbooks, and compares the place
 * of the autonomous ball with the carrier's hands, the line of flight, the basket or the ground.
 * Open sets the sport, loads its scene, stores and loads the play, and steps frames until the ball
 * exists; OpenThrow uses it for one disc pass from player 1 to player 2. The tests then move the
 * clock, in small steps with TIME_UPDATE or in jumps with TIME_SET_TIME, and measure Disc. Playing
 * and jumping must lead to the same picture, so several tests reach one moment by both ways.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Rendering;

namespace Orvane.Tests;

public sealed class BallTests : StoreFixture
{
    /// <summary>
    /// Fields shared by the three ball events of the pass, so that start, flight and end agree. The
    /// play's x is the negative of the world's X, and its y is the world's Z: the disc flies from
    /// (-18, 46) to (-18, 34), which is 12 m.
    /// </summary>
    const string Pass = """
        "fromLocation":{"x":18,"y":46},"toLocation":{"x":18,"y":34},"fromPathElementId":"a","toPathElementId":"b",
        "fromPlayerId":"1","toPlayerId":"2","passType":"Ultimate.Hammer","extreme":{"percent":0.5,"height":5}
        """;

    /// <summary>
    /// The same throw as the players' own events describe it; it serves both the PASS of the
    /// thrower and the RECEIVE_PASS of the catcher, and its places must match those in the ball's
    /// events.
    /// </summary>
    const string Hands = """
        "location":{"x":18,"y":46},"receiverLocation":{"x":18,"y":34},"passerLocation":{"x":18,"y":46},"passType":"Ultimate.Hammer"
        """;

    /// <summary>
    /// EachShotFallsFromItsOwnBasket replaces the text "1.6}" in here to aim elsewhere, so that
    /// text must occur just once.
    /// </summary>
    const string Shot = """ "playerId":"1","fromLocation":{"x":7.62,"y":6},"toLocation":{"x":7.62,"y":1.6},"pathElementId":"s" """;

    public BallTests() : base(new Outside { Assets = DiskFiles.Shipped }) => Content.Register(world);

    /// <summary>
    /// There must be a ball already: before Open has waited for one, or after the balls are gone,
    /// this throws.
    /// </summary>
    static Vector3 Disc => BallContainer.GetAutonomousBall()!.Transform.Position;

    /// <summary>
    /// Puts player 1 at the thrower's place and player 2 at the catcher's, both for six seconds,
    /// with the given events added. Places come in world coordinates, so X is negated for the play:
    /// -18 is written as 18.
    /// </summary>
    void Open(SPORTS sport, string balls, Vector3 thrower, Vector3 catcher, string throwing = "", string catching = "")
    {
        // The sport comes first, because the name of the scene to load is taken from it.
        Configurator.Sport = sport;
        world.Scenes.LoadNow(Configurator.GetCurrentSportAsString());
        string from = Sketch.Player("1", Sketch.Wait(0, 6, -thrower.X, thrower.Z), throwing);
        string to = Sketch.Player("2", Sketch.Wait(0, 6, -catcher.X, catcher.Z), catching);
        store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, Sketch.Play(Sketch.Option($"{from},{to}", balls, end: 6)));
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "p");
        // The ball is not there as soon as the play is loaded; it takes some frames, and Disc
        // would fail without this wait.
        Assert.True(world.Frames.StepUntil(() => BallContainer.GetAutonomousBall() != null, 20));
    }

    /// <summary>
    /// Timeline that the times in the tests refer to: player 1 holds the disc until 0.5 and swings
    /// until 1.2, the disc flies until 2.7, the pass ends at 2.73, and player 2 holds it until 6.
    /// The catcher reaches out from 2.4, while the disc is still in the air.
    /// </summary>
    void OpenThrow() => Open(SPORTS.ULTIMATE, $$"""
        {"t":0,"duration":0.5,"type":"CARRIER","playerId":"1"},{"t":0.5,"duration":0.7,"type":"PASS_START",{{Pass}}},
        {"t":1.2,"duration":1.5,"type":"PASS_FLIGHT",{{Pass}}},{"t":2.7,"duration":0.03,"type":"PASS_END",{{Pass}}},
        {"t":2.73,"duration":3.27,"type":"CARRIER","playerId":"2"}
        """, new Vector3(-18, 0, 46), new Vector3(-18, 0, 34),
        $$"""{"t":0.5,"duration":0.7,"type":"PASS",{{Hands}}}""", $$"""{"t":2.4,"duration":0.3,"type":"RECEIVE_PASS",{{Hands}}}""");

    /// <summary>
    /// Where the figure of a player holds the ball. The state knows players by the play's id with
    /// "aut:" before it, so "1" becomes "aut:1".
    /// </summary>
    Vector3 HoldOf(string id) =>
        state.WorldObjectsState.PlayerTransformForId[id].Object.Get<IPlayerFigure>()!.ReferenceTransforms.BallHold.Position;

    [Fact]
    public void TheLineOfAPassGoesWithIt()
    {
        OpenThrow();
        LineVisual line = BallContainer.GetAutonomousBall()!.Object.Find("BallPath")!.Get<PathLines>()!.Foreground;
        // At 2 the disc is in flight and its line is drawn; at 3.5 player 2 has it and the line
        // must have been emptied.
        foreach ((float time, bool isInTheAir) in new[] { (2f, true), (3.5f, false) })
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, time);
            world.Frames.Step();
            Assert.Equal(isInTheAir, line.Points.Count > 0);
        }
    }

    [Fact]
    public void TheDiscGoesFromHandToHandWithoutALeapAndBackAgain()
    {
        OpenThrow();
        Assert.InRange(Vector3.Distance(Disc, HoldOf("aut:1")), 0, 0.01f);

        Vector3 last = Disc;
        float longest = 0, highest = 0;
        // Moves the clock and records the longest leap between two steps and the highest point.
        // Playing and rewinding both go through here, so the final check on the longest leap
        // covers both directions.
        void Step(ACTIONS how, float seconds)
        {
            store.Dispatch(how, seconds);
            longest = MathF.Max(longest, Vector3.Distance(last, Disc));
            highest = MathF.Max(highest, Disc.Y);
            last = Disc;
        }

        while (state.TimeState.AnimationTime < 3.2f) Step(ACTIONS.TIME_UPDATE, 1 / 45f);
        Assert.InRange(Vector3.Distance(Disc, HoldOf("aut:2")), 0, 0.01f);
        // The pass names a height of 5 for its extreme, so the peak must rise well above the hands
        // without going far beyond that.
        Assert.InRange(highest, 3, 5.5f);

        while (state.TimeState.AnimationTime > 0.1f) Step(ACTIONS.QUESTION_TIME_REWIND, 1 / 90f);
        Assert.InRange(Vector3.Distance(Disc, HoldOf("aut:1")), 0, 0.02f);
        // A disc that flies 12 m in 1.5 s and rises as it does covers about a quarter of a metre in a step; hands take the rest.
        Assert.InRange(longest, 0.1f, 0.5f);
        // The whole run, forwards and back, must log no entry of a kind other than a plain
        // message.
        Assert.DoesNotContain(log, entry => entry.Kind != LogKind.Message);
    }

    [Fact]
    public void AfterAnyJumpOfTheClockTheDiscIsWhereItShouldBe()
    {
        OpenThrow();
        // The order leaps back and forth between holding, swinging, flying and catching, so that
        // anything left over from one phase would show in the next. 2.695 and 2.71 lie just on
        // either side of the catch.
        foreach (float time in new[] { 4, 1.95f, 0.2f, 2.695f, 0.2f, 2.71f, 0.8f, 3, 1.3f, 2.9f })
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, time);
            // The first case that fits wins, so the limits must rise; they are the starts of the
            // phases at 0.5, 1.2 and 2.7. From 2.9 on the disc must be exactly in the catcher's
            // hold, before that within a metre of it.
            switch (time)
            {
                case < 0.5f: Assert.InRange(Vector3.Distance(Disc, HoldOf("aut:1")), 0, 0.01f); break;
                case < 1.2f: Assert.InRange(Vector3.Distance(Disc, new Vector3(-18, 1, 46)), 0, 1); break;
                // Z falls evenly from 46 to 34 in 1.5 seconds. At 1.95 half of that time has
                // passed, so the middle is 46 - 12 * 0.75 / 1.5 = 40 and the disc must lie between
                // 39.4 and 40.6.
                case < 2.7f: Assert.InRange(Disc.Z, 46 - 12 * (time - 1.2f) / 1.5f - 0.6f, 46 - 12 * (time - 1.2f) / 1.5f + 0.6f); break;
                // It has been caught over the head, and comes down with the hands.
                default: Assert.InRange(Vector3.Distance(Disc, HoldOf("aut:2")), 0, time < 2.9f ? 1 : 0.01f); break;
            }
        }
    }

    [Fact]
    public void TheBallIsWithItsPlayerAsSoonAsAnotherPlayOpens()
    {
        Configurator.Sport = SPORTS.BASKETBALL;
        world.Scenes.LoadNow(Configurator.GetCurrentSportAsString());
        store.Dispatch(ACTIONS.LOAD_CONFIG, world.Outside.Assets.ReadText("playbooks/basketball.json"));
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        // The plays open one after another in the same world, so the ball has to leave the carrier
        // of the last play for that of the next.
        foreach (string id in state.ConfigState.Config.PlaysById.Keys)
        {
            store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, id);
            Assert.True(world.Frames.StepUntil(() => BallContainer.GetAutonomousBall() != null, 20));
            world.Frames.Step();
            string carrier = BallInstantDataUtils.GetCarrierId(state.BallTimeBasedState.CurBallInstant())!;
            // Measured from the player's own position, not from the hand, so the limit leaves room
            // for a ball held or bounced beside the body.
            Assert.InRange(Vector3.Distance(Disc, state.WorldObjectsState.PlayerTransformForId[carrier].Position), 0, 1.5f);
        }
    }

    [Fact]
    public void AMomentShowsTheSameDiscAndHandsHoweverTheClockCameThere()
    {
        OpenThrow();
        // Gives seven places in a fixed order: the disc, then left hand, right hand and head of
        // player 1, then the same of player 2. The comparison below pairs them by index.
        Vector3[] Now()
        {
            // Hands reach for the disc when everything else has been placed.
            world.Frames.Step();
            var bodies = new[] { "aut:1", "aut:2" }.Select(id => state.WorldObjectsState.PlayerTransformForId[id].Object.GetBelow<Animator>()!.Bones);
            return [Disc, .. bodies.SelectMany(bones => new[] { "hand.L", "hand.R", "head" }.Select(bone => bones.ObjectOf(bone).Transform.Position))];
        }

        // Before the throw, in it, in the air, shortly before and after the catch, and long after it.
        var played = new List<(float Time, Vector3[] Places)>();
        foreach (float time in new[] { 0.3f, 0.8f, 1.3f, 2.68f, 2.8f, 3.5f })
        {
            while (state.TimeState.AnimationTime < time) store.Dispatch(ACTIONS.TIME_UPDATE, 1 / 45f);
            // Steps of 1/45 run slightly past the time asked for, so the time really reached is
            // kept and later jumped to.
            played.Add((state.TimeState.AnimationTime, Now()));
        }

        // Entries 3 and 4 are the moments right before and after the catch, around 2.68 and 2.8;
        // the disc may not leap between them.
        Assert.InRange(Vector3.Distance(played[3].Places[0], played[3].Places[4]), 0, 0.3f);
        // Loading the play again starts it afresh. The moments are then visited from last to first
        // by jumps, so each is reached in a different way than when it was played.
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "p");
        foreach ((float time, Vector3[] places) in Enumerable.Reverse(played))
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, time);
            Assert.All(places.Zip(Now()), pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, 0.002f));
        }
    }

    [Fact]
    public void AShotFallsThroughTheHoopAlsoWhenTheClockJumpsIntoIt()
    {
        // The ball leaves the hand at 1 and its flight ends at 2; from then on it falls. The test
        // looks at 2.3, shortly after, and at 5, when it must be near the ground.
        Open(SPORTS.BASKETBALL, $$"""
            {"t":0,"duration":0.5,"type":"CARRIER","playerId":"1"},{"t":0.5,"duration":0.5,"type":"SHOOT_START",{{Shot}}},
            {"t":1,"duration":1,"type":"SHOOT_FLIGHT",{{Shot}}},{"t":2,"duration":4,"type":"SHOOT_END",{{Shot}}}
            """, new Vector3(-7.62f, 0, 6), new Vector3(-3, 0, 9));
        while (state.TimeState.AnimationTime < 2.3f) store.Dispatch(ACTIONS.TIME_UPDATE, 1 / 45f);
        float played = Disc.Y;
        Assert.InRange(played, 1.5f, 2.9f);

        // First far ahead, then back: the jump to 2.3 has to lift the ball from the ground to
        // about the height it had when played.
        foreach (float time in new[] { 5, 2.3f })
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, time);
            if (time > 4) Assert.InRange(Disc.Y, 0.1f, 1.2f);
            else Assert.InRange(Disc.Y, played - 0.4f, played + 0.4f);
        }
    }

    /// <summary>A defender stands below the basket; the soccer shot comes from the side.</summary>
    [Theory]
    [InlineData(SPORTS.BASKETBALL, 0)]
    [InlineData(SPORTS.SOCCER, 0)]
    [InlineData(SPORTS.SOCCER, 8)]
    public void AfterAPlaysLastShotTheBallComesToRestWhereItShould(SPORTS sport, int number)
    {
        Configurator.Sport = sport;
        world.Scenes.LoadNow(Configurator.GetCurrentSportAsString());
        store.Dispatch(ACTIONS.LOAD_CONFIG, world.Outside.Assets.ReadText($"playbooks/{Globals.GetURLSportKey()}.json"));
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        // The number is the play's position among the keys of the playbook, so reordering a
        // playbook changes which play is tested.
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, state.ConfigState.Config.PlaysById.Keys[number]);
        Assert.True(world.Frames.StepUntil(() => BallContainer.GetAutonomousBall() != null, 20));
        float end = state.ActivePlayState.ActivePlay!.PlayTiming.PlayDuration;
        // Jumps to shortly before the end, so that the close of the play is played in steps.
        store.Dispatch(ACTIONS.TIME_SET_TIME, end - 1.5f);
        Vector3 last = Disc;
        // Rest means 20 frames in a row with less than a millimetre of movement. Any larger move
        // sets the count back to 0, so the short halt at the top of a bounce does not pass for
        // rest.
        for (int still = 0, frames = 0; still < 20; frames++)
        {
            Assert.True(frames < 600, "The ball never comes to rest.");
            // The clock stops at the end of the play, but frames go on, so the ball must be able
            // to finish its fall without the clock.
            if (state.TimeState.AnimationTime < end) store.Dispatch(ACTIONS.TIME_UPDATE, 1 / 45f);
            world.Frames.Step();
            Assert.InRange(Vector3.Distance(last, Disc), 0, 0.5f);
            still = Vector3.Distance(last, Disc) < 0.001f ? still + 1 : 0;
            last = Disc;
            // Once the shot is over and the ball is below 2 m, it must keep 0.4 m away from the
            // players, measured on the ground. Otherwise it would drop through the defender under
            // the basket.
            if (state.BallTimeBasedState.CurBallInstant() is BallShootEndInstantData && Disc.Y < 2)
                Assert.All(state.WorldObjectsState.PlayerTransformForId.Values, player => Assert.True((player.Position - Disc).Flat().Length() > 0.4f));
        }

        // The height is that of the ball's centre, so a ball lying on the ground is about its
        // radius above zero.
        Assert.InRange(Disc.Y, 0.1f, 0.15f);
        if (sport == SPORTS.SOCCER) Assert.InRange(Disc.Z, -2, 0);
    }

    [Fact]
    public void EachShotFallsFromItsOwnBasket()
    {
        // The closing brace in the search text limits the change to the end of toLocation, whose y
        // goes from 1.6 to 27, the far basket.
        string other = Shot.Replace("1.6}", "27}");
        Open(SPORTS.BASKETBALL, $$"""
            {"t":0,"duration":1,"type":"SHOOT_FLIGHT",{{Shot}}},{"t":1,"duration":1,"type":"SHOOT_END",{{Shot}}},
            {"t":2,"duration":1,"type":"SHOOT_FLIGHT",{{other}}},{"t":3,"duration":3,"type":"SHOOT_END",{{other}}}
            """, new Vector3(-7.62f, 0, 6), new Vector3(-3, 0, 9));
        // Both moments lie half a second into a SHOOT_END. Coming back to the first one shows that
        // the ball does not keep falling from the basket of the later shot.
        foreach ((float time, float basket) in new[] { (1.5f, 1.6f), (3.5f, 27), (1.5f, 1.6f) })
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, time);
            Assert.InRange(Disc.Z, basket - 0.6f, basket + 0.6f);
        }
    }

    [Fact]
    public void APassFitsTheHandsOfABodyThatCameDuringIt()
    {
        OpenThrow();
        // The disc is in the air, a tenth of a second before the catch, and the catcher is already
        // reaching for it.
        store.Dispatch(ACTIONS.TIME_SET_TIME, 2.6f);
        // Other models have hands in other places, so the rest of the pass must fit the new bodies
        // at once. The place found now is compared with the one after the play has been rehearsed
        // with them from the start.
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_PLAYER_MODELS, (int)MODEL_TYPE.WOMEN));
        world.Frames.Step();
        Vector3 changed = Disc;
        // Mirrored there and back, the play is rehearsed anew.
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, false);
        world.Frames.Step();
        Assert.InRange(Vector3.Distance(changed, Disc), 0, 0.002f);
    }

    [Fact]
    public void BallsLeaveWithTheirRegistration()
    {
        OpenThrow();
        Assert.True(state.WorldObjectsState.BallTransformForType.ContainsKey(BallType.Autonomous));
        Transform carrier = state.WorldObjectsState.PlayerTransformForId["aut:1"];
        // The ball is taken back before its carrier is destroyed, and so outlives the carrier.
        Ball.TakeBackFrom(carrier.Object);
        carrier.Object.Destroy();
        Assert.NotNull(BallContainer.GetAutonomousBall());

        // Leaving for this mode removes the ball and also its entry in the state, so no transform
        // of a vanished ball can be looked up.
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.ERROR);
        Assert.Null(BallContainer.GetAutonomousBall());
        Assert.False(state.WorldObjectsState.BallTransformForType.ContainsKey(BallType.Autonomous));
    }
}
