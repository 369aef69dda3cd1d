namespace Orvane;

/// <summary>Marks the player whom somebody with a headset steers. <see cref="ControllablePlayerController"/> does the work, as without one.</summary>
public sealed class VRControllablePlayerController : ProplessComponent;
