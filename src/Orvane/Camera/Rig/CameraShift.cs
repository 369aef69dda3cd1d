using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// Holds the camera away from its place, and turned a little, while something covers the upper part of the picture. Afterwards
/// it glides back.
/// </summary>
public sealed class CameraShift
{
    /// <summary>The share of the remaining way for each second.</summary>
    const float Speed = 5;

    /// <summary>In metres, and degrees upwards and to the right.</summary>
    public readonly record struct Pose(Vector3 Move, float Tilt, float Turn);

    Pose now;

    public Pose Target { get; set; }

    /// <summary>There is no room to step back from a narrow lens, so whatever is covered is avoided with the wide one.</summary>
    public float LensFor(float own) => Target == default ? own : CameraState.WideLens;

    /// <summary>Where a camera that belongs here is to be for the next picture.</summary>
    public (Vector3 Position, Quaternion Rotation) Apply(Vector3 position, Quaternion rotation, float seconds)
    {
        float share = 1 - MathF.Exp(-Speed * seconds);
        now = new Pose(Vector3.Lerp(now.Move, Target.Move, share), Blend.Lerp(now.Tilt, Target.Tilt, share), Blend.Lerp(now.Turn, Target.Turn, share));
        return (position + now.Move, Angles.FromEuler(0, now.Turn, 0) * rotation * Angles.FromEuler(-now.Tilt, 0, 0));
    }
}
