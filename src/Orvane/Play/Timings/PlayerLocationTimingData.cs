using System.Numerics;
using System.Text.Json;

namespace Orvane;

public abstract class PlayerLocationTimingData(JsonElement json, string playerId) : PlayerTimingData(json, playerId)
{
    public enum TYPES { INVALID, MOVE, WAIT }

    public abstract TYPES Type { get; }
}

public sealed class PlayerMoveTimingData(JsonElement json, string playerId) : PlayerLocationTimingData(json, playerId)
{
    public override TYPES Type => TYPES.MOVE;

    /// <summary>Metres a second.</summary>
    public float Speed { get; } = json.Number("speed");
    public Vector3 FromLocation { get; set; } = json.Point("fromLocation");
    public Vector3 ToLocation { get; set; } = json.Point("toLocation");

    /// <summary>Bends the path towards itself.</summary>
    public Vector3? Control { get; set; } = json.OptionalPoint("control");
}

public sealed class PlayerWaitTimingData(JsonElement json, string playerId) : PlayerLocationTimingData(json, playerId)
{
    public override TYPES Type => TYPES.WAIT;
    public Vector3 Location { get; set; } = json.Point("location");
}
