using System.Numerics;
using System.Text.Json;

namespace Orvane;

/// <summary>A player looks from one spot towards somebody or towards a goal.</summary>
public sealed class LookTimingData(JsonElement json) : HasTimeAndDuration(json.Number("t"), json.Number("duration"))
{
    public string FromPathElementId { get; } = json.Text("fromPathElementId");
    public string FromPlayer { get; } = json.PlayerId("fromPlayer");

    /// <summary>A player's id, or a text with "goal" in it.</summary>
    public string ToId { get; } = json.PlayerId("toId");
    public Vector3 FromLocation { get; private set; } = json.Point("fromLocation");
    public Vector3 ToLocation { get; private set; } = json.Point("toLocation");

    /// <summary>Turns the look round the line with this x.</summary>
    public void Mirror(float axis) => (FromLocation, ToLocation) = (FromLocation.Mirrored(axis), ToLocation.Mirrored(axis));
}
