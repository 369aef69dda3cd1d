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
}
