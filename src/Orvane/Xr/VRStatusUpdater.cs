namespace Orvane;

/// <summary>Keeps the state in step with <see cref="VRManager.UsingVR"/>.</summary>
public sealed class VRStatusUpdater : ProplessComponent
{
    bool usingVR;

    protected override void OnCreated() => Tell(VRManager.UsingVR());

    protected override void OnFrame()
    {
        if (VRManager.UsingVR() != usingVR) Tell(VRManager.UsingVR());
    }

    void Tell(bool value)
    {
        usingVR = value;
        Dispatch(ACTIONS.VR_SET_ACTIVE, value);
    }
}
