using System.Numerics;
using InputState = Orvane.GamepadInputHandler.InputState;

namespace Orvane;

/// <summary>What a controller, and a keyboard that acts as one, does for the practising player, before a window as in a headset.</summary>
static class PracticeButtons
{
    /// <summary>
    /// The sticks move the camera. In a practice run they steer the player, as all buttons do; answers whether it is one. Before it the
    /// buttons can be tried out.
    /// </summary>
    public static bool Steer(GamepadInputHandler gamepad, OrvaneState state)
    {
        if (state.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE)
        {
            Practise(gamepad, state.PracticeModeState.DifficultyTier, looks: state.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST);
            return true;
        }

        Move(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, gamepad.LeftJoystickState, gamepad.Now.LeftStick);
        Move(ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE, gamepad.RightJoystickState, gamepad.Now.RightStick);
        // A controller's right button chooses the player there.
        if (state.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE_SETUP)
            Press(gamepad, state.PracticeModeState.DifficultyTier, gamepad.StateOf(static pad => pad.South));
        return false;
    }

    /// <summary>Two buttons with the same meaning are one. On the easiest tier the play passes, shoots and screens by itself.</summary>
    /// <param name="looks">The right stick turns the head, and does not aim.</param>
    public static void Practise(GamepadInputHandler gamepad, int tier, bool looks)
    {
        Move(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, gamepad.LeftJoystickState, gamepad.Now.LeftStick);
        Move(looks ? ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE : ACTIONS.INPUT_ACTION_JOYSTICK, gamepad.RightJoystickState, gamepad.Now.RightStick);
        if (!looks) Press(ACTION_TYPES.FACE, gamepad.RightJoystickState);
        Press(gamepad, tier, gamepad.StateOf(static pad => pad.South || pad.East));
    }

    static void Press(GamepadInputHandler gamepad, int tier, InputState sprint)
    {
        Press(ACTION_TYPES.SPRINT, sprint);
        if (tier == 1) return;
        Press(ACTION_TYPES.PASS, gamepad.LeftTriggerState);
        Press(ACTION_TYPES.SHOOT, gamepad.RightTriggerState);
        Press(ACTION_TYPES.SCREEN, gamepad.StateOf(static pad => pad.West || pad.North));
    }

    /// <summary>Each frame while the stick is pushed, and once with nothing when it is let go, or the player would walk on.</summary>
    public static void Move(ACTIONS action, InputState state, Vector2 stick)
    {
        if (state.IsDown()) OrvaneStore.Instance.Dispatch(action, stick);
        else if (state == InputState.JUST_RELEASED) OrvaneStore.Instance.Dispatch(action, Vector2.Zero);
    }

    static void Press(ACTION_TYPES action, InputState state)
    {
        if (state == InputState.JUST_PRESSED) OrvaneStore.Instance.Dispatch(ACTIONS.INPUT_ACTION_BUTTON_DOWN, action);
        else if (state == InputState.JUST_RELEASED) OrvaneStore.Instance.Dispatch(ACTIONS.INPUT_ACTION_BUTTON_UP, action);
    }
}
