using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Lets its object swing about the place where it was put.</summary>
public sealed class Oscillate : Component
{
    Vector3 home;

    public Vector3 OscillationVector { get; init; } = Vector3.UnitY;
    public float Magnitude { get; init; } = 1;

    /// <summary>Degrees of the swing in a second.</summary>
    public float Speed { get; init; } = 90;

    protected override void OnFirstFrame() => home = Transform.LocalPosition;

    protected override void OnFrame() =>
        Transform.LocalPosition = home + OscillationVector * Magnitude * MathF.Sin(Speed * (float)World.Clock.Seconds * Angles.ToRadians);
}
