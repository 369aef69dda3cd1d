using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// The keyboard as a game controller: W, A, S and D move, the arrows look, R and F raise and lower. Buttons on the screen can hold
/// the same keys.
/// </summary>
public sealed class KeyToGamepadInputHandler : ProplessComponent
{
    static readonly (Key Key, Vector2 Way)[] wasdKeys =
        [(Key.W, Vector2.UnitY), (Key.A, -Vector2.UnitX), (Key.S, -Vector2.UnitY), (Key.D, Vector2.UnitX)];

    static readonly (Key Key, Vector2 Way)[] uldrKeys =
        [(Key.Up, Vector2.UnitY), (Key.Left, -Vector2.UnitX), (Key.Down, -Vector2.UnitY), (Key.Right, Vector2.UnitX)];

    readonly HashSet<Key> virtualKeyPresses = [];
    Vector2 move, look;

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new("Keyboard", new KeyToGamepadInputHandler());

    /// <summary>A button on the screen stands for a key.</summary>
    public void RecordVirtualKeyPress(Key key, bool isPressed)
    {
        if (isPressed) virtualKeyPresses.Add(key);
        else virtualKeyPresses.Remove(key);
    }

    /// <summary>On the keyboard or on the screen. What is typed into a text is no steering.</summary>
    public bool IsHeld(Key key) => virtualKeyPresses.Contains(key) || World.Input.IsHeld(key) && !World.Get<Focus>().Takes(key);

    protected override void OnFrame()
    {
        bool isFree = FieldControls.AreFree;
        Push(ref move, isFree ? Sum(wasdKeys) : Vector2.Zero, ACTIONS.INPUT_LEFT_JOYSTICK_MOVE);
        Push(ref look, isFree ? Sum(uldrKeys) : Vector2.Zero, ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE);
        if (!isFree) return;
        if (IsHeld(Key.R)) Dispatch(ACTIONS.INPUT_SLIDER_MOVE, Vector2.UnitY);
        if (IsHeld(Key.F)) Dispatch(ACTIONS.INPUT_SLIDER_MOVE, -Vector2.UnitY);
        if (World.Input.WasPressed(Key.Space) && !World.Get<Focus>().Takes(Key.Space)) PressPlay();
    }

    /// <summary>As the bar's first button does, which starts over when the play has ended. A practice run has no bar.</summary>
    void PressPlay()
    {
        OrvaneState state = GetStore().appState;
        if (state.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE) return;
        Dispatch(state.TimeState.PlayComplete ? ACTIONS.BOTTOM_MENU_RESTART : ACTIONS.BOTTOM_MENU_PLAY_PAUSE);
    }

    void Push(ref Vector2 last, Vector2 now, ACTIONS action)
    {
        if (now != Vector2.Zero || last != Vector2.Zero) Dispatch(action, now);
        last = now;
    }

    /// <summary>Opposite keys cancel each other; a diagonal is no faster.</summary>
    Vector2 Sum((Key Key, Vector2 Way)[] keys)
    {
        Vector2 sum = Vector2.Zero;
        foreach ((Key key, Vector2 way) in keys)
            if (IsHeld(key)) sum += way;
        return sum == Vector2.Zero ? sum : Vector2.Normalize(sum);
    }
}
