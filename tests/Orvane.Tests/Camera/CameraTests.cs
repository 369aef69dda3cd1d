/*
 * Dispatches camera, menu and play actions to the store and checks where the camera goes, how it
 * turns and which preset it keeps. The constructor enters a new world and opens play mode, and
 * Dispose leaves that world again. Many tests read only the target values in the state; those that
 * look through the scene's camera first add a CameraController, often by way of PlaysOf, and step
 * frames. PlaysOf has to come before Open, because it loads the playbook that the opened play is
 * taken from.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane.Tests;

public sealed class CameraTests : IDisposable
{
    /// <summary>
    /// A frame lasts 1/60 s here, so 120 frames are two seconds. Tests that need another rate
    /// change the Step of this clock.
    /// </summary>
    readonly World world = new(new Outside { Time = new CountedTime(1 / 60.0) });
    readonly World.Scope scope;

    public CameraTests()
    {
        scope = world.Enter();
        Store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        world.Frames.Step();
    }

    public void Dispose() => scope.Dispose();

    static OrvaneStore Store => OrvaneStore.Instance;
    static CameraState Camera => Store.appState.CameraState;
    static CameraValuesState Values => Store.appState.CameraValuesState;

    static void Select(CAMERA_VIEWS view) => Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, view);

    /// <summary>
    /// Compares by plain distance, for rotations too: there the unit is degrees, and 0 and 360
    /// count as different.
    /// </summary>
    static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{expected} is expected, not {actual}.");

    /// <summary>
    /// The flat view limits its height: 30 comes down to 25, and 2 goes up to 10 in ultimate but
    /// only to 5 in basketball. The drive view keeps the height of 7 and sets x and z to 0. The
    /// free view keeps x, stops at 0.3 above the ground and ends at 108.5 along the field.
    /// </summary>
    [Theory]
    [InlineData(SPORTS.ULTIMATE, CAMERA_VIEWS.TWO_D, 0, 30, 50, 0, 25, 50)]
    [InlineData(SPORTS.ULTIMATE, CAMERA_VIEWS.TWO_D, 0, 2, 50, 0, 10, 50)]
    [InlineData(SPORTS.BASKETBALL, CAMERA_VIEWS.TWO_D, 0, 2, 5, 0, 5, 5)]
    [InlineData(SPORTS.ULTIMATE, CAMERA_VIEWS.DRIVE, -10, 7, 50, 0, 7, 0)]
    [InlineData(SPORTS.ULTIMATE, CAMERA_VIEWS.FREE, -10, -5, 900, -10, 0.3f, 108.5f)]
    public void PlacesStayInTheSceneryAndInTheView(SPORTS sport, CAMERA_VIEWS view, float x, float y, float z, float toX, float toY, float toZ)
    {
        Configurator.Sport = sport;
        Select(view);
        Store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (view, new Vector3(x, y, z)));
        AssertNear(new Vector3(toX, toY, toZ), Camera.UserInputPositionOffset);
    }

    [Fact]
    public void APresetMovesTheCameraUntilAHandDoes()
    {
        // The menu is opened first so that the pan below has something to hide.
        Store.Dispatch(ACTIONS.BOTTOM_MENU_TOGGLE_CAMERA_VIEW_MENU);
        Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, 1);
        AssertNear(new Vector3(-18.2f, 4, 35), Values.CameraPosition);
        AssertNear(new Vector3(17, 180, 0), Values.CameraRotation);
        Assert.Equal(CAMERA_SPEED.SLOW, Camera.CameraSpeed);
        // This same object is asked again after the pan, so the test relies on the store changing
        // it in place.
        CameraPresetsState presets = Store.appState.CameraPresetsState;
        Assert.Equal(1, presets.CameraPresetDataByView[CAMERA_VIEWS.FREE].CurrentPresetIndex);

        // A drag of 100 moves z by 100 * 0.0255 = 2.55, from 35 to 37.55. It also has to clear the
        // preset, whose index becomes -1, and switch from slow to instant speed, so that the
        // camera follows the hand without delay.
        Store.Dispatch(ACTIONS.INPUT_FINGER_PAN, (Vector2.Zero, new Vector2(0, 100)));

        Assert.Equal(-1, presets.CameraPresetDataByView[CAMERA_VIEWS.FREE].CurrentPresetIndex);
        Assert.Equal(VISIBILITY.HIDDEN, Store.appState.CameraPresetsState.CameraViewsMenuVisibility);
        Assert.Equal(CAMERA_SPEED.INSTANT, Camera.CameraSpeed);
        // The camera looks towards -z: pushing the field away takes it back.
        AssertNear(new Vector3(-18.2f, 4, 35 + 100 * 0.0255f), Values.CameraPosition);
    }

    [Fact]
    public void TheMenuOfViewsGivesWayToThePlayAndThePen()
    {
        // The action toggles, so a round needs the menu hidden by the round before; otherwise it
        // would close the menu instead of opening it.
        foreach (OrvaneAction action in (OrvaneAction[])[
            new(ACTIONS.BOTTOM_MENU_PLAY_PAUSE), new(ACTIONS.BOTTOM_MENU_SCRUB, true), new(ACTIONS.DRAWING_DRAW_START, ("1-0", Vector2.Zero, Color.White))])
        {
            Store.Dispatch(ACTIONS.BOTTOM_MENU_TOGGLE_CAMERA_VIEW_MENU);
            Assert.Equal(VISIBILITY.VISIBLE, Store.appState.CameraPresetsState.CameraViewsMenuVisibility);
            Store.Dispatch(action);
            Assert.Equal(VISIBILITY.HIDDEN, Store.appState.CameraPresetsState.CameraViewsMenuVisibility);
        }
    }

    [Theory]
    [InlineData(CAMERA_VIEWS.PRACTICE_FIRST)]
    [InlineData(CAMERA_VIEWS.FREE)]
    public void AHeldStickTurnsByTheSameOnASlowMachine(CAMERA_VIEWS view)
    {
        foreach (int rate in (int[])[15, 45])
        {
            ((CountedTime)world.Clock.Source).Step = 1.0 / rate;
            // The new step counts only once a frame has been taken with it.
            world.Frames.Step();
            Select(view);
            float before = Camera.UserInputRotationOffset.Y;
            // One second of holding the stick is as many pushes as there are frames: 15 pushes of
            // 9 degrees or 45 of 3 degrees, both 135 in all. A turn per push that ignored the
            // frame's length would fail at one of the rates.
            for (int i = 0; i < rate; i++) Store.Dispatch(ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE, Vector2.UnitX);
            Assert.Equal(135, Camera.UserInputRotationOffset.Y - before, 0.1f);
        }
    }

    [Fact]
    public void InvertedTheSamePushTurnsTheCameraBack()
    {
        Vector3 before = Values.CameraRotation;
        // No frame passes between the two pushes, so both turn by the same amount and the second
        // can cancel the first exactly. The check in between keeps the test from passing when
        // pushes do nothing.
        Store.Dispatch(ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE, Vector2.UnitY);
        Assert.NotEqual(before, Values.CameraRotation);
        Store.Dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.CAMERA_INVERT_Y_AXIS, true));
        Store.Dispatch(ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE, Vector2.UnitY);
        AssertNear(before, Values.CameraRotation);
    }

    [Fact]
    public void NoPresetTakesAViewFromTheFirstPlay()
    {
        Store.Dispatch(ACTIONS.SETTINGS_INITIALIZED);
        Store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "any");
        // An index of -1 means that no preset is selected. It has to hold for the views that are
        // not on screen as well.
        Assert.All(Store.appState.CameraPresetsState.CameraPresetDataByView.Values, view => Assert.Equal(-1, view.CurrentPresetIndex));
    }

    [Theory]
    [InlineData(80)]
    [InlineData(60)]
    [InlineData(200)]
    public void AllOfThePlayLiesBetweenNamesAndBar(float startsAt)
    {
        // Three spots on the ground, spread over 33 m in x and 50 m in z, all of which have to fit
        // in the picture whether the eye starts too near or far too distant.
        Vector3[] places = [new(-35, 0, 70), new(-2, 0, 66), new(-18, 0, 20)];
        var rotation = new Vector3(29, 180, 0);
        var picture = new FreePicture(null, 60);
        Vector3 eye = picture.Approach(new Vector3(-18, 13, startsAt), rotation, places);

        // The inverse rotation turns a place into the camera's own axes, where z is the depth.
        Quaternion back = Quaternion.Inverse(Angles.FromEuler(rotation.X, rotation.Y, rotation.Z));
        Assert.All(places, place =>
        {
            Vector3 seen = Vector3.Transform(place - eye, back);
            // Dividing by the depth gives the perspective, and by the tangent of 30 degrees, half
            // of the field of view of 60, puts the upper edge at 1 and the lower at -1. X uses the
            // same unit, so in a wide picture it may go beyond 1.
            Vector2 onPicture = new Vector2(seen.X, seen.Y) / seen.Z / MathF.Tan(30 * Angles.ToRadians);
            Assert.InRange(onPicture.X, -1.66f, 1.5f);
            Assert.InRange(onPicture.Y, -0.53f, 0.71f);
        });
        // Starting from its own result, Approach must not move again, or the camera would creep
        // with repeated calls.
        AssertNear(eye, picture.Approach(eye, rotation, places));
    }

    [Theory]
    [InlineData(CAMERA_VIEWS.FREE)]
    [InlineData(CAMERA_VIEWS.TWO_D)]
    public void AnOpenPlayStaysInThePictureWhileTheWindowChanges(CAMERA_VIEWS view)
    {
        PlayData[] plays = [.. PlaysOf(SPORTS.ULTIMATE)];
        // Gives the camera that PlaysOf has just added a frame to start, before views and plays
        // are chosen.
        world.Frames.Step();
        Select(view);
        foreach (PlayData play in plays)
        {
            Open(play);
            // A tall, a very wide and an ordinary window. The play is not opened again after a
            // resize, so the camera has to adapt by itself; the last size is also the one in which
            // the next play opens.
            foreach (Vector2 size in (ReadOnlySpan<Vector2>)[new(720, 1280), new(2560, 1080), new(1280, 720)])
            {
                world.Screen.Resize(size, 1);
                world.Frames.Step();
                AssertSeesTheBall($"{play.Name}, {size}");
            }
        }
    }

    [Fact]
    public void RestoredDefaultsBringTheCameraBack()
    {
        Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, CameraPresetsState.DefaultIndex(CAMERA_VIEWS.FREE));
        Vector3 place = Values.CameraPosition;
        // The pan takes the camera off its default place; without it the restore would have
        // nothing to bring back, which the check below makes sure of.
        Store.Dispatch(ACTIONS.INPUT_FINGER_PAN, (Vector2.Zero, new Vector2(0, 100)));
        Assert.NotEqual(place, Values.CameraPosition);
        Store.Dispatch(ACTIONS.SETTINGS_MENU_RESTORE_DEFAULTS);
        AssertNear(place, Values.CameraPosition);
    }

    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void RestoredDefaultsLeaveNobodyBeforeAnEmptyField(SPORTS sport)
    {
        PlayData[] plays = [.. PlaysOf(sport)];
        world.Frames.Step();
        foreach (PlayData play in plays)
        {
            Open(play);
            // Restoring happens while a play is open, so the default place alone is not enough:
            // the ball of that play has to be in the picture, wherever on the field it starts.
            Store.Dispatch(ACTIONS.SETTINGS_MENU_RESTORE_DEFAULTS);
            AssertSeesTheBall(play.Name);
        }
    }

    /// <summary>Along the field a turn is its own inverse, so that only a slanting view shows what is wrong.</summary>
    [Fact]
    public void WhoSeesTheNextPlayFromAsideStaysThereAndWhoDoesNotLeavesTheirPreset()
    {
        PlayData[] plays = [.. PlaysOf(SPORTS.ULTIMATE)];
        world.Frames.Step();
        int stays = 0, leaves = 0;
        foreach (PlayData play in plays)
        {
            Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, 0);
            Vector3 middle = play.PlayTiming.FindPlayerCenterPoint(0);
            // The eye stands 36 m behind the middle of the players, against the heading of 225
            // degrees, and 30 m up. Looking down by atan(30 / 36), about 40 degrees, it points at
            // that middle, which is the pitch set in the next step.
            Store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.FREE, middle - Angles.FromHeading(225) * 36 + Vector3.UnitY * 30));
            Store.Dispatch(ACTIONS.GAME_SET_CAMERA_ROTATION, (CAMERA_VIEWS.FREE, new Vector3(40, 225, 0)));
            Open(play);
            // IsFramed is false when opening left the eye where it was, and true when the camera
            // chose a new place for the play.
            if (!Camera.IsFramed) stays++;

            Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, 1);
            Open(play);
            if (!Camera.IsFramed) continue;
            leaves++;
            // The preset is given up by the time the play has moved on; its index must then no
            // longer claim a place that the camera has left.
            Store.Dispatch(ACTIONS.TIME_UPDATE, 0.02f);
            Assert.Equal(-1, Store.appState.CameraPresetsState.CameraPresetDataByView[CAMERA_VIEWS.FREE].CurrentPresetIndex);
        }

        // The loop alone would pass if one of the two cases did not occur, so both have to turn up
        // at least once in the playbook.
        Assert.True(stays > 0 && leaves > 0, $"{stays} stay, {leaves} leave");
    }

    /// <summary>From where a counter over the whole field is seen, most other plays are seen too: as small as ants.</summary>
    [Fact]
    public void WhoOnlyDraggedThePictureSeesTheNextPlayFromNearBy()
    {
        PlayData[] plays = [.. PlaysOf(SPORTS.SOCCER)];
        world.Frames.Step();
        PlayData counter = Array.Find(plays, play => play.Name == "Fast Counter")!, next = Array.Find(plays, play => play.Name == "Switch of Play")!;
        Open(next);
        // The place that the camera picks for this play by itself, to be compared with later
        // openings.
        Vector3 near = Camera.UserInputPositionOffset;
        Open(counter);
        Drag();
        Open(next);
        // The drag was made while looking at the counter, from too far away for this play, so the
        // camera frames it afresh at exactly the first place.
        Assert.Equal(near, Camera.UserInputPositionOffset);

        // Who sees it well from there stays.
        Drag();
        Vector3 own = Camera.UserInputPositionOffset;
        Open(next);
        Assert.Equal((own, false), (Camera.UserInputPositionOffset, Camera.IsFramed));

        // A place that was chosen, and not dragged to, is meant for all plays.
        Open(counter);
        Drag();
        // Sends the camera to where it already is. Nothing moves, but the place now counts as
        // chosen and not as dragged to, and is kept for the next play.
        Store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.FREE, Camera.UserInputPositionOffset));
        Open(next);
        Assert.False(Camera.IsFramed);

        void Drag() => Store.Dispatch(ACTIONS.INPUT_FINGER_PAN, (Vector2.Zero, new Vector2(0, 5)));
    }

    [Fact]
    public void APlaceThatIsChosenInOneViewTakesNoPlayOutOfTheOther()
    {
        PlayData[] plays = [.. PlaysOf(SPORTS.ULTIMATE)];
        world.Frames.Step();
        PlayData far = Array.Find(plays, play => play.Name == "Centering Pull Play")!, next = Array.Find(plays, play => play.Name == "Give-and-Go Strike")!;
        Open(next);
        Vector3 near = Camera.UserInputPositionOffset;
        Open(far);
        Select(CAMERA_VIEWS.TWO_D);
        // A preset chosen in the flat view must not count as a chosen place in the free view, so
        // the next play is framed there as it was the first time.
        Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, 1);
        Select(CAMERA_VIEWS.FREE);
        Open(next);
        Assert.Equal(near, Camera.UserInputPositionOffset);

        Open(far);
        // The other way round: a preset in the free view must not keep the flat view from
        // following to the next play.
        Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, 0);
        Open(next);
        Select(CAMERA_VIEWS.TWO_D);
        AssertSeesTheBall("from above");
    }

    [Fact]
    public void WhoLooksFromElsewhereForAMomentFindsTheirOwnPlaceAgain()
    {
        PlayData[] plays = [.. PlaysOf(SPORTS.ULTIMATE)];
        world.Frames.Step();
        Open(plays[0]);
        Select(CAMERA_VIEWS.TWO_D);
        Store.Dispatch(ACTIONS.INPUT_FINGER_PAN, (Vector2.Zero, new Vector2(0, 250)));
        Vector3 own = Camera.UserInputPositionOffset;
        // Leaving the flat view and returning must give back the place panned to, not frame the
        // open play anew. Both views therefore keep a place of their own.
        Select(CAMERA_VIEWS.FREE);
        Select(CAMERA_VIEWS.TWO_D);
        Assert.Equal(own, Camera.UserInputPositionOffset);
    }

    IEnumerable<PlayData> PlaysOf(SPORTS sport)
    {
        // The sport is set first, because the playbook's file name is made from the sport's key.
        // All of this runs at the call and not when the plays are enumerated, since the method
        // returns a ready collection.
        Configurator.Sport = sport;
        world.Scenes.Permanent.Add(CameraController.InGameShared());
        Store.Dispatch(ACTIONS.LOAD_CONFIG, DiskFiles.Shipped.ReadText($"playbooks/{Globals.GetURLSportKey()}.json")!);
        return Store.appState.ConfigState.Config.PlaysById.Values;
    }

    static void Open(PlayData play)
    {
        // The play is loaded and then reported as loaded, in this order. No frame is stepped, so
        // callers see the state's target values and not a camera in flight.
        Store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, play.Id);
        Store.Dispatch(ACTIONS.SYSTEM_PLAY_LOADED);
    }

    [Theory]
    [InlineData(CAMERA_VIEWS.FREE)]
    [InlineData(CAMERA_VIEWS.TWO_D)]
    public void TheWhiteboardIsSeenFromAboveAndThenGivesTheViewBack(CAMERA_VIEWS view)
    {
        PlayData[] plays = [.. PlaysOf(SPORTS.ULTIMATE)];
        Select(view);
        Open(plays[0]);
        world.Frames.Step();
        // Moves the camera off the framed place, so that the test can tell a place that is given
        // back from one that is framed again.
        Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(1, 0.5f));
        Vector3 flownTo = Values.CameraPosition;

        Store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        for (int i = 0; i < 3; i++) world.Frames.Step();
        // The whiteboard is flat from whichever view it was opened, and closing it returns to that
        // view and to the exact place flown to.
        Assert.Equal((CAMERA_VIEWS.TWO_D, CAMERA_PROJECTION.ORTHOGRAPHIC), (Camera.CameraView, Values.CameraProjection));
        AssertSeesTheBall("on the whiteboard");

        Store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, false);
        for (int i = 0; i < 3; i++) world.Frames.Step();
        Assert.Equal(view, Camera.CameraView);
        AssertNear(flownTo, Values.CameraPosition);

        // Also for whoever looks from elsewhere meanwhile.
        Select(view == CAMERA_VIEWS.FREE ? CAMERA_VIEWS.TWO_D : CAMERA_VIEWS.FREE);
        Select(view);
        AssertNear(flownTo, Values.CameraPosition);
    }

    [Fact]
    public void APlayThatIsMirroredStaysInThePictureOfBothViews()
    {
        PlayData corner = PlaysOf(SPORTS.SOCCER).First(play => play.Name == "Corner Cutback");
        world.Frames.Step();
        Open(corner);
        Store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        // The mirroring happens while the whiteboard covers the other view, so that view too has
        // to follow the play to its other side before it is shown again.
        Store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        AssertSeesTheBall("on the whiteboard");
        Store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, false);
        for (int i = 0; i < 3; i++) world.Frames.Step();
        AssertSeesTheBall("from behind");
    }

    [Fact]
    public void AFlatViewThatWasMovedByHandGlidesToTheWhiteboard()
    {
        Select(CAMERA_VIEWS.TWO_D);
        // A pan leaves the speed at instant. The whiteboard has to replace it, or the camera would
        // jump instead of gliding.
        Store.Dispatch(ACTIONS.INPUT_FINGER_PAN, (Vector2.Zero, new Vector2(0, 100)));
        Store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Assert.Equal(CAMERA_SPEED.FAST, Camera.CameraSpeed);
    }

    /// <summary>Between names and bar, and no smaller than that one can tell who has it.</summary>
    void AssertSeesTheBall(string where)
    {
        // Reads the ball from the state and puts the scene's camera straight at the target values,
        // so that no flight has to be waited for. It needs a main camera in the scene and a ball
        // with a position, and throws without them.
        OrvaneState state = Store.appState;
        Vector3 ball = BallInstantDataUtils.GetGroundPosition(state.BallTimeBasedState.CurBallInstant(), state.PlayerTimeBasedState.PlayerInstantsById)!.Value;
        Camera camera = Camera.MainCamera!;
        (camera.IsOrthographic, camera.HalfHeight) = (Values.CameraProjection == CAMERA_PROJECTION.ORTHOGRAPHIC, Values.OrthographicSize);
        camera.FieldOfView = Camera.FieldOfView;
        (camera.Transform.Position, camera.Transform.Rotation) = (Values.CameraPosition, Angles.FromEuler(Values.CameraRotation));
        float unit = world.Get<CanvasSet>().Scale;
        Vector3 seen = camera.ToScreen(ball);
        // Dividing by the canvas scale makes the margins hold for all window sizes. With a scale
        // of 1 in a window of 1280 by 720, the ball has to lie between 100 and 1200 across and
        // between 100 and 640 up.
        Vector2 size = world.Screen.Size / unit, place = new Vector2(seen.X, seen.Y) / unit;
        Assert.True(place.X > 100 && place.X < size.X - 80 && place.Y > 100 && place.Y < size.Y - 80, $"The ball is seen at {place} of {size}: {where}.");
        // A body of 1.8 m at the ball's distance has to be more than 20 canvas units high.
        Assert.True(1.8f * camera.PixelsPerMetre(seen.Z) / unit > 20, $"Its holder is too small: {where}.");
    }

    [Fact]
    public void SticksMoveTheFlatViewByAShareOfWhatItShows()
    {
        Select(CAMERA_VIEWS.TWO_D);
        Store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.TWO_D, new Vector3(-18, 19, 50)));
        // One frame of the stick moves x from -18 to -16.8 and leaves the height alone. In the
        // flat view the height is also the orthographic size, which is why both are 19.
        Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitX);
        AssertNear(new Vector3(-18 + 1.2f, 19, 50), Values.CameraPosition);
        Assert.Equal(CAMERA_PROJECTION.ORTHOGRAPHIC, Values.CameraProjection);
        Assert.Equal(19, Values.OrthographicSize);
    }

    [Fact]
    public void AHitchFlingsNothing()
    {
        ((CountedTime)world.Clock.Source).Step = 3;
        // A frame of three seconds must not move the camera by three seconds' worth: it stays
        // within 2 m. The lower bound of 0.1 m shows that the stick still works.
        world.Frames.Step();
        Vector3 before = Values.CameraPosition;
        Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitX);
        Assert.InRange(Vector3.Distance(before, Values.CameraPosition), 0.1f, 2);
    }

    [Fact]
    public void TheWhiteboardHoldsTheCamera()
    {
        Store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Vector3 before = Values.CameraPosition;
        Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitX);
        // The stick is ignored altogether, hence the exact comparison. It must not set the instant
        // speed either, which would cut short the glide to the whiteboard.
        Assert.Equal(before, Values.CameraPosition);
        Assert.NotEqual(CAMERA_SPEED.INSTANT, Camera.CameraSpeed);
    }

    [Fact]
    public void AStoredPresetOfAnotherSportIsBroughtIntoTheList()
    {
        Configurator.Sport = SPORTS.BASKETBALL;
        // The setting is stored before the settings are reported as initialized, since that is
        // when the preset is applied. The index has to be brought into the range of the basketball
        // presets.
        Store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.CAMERA_TWO_D_PRESET, 3));
        Select(CAMERA_VIEWS.TWO_D);
        Store.Dispatch(ACTIONS.SETTINGS_INITIALIZED);
        AssertNear(new Vector3(-7.6f, 10, 6.5f), Values.CameraPosition);
    }

    [Fact]
    public void TheSceneCameraStartsInPlaceAndFliesToAFlatView()
    {
        world.Scenes.Permanent.Add(CameraController.InGameShared());
        world.Frames.Step();
        Camera camera = Camera.MainCamera!;
        // After the first frame the camera is already in its place; it does not fly in from
        // elsewhere.
        AssertNear(Values.CameraPosition, camera.Transform.Position);

        Select(CAMERA_VIEWS.TWO_D);
        float lowest = float.MaxValue;
        // The condition also records the lowest height of the flight, to show that the camera does
        // not dip on its way. The projection becomes orthographic only on arrival, so position and
        // size must match exactly then.
        Assert.True(world.Frames.StepUntil(() =>
        {
            lowest = Math.Min(lowest, camera.Transform.Position.Y);
            return camera.IsOrthographic;
        }, atMost: 120));
        Assert.True(lowest > 4);
        Assert.Equal(Values.OrthographicSize, camera.HalfHeight);
        AssertNear(Values.CameraPosition, camera.Transform.Position);
    }

    [Fact]
    public void AFlightToTheOtherSideTurnsCalmlyAndMovesNoFaster()
    {
        world.Scenes.Permanent.Add(CameraController.InGameShared());
        world.Frames.Step();
        Transform camera = Camera.MainCamera!.Transform;
        Quaternion before = camera.Rotation;
        Vector3 start = camera.Position;
        // The target lies 40 m further along and faces the other way, so the flight has to move
        // and turn at once.
        Store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.FREE, start with { Z = start.Z - 40 }));
        Store.Dispatch(ACTIONS.GAME_SET_CAMERA_ROTATION, (CAMERA_VIEWS.FREE, new Vector3(30, 180, 0)));
        float wholeTurn = Angles.Between(before, Angles.FromEuler(Values.CameraRotation));
        for (int i = 0; i < 240; i++)
        {
            Quaternion last = camera.Rotation;
            world.Frames.Step();
            // At 60 frames a second this allows a little over 2.5 degrees a frame, or 151 degrees
            // a second.
            Assert.True(Angles.Between(last, camera.Rotation) < 151 / 60f, $"{Angles.Between(last, camera.Rotation) * 60} degrees a second.");
            // The share of the way flown may be at most one and a half times the share of the turn
            // made: with a tenth of the turn done, less than 6 of the 40 m.
            if (i == 20) Assert.True(Vector3.Distance(start, camera.Position) < 40 * 1.5f * Angles.Between(before, camera.Rotation) / wholeTurn);
        }

        AssertNear(Values.CameraPosition, camera.Position);
    }

    [Fact]
    public void TheFlatViewIsLeftFromTheHeightThatShowsTheSame()
    {
        world.Scenes.Permanent.Add(CameraController.InGameShared());
        world.Frames.Step();
        Camera camera = Camera.MainCamera!;
        Vector3 place = Values.CameraPosition;
        Select(CAMERA_VIEWS.TWO_D);
        Assert.True(world.Frames.StepUntil(() => camera.IsOrthographic, atMost: 120));

        Select(CAMERA_VIEWS.FREE);
        world.Frames.Step();
        Assert.False(camera.IsOrthographic);
        // The height from which a perspective camera shows as much as the flat one. With a half
        // height of 19 and a field of view of 60 degrees it is 19 / 0.577, about 33 m. The first
        // frame after leaving has to start close below it, or the picture would jump in size.
        float sameView = camera.HalfHeight / MathF.Tan(camera.FieldOfView / 2 * Angles.ToRadians);
        Assert.InRange(camera.Transform.Position.Y, 0.7f * sameView, sameView);
        for (int i = 0; i < 120; i++) world.Frames.Step();
        AssertNear(place, camera.Transform.Position);
    }

    [Fact]
    public void EyesStayInTheirHeadWhileThePlayerRuns()
    {
        world.Scenes.Permanent.Add(CameraController.InGameShared());
        SceneObject runner = world.Scenes.Permanent.Add(new SceneObject("runner", new Runner()));
        // The active player and the transform go by the same id, and both are set before the view
        // that looks for them is selected.
        Store.appState.ActivePlayState.ActivePlayerId = "runner";
        Store.Dispatch(ACTIONS.SET_PLAYER_TRANSFORM, new SetPlayerTransformData("runner", runner.Transform));
        Select(CAMERA_VIEWS.FIRST);
        for (int i = 0; i < 5; i++)
        {
            world.Frames.Step();
            // The runner moves 0.15 m a frame, far more than the tolerance of 0.01, so a camera
            // that lags by a single frame fails. Only the place on the ground is compared, because
            // the eyes are higher than the transform.
            AssertNear(runner.Transform.Position, Camera.MainCamera!.Transform.Position.Flat());
        }
    }

    sealed class Runner : Component
    {
        protected override void OnFrame() => Transform.LocalPosition += new Vector3(0.15f, 0, 0);
    }

    [Fact]
    public void APlayerViewWithoutAPlayerKeepsTheLastPlace()
    {
        Vector3 before = Values.CameraPosition;
        Select(CAMERA_VIEWS.THIRD);
        world.Frames.Step();
        // No player is active, so the view has nothing to follow and the camera must stay instead
        // of going to some default place.
        Assert.Equal(before, Values.CameraPosition);
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, Store.appState.ActiveModeState.ActiveMode);
    }
}
