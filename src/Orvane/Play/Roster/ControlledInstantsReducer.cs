namespace Orvane;

public static class ControlledInstantsReducer
{
    public static ControlledInstantsState Reduce(
        ControlledInstantsState old, IKState oldIk, PlayerInputState oldPlayerInput, PlayerInputState newPlayerInput,
        PracticeModeState oldPracticeMode, PracticeModeState newPracticeMode, TimeState oldTime, TimeState newTime,
        ActivePlayState newActivePlay, ActiveModeState newActiveMode, ControlledPlayersState newControlledPlayers,
        CurrentSpeedState newCurrentSpeed, PlayerTimeBasedState newPlayerTimeBased, BallTimeBasedState newBallTimeBased,
        WorldObjectsState newWorldObjects, VRState newVr, HardwareState newHardware, CameraState newCamera) => old;
}
