/*
 * Returns the presets slice it was given, unchanged, for every action.
 */
namespace Orvane;

public static class CameraPresetsReducer
{
    public static CameraPresetsState Reduce(CameraPresetsState old, OrvaneAction action, CameraState camera, SettingsState settings) => old;
}
