using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>The way of a shot to the goal that it is aimed at.</summary>
public abstract class TimeBasedShoot
{
    const float SoccerHeight = 1.3f;

    readonly float arcHeight;

    /// <param name="aside">How far beside the goal's middle it arrives.</param>
    protected TimeBasedShoot(BallShootFlightInstantData flight, Vector3 release, Vector3 aside = default)
    {
        startFlightPosition = release;
        endFlightPosition = TargetOf(flight.ToLocation) + aside;
        float steepness = Vector3.Distance(startFlightPosition, endFlightPosition) / 7 + 1;
        arcHeight = steepness * Blend.Lerp(startFlightPosition.Y, endFlightPosition.Y, 0.65f);
    }

    public Vector3 startFlightPosition { get; }
    public Vector3 endFlightPosition { get; }

    /// <summary>Where in the nearest goal a shot arrives.</summary>
    public static Vector3 TargetOf(Vector3 location) =>
        Goals.ClosestTo(location) + Vector3.UnitY * (Configurator.Sport == SPORTS.SOCCER ? SoccerHeight : 0);

    public Vector3 GetFrom() => startFlightPosition.Flat();
    public Vector3 GetTo() => endFlightPosition.Flat();
    public Vector3 GetControl() => ((startFlightPosition + endFlightPosition) / 2).Flat();

    /// <summary>Where the ball is after a fraction of the flight. Past its end it goes on falling below the goal.</summary>
    public Vector3 GetBallPositionFromPercent(float percent) => Blend.Lerp(startFlightPosition, endFlightPosition, percent) with
    {
        Y = ParameterizedBezier.QuadraticBezierCurve(startFlightPosition.Y, endFlightPosition.Y, arcHeight, percent),
    };
}

public sealed class TimeBasedBasketballShoot(BallShootFlightInstantData flight, Vector3 release) : TimeBasedShoot(flight, release)
{
    public TimeBasedBasketballShoot(BallShootFlightInstantData flight) : this(flight, flight.FromLocation) { }
}

/// <param name="keeper">Where somebody stands past whom it has to go.</param>
public sealed class TimeBasedSoccerShoot(BallShootFlightInstantData flight, Vector3 release, Vector3? keeper = null)
    : TimeBasedShoot(flight, release, Past(keeper, release, TargetOf(flight.ToLocation)))
{
    /// <summary>Metres from the goal's middle to where a shot is out of a keeper's reach.</summary>
    const float Corner = 2.6f;

    public TimeBasedSoccerShoot(BallShootFlightInstantData flight) : this(flight, flight.FromLocation) { }

    /// <summary>Into the corner that the keeper leaves open.</summary>
    static Vector3 Past(Vector3? keeper, Vector3 release, Vector3 target)
    {
        if (keeper is not { } there) return Vector3.Zero;
        float share = Blend.Inverse(release.Z, target.Z, there.Z), passes = Blend.Lerp(release.X, target.X, share);
        return Vector3.UnitX * (there.X > passes ? -Corner : Corner);
    }
}
