using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>The pixels that make up a shape.</summary>
public static class Shapes
{
    /// <summary>Every pixel nearer to the centre than the radius.</summary>
    public static List<Vector2> FillCircle(Vector2 center, int radius)
    {
        var points = new List<Vector2>();
        int x = (int)MathF.Round(center.X), y = (int)MathF.Round(center.Y);
        for (int i = -radius; i <= radius; i++)
            for (int j = -radius; j <= radius; j++)
                if (i * i + j * j < radius * radius) points.Add(new Vector2(x + i, y + j));
        return points;
    }

    /// <summary>What lies inside a closed outline, row by row. Fewer than three corners enclose nothing and remain as they are.</summary>
    public static List<Vector2> FillPolygon(IReadOnlyList<Vector2> outline)
    {
        if (outline.Count < 3) return [.. outline];
        var points = new List<Vector2>();
        var crossings = new List<float>();
        int first = (int)MathF.Ceiling(outline.Min(corner => corner.Y)), last = (int)MathF.Floor(outline.Max(corner => corner.Y));
        for (int y = first; y <= last; y++)
        {
            FindCrossings(outline, y, crossings);
            for (int i = 0; i + 1 < crossings.Count; i += 2)
                for (int x = (int)MathF.Ceiling(crossings[i]); x <= crossings[i + 1]; x++) points.Add(new Vector2(x, y));
        }

        return points;
    }

    /// <summary>At least one pixel thick, so that nothing of it is lost between two rows.</summary>
    public static List<Vector2> DrawLine(Vector2 start, Vector2 end, float size)
    {
        if (size <= 1) return ThinLine(Vector2.Round(start), Vector2.Round(end));
        Vector2 side = Side(end - start, size);
        return FillPolygon([start + side, start - side, end - side, end + side]);
    }

    /// <summary>A path that bends towards its control point, in so many straight pieces.</summary>
    public static List<Vector2> DrawBezier(Vector2 start, Vector2 control, Vector2 end, int pieces, float size)
    {
        Vector2 middle = (start + end) / 2, bend = control - middle;
        if (bend.IsNear(Vector2.Zero)) return DrawLine(start, end, size);
        if (size <= 1)
            return [.. Enumerable.Range(0, pieces).SelectMany(i =>
                DrawLine(Curve(start, end, control, i / (float)pieces), Curve(start, end, control, (i + 1) / (float)pieces), size))];

        Vector2 atStart = Side(Curve(start, end, control, 0.01f) - start, size), atEnd = Side(end - Curve(start, end, control, 0.99f), size);
        Vector2 outwards = Vector2.Normalize(bend) * size / 2;
        // The edge on the outer side of the bend has the longer way.
        if (Vector2.Dot(atStart, bend) < 0) outwards = -outwards;
        var outline = new List<Vector2>();
        for (int i = 0; i <= pieces; i++) outline.Add(Curve(start + atStart, end + atEnd, control + outwards, i / (float)pieces));
        for (int i = pieces; i >= 0; i--) outline.Add(Curve(start - atStart, end - atEnd, control - outwards, i / (float)pieces));
        return FillPolygon(outline);
    }

    static List<Vector2> ThinLine(Vector2 start, Vector2 end)
    {
        Vector2 way = end - start, length = Vector2.Abs(way);
        float steps = MathF.Max(length.X, length.Y);
        var points = new List<Vector2> { start };
        for (int i = 1; i <= steps; i++) points.Add(Vector2.Round(start + way * i / steps));
        return points;
    }

    static Vector2 Curve(Vector2 start, Vector2 end, Vector2 control, float t) => ParameterizedBezier.QuadraticBezierCurve(start, end, control, t);

    /// <summary>From the middle of a line so thick to its left edge.</summary>
    static Vector2 Side(Vector2 way, float size) =>
        way == Vector2.Zero ? new Vector2(0, size / 2) : Vector2.Normalize(new Vector2(-way.Y, way.X)) * size / 2;

    static void FindCrossings(IReadOnlyList<Vector2> outline, int y, List<float> crossings)
    {
        crossings.Clear();
        for (int i = 0; i < outline.Count; i++)
        {
            Vector2 a = outline[i], b = outline[(i + 1) % outline.Count];
            // A corner belongs to one of its two edges only.
            if (a.Y <= y == b.Y <= y) continue;
            crossings.Add(a.X + (b.X - a.X) * (y - a.Y) / (b.Y - a.Y));
        }

        crossings.Sort();
    }
}
