using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>The strokes on the field, the oldest first. The lists are shared by all copies of this slice.</summary>
public sealed class DrawingsState : BaseStateContainer
{
    /// <summary>Points closer together than this are one, in metres.</summary>
    public const float lineMinimumDistance = 0.1f;

    public readonly List<Drawing> Drawings = [];

    /// <summary>Strokes that are being drawn right now, on whichever device.</summary>
    public readonly HashSet<string> DrawingIds = [];

    public bool isDrawing => DrawingIds.Count > 0;
}

/// <summary>A stroke. A point's x and y are the world's x and z.</summary>
public sealed class Drawing(string id, DRAW_MODE mode, Color color)
{
    readonly List<Vector2> linePositions = [];

    public string Id { get; } = id;
    public DRAW_MODE Mode { get; } = mode;
    public Color Color { get; } = color;
    public IReadOnlyList<Vector2> LinePositions => linePositions;
}
