using System.Numerics;
using Engine;

namespace Orvane;

public static class VectorUtils
{
    /// <summary>Turns what a stick or key says into a direction on the ground, as seen by a camera at an azimuth.</summary>
    /// <param name="azimuth">In degrees about the field's middle; 90 leaves the input as it is.</param>
    public static Vector3 GetRotatedInputVector(Vector3 input, float azimuth)
    {
        if (input.LengthSquared() > 1) input = Vector3.Normalize(input);
        (float sin, float cos) = MathF.SinCos((azimuth - 90) * Angles.ToRadians);
        return new Vector3(input.X * cos - input.Z * sin, 0, input.X * sin + input.Z * cos);
    }

    /// <summary>A circle on the ground around points: the middle of their extent, and half the longer side of it.</summary>
    public static (Vector3 Center, float Radius) CalcCircleAroundPoints(IReadOnlyCollection<Vector3> points)
    {
        if (points.Count == 0) return default;
        Vector3 min = points.Aggregate(Vector3.Min), max = points.Aggregate(Vector3.Max);
        return (((min + max) / 2).Flat(), Math.Max(max.X - min.X, max.Z - min.Z) / 2);
    }
}
