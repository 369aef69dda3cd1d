using System.Numerics;
using System.Text.Json;

namespace Orvane;

public abstract class PlayerActionTimingData(JsonElement json, string playerId) : PlayerTimingData(json, playerId)
{
    public enum TYPES { INVALID, PASS, RECEIVE_PASS, DRIBBLE, SCREEN, SHOOT }

    public abstract TYPES Type { get; }
    public Vector3? Location { get; set; } = json.OptionalPoint("location");
}

public abstract class PlayerPassBaseTimingData : PlayerActionTimingData
{
    protected PlayerPassBaseTimingData(JsonElement json, string playerId) : base(json, playerId)
    {
        Vector3 location = json.Point("location");
        ReceiverLocation = json.OptionalPoint("receiverLocation") ?? location;
        PasserLocation = json.OptionalPoint("passerLocation") ?? location;
        PassType = PassTypes.FromDocument(json.Text("passType"));
    }

    public Vector3 ReceiverLocation { get; set; }
    public Vector3 PasserLocation { get; set; }
    public PASS_TYPES PassType { get; set; }
}

public sealed class PlayerPassTimingData(JsonElement json, string playerId) : PlayerPassBaseTimingData(json, playerId)
{
    public override TYPES Type => TYPES.PASS;
}

public sealed class PlayerReceiveTimingData(JsonElement json, string playerId) : PlayerPassBaseTimingData(json, playerId)
{
    public override TYPES Type => TYPES.RECEIVE_PASS;
}

public sealed class PlayerDribbleTimingData(JsonElement json, string playerId) : PlayerActionTimingData(json, playerId)
{
    public override TYPES Type => TYPES.DRIBBLE;
}

public sealed class PlayerScreenTimingData(JsonElement json, string playerId) : PlayerActionTimingData(json, playerId)
{
    public override TYPES Type => TYPES.SCREEN;
}

public sealed class PlayerShootTimingData(JsonElement json, string playerId) : PlayerActionTimingData(json, playerId)
{
    public override TYPES Type => TYPES.SHOOT;
    public string GoalId { get; } = json.Text("goalId") is { Length: > 0 } id ? id : "goal0";
}
