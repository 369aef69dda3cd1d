/*
 * Returns the camera slice it was given, the same instance, for every action; the other slices it
 * takes are not read.
 */
namespace Orvane;

public static class CameraReducer
{
    public static CameraState Reduce(
        CameraState old, OrvaneAction action, ActiveModeState activeMode, ActivePlayState activePlay, VRState vr, VRMenuUIState vrMenu,
        SettingsState settings, PlayDrawerUIState playDrawer, WorldObjectsState worldObjects, HardwareState hardware) => old;
}
