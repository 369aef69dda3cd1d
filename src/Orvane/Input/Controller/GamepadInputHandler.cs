using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Tells for each control of a controller whether it has just been pressed, is held, was let go or rests.</summary>
public sealed class GamepadInputHandler
{
    /// <summary>Worn sticks and triggers are settled before they come here.</summary>
    const float StickRestSquared = 0.001f, TriggerRest = 0.0001f;

    public enum InputState { NONE, JUST_PRESSED, HELD, JUST_RELEASED }

    ControllerState before;

    public ControllerState Now { get; private set; }

    /// <summary>Takes what the controls show in this frame; once a frame.</summary>
    public void ProcessInputs(in ControllerState controls) => (before, Now) = (Now, controls);

    public InputState LeftJoystickState => StateOf(controls => IsPushed(controls.LeftStick));
    public InputState RightJoystickState => StateOf(controls => IsPushed(controls.RightStick));
    public InputState LeftTriggerState => StateOf(controls => controls.LeftTrigger);
    public InputState RightTriggerState => StateOf(controls => controls.RightTrigger);

    public bool WasPressed(Func<ControllerState, bool> control) => StateOf(control) == InputState.JUST_PRESSED;

    public InputState StateOf(Func<ControllerState, bool> hasValue) => (hasValue(before), hasValue(Now)) switch
    {
        (true, true) => InputState.HELD,
        (true, false) => InputState.JUST_RELEASED,
        (false, true) => InputState.JUST_PRESSED,
        _ => InputState.NONE,
    };

    /// <summary>Of a control that can be pulled a little.</summary>
    public InputState StateOf(Func<ControllerState, float> pull) => StateOf(controls => pull(controls) > TriggerRest);

    static bool IsPushed(Vector2 stick) => stick.LengthSquared() > StickRestSquared;
}

public static class InputStateExtensions
{
    public static bool IsDown(this GamepadInputHandler.InputState state) =>
        state is GamepadInputHandler.InputState.JUST_PRESSED or GamepadInputHandler.InputState.HELD;
}
