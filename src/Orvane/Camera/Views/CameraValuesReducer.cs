/*
 * Works out the camera's pose, projection and flat size from the chosen view and the play, in a
 * draft of the previous values, so what is not set here carries over.
 */
using Kelvo;

namespace Orvane;

public static partial class CameraValuesReducer
{
    [DerivedFrom<OrvaneState>]
    public static CameraValuesState Reduce(
        CameraValuesState old, CameraState newCamera, ActivePlayState newActivePlay, ActiveModeState newActiveMode,
        PracticeModeState newPracticeMode, WorldObjectsState newWorldObjects, ControlledPlayersState newControlledPlayers,
        ControlledInstantsState oldControlledInstants, VRState newVr, HardwareState newHardware, PlayerTimeBasedState newPlayerTimeBased,
        TimeState newTime)
    {
        var next = new Draft<CameraValuesState>(old);
        var views = new ViewPoses(
            newCamera, newActivePlay, newActiveMode, newPracticeMode, newWorldObjects, newControlledPlayers, oldControlledInstants, newVr,
            newHardware, newPlayerTimeBased, newTime);
        // Where nobody can be followed the last pose stays.
        if (views.Current is { } pose)
        {
            next.Set(values => ref values.CameraPosition, pose.Position);
            next.Set(values => ref values.CameraRotation, pose.Rotation);
        }

        bool isFlat = newCamera.CameraView == CAMERA_VIEWS.TWO_D;
        // Read from the draft once the pose is in it, so the size follows the new height, or the
        // kept one without a pose: an eye at 20 shows 40 metres from top to bottom.
        if (isFlat) next.Set(values => ref values.OrthographicSize, next.Result.CameraPosition.Y);
        // With VR in use even the flat view is in perspective, though its size is still updated.
        next.Set(values => ref values.CameraProjection, isFlat && !newVr.UsingVR ? CAMERA_PROJECTION.ORTHOGRAPHIC : CAMERA_PROJECTION.PERSPECTIVE);
        return next.Result;
    }
}
