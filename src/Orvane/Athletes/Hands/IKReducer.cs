/*
 * Rebuilds the map from player id to hand and head data on each pass of an active play. Reduce
 * gives the instant of each controlled player to the local Decide, which gathers transform,
 * stance, look and ball into a Situation, and IkRules.Decide makes an IkData of it. Nothing is
 * carried over from the old map, so a player who is no longer controlled drops out.
 */
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Works out what hands and head do of players whom a user steers. The play's own have rehearsed it.</summary>
public static partial class IKReducer
{
    [DerivedFrom<OrvaneState>]
    public static IKState Reduce(
        IKState old, ActivePlayState newActivePlay, ControlledInstantsState newControlledInstants,
        ControlledPlayersState newControlledPlayers, TimeState newTime, WorldObjectsState newWorldObjects,
        PlayerStanceState newPlayerStance, PlayerTimeBasedState newPlayerTimeBased, BallTimeBasedState newBallTimeBased,
        LooksState newLooks)
    {
        // The sum is 0 only when both maps are empty; if just the new one is, the pass goes on so
        // that old entries are cleared.
        if (!newActivePlay.IsPlayActive() || old.IkDataById.Count + newControlledInstants.PlayerInfoForId.Count == 0) return old;

        IKState next = old.Clone();
        next.IkDataById = newControlledInstants.PlayerInfoForId.Values.ToDictionary(info => info.Instant.PlayerId, info => Decide(info.Instant));
        return next;

        IkData Decide(PlayerInstantData instant)
        {
            string id = instant.PlayerId;
            bool isUser = id == newControlledPlayers.CurrentControlledPlayerId;
            Transform? player = newWorldObjects.PlayerTransformForId.GetValueOrDefault(id).Live();
            // A live controller's transform wins over the world's; if neither exists, player stays
            // null and the rules answer with Idle.
            if (isUser && newControlledPlayers.ControllablePlayersById.GetValueOrDefault(id).Live() is { } controller) player = controller.Transform;

            // Only the user has a ball of their own; everybody else minds the play's.
            BallType ballType = isUser ? BallType.Controllable : BallType.Autonomous;
            return IkRules.Decide(new IkRules.Situation
            {
                Instant = instant,
                Ball = isUser ? newControlledInstants.CurBallInstant : newBallTimeBased.CurBallInstant(),
                Look = newLooks.LookOf(id),
                Player = player,
                Stance = newPlayerStance.GetStanceInfoForPlayer(id),
                BallType = ballType,
                BallTransform = newWorldObjects.BallTransformForType.GetValueOrDefault(ballType).Live(),
                Time = newTime.AnimationTime,
                Play = newActivePlay,
            });
        }
    }
}
