/*
 * Works out the phases that the user's ball goes through, from the action its carrier is doing. A
 * carrier keeps it, a pass or shot becomes a start followed by a flight, and with no such action
 * it is free. Each timed phase begins where the one before ends. Passes also read
 * lastComputedPass, so the player's action has to be worked out first, as that is where Aim fills
 * it.
 */
using System.Numerics;
using Engine;

namespace Orvane;

// What becomes of the user's ball.
public static partial class InstantDataComputer
{
    /// <summary>Seconds for which a ball is in the goal before it is let go.</summary>
    const float ShotEnd = 0.1f;

    /// <summary>In metres a second, as the plays have it.</summary>
    static float ShotSpeed => Configurator.Sport == SPORTS.SOCCER ? 16 : 6.5f;

    /// <summary>What the user's ball goes through because of what its carrier does, in this order.</summary>
    public static IReadOnlyList<BallInstantData> GenerateBallInstantDataArrayFromPlayerInstant(
        PlayerActionInstantData? action, Transform ball, Vector3 goal, string playerId, float t) => action switch
        {
            PlayerDribbleInstantData or PlayerHoldBallInstantData or PlayerPrepareToPassInstantData => [Carried(playerId, action.StartTime, t)],
            PlayerPassInstantData pass => buildBallInstantDataArrayForPass(pass, ball, playerId, t),
            PlayerShootInstantData shot => buildBallInstantDataArrayForShot(shot, ball, goal, playerId, t),
            _ => [new BallFreeInstantData(t)],
        };

    static BallCarrierInstantData Carried(string playerId, float since, float t) => new(playerId, since, BaseInstantData.Unbounded, t);

    static BallInstantData[] buildBallInstantDataArrayForPass(PlayerPassInstantData pass, Transform ball, string playerId, float t)
    {
        // A pump fake never releases the ball, so it stays carried from the start of the fake.
        if (!LetsGo(pass)) return [Carried(playerId, pass.StartTime, t)];

        float distance = Vector3.Distance(ball.Position, pass.ReceiverLocation);
        (float height, float apex, bool isShare) = Globals.GetPassDataOfPassType(pass.PassType);
        // For some pass types the height is a share of the distance: 0.2 over 10 metres gives 2
        // metres.
        if (isShare) height *= distance;
        float seconds = distance / Globals.DefaultSpeedForPassType(pass.PassType);
        Vector3 control = generateControlPointForDefaultPassBySport(pass.PasserLocation, pass.ReceiverLocation);

        ComputedPassObject planned = lastComputedPass;
        // Without a flight of the play to the target nobody is sure to catch the ball, so it ends
        // up free.
        if (!planned.BallFlightIsToTarget)
        {
            var loose = new BallPassStartInstantData(pass, playerId, "", t);
            return [loose, Flight(loose, "", control), new BallFreeInstantData(t)];
        }

        BallPassFlightTimingData plays = planned.NearestBallFlight!;
        // If the start ends at 5.2 and the play's flight at 6.0, the flight lasts at least 0.8
        // seconds, even where speed alone gives 0.5.
        var start = new BallPassStartInstantData(pass, playerId, plays.ToPlayerId, t);
        // It never arrives before the play's ball would.
        seconds = MathF.Max(seconds, plays.EndTime() - start.EndTime());
        if (plays.Control is { } bend) control = Turned(bend, plays, pass);
        return [start, Flight(start, plays.ToPlayerId, control)];

        // Reads height, apex and seconds when it is called, so seconds has to be final before
        // that.
        BallPassFlightInstantData Flight(BallPassStartInstantData start, string to, Vector3 control) =>
            BallInstantDataUtils.ModifyBallPassEndpointsForSport(new(
                pass.PasserLocation, pass.ReceiverLocation, control, height, apex, pass.PassType, playerId, to, start.EndTime(), seconds, t));
    }

    /// <summary>The user's ball curves as the play's does, turned to the line on which the user throws.</summary>
    static Vector3 Turned(Vector3 control, BallPassFlightTimingData plays, PlayerPassInstantData pass)
    {
        // The angle is taken about the vertical axis; parallel lines give 0 and leave the control
        // point where it was.
        float turn = Angles.Signed(plays.FromLocation - plays.ToLocation, pass.PasserLocation - pass.ReceiverLocation, Vector3.UnitY);
        return plays.ToLocation + Vector3.Transform(control - plays.ToLocation, Angles.FromEuler(0, turn, 0));
    }

    /// <summary>A disc curves to one side.</summary>
    static Vector3 generateControlPointForDefaultPassBySport(Vector3 from, Vector3 to)
    {
        Vector3 way = to - from;
        if (Configurator.Sport != SPORTS.ULTIMATE) return from + way / 2;
        // From the origin to (0, 0, 10) the control point is (-3, 0, 6): six tenths along the way
        // and three tenths of its length to the side.
        return from + 0.6f * way + 0.3f * way.Length() * Vector3.Cross(way, Vector3.UnitY).Direction();
    }

    static BallInstantData[] buildBallInstantDataArrayForShot(PlayerShootInstantData shot, Transform ball, Vector3 goal, string playerId, float t)
    {
        Vector3 from = ball.Position;
        // A FillRatio below 1 makes the release longer than the shot's duration: 0.6 seconds at
        // 0.75 gives 0.8.
        float distance = Vector3.Distance(from, goal), release = shot.Duration / shot.Animation.FillRatio;
        // The height counts from the goal, not from the middle of the way: a goal at 3 metres,
        // shot at from 8 metres away, puts the control point at 5.
        Vector3 control = ((from + goal) / 2) with { Y = goal.Y + 0.25f * distance };
        var start = new BallShootStartInstantData(playerId, from, goal, shot.StartTime, release, t);
        var flight = new BallShootFlightInstantData(playerId, from, goal, control, start.EndTime(), distance / ShotSpeed, t);
        return [start, flight, new BallShootEndInstantData(from, goal, flight.EndTime(), ShotEnd, t), new BallFreeInstantData(t)];
    }
}
