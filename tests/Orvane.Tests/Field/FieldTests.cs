/*
 * Checks what stands on the field and what is drawn over it: routes and arrowheads, labels and
 * speech, goals, court lines, a play's drawings, passing lanes, camera bounds and pointer input on
 * the ground. Open sets the sport, loads its scene, steps a frame and returns the root named
 * Field, in which the tests find their objects by name. Tests of labels and arrowheads build their
 * own objects in the permanent scene instead, and some geometry is called directly without a
 * scene. Where a component works per frame, a step must come between a change and the check.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Court = Orvane.TeamConfigurationState.Court;
using Team = Orvane.TeamConfigurationState.Team;

namespace Orvane.Tests;

public sealed class FieldTests : StoreFixture
{
    public FieldTests() : base(new Outside { Assets = DiskFiles.Shipped }) => Content.Register(world);

    /// <summary>
    /// The sport must be set before the scene's name is asked for. Single makes the test fail when
    /// the scene has no Field root or more than one.
    /// </summary>
    SceneObject Open(SPORTS sport)
    {
        Configurator.Sport = sport;
        Engine.Scene scene = world.Scenes.LoadNow(Configurator.GetCurrentSportAsString());
        world.Frames.Step();
        return scene.Roots.Single(root => root.Name == "Field");
    }

    [Fact]
    public void ARouteShrinksBackwardsAndForwardsAndComesBackAfterItWasCleared()
    {
        var path = new PathDrawing(new LineVisual(), new LineVisual());
        // Held through the whole test, so UpdatePath has to refill this same list and not put
        // another in its place.
        List<Vector3> points = path.PathLineForeground.Points;
        // Start and end have different heights on purpose: the route must lie flat, with Y = 0, at
        // both ends.
        Vector3 start = new(0, 1, 0), end = new(0, 2, 10), bend = new(8, 0, 5);

        path.UpdatePath(0, start, bend, end);
        // A route with a bend is sampled at 50 points. The first argument is the share already
        // covered, here nothing.
        Assert.Equal((50, Vector3.Zero, new Vector3(0, 0, 10)), (points.Count, points[0], points[^1]));
        path.UpdatePath(0.5f, start, bend, end);
        // The bend lies at half the length, so the middle of the curve is at Z = 5.
        Assert.Equal(5, points[0].Z, 0.1f);
        path.UpdatePath(0, start, bend, end);
        Assert.Equal(50, points.Count);

        path.UpdatePath(0.25f, start, null, end);
        // A straight route needs just two points. With a quarter of its 10 m covered, the rest
        // begins at 2.5.
        Assert.Equal([new Vector3(0, 0, 2.5f), new Vector3(0, 0, 10)], points);
        path.UpdatePath(1, start, null, end);
        Assert.True(path.IsEmpty);
        // Going back to 0 after the route was emptied must restore it whole, equal to the
        // background line.
        path.UpdatePath(0, start, null, end);
        Assert.Equal(points, path.PathLineBackground.Points);
        Assert.Equal(2, points.Count);

        // The route is drawn on to the goal given. The second goal must replace the first and not
        // be added behind it.
        foreach (Vector3 goal in (Vector3[])[new(-5, 0, 20), new(5, 0, 20)])
        {
            path.UpdatePath(0, start, null, end, [goal]);
            Assert.Equal(goal, points[^1]);
        }
    }

    [Fact]
    public void ARouteEndsInAnArrowheadThatPointsAlongIt()
    {
        SceneObject route = world.Scenes.Permanent.Add(PathLines.Build("route", Color.White));
        // Two legs, 8 m along Z and then 6 m along X, so a head that followed the route as a whole
        // instead of its last leg would point the wrong way.
        route.Get<PathLines>()!.Foreground.Points.AddRange([new(0, 0, 0), new(0, 0, 8), new(6, 0, 8)]);
        world.Frames.Step();
        (LineVisual line, LineVisual head) = (route.Find("line")!.Get<LineVisual>()!, route.Find("head")!.Get<LineVisual>()!);
        // The line stops where the head begins, so there is neither a gap nor a line showing
        // beneath the tip.
        Assert.Equal(line.Points[^1], head.Points[0]);
        Assert.True(Vector3.Distance(new Vector3(6, 0, 8), head.Points[^1].Flat()) < 0.01f);
        Assert.True(Angles.Between(head.Points[^1] - head.Points[0], Vector3.UnitX) < 1);
        // The head is more than twice as wide as the line at its base and runs to a point.
        Assert.True(head.Width > 2 * line.EndWidth && head.EndWidth == 0);

        // Who only steps aside at the end still has an arrow in one piece.
        route.Get<PathLines>()!.Foreground.Points[^1] = new Vector3(0.9f, 0, 8);
        world.Frames.Step();
        // With a last leg of just 0.9 m the head need not point along X any more, so it is
        // compared with the last piece of the line that is really drawn.
        Assert.True(Angles.Between(head.Points[^1] - head.Points[0], line.Points[^1] - line.Points[^2]) < 1);
        Assert.True(Vector3.Distance(new Vector3(0.9f, 0, 8), head.Points[^1].Flat()) < 0.01f);
    }

    [Theory]
    [InlineData(0, 1, true)]
    [InlineData(0, 12, false)]
    [InlineData(4, 1, false)]
    public void TheLabelOfWhoStandsBehindOrSpeaksClimbsOverTheOther(float aside, float behind, bool climbs)
    {
        (SceneObject near, SceneObject far) = (FieldLabel.Build(), FieldLabel.Build());
        world.Scenes.Permanent.Add(near);
        world.Scenes.Permanent.Add(far);
        // The camera stands at the origin, with the labels at Z = 5 and beyond, so the nearer one
        // can cover the other. Four metres aside, or twelve metres behind, they do not get in each
        // other's way.
        world.Scenes.Permanent.Add(new SceneObject("camera", new Camera(), new LabelSpacing()));
        // Nothing is painted here, so the plates get their size by hand.
        foreach (SceneObject label in new[] { near, far })
        {
            var plate = label.GetBelow<CanvasVisual>()!;
            (plate.Size, plate.LargestHeight) = (new Vector2(0.6f, 0.5f), 100);
        }

        near.Transform.Position = new Vector3(0, 0, 5);
        far.Transform.Position = new Vector3(aside, 0, 5 + behind);
        world.Frames.Step();
        Assert.Equal(Vector3.Zero, near.Get<FieldLabel>()!.Lift);
        Assert.Equal(climbs, far.Get<FieldLabel>()!.Lift is { Y: > 0.1f });

        // Speech reverses the roles: now the near label climbs and the far one has to come back
        // down.
        near.Get<FieldLabel>()!.HasSpeech = true;
        // The condition is never met, so this runs to its limit of 200 and gives both labels time
        // to settle.
        world.Frames.StepUntil(() => false, 200);
        Assert.Equal(climbs, near.Get<FieldLabel>()!.Lift is { Y: > 0.1f });
        Assert.True(far.Get<FieldLabel>()!.Lift is { Y: < 0.1f });
    }

    [Fact]
    public void TokensThatWouldHideEachOtherMoveApart()
    {
        const float Radius = 0.8f;
        // Two tokens overlap in part and two lie on exactly the same spot, where their places give
        // no direction to part in. The fifth stands alone and must not move.
        FieldLabel[] labels = [.. new[] { 0f, 0.5f, 4, 4, 9 }.Select(place => Token(new Vector3(place, 0, 0)))];
        // Looks straight down without perspective, so tokens cover each other according to their
        // distance on the ground.
        world.Scenes.Permanent.Add(new SceneObject("camera", new Camera { IsOrthographic = true }, new LabelSpacing())
        {
            Transform = { LocalPosition = new Vector3(0, 10, 0), LocalRotation = Angles.FromEuler(90, 0, 0) },
        });
        world.Frames.Step();
        Vector3[] places = [.. labels.Select(label => label.Transform.Position + label.Lift!.Value)];
        // Each place must find just itself within 1.5 * 0.8 = 1.2 m, so two tokens may still
        // overlap a little.
        Assert.All(places, place => Assert.Single(places, other => Vector3.Distance(place, other) < 1.5f * Radius));
        Assert.Equal(Vector3.Zero, labels[^1].Lift);

        FieldLabel Token(Vector3 place)
        {
            SceneObject label = world.Scenes.Permanent.Add(FieldLabel.Build());
            label.Transform.Position = place;
            label.Get<FieldLabel>()!.TokenRadius = Radius;
            return label.Get<FieldLabel>()!;
        }
    }

    [Theory]
    [InlineData("Forty characters fit on one line exactly", 1)]
    [InlineData("abcd efghijklmnopqrstuvwxyz012 3456789012", 2)]
    [InlineData("WithoutAnySpaceThisTextGoesOnAndOnAndOnAndOnAndOn", 1)]
    [InlineData("One two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen", 3)]
    public void LongSpeechIsBrokenAtSpaces(string text, int lines)
    {
        // A line holds 40 characters: the first text has exactly 40 and stays whole, the second
        // has 41 and is broken. A text without a space is left in one line, however long.
        string broken = TextBubble.BreakLines(text);
        Assert.Equal(lines, broken.Split('\n').Length);
        // Taking out the line breaks gives the text back, so a break is put in beside a space and
        // does not replace it.
        Assert.Equal(text, broken.Replace("\n", ""));
    }

    [Fact]
    public void SpeechRatherCoversAControlThanLeavesTheWindow()
    {
        // Y grows upwards. The usual place reaches from 610 to 650, past the window's top at 600,
        // and the room below it is taken up by the label and the controls. Staying inside the
        // window goes before keeping clear of them.
        Rect window = new(0, 0, 1000, 600), settings = new(930, 530, 60, 60), option = new(700, 480, 290, 44), usual = new(820, 610, 180, 40);
        Vector2 way = TextBubble.WayClear(usual, new Rect(890, 570, 40, 30), window, [settings, option]);
        Assert.InRange(usual.Top + way.Y, 0, window.Top);

        // Beside the label 180 are free on the left and 185 on the right, too little for a bubble
        // 300 wide, so it has to find its place above or below. Growing the window by 0.1 allows
        // for rounding.
        Rect narrow = new(0, 0, 405, 720), wide = new(50, 700, 300, 40);
        way = TextBubble.WayClear(wide, new Rect(180, 670, 40, 30), narrow, []);
        Assert.True(narrow.Grow(0.1f).Contains(wide.Min + way) && narrow.Grow(0.1f).Contains(wide.Max + way));
    }

    /// <summary>A speaker at the edge of the window, and under controls there.</summary>
    [Theory]
    [InlineData(500, 300)]
    [InlineData(3, 300)]
    [InlineData(990, 300)]
    [InlineData(900, 260)]
    [InlineData(1030, 300)]
    [InlineData(960, 440)]
    [InlineData(930, 495)]
    [InlineData(700, 570)]
    public void SpeechKeepsClearOfTheWindowsEdgeAndItsControls(float x, float y)
    {
        Rect window = new(0, 0, 1000, 600), settings = new(930, 530, 60, 60), option = new(700, 480, 290, 44), raise = new(930, 310, 60, 58), lower = new(930, 244, 60, 58);
        // The bubble is centred over the label with a gap of 10. At x = 990 it would reach to
        // 1080, which is 80 past the window's right edge.
        Rect usual = new(x - 90, y + 40, 180, 40), label = new(x - 20, y, 40, 30);
        Vector2 way = TextBubble.WayClear(usual, label, window, [settings, option, raise, lower]);
        Rect plate = usual with { X = usual.X + way.X, Y = usual.Y + way.Y };
        Assert.True(window.Grow(0.1f).Contains(plate.Min) && window.Grow(0.1f).Contains(plate.Max), $"{plate} is cut off");
        // The bubble is shrunk by 0.1 first, so that touching a control or the label does not
        // count as covering it.
        Assert.All((Rect[])[settings, option, raise, lower, label], each => Assert.True(plate.Grow(-0.1f).Intersect(each).IsEmpty, $"{plate} lies over {each}"));
        // Here the bubble is far from the edges and controls, so it must stay at its usual place.
        if (x == 500) Assert.Equal(Vector2.Zero, way);
    }

    [Fact]
    public void GoalsAreFoundByIdTeamAndPlaceAndTheNearOneIsSeenThrough()
    {
        SceneObject field = Open(SPORTS.SOCCER);
        GoalManager goals = GoalManager.Instance!;
        (Transform low, Transform high) = (goals.GoalTargetedByOffense, goals.GoalTargetedByDefense);
        Assert.True(low.Position.Z < high.Position.Z);
        // An unknown id or null falls back to the low goal, the one the offense attacks.
        Assert.Equal([high, low, low, low], new[] { "goal1", "goal0", "x", null }.Select(goals.GetGoalForId));
        // Upper and lower case make no difference to the team's name, and null counts as the
        // offense.
        Assert.Equal([high, low, low], new[] { "Defense", "defense", null }.Select(goals.GetGoalTargetedByTeam));
        Assert.Equal(high, goals.GetClosestGoalToPoint(goals.MidfieldPosition));
        Assert.Equal(low, state.WorldObjectsState.GoalTransformForId["goal0"]);

        // Puts the camera 5 m beyond the low goal, looking from outside the field, so that goal
        // stands between it and the play. The place is written straight into the state, so an
        // action is sent before the goals are read.
        state.CameraState.SetPosition(CAMERA_VIEWS.FREE, low.Position - 5 * Vector3.UnitZ);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.SETTINGS_MENU_ACTIVE);
        Assert.True(AlphaOf(low) < 0.5f && AlphaOf(high) == 1);
        field.Destroy();
        Assert.Null(GoalManager.Instance);

        static float AlphaOf(Transform goal) => goal.Object.GetAbove<MeshVisual>()!.Materials[0].Color.A;
    }

    [Theory]
    [InlineData(SPORTS.SOCCER)]
    [InlineData(SPORTS.BASKETBALL)]
    public void BallsMeetTheSameGoalsInEveryView(SPORTS sport)
    {
        Open(sport);
        // A copy of the colliders, in order, because the set itself may change when the view does.
        // Flat goals for the view from above must not bring or take away colliders.
        Collider[] solid = [.. world.Get<ColliderSet>().Solid];
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.TWO_D);
        Assert.Equal(solid, world.Get<ColliderSet>().Solid);
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Assert.Equal(solid, world.Get<ColliderSet>().Solid);
    }

    [Fact]
    public void ADrawingStaysWhenThePlayIsOverAndGivesWayToOneOfAnotherTypeWithItsId()
    {
        SceneObject items = Open(SPORTS.ULTIMATE).Find("CourtItems")!;
        Assert.Equal("CourtItemCircle", Draw("a", "Circle"));
        // Goes past the drawing's end at 10, after which it must still be there.
        store.Dispatch(ACTIONS.TIME_UPDATE, 11f);
        Assert.Single(items.Children);
        // Play b has a drawing with the same id "m" but another type. Reusing the object by id
        // alone would leave the circle standing.
        Assert.Equal("CourtItemRectangle", Draw("b", "Rectangle"));

        string Draw(string play, string type)
        {
            // The spaces between the closing braces are needed: in a string with two dollar signs,
            // two braces in a row would be read as the end of an inserted value.
            string drawing = $$"""
                ,"drawings":{"m":{"t":0,"duration":10,"drawing":{
                "id":"m","type":"{{type}}","color":"#FFFFFF","width":2,"height":2,"location":{"x":3,"y":4} } } }
                """;
            string document = Sketch.Document(Sketch.Option(more: drawing)).Replace("\"id\":\"p\"", $"\"id\":\"{play}\"");
            store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, new PlayData(Sketch.Json(document)));
            store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, play);
            world.Frames.Step();
            return Assert.Single(items.Children).Name;
        }
    }

    [Fact]
    public void APassingLaneIsRedWhileADefenderStandsInItWhoIsNotHidden()
    {
        SceneObject lanes = Open(SPORTS.BASKETBALL).Find("PassingLanes")!;
        // Players 1 and 2 stand 8 m apart on the line y = 5. Player 9 stands half a metre beside
        // its middle until 3, and from then on 3 m away.
        string[] places = [Sketch.Player("1", Sketch.Wait(0, 9, 3, 5)), Sketch.Player("2", Sketch.Wait(0, 9, 11, 5)),
            Sketch.Player("9", Sketch.Wait(0, 3, 7, 5.5f) + "," + Sketch.Wait(3, 6, 7, 8))];
        string ball = """{"t":0,"duration":9,"type":"CARRIER","playerId":"1"}""";
        store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, Sketch.Play(Sketch.Option(string.Join(',', places), ball)));
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "p");
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_PASSING_LANES, true);
        Assert.Equal((true, false), (IsRed(1), IsRed(4)));
        // At time 1 the defender still stands in the lane, but a hidden defender must not turn it
        // red.
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_DEFENSE, false);
        Assert.False(IsRed(1));

        // Also checks that there is a single lane, from the carrier to the one teammate; the
        // defender gets none.
        bool IsRed(float time)
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, time);
            Color color = Assert.Single(lanes.Children).GetBelow<LineVisual>()!.StartColor;
            return color.R > color.G;
        }
    }

    [Fact]
    public void AFreeCameraStaysInItsRoom()
    {
        Open(SPORTS.ULTIMATE);
        Vector3 inside = new(-18, 5, 50);
        Assert.Equal(inside, EnvironmentController.GetPositionInBounds(inside));
        // The room ends at a height of 70; X and Z are left as they are.
        Assert.Equal(inside with { Y = 70 }, EnvironmentController.GetPositionInBounds(inside with { Y = 80 }));
    }

    [Fact]
    public void ADragThatEndsOverAMenuEndsWhereItLeftTheGround()
    {
        SceneObject ground = Open(SPORTS.ULTIMATE).Find("CourtBorder")!;
        var court = ground.Get<CourtEventsComponent>()!;
        // Hands the event straight to the ground's component. With a menu given, the point is one
        // on the screen, such as (600, 300), and must not be taken for a place on the court.
        void Tell(PointerKind kind, Graphic? menu, Vector3 point) =>
            court.OnPointer(new PointerEvent(kind) { Pointer = 1, Hit = new PointerHit(ground, menu, point) });

        Tell(PointerKind.Down, null, new Vector3(-3, 0.1f, 7));
        Tell(PointerKind.Drag, null, new Vector3(-4, 0.1f, 7));
        Tell(PointerKind.Drag, new Fade(), new Vector3(600, 300, 0));
        Tell(PointerKind.Up, new Fade(), new Vector3(600, 300, 0));
        string[] told = OrvaneMiddlewares.Get<PreviousActionsMiddleware>().ToString(3).Split('\n');
        Assert.Contains("INPUT_COURT_INTERACT_END", told[1]);
        Assert.Contains("<-4, 7>", told[1]);
        Assert.Contains("<-4, 7>", told[2]);
        Assert.Contains("<-3, 7>", told[3]);
    }

    [Theory]
    [InlineData(false, "INPUT_COURT_INTERACT_CLICK")]
    [InlineData(true, "INPUT_COURT_INTERACT_END")]
    public void ATapOnTheGroundAnswersOnce(bool isInHeadset, string last)
    {
        SceneObject ground = Open(SPORTS.ULTIMATE).Find("CourtBorder")!;
        store.Dispatch(ACTIONS.VR_SET_ACTIVE, isInHeadset);
        // In a headset the click after the release must send nothing, so the end stays the last
        // action; otherwise the click comes last.
        foreach (PointerKind kind in (PointerKind[])[PointerKind.Down, PointerKind.Up, PointerKind.Click])
            ground.Get<CourtEventsComponent>()!.OnPointer(new PointerEvent(kind) { Hit = new PointerHit(ground, null, new Vector3(-3, 0, 7)) });
        Assert.Contains(last, OrvaneMiddlewares.Get<PreviousActionsMiddleware>().ToString(1));
    }

    /// <summary>A question may take the camera up there, and its beams lay over the players; near a wall they hang lower.</summary>
    [Theory]
    [InlineData(10, 0, true)]
    [InlineData(25, 0, false)]
    [InlineData(11, 45, false)]
    public void AHallHasNoCeilingForWhoeverLooksFromAboveIt(float height, float pitch, bool isShown)
    {
        SceneObject field = Open(SPORTS.BASKETBALL);
        // A level camera at 10 sees the ceiling. At 25 it is hidden even when looking level, at 11
        // when looking down by 45 degrees.
        world.Scenes.Permanent.Add(new SceneObject("camera", new Camera()) { Transform = { LocalPosition = new Vector3(-7, height, 5), LocalEuler = new Vector3(pitch, 0, 0) } });
        world.Frames.Step();
        Assert.Equal(isShown, field.Find("ceiling")!.IsActive);
    }

    /// <summary>In centimetres; the second has a margin of one and a half metres.</summary>
    [Theory]
    [InlineData(1524, 2865.12f)]
    [InlineData(1824, 3165.12f)]
    public void ATeamsOwnLinesLieWhereTheyWereDrawnHoweverWideTheDrawingsMargin(float width, float length)
    {
        SceneObject field = Open(SPORTS.BASKETBALL);
        var team = new Team("team");
        // The image has half a pixel for each centimetre, which its scale of 0.5 states. Cutting
        // off fractions turns 1432.56 pixels into 1432, an error of about a centimetre, which the
        // tolerance of 0.02 m below allows for.
        team.AddCourt(new Court { Label = "c", Image = new PixelImage((int)(width / 2), (int)(length / 2)) { Scale = 0.5f } });
        store.Dispatch(ACTIONS.STORE_TEAM_CONFIG, team);
        store.Dispatch(ACTIONS.SET_TEAM_COURT_BY_LABEL, "c");

        // The near corner of the court lies where the drawing has it, whichever part of the drawing that is.
        Transform lines = field.Find("customCourtLines")!.Transform;
        // Turns a place in the drawing, in centimetres, into a share of its width and length, then
        // into the object's local space, and from there into the world. X is negated because the
        // court extends towards negative X.
        Vector3 At(float x, float y) => lines.PointToWorld(new Vector3(-x / width * Venue.Basketball.Width, 0, y / length * Venue.Basketball.Length));
        (float side, float end) = ((width - 1524) / 2, (length - 2865.12f) / 2);
        // The margin is the same on both sides: (1824 - 1524) / 2 = 150 cm in the second case and
        // 0 in the first. Past it lies the corner of the court, which must fall on the world's
        // origin.
        Assert.InRange(Vector3.Distance(Vector3.Zero, At(side, end)), 0, 0.02f);
        Assert.InRange(Vector3.Distance(new Vector3(-15.24f, 0, 28.6512f), At(width - side, length - end)), 0, 0.02f);
    }

    [Fact]
    public void TheCourtWearsTheActiveTeamsLinesAndColour()
    {
        SceneObject field = Open(SPORTS.BASKETBALL);
        // Joins the names of the visible sets of lines, so the comparisons also fail when two sets
        // show at once.
        string Shown() => string.Join(",", new[] { "ncaaCourtLines", "nbaCourtLines", "customCourtLines" }.Where(name => field.Find(name)!.IsActive));
        // Transparency is left out of the comparison; just the colour counts.
        Color Border() => field.Find("courtBorder")!.Get<MeshVisual>()!.Materials[0].Color.WithAlpha(1);
        Assert.Equal(("ncaaCourtLines", Globals.Colors.BasketballCourtBaseBorder), (Shown(), Border()));

        // A team without a court of its own does not lose its lines because another team has one.
        var plain = new Team("plain");
        var fancy = new Team("fancy");
        fancy.AddCourt(new Court { Label = "c", Image = new PixelImage(1, 1), OutlineColor = new Color(1, 0, 0) });
        store.Dispatch(ACTIONS.STORE_TEAM_CONFIG, plain);
        store.Dispatch(ACTIONS.STORE_TEAM_CONFIG, fancy);
        // Storing the second team must not change what the court shows; its own court appears
        // after it is chosen by label.
        Assert.Equal("ncaaCourtLines", Shown());

        store.Dispatch(ACTIONS.SET_TEAM_COURT_BY_LABEL, "c");
        Assert.Equal(("customCourtLines", new Color(1, 0, 0)), (Shown(), Border()));
        fancy.AvailableCourts[0].Image = null;
        store.Dispatch(ACTIONS.SET_TEAM_COURT, 1);
        Assert.Equal("nbaCourtLines", Shown());

        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        // The whiteboard hides the three sets of court lines and leaves the drawings visible.
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Assert.Equal("", Shown());
        Assert.True(field.Find("drawings")!.IsActive);
    }
}
