using System.Numerics;
using Engine;

namespace Orvane;

public partial class Ball
{
    /// <summary>In this last moment of a flight the receiver's hands take over.</summary>
    const float Handover = 0.01f;

    /// <summary>In these last seconds a ball is drawn into the receiver's hands.</summary>
    const float CatchTime = 0.3f;

    const float SoccerShotSpeed = 10;

    void handleBallPassFlightInstantData(BallInstantData? previous, BallPassFlightInstantData flight, float time, bool jumped)
    {
        bool leavesHand = passPreviousAndFlightConnect(previous, flight);
        if (leavesHand || ballPass == null || !IsSameWay(flight, knownFlight))
            ballPass = animator.BuildPassOfSportType(flight, ReleasePoint(flight, leavesHand, jumped, ballPassStartYEstimate));

        if (props.Type == BallType.Controllable) handleControllablePassFlight(previous, flight, time);
        else handleAutonomousPassFlight(flight, time, jumped);
    }

    /// <summary>
    /// Where the hand lets the ball go. Once that was seen, the flight looks the same however the clock gets into it.
    /// </summary>
    Vector3 ReleasePoint(BallTravelsInstantData flight, bool leavesHand, bool jumped, float estimatedHeight)
    {
        knownFlight = flight;
        (float, Vector3, Vector3) way = (flight.StartTime, flight.FromLocation, flight.ToLocation);
        if (leavesHand && !jumped) return releasePoints[way] = Transform.Position;
        return releasePoints.TryGetValue(way, out Vector3 seen) ? seen
            : leavesHand ? Transform.Position : flight.FromLocation with { Y = estimatedHeight };
    }

    /// <summary>The flight goes on from the throw that was just seen, so it leaves the hand where the hand is.</summary>
    static bool passPreviousAndFlightConnect(BallInstantData? previous, BallPassFlightInstantData flight) =>
        previous is BallPassStartInstantData start && start.StartTime < flight.StartTime
        && start.FromPlayerId == flight.FromPlayerId && start.ToPlayerId == flight.ToPlayerId;

    /// <summary>A flight that was seen from its throw on keeps its path when the clock comes back to it.</summary>
    static bool IsSameWay(BallTravelsInstantData flight, BallTravelsInstantData? known) =>
        flight.IsSameAs(known) && known!.ToLocation.IsNear(flight.ToLocation) && known.StartTime == flight.StartTime;

    void handleAutonomousPassFlight(BallPassFlightInstantData flight, float time, bool jumped)
    {
        float left = flight.EndTime() - time;
        if (left <= Handover && !jumped) return;
        Vector3 place = ballPass!.GetBallPositionFromPercent(flight.PercentDone);
        // The path ends inside the receiver; the hands are in front of the body.
        if (left < CatchTime && findCarrier(flight.ToPlayerId) is (Carrier: { } receiver, var action))
            place = RoundTheBody(Vector3.Lerp(CatchPoint(receiver.ReferenceTransforms, action), place, Blend.Smooth(0, CatchTime, left)), receiver);
        flyTo(place);
    }

    /// <summary>A ball that comes from behind passes beside the receiver, not through the chest.</summary>
    static Vector3 RoundTheBody(Vector3 place, IPlayerFigure receiver)
    {
        const float Room = 0.34f;
        Vector3 from = (place - receiver.Transform.Position).Flat();
        if (from.Length() >= Room || place.Y > receiver.GetHeight()) return place;
        Vector3 aside = from.LengthSquared() > 1e-4f ? from.Direction() : receiver.Transform.Right;
        return receiver.Transform.Position + aside * Room + Vector3.UnitY * place.Y;
    }

    /// <summary>Between the hands that reach for the ball, or where they will hold it.</summary>
    static Vector3 CatchPoint(PlayerTransforms rig, PlayerActionInstantData? action) =>
        action is PlayerReceiveInstantData ? (rig.RightCarry.Position + rig.LeftCarry.Position) / 2 : rig.BallHold.Position;

    /// <summary>The user's pass is drawn to the play's own ball, so that both arrive together.</summary>
    void handleControllablePassFlight(BallInstantData? previous, BallPassFlightInstantData flight, float time)
    {
        if (!flight.IsSameAs(previous))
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
            handleAutonomousPassFlight(flight, time, jumped: false);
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

    void handleBallShootFlightInstantData(BallInstantData? previous, BallShootFlightInstantData flight, bool jumped)
    {
        bool leavesHand = shootPreviousAndFlightConnect(previous, flight);
        if (leavesHand || ballShoot == null || !IsSameWay(flight, knownFlight))
            ballShoot = animator.BuildShootOfSportType(flight, ReleasePoint(flight, leavesHand, jumped, ballPassStartYEstimate * 1.5f));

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

    /// <summary>Some paths end on the ground itself; the ball lies on it.</summary>
    void flyTo(Vector3 place)
    {
        Object.SetParent(defaultContainer);
        Transform.Position = place with { Y = MathF.Max(place.Y, rigidbody.Radius) };
    }
}
