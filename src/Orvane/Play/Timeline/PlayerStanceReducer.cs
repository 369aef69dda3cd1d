using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

public static class PlayerStanceReducer
{
    /// <summary>Metres from which an opponent makes a carrier shield the ball.</summary>
    const float Threat = 5;

    public static PlayerStanceState Reduce(
        PlayerStanceState old, PlayerFacingsState newPlayerFacings, ControlledInstantsState newControlledInstants,
        AllPlayerInstantsState newAllPlayerInstants, ActivePlayState newActivePlay, PlayerDataState newPlayerData,
        TimeState newTime)
    {
        if (Configurator.Sport != SPORTS.BASKETBALL || newActivePlay.ActivePlay is not { } play || (!newActivePlay.Dirty && !newTime.Dirty)) return old;

        BallTimingContainer balls = play.PlayTiming.BallTimings;
        string? carrier = balls.GetBallAtTime(newTime.AnimationTime) == null ? null : balls.GetMostRecentCarrier(newTime.AnimationTime);
        string? attackers = carrier == null ? null : play.Players.GetTeamDataForPlayer(carrier)?.TeamId;

        PlayerStanceState next = old.Clone();
        next.StanceInfoForPlayer = [];
        foreach ((string id, PlayerData player) in newPlayerData.PlayerDataById)
        {
            bool isPlaying = player.playerType != PlayerIdType.NETWORKED;
            next.StanceInfoForPlayer[id] = isPlaying
                ? new(carrier != null && player.TeamId != attackers, id == carrier ? Shielding(id, newPlayerFacings, newAllPlayerInstants, play) : TRIPLE_THREAT_TYPE.NONE)
                : default;
        }

        return next;
    }

    /// <summary>A carrier who stands keeps the ball on the side away from the nearest opponent in front.</summary>
    static TRIPLE_THREAT_TYPE Shielding(string carrier, PlayerFacingsState facings, AllPlayerInstantsState players, PlayData play)
    {
        if (!players.InstantForId.TryGetValue(carrier, out PlayerInstantData? instant)
            || instant is not { ActionInstant: PlayerHoldBallInstantData, LocationInstant.Speed: 0 }) return TRIPLE_THREAT_TYPE.NONE;

        var side = TRIPLE_THREAT_TYPE.NONE;
        float nearest = Threat * Threat, facing = facings.AngleForPlayer.GetValueOrDefault(carrier);
        Vector3 here = instant.LocationInstant.Location;
        foreach (string id in play.Players.GetOpposingPlayers(carrier))
        {
            if (!players.InstantForId.TryGetValue(id, out PlayerInstantData? opponent)) continue;
            Vector3 there = opponent.LocationInstant.Location;
            float distance = Vector3.DistanceSquared(here, there), turn = Angles.Difference(facing, AngleUtils.GetAngle(here, there));
            if (distance >= nearest || MathF.Abs(turn) > 90) continue;
            (nearest, side) = (distance, turn >= 0 ? TRIPLE_THREAT_TYPE.LEFT : TRIPLE_THREAT_TYPE.RIGHT);
        }

        return side;
    }
}
