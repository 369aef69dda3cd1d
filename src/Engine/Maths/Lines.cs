using System.Numerics;

namespace Engine;

/// <summary>Lines and their pieces on a plane.</summary>
public static class Lines
{
    /// <summary>The square of a point's distance from the endless line through two others.</summary>
    public static float DistanceSqFromPointToLine(Vector2 l1, Vector2 l2, Vector2 p)
    {
        Vector2 along = l2 - l1;
        float area = Cross(along, p - l1);
        return along == Vector2.Zero ? Vector2.DistanceSquared(l1, p) : area * area / along.LengthSquared();
    }

    public static float DistanceFromPointToLine(Vector2 l1, Vector2 l2, Vector2 p) => MathF.Sqrt(DistanceSqFromPointToLine(l1, l2, p));

    /// <summary>Parallel pieces never intersect, also where they lie on each other.</summary>
    public static bool AreLinesIntersecting(Vector2 l1_p1, Vector2 l1_p2, Vector2 l2_p1, Vector2 l2_p2, bool shouldIncludeEndPoints)
    {
        Vector2 first = l1_p2 - l1_p1, second = l2_p2 - l2_p1, between = l1_p1 - l2_p1;
        float denominator = Cross(first, second);
        if (denominator == 0) return false;
        float r = Cross(second, between) / denominator, s = Cross(first, between) / denominator;
        return shouldIncludeEndPoints
            ? r is >= 0 and <= 1 && s is >= 0 and <= 1
            : r is > 0 and < 1 && s is > 0 and < 1;
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
