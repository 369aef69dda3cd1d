using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>The three points that make a curve, to look up what was worked out for it. Nearly the same points are the same curve.</summary>
public readonly struct BezierTuple(Vector3 start, Vector3 end, Vector3 control) : IEquatable<BezierTuple>
{
    const float Near = 0.001f;

    public Vector3 Start { get; } = start;
    public Vector3 End { get; } = end;
    public Vector3 Control { get; } = control;

    public static bool operator ==(BezierTuple one, BezierTuple other) => one.Equals(other);
    public static bool operator !=(BezierTuple one, BezierTuple other) => !one.Equals(other);

    public bool Equals(BezierTuple other) => Vector3.DistanceSquared(Start, other.Start) < Near
        && Vector3.DistanceSquared(End, other.End) < Near && Vector3.DistanceSquared(Control, other.Control) < Near;

    public override bool Equals(object? other) => other is BezierTuple curve && Equals(curve);

    /// <summary>Exact: a dictionary finds a curve only by the very same points.</summary>
    public override int GetHashCode() => unchecked(Start.GetHashCode() + End.GetHashCode() + Control.GetHashCode());

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"\tStart: {Start}\tEnd: {End}\tControl: {Control}");
}
