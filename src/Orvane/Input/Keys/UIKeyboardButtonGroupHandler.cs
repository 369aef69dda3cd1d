using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Keys that one finger can slide over, as over the arms of a cross.</summary>
public sealed class UIKeyboardButtonGroupHandler : Component, IPointerHandler
{
    readonly Dictionary<int, UIKeyboardButtonHandler> heldByPointer = [];

    public bool Handles(PointerKind kind) => kind is PointerKind.Down or PointerKind.Drag or PointerKind.Up;

    public void OnPointer(in PointerEvent happened)
    {
        UIKeyboardButtonHandler? under = happened.Kind == PointerKind.Up ? null : happened.Hit?.Object.GetAbove<UIKeyboardButtonHandler>();
        if (under != null && !under.Object.IsWithin(Object)) under = null;
        UIKeyboardButtonHandler? held = heldByPointer.GetValueOrDefault(happened.Pointer);
        if (under == held) return;

        if (held != null) held.IsPressed = false;
        if (under != null) under.IsPressed = true;
        if (under != null) heldByPointer[happened.Pointer] = under;
        else heldByPointer.Remove(happened.Pointer);
    }

    /// <summary>Keys that are hidden while they are held are let go.</summary>
    protected override void OnDisabled()
    {
        foreach (UIKeyboardButtonHandler key in heldByPointer.Values) key.IsPressed = false;
        heldByPointer.Clear();
    }
}
