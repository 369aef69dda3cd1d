using System.Numerics;
using System.Text.Json;

namespace Orvane;

public abstract class PlayerFacingTimingData(JsonElement json, string playerId) : PlayerTimingData(json, playerId)
{
    public enum TYPES { INVALID, MOVE_DIRECTION, FIXED, AT_LOCATION, AT_BALL, AT_GOAL, SPLIT_BALL_AND_GOAL, AUTO_DEFENSE }

    public abstract TYPES Type { get; }
}

public sealed class PlayerFaceMoveDirectionTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.MOVE_DIRECTION;
}

public sealed class PlayerFaceBallTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.AT_BALL;
}

/// <summary>The program works out where a defender looks, from the ball, the goal and the opponents near by.</summary>
public sealed class PlayerFaceAutoDefenseTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.AUTO_DEFENSE;
}

/// <summary>Turns evenly from one heading to another, the short way.</summary>
public sealed class PlayerFaceFixedDirectionTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.FIXED;
    public float FromAngle { get; set; } = DeserializeAngleForApp(json.Number("fromAngle", 0));
    public float ToAngle { get; set; } = DeserializeAngleForApp(json.Number("toAngle", 0));

    /// <summary>Drawings count from the other end of the field.</summary>
    public static float DeserializeAngleForApp(float angle) => angle + 180;
}

public sealed class PlayerFaceLocationTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.AT_LOCATION;
    public Vector3 Location { get; set; } = json.Point("location");
}

public sealed class PlayerFaceGoalTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.AT_GOAL;
    public string GoalId { get; } = json.Text("goal");
}

public sealed class PlayerFaceBallAndGoalTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.SPLIT_BALL_AND_GOAL;
    public string GoalId { get; } = json.Text("goal");
}
