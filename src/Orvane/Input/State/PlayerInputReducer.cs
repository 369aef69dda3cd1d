/*
 * Folds input actions into PlayerInputState: where the player moves, where the player faces and
 * which buttons are held. Reduce works on a draft and returns its result, and an action that
 * matches no case changes nothing. The camera view decides how a stick push is read, through
 * OnGround for movement and FacingFrom for facing. Button actions go through Press, whose
 * ActionJoystickActive flag ControlsByMode reads to show the facing stick.
 */
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

public static class PlayerInputReducer
{
    public static PlayerInputState Reduce(
        PlayerInputState old, OrvaneAction action, CameraState camera, VRState vr, ControlledPlayersState controlledPlayers,
        HardwareState hardware)
    {
        var next = new Draft<PlayerInputState>(old);
        Transform? player = controlledPlayers.CurrentFocusedPlayer?.Transform;
        bool isFirstPerson = camera.CameraView == CAMERA_VIEWS.PRACTICE_FIRST;
        switch (action.Action)
        {
            // These views take the push as it is; the value then stays until another move action
            // or a reset replaces it.
            case ACTIONS.INPUT_LEFT_JOYSTICK_MOVE when camera.CameraView is CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE:
                next.Edit.PlayerMoveBy = OnGround(action.Get<Vector2>());
                break;
            case ACTIONS.INPUT_LEFT_JOYSTICK_MOVE when isFirstPerson:
                // The push is relative to where the user looks: the headset's yaw plus the user's
                // turn in VR, else the player's heading, or 0 without a player. At yaw 90 nothing
                // is rotated and (0, 1) gives (0, 0, 1); at yaw 0 it is rotated by 90 degrees and
                // gives about (-1, 0, 0).
                float yaw = vr.UsingVR ? camera.UserInputRotationOffset.Y + HeadsetCamera.Yaw(hardware) : player?.Euler.Y ?? 0;
                // Whoever moves the player turns the vector back by the 90 degrees.
                next.Edit.PlayerMoveBy = OnGround(Vector2.Transform(action.Get<Vector2>(), Matrix3x2.CreateRotation((90 - yaw) * Angles.ToRadians)));
                break;
            // The stick's own value is not read here; the facing is taken from the player's
            // present heading.
            case ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE when isFirstPerson && player != null:
                next.Edit.ActionFacing = Angles.FromHeading(player.Euler.Y);
                break;
            case ACTIONS.INPUT_ACTION_JOYSTICK:
                // Views that FacingFrom does not know give null, and the last facing stays. For
                // the same push up, (0, 1), DRIVE gives (0, 0, -1) and BROADSIDE (-1, 0, 0),
                // before the camera's turn is applied.
                if (FacingFrom(action.Get<Vector2>(), camera.CameraView, player) is { } facing)
                    next.Edit.ActionFacing = HeadsetCamera.Turned(PracticeDirection.TurnOf(camera), facing);
                break;

            case ACTIONS.INPUT_ACTION_BUTTON_DOWN:
                Press(ref next, action.Get<ACTION_TYPES>(), isPressed: true, isFirstPerson);
                break;
            case ACTIONS.INPUT_ACTION_BUTTON_UP:
                Press(ref next, action.Get<ACTION_TYPES>(), isPressed: false, isFirstPerson);
                break;

            // Drops movement, facing and held buttons together, so nothing pressed earlier carries
            // over.
            case ACTIONS.PRACTICE_MODE_MENU_CONFIRM or ACTIONS.PRACTICE_MODE_CLOSE_MENU or ACTIONS.PRACTICE_MODE_GRADE_RETRY
                or ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION or ACTIONS.PRACTICE_MODE_GRADE_SET_UP:
                return new();
            case ACTIONS.PRACTICE_MODE_INITIALIZED:
                // Clears the facing alone; movement and held buttons remain.
                next.Edit.ActionFacing = Vector3.Zero;
                break;
            case ACTIONS.VR_HMD_MOVE when isFirstPerson:
                var devices = action.Get<IReadOnlyDictionary<HardwareState.VR_DEVICE, (Vector3 Position, Vector3 Rotation)>>();
                // A move without an entry for the headset leaves the facing as it was.
                if (devices.TryGetValue(HardwareState.VR_DEVICE.HMD, out var head))
                    next.Edit.ActionFacing = Angles.FromHeading(camera.UserInputRotationOffset.Y + head.Rotation.Y);
                break;
        }

        return next.Result;
    }

    static void Press(ref Draft<PlayerInputState> next, ACTION_TYPES button, bool isPressed, bool isFirstPerson)
    {
        // Down and up take the same path, so each flag set by a press is cleared by its release.
        // PASS and FACE share ActionJoystickActive, and other button types change nothing.
        switch (button)
        {
            case ACTION_TYPES.PASS:
                next.Edit.PassIsPressed = isPressed;
                // In first person one passes to where one looks.
                if (!isFirstPerson) next.Edit.ActionJoystickActive = isPressed;
                break;
            case ACTION_TYPES.SHOOT: next.Edit.ShootIsPressed = isPressed; break;
            case ACTION_TYPES.SCREEN: next.Edit.ScreenIsPressed = isPressed; break;
            case ACTION_TYPES.SPRINT: next.Edit.SprintIsPressed = isPressed; break;
            case ACTION_TYPES.FACE: next.Edit.ActionJoystickActive = isPressed; break;
        }
    }

    /// <summary>Where a push of the facing stick points on the field, as the view shows it.</summary>
    static Vector3? FacingFrom(Vector2 stick, CAMERA_VIEWS view, Transform? player) => view switch
    {
        CAMERA_VIEWS.DRIVE => new(-stick.X, 0, -stick.Y),
        CAMERA_VIEWS.BROADSIDE => new(-stick.Y, 0, stick.X),
        CAMERA_VIEWS.PRACTICE_FIRST => Angles.FromHeading(player?.Euler.Y ?? 0),
        _ => null,
    };

    /// <summary>
    /// The stick's Y becomes depth and the height is 0: (0.5, -1) gives (0.5, 0, -1).
    /// </summary>
    static Vector3 OnGround(Vector2 v) => new(v.X, 0, v.Y);
}
