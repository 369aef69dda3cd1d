namespace Orvane;

public static class AllPlayerInstantsReducer
{
    public static AllPlayerInstantsState Reduce(
        AllPlayerInstantsState old, PlayerDataState newPlayerData, PlayerTimeBasedState newPlayerTimeBased,
        ControlledInstantsState newControlledInstants, NetworkState newNetwork) => old;
}
