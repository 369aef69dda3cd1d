using Engine;

namespace Orvane;

/// <summary>What the user wears.</summary>
public static class VRUtils
{
    static TrackedDevice Headset => World.Current.Input.Headset.Head;

    public static bool IsVRDevicePresent() => Headset.IsPresent;

    /// <summary>One that needs no computer, and is slower for it.</summary>
    public static bool IsQuest() => Headset.Name?.Contains("oculus quest", StringComparison.OrdinalIgnoreCase) == true;
}
