/*
 * Holds the canvas that notes and highlights are parented to, and renders one element for each
 * tutorial still in AvailableTutorials. When the reducer takes a segment off that list, the next
 * render leaves its element out.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>The root of all tutorials, and the ground that their notes and highlights lie on.</summary>
[AutoGenerateComponentMethods]
public sealed partial class TutorialManager : OrvaneComponent<TutorialManager.Props>
{
    public struct Props
    {
        public TutorialState TutorialState;
    }

    public required SceneObject canvas { get; init; }

    public static SceneObject ParentCanvas => World.Current.Find<TutorialManager>()!.canvas;

    [SceneContent(SceneState.GameSharedSceneName, order: 40)]
    public static SceneObject Build()
    {
        var ground = new SceneObject("TutorialCanvas", new Canvas { Order = ScreenOrder.Tutorials, Rooms = NarrowWindow.FieldRooms });
        return new SceneObject("TutorialManager", new TutorialManager { canvas = ground }).Holding(ground);
    }

    protected override void DidAwake() => World.Set(this);

    /// <summary>
    /// The lookup throws for a segment without an entry in BySegment, so a new enum value needs one
    /// there.
    /// </summary>
    protected override IReadOnlyList<Element> Render() => [.. props.TutorialState.AvailableTutorials.Select(segment => Tutorials.BySegment[segment]())];
}
