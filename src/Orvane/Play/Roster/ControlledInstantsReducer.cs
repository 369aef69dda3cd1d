namespace Orvane;

public static class ControlledInstantsReducer
{
    public static ControlledInstantsState Reduce(
        ControlledInstantsState old, IKState oldIk, PlayerInputState oldPlayerInput, PlayerInputState newPlayerInput,
        PracticeModeState oldPracticeMode, PracticeModeState newPracticeMode, TimeState oldTime, TimeState newTime,
        ActivePlayState newActivePlay, ActiveModeState newActiveMode, ControlledPlayersState newControlledPlayers,
        CurrentSpeedState newCurrentSpeed, PlayerTimeBasedState newPlayerTimeBased, BallTimeBasedState newBallTimeBased,
        WorldObjectsState newWorldObjects, VRState newVr, HardwareState newHardware, CameraState newCamera) =>
        // New, and so dirty, every time: the users of a session move only because of that.
        newActiveMode.ActiveMode == ACTIVE_MODES.PRACTICE_MODE ? old : new();
}
