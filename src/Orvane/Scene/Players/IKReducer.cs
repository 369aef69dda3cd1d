/*
 * Hands back the IK state it is given, unchanged, so a new play, time, stance or look leaves that
 * state as it was.
 */
namespace Orvane;

public static class IKReducer
{
    public static IKState Reduce(
        IKState old, ActivePlayState newActivePlay, ControlledInstantsState newControlledInstants,
        ControlledPlayersState newControlledPlayers, TimeState newTime, WorldObjectsState newWorldObjects,
        PlayerStanceState newPlayerStance, PlayerTimeBasedState newPlayerTimeBased, BallTimeBasedState newBallTimeBased,
        LooksState newLooks) => old;
}
