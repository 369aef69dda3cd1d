using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Moves the room that a headset is in so that the user's head, wherever it is in that room, ends up at the right place.</summary>
static class HeadsetCamera
{
    /// <summary>In degrees, how far one push of the stick turns.</summary>
    const float SnapAngle = 30;

    /// <summary>Metres from the ball. From further away players are small, and what a question asks about is out of sight.</summary>
    const float Near = 12;

    public static float Yaw(HardwareState hardware) => Headset(hardware)?.Rotation.Y ?? 0;

    public static Vector3 Position(HardwareState hardware) => Headset(hardware)?.Position ?? Vector3.Zero;

    public static void Put(CameraState camera, Vector3 place, HardwareState hardware) =>
        camera.SetPosition(CAMERA_VIEWS.VR, (place - Turned(camera.UserInputRotationOffset.Y, Position(hardware))).Flat());

    /// <summary>Turns the room about the user's head.</summary>
    public static void Turn(CameraState camera, Vector3 rotation, HardwareState hardware)
    {
        Vector3 head = Position(hardware).Flat();
        camera.SetPosition(camera.CameraView,
            camera.UserInputPositionOffset + Turned(camera.UserInputRotationOffset.Y, head) - Turned(rotation.Y, head));
        camera.SetRotation(camera.CameraView, rotation);
    }

    public static void SnapTurn(CameraState camera, Vector2 stick, HardwareState hardware)
    {
        Vector3 rotation = camera.UserInputRotationOffset;
        Turn(camera, new Vector3(-Snap(SnapAngle * stick.Y - rotation.X), Snap(rotation.Y + SnapAngle * stick.X), rotation.Z), hardware);
    }

    /// <summary>Brings the user to a play that begins far from them: behind the ball, from where its holder sees the others.</summary>
    public static void Join(ref Draft<CameraState> next, PlayTimingData play, HardwareState hardware)
    {
        PlaceOfPlay place = PlaceOfPlay.Of(play);
        if (place.All is not [Vector3 ball, ..]) return;
        Vector3 middle = PlayFraming.Middle(place.All);
        // Nobody has flown over the first play yet, and a flight begins where all of it can be seen.
        if (next.Result.FirstPlay || IsFar(next.Result.PositionOf(CAMERA_VIEWS.FREE))) Stand(ref next, CAMERA_VIEWS.FREE, behind: 8, height: 4);
        if (IsFar(next.Result.PositionOf(CAMERA_VIEWS.VR))) Stand(ref next, CAMERA_VIEWS.VR, behind: 4, height: 0);
        if (next.Result.FirstPlay) next.Edit.FirstPlay = false;

        bool IsFar(Vector3 user) => Vector3.Distance(user.Flat(), ball) > Near;

        void Stand(ref Draft<CameraState> next, CAMERA_VIEWS view, float behind, float height)
        {
            // A little to the right, or the holder would hide the others.
            Vector3 way = (middle - ball).Flat().Direction(), right = Vector3.Cross(Vector3.UnitY, way);
            Vector3 user = CourtWrapper.Inside(ball - way * behind + right * 1.2f);
            float yaw = Angles.ToEuler(Angles.Look(middle - user)).Y - Yaw(hardware);
            next.Edit.SetRotation(view, new Vector3(0, yaw, 0));
            next.Edit.SetPosition(view, user - Turned(yaw, Position(hardware)).Flat() + new Vector3(0, height, 0));
        }
    }

    public static Vector3 Turned(float yaw, Vector3 v) => Vector3.Transform(v, Angles.FromEuler(0, yaw, 0));

    static float Snap(float angle) => MathF.Round(angle / SnapAngle) * SnapAngle;

    static HardwareState.VrHardwareInfo? Headset(HardwareState hardware) =>
        hardware.VrHardwareInfoByDevice.GetValueOrDefault(HardwareState.VR_DEVICE.HMD);
}
