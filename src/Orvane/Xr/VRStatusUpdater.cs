namespace Orvane;

/// <summary>Tells the state whether the user wears a headset, which is decided when the program starts.</summary>
public sealed class VRStatusUpdater : ProplessComponent
{
    protected override void OnCreated() => Dispatch(ACTIONS.VR_SET_ACTIVE, VRManager.UsingVR());
}
