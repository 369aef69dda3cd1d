using System.Numerics;
using Engine;

namespace Orvane;

public static class BallInstantDataUtils
{
    /// <summary>Metres from a passer's or receiver's middle to their hands.</summary>
    const float Reach = 0.45f;

    /// <summary>What the ball of an option does at a moment: one instant, or none in a gap.</summary>
    public static List<BallInstantData> GetBallInstants(PlayTimingData option, float time)
    {
        if (option.BallTimings.GetBallAtTime(time) is not { } timing) return [];
        BallInstantData instant = timing.GetBallInstantAtTime(time);
        if (instant is BallPassFlightInstantData flight) ModifyBallPassEndpointsForSport(flight);
        return [instant];
    }

    /// <summary>Who has the ball in hand, up to the moment of release.</summary>
    public static string? GetCarrierId(BallInstantData? ball) => ball switch
    {
        BallCarrierInstantData carried => carried.CarrierId,
        BallPassStartInstantData pass => pass.FromPlayerId,
        BallShootStartInstantData shot => shot.CarrierId,
        _ => null,
    };

    /// <summary>The point below the ball.</summary>
    public static Vector3? GetGroundPosition(BallInstantData? ball, Dictionary<string, PlayerInstantData> players)
    {
        if (GetCarrierId(ball) is { } holder && players.TryGetValue(holder, out PlayerInstantData? player)) return player.LocationInstant.Location;
        return ball switch
        {
            BallPassFlightInstantData or BallShootFlightInstantData => ((BallTravelsInstantData)ball).Location,
            BallTravelsInstantData landed => landed.ToLocation,
            _ => null,
        };
    }

    /// <summary>A ball flies from hand to hand and not from middle to middle.</summary>
    public static BallPassFlightInstantData ModifyBallPassEndpointsForSport(BallPassFlightInstantData flight)
    {
        (Vector3 from, Vector3 to) = (flight.FromLocation, flight.ToLocation);
        // A bent flight is shortened along its own direction at each end.
        bool isBent = Configurator.Sport != SPORTS.BASKETBALL;
        Vector3 towardsEnd = isBent ? PlayPath.At(from, to, flight.Control, 0.02f) : to;
        Vector3 towardsStart = isBent ? PlayPath.At(from, to, flight.Control, 0.98f) : from;
        flight.FromLocation = Blend.Towards(from, towardsEnd, Reach);
        flight.ToLocation = Blend.Towards(to, towardsStart, Reach);
        return flight;
    }
}
