using Kelvo;

namespace Orvane;

public sealed class PlayModeStateContainer : BaseStateContainer
{
    /// <summary>The on-screen joysticks and keys are shown.</summary>
    public bool ShowControls = true;
}
