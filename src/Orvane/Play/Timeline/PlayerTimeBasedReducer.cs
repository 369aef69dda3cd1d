namespace Orvane;

public static class PlayerTimeBasedReducer
{
    public static PlayerTimeBasedState Reduce(
        PlayerTimeBasedState old, ActivePlayState newActivePlay, PracticeModeState newPracticeMode, TimeState newTime,
        WorldObjectsState newWorldObjects) => old;
}
