using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>A stroke. A point's x and y are the world's x and z.</summary>
public sealed class Drawing
{
    /// <summary>Points closer together than this are one, in metres.</summary>
    public const float lineMinimumDistance = 0.1f;

    /// <summary>More than half a minute of drawing without a pause. Somebody who never lifts the pen would slow down everybody's picture.</summary>
    public const int MostPoints = 2000;

    const float LineMinimumDistanceSq = lineMinimumDistance * lineMinimumDistance;

    readonly List<Vector2> linePositions;

    /// <summary>Begins a stroke on this device.</summary>
    /// <param name="id">Tells the pointer and the device. What is added makes it the only one, also on other devices.</param>
    public Drawing(string id, DRAW_MODE mode, Color color, Vector3 firstPoint)
        : this($"{id}-{World.Current.Outside.Random.NextInt64():x}", mode, color, Dot(new Vector2(firstPoint.X, firstPoint.Y))) => IsOwn = true;

    /// <summary>A stroke of another device, which keeps its id.</summary>
    /// <param name="points">At least three.</param>
    public Drawing(string id, DRAW_MODE mode, Color color, IEnumerable<Vector2> points) =>
        (Id, Mode, Color, linePositions) = (id, mode, color, [.. points]);

    /// <summary>The same on all devices of a session.</summary>
    public string Id { get; }

    /// <summary>Drawn on this device.</summary>
    public bool IsOwn { get; }
    public DRAW_MODE Mode { get; }
    public Color Color { get; }

    /// <summary>At least three.</summary>
    public IReadOnlyList<Vector2> LinePositions => linePositions;

    /// <summary>How a stroke begins.</summary>
    public static Vector2[] Dot(Vector2 point) => [point, point, point];

    /// <summary>The last point follows the finger until it is far enough for a new one; the one left behind is drawn into the curve.</summary>
    public void AddPoint(Vector2 point)
    {
        if (linePositions.Count >= MostPoints) return;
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
