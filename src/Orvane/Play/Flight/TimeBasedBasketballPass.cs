/*
 * Sets the heights of a basketball pass, which is caught at a fraction of the player's height
 * unless a catching point is given. The base constructor takes the heights from the flight first;
 * handoffs and bounces then replace them.
 */
using System.Numerics;

namespace Orvane;

public sealed class TimeBasedBasketballPass : TimeBasedPass
{
    public TimeBasedBasketballPass(BallPassFlightInstantData flight) : this(flight, flight.FromLocation) { }

    public TimeBasedBasketballPass(BallPassFlightInstantData flight, Vector3 release, Vector3? caught = null)
        : base(flight, release, AthleteMeasures.PlayerHeight * HEIGHT_SCALAR, caught)
    {
        switch (flight.PassType)
        {
            case PASS_TYPES.HANDOFF:
                arcControlHeight = extremeFlightHeight = release.Y + 0.2f;
                break;
            case PASS_TYPES.BOUNCE:
                // An extreme of 1 and a release at 2 give 2.7.
                arcControlHeight = (flight.ExtremeHeight + release.Y) / 2 * 1.8f;
                extremeFlightHeight = DribbleUtils.BASKETBALL_RADIUS;
                break;
        }
    }
}
