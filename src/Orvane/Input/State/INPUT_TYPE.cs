namespace Orvane;

/// <summary>What the user steers with, as told when an input begins and ends.</summary>
public enum INPUT_TYPE
{
    GENERIC, LEFT_JOYSTICK, RIGHT_JOYSTICK, ELEVATOR_SLIDER, FINGER_TAP, FINGER_PAN, FINGER_ZOOM, FINGER_ROTATE, TWO_FINGER_PAN, KEYPRESS, ACTION_JOYSTICK,
}

/// <summary>Which kind of controls lies over the field.</summary>
public enum CONTROL_TYPES { DEFAULT, JOYSTICKS, KEYS }
