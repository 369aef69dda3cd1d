namespace Orvane;

/// <summary>One player's way through an option.</summary>
public sealed class InstantTimeline(float endTime)
{
    public List<PlayerLocationTimingData> locations { get; } = [];
    public List<PlayerFacingTimingData> facings { get; } = [];

    /// <summary>Copies that never overlap.</summary>
    public List<PlayerActionTimingData> actions { get; } = [];
    public float endTime { get; } = endTime;
}
