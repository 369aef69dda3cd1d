namespace Orvane;

public static class LooksReducer
{
    public static LooksState Reduce(LooksState old, ActivePlayState newActivePlay, TimeState newTime) => old;
}
