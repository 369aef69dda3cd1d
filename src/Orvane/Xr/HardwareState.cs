using System.Numerics;
using Kelvo;

namespace Orvane;

/// <summary>Where the headset and the hands are.</summary>
public sealed class HardwareState : BaseStateContainer
{
    public enum VR_DEVICE { HMD, RIGHT_HAND, LEFT_HAND }

    public readonly Dictionary<VR_DEVICE, VrHardwareInfo> VrHardwareInfoByDevice = [];

    /// <param name="rotation">In degrees.</param>
    public sealed class VrHardwareInfo(Vector3 position, Vector3 rotation)
    {
        public Vector3 Position { get; private set; } = position;
        public Vector3 Rotation { get; private set; } = rotation;

        /// <summary>The way since the last report.</summary>
        public Vector3 Displacement { get; private set; }

        public void Reposition(Vector3 position, Vector3 rotation) =>
            (Displacement, Position, Rotation) = (position - Position, position, rotation);
    }
}
