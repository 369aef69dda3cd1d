using System.Numerics;

namespace Engine;

public enum InputKind
{
    KeyDown, KeyUp,
    /// <summary>Typed text, after the keyboard layout and the input method had their say.</summary>
    Text,
    /// <summary>Text that an input method still works on.</summary>
    Composition,
    PointerDown, PointerMove, PointerUp,
    /// <summary>The system took the pointer away: nothing was clicked.</summary>
    PointerCancel,
    Wheel,
    FocusGained, FocusLost,
}

public enum PointerButton { Left, Right, Middle }

[Flags]
public enum KeyModifiers { None = 0, Shift = 1, Control = 2, Alt = 4, Command = 8 }

public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Space, Enter, Escape, Tab, Backspace, Delete, Insert, Home, End, PageUp, PageDown,
    Left, Right, Up, Down,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Minus, Equals, Comma, Period, Slash,
}

/// <summary>One thing that the user did. Points are pixels from the window's lower-left corner, y upwards.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    /// <summary>The mouse; fingers count from 1.</summary>
    public const int Mouse = 0;

    public Key Key { get; init; }
    public KeyModifiers Modifiers { get; init; }
    public bool IsRepeat { get; init; }
    public string? Text { get; init; }
    public int Pointer { get; init; }
    public PointerButton Button { get; init; }
    public Vector2 Position { get; init; }

    /// <summary>Where a hand points in the scene; what a mouse points at lies under its position.</summary>
    public Ray? Ray { get; init; }

    /// <summary>Notches of the wheel, positive away from the user and to the right.</summary>
    public Vector2 Wheel { get; init; }
}
