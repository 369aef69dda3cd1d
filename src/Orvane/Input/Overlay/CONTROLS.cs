namespace Orvane;

/// <summary>The groups of controls that can lie over the field.</summary>
[Flags]
public enum CONTROLS
{
    NONE = 0,
    LEFT_JOYSTICK = 1,
    RIGHT_JOYSTICK = 2,
    ELEVATOR = 4,
    ACTION_BUTTONS = 8,
    SPRINT_BUTTON = 16,
    PASS_FACE_BUTTON = 32,
    SHOOT_SCREEN_BUTTON = 64,
    PUMP_FAKE_BUTTON = 128,
    FACING_JOYSTICK = 256,
}

public static class ControlsExtensions
{
    /// <summary>Whether the two have anything in common.</summary>
    public static bool HasControls(this CONTROLS controls, CONTROLS any) => (controls & any) != 0;
}
