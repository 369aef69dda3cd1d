namespace Orvane;

public static class VRReducer
{
    public static VRState Reduce(VRState old, OrvaneAction action, SceneState scene, CameraValuesState cameraValues) => old;
}
