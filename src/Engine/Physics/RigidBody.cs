using System.Numerics;

namespace Engine;

/// <summary>
/// A ball that falls, bounces and rolls when <see cref="BodySet.Step"/> says so. While it is kinematic somebody else moves it;
/// a velocity given then is kept for the moment it is let go.
/// </summary>
public sealed class RigidBody : Component
{
    public float Radius { get; set; } = 0.12f;
    public bool IsKinematic { get; set; } = true;

    /// <summary>Metres a second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>The axis of the spin; its length is the speed in radians a second.</summary>
    public Vector3 Spin { get; set; }

    /// <summary>The share of its speed with which it leaves a surface.</summary>
    public float Bounce { get; set; } = 0.7f;

    /// <summary>How firmly a surface grips it: a bounce on the run gives it spin.</summary>
    public float Friction { get; set; } = 0.6f;

    /// <summary>How fast it slows down on level ground, in metres a second each second.</summary>
    public float RollingDrag { get; set; } = 0.5f;

    /// <summary>Leaves the object's rotation to others.</summary>
    public bool KeepsRotation { get; set; }

    protected override void OnEnabled() => World.Get<BodySet>().Add(this);
    protected override void OnDisabled() => World.Get<BodySet>().Remove(this);
}
