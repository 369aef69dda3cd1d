namespace Orvane;

public static class BallTimeBasedReducer
{
    public static BallTimeBasedState Reduce(BallTimeBasedState old, ActivePlayState newActivePlay, TimeState newTime) => old;
}
