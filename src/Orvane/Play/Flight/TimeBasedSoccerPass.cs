/*
 * Shapes a soccer pass, with the flight measured to the ball's centre, one radius above the
 * release.
 */
using System.Numerics;

namespace Orvane;

public sealed class TimeBasedSoccerPass : TimeBasedBentPass
{
    const float Radius = DribbleUtils.SOCCER_BALL_RADIUS;

    public TimeBasedSoccerPass(BallPassFlightInstantData flight) : this(flight, flight.FromLocation) { }

    public TimeBasedSoccerPass(BallPassFlightInstantData flight, Vector3 release, Vector3? caught = null)
        : base(flight, release with { Y = release.Y + Radius }, Radius, caught)
    {
        // Runs after the base constructor, so a ground pass gets the height of the ball's centre
        // instead of an arc.
        if (flight.PassType == PASS_TYPES.GROUND) arcControlHeight = extremeFlightHeight = Radius;
    }
}
