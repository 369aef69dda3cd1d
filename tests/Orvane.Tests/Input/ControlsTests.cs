/*
 * Posts key, controller and pointer input to a world without content and checks what the input
 * handlers make of it in the store. The constructor enters the world's scope, sets the play mode
 * and adds the handlers for keys and gamepad; the scope stays open until Dispose. Most tests go
 * through Moved, which applies an input, steps one frame and returns how far the camera position
 * went in it. Input stays held from one call to the next, so the order of the calls matters.
 */
using System.Numerics;
using Engine;
using Engine.Testing;
using Engine.Ui;

namespace Orvane.Tests;

public sealed class ControlsTests : IDisposable
{
    readonly World world = new();
    readonly World.Scope scope;

    public ControlsTests()
    {
        scope = world.Enter();
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        world.Scenes.Permanent.Add(KeyToGamepadInputHandler.InGameShared());
        world.Scenes.Permanent.Add(TraditionalGamepadHandler.InGameShared());
        world.Frames.Step();
    }

    public void Dispose() => scope.Dispose();

    static Vector3 CameraPlace => OrvaneStore.Instance.appState.CameraValuesState.CameraPosition;

    void Key(Key key, bool isDown) => world.Input.Post(new InputEvent(isDown ? InputKind.KeyDown : InputKind.KeyUp) { Key = key });

    /// <summary>
    /// The position is read after the input is given, so only the step itself counts. An empty
    /// action measures what input that is already held does in one more frame.
    /// </summary>
    float Moved(Action input)
    {
        input();
        Vector3 before = CameraPlace;
        world.Frames.Step();
        return Vector3.Distance(before, CameraPlace);
    }

    [Fact]
    public void KeysMoveTheCameraWhileTheyAreHeldAndADiagonalIsNoFaster()
    {
        float straight = Moved(() => Key(Engine.Key.W, true));
        // W is still down, so two directions add up here. Without a limit on their length the
        // camera would go about 1.41 times as far.
        float diagonal = Moved(() => Key(Engine.Key.D, true));
        Assert.True(straight > 0.1f);
        Assert.Equal(straight, diagonal, 3);

        // With all four keys down the opposite ones cancel out, and the camera must stand still
        // although nothing was released.
        Key(Engine.Key.S, true);
        Key(Engine.Key.A, true);
        Assert.Equal(0, Moved(() => { }));
    }

    [Fact]
    public void AWindowInTheBackgroundStopsTheCamera()
    {
        Assert.True(Moved(() => Key(Engine.Key.W, true)) > 0);
        // No key-up for W is ever posted; losing the focus alone has to let go of it.
        Assert.Equal(0, Moved(() => world.Input.Post(new InputEvent(InputKind.FocusLost))));
    }

    [Fact]
    public void NothingMovesBehindAMenu()
    {
        OrvaneStore.Instance.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE);
        Assert.Equal(0, Moved(() => Key(Engine.Key.W, true)));
        // W is still held as well, so neither the key nor the stick may get through, alone or
        // together.
        Assert.Equal(0, Moved(() => world.Input.Controller = new ControllerState { IsPresent = true, LeftStick = Vector2.One }));
    }

    [Fact]
    public void AReleasedStickSaysSoOnce()
    {
        OrvaneStore.Instance.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.DRIVE);
        world.Input.Controller = new ControllerState { IsPresent = true, LeftStick = new Vector2(0, 0.8f) };
        world.Frames.Step();
        // In the DRIVE view the stick moves the player: its y becomes z, along the ground, and y
        // stays 0.
        Assert.Equal(new Vector3(0, 0, 0.8f), OrvaneStore.Instance.appState.PlayerInputState.PlayerMoveBy);
        // A stick let go rarely rests at exactly 0, so 0.03 has to count as released and give a
        // true zero.
        world.Input.Controller = new ControllerState { IsPresent = true, LeftStick = new Vector2(0, 0.03f) };
        world.Frames.Step();
        Assert.Equal(Vector3.Zero, OrvaneStore.Instance.appState.PlayerInputState.PlayerMoveBy);
    }

    /// <summary>
    /// The tier decides which button is the user's: Space passes at tier 2 but does nothing at tier
    /// 1, where right shift sprints.
    /// </summary>
    [Theory]
    [InlineData(Engine.Key.RightShift, 1, true, false)]
    [InlineData(Engine.Key.Space, 2, false, true)]
    [InlineData(Engine.Key.Space, 1, false, false)]
    public void KeysPressThePlayersButtonsWhereThePlayLeavesThemToTheUser(Key key, int tier, bool sprints, bool passes)
    {
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
        store.Dispatch(ACTIONS.PRACTICE_MODE_TIER_SELECT, tier);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PRACTICE_MODE);
        Key(key, true);
        world.Frames.Step();
        Assert.Equal((sprints, passes), Held());
        Key(key, false);
        world.Frames.Step();
        Assert.Equal((false, false), Held());

        // On a slow machine a tap comes and goes between two frames.
        Key(key, true);
        Key(key, false);
        world.Frames.Step();
        Assert.Equal((sprints, passes), Held());
        // The key-up arrived together with the key-down, so it must take effect one frame later
        // and not be lost, or the button would stay pressed.
        world.Frames.Step();
        Assert.Equal((false, false), Held());

        (bool, bool) Held() => (store.appState.PlayerInputState.SprintIsPressed, store.appState.PlayerInputState.PassIsPressed);
    }

    [Fact]
    public void AKeyOnTheScreenIsLetGoWhenAMenuTakesItAwayFromUnderTheFinger()
    {
        world.Scenes.Permanent.Add(InputControls.Screen());
        OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_INPUT_CONTROLS, (int)CONTROL_TYPES.KEYS));
        world.Frames.Step();
        var hand = new Hand(world);
        // The finger goes down and is never lifted in this test.
        hand.Press(Hand.MiddleOf(hand.Find("KeyOutline (W)")));
        Assert.True(Moved(() => { }) > 0.1f);
        // Going to the menu and back takes the key away and returns it, with a frame for each
        // change. The old press must not live on when the key is there again.
        foreach (ACTIVE_MODES mode in (ACTIVE_MODES[])[ACTIVE_MODES.SETTINGS_MENU_ACTIVE, ACTIVE_MODES.PLAY_MODE])
        {
            OrvaneStore.Instance.Dispatch(ACTIONS.SET_MODE, mode);
            world.Frames.Step();
        }

        Assert.Equal(0, Moved(() => { }));
    }

    [Fact]
    public void AHeldStickOnTheScreenMovesTheCameraEveryFrameAndSpringsBack()
    {
        SceneObject knob = Make.Plate(Color.White).Pin(Side.Center, 0, 0, 80, 80);
        SceneObject stick = Make.Plate(Color.Black).Pin(Side.BottomLeft, 0, 0, 200, 200).Holding(knob).With(new UICustomJoystickHandler
        {
            JoystickMovedAction = ACTIONS.INPUT_LEFT_JOYSTICK_MOVE,
            InputReleaseType = INPUT_TYPE.LEFT_JOYSTICK,
            JoystickKnob = knob.Get<UiRect>()!,
            MaxOffset = 50,
        });
        world.Scenes.Permanent.Add(new SceneObject("screen", new Canvas()).Holding(stick));
        world.Frames.Step();

        // The stick fills 200 by 200 from the bottom left, so this is its middle. The move goes
        // 300 up, and MaxOffset holds the knob at 50.
        Point(InputKind.PointerDown, 100, 100);
        Point(InputKind.PointerMove, 100, 400);
        world.Frames.Step();
        Assert.Equal(new Vector2(0, 50), knob.Get<UiRect>()!.AnchoredPosition);
        float one = Moved(() => { });
        Assert.True(one > 0.1f);
        // No pointer event came in between: a finger that rests off the middle must keep moving
        // the camera by the same amount.
        Assert.Equal(one, Moved(() => { }), 3);

        // Hiding the stick under a held pointer has to count as a release, for the camera and the
        // knob alike.
        stick.SetActive(false);
        Assert.Equal(0, Moved(() => { }));
        Assert.Equal(Vector2.Zero, knob.Get<UiRect>()!.AnchoredPosition);

        void Point(InputKind kind, float x, float y) => world.Input.Post(new InputEvent(kind) { Position = new Vector2(x, y) });
    }
}
