using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>The way of a player or a ball on the ground, straight or bent.</summary>
public static class PlayPath
{
    /// <summary>The point after a fraction of the way; equal fractions are equal distances.</summary>
    public static Vector3 At(Vector3 from, Vector3 to, Vector3? control, float percent)
    {
        if (percent <= 0) return from;
        if (percent >= 1) return to;
        return control is { } bend ? ParameterizedBezier.LinearizedQuadraticBezierCurve(from, to, bend, percent) : Vector3.Lerp(from, to, percent);
    }
}
