namespace Orvane;

/// <summary>What the program remembers for the user. The names are also those of the stored entries.</summary>
public enum SETTINGS
{
    NONE = 0,

    // Playbook
    CONFIG_LAST_DOWNLOAD = 100,
    CONFIG_SORT_TYPE = 101,
    CONFIG_REDOWNLOAD_TRIGGER = 102,

    // Accepted versions of the agreements
    LEGAL_TERMS_ACCEPTED = 200,
    LEGAL_PRIVACY_POLICY_ACCEPTED = 201,
    LEGAL_EULA_ACCEPTED = 202,

    // Menus
    SHOW_STARTUP_MENU = 300,
    SHOW_AR_MENU = 301,

    // Players and controls
    RADIO_PLAYER_MODELS = 400,
    RADIO_INPUT_CONTROLS = 401,
    TOGGLE_FACE_MASKS = 402,

    // Camera
    CAMERA_JOYSTICK_SPEED_MOVE = 510,
    CAMERA_JOYSTICK_SPEED_ROTATION = 511,
    CAMERA_JOYSTICK_SPEED_ZOOM = 512,
    CAMERA_TOUCH_SPEED_MOVE = 520,
    CAMERA_TOUCH_SPEED_ROTATION = 521,
    CAMERA_TOUCH_SPEED_ZOOM = 522,
    CAMERA_INVERT_Y_AXIS = 530,
    CAMERA_FREE_PRESET = 540,
    CAMERA_TWO_D_PRESET = 541,

    // What may leave the device
    PERMISSIONS_REPORT_ANALYTICS = 600,
    PERMISSIONS_REPORT_ERRORS = 601,

    // Stored, but no part of the settings' state
    AUTH_TOKEN = 700,
    LAST_USER_ID = 701,
    SIGNED_IN_UNTIL = 702,
    OFFENSE_JERSEY = 703,
    DEFENSE_JERSEY = 704,
    COURT = 705,
}
