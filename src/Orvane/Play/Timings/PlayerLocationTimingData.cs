/*
 * Tells where a player is at a given time, either on the way between two points or standing at
 * one. A move turns the time into a fraction of its way and finds the point there, along a
 * straight line or a curve; a wait gives the same point for any time. The curve is built on first
 * use and kept, so it must be dropped whenever the points change.
 */
using System.Numerics;
using System.Text.Json;
using Engine;

namespace Orvane;

public abstract class PlayerLocationTimingData(JsonElement json, string playerId) : PlayerTimingData(json, playerId)
{
    public enum TYPES { INVALID, MOVE, WAIT }

    public abstract TYPES Type { get; }

    /// <summary>Where the player is when the timing begins.</summary>
    public abstract Vector3 GetMoveLocation();

    public abstract PlayerLocationInstantData GetPlayerLocationInstantAtTime(float time);
}

public sealed class PlayerMoveTimingData(JsonElement json, string playerId) : PlayerLocationTimingData(json, playerId)
{
    /// <summary>A bent way, measured once for all moments of the move.</summary>
    ParameterizedBezier? bend;

    public override TYPES Type => TYPES.MOVE;

    /// <summary>Metres a second.</summary>
    public float Speed { get; } = json.Number("speed");
    public Vector3 FromLocation { get; private set; } = json.Point("fromLocation");
    public Vector3 ToLocation { get; private set; } = json.Point("toLocation");

    /// <summary>Bends the path towards itself.</summary>
    public Vector3? Control { get; private set; } = json.OptionalPoint("control");

    public override Vector3 GetMoveLocation() => FromLocation;

    public override PlayerLocationInstantData GetPlayerLocationInstantAtTime(float time)
    {
        float percent = ComputePercentDone(time);
        // The heading comes from a second point slightly further on, which makes it follow a bend.
        // On a straight way of 8 metres, a quarter done, the two points lie 2 and 2.008 metres
        // from the start.
        Vector3 here = PlaceAfter(percent), next = PlaceAfter(percent + 0.001f);
        return new PlayerMoveInstantData(this, here, AngleUtils.GetAngle(here, next), time);
    }

    public override void Mirror(float axis)
    {
        (FromLocation, ToLocation, Control) = (FromLocation.Mirrored(axis), ToLocation.Mirrored(axis), Control.Mirrored(axis));
        // The kept curve was built from the old points; without this, a bent move that had already
        // been asked for its place would stay on the unturned way.
        bend = null;
    }

    Vector3 PlaceAfter(float percent)
    {
        // Without a control point the way is straight, and PlayPath holds fractions below 0 or
        // above 1 at the ends.
        if (Control is not { } control) return PlayPath.At(FromLocation, ToLocation, null, percent);
        bend ??= new ParameterizedBezier(FromLocation, ToLocation, control, ParameterizedBezier.FewPoints);
        return bend.LinearizedQuadraticBezierCurve(percent);
    }
}

public sealed class PlayerWaitTimingData(JsonElement json, string playerId) : PlayerLocationTimingData(json, playerId)
{
    public override TYPES Type => TYPES.WAIT;
    public Vector3 Location { get; private set; } = json.Point("location");

    public override Vector3 GetMoveLocation() => Location;

    public override PlayerLocationInstantData GetPlayerLocationInstantAtTime(float time) => new(this, Location, 0, time);

    public override void Mirror(float axis) => Location = Location.Mirrored(axis);
}
