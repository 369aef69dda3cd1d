using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Where a play will be laid over a camera's picture. Nothing moves it yet: a desktop's camera does not know where it stands.</summary>
[AutoGenerateComponentMethods]
public sealed partial class ARController : OrvaneComponent<ARController.Props>
{
    public struct Props
    {
        public ARState ARState;
    }

    public Template? ARContainerTemplate { get; init; }
    public ARObjectsContainer? arContainer { get; init; }

    protected override IReadOnlyList<Element> Render() => NoChildren;
}

/// <summary>Holds what lies over the picture.</summary>
public sealed class ARObjectsContainer : ProplessComponent;
