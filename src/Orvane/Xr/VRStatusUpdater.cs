using Engine;

namespace Orvane;

/// <summary>Tells the state whether the user wears a headset, and the user why they see the scene in a window instead.</summary>
public sealed class VRStatusUpdater : ProplessComponent
{
    bool usingVR;

    protected override void OnCreated()
    {
        Dispatch(ACTIONS.VR_SET_ACTIVE, usingVR = VRManager.UsingVR());
        // Nobody puts a headset on later, so without one there is nothing to watch for.
        IsEnabled = usingVR || World.Input.HeadsetProblem != null;
    }

    protected override void OnFrame()
    {
        if (usingVR != VRManager.UsingVR()) Dispatch(ACTIONS.VR_SET_ACTIVE, usingVR = VRManager.UsingVR());
        if (World.Input.HeadsetProblem is not { } problem) return;
        Dispatch(ACTIONS.ALERT_POST, new AlertInfo(problem, "", "No Headset"));
        IsEnabled = false;
    }
}
