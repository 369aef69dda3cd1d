using System.Numerics;

namespace Orvane;

/// <summary>
/// A whiteboard is seen from straight above. Nobody can move the camera before it, so the play must not be missed there;
/// afterwards the view is the one from before.
/// </summary>
static class WhiteboardCamera
{
    /// <param name="keepsPlace">The user has chosen a place for the flat view.</param>
    public static void Switch(CameraState camera, bool opens, PlayData? play, bool keepsPlace)
    {
        if (opens == camera.BeforeWhiteboard.HasValue) return;
        (camera.FirstPlay, camera.CameraSpeed) = (false, CAMERA_SPEED.FAST);
        if (opens)
        {
            camera.BeforeWhiteboard = (camera.CameraView, camera.UserInputPositionOffset, camera.UserInputRotationOffset,
                camera.FreeLens, camera.FramingOf(camera.CameraView), play);
            (camera.CameraView, camera.FlatFraming) = (CAMERA_VIEWS.TWO_D, keepsPlace ? FRAMING.CHOSEN : FRAMING.PLAY);
        }
        else
        {
            (camera.CameraView, Vector3 position, Vector3 rotation, camera.FreeLens, FRAMING framing, PlayData? before) = camera.BeforeWhiteboard!.Value;
            camera.BeforeWhiteboard = null;
            camera.SetFraming(camera.CameraView, framing);
            camera.SetPosition(camera.CameraView, position);
            camera.SetRotation(camera.CameraView, rotation);
            if (play == before && !camera.IsFramed) return;
        }

        if (play != null && PlayFraming.IsNeeded(camera, camera.CameraView, play)) PlayFraming.Apply(camera, play);
        else if (play == null && opens && !keepsPlace) PlayFraming.ShowField(camera);
    }
}
