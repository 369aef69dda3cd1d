using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// A stick on the screen: its knob goes with the finger as far as it can, and every frame says how far. It springs back
/// when it is let go.
/// </summary>
public sealed class UICustomJoystickHandler : ProplessComponent, IPointerHandler
{
    int? pointer;
    Vector2 start, push;

    public required ACTIONS JoystickMovedAction { get; init; }
    public required INPUT_TYPE InputReleaseType { get; init; }
    public required UiRect JoystickKnob { get; init; }

    /// <summary>How far the knob goes from its place of rest, in canvas units.</summary>
    public required float MaxOffset { get; init; }

    /// <summary>Only up and down.</summary>
    public bool IsSlider { get; init; }

    /// <summary>Above 1 a small push does less than its share.</summary>
    public float JoystickPower { get; init; } = 1;

    public bool Handles(PointerKind kind) => kind is PointerKind.Down or PointerKind.Drag or PointerKind.Up;

    public void OnPointer(in PointerEvent happened)
    {
        switch (happened.Kind)
        {
            case PointerKind.Down when pointer == null:
                (pointer, start) = (happened.Pointer, happened.Position);
                break;
            case PointerKind.Drag when happened.Pointer == pointer:
                Push((happened.Position - start) / Canvas.Above(Object)!.Scale);
                break;
            case PointerKind.Up when happened.Pointer == pointer:
                Release();
                break;
        }
    }

    protected override void OnFrame()
    {
        if (pointer != null && push != Vector2.Zero) Dispatch(JoystickMovedAction, push);
    }

    /// <summary>A stick that is hidden while it is held would go on for ever.</summary>
    protected override void OnDisabled() => Release();

    void Push(Vector2 offset)
    {
        if (IsSlider) offset.X = 0;
        if (offset.Length() > MaxOffset) offset = Vector2.Normalize(offset) * MaxOffset;
        JoystickKnob.AnchoredPosition = offset;
        push = new Vector2(Curve(offset.X / MaxOffset), Curve(offset.Y / MaxOffset));
    }

    float Curve(float share) => MathF.CopySign(MathF.Pow(MathF.Abs(share), JoystickPower), share);

    void Release()
    {
        if (pointer == null) return;
        pointer = null;
        push = Vector2.Zero;
        JoystickKnob.AnchoredPosition = Vector2.Zero;
        Dispatch(JoystickMovedAction, Vector2.Zero);
        Dispatch(ACTIONS.INPUT_ENDED, InputReleaseType);
    }
}
