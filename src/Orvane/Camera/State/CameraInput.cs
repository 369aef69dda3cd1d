/*
 * Turns one input action into changes of the user's offsets in the camera draft. Apply picks the
 * gesture and scales the raw input by the speeds in the settings. For most gestures Glide, Look,
 * Drag, Zoom or Lift then choose by the draft's view which axis changes, and a view that such a
 * method does not list ignores the gesture. CameraReducer calls Apply after its own switch and
 * compares the offsets before and after, to learn whether the user really moved something.
 */
using System.Numerics;
using Kelvo;

namespace Orvane;

/// <summary>What sticks, fingers and sliders do to the current view, at the speeds that the user has set. A held stick sends an action each frame.</summary>
static class CameraInput
{
    public static void Apply(ref Draft<CameraState> next, OrvaneAction action, SettingsState settings, bool isDrawing, bool usingVR, HardwareState hardware)
    {
        CAMERA_VIEWS view = next.Result.CameraView;
        // Turns over only the vertical part of stick looks and two-finger pans. One-finger drags
        // and the slider keep their direction.
        float up = settings.GetSetting<bool>(SETTINGS.CAMERA_INVERT_Y_AXIS) ? -1 : 1;
        switch (action.Action)
        {
            case ACTIONS.INPUT_LEFT_JOYSTICK_MOVE when view is CAMERA_VIEWS.FREE or CAMERA_VIEWS.TWO_D:
                Glide(next.Edit, action.Get<Vector2>() * Speed(SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE));
                break;
            case ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE:
            // The condition belongs to this label alone: the right stick gets here in every view,
            // the action stick only in this one.
            case ACTIONS.INPUT_ACTION_JOYSTICK when view == CAMERA_VIEWS.PRACTICE_FIRST:
                Look(ref next, action.Get<Vector2>() * new Vector2(1, up), Speed(SETTINGS.CAMERA_JOYSTICK_SPEED_ROTATION), usingVR);
                break;
            case ACTIONS.INPUT_SLIDER_MOVE:
                Lift(ref next, action.Get<Vector2>().Y, Speed(SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE), Speed(SETTINGS.CAMERA_JOYSTICK_SPEED_ZOOM));
                break;
            case ACTIONS.INPUT_SNAP_ROTATE:
                HeadsetCamera.SnapTurn(next.Edit, action.Get<Vector2>(), hardware);
                break;
            case ACTIONS.INPUT_SNAP_MOVE:
                // Normalizing keeps the direction and drops the strength: (0, 0.5) and (0, 1) both
                // give a step of 4 times the speed.
                Vector2 step = Vector2.Normalize(action.Get<Vector2>()) * 4 * Speed(SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE);
                // The headset's yaw counts along with the user's turn, so that the step is
                // relative to where the head looks.
                next.Edit.PerformRelativeTranslation(-next.Result.UserInputRotationOffset.Y - HeadsetCamera.Yaw(hardware), step);
                break;
            // The order of the cases matters: sticks, slider and snaps above still work while
            // somebody draws, but the finger gestures below must not, since the same fingers draw
            // the line.
            case var _ when isDrawing:
                break;
            case ACTIONS.INPUT_FINGER_PAN:
                Drag(ref next, action.Get<(Vector2 Focus, Vector2 Delta)>().Delta, Speed(SETTINGS.CAMERA_TOUCH_SPEED_MOVE),
                    Speed(SETTINGS.CAMERA_TOUCH_SPEED_ROTATION));
                break;
            case ACTIONS.INPUT_TWO_FINGER_PAN:
                Vector2 delta = action.Get<Vector2>() * new Vector2(1, up);
                float turn = Speed(SETTINGS.CAMERA_TOUCH_SPEED_ROTATION);
                // Two fingers turn the free view because one finger already moves it. In other
                // views they do the same as one.
                if (view == CAMERA_VIEWS.FREE) next.Edit.AddToRotation(new Vector3(-delta.Y, delta.X, 0) * turn);
                else Drag(ref next, delta, Speed(SETTINGS.CAMERA_TOUCH_SPEED_MOVE), turn);
                break;
            case ACTIONS.INPUT_FINGER_ZOOM:
                // A factor of 1 changes nothing. 1.2 gives -0.2 times the speed and brings the
                // camera nearer, 0.8 gives +0.2 and takes it away.
                Zoom(ref next, (1 - action.Get<float>()) * Speed(SETTINGS.CAMERA_TOUCH_SPEED_ZOOM));
                break;
            case ACTIONS.INPUT_FINGER_ROTATE when view == CAMERA_VIEWS.TWO_D:
                next.Edit.AddToRotation(new Vector3(0, action.Get<float>() * Speed(SETTINGS.CAMERA_TOUCH_SPEED_ROTATION), 0));
                break;
        }

        float Speed(SETTINGS setting) => settings.GetSettingScaled(setting);
    }

    /// <summary>Over the ground, as seen on the screen. A flat view moves by the same share of what it shows at every height.</summary>
    static void Glide(CameraState camera, Vector2 offset)
    {
        // At a height of 20 the same stroke goes twice as far over the ground as at 10.
        if (camera.CameraView == CAMERA_VIEWS.TWO_D) offset *= camera.UserInputPositionOffset.Y * CameraReferences.OrthographicScalar;
        camera.PerformRelativeTranslation(-camera.UserInputRotationOffset.Y, offset);
    }

    static void Look(ref Draft<CameraState> next, Vector2 stick, float speed, bool usingVR)
    {
        switch (next.Result.CameraView)
        {
            case CAMERA_VIEWS.FREE or CAMERA_VIEWS.FIRST:
                next.Edit.KeepTurning(new Vector3(-stick.Y, stick.X, 0) * speed);
                break;
            case CAMERA_VIEWS.THIRD:
                // Leaves Y alone, since in this view Zoom and Lift use it for the distance.
                next.Edit.KeepTurning(new Vector3(-stick.X, 0, stick.Y) * speed);
                break;
            case CAMERA_VIEWS.PRACTICE_FIRST:
                // With a headset the speed setting does not count here, and the stick's value goes
                // in as it is.
                next.Edit.KeepTurning(new Vector3(-stick.Y, stick.X, 0) * (usingVR ? 1 : speed));
                break;
        }
    }

    /// <summary>The scene goes with the finger.</summary>
    static void Drag(ref Draft<CameraState> next, Vector2 delta, float move, float turn)
    {
        // These views are raised by the turning speed, which is too much for a height: a stroke of
        // 5 at speed 2 lowers the camera by 1, not 10.
        const float RaiseSlower = 10;
        switch (next.Result.CameraView)
        {
            case CAMERA_VIEWS.FREE or CAMERA_VIEWS.TWO_D:
                Glide(next.Edit, -delta * move);
                break;
            case CAMERA_VIEWS.THIRD:
                next.Edit.AddToRotation(new Vector3(-delta.X, 0, delta.Y) * turn);
                break;
            case CAMERA_VIEWS.FIRST:
                // The signs are opposite to those in Look: a stick turns the eyes, while a finger
                // pulls the scene and so turns the eyes the other way.
                next.Edit.AddToRotation(new Vector3(delta.Y, -delta.X, 0) * turn);
                break;
            case CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE:
                next.Edit.AddToPosition(new Vector3(0, -delta.Y * turn / RaiseSlower, 0));
                break;
        }
    }

    static void Zoom(ref Draft<CameraState> next, float away)
    {
        switch (next.Result.CameraView)
        {
            case CAMERA_VIEWS.FREE or CAMERA_VIEWS.TWO_D:
                next.Edit.AddToPosition(new Vector3(0, away, 0));
                break;
            case CAMERA_VIEWS.THIRD:
                next.Edit.AddToRotation(new Vector3(0, away, 0));
                break;
        }
    }

    static void Lift(ref Draft<CameraState> next, float up, float move, float zoom)
    {
        switch (next.Result.CameraView)
        {
            case CAMERA_VIEWS.FREE or CAMERA_VIEWS.TWO_D:
                next.Edit.AddToPosition(new Vector3(0, up * move, 0));
                break;
            case CAMERA_VIEWS.THIRD:
                // Sliding up lessens the distance here, while in the free and flat views it raises
                // the camera, which takes it further off.
                next.Edit.KeepTurning(new Vector3(0, -up * zoom, 0));
                break;
            case CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE:
                next.Edit.AddToPosition(new Vector3(0, up * zoom / 2, 0));
                break;
        }
    }
}
