using System.Numerics;
using Engine;

namespace Orvane;

public partial class Ball
{
    /// <summary>In this last moment of a flight the receiver's hands take over.</summary>
    const float Handover = 0.01f;

    const float SoccerShotSpeed = 10;

    void handleBallPassFlightInstantData(BallInstantData? previous, BallPassFlightInstantData flight, float time)
    {
        bool isNew = !flight.IsSameAs(previous);
        if (isNew || ballPass == null)
        {
            Vector3 start = passPreviousAndFlightConnect(previous, flight) ? Transform.Position : flight.FromLocation with { Y = ballPassStartYEstimate };
            ballPass = animator.BuildPassOfSportType(flight, start);
        }

        if (props.Type == BallType.Controllable) handleControllablePassFlight(previous, flight, isNew, time);
        else handleAutonomousPassFlight(flight, time);
    }

    /// <summary>The flight goes on from the throw that was just seen, so it leaves the hand where the hand is.</summary>
    static bool passPreviousAndFlightConnect(BallInstantData? previous, BallPassFlightInstantData flight) =>
        previous is BallPassStartInstantData start && start.StartTime < flight.StartTime
        && start.FromPlayerId == flight.FromPlayerId && start.ToPlayerId == flight.ToPlayerId;

    void handleAutonomousPassFlight(BallPassFlightInstantData flight, float time)
    {
        if (flight.EndTime() - time <= Handover) return;
        flyTo(ballPass!.GetBallPositionFromPercent(flight.PercentDone));
    }

    /// <summary>The user's pass is drawn to the play's own ball, so that both arrive together.</summary>
    void handleControllablePassFlight(BallInstantData? previous, BallPassFlightInstantData flight, bool isNew, float time)
    {
        if (isNew)
        {
            Vector3 start = previous is BallPassStartInstantData
                ? Transform.Position : flight.FromLocation with { Y = ballPass!.GetBallPositionFromPercent(0).Y };
            ballPass = animator.BuildPassOfSportType(flight, start);
            Object.SetParent(defaultContainer);
        }

        if (props.ControlledInstants.BallIsCaught) return;
        Queue<BallInstantData> coming = props.ControlledInstants.ControlledBallInstants;
        if (coming.Count == 0 && flight.ToPlayerId != props.ControlledPlayers.CurrentGhostPlayerId)
        {
            handleAutonomousPassFlight(flight, time);
            return;
        }

        float percent = flight.ComputePercentDone(time);
        Vector3 place = ballPass!.GetBallPositionFromPercent(percent);
        bool isMissed = coming.ElementAtOrDefault(1) is BallFreeInstantData;
        if (coming.Count > 0 && !isMissed && BallContainer.GetAutonomousBall() is { } playsBall)
            place = Vector3.Lerp(place, playsBall.Transform.Position, percent);
        Transform.Position = place;
    }

    /// <summary>The receiver takes over at once; only after a jump of the clock is the ball not there yet.</summary>
    void handleBallPassEndInstantData(BallPassEndInstantData end, bool jumped)
    {
        if (!jumped) return;
        IPlayerFigure? receiver = findCarrier(end.ToPlayerId).Carrier;
        flyTo(receiver?.ReferenceTransforms.BallHold.Position ?? end.ToLocation with { Y = ballPassStartYEstimate });
    }

    void handleBallShootFlightInstantData(BallInstantData? previous, BallShootFlightInstantData flight)
    {
        if (!flight.IsSameAs(previous) || ballShoot == null)
        {
            Vector3 start = shootPreviousAndFlightConnect(previous, flight)
                ? Transform.Position : flight.FromLocation with { Y = ballPassStartYEstimate * 1.5f };
            ballShoot = animator.BuildShootOfSportType(flight, start);
        }

        if (ballShoot != null) flyTo(ballShoot.GetBallPositionFromPercent(flight.PercentDone));
    }

    static bool shootPreviousAndFlightConnect(BallInstantData? previous, BallShootFlightInstantData flight) =>
        previous is BallShootStartInstantData start && start.CarrierId == flight.CarrierId && start.StartTime < flight.StartTime;

    /// <summary>Lets the ball go once. After a jump or back in time it falls anew, up to the present moment.</summary>
    void handleBallShootEndInstantData(BallInstantData? previous, BallShootEndInstantData end, float time, bool isOutOfOrder)
    {
        if (!isOutOfOrder && previous is null or BallShootEndInstantData) return;
        if (isOutOfOrder) flyTo(Goals.ClosestTo(end.ToLocation));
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
        if (isOutOfOrder) World.Get<BodySet>().Step(rigidbody, time - end.StartTime);
    }

    void flyTo(Vector3 place)
    {
        Object.SetParent(defaultContainer);
        Transform.Position = place;
    }
}
