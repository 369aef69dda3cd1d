/*
 * Opens the plays of the shipped playbooks in the game's scene and checks that players, ball and
 * field are visible in windows of many sizes, clear of the controls. Begin loads a sport's
 * playbook and then the field, Open shows a play and lets a few frames pass, and Arrived puts the
 * scene's camera at its target. IsClear and IsInPicture then project places on the ground to the
 * screen. Tests that go through many plays collect what they miss and fail once at the end, so
 * that one run names all of it.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane.Tests;

/// <summary>What an athlete sees of a play before it begins, with everything around it.</summary>
public sealed class OpenedPlayTests() : StoreFixture(new Outside { Assets = DiskFiles.Shipped })
{
    /// <summary>Metres from the ball: whoever comes so near to it has a part in the play.</summary>
    const float Near = 8;

    /// <summary>A token's radius in metres, and in pixels at least.</summary>
    const float Token = 0.7f, SmallestToken = 14;

    /// <summary>In units of the window's canvases.</summary>
    const float SmallestFigure = 11;

    // The first is the ordinary window, to which tests return by index when the size is not what
    // they are about.
    static readonly Vector2[] Windows = [new(1280, 720), new(1440, 900), new(720, 1280), new(640, 360), new(405, 720)];

    [Fact]
    public void The_first_play_is_seen_from_its_place_at_once()
    {
        PrepareDemo(SPORTS.SOCCER);
        // The play is opened before the field is loaded, unlike in Begin, so the camera's very
        // first frame already has a play to look at. A second later it must not have moved at all.
        Open(state.ConfigState.Config.PlaysById.Values.First());
        OpenField();
        world.Frames.Step();
        Transform camera = state.CameraState.MainCamera!.Transform;
        Vector3 first = camera.Position;
        hand.Wait(1);
        Assert.Equal(first, camera.Position);
    }

    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void Whoever_takes_part_is_seen_clear_of_all_controls(SPORTS sport)
    {
        Begin(sport);
        var hidden = new List<string>();
        foreach (Vector2 window in Windows)
        {
            world.Screen.Resize(window, 1);
            LookAtAll($"free, {window}");
            store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.TWO_D);
            LookAtAll($"flat, {window}");
            store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
            LookAtAll($"whiteboard, {window}");
            // Whiteboard and view are put back, so that the next window starts from the free view
            // again.
            store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, false);
            store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.FREE);
        }

        world.Screen.Resize(Windows[0], 1);
        store.Dispatch(ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN);
        // Gives the drawer time to slide in, since what it covers is found by hits on the screen.
        hand.Wait(0.5f);
        LookAtAll("free, beside the drawer");
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.TWO_D);
        LookAtAll("flat, beside the drawer");
        Assert.True(hidden.Count == 0, string.Join("\n", hidden));

        void LookAtAll(string view)
        {
            foreach (PlayData play in state.ConfigState.Config.PlaysById.Values)
            {
                Open(play);
                Camera camera = Arrived();
                (HashSet<string> cast, List<Vector3> way) = PartsOf(play.PlayTiming);
                // Players are judged by where they stand as the play opens, and must be clear of
                // the controls. The ball's later way only has to be in the picture and may pass
                // behind a control.
                string[] missed = [.. cast.Where(player => !IsClear(camera, state.PlayerTimeBasedState.PlayerInstantsById[player].LocationInstant.Location))];
                if (missed.Length > 0) hidden.Add($"{play.Name}, {view}: {string.Join(", ", missed)}");
                if (!way.TrueForAll(ball => IsInPicture(camera, ball))) hidden.Add($"{play.Name}, {view}: the ball on its way");
            }
        }
    }

    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void An_empty_whiteboard_shows_all_of_the_field(SPORTS sport)
    {
        Begin(sport);
        world.Screen.Resize(Windows[0], 1);
        world.Frames.Step();
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        // No play is open here, so the whiteboard has only the field to fit.
        for (int i = 0; i < 30; i++) world.Frames.Step();
        Camera camera = Arrived();
        (float width, float length) = (Venue.For(sport).Width, Venue.For(sport).Length);
        // The field reaches from 0 to -width in x and from 0 to length in z. A corner is clear
        // only if a token standing on it would be.
        Assert.All([default, new(-width, 0, 0), new(0, 0, length), new Vector3(-width, 0, length)], corner => Assert.True(IsClear(camera, corner)));
    }

    [Fact]
    public void The_drawer_does_not_turn_the_whiteboard()
    {
        Begin(SPORTS.SOCCER);
        world.Screen.Resize(Windows[0], 1);
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        foreach (PlayData play in state.ConfigState.Config.PlaysById.Values)
        {
            Open(play);
            Vector3 before = state.CameraState.UserInputRotationOffset;
            store.Dispatch(ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN);
            // The play's name is in both tuples just so that a failure tells which play it was.
            Assert.Equal((play.Name, before), (play.Name, state.CameraState.UserInputRotationOffset));
            store.Dispatch(ACTIONS.PLAY_DRAWER_CLOSE_MENU);
        }
    }

    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void Who_opens_a_play_sees_how_it_ends(SPORTS sport)
    {
        // In pixels. Small and tall windows show less, and the whole width of a soccer pitch may matter.
        (Vector2 Window, float SmallestAtEnd)[] windows =
            [(new(1280, 720), 24), (new(1920, 1080), 24), (new(1366, 768), 24), (new(810, 1080), 13), (new(405, 720), 9)];
        Begin(sport);
        var missed = new List<string>();
        foreach ((Vector2 window, float smallestAtEnd) in windows)
        {
            world.Screen.Resize(window, 1);
            foreach (PlayData play in state.ConfigState.Config.PlaysById.Values)
            {
                Open(play);
                for (int option = 0; option < play.PlayOptions.Length; option++)
                {
                    // The option is set before PlayTiming is read for the times to look at.
                    store.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, option);
                    // Start, middle and end of the play. Only at the end is a size asked for;
                    // before that the smallest height is 0, so being in the picture is enough.
                    foreach (float share in (ReadOnlySpan<float>)[0, 0.5f, 1])
                        Look(play, share * play.PlayTiming.PlayDuration, share == 1 ? smallestAtEnd : 0, window);
                }
            }
        }

        Assert.True(missed.Count == 0, string.Join("\n", missed));

        void Look(PlayData play, float time, float smallest, Vector2 window)
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, time);
            Camera camera = Arrived();
            // With no ball at this time there is nobody near it to check.
            if (PlaceOfPlay.BallAt(play.PlayTiming, time) is not { } ball) return;
            foreach ((string id, PlayerInstantData player) in state.PlayerTimeBasedState.PlayerInstantsById)
            {
                Vector3 feet = player.LocationInstant.Location, seen = camera.ToScreen(feet);
                if (Vector3.Distance(feet, ball) > Near) continue;
                // The height in pixels is the distance on the screen between the feet and a point
                // one player's height above them.
                float height = camera.ToScreen(feet + new Vector3(0, AthleteMeasures.PlayerHeight, 0)).Y - seen.Y;
                if (!IsInPicture(camera, feet) || height < smallest)
                    missed.Add($"{play.Name} {play.PlayOption}, {window}, {time:0.0} s: {id} {height:0} high at {seen:0}");
            }
        }
    }

    [Fact]
    public void The_camera_goes_along_with_a_long_play_until_a_hand_takes_it()
    {
        Begin(SPORTS.SOCCER);
        Open(state.ConfigState.Config.PlaysById.Values.First(play => play.Name == "Fast Counter"));
        // The eye at the start, after 9 s and after 14 s has to move on by more than 10 m towards
        // smaller z both times.
        Vector3 start = Eye, way = EyeAt(9), end = EyeAt(14);
        Assert.True(start.Z > way.Z + 10 && way.Z > end.Z + 10, $"{start}, {way}, {end}");
        // Going back in time gives the same places again, so the eye depends on the time and not
        // on how it was reached.
        Assert.Equal((way, start), (EyeAt(9), EyeAt(0)));

        // The finger that draws is no hand on the camera.
        store.Dispatch(ACTIONS.PLAY_DRAWER_SET_DRAW_MODE, 1);
        store.Dispatch(ACTIONS.INPUT_FINGER_PAN, (Vector2.Zero, new Vector2(50, 20)));
        Assert.Equal(end, EyeAt(14));

        // Back to 9 s, so that the small push of the stick can be measured against the place known
        // for that time.
        EyeAt(9);
        store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitX);
        Assert.InRange(Vector3.Distance(way, Eye), 0.01f, 2);
        // After the hand has taken the camera, a change of time no longer moves it. This also
        // leaves the time at 14 s, which is why showing the play again has to lead to the end
        // place.
        Assert.Equal(Eye, EyeAt(14));
        store.Dispatch(ACTIONS.CAMERA_SHOW_PLAY);
        Assert.Equal(end, Eye);

        Vector3 EyeAt(float time)
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, time);
            return Eye;
        }
    }

    Vector3 Eye => state.CameraValuesState.CameraPosition;

    void Begin(SPORTS sport)
    {
        PrepareDemo(sport);
        OpenField();
    }

    void PrepareDemo(SPORTS sport)
    {
        // The sport comes first, because the name of the playbook is made from its key. The text
        // is then handed over before it is loaded as the configuration.
        Configurator.Sport = sport;
        Content.Register(world);
        store.Dispatch(ACTIONS.SET_DEMO_CONFIG, world.Outside.Assets.ReadText($"playbooks/{Globals.GetURLSportKey()}.json"));
        store.Dispatch(ACTIONS.LOAD_DEMO_CONFIG);
    }

    void OpenField()
    {
        world.Scenes.LoadNow(SceneState.GameSharedSceneName);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
    }

    void Open(PlayData play)
    {
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, play.Id);
        store.Dispatch(ACTIONS.SYSTEM_PLAY_LOADED);
        // Lets scene and controls catch up with the new play before anything is measured on the
        // screen.
        for (int i = 0; i < 3; i++) world.Frames.Step();
    }

    /// <summary>Who has to do with the ball, and where it goes.</summary>
    static (HashSet<string> Cast, List<Vector3> Way) PartsOf(PlayTimingData option)
    {
        (HashSet<string> cast, List<Vector3> way) = ([], []);
        // Samples the play every half second. A play of 4.2 s is looked at up to 4.0 s, so its
        // very end may be left out. Whoever is within 8 m of the ball at any sample belongs to the
        // cast, once only since it is a set.
        for (float time = 0; time <= option.PlayDuration; time += 0.5f)
        {
            if (PlaceOfPlay.BallAt(option, time) is not { } ball) continue;
            way.Add(ball);
            foreach ((string id, PlayerTimingSet player) in option.PlayerTimings.GetPlayerTimingsByIdAtTime(time))
                if (player.PlayerLocationTiming is { } run && Vector3.Distance(run.GetPlayerLocationInstantAtTime(time).Location, ball) < Near) cast.Add(id);
        }

        return (cast, way);
    }

    /// <summary>The scene's camera, which would take a second to fly to its place.</summary>
    Camera Arrived()
    {
        // Copies projection, field of view and place from the state to the camera. The result
        // holds for the state at this moment, so it has to be called again after an action that
        // moves the camera.
        Camera camera = state.CameraState.MainCamera!;
        CameraValuesState values = state.CameraValuesState;
        (camera.IsOrthographic, camera.HalfHeight) = (values.CameraProjection == CAMERA_PROJECTION.ORTHOGRAPHIC, values.OrthographicSize);
        camera.FieldOfView = state.CameraState.FieldOfView;
        (camera.Transform.Position, camera.Transform.Rotation) = (values.CameraPosition, Angles.FromEuler(values.CameraRotation));
        return camera;
    }

    bool IsClear(Camera camera, Vector3 feet)
    {
        Vector3 seen = camera.ToScreen(feet), head = camera.ToScreen(feet + new Vector3(0, AthleteMeasures.PlayerHeight, 0));
        // The radius grows with the scale but not below 14 pixels: at 15 pixels a metre 10.5
        // becomes 14, and at 30 it is 21.
        float metre = camera.PixelsPerMetre(seen.Z), radius = MathF.Max(Token * metre, SmallestToken);
        Vector2 place = new(seen.X, seen.Y), right = new(radius, 0), up = new(0, radius);
        // From above, a player is a round token, tested at its four outermost points. In
        // perspective it is a figure, tested at feet and head, which must also be tall enough to
        // make out.
        Vector2[] outline = camera.IsOrthographic ? [place - right, place + right, place - up, place + up] : [place, new(head.X, head.Y)];
        return IsInPicture(camera, feet) && outline.All(point => camera.PixelRect.Contains(point) && !IsCovered(point))
            && (camera.IsOrthographic || AthleteMeasures.PlayerHeight * metre > SmallestFigure * world.Get<CanvasSet>().Scale);
    }

    /// <summary>Nothing is seen of what closes the drawer.</summary>
    bool IsCovered(Vector2 point) => world.Get<Pointers>().FindHit(point) is { IsUi: true, Object.Name: not "CloseMask" };

    // The depth must be positive, because a place behind the camera can also be projected to a
    // point within the picture.
    static bool IsInPicture(Camera camera, Vector3 place) =>
        camera.ToScreen(place) is { Z: > 0 } seen && camera.PixelRect.Contains(new Vector2(seen.X, seen.Y));
}
