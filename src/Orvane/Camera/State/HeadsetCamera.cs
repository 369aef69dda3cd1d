using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Moves the room that a headset is in so that the user's head, wherever it is in that room, ends up at the right place.</summary>
static class HeadsetCamera
{
    /// <summary>In degrees, how far one push of the stick turns.</summary>
    const float SnapAngle = 30;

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

    public static Vector3 Turned(float yaw, Vector3 v) => Vector3.Transform(v, Angles.FromEuler(0, yaw, 0));

    static float Snap(float angle) => MathF.Round(angle / SnapAngle) * SnapAngle;

    static HardwareState.VrHardwareInfo? Headset(HardwareState hardware) =>
        hardware.VrHardwareInfoByDevice.GetValueOrDefault(HardwareState.VR_DEVICE.HMD);
}
