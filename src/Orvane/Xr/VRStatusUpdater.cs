using Engine;

namespace Orvane;

/// <summary>Tells the state whether the user wears a headset, and the user why they see the scene in a window instead.</summary>
public sealed class VRStatusUpdater : ProplessComponent
{
    bool usingVR, hasExplained;

    protected override void OnCreated() => Dispatch(ACTIONS.VR_SET_ACTIVE, usingVR = VRManager.UsingVR());

    protected override void OnFrame()
    {
        if (usingVR != VRManager.UsingVR()) Dispatch(ACTIONS.VR_SET_ACTIVE, usingVR = VRManager.UsingVR());
        if (hasExplained || World.Input.HeadsetProblem is not { } problem) return;
        hasExplained = true;
        Dispatch(ACTIONS.ALERT_POST, new AlertInfo(problem, "", "No Headset"));
    }
}
