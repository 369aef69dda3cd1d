using Engine;

namespace Orvane;

/// <summary>Tells the state whether the user wears a headset, and the user when that ends without their doing.</summary>
public sealed class VRStatusUpdater : ProplessComponent
{
    bool usingVR;

    protected override void OnCreated() => Dispatch(ACTIONS.VR_SET_ACTIVE, usingVR = VRManager.UsingVR());

    protected override void OnFrame()
    {
        if (usingVR == VRManager.UsingVR()) return;
        Dispatch(ACTIONS.VR_SET_ACTIVE, usingVR = VRManager.UsingVR());
        if (World.Input.HeadsetProblem is { } problem) Dispatch(ACTIONS.ALERT_POST, new AlertInfo(problem, "", "No Headset"));
    }
}
