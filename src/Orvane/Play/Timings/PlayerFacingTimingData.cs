/*
 * Describes which way a player faces during a stretch of a play and makes the snapshot for a given
 * time. Only the fixed direction works out a heading here, from its two angles and the share of
 * the duration that has passed; the other kinds hand themselves and the time to an instant object
 * without computing an angle. Mirror is overridden just where a timing stores angles or a point.
 * The rest inherit the empty one from PlayerTimingData, because they hold nothing that has a side.
 */
using System.Numerics;
using System.Text.Json;
using Engine;

namespace Orvane;

public abstract class PlayerFacingTimingData(JsonElement json, string playerId) : PlayerTimingData(json, playerId)
{
    /// <summary>
    /// Each value but INVALID has one class below and one arm in PlayerTimingFactory, so a new kind
    /// needs all three.
    /// </summary>
    public enum TYPES { INVALID, MOVE_DIRECTION, FIXED, AT_LOCATION, AT_BALL, AT_GOAL, SPLIT_BALL_AND_GOAL, AUTO_DEFENSE }

    public abstract TYPES Type { get; }
    public abstract PlayerFacingInstantData GetPlayerFacingInstantAtTime(float time);
}

public sealed class PlayerFaceMoveDirectionTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.MOVE_DIRECTION;
    public override PlayerFacingInstantData GetPlayerFacingInstantAtTime(float time) => new PlayerFaceMoveDirectionInstantData(this, time);
}

public sealed class PlayerFaceBallTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.AT_BALL;
    public override PlayerFacingInstantData GetPlayerFacingInstantAtTime(float time) => new PlayerFaceBallInstantData(this, time);
}

/// <summary>The program works out where a defender looks, from the ball, the goal and the opponents near by.</summary>
public sealed class PlayerFaceAutoDefenseTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.AUTO_DEFENSE;
    public override PlayerFacingInstantData GetPlayerFacingInstantAtTime(float time) => new PlayerFaceAutoDefenseInstantData(this, time);
}

/// <summary>Turns evenly from one heading to another, the short way.</summary>
public sealed class PlayerFaceFixedDirectionTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.FIXED;
    /// <summary>
    /// The sum is not brought back below 360: 0 in the document becomes 180, and 270 becomes 450.
    /// </summary>
    public float FromAngle { get; private set; } = DeserializeAngleForApp(json.Number("fromAngle", 0));
    public float ToAngle { get; private set; } = DeserializeAngleForApp(json.Number("toAngle", 0));

    /// <summary>Drawings count from the other end of the field.</summary>
    public static float DeserializeAngleForApp(float angle) => angle + 180;

    /// <summary>
    /// Halfway through a turn from 210 to 250 the heading is 230.
    /// </summary>
    public override PlayerFacingInstantData GetPlayerFacingInstantAtTime(float time) =>
        new PlayerFaceFixedDirectionInstantData(this, Angles.Blend(FromAngle, ToAngle, ComputePercentDone(time)), time);

    /// <summary>
    /// Changing the sign is enough although 180 was added, since headings 360 apart are the same.
    /// For example, 30 in the document is 210 here and turns into -210, the same heading as 150,
    /// which is what -30 in the document gives.
    /// </summary>
    public override void Mirror(float axis) => (FromAngle, ToAngle) = (-FromAngle, -ToAngle);
}

public sealed class PlayerFaceLocationTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.AT_LOCATION;
    public Vector3 Location { get; private set; } = json.Point("location");

    public override PlayerFacingInstantData GetPlayerFacingInstantAtTime(float time) => new PlayerFaceLocationInstantData(this, time);
    public override void Mirror(float axis) => Location = Location.Mirrored(axis);
}

public sealed class PlayerFaceGoalTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.AT_GOAL;
    /// <summary>
    /// Just the id is kept, not the goal's position, so Mirror has nothing to turn.
    /// </summary>
    public string GoalId { get; } = json.Text("goal");

    public override PlayerFacingInstantData GetPlayerFacingInstantAtTime(float time) => new PlayerFaceGoalInstantData(this, time);
}

public sealed class PlayerFaceBallAndGoalTimingData(JsonElement json, string playerId) : PlayerFacingTimingData(json, playerId)
{
    public override TYPES Type => TYPES.SPLIT_BALL_AND_GOAL;
    public string GoalId { get; } = json.Text("goal");

    public override PlayerFacingInstantData GetPlayerFacingInstantAtTime(float time) => new PlayerFaceBallAndGoalInstantData(this, time);
}
