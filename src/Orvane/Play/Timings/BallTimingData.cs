/*
 * Describes the stretches of the ball's way through an option, each read from its own JSON entry:
 * carried, or passed or shot in a start, a flight and an end. BallTimingFactory picks the class by
 * the entry's type, and BallTimingContainer finds the timing that applies at a moment. That timing
 * then makes the matching instant from itself and the time. The abstract classes in between hold
 * what their kinds share, namely the path and, for passes, the players and the pass type.
 * Mirroring changes a timing in place.
 */
using System.Numerics;
using System.Text.Json;

namespace Orvane;

/// <summary>What the ball or disc does during a stretch of an option.</summary>
public abstract class BallTimingData(JsonElement json) : HasTimeAndDuration(json.Number("t"), json.Number("duration"))
{
    /// <summary>
    /// BallTimingFactory switches on these and makes a carrier timing in its default case, so a new
    /// member without a case there would be read as a carrier.
    /// </summary>
    public enum TYPES { CARRIER, PASS_START, PASS_FLIGHT, PASS_END, SHOOT_START, SHOOT_FLIGHT, SHOOT_END }

    public abstract TYPES Type { get; }
    public abstract BallInstantData GetBallInstantAtTime(float time);

    /// <summary>Turns the timing round the line with this x.</summary>
    public virtual void Mirror(float axis) { }
}

/// <summary>
/// The ball has no place of its own here, only the id of whoever has it, so the empty Mirror of the
/// base is enough.
/// </summary>
public sealed class BallCarrierTimingData(JsonElement json) : BallTimingData(json)
{
    public override TYPES Type => TYPES.CARRIER;
    public string PlayerId { get; } = json.PlayerId("playerId");

    public override BallInstantData GetBallInstantAtTime(float time) => new BallCarrierInstantData(this, time);
}

public abstract class BallTravelsTimingData(JsonElement json) : BallTimingData(json)
{
    public Vector3 FromLocation { get; private set; } = json.Point("fromLocation");
    public Vector3 ToLocation { get; private set; } = json.Point("toLocation");

    /// <summary>Bends the path towards itself.</summary>
    public Vector3? Control { get; private set; } = json.OptionalPoint("control");

    /// <summary>
    /// All three points have to turn together, or the path would no longer have its shape.
    /// </summary>
    public override void Mirror(float axis) =>
        (FromLocation, ToLocation, Control) = (FromLocation.Mirrored(axis), ToLocation.Mirrored(axis), Control.Mirrored(axis));
}

public abstract class BallPassTimingData(JsonElement json) : BallTravelsTimingData(json)
{
    public string FromPathElementId { get; } = json.Text("fromPathElementId");
    public string ToPathElementId { get; } = json.Text("toPathElementId");
    public string FromPlayerId { get; } = json.PlayerId("fromPlayerId");
    public string ToPlayerId { get; } = json.PlayerId("toPlayerId");
    public PASS_TYPES PassType { get; private set; } = JSONPassTypeToPASS_TYPES(json.Text("passType"));

    /// <summary>
    /// A pass has a side as well as a path, so its type is mirrored too. Without the base call the
    /// points would stay where they were.
    /// </summary>
    public override void Mirror(float axis)
    {
        base.Mirror(axis);
        PassType = PassType.Mirrored();
    }

    /// <summary>
    /// An unknown text gives NONE and a warning instead of an exception, which would make
    /// BallTimingContainer stop reading at this entry and lose the ones after it.
    /// </summary>
    public static PASS_TYPES JSONPassTypeToPASS_TYPES(string text)
    {
        PASS_TYPES type = PassTypes.FromDocument(text);
        if (type == PASS_TYPES.NONE) Logger.Warn("Invalid passType coming from appConfig, {0}", text);
        return type;
    }
}

/// <summary>The ball is still in the thrower's hand.</summary>
public sealed class BallPassStartTimingData(JsonElement json) : BallPassTimingData(json)
{
    public override TYPES Type => TYPES.PASS_START;

    /// <summary>
    /// This is no carrier timing, so GetCarriersAtTime already names nobody, while
    /// GetMostRecentCarrier still gives whoever carried the ball last.
    /// </summary>
    public override BallInstantData GetBallInstantAtTime(float time) => new BallPassStartInstantData(this, time);
}

/// <summary>
/// Facings also looks up the latest flight to a player, to keep a receiver looking where the ball
/// came from.
/// </summary>
public sealed class BallPassFlightTimingData(JsonElement json) : BallPassTimingData(json)
{
    public override TYPES Type => TYPES.PASS_FLIGHT;

    /// <summary>Metres above the ground at the highest point.</summary>
    public float ExtremeHeight { get; } = json.Object("extreme").Number("height");

    /// <summary>The fraction of the flight after which it is reached.</summary>
    public float ExtremePercent { get; } = json.Object("extreme").Number("percent");

    public override BallInstantData GetBallInstantAtTime(float time) => new BallPassFlightInstantData(this, time);
}

public sealed class BallPassEndTimingData(JsonElement json) : BallPassTimingData(json)
{
    public override TYPES Type => TYPES.PASS_END;

    public override BallInstantData GetBallInstantAtTime(float time) => new BallPassEndInstantData(this, time);
}

/// <summary>
/// A shot names its shooter but no receiver and has no pass type, so the mirroring of the path is
/// all it needs.
/// </summary>
public sealed class BallShootStartTimingData(JsonElement json) : BallTravelsTimingData(json)
{
    public override TYPES Type => TYPES.SHOOT_START;
    public string PathElementId { get; } = json.Text("pathElementId");
    public string PlayerId { get; } = json.PlayerId("playerId");

    public override BallInstantData GetBallInstantAtTime(float time) => new BallShootStartInstantData(this, time);
}

public sealed class BallShootFlightTimingData(JsonElement json) : BallTravelsTimingData(json)
{
    public override TYPES Type => TYPES.SHOOT_FLIGHT;
    public string PathElementId { get; } = json.Text("pathElementId");
    public string PlayerId { get; } = json.PlayerId("playerId");

    public override BallInstantData GetBallInstantAtTime(float time) => new BallShootFlightInstantData(this, time);
}

/// <summary>
/// Unlike the start and the flight of a shot, its end carries no player id.
/// </summary>
public sealed class BallShootEndTimingData(JsonElement json) : BallTravelsTimingData(json)
{
    public override TYPES Type => TYPES.SHOOT_END;
    public string PathElementId { get; } = json.Text("pathElementId");

    public override BallInstantData GetBallInstantAtTime(float time) => new BallShootEndInstantData(this, time);
}
