namespace Orvane;

/// <summary>Marks the player whom somebody with a headset steers. Nothing uses it yet: <see cref="ControllablePlayerController"/> does the work.</summary>
public sealed class VRControllablePlayerController : ProplessComponent;
