/*
 * Describes what a player does in a play, read from JSON, and turns it into a snapshot for a given
 * time. PlayerTimingFactory picks the subclass by the entry's type, and
 * GetPlayerActionInstantAtTime then wraps the timing and the time in the matching instant object.
 * The caller also hands in where the player is at that moment: a dribble takes the speed from it
 * and a shot the place, while the other actions ignore it. Mirror changes the stored places
 * themselves, so later snapshots show the turned play.
 */
using System.Numerics;
using System.Text.Json;

namespace Orvane;

public abstract class PlayerActionTimingData(JsonElement json, string playerId) : PlayerTimingData(json, playerId)
{
    /// <summary>
    /// INVALID comes first and so is the enum's default value; no class here returns it, and the
    /// factory sends it to its fallback arm.
    /// </summary>
    public enum TYPES { INVALID, PASS, RECEIVE_PASS, DRIBBLE, SCREEN, SHOOT }

    public abstract TYPES Type { get; }
    public Vector3? Location { get; private set; } = json.OptionalPoint("location");

    /// <param name="location">Where the player is at that time; the motion can depend on it.</param>
    public abstract PlayerActionInstantData GetPlayerActionInstantAtTime(float time, PlayerLocationInstantData? location);

    public override void Mirror(float axis) => Location = Location.Mirrored(axis);
}

public abstract class PlayerPassBaseTimingData : PlayerActionTimingData
{
    protected PlayerPassBaseTimingData(JsonElement json, string playerId) : base(json, playerId)
    {
        Vector3 location = json.Point("location");
        // The entry's own location stands in for whichever end of the pass is left out, so both
        // ends have a value after construction.
        ReceiverLocation = json.OptionalPoint("receiverLocation") ?? location;
        PasserLocation = json.OptionalPoint("passerLocation") ?? location;
        PassType = PassTypes.FromDocument(json.Text("passType"));
    }

    public Vector3 ReceiverLocation { get; private set; }
    public Vector3 PasserLocation { get; private set; }
    public PASS_TYPES PassType { get; private set; }

    public override void Mirror(float axis)
    {
        // The base call turns Location, and the next line the two ends and the throw. The throw
        // has to change as well: a backhand becomes a forehand, while a bounce stays a bounce.
        base.Mirror(axis);
        (ReceiverLocation, PasserLocation, PassType) = (ReceiverLocation.Mirrored(axis), PasserLocation.Mirrored(axis), PassType.Mirrored());
    }
}

public sealed class PlayerPassTimingData(JsonElement json, string playerId) : PlayerPassBaseTimingData(json, playerId)
{
    public override TYPES Type => TYPES.PASS;

    public override PlayerActionInstantData GetPlayerActionInstantAtTime(float time, PlayerLocationInstantData? location) =>
        new PlayerPassInstantData(this, time);
}

public sealed class PlayerReceiveTimingData(JsonElement json, string playerId) : PlayerPassBaseTimingData(json, playerId)
{
    public override TYPES Type => TYPES.RECEIVE_PASS;

    public override PlayerActionInstantData GetPlayerActionInstantAtTime(float time, PlayerLocationInstantData? location) =>
        new PlayerReceiveInstantData(this, time);
}

public sealed class PlayerDribbleTimingData(JsonElement json, string playerId) : PlayerActionTimingData(json, playerId)
{
    public override TYPES Type => TYPES.DRIBBLE;

    /// <summary>
    /// A player whose place is unknown dribbles with speed 0.
    /// </summary>
    public override PlayerActionInstantData GetPlayerActionInstantAtTime(float time, PlayerLocationInstantData? location) =>
        new PlayerDribbleInstantData(this, time, location?.Speed ?? 0);
}

public sealed class PlayerScreenTimingData(JsonElement json, string playerId) : PlayerActionTimingData(json, playerId)
{
    public override TYPES Type => TYPES.SCREEN;

    public override PlayerActionInstantData GetPlayerActionInstantAtTime(float time, PlayerLocationInstantData? location) =>
        new PlayerScreenInstantData(this, time);
}

public sealed class PlayerShootTimingData(JsonElement json, string playerId) : PlayerActionTimingData(json, playerId)
{
    public override TYPES Type => TYPES.SHOOT;
    public string GoalId { get; } = json.Text("goalId") is { Length: > 0 } id ? id : Goals.TargetOfOffense;

    /// <summary>
    /// The place is the first one to be had: where the player is now, then the location written in
    /// the entry, then that of the goal.
    /// </summary>
    public override PlayerActionInstantData GetPlayerActionInstantAtTime(float time, PlayerLocationInstantData? location) =>
        new PlayerShootInstantData(this, time, location?.Location ?? Location ?? Goals.LocationOf(GoalId));
}
