/*
 * Moves the user's ball along a pass or shot and lets it fall after the shot. The flight handlers
 * build a path when a flight begins, keep it in ballPass or ballShoot, and on each render ask it
 * for the place that flyTo then sets. The end handler gives the body a velocity instead, which
 * relies on Render having made it non-kinematic before place runs.
 */
using System.Numerics;
using Engine;

namespace Orvane;

// How a practising user's ball flies: from wherever it is when it leaves the hand.
public partial class Ball
{
    const float SoccerShotSpeed = 10;

    TimeBasedPass? ballPass;
    TimeBasedShoot? ballShoot;

    /// <summary>The user's pass is drawn to the play's own ball, so that both arrive together.</summary>
    void handleControllablePassFlight(BallInstantData? previous, BallPassFlightInstantData flight, float time)
    {
        // Built once for a flight, because the hand's position is only known while previous is
        // still the pass start; a later rebuild would begin at the estimated height.
        if (ballPass == null || !flight.IsSameAs(previous))
            ballPass = animator.BuildPassOfSportType(flight, ReleasePoint(flight, previous is BallPassStartInstantData, ballPassStartYEstimate));
        if (props.ControlledInstants.BallIsCaught) return;

        float percent = flight.ComputePercentDone(time);
        Vector3 place = ballPass.GetBallPositionFromPercent(percent);
        Queue<BallInstantData> coming = props.ControlledInstants.ControlledBallInstants;
        // The second entry decides; with fewer than two it is null and the pass counts as not
        // missed. At 0.25 done the ball is drawn a quarter of the way to the play's ball, at 1
        // fully.
        bool isMissed = coming.ElementAtOrDefault(1) is BallFreeInstantData;
        if (coming.Count > 0 && !isMissed && BallContainer.GetAutonomousBall() is { } playsBall)
            place = Vector3.Lerp(place, playsBall.Transform.Position, percent);
        flyTo(place);
    }

    void handleBallShootFlightInstantData(BallInstantData? previous, BallShootFlightInstantData flight)
    {
        if (ballShoot == null || !flight.IsSameAs(previous))
            ballShoot = animator.BuildShootOfSportType(flight, ReleasePoint(flight, previous is BallShootStartInstantData, ballPassStartYEstimate * 1.5f));
        if (ballShoot != null) flyTo(ballShoot.GetBallPositionFromPercent(flight.PercentDone));
    }

    Vector3 ReleasePoint(BallTravelsInstantData flight, bool leavesHand, float estimatedHeight) =>
        leavesHand ? Transform.Position : flight.FromLocation with { Y = estimatedHeight };

    /// <summary>Lets the ball go once.</summary>
    void handleBallShootEndInstantData(BallInstantData? previous, BallShootEndInstantData end)
    {
        // Only the change into this state sets a velocity; doing it on each render would undo what
        // gravity has added since.
        if (previous is null or BallShootEndInstantData) return;
        Object.SetParent(defaultContainer);
        if (Configurator.Sport == SPORTS.SOCCER)
        {
            Vector3 way = (end.ToLocation - end.FromLocation).Direction();
            rigidbody.Velocity = new Vector3(SoccerShotSpeed * way.X, -SoccerShotSpeed, SoccerShotSpeed * way.Z);
        }
        else
        {
            Transform.Position = end.ToLocation with { Y = Transform.Position.Y };
            rigidbody.Velocity = -Vector3.UnitY;
        }

        rigidbody.Spin = Vector3.Zero;
    }

    /// <summary>Some paths end on the ground itself; the ball lies on it.</summary>
    void flyTo(Vector3 place)
    {
        Object.SetParent(defaultContainer);
        Transform.Position = place with { Y = MathF.Max(place.Y, rigidbody.Radius) };
    }
}
