using Kelvo;

namespace Orvane;

/// <summary>Follows how a play is watched. It shows nothing itself: the controls on the screen have menus of their own.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PlayModeController : OrvaneComponent<PlayModeController.Props>
{
    public struct Props
    {
        public PlayModeStateContainer PlayModeState;
    }
}
