using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Takes its object away while the play lies over a camera's picture, or shows it only then.</summary>
[AutoGenerateComponentMethods]
public sealed partial class HideInAR : OrvaneComponent<HideInAR.Props>
{
    public struct Props
    {
        public ARState ARState;
    }

    public bool showInAR { get; init; }

    protected override IReadOnlyList<Element> Render()
    {
        Object.SetActive(props.ARState.Active == showInAR);
        return NoChildren;
    }
}
