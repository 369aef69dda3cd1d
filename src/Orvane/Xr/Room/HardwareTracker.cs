using System.Numerics;
using Engine;
using VR_DEVICE = Orvane.HardwareState.VR_DEVICE;

namespace Orvane;

/// <summary>
/// Tells the store in every frame where head and hands are. Only the scene for headsets has one: a still headset would spoil the aim of others.
/// </summary>
public sealed class HardwareTracker : ProplessComponent
{
    protected override void OnFrame()
    {
        (TrackedDevice head, TrackedDevice left, TrackedDevice right) = World.Input.Headset;
        Dispatch(ACTIONS.VR_HMD_MOVE, new Dictionary<VR_DEVICE, (Vector3, Vector3)>
        {
            [VR_DEVICE.HMD] = PoseOf(head),
            [VR_DEVICE.LEFT_HAND] = PoseOf(left),
            [VR_DEVICE.RIGHT_HAND] = PoseOf(right),
        });
    }

    static (Vector3, Vector3) PoseOf(in TrackedDevice device) => device.IsPresent ? (device.Position, Angles.ToEuler(device.Rotation)) : default;
}
