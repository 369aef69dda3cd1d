using System.Numerics;

namespace Orvane;

public sealed class TimeBasedSoccerPass : TimeBasedBentPass
{
    const float Radius = DribbleUtils.SOCCER_BALL_RADIUS;

    public TimeBasedSoccerPass(BallPassFlightInstantData flight) : this(flight, flight.FromLocation) { }

    public TimeBasedSoccerPass(BallPassFlightInstantData flight, Vector3 release)
        : base(flight, release with { Y = release.Y + Radius }, Radius)
    {
        if (flight.PassType == PASS_TYPES.GROUND) arcControlHeight = extremeFlightHeight = Radius;
    }
}
