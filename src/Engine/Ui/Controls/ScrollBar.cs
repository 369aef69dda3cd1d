namespace Engine.Ui;

/// <summary>Shows which part of a long content is seen, and moves it. A vertical one stands at 1 when the content's top is seen.</summary>
public sealed class ScrollBar : Control
{
    float value = 1, share = 1, grip;

    public ScrollBar() => CanHaveFocus = false;

    public Signal<float> Changed { get; } = new();

    public override MouseCursor Cursor => MouseCursor.Arrow;

    public bool IsVertical { get; init; } = true;

    /// <summary>A child of the bar, along which it moves.</summary>
    public UiRect? Handle { get; init; }

    public float Value
    {
        get => value;
        set
        {
            float before = this.value;
            Show(value, share);
            if (this.value != before) Changed.Raise(this.value);
        }
    }

    /// <summary>How much of the content is seen; 1 = all of it.</summary>
    public float Share { get => share; set => Show(this.value, value); }

    /// <summary>Sets both without telling <see cref="Changed"/>.</summary>
    public void Show(float value, float share)
    {
        (this.value, this.share) = (Math.Clamp(value, 0, 1), Math.Clamp(share, 0, 1));
        if (Handle == null) return;
        // A handle of less than a tenth is hard to see and to hit.
        float length = MathF.Max(this.share, 0.1f), from = this.value * (1 - length);
        Handle.AnchorMin = IsVertical ? Handle.AnchorMin with { Y = from } : Handle.AnchorMin with { X = from };
        Handle.AnchorMax = IsVertical ? Handle.AnchorMax with { Y = from + length } : Handle.AnchorMax with { X = from + length };
        Handle.Object.SetActive(this.share < 1);
        // With nothing to move it must not lie in the way of what it covers.
        if (HasObject && Object.Get<Graphic>() is { } ground) ground.CatchesPointer = this.share < 1;
    }

    public override bool Handles(PointerKind kind) => kind == PointerKind.Drag || base.Handles(kind);

    protected override void React(in PointerEvent happened)
    {
        if (happened.Kind is not (PointerKind.Down or PointerKind.Drag)) return;
        float length = MathF.Max(share, 0.1f), at = Object.Get<UiRect>()!.FractionAt(happened.Position, IsVertical);
        if (length >= 1) return;
        if (happened.Kind == PointerKind.Down)
        {
            float from = value * (1 - length);
            // Beside the handle, the handle's middle comes to the pointer.
            grip = at >= from && at <= from + length ? at - from : length / 2;
        }

        Value = (at - grip) / (1 - length);
    }
}
