/*
 * Stretches a shared beam mesh from a looker's head towards a goal or another player, further as
 * the look progresses. Render picks the colour and finds the transforms at both ends, and
 * setToFromPositions turns them into position, rotation and scale. The mesh is hidden while either
 * end is missing. Since all cones share one mesh, length belongs in the transform and never in the
 * vertices.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Shows one look: a cone that grows from the looker's eyes to what is looked at.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class LookCone : OrvaneComponent<LookCone.Props>
{
    public struct Props
    {
        public LookInstantData LookInstant;
        public ActivePlayState ActivePlayState;
        public ControlledPlayersState ControlledPlayersState;
        public WorldObjectsState WorldObjectsState;
    }

    /// <summary>Metres between the middle of the head and the cone.</summary>
    const float FaceDistance = 0.18f;

    /// <summary>A metre long, and one for all: looks come and go while a play runs.</summary>
    static readonly Mesh Beam = BeamMesh.Cone(length: 1, radius: 0.22f);

    static readonly Color PlayerLookCone = Engine.Ui.Theme.Guide.WithAlpha(0.55f), GoalLookCone = Color.White.WithAlpha(0.55f);

    static string TemplatePath(Props props) => "LookCone";

    [Template("LookCone")]
    internal static SceneObject Build() =>
        new("cone", new LookCone(), Marks.Visual(Beam, PlayerLookCone, Marks.Order.Arrow));

    protected override IReadOnlyList<Element> Render()
    {
        LookInstantData look = props.LookInstant;
        bool isGoal = LookTargets.IsGoal(look.ToId, props.ActivePlayState);
        Marks.Tint(Object.Get<MeshVisual>()!, isGoal ? GoalLookCone : PlayerLookCone);

        IPlayerFigure? user = props.ControlledPlayersState.CurrentFocusedPlayer?.Object.Get<IPlayerFigure>();
        string? userId = props.ControlledPlayersState.CurrentControlledPlayerId;
        // If the looker is the player whom the user controls, the head comes from the focused
        // figure and not from the table of player transforms. Ids are compared by their base.
        Transform? from = user != null && PlayerIdUtils.IdsHaveSameBase(userId, look.FromPlayer) ? user.ReferenceTransforms.Head : HeadOf(look.FromPlayer);
        // Goals are tested first and resolved by the nearest one to the look's location. A look at
        // the user's own player ends at that figure's camera, not at its head.
        Transform? to = isGoal ? GoalManager.Instance?.GetClosestGoalToPoint(look.ToLocation)
            : user != null && PlayerIdUtils.IdsHaveSameBase(userId, look.ToId) ? user.ReferenceTransforms.Camera
            : HeadOf(look.ToId);

        // Until both are there the cone would lie somewhere on the field.
        Object.Get<MeshVisual>()!.IsEnabled = from != null && to != null;
        if (from != null && to != null) setToFromPositions(from.Position, to.Position, look.PercentDone);
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    void setToFromPositions(Vector3 from, Vector3 to, float percentDone)
    {
        Vector3 start = Blend.Towards(from, to, FaceDistance);
        // The root makes the cone shoot out early and slow down: a quarter of the time already
        // gives half the way. The lower bound of 0.05 starts it at about 22 % of the way, so that
        // there is a direction to turn to; the upper one stops it at the target.
        Vector3 way = (to - start) * MathF.Sqrt(Math.Clamp(percentDone, 0.05f, 1));
        Transform.Position = start;
        Transform.Rotation = Angles.Look(way);
        // The mesh is 1 m long, so the z scale is the length in metres, while the far end keeps
        // its radius of 0.22 m.
        Transform.LocalScale = new Vector3(1, 1, way.Length());
    }

    /// <summary>
    /// Null when the player has no live transform or no figure, which makes Render hide the cone.
    /// </summary>
    Transform? HeadOf(string playerId) =>
        props.WorldObjectsState.PlayerTransformForId.GetValueOrDefault(playerId).Live()?.Object.Get<IPlayerFigure>()?.ReferenceTransforms.Head;
}
