/*
 * Merges the two tracked controllers into one gamepad state per frame and turns that into store
 * actions. OnFrame feeds the gamepad handler first, because the steps after it read presses and
 * sticks from there. The active mode then picks practice buttons or playback control, and the
 * camera view picks Walk or Fly. Fly sends single steps through debouncers; Walk aims, turns or
 * ends a jump whose state lives in VRState and comes back through the props. Both share the turn
 * debouncer.
 */
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>What the controllers in both hands do: the play, the way the camera flies, and the user's jumps over the field.</summary>
[AutoGenerateComponentMethods]
public sealed partial class VRGamepadHandler : OrvaneComponent<VRGamepadHandler.Props>
{
    const float Elevation = 1.8f;

    readonly GamepadInputHandler gamepad = new();
    readonly Scrubbing scrubbing = new(static pad => pad.LeftBumper, static pad => pad.RightBumper);
    readonly bool[] wasInMenu = new bool[2];
    readonly Debouncer move = new(), turn = new(), lift = new();
    readonly bool[] isPulled = new bool[2], isPress = new bool[2];
    HandRay[] rays = []; // left, right

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public CameraState CameraState;
        public GameSpeedState GameSpeed;
        public HardwareState HardwareState;
        public PracticeModeState PracticeModeState;
        public VRState VrState;
        public VRMenuUIState VRMenuState;
    }

    /// <summary>
    /// Free reads index 0 as left and 1 as right, so the order in which VRManager adds the hands to
    /// the rig matters here.
    /// </summary>
    protected override void DidAwake() => rays = [.. Object.Walk().SelectNonNull(static each => each.Get<HandRay>())];

    protected override IReadOnlyList<Element> Render() => NoChildren;

    protected override void OnFrame()
    {
        (_, TrackedDevice left, TrackedDevice right) = World.Input.Headset;
        if (!left.IsPresent || !right.IsPresent) return;
        gamepad.ProcessInputs(new ControllerState
        {
            IsPresent = true,
            LeftStick = left.Stick,
            RightStick = right.Stick,
            LeftTrigger = left.Trigger,
            RightTrigger = right.Trigger,
            LeftBumper = left.Grip,
            RightBumper = right.Grip,
            South = right.Primary,
            East = right.Secondary,
            West = left.Primary,
            North = left.Secondary,
            Start = left.Menu,
        });

        if (gamepad.WasPressed(static pad => pad.Start)) Dispatch(ACTIONS.VR_MENU_TOGGLE_VISIBILITY);
        ACTIVE_MODES mode = props.ActiveModeState.ActiveMode;
        if (mode == ACTIVE_MODES.PRACTICE_MODE) PracticeButtons.Practise(gamepad, props.PracticeModeState.DifficultyTier, looks: false);
        else if (mode is not (ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.ERROR)) ControlPlay();
        if (props.CameraState.CameraView == CAMERA_VIEWS.VR) Walk();
        else if (props.CameraState.CameraView is CAMERA_VIEWS.FREE or CAMERA_VIEWS.THIRD or CAMERA_VIEWS.FIRST or CAMERA_VIEWS.TWO_D) Fly();
    }

    void ControlPlay()
    {
        if (gamepad.WasPressed(static pad => pad.East)) FieldControls.PressPlay();
        if (gamepad.WasPressed(static pad => pad.North)) Dispatch(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT);
        scrubbing.Follow(gamepad, share: props.GameSpeed.BasePlayModeSpeed);
    }

    /// <summary>One step for each push.</summary>
    void Fly()
    {
        ControllerState pad = gamepad.Now;
        bool isFree = !props.VRMenuState.PointerOnMenu;
        if (move.Update(isFree && IsPushed(pad.LeftStick))) Dispatch(ACTIONS.INPUT_SNAP_MOVE, pad.LeftStick);
        // The larger axis wins and shrinks to a unit step: a stick at (0.5, 0.4) sends (1, 0).
        if (turn.Update(isFree && IsPushed(pad.RightStick)))
            Dispatch(ACTIONS.INPUT_SNAP_ROTATE, IsVertical(pad.RightStick) ? new Vector2(0, Sign(pad.RightStick.Y)) : new Vector2(Sign(pad.RightStick.X), 0));
        // Called even while a hand points at the menu, so that Free does not miss where a pull
        // began.
        float up = Free(0, pad.LeftTrigger), down = Free(1, pad.RightTrigger);
        // With up at 0.8 and down at 0.3 this sends +1.8. Equal pulls go up, because Sign(0) is 1.
        if (lift.Update(isFree && MathF.Max(up, down) > VRState.TriggerMinVal)) Dispatch(ACTIONS.INPUT_SLIDER_MOVE, new Vector2(0, Sign(up - down) * Elevation));
    }

    /// <summary>The pull of a trigger, but for one that began on something to press or to draw on.</summary>
    float Free(int hand, float trigger)
    {
        bool wasPulled = isPulled[hand];
        isPulled[hand] = trigger > VRState.TriggerMinVal;
        // Decided only on the frame the trigger passes the threshold, and kept for the whole pull.
        // One that began on a target yields 0 even after the ray has left it; one that began in
        // the open keeps its value when the ray crosses a button.
        if (isPulled[hand] && !wasPulled) isPress[hand] = rays[hand].Target != null;
        return isPress[hand] ? 0 : trigger;
    }

    void Walk()
    {
        bool hasTurned = Walk(HAND.LEFT, gamepad.LeftJoystickState.IsDown(), gamepad.Now.LeftStick);
        // The |= operator does not short-circuit, so the right stick is handled even while the
        // left one turns.
        hasTurned |= Walk(HAND.RIGHT, gamepad.RightJoystickState.IsDown(), gamepad.Now.RightStick);
        // Both sticks share this debouncer, so it is released only when neither turns. Releasing
        // it per hand would let a resting stick undo the hold of the other.
        if (!hasTurned) turn.Update(false);
    }

    /// <summary>Up and down aims a jump, and letting go makes it; sideways turns. True while the stick turns.</summary>
    bool Walk(HAND hand, bool isDown, Vector2 stick)
    {
        // A stick that scrolled a list must come to rest before it moves anybody.
        if (wasInMenu[(int)hand])
        {
            wasInMenu[(int)hand] = isDown;
            return false;
        }

        TeleportationObject jump = props.VrState.CurrentTeleport;
        bool isClear = !props.VRMenuState.PointerOnMenu && !props.VRMenuState.Visibility.IsVisible();
        if (isDown && !jump.Teleporting && isClear && IsPushed(stick))
        {
            // IsVertical ignores the sign, so pulling the stick back starts an aim just as pushing
            // it forward does.
            if (IsVertical(stick)) Dispatch(ACTIONS.VR_TELEPORT_START, hand);
            else if (turn.Update(true)) Dispatch(ACTIONS.INPUT_SNAP_ROTATE, new Vector2(Sign(stick.X), 0));
            return !IsVertical(stick);
        }

        if (jump.Teleporting && jump.Hand == hand)
        {
            // Atan2 gets X first, so the angle is 0 with the stick straight up and 90 with it
            // fully right.
            if (!isDown) Jump();
            else if (!jump.Cancelled && IsPushed(stick))
                Dispatch(ACTIONS.VR_TELEPORT_UPDATE_PREVIEW_ROTATION, MathF.Atan2(stick.X, stick.Y) * Angles.ToDegrees);
            return false;
        }

        // Either hand's beam on the menu is enough to mark this stick while it is down; the check
        // at the top then holds it back until it is released.
        if (props.VRMenuState.PointerOnMenu) wasInMenu[(int)hand] = isDown;
        return false;
    }

    void Jump()
    {
        Dispatch(ACTIONS.VR_TELEPORT_END);
        // VR_TELEPORT_END clears only Teleporting, so the destination, facing and cancelled flag
        // can still be read. A jump starts with a zero destination, which here means that none was
        // aimed at.
        TeleportationObject jump = props.VrState.CurrentTeleport;
        // Whoever called the menu meanwhile does not want to find themselves elsewhere.
        if (jump.Cancelled || jump.Destination == Vector3.Zero) return;
        Dispatch(ACTIONS.VR_TELEPORT_TO_POSITION, jump.Destination);
        // The headset's own yaw adds to the rig's, so it is taken off: a facing of 90 with a
        // headset yaw of 30 turns the rig to 60.
        Dispatch(ACTIONS.VR_TELEPORT_WITH_ROTATION, new Vector3(0, jump.Facing.Y - HeadsetCamera.Yaw(props.HardwareState), 0));
    }

    /// <summary>
    /// Compares squares, with a limit of 0.09: (0.2, 0.2) gives 0.08 and counts as resting, (0.3,
    /// 0.1) gives 0.10 and counts as pushed.
    /// </summary>
    static bool IsPushed(Vector2 stick) => stick.LengthSquared() > VRState.JoystickTeleportMinValSq;
    static bool IsVertical(Vector2 stick) => MathF.Abs(stick.Y) > MathF.Abs(stick.X);
    static float Sign(float value) => value >= 0 ? 1 : -1;
}
