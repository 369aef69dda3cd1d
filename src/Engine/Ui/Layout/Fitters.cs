using System.Numerics;

namespace Engine.Ui;

/// <summary>A component that gives its own object's rectangle a size.</summary>
public abstract class Fitter : LayoutPart
{
    internal abstract void Fit(UiRect rect);
}

/// <summary>Makes a rectangle as large as its content likes, growing from its pivot. Inside a layout group the group does that already.</summary>
public sealed class FitToContent : Fitter
{
    bool width, height = true;
    float? margin;

    public bool Width { get => width; set => Set(ref width, value); }
    public bool Height { get => height; set => Set(ref height, value); }

    /// <summary>Stays so far from the edges of its parent. What can be scrolled in it then gives way.</summary>
    public float? Margin { get => margin; set => Set(ref margin, value); }

    internal override void Fit(UiRect rect)
    {
        if (Object.Parent?.Get<LayoutGroup>() is { IsEnabled: true } && Object.Get<LayoutElement>() is not { IsIgnored: true }) return;
        Vector2 size = rect.Size;
        if (width) size.X = Wishes.Width(rect).Preferred;
        if (height) size.Y = Wishes.Height(rect, size.X).Preferred;
        rect.Fit(margin is { } free && rect.Parent is { } parent ? Vector2.Min(size, parent.Size - new Vector2(2 * free)) : size);
    }
}

public enum AspectMode
{
    WidthSetsHeight,
    HeightSetsWidth,
    /// <summary>As large as fits into the parent, in its middle.</summary>
    FitInParent,
    /// <summary>As small as covers the parent; the rest hangs over, for a mask to cut.</summary>
    CoverParent,
}

/// <summary>Keeps the relation of width to height.</summary>
public sealed class AspectRatioFitter : Fitter
{
    float ratio = 1;
    AspectMode mode;

    /// <summary>Width divided by height.</summary>
    public float Ratio { get => ratio; set => Set(ref ratio, MathF.Max(value, 0.001f)); }
    public AspectMode Mode { get => mode; set => Set(ref mode, value); }

    internal override void Fit(UiRect rect)
    {
        Vector2 size = rect.Size;
        if (mode == AspectMode.WidthSetsHeight) rect.Fit(size with { Y = size.X / ratio });
        else if (mode == AspectMode.HeightSetsWidth) rect.Fit(size with { X = size.Y * ratio });
        else
        {
            Vector2 parent = rect.Parent?.Size ?? Vector2.Zero;
            bool isWide = parent.Y * ratio > parent.X;
            size = isWide == (mode == AspectMode.FitInParent) ? new Vector2(parent.X, parent.X / ratio) : new Vector2(parent.Y * ratio, parent.Y);
            Vector2 middle = new(0.5f);
            rect.Arrange(middle, middle, -size / 2, size / 2);
        }
    }
}
