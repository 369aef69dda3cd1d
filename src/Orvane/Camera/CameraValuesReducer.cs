/*
 * Returns the camera values it was given, the same instance, for every action; neither the two
 * camera slices nor the other states it takes are compared or read.
 */
namespace Orvane;

public static class CameraValuesReducer
{
    public static CameraValuesState Reduce(
        CameraValuesState old, CameraState oldCamera, CameraState newCamera, ActivePlayState newActivePlay, ActiveModeState newActiveMode,
        PracticeModeState newPracticeMode, WorldObjectsState newWorldObjects, ControlledPlayersState newControlledPlayers, VRState newVr,
        HardwareState newHardware, PlayerTimeBasedState newPlayerTimeBased, TimeState newTime, SceneState newScene) => old;
}
