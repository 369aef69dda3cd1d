namespace Orvane;

public static class PlayerFacingsReducer
{
    public static PlayerFacingsState Reduce(
        PlayerFacingsState old, PlayerTimeBasedState newPlayerTimeBased, ControlledInstantsState newControlledInstants, TimeState newTime,
        ActivePlayState newActivePlay, BallTimeBasedState newBallTimeBased, WorldObjectsState newWorldObjects, CameraState newCamera,
        VRState newVr, NetworkState newNetwork, HardwareState newHardware) => old;
}
