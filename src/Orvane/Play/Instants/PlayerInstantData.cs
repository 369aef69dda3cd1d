using System.Numerics;

namespace Orvane;

/// <summary>One player at one moment: what they do, which way they face and where they are.</summary>
public sealed class PlayerInstantData(
    PlayerActionInstantData? action, PlayerFacingInstantData? facing, PlayerLocationInstantData? location, string playerId)
{
    /// <summary>Null when the player does nothing but stand or run.</summary>
    public PlayerActionInstantData? ActionInstant { get; set; } = action;

    /// <summary>Null only for a practising user's player, who faces where the user looks, throws or runs.</summary>
    public PlayerFacingInstantData? FacingInstant { get; set; } = facing ?? new PlayerFaceBallInstantData(playerId, 0);
    public PlayerLocationInstantData LocationInstant { get; set; } = location ?? new PlayerLocationInstantData(playerId, Vector3.Zero, 0, 0, 0, 0);
    public string PlayerId { get; set; } = playerId;

    public PlayerInstantData Clone() =>
        new(ActionInstant?.Clone(), null, LocationInstant.Clone(), PlayerId) { FacingInstant = FacingInstant?.Clone() };

    public override string ToString() => $"{PlayerId}: {LocationInstant}, {ActionInstant?.GetType().Name}";

    /// <summary>How the practising user's copy of a player begins.</summary>
    public static PlayerInstantData CreateFirstControlledInstant(PlayerInstantData ghostInstant, bool isCarrier) => new(
        isCarrier ? new PlayerHoldBallInstantData(ghostInstant.PlayerId, ghostInstant.LocationInstant.StartTime) : null,
        ghostInstant.FacingInstant?.Clone(),
        ghostInstant.LocationInstant.Clone(),
        PlayerIdUtils.ChangeIdToType(ghostInstant.PlayerId, PlayerIdType.CONTROLLED));
}
