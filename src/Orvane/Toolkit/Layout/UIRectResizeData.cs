using System.Numerics;
using Engine.Ui;

namespace Orvane;

/// <summary>A place for a rectangle that changes with the layout: anchors and pivot as fractions, offsets in canvas units from the anchors.</summary>
public readonly record struct UIRectResizeData(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 OffsetMin, Vector2 OffsetMax, Vector2 Pivot)
{
    /// <summary>Fills the parent.</summary>
    public static readonly UIRectResizeData Whole = new((0, 0), (1, 1), (0, 0), (0, 0), (0.5f, 0.5f));

    public UIRectResizeData((float X, float Y) anchorMin, (float X, float Y) anchorMax,
        (float X, float Y) offsetMin, (float X, float Y) offsetMax, (float X, float Y) pivot)
        : this(Vector(anchorMin), Vector(anchorMax), Vector(offsetMin), Vector(offsetMax), Vector(pivot)) { }

    /// <summary>Puts a rectangle exactly there.</summary>
    public void SetParametersOnAssociatedTransform(UiRect rect)
    {
        (rect.Pivot, rect.AnchorMax, rect.AnchorMin) = (Pivot, AnchorMax, AnchorMin);
        (rect.OffsetMax, rect.OffsetMin) = (OffsetMax, OffsetMin);
    }

    static Vector2 Vector((float X, float Y) pair) => new(pair.X, pair.Y);
}

public static class UiRectExtensions
{
    public static void SetSizeData(this UiRect rect, UIRectResizeData data) => data.SetParametersOnAssociatedTransform(rect);

    /// <summary>Takes the offsets of a preset, moved up by a height.</summary>
    public static void UpdateRectYOffset(this UiRect rect, float heightDiff, UIRectResizeData data) =>
        rect.SetOffsets(data.OffsetMin, data.OffsetMax, heightDiff);

    public static void UpdateRectYOffset(this UiRect rect, float heightDiff, UiRect reference) =>
        rect.SetOffsets(reference.OffsetMin, reference.OffsetMax, heightDiff);

    static void SetOffsets(this UiRect rect, Vector2 min, Vector2 max, float up) =>
        (rect.OffsetMin, rect.OffsetMax) = (min + new Vector2(0, up), max + new Vector2(0, up));
}
