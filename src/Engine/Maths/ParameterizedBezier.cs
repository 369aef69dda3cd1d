using System.Numerics;

namespace Engine;

/// <summary>A bent path whose points are found by the share of its length that lies behind them, so that speed along it is even.</summary>
public sealed class ParameterizedBezier
{
    /// <summary>So many points are enough for whoever wants places on the path and not its line.</summary>
    public const int FewPoints = 20;

    float[] distances = [];

    public ParameterizedBezier(Vector3 start, Vector3 end, Vector3 control, int numberOfPoints = 100) =>
        RebuildPath(start, end, control, numberOfPoints);

    public Vector3 startPoint { get; private set; }
    public Vector3 endPoint { get; private set; }
    public Vector3 controlPoint { get; private set; }

    /// <summary>Points on the path from start to end.</summary>
    public Vector3[] Line { get; private set; } = [];

    /// <summary>Takes another path, in the same arrays where the number of points allows it.</summary>
    public void RebuildPath(Vector3 start, Vector3 end, Vector3 control, int numberOfPoints = 100)
    {
        (startPoint, endPoint, controlPoint) = (start, end, control);
        if (numberOfPoints != Line.Length) (Line, distances) = (new Vector3[numberOfPoints], new float[numberOfPoints]);
        Measure(start, end, control, distances);
        for (int i = 0; i < numberOfPoints; i++) Line[i] = QuadraticBezierCurve(i / (numberOfPoints - 1f));
    }

    /// <summary>The point at a parameter of the curve; equal steps of it are not equal distances.</summary>
    public Vector3 QuadraticBezierCurve(float t) => QuadraticBezierCurve(startPoint, endPoint, controlPoint, t);

    public static Vector3 QuadraticBezierCurve(Vector3 start, Vector3 end, Vector3 control, float t) =>
        start * ((1 - t) * (1 - t)) + control * (2 * t * (1 - t)) + end * (t * t);

    public static Vector2 QuadraticBezierCurve(Vector2 start, Vector2 end, Vector2 control, float t) =>
        start * ((1 - t) * (1 - t)) + control * (2 * t * (1 - t)) + end * (t * t);

    public static float QuadraticBezierCurve(float start, float end, float control, float t) =>
        start * ((1 - t) * (1 - t)) + control * (2 * t * (1 - t)) + end * (t * t);

    public float GetTotalCurveDistance() => distances[^1];

    /// <summary>The point after a share of the length.</summary>
    public Vector3 LinearizedQuadraticBezierCurve(float desiredPercent) => PointAt(startPoint, endPoint, controlPoint, distances, desiredPercent);

    /// <summary>The same for a path of which only one point is wanted.</summary>
    public static Vector3 LinearizedQuadraticBezierCurve(Vector3 start, Vector3 end, Vector3 control, float desiredPercent)
    {
        Span<float> distances = stackalloc float[FewPoints];
        Measure(start, end, control, distances);
        return PointAt(start, end, control, distances, desiredPercent);
    }

    /// <summary>The point so far along the path, at most its end.</summary>
    public Vector3 GetPointAtDistanceAlongPath(float distance) => LinearizedQuadraticBezierCurve(distance / GetTotalCurveDistance());

    /// <summary>The length of a curve as that of so many straight pieces.</summary>
    public static float approximateLengthOfQuadraticBezierCurve(Vector3 start, Vector3 end, Vector3 control, int samples)
    {
        float length = 0;
        for (int i = 0; i < samples; i++) length += Vector3.Distance(At(i), At(i + 1));
        return length;

        Vector3 At(int piece) => QuadraticBezierCurve(start, end, control, piece / (float)samples);
    }

    /// <summary>The first point of <see cref="Line"/> that lies ahead of a share of the length.</summary>
    public int GetLineIndexStartingAtLinearizedPercent(float desiredPercent) => Before(distances, desiredPercent) + 1;

    static Vector3 PointAt(Vector3 start, Vector3 end, Vector3 control, ReadOnlySpan<float> distances, float percent)
    {
        if (percent <= 0 || distances[^1] < 1e-4f) return start;
        if (percent >= 1) return end;
        int before = Before(distances, percent);
        float within = Blend.Inverse(distances[before], distances[before + 1], percent * distances[^1]);
        return QuadraticBezierCurve(start, end, control, (before + within) / (distances.Length - 1));
    }

    /// <summary>The last point that the share of the length is past.</summary>
    static int Before(ReadOnlySpan<float> distances, float percent)
    {
        float wanted = Math.Clamp(percent, 0, 1) * distances[^1];
        int before = distances.Length - 2;
        while (before > 0 && wanted <= distances[before]) before--;
        return before;
    }

    /// <summary>Works out how long the path is up to each of its points, by four straight pieces from one to the next.</summary>
    static void Measure(Vector3 start, Vector3 end, Vector3 control, Span<float> distances)
    {
        const int Pieces = 4;
        Vector3 last = start;
        distances[0] = 0;
        for (int i = 1; i < distances.Length; i++)
        {
            distances[i] = distances[i - 1];
            for (int piece = 1; piece <= Pieces; piece++)
            {
                Vector3 next = QuadraticBezierCurve(start, end, control, (i - 1 + piece / (float)Pieces) / (distances.Length - 1));
                distances[i] += Vector3.Distance(last, next);
                last = next;
            }
        }
    }
}
