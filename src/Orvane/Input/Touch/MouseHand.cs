using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>
/// Turns pixels of the mouse into the gestures' own measure, so that at the default speeds the grabbed piece of the field stays
/// under the pointer, however high the camera is.
/// </summary>
sealed class MouseHand
{
    /// <summary>Beyond this the ground runs away to the horizon.</summary>
    const float LongestReach = 45;

    /// <summary>How far a drag over the height of the picture turns the head, or the camera about a player.</summary>
    const float LookDegrees = 110, OrbitDegrees = 220;

    float metresPerPixel;
    float stretch = 1;

    /// <summary>Takes hold of the field at a point of the window.</summary>
    public void Grab(Camera camera, Vector2 at)
    {
        float picture = camera.PixelRect.Height;
        if (camera.IsOrthographic)
        {
            (metresPerPixel, stretch) = (2 * camera.HalfHeight / picture, 1);
            return;
        }

        float reach = Math.Min(camera.RayThrough(at).ToHeight(0) ?? LongestReach, LongestReach);
        metresPerPixel = 2 * reach * MathF.Tan(camera.FieldOfView / 2 * Angles.ToRadians) / picture;
        // The flatter one looks, the more ground lies between two lines of the picture.
        stretch = Math.Clamp(reach / Math.Max(camera.Transform.Position.Y, 1), 1, 3);
    }

    public Vector2 Drag(Vector2 pixels, CameraState camera, float frameTime)
    {
        switch (camera.CameraView)
        {
            case CAMERA_VIEWS.FREE or CAMERA_VIEWS.TWO_D:
                float metresPerUnit = SettingsState.ScaleSetting(SETTINGS.CAMERA_TOUCH_SPEED_MOVE, 0.5f) * 60 * Math.Clamp(frameTime, 0.001f, CameraState.LongestMove);
                if (camera.CameraView == CAMERA_VIEWS.TWO_D) metresPerUnit *= camera.UserInputPositionOffset.Y * CameraReferences.OrthographicScalar;
                return pixels * new Vector2(1, stretch) * (metresPerPixel / metresPerUnit);
            default:
                return Turn(pixels, camera.CameraView == CAMERA_VIEWS.FIRST ? LookDegrees : OrbitDegrees);
        }
    }

    public static Vector2 Look(Vector2 pixels) => Turn(pixels, LookDegrees);

    static Vector2 Turn(Vector2 pixels, float degrees) =>
        pixels * (degrees / World.Current.Screen.Size.Y / SettingsState.ScaleSetting(SETTINGS.CAMERA_TOUCH_SPEED_ROTATION, 0.5f));
}
