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

    /// <summary>A notch leaves this part of the distance.</summary>
    const float WheelNotch = 1.16f;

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
                float metresPerUnit = MetresPerUnit(SETTINGS.CAMERA_TOUCH_SPEED_MOVE, frameTime);
                if (camera.CameraView == CAMERA_VIEWS.TWO_D) metresPerUnit *= camera.UserInputPositionOffset.Y * CameraReferences.OrthographicScalar;
                return pixels * new Vector2(1, stretch) * (metresPerPixel / metresPerUnit);
            default:
                return Turn(pixels, camera.CameraView == CAMERA_VIEWS.FIRST ? LookDegrees : OrbitDegrees);
        }
    }

    /// <summary>
    /// Turns the wheel into a pinch and a drag that together take the camera a part of the way to what the pointer is on.
    /// </summary>
    public static (float Pinch, Vector2 Drag) Approach(float notches, Vector2 pointer, CameraState state, Camera camera, float frameTime)
    {
        float share = 1 - MathF.Pow(WheelNotch, -notches);
        float pinchMetres = MetresPerUnit(SETTINGS.CAMERA_TOUCH_SPEED_ZOOM, frameTime);
        float dragMetres = MetresPerUnit(SETTINGS.CAMERA_TOUCH_SPEED_MOVE, frameTime);
        switch (state.CameraView)
        {
            case CAMERA_VIEWS.FREE:
                Ray sight = camera.RayThrough(pointer);
                Vector3 way = sight.Direction * share * Math.Min(sight.ToHeight(0) ?? LongestReach, LongestReach);
                Vector3 ahead = Angles.FromHeading(state.UserInputRotationOffset.Y), right = Angles.FromHeading(state.UserInputRotationOffset.Y + 90);
                return (1 - way.Y / pinchMetres, -new Vector2(Vector3.Dot(way, right), Vector3.Dot(way, ahead)) / dragMetres);
            case CAMERA_VIEWS.TWO_D:
                Vector3 eye = state.UserInputPositionOffset;
                // At its lowest and highest the view stays where it is.
                float height = state.Bounded(CAMERA_VIEWS.TWO_D, eye with { Y = eye.Y * (1 - share) }).Y;
                Vector2 aside = (pointer - camera.PixelRect.Center) * (2 * (eye.Y - height) / camera.PixelRect.Height);
                return (1 + (eye.Y - height) / pinchMetres, -aside / (dragMetres * height * CameraReferences.OrthographicScalar));
            default:
                return (1 + 2 * share, Vector2.Zero);
        }
    }

    public static Vector2 Look(Vector2 pixels) => Turn(pixels, LookDegrees);

    /// <summary>How far the camera goes in this frame for one unit of a gesture at the default speed.</summary>
    static float MetresPerUnit(SETTINGS speed, float frameTime) =>
        SettingsState.ScaleSetting(speed, 0.5f) * 60 * Math.Clamp(frameTime, 0.001f, CameraState.LongestMove);

    static Vector2 Turn(Vector2 pixels, float degrees) =>
        pixels * (degrees / World.Current.Screen.Size.Y / SettingsState.ScaleSetting(SETTINGS.CAMERA_TOUCH_SPEED_ROTATION, 0.5f));
}
