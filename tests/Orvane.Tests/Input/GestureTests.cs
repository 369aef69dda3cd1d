/*
 * Plays mouse drags, wheel turns and finger moves and checks where they take the camera. The
 * constructor enters the world's scope, sets the play mode, adds the camera controller and the
 * gesture handler, and steps two frames before a test begins. Tests of dragging and zooming
 * compare points on the ground, which GroundAt finds under a pixel with the camera as it is at
 * that moment. The test with two fingers feeds FingerGesture directly.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Testing;

namespace Orvane.Tests;

public sealed class GestureTests : IDisposable
{
    readonly World world = new();
    readonly World.Scope scope;
    readonly Hand hand;

    public GestureTests()
    {
        scope = world.Enter();
        hand = new Hand(world);
        Store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        world.Scenes.Permanent.Add(CameraController.InGameShared());
        world.Scenes.Permanent.Add(UITouchGestureHandler.InGameShared());
        Step(2);
    }

    public void Dispose() => scope.Dispose();

    static OrvaneStore Store => OrvaneStore.Instance;
    static Camera Camera => Store.appState.CameraState.MainCamera!;

    void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++) world.Frames.Step();
    }

    /// <summary>
    /// The pixel must look at the ground: a ray without a distance to height 0 makes Value throw.
    /// </summary>
    static Vector3 GroundAt(Vector2 pixel)
    {
        Ray ray = Camera.RayThrough(pixel);
        return ray.At(ray.ToHeight(0)!.Value);
    }

    [Theory]
    [InlineData(CAMERA_VIEWS.FREE, 1, 150, 0)]
    [InlineData(CAMERA_VIEWS.FREE, 2, -150, 0)]
    [InlineData(CAMERA_VIEWS.FREE, 2, 0, -60)]
    [InlineData(CAMERA_VIEWS.TWO_D, 1, 150, 80)]
    public void TheGrabbedFieldStaysUnderTheMouse(CAMERA_VIEWS view, int preset, float x, float y)
    {
        Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, view);
        Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, preset);
        // The camera needs time to arrive at the preset; a point taken earlier would shift by
        // itself.
        Step(200);
        Vector2 from = new(640, 300), by = new(x, y);
        // This is where the first of the ten steps ends: a drag by (150, 0) grabs the ground under
        // (655, 300).
        Vector3 grabbed = GroundAt(from + by / 10);

        hand.Drag(from, from + by, steps: 10);

        // The first tenth only tells the drag from a tap.
        float way = Vector3.Distance(GroundAt(from), GroundAt(from + by));
        Assert.InRange(Vector3.Distance(grabbed, GroundAt(from + by)), 0, 0.2f * way);
    }

    [Theory]
    [InlineData(false, -1)]
    [InlineData(true, 1)]
    public void TheRightButtonTurnsTheHeadAndUpIsWhatTheUserSaid(bool isInverted, int down)
    {
        Store.Dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.CAMERA_INVERT_Y_AXIS, isInverted));
        Vector3 before = Store.appState.CameraValuesState.CameraRotation;
        // The drag goes 200 across and 60 in y. Not inverted, down is -1, so X has to change by
        // -15 to -5; inverted, by 5 to 15.
        hand.Drag(new(640, 300), new(840, 360), 10, PointerButton.Right);
        Vector3 turn = Store.appState.CameraValuesState.CameraRotation - before;
        Assert.InRange(turn.Y, 20, 40);
        Assert.InRange(turn.X * down, 5, 15);
    }

    [Theory]
    [InlineData(CAMERA_VIEWS.FREE)]
    [InlineData(CAMERA_VIEWS.TWO_D)]
    public void TheWheelGoesTowardsWhatThePointerIsOnAndComesToRest(CAMERA_VIEWS view)
    {
        Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, view);
        Store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, 0);
        Step(200);
        Vector2 pointer = new(840, 260);
        Vector3 target = GroundAt(pointer);
        float height = Camera.Transform.Position.Y;

        hand.Turn(pointer, 1);
        Step(30);

        // One notch takes off 10 to 18 percent of the height: from 10 the camera comes down to
        // between 8.2 and 9.
        Assert.InRange(Camera.Transform.Position.Y / height, 0.82f, 0.9f);
        Assert.InRange(Vector3.Distance(target, GroundAt(pointer)), 0, 0.3f);
        Vector3 rest = Camera.Transform.Position;
        Step(10);
        // The comparison is exact, so a zoom that only creeps ever closer to its goal would fail.
        Assert.Equal(rest, Camera.Transform.Position);
    }

    [Fact]
    public void TwoFingersMoveSpreadAndTurnAtOnce()
    {
        var gesture = new FingerGesture();
        gesture.Down(1, new(100, 100));
        gesture.Down(2, new(200, 100));
        gesture.Move(1, new(100, 120), 1);
        // This step uses up the first move, so the next one counts from (100, 120) and (200, 100).
        gesture.Step();
        gesture.Move(1, new(90, 110), 1);
        gesture.Move(2, new(240, 160), 1);

        FingerStep step = gesture.Step();

        // The middle goes from (150, 110) to (165, 135). The distance grows from about 102 to 158,
        // a scale of 1.55, and the line between the fingers turns from -11.3 to 18.4 degrees.
        Assert.Equal(new Vector2(15, 25), step.Delta);
        Assert.InRange(step.Scale, 1.5f, 1.6f);
        Assert.InRange(step.Degrees, 29, 30);
    }

    [Fact]
    public void AMouseThatIsLetGoOverAnotherWindowHoldsNothingWhenItComesBack()
    {
        hand.Press(new(640, 300));
        hand.Move(new(700, 300));
        // The button is never released by an event, so the later move would go on dragging if the
        // lost focus did not end it.
        hand.Do(new InputEvent(InputKind.FocusLost));
        Vector3 before = Store.appState.CameraValuesState.CameraPosition;
        hand.Move(new(900, 400));
        Step();
        Assert.Equal(before, Store.appState.CameraValuesState.CameraPosition);
    }

    [Fact]
    public void ATapMovesNothing()
    {
        Vector3 before = Store.appState.CameraValuesState.CameraPosition;
        // The pointer slips by less than 4 pixels between press and release, which still has to
        // pass for a tap.
        hand.Drag(new(640, 300), new(643, 302), steps: 1);
        Assert.Equal(before, Store.appState.CameraValuesState.CameraPosition);
    }
}
