using System.Numerics;

namespace Orvane;

/// <summary>A place for a rectangle that changes with the layout: anchors and pivot as fractions, offsets in canvas units from the anchors.</summary>
public readonly record struct UIRectResizeData(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 OffsetMin, Vector2 OffsetMax, Vector2 Pivot)
{
    /// <summary>Fills the parent.</summary>
    public static readonly UIRectResizeData Whole = new((0, 0), (1, 1), (0, 0), (0, 0), (0.5f, 0.5f));

    public UIRectResizeData((float X, float Y) anchorMin, (float X, float Y) anchorMax,
        (float X, float Y) offsetMin, (float X, float Y) offsetMax, (float X, float Y) pivot)
        : this(Vector(anchorMin), Vector(anchorMax), Vector(offsetMin), Vector(offsetMax), Vector(pivot)) { }

    static Vector2 Vector((float X, float Y) pair) => new(pair.X, pair.Y);
}
