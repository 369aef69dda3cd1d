using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Says that a play has been opened once everybody has seen it.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PlaySetupController : OrvaneComponent<PlaySetupController.Props>
{
    int announced;

    public struct Props
    {
        public PlaySetupState PlaySetupState;
    }

    [SceneContent(SceneState.InitialSceneName)]
    public static SceneObject InInitial() => new("Play Setup", new PlaySetupController());

    protected override IReadOnlyList<Element> Render()
    {
        int loads = props.PlaySetupState.LoadCount;
        if (loads == announced) return NoChildren;

        // Before the dispatch, which renders this component again.
        announced = loads;
        Dispatch(ACTIONS.SYSTEM_PLAY_LOADED);
        return NoChildren;
    }
}
