using Kelvo;

namespace Orvane;

public static class CameraValuesReducer
{
    public static CameraValuesState Reduce(
        CameraValuesState old, CameraState oldCamera, CameraState newCamera, ActivePlayState newActivePlay, ActiveModeState newActiveMode,
        PracticeModeState newPracticeMode, WorldObjectsState newWorldObjects, ControlledPlayersState newControlledPlayers,
        ControlledInstantsState oldControlledInstants, VRState newVr, HardwareState newHardware, PlayerTimeBasedState newPlayerTimeBased,
        TimeState newTime)
    {
        var next = new Draft<CameraValuesState>(old);
        if (newPlayerTimeBased.Dirty || newTime.Dirty || newCamera.Dirty || newActiveMode.Dirty || newActivePlay.Dirty)
        {
            var views = new ViewPoses(
                newCamera, newActivePlay, newActiveMode, newPracticeMode, newWorldObjects, newControlledPlayers, oldControlledInstants, newVr,
                newHardware, newPlayerTimeBased, newTime);
            // Where nobody can be followed, and where nothing has moved, the last pose stays.
            if (views.Current is { } pose && (pose.Position, pose.Rotation) != (old.CameraPosition, old.CameraRotation))
                (next.Edit.CameraPosition, next.Edit.CameraRotation) = (pose.Position, pose.Rotation);
            if (newCamera.CameraView == CAMERA_VIEWS.TWO_D && next.Result.CameraPosition.Y != old.OrthographicSize)
                next.Edit.OrthographicSize = next.Result.CameraPosition.Y;
        }

        if (oldCamera.CameraView != newCamera.CameraView)
            next.Edit.CameraProjection = newCamera.CameraView == CAMERA_VIEWS.TWO_D && !newVr.UsingVR
                ? CAMERA_PROJECTION.ORTHOGRAPHIC : CAMERA_PROJECTION.PERSPECTIVE;
        return next.Result;
    }
}
