using System.Numerics;

namespace Engine.Ui;

/// <summary>A number chosen along a track. The fill and the knob, if it has them, follow it.</summary>
public sealed class Slider : Control
{
    float min, max = 1, value;
    bool isWhole, isGrabbed;
    float grip;

    /// <summary>Told when the user or the program changes it, not by <see cref="Show"/> or a change of the range.</summary>
    public Signal<float> Changed { get; } = new();

    public float Min { get => min; set => SetRange(value, max); }
    public float Max { get => max; set => SetRange(min, value); }

    /// <summary>Stops at whole numbers only.</summary>
    public bool IsWhole { get => isWhole; set { isWhole = value; Show(this.value); } }

    /// <summary>How far an arrow key moves it; a twentieth of the range when this is 0.</summary>
    public float KeyStep { get; set; }

    public bool IsVertical { get; init; }

    /// <summary>Along which the knob moves; the object's own rectangle when it is null.</summary>
    public UiRect? Track { get; init; }

    /// <summary>Children of the track.</summary>
    public UiRect? Fill { get; init; }
    public UiRect? Knob { get; init; }

    public float Value
    {
        get => value;
        set
        {
            float before = this.value;
            Show(value);
            if (this.value != before) Changed.Raise(this.value);
        }
    }

    /// <summary>0 at the start of the track, 1 at its end.</summary>
    public float Fraction => max > min ? (value - min) / (max - min) : 0;

    /// <summary>Sets the value without telling <see cref="Changed"/>.</summary>
    public void Show(float value)
    {
        this.value = Math.Clamp(isWhole ? MathF.Round(value, MidpointRounding.AwayFromZero) : value, min, MathF.Max(min, max));
        Place();
        NoteState();
    }

    public void SetRange(float min, float max)
    {
        (this.min, this.max) = (min, max);
        Show(value);
    }

    public override bool Handles(PointerKind kind) => kind == PointerKind.Drag || base.Handles(kind);

    protected override void React(in PointerEvent happened)
    {
        switch (happened.Kind)
        {
            case PointerKind.Down:
                // Taken at the knob, it does not jump to the pointer.
                isGrabbed = Knob is { IsRunning: true } && Knob.PixelArea.Grow(2).Contains(happened.Position);
                grip = isGrabbed ? FractionAt(happened.Position) - Fraction : 0;
                if (!isGrabbed) Value = min + FractionAt(happened.Position) * (max - min);
                break;
            case PointerKind.Drag:
                Value = min + (FractionAt(happened.Position) - grip) * (max - min);
                break;
        }
    }

    protected internal override bool TakeKey(in InputEvent input)
    {
        if (input.Kind != InputKind.KeyDown || !IsUsable) return false;
        float step = isWhole ? 1 : KeyStep > 0 ? KeyStep : (max - min) / 20;
        float? next = input.Key switch
        {
            Key.Right when !IsVertical => value + step,
            Key.Left when !IsVertical => value - step,
            Key.Up when IsVertical => value + step,
            Key.Down when IsVertical => value - step,
            Key.Home => min,
            Key.End => max,
            _ => null,
        };
        if (next is not { } found) return false;
        Value = found;
        return true;
    }

    protected override void OnCreated() => Place();

    float FractionAt(Vector2 position) => (Track ?? Object.Get<UiRect>()!).FractionAt(position, IsVertical);

    void Place()
    {
        if (Fill != null) Fill.AnchorMax = IsVertical ? Fill.AnchorMax with { Y = Fraction } : Fill.AnchorMax with { X = Fraction };
        if (Knob == null) return;
        Knob.AnchorMin = IsVertical ? Knob.AnchorMin with { Y = Fraction } : Knob.AnchorMin with { X = Fraction };
        Knob.AnchorMax = IsVertical ? Knob.AnchorMax with { Y = Fraction } : Knob.AnchorMax with { X = Fraction };
    }
}
