using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Knows how far the free camera may go, and turns the place into a drawing on the whiteboard.</summary>
[AutoGenerateComponentMethods]
public partial class EnvironmentController : OrvaneComponent<EnvironmentController.Props>
{
    public struct Props
    {
        public ActivePlayState ActivePlayState;
        public TeamConfigurationState TeamConfigState;
        public ActiveModeState ActiveModeState;
    }

    SceneObject? surroundings, ceiling;

    // The scene sets these.
    public Collider environmentCollider { get; init; } = null!;

    /// <summary>What is seen of the place, and what stands for it on the whiteboard.</summary>
    public SceneObject Scenery { get; init; } = null!;
    public SceneObject Drawing { get; init; } = null!;

    /// <summary>That of the sport scene; none before it is there and after it has gone.</summary>
    public static EnvironmentController? Instance => World.Current.Find<EnvironmentController>().Live();

    protected bool IsWhiteboard => props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD;

    /// <summary>The nearest place at which a camera may be.</summary>
    public static Vector3 GetPositionInBounds(Vector3 position) => Instance?.environmentCollider.ClosestPoint(position) ?? position;

    protected override void OnCreated()
    {
        World.Set(this);
        surroundings = Scenery.Find("surroundings");
        ceiling = Scenery.Find("ceiling");
        Drawing.SetActive(false);
    }

    /// <summary>
    /// Straight from above a tent or a stand is a riddle, and nobody looks for trees there. What a camera that sees no horizon sees of a
    /// hall's beams lies below it, over the players; a question may take it higher than all of them.
    /// </summary>
    protected override void OnFrame()
    {
        if (World.Get<CameraSet>().OfWindow is not { } camera) return;
        surroundings?.SetActive(!camera.IsOrthographic);
        ceiling?.SetActive(camera.Transform.Position.Y <= Venue.For(Configurator.Sport).RoomMax.Y && SeesHorizon(camera));
    }

    static bool SeesHorizon(Camera camera) =>
        (camera.Transform.Forward + camera.Transform.Up * MathF.Tan(camera.FieldOfView / 2 * Angles.ToRadians)).Y > 0;

    protected override IReadOnlyList<Element> Render()
    {
        Scenery.SetActive(!IsWhiteboard);
        Drawing.SetActive(IsWhiteboard);
        return NoChildren;
    }
}
