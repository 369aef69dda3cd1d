using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>What balls, looks and speech bubbles need to know of a player whom they find on the field.</summary>
public interface IPlayerFigure
{
    string ID { get; }

    /// <summary>Where the player stands, and which way the feet point.</summary>
    Transform Transform { get; }
    PlayerTransforms ReferenceTransforms { get; }

    /// <summary>In metres.</summary>
    float GetHeight();

    /// <summary>Another one when the player has another body or does something else: what was worked out for the last one counts no more.</summary>
    object Body => this;

    /// <summary>How the player is on the field at any moment of the play.</summary>
    Posture At(float time) => new(Transform.Position, Transform.Euler.Y, Vector3.Zero, Vector3.Zero);

    /// <summary>Where a point of the body is at any moment of the play.</summary>
    Vector3 PlaceOf(Transform point, float time) => point.Position;
}
