using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>How a player's body is on the field at one moment.</summary>
/// <param name="Heading">In degrees, without end: a player who has turned round twice has 720 more.</param>
/// <param name="Velocity">In metres a second.</param>
/// <param name="Lean">Degrees, towards the direction of the vector.</param>
public readonly record struct Posture(Vector3 Place, float Heading, Vector3 Velocity, Vector3 Lean)
{
    /// <summary>Metres covered since the start.</summary>
    public float Way { get; init; }

    /// <summary>Where the eyes look on the field; the shorter the less the head turns there.</summary>
    public Vector3 Gaze { get; init; }

    /// <summary>How firmly the left hand (x) and the right one (y) are at the ball, from 0 to 1, and how much they dribble it (z).</summary>
    public Vector3 Hands { get; init; }

    /// <summary>How far they keep it on the left side (x) or on the right one (y).</summary>
    public Vector3 Shields { get; init; }

    public Vector3 Chest => Place + Vector3.UnitY * AthleteMeasures.ChestHeight;

    public Quaternion Turn { get; } = Angles.FromEuler(0, Heading, 0);

    /// <summary>From the field's directions to the body's own.</summary>
    public Vector3 ToBody(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Turn));

    /// <summary>From a place that the body knows, such as where its hand is, to the same place on the field.</summary>
    public Vector3 ToField(Vector3 place) => Place + Vector3.Transform(place, Turn);
}
