namespace Orvane;

/// <summary>The timings of all players in one option.</summary>
public sealed class PlayerTimingContainer
{
    /// <summary>In the document's order.</summary>
    public List<string> PlayerIds { get; } = [];
}

/// <summary>The timings of one player that apply at one time.</summary>
public sealed record PlayerTimingSet(
    PlayerActionTimingData? PlayerActionTiming, PlayerFacingTimingData? PlayerFacingTiming, PlayerLocationTimingData? PlayerLocationTiming);
