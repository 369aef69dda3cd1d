/*
 * Sends this user's pose into the session through NetworkingUtils, using the Dispatch of the
 * component. Once awake it sends without a condition; after that each Render compares props with
 * oldProps, or in VR reads the hardware's dirty flag, and sends only on a change. Nothing is
 * drawn. Send picks between the plain camera pose and the tracked head and hands.
 */
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Tells the others in a session where this device's user is and looks: at once, and whenever that changes.</summary>
[AutoGenerateComponentMethods]
[MountMethod_EmptyChild]
public sealed partial class NetworkClientFollower : OrvaneComponent<NetworkClientFollower.Props>
{
    public struct Props
    {
        public NetworkState Network;
        public CameraState CameraState;
        public CameraValuesState CameraValues;
        public ConfigState ConfigState;
        public HardwareState Hardware;
    }

    string? UserName => props.ConfigState.CurrentUserData?.Attributes?.DisplayFirst;

    /// <summary>Who turns to another player moves, too.</summary>
    string? SeenThrough => props.CameraState.CameraView == CAMERA_VIEWS.FIRST ? GetStore().appState.ActivePlayState.ActivePlayerId : null;

    /// <summary>
    /// Render tells changes only, so without this a user who stands still might stay unknown to the
    /// others.
    /// </summary>
    protected override void DidAwake() => Send();

    protected override IReadOnlyList<Element> Render()
    {
        // In VR the camera's own values are not compared. Otherwise a step counts from about
        // 0.00001 units, the root of the limit in HasMoved.
        bool isNews = VRManager.UsingVR()
            ? props.Hardware.Dirty
            : HasMoved(props.CameraValues.CameraPosition, oldProps.CameraValues.CameraPosition)
                || HasMoved(props.CameraValues.CameraRotation, oldProps.CameraValues.CameraRotation)
                || LensOf(props) != LensOf(oldProps);
        if (isNews) Send();
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    /// <summary>Also when it is no number any more.</summary>
    static bool HasMoved(Vector3 now, Vector3 before) => !((now - before).LengthSquared() < 1e-10f);

    /// <summary>
    /// 0 stands for the flat view, as the avatar reads it, so a switch of projection is news even
    /// when the camera stays put.
    /// </summary>
    static float LensOf(in Props props) =>
        props.CameraValues.CameraProjection == CAMERA_PROJECTION.ORTHOGRAPHIC ? 0 : props.CameraState.FieldOfView;

    void Send()
    {
        (Vector3 position, Vector3 rotation) = (props.CameraValues.CameraPosition, props.CameraValues.CameraRotation);
        if (VRManager.UsingVR()) dispatchVrData();
        else NetworkingUtils.SendPlayerDataToHost(Dispatch, UserName, position, rotation, LensOf(props), SeenThrough);
    }

    /// <summary>Head and hands are tracked in the user's room, which the camera has placed and turned on the field.</summary>
    void dispatchVrData()
    {
        // Only the turn about the vertical axis counts: at 90 degrees a hand at (0, 0, 1) comes to
        // (1, 0, 0), and then the camera's position is added.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, props.CameraState.UserInputRotationOffset.Y * Angles.ToRadians);
        HardwareState.VrHardwareInfo OnField(HardwareState.VR_DEVICE device)
        {
            // A device without an entry counts as zero, which puts it at the camera's own position
            // and rotation.
            HardwareState.VrHardwareInfo? tracked = props.Hardware.VrHardwareInfoByDevice.GetValueOrDefault(device);
            return new(
                Vector3.Transform(tracked?.Position ?? default, turn) + props.CameraValues.CameraPosition,
                (tracked?.Rotation ?? default) + props.CameraValues.CameraRotation);
        }

        NetworkingUtils.SendPlayerDataToHost(
            Dispatch, UserName, OnField(HardwareState.VR_DEVICE.HMD), World.Input.Headset.Head.Name, OnField(HardwareState.VR_DEVICE.LEFT_HAND),
            OnField(HardwareState.VR_DEVICE.RIGHT_HAND), props.CameraState.CameraView == CAMERA_VIEWS.VR, SeenThrough);
    }
}
