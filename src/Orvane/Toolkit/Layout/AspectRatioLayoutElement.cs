/*
 * On each frame derives a width and height from AspectRatio and writes them to the object's
 * LayoutElement, which is added if missing. Room takes them from the rectangle's own SizeDelta in
 * the two one-sided modes, otherwise from the parent's size. The two Update flags choose which
 * values are written.
 */
using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Asks the layout group that holds its object for room in a fixed relation of width to height.</summary>
public sealed class AspectRatioLayoutElement : Component
{
    public AspectMode AspectMode { get; set; } = AspectMode.FitInParent;

    /// <summary>Width divided by height.</summary>
    public float AspectRatio { get; set; } = 1;
    public bool UpdateMin { get; set; }
    public bool UpdatePreferred { get; set; }

    protected override void OnFrame()
    {
        if (Object.Get<UiRect>() is not { } rect) return;
        (float? width, float? height) = Room(rect);
        LayoutElement element = Object.GetOrAdd<LayoutElement>();
        // A side that Room leaves null keeps the value it has.
        if (UpdateMin) (element.MinWidth, element.MinHeight) = (width ?? element.MinWidth, height ?? element.MinHeight);
        if (UpdatePreferred) (element.PreferredWidth, element.PreferredHeight) = (width ?? element.PreferredWidth, height ?? element.PreferredHeight);
    }

    (float? Width, float? Height) Room(UiRect rect)
    {
        if (AspectMode == AspectMode.WidthSetsHeight) return (null, rect.SizeDelta.X / AspectRatio);
        if (AspectMode == AspectMode.HeightSetsWidth) return (rect.SizeDelta.Y * AspectRatio, null);
        Vector2 parent = Object.Parent?.Get<UiRect>()?.Size ?? Vector2.Zero;
        // True when the width is the limit. For a parent of 400 by 300 and a ratio of 2, 600 >
        // 400: FitInParent gives 400 by 200, the remaining case 600 by 300.
        bool isFlat = parent.Y * AspectRatio > parent.X;
        return isFlat == (AspectMode == AspectMode.FitInParent) ? (parent.X, parent.X / AspectRatio) : (parent.Y * AspectRatio, parent.Y);
    }
}
