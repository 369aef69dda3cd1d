using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// A game controller: the sticks move the camera, the buttons the playback, the triggers the time. In a practice run all of them steer
/// the player.
/// </summary>
public sealed class TraditionalGamepadHandler : ProplessComponent
{
    static readonly (Func<ControllerState, bool> Control, ACTIONS Action)[]
        players =
        [
            (pad => pad.East, ACTIONS.PRACTICE_MODE_MENU_NEXT_PLAYER),
            (pad => pad.Pad.X < -0.5f, ACTIONS.PRACTICE_MODE_MENU_NEXT_PLAYER),
            (pad => pad.Pad.X > 0.5f, ACTIONS.PRACTICE_MODE_MENU_PREVIOUS_PLAYER),
        ],
        playback =
        [
            (pad => pad.South, ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT),
            (pad => pad.West, ACTIONS.BOTTOM_MENU_RESTART),
            (pad => pad.LeftBumper > 0.5f, ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_DECREASE),
            (pad => pad.RightBumper > 0.5f, ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_INCREASE),
        ],
        views =
        [
            (pad => pad.Pad.Y > 0.5f, ACTIONS.BOTTOM_MENU_CAMERA_VIEW_NEXT),
            (pad => pad.Pad.Y < -0.5f, ACTIONS.BOTTOM_MENU_CAMERA_VIEW_PREVIOUS),
        ];

    readonly GamepadInputHandler gamepad = new();
    readonly Scrubbing scrubbing = new(static pad => pad.LeftTrigger, static pad => pad.RightTrigger);
    bool hasToldWay;

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new("Game Controller", new TraditionalGamepadHandler());

    protected override void OnDisabled()
    {
        base.OnDisabled();
        World.Get<Focus>().SharesController = false;
    }

    protected override void OnFrame()
    {
        // While a menu is open the controller moves in it; here it then is at rest.
        Focus focus = World.Get<Focus>();
        focus.SharesController = FieldControls.AreShown;
        gamepad.ProcessInputs(FieldControls.AreFree ? focus.LeftOver(World.Input.Controller) : default);
        OrvaneState state = GetStore().appState;
        bool isWatching = state.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE;
        bool isLeaving = gamepad.WasPressed(static pad => pad.Start);
        // Practice has no playbook: there the button leads out, as Escape does.
        if (isLeaving && isWatching) TopMenuUIController.OpenPlaybook();
        else if (isLeaving) World.Input.Tap(Key.Escape);
        // What else is pressed with it would change what lies behind the menu.
        if (PracticeButtons.Steer(gamepad, state) || isLeaving) return;
        TellWay(isWatching);
        Press(players);
        if (!isWatching) return;
        if (gamepad.WasPressed(static pad => pad.North)) FieldControls.PressPlay();
        Press(playback);
        // A question has its own view.
        if (!state.ActivePlayState.ShowQuestions) Press(views);
        scrubbing.Follow(gamepad);
    }

    /// <summary>Nobody finds the button that leads to the others by themselves.</summary>
    void TellWay(bool isWatching)
    {
        if (hasToldWay || !isWatching || !World.Input.UsesController || !FieldControls.AreFree) return;
        hasToldWay = true;
        Dispatch(ACTIONS.TOAST_POST_MESSAGE, $"{World.Input.ButtonNames.Back}: the buttons on the screen");
    }

    void Press((Func<ControllerState, bool> Control, ACTIONS Action)[] buttons)
    {
        foreach ((Func<ControllerState, bool> control, ACTIONS action) in buttons)
            if (gamepad.WasPressed(control)) Dispatch(action);
    }
}
