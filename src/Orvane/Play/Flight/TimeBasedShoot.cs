using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>The way of a shot to the goal that it is aimed at.</summary>
public abstract class TimeBasedShoot
{
    const float SoccerHeight = 1.3f;

    readonly float arcHeight;

    protected TimeBasedShoot(BallShootFlightInstantData flight, Vector3 release)
    {
        startFlightPosition = release;
        endFlightPosition = TargetOf(flight.ToLocation);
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
    public Vector3 GetBallPositionFromPercent(float percent)
    {
        float rest = 1 - percent;
        float height = startFlightPosition.Y * rest * rest + arcHeight * 2 * percent * rest + endFlightPosition.Y * percent * percent;
        return Vector3.Lerp(startFlightPosition, endFlightPosition, Math.Clamp(percent, 0, 1)) with { Y = height };
    }
}

public sealed class TimeBasedBasketballShoot(BallShootFlightInstantData flight, Vector3 release) : TimeBasedShoot(flight, release)
{
    public TimeBasedBasketballShoot(BallShootFlightInstantData flight) : this(flight, flight.FromLocation) { }
}

public sealed class TimeBasedSoccerShoot(BallShootFlightInstantData flight, Vector3 release) : TimeBasedShoot(flight, release)
{
    public TimeBasedSoccerShoot(BallShootFlightInstantData flight) : this(flight, flight.FromLocation) { }
}
