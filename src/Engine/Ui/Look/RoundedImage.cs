using System.Numerics;

namespace Engine.Ui;

/// <summary>A line along the inner side of an edge.</summary>
public readonly record struct Rim(float Width, Color Color);

/// <summary>A plate with round corners: the body of most controls.</summary>
public sealed class RoundedImage : Image
{
    Corners corners;
    bool isPill;
    float borderWidth;
    Rim rim;
    Shadow shadow;

    public Corners Corners { get => corners; set => Set(ref corners, value); }

    /// <summary>The shorter sides are half circles, whatever the corners say.</summary>
    public bool IsPill { get => isPill; set => Set(ref isPill, value); }

    /// <summary>Above 0 nothing is filled: the colour is that of an outline so wide.</summary>
    public float BorderWidth { get => borderWidth; set => Set(ref borderWidth, value); }

    /// <summary>A line in another colour over the plate.</summary>
    public Rim Rim { get => rim; set => Set(ref rim, value); }

    public Shadow Shadow { get => shadow; set => Set(ref shadow, value); }

    public override float Overhang => shadow.Color.A <= 0 ? 0 : shadow.Blur * 1.5f + MathF.Max(MathF.Abs(shadow.X), MathF.Abs(shadow.Y));

    /// <summary>The corners as they are on a plate of this size.</summary>
    public Corners CornersOf(Vector2 size) => isPill ? MathF.Min(size.X, size.Y) / 2 : corners;

    protected override void PaintWhole(IPainter painter, Rect area)
    {
        Corners round = CornersOf(area.Size);
        if (shadow.Color.A > 0) painter.DrawShadow(area, round, shadow);
        if (borderWidth > 0) painter.Outline(area, round, borderWidth, Color);
        else PaintSprite(painter, area, round);
        if (rim.Width > 0) painter.Outline(area, round, rim.Width, rim.Color);
    }
}
