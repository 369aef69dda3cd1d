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
            camera.BeforeWhiteboard = (camera.CameraView, camera.IsFramed, play);
            (camera.CameraView, camera.IsFramed) = (CAMERA_VIEWS.TWO_D, !keepsPlace);
        }
        else
        {
            (camera.CameraView, camera.IsFramed, PlayData? before) = camera.BeforeWhiteboard!.Value;
            camera.BeforeWhiteboard = null;
            if (play == before && !camera.IsFramed) return;
        }

        if (play != null && PlayFraming.IsNeeded(camera, play)) PlayFraming.Apply(camera, play);
    }
}
