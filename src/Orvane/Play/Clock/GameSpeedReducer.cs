namespace Orvane;

public static class GameSpeedReducer
{
    public static GameSpeedState Reduce(GameSpeedState old, OrvaneAction action, ActivePlayState activePlay) => old;
}
