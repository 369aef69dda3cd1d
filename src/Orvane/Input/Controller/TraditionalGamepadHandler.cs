using Engine;

namespace Orvane;

/// <summary>
/// A game controller: the sticks move the camera, the buttons the playback, the triggers the time. In a practice run all of them steer
/// the player.
/// </summary>
public sealed class TraditionalGamepadHandler : ProplessComponent
{
    /// <summary>Seconds of the play for each second that a trigger is pulled.</summary>
    const float ScrubSpeed = 1.5f;

    static readonly (Func<ControllerState, bool> Control, ACTIONS Action)[] Buttons =
    [
        (pad => pad.South, ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT),
        (pad => pad.East, ACTIONS.PRACTICE_MODE_MENU_NEXT_PLAYER),
        (pad => pad.West, ACTIONS.BOTTOM_MENU_RESTART),
        (pad => pad.North, ACTIONS.BOTTOM_MENU_PLAY_PAUSE),
        (pad => pad.Start, ACTIONS.TOP_MENU_OPEN_PLAY_MENU),
        (pad => pad.LeftBumper > 0.5f, ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_DECREASE),
        (pad => pad.RightBumper > 0.5f, ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_INCREASE),
        (pad => pad.Pad.Y > 0.5f, ACTIONS.BOTTOM_MENU_CAMERA_VIEW_NEXT),
        (pad => pad.Pad.Y < -0.5f, ACTIONS.BOTTOM_MENU_CAMERA_VIEW_PREVIOUS),
        (pad => pad.Pad.X < -0.5f, ACTIONS.PRACTICE_MODE_MENU_NEXT_PLAYER),
        (pad => pad.Pad.X > 0.5f, ACTIONS.PRACTICE_MODE_MENU_PREVIOUS_PLAYER),
    ];

    readonly GamepadInputHandler gamepad = new();

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new("Game Controller", new TraditionalGamepadHandler());

    protected override void OnFrame()
    {
        // While a menu is open the controller moves in it; here it then is at rest.
        gamepad.ProcessInputs(FieldControls.AreFree ? World.Input.Controller : default);
        if (PracticeButtons.Steer(gamepad, GetStore().appState)) return;
        foreach ((Func<ControllerState, bool> control, ACTIONS action) in Buttons)
            if (gamepad.WasPressed(control)) Dispatch(action);
        if (GamepadInputHandler.Scrub(gamepad.LeftTriggerState, gamepad.RightTriggerState))
            Dispatch(ACTIONS.TIME_UPDATE, World.Clock.FrameTime * ScrubSpeed * (gamepad.Now.RightTrigger - gamepad.Now.LeftTrigger));
    }
}
