using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// The keyboard as a game controller: W, A, S and D move, the arrows look, R and F raise and lower. In a practice run Shift sprints, Space
/// passes, E shoots and Q screens. Buttons on the screen can hold the same keys.
/// </summary>
public sealed class KeyToGamepadInputHandler : ProplessComponent
{
    static readonly (Key Key, Vector2 Way)[] wasdKeys =
        [(Key.W, Vector2.UnitY), (Key.A, -Vector2.UnitX), (Key.S, -Vector2.UnitY), (Key.D, Vector2.UnitX)];

    static readonly (Key Key, Vector2 Way)[] uldrKeys =
        [(Key.Up, Vector2.UnitY), (Key.Left, -Vector2.UnitX), (Key.Down, -Vector2.UnitY), (Key.Right, Vector2.UnitX)];

    readonly HashSet<Key> virtualKeyPresses = [];
    readonly GamepadInputHandler gamepad = new();

    /// <summary>This press has answered a message, and is no pass after it.</summary>
    bool isSpaceUsed;

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new("Keyboard", new KeyToGamepadInputHandler());

    /// <summary>A button on the screen stands for a key.</summary>
    public void RecordVirtualKeyPress(Key key, bool isPressed)
    {
        if (isPressed) virtualKeyPresses.Add(key);
        else virtualKeyPresses.Remove(key);
    }

    /// <summary>On the keyboard, if only between two frames, or on the screen. What is typed into a text is no steering.</summary>
    public bool IsHeld(Key key) =>
        virtualKeyPresses.Contains(key) || (World.Input.IsHeld(key) || World.Input.WasPressed(key)) && !World.Get<Focus>().Takes(key);

    protected override void OnFrame()
    {
        bool isFree = FieldControls.AreFree;
        isSpaceUsed = World.Input.IsHeld(Key.Space) && (isSpaceUsed || !isFree && World.Input.WasPressed(Key.Space));
        gamepad.ProcessInputs(isFree ? AsController() : default);
        PracticeButtons.Steer(gamepad, GetStore().appState);
        if (!isFree) return;
        if (IsHeld(Key.R)) Dispatch(ACTIONS.INPUT_SLIDER_MOVE, Vector2.UnitY);
        if (IsHeld(Key.F)) Dispatch(ACTIONS.INPUT_SLIDER_MOVE, -Vector2.UnitY);
        // Practice has no bar.
        if (World.Input.WasPressed(Key.Space) && !World.Get<Focus>().Takes(Key.Space) && GetStore().appState.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE)
            FieldControls.PressPlay();
    }

    ControllerState AsController() => new()
    {
        LeftStick = Sum(wasdKeys),
        RightStick = Sum(uldrKeys),
        South = IsHeld(Key.LeftShift) || IsHeld(Key.RightShift),
        LeftTrigger = IsHeld(Key.Space) && !isSpaceUsed ? 1 : 0,
        RightTrigger = IsHeld(Key.E) ? 1 : 0,
        West = IsHeld(Key.Q),
    };

    /// <summary>Opposite keys cancel each other; a diagonal is no faster.</summary>
    Vector2 Sum((Key Key, Vector2 Way)[] keys)
    {
        Vector2 sum = Vector2.Zero;
        foreach ((Key key, Vector2 way) in keys)
            if (IsHeld(key)) sum += way;
        return sum == Vector2.Zero ? sum : Vector2.Normalize(sum);
    }
}
