/*
 * Turns a headset movement report into new poses per device; other actions return the old state
 * itself. Devices that the report leaves out keep their last pose.
 */
using System.Numerics;
using Kelvo;
using VR_DEVICE = Orvane.HardwareState.VR_DEVICE;

namespace Orvane;

public static class HardwareReducer
{
    public static HardwareState Reduce(HardwareState old, OrvaneAction action)
    {
        if (action.Action != ACTIONS.VR_HMD_MOVE) return old;
        var next = new Draft<HardwareState>(old);
        foreach ((VR_DEVICE device, (Vector3 position, Vector3 rotation)) in action.Get<IReadOnlyDictionary<VR_DEVICE, (Vector3, Vector3)>>())
        {
            var known = next.Edit.VrHardwareInfoByDevice;
            // Reposition measures the displacement from the last position; a device seen for the
            // first time has none, so its displacement is zero.
            if (known.TryGetValue(device, out HardwareState.VrHardwareInfo? info)) info.Reposition(position, rotation);
            else known.Add(device, new(position, rotation));
        }

        return next.Result;
    }
}
