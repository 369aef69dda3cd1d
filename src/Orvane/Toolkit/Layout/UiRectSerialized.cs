using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Notes where a rectangle was, for whoever builds a scene. Nothing reads it while the program runs.</summary>
public sealed class UiRectSerialized : Component
{
    public UiRect? RT { get; init; }
    public Vector3 Position { get; init; }
    public Vector3 LocalPosition { get; init; }
    public Rect Rect { get; init; }
    public Vector2 SizeDelta { get; init; }

    /// <summary>Anchors, offsets and pivot.</summary>
    public UIRectResizeData Placement { get; init; }
}
