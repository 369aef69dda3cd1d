namespace Orvane;

public static class CurrentSpeedReducer
{
    public static CurrentSpeedState Reduce(
        CurrentSpeedState old, GameSpeedState newGameSpeed, PracticeModeState newPracticeMode, ActiveModeState newActiveMode,
        LooksState newLooks, VRState newVr) => old;
}
