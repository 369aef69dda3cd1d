/*
 * Describes the ball at one moment as carried, free, or travelling with a pass or shot, which are
 * split into start, flight and end. Several kinds can be built either from a play's timing or from
 * loose values; both ways end in the BaseInstantData constructor, which sets PercentDone. Passes
 * and shot flights then use that fraction to place Location on their path. The flight instants
 * also feed the flight shapes, which release the ball at FromLocation unless given another point.
 */
using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>What the ball does at one moment.</summary>
public abstract class BallInstantData : BaseInstantData
{
    /// <summary>
    /// PercentDone is already set when a derived constructor's body runs, which the Location
    /// calculations below rely on.
    /// </summary>
    protected BallInstantData(BallTimingData timing, float t) : base(timing, t) { }
    protected BallInstantData(float start, float duration, float t) : base(start, duration, t) { }
}

public sealed class BallCarrierInstantData : BallInstantData
{
    public BallCarrierInstantData(BallCarrierTimingData timing, float t) : base(timing, t) => CarrierId = timing.PlayerId;
    public BallCarrierInstantData(string carrierId, float start, float duration, float t) : base(start, duration, t) => CarrierId = carrierId;

    public string CarrierId { get; }
}

/// <summary>Nobody has the ball: it rolls, or lies where it fell.</summary>
public sealed class BallFreeInstantData(float start) : BallInstantData(start, Unbounded, start);

public abstract class BallTravelsInstantData : BallInstantData
{
    protected BallTravelsInstantData(BallTravelsTimingData timing, float t) : base(timing, t) =>
        (FromLocation, ToLocation) = (timing.FromLocation, timing.ToLocation);

    protected BallTravelsInstantData(Vector3 from, Vector3 to, float start, float duration, float t) : base(start, duration, t) =>
        (FromLocation, ToLocation) = (from, to);

    /// <summary>On the ground below the ball; stays zero where a shot begins and ends.</summary>
    public Vector3 Location { get; protected init; }
    /// <summary>
    /// Can be changed later, but Location is not recomputed, and IsSameAs then compares the new
    /// value.
    /// </summary>
    public Vector3 FromLocation { get; set; }
    public Vector3 ToLocation { get; set; }

    /// <summary>
    /// The base call comes first: it is false for null or another exact type, so the cast is
    /// reached only when it holds. ToLocation is not compared, so a pass whose target moves still
    /// counts as the same one, while one begun elsewhere does not.
    /// </summary>
    public override bool IsSameAs(BaseInstantData? other) =>
        base.IsSameAs(other) && ((BallTravelsInstantData)other!).FromLocation.IsNear(FromLocation);
}

public abstract class BallPassInstantData : BallTravelsInstantData
{
    protected BallPassInstantData(BallPassTimingData timing, float t) : base(timing, t)
    {
        (FromPathElementId, ToPathElementId) = (timing.FromPathElementId, timing.ToPathElementId);
        (FromPlayerId, ToPlayerId, PassType, Control) = (timing.FromPlayerId, timing.ToPlayerId, timing.PassType, timing.Control);
        // Control must be assigned before this line. The place is worked out once, so a later
        // UpdatePercentDone leaves it where it is.
        Location = PlayPath.At(FromLocation, ToLocation, Control, PercentDone);
    }

    protected BallPassInstantData(
        Vector3 from, Vector3 to, Vector3? control, PASS_TYPES type, string fromPlayerId, string toPlayerId, float start, float duration, float t)
        : base(from, to, start, duration, t)
    {
        (FromPlayerId, ToPlayerId, PassType, Control) = (fromPlayerId, toPlayerId, type, control);
        Location = PlayPath.At(from, to, control, PercentDone);
    }

    /// <summary>
    /// Only the timing constructor sets the two path element ids; a pass built from loose values
    /// keeps the initial ones.
    /// </summary>
    public string FromPathElementId { get; } = "";
    public string ToPathElementId { get; } = "";
    public string FromPlayerId { get; }
    public string ToPlayerId { get; private set; }
    public PASS_TYPES PassType { get; }
    public Vector3? Control { get; }

    /// <summary>The same pass for another receiver.</summary>
    public BallPassInstantData MeantFor(string playerId)
    {
        // The receiver is changed on the clone, because an instant that stands in the state is
        // only read.
        BallPassInstantData copy = this.Clone();
        copy.ToPlayerId = playerId;
        return copy;
    }
}

/// <summary>The throw has begun and the ball is still in the hand.</summary>
public sealed class BallPassStartInstantData : BallPassInstantData
{
    /// <summary>
    /// A play's timing gives the length here, whereas a user's pass has to divide its whole motion
    /// by the fill ratio, as 0.54 / 1.8 = 0.3 seconds for a chest pass, to end where the ball
    /// leaves the hand.
    /// </summary>
    public BallPassStartInstantData(BallPassStartTimingData timing, float t) : base(timing, t) { }

    /// <summary>For the pass that a practising user makes.</summary>
    public BallPassStartInstantData(PlayerPassInstantData pass, string fromPlayerId, string toPlayerId, float t)
        : base(pass.PasserLocation, pass.ReceiverLocation, pass.PasserLocation, pass.PassType, fromPlayerId, toPlayerId,
            pass.StartTime, pass.Duration / pass.Animation.FillRatio, t)
    { }
}

public sealed class BallPassFlightInstantData : BallPassInstantData
{
    public BallPassFlightInstantData(BallPassFlightTimingData timing, float t) : base(timing, t) =>
        (ExtremeHeight, ExtremePercent) = (timing.ExtremeHeight, timing.ExtremePercent);

    public BallPassFlightInstantData(
        Vector3 from, Vector3 to, Vector3? control, float extremeHeight, float extremePercent, PASS_TYPES type,
        string fromPlayerId, string toPlayerId, float start, float duration, float t)
        : base(from, to, control, type, fromPlayerId, toPlayerId, start, duration, t) =>
        (ExtremeHeight, ExtremePercent) = (extremeHeight, extremePercent);

    /// <summary>Metres above the ground at the highest point.</summary>
    public float ExtremeHeight { get; }

    /// <summary>The fraction of the flight after which it is reached.</summary>
    public float ExtremePercent { get; }
}

public sealed class BallPassEndInstantData(BallPassEndTimingData timing, float t) : BallPassInstantData(timing, t);

public sealed class BallShootStartInstantData : BallTravelsInstantData
{
    public BallShootStartInstantData(BallShootStartTimingData timing, float t) : base(timing, t) => CarrierId = timing.PlayerId;

    public BallShootStartInstantData(string shooterId, Vector3 from, Vector3 to, float start, float duration, float t)
        : base(from, to, start, duration, t) => CarrierId = shooterId;

    public string CarrierId { get; }
}

/// <summary>
/// TimeBasedShoot starts from FromLocation by default, but uses ToLocation only to find the nearest
/// goal, so the shot is aimed at that goal even when ToLocation lies beside it.
/// </summary>
public sealed class BallShootFlightInstantData : BallTravelsInstantData
{
    public BallShootFlightInstantData(BallShootFlightTimingData timing, float t) : base(timing, t)
    {
        (PathElementId, CarrierId) = (timing.PathElementId, timing.PlayerId);
        // The control point serves only this calculation and is not kept, unlike that of a pass.
        Location = PlayPath.At(FromLocation, ToLocation, timing.Control, PercentDone);
    }

    public BallShootFlightInstantData(string shooterId, Vector3 from, Vector3 to, Vector3? control, float start, float duration, float t)
        : base(from, to, start, duration, t)
    {
        CarrierId = shooterId;
        Location = PlayPath.At(from, to, control, PercentDone);
    }

    public string PathElementId { get; } = "";
    /// <summary>
    /// Names the shooter, although the ball has left the hand by now.
    /// </summary>
    public string CarrierId { get; }
}

public sealed class BallShootEndInstantData : BallTravelsInstantData
{
    public BallShootEndInstantData(BallShootEndTimingData timing, float t) : base(timing, t) { }
    public BallShootEndInstantData(Vector3 from, Vector3 to, float start, float duration, float t) : base(from, to, start, duration, t) { }
}
