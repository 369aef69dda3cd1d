/*
 * Turns the props into CONTROLS flags in two separate steps. Groups picks what lies over the field
 * from the mode, the view and, in practice, the sub-state, with Watching settling the sticks for
 * play mode. Actions picks the single practice buttons, and is worked out whether or not Groups
 * includes ACTION_BUTTONS.
 */
namespace Orvane;

/// <summary>Which controls the user needs, by what the program shows.</summary>
static class ControlsByMode
{
    const CONTROLS Sticks = CONTROLS.LEFT_JOYSTICK | CONTROLS.RIGHT_JOYSTICK;

    public static CONTROLS Groups(in InputMenuUIController.Props props)
    {
        CAMERA_VIEWS view = props.CameraState.CameraView;
        bool isFirstPerson = view == CAMERA_VIEWS.PRACTICE_FIRST;
        // The order of the arms matters: active AR leaves only the elevator, even when
        // ShowControls is off. Play mode with hidden controls or a whiteboard matches neither play
        // arm and ends at NONE.
        return props.ActiveModeState.ActiveMode switch
        {
            ACTIVE_MODES.PLAY_MODE when props.ARState.Active => CONTROLS.ELEVATOR,
            ACTIVE_MODES.PLAY_MODE when props.PlayModeState.ShowControls && props.ActiveModeState.PlayMode != PLAY_MODE_VIEWS.WHITEBOARD =>
                Watching(view, props.PlayDrawerState.PlayDrawerActive),
            ACTIVE_MODES.PRACTICE_MODE_SETUP => CONTROLS.ACTION_BUTTONS | (isFirstPerson ? CONTROLS.RIGHT_JOYSTICK : CONTROLS.ELEVATOR),
            ACTIVE_MODES.PRACTICE_MODE => props.PracticeModeState.PracticeModeSubState switch
            {
                // The first step starts the run.
                PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE => CONTROLS.LEFT_JOYSTICK,
                PRACTICE_MODE_SUB_STATE.PLAYING =>
                    CONTROLS.LEFT_JOYSTICK | CONTROLS.ACTION_BUTTONS | (isFirstPerson ? CONTROLS.RIGHT_JOYSTICK : CONTROLS.ELEVATOR),
                _ => CONTROLS.NONE,
            },
            _ => CONTROLS.NONE,
        };
    }

    /// <summary>The practising player's buttons.</summary>
    public static CONTROLS Actions(in InputMenuUIController.Props props)
    {
        int tier = props.PracticeModeState.DifficultyTier;
        // Returns before the facing stick is considered, so this tier has sprint alone even during
        // setup.
        if (tier == 1) return CONTROLS.SPRINT_BUTTON;

        CONTROLS buttons = CONTROLS.SPRINT_BUTTON | CONTROLS.PASS_FACE_BUTTON;
        if (Configurator.Sport != SPORTS.ULTIMATE) buttons |= CONTROLS.SHOOT_SCREEN_BUTTON;
        // Before the run it is shown anyway, to make it known.
        bool isSetUp = props.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE_SETUP && props.CameraState.CameraView != CAMERA_VIEWS.PRACTICE_FIRST;
        // A held pass or face button keeps ActionJoystickActive set, which brings the facing stick
        // in while one aims.
        return isSetUp || props.PlayerInputs.ActionJoystickActive ? buttons | CONTROLS.FACING_JOYSTICK : buttons;
    }

    /// <summary>The open drawer lies over the left stick.</summary>
    static CONTROLS Watching(CAMERA_VIEWS view, bool hasDrawer)
    {
        CONTROLS useful = view switch
        {
            CAMERA_VIEWS.THIRD => CONTROLS.RIGHT_JOYSTICK | CONTROLS.ELEVATOR,
            CAMERA_VIEWS.FIRST => CONTROLS.RIGHT_JOYSTICK,
            CAMERA_VIEWS.TWO_D => CONTROLS.LEFT_JOYSTICK | CONTROLS.ELEVATOR,
            _ => Sticks | CONTROLS.ELEVATOR,
        };
        // Clears one bit and keeps the rest: TWO_D gives 1 + 4 = 5, and 4 with the drawer open.
        // THIRD has no left stick and stays 6.
        return hasDrawer ? useful & ~CONTROLS.LEFT_JOYSTICK : useful;
    }
}
