namespace Orvane;

public static class PlayerDataReducer
{
    public static PlayerDataState Reduce(
        PlayerDataState old, ActivePlayState oldActivePlay, ActivePlayState newActivePlay, ControlledPlayersState oldControlledPlayers,
        ControlledPlayersState newControlledPlayers, NetworkState oldNetwork, NetworkState newNetwork) => old;
}
