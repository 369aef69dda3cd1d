/*
 * Works out how basketball players hold themselves at the current time. It needs this frame's
 * facings and instants first, since Stances picks the side of a shielded ball by the carrier's
 * heading and the opponents' places.
 */
using Kelvo;

namespace Orvane;

public static partial class PlayerStanceReducer
{
    [DerivedFrom<OrvaneState>]
    public static PlayerStanceState Reduce(
        PlayerStanceState old, PlayerFacingsState newPlayerFacings, ControlledInstantsState newControlledInstants,
        AllPlayerInstantsState newAllPlayerInstants, ActivePlayState newActivePlay, PlayerDataState newPlayerData,
        TimeState newTime)
    {
        // In another sport or without a play, the old state is handed back as it is.
        if (Configurator.Sport != SPORTS.BASKETBALL || newActivePlay.ActivePlay is not { } play) return old;

        PlayerStanceState next = old.Clone();
        next.StanceInfoForPlayer = [];
        var stances = new Stances(play, newTime.AnimationTime, newPlayerFacings.AngleForPlayer, newAllPlayerInstants.InstantForId);
        // Networked players get the default: not defensive and without a shielding side.
        foreach ((string id, PlayerData player) in newPlayerData.PlayerDataById)
            next.StanceInfoForPlayer[id] = player.playerType == PlayerIdType.NETWORKED ? default : stances.Of(id, player.TeamId);
        return next;
    }
}
