using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Works out for every player of the play, and for the user's, what hands and head do at this moment.</summary>
public static class IKReducer
{
    public static IKState Reduce(
        IKState old, ActivePlayState newActivePlay, ControlledInstantsState newControlledInstants,
        ControlledPlayersState newControlledPlayers, TimeState newTime, WorldObjectsState newWorldObjects,
        PlayerStanceState newPlayerStance, PlayerTimeBasedState newPlayerTimeBased, BallTimeBasedState newBallTimeBased,
        LooksState newLooks)
    {
        bool anyDirty = newActivePlay.Dirty || newTime.Dirty || newWorldObjects.Dirty || newPlayerTimeBased.Dirty || newBallTimeBased.Dirty || newLooks.Dirty;
        if (!newActivePlay.IsPlayActive() || !anyDirty) return old;

        var data = new Dictionary<string, IkData>(newPlayerTimeBased.PlayerInstantsById.Count);
        foreach (PlayerInstantData instant in newPlayerTimeBased.PlayerInstantsById.Values) Add(instant, isControlled: false);
        foreach (ControlledPlayerInfo info in newControlledInstants.PlayerInfoForId.Values) Add(info.Instant, isControlled: true);
        IKState next = old.Clone();
        next.IkDataById = data;
        return next;

        void Add(PlayerInstantData instant, bool isControlled)
        {
            string id = instant.PlayerId;
            bool isUser = isControlled && id == newControlledPlayers.CurrentControlledPlayerId;
            Transform? player = newWorldObjects.PlayerTransformForId.GetValueOrDefault(id).Live();
            if (isUser && newControlledPlayers.ControllablePlayersById.GetValueOrDefault(id).Live() is { } controller) player = controller.Transform;

            // Only the user has a ball of their own; everybody else minds the play's.
            BallType ballType = isUser ? BallType.Controllable : BallType.Autonomous;
            data[id] = IkRules.Decide(new IkRules.Situation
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
