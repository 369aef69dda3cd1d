namespace Orvane;

public static class PlayerStanceReducer
{
    public static PlayerStanceState Reduce(
        PlayerStanceState old, PlayerFacingsState newPlayerFacings, ControlledInstantsState newControlledInstants,
        AllPlayerInstantsState newAllPlayerInstants, ActivePlayState newActivePlay, PlayerDataState newPlayerData,
        TimeState newTime) => old;
}
