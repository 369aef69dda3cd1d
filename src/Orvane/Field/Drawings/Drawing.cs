using System.Globalization;
using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>A stroke. A point's x and y are the world's x and z.</summary>
public sealed class Drawing
{
    /// <summary>Points closer together than this are one, in metres.</summary>
    public const float lineMinimumDistance = 0.1f;

    const float LineMinimumDistanceSq = lineMinimumDistance * lineMinimumDistance;

    readonly List<Vector2> linePositions;

    /// <param name="id">Tells the pointer and the device; the moment makes it unique.</param>
    public Drawing(string id, DRAW_MODE mode, Color color, Vector3 firstPoint)
    {
        Id = id + "-" + World.Current.Clock.RealSeconds.ToString(CultureInfo.InvariantCulture);
        (Mode, Color) = (mode, color);
        var start = new Vector2(firstPoint.X, firstPoint.Y);
        linePositions = [start, start, start];
    }

    public string Id { get; }
    public DRAW_MODE Mode { get; }
    public Color Color { get; }

    /// <summary>At least three.</summary>
    public IReadOnlyList<Vector2> LinePositions => linePositions;

    /// <summary>The last point follows the finger until it is far enough for a new one; the one left behind is drawn into the curve.</summary>
    public void AddPoint(Vector2 point)
    {
        Vector2 before = linePositions[^2];
        if ((point - before).LengthSquared() <= LineMinimumDistanceSq)
        {
            linePositions[^1] = point;
            return;
        }

        linePositions.Add(point);
        linePositions[^2] = (before + point) / 2;
    }

    /// <summary>Turns it round the line with this x, as its play is.</summary>
    public void Mirror(float axis)
    {
        for (int i = 0; i < linePositions.Count; i++) linePositions[i] = linePositions[i] with { X = 2 * axis - linePositions[i].X };
    }
}
