using System.Text.Json;

namespace Orvane;

/// <summary>What one player does during a stretch of an option: where they are, what they do, or which way they face.</summary>
public abstract class PlayerTimingData(JsonElement json, string playerId) : HasTimeAndDuration(json.Number("t"), json.Number("duration"))
{
    public string PlayerId { get; } = playerId;

    /// <summary>Turns the timing round the line with this x.</summary>
    public virtual void Mirror(float axis) { }
}
