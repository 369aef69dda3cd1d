using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>How basketball players hold themselves at one moment; in other sports nobody takes a stance.</summary>
public sealed class Stances
{
    /// <summary>Metres from which an opponent makes a carrier shield the ball.</summary>
    const float Threat = 5;

    readonly PlayData play;
    readonly IReadOnlyDictionary<string, float> facings;
    readonly IReadOnlyDictionary<string, PlayerInstantData> players;
    readonly string? carrier, attackers;

    public Stances(PlayData play, float time, IReadOnlyDictionary<string, float> facings, IReadOnlyDictionary<string, PlayerInstantData> players)
    {
        (this.play, this.facings, this.players) = (play, facings, players);
        BallTimingContainer balls = play.PlayTiming.BallTimings;
        if (Configurator.Sport != SPORTS.BASKETBALL || balls.GetBallAtTime(time) == null) return;
        carrier = balls.GetMostRecentCarrier(time);
        attackers = carrier == null ? null : play.Players.GetTeamDataForPlayer(carrier)?.TeamId;
    }

    public PlayerStanceInfo Of(string id, string? teamId) =>
        new(carrier != null && teamId != attackers, id == carrier ? Shielding() : TRIPLE_THREAT_TYPE.NONE);

    /// <summary>A carrier who stands keeps the ball on the side away from the nearest opponent in front.</summary>
    TRIPLE_THREAT_TYPE Shielding()
    {
        if (!players.TryGetValue(carrier!, out PlayerInstantData? instant)
            || instant is not { ActionInstant: PlayerHoldBallInstantData, LocationInstant.Speed: 0 }) return TRIPLE_THREAT_TYPE.NONE;

        var side = TRIPLE_THREAT_TYPE.NONE;
        float nearest = Threat * Threat, facing = facings.GetValueOrDefault(carrier!);
        Vector3 here = instant.LocationInstant.Location;
        foreach (string id in play.Players.GetOpposingPlayers(carrier!))
        {
            if (!players.TryGetValue(id, out PlayerInstantData? opponent)) continue;
            Vector3 there = opponent.LocationInstant.Location;
            float distance = Vector3.DistanceSquared(here, there), turn = Angles.Difference(facing, AngleUtils.GetAngle(here, there));
            if (distance >= nearest || MathF.Abs(turn) > 90) continue;
            (nearest, side) = (distance, turn >= 0 ? TRIPLE_THREAT_TYPE.LEFT : TRIPLE_THREAT_TYPE.RIGHT);
        }

        return side;
    }
}
