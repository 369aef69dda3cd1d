using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Tells for each control of a controller whether it has just been pressed, is held, was let go or rests.</summary>
public sealed class GamepadInputHandler
{
    /// <summary>A worn stick never comes to rest in the very middle.</summary>
    const float StickRest = 0.12f;
    const float TriggerRest = 0.02f;

    public enum InputState { NONE, JUST_PRESSED, HELD, JUST_RELEASED }

    ControllerState before;

    public ControllerState Now { get; private set; }

    /// <summary>Takes what the controls show in this frame; once a frame.</summary>
    public void ProcessInputs(in ControllerState controls) => (before, Now) = (Now, controls);

    public InputState LeftJoystickState => StateOf(controls => IsPushed(controls.LeftStick));
    public InputState RightJoystickState => StateOf(controls => IsPushed(controls.RightStick));
    public InputState LeftTriggerState => StateOf(controls => controls.LeftTrigger > TriggerRest);
    public InputState RightTriggerState => StateOf(controls => controls.RightTrigger > TriggerRest);

    public bool WasPressed(Func<ControllerState, bool> control) => StateOf(control) == InputState.JUST_PRESSED;

    public InputState StateOf(Func<ControllerState, bool> hasValue) => (hasValue(before), hasValue(Now)) switch
    {
        (true, true) => InputState.HELD,
        (true, false) => InputState.JUST_RELEASED,
        (false, true) => InputState.JUST_PRESSED,
        _ => InputState.NONE,
    };

    /// <summary>Two controls that go through the play. Says when somebody begins and ends to hold them; true while they do.</summary>
    public static bool Scrub(InputState back, InputState forward)
    {
        bool isHeld = back.IsDown() || forward.IsDown();
        if (isHeld ? back == InputState.JUST_PRESSED || forward == InputState.JUST_PRESSED : back == InputState.JUST_RELEASED || forward == InputState.JUST_RELEASED)
            OrvaneStore.Instance.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB, isHeld);
        return isHeld;
    }

    static bool IsPushed(Vector2 stick) => stick.LengthSquared() > StickRest * StickRest;
}

public static class InputStateExtensions
{
    public static bool IsDown(this GamepadInputHandler.InputState state) =>
        state is GamepadInputHandler.InputState.JUST_PRESSED or GamepadInputHandler.InputState.HELD;
}
