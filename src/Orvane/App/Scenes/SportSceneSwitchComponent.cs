using Kelvo;

namespace Orvane;

/// <summary>Shows its object only on the field, or only away from it.</summary>
[AutoGenerateComponentMethods]
public sealed partial class SportSceneSwitchComponent : OrvaneComponent<SportSceneSwitchComponent.Props>
{
    public bool IsActiveInSport { get; init; } = true;

    public struct Props
    {
        public SceneState SceneState;
    }

    protected override IReadOnlyList<Element> Render()
    {
        Object.SetActive((props.SceneState.ActiveScene == SCENES.SPORT) == IsActiveInSport);
        return NoChildren;
    }
}
