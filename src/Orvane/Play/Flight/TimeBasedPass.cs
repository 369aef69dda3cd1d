using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>The way of a pass through the air, from the hand or foot that lets go of it to the one that takes it.</summary>
public abstract class TimeBasedPass
{
    /// <summary>Where a pass is caught, as a fraction of an athlete's height.</summary>
    protected const float HEIGHT_SCALAR = 0.7f;

    /// <param name="caught">Where the hands take it; without them at <paramref name="catchHeight"/> above the end of the way.</param>
    protected TimeBasedPass(BallPassFlightInstantData flight, Vector3 release, float catchHeight, Vector3? caught)
    {
        startFlightPosition = release;
        endFlightPosition = caught ?? flight.ToLocation with { Y = flight.ToLocation.Y + catchHeight };
        (extremeFlightHeight, extremeHeightPercent, arcControlHeight) = (flight.ExtremeHeight, flight.ExtremePercent, flight.ExtremeHeight);
    }

    public Vector3 startFlightPosition { get; }
    public Vector3 endFlightPosition { get; }

    /// <summary>Metres above the ground at the highest point, or at the lowest one of a ball that bounces.</summary>
    protected float extremeFlightHeight { get; init; }

    /// <summary>The fraction of the flight after which it is reached.</summary>
    protected float extremeHeightPercent { get; }

    /// <summary>Towards this height both halves of the flight bend.</summary>
    protected float arcControlHeight { get; init; }

    public Vector3 GetFrom() => startFlightPosition.Flat();
    public Vector3 GetTo() => endFlightPosition.Flat();
    public virtual Vector3 GetControl() => ((startFlightPosition + endFlightPosition) / 2).Flat();

    /// <summary>Where the ball is after a fraction of the flight.</summary>
    public virtual Vector3 GetBallPositionFromPercent(float percent) =>
        Blend.Lerp(startFlightPosition, endFlightPosition, percent) with { Y = HeightAt(percent) };

    /// <summary>Two arcs that meet at the extreme; one if it lies at an end.</summary>
    protected float HeightAt(float percent)
    {
        (float start, float end, float turn) = (startFlightPosition.Y, endFlightPosition.Y, extremeHeightPercent);
        if (turn is <= 0 or >= 1) return Arc(start, end, percent);
        return percent < turn
            ? Arc(start, extremeFlightHeight, percent / turn)
            : Arc(extremeFlightHeight, end, (percent - turn) / (1 - turn));
    }

    float Arc(float from, float to, float t) => ParameterizedBezier.QuadraticBezierCurve(from, to, arcControlHeight, t);
}

/// <summary>A pass that curves to a side while it flies or rolls, at an even speed.</summary>
public abstract class TimeBasedBentPass : TimeBasedPass
{
    readonly Vector3 controlPointPosition;
    readonly ParameterizedBezier path;

    protected TimeBasedBentPass(BallPassFlightInstantData flight, Vector3 release, float catchHeight, Vector3? caught)
        : base(flight, release, catchHeight, caught)
    {
        controlPointPosition = flight.Control ?? (startFlightPosition + endFlightPosition) / 2;
        path = new ParameterizedBezier(GetFrom(), GetTo(), GetControl(), 20);
    }

    public override Vector3 GetControl() => controlPointPosition.Flat();

    public override Vector3 GetBallPositionFromPercent(float percent) =>
        path.LinearizedQuadraticBezierCurve(percent) with { Y = HeightAt(percent) };
}
