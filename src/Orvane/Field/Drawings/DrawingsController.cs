using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Keeps a line on the field for every stroke, except while somebody practises.</summary>
[AutoGenerateComponentMethods]
public sealed partial class DrawingsController : OrvaneComponent<DrawingsController.Props>
{
    public struct Props
    {
        public DrawingsState DrawingsState;
        public ActiveModeState ActiveModeState;
    }

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject Build() => new("Drawings", new DrawingsController());

    /// <summary>The place in the list is part of the key: two quick touches can begin in the same moment.</summary>
    protected override IReadOnlyList<Element> Render() => props.ActiveModeState.ModeAllowsCourtVisuals()
        ? [.. props.DrawingsState.Drawings.Select((drawing, index) => WorldDrawing.Element.Key($"{index} {drawing.Id}").Drawing(drawing).Index(index))]
        : NoChildren;
}
