using Kelvo;

namespace Orvane;

public enum ACTIVE_MODES
{
    PLAY_MODE = 0,
    SELECT_PLAY_MENU_ACTIVE = 1,
    STARTUP_MENU_ACTIVE = 2,
    SETTINGS_MENU_ACTIVE = 3,
    PRACTICE_MODE_SETUP = 4,
    PRACTICE_MODE = 5,
    ERROR = 99,
}

public enum PLAY_MODE_VIEWS { NONE, WHITEBOARD, QUIZ }

/// <summary>Which screen has the program. Every menu shows or hides itself by it.</summary>
public sealed class ActiveModeState : BaseStateContainer
{
    public ACTIVE_MODES ActiveMode = ACTIVE_MODES.STARTUP_MENU_ACTIVE;
    public PLAY_MODE_VIEWS PlayMode = PLAY_MODE_VIEWS.NONE;

    /// <summary>Drawings and lanes would give the play away to someone who practises it.</summary>
    public bool ModeAllowsCourtVisuals() => ActiveMode is not (ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE);
}
