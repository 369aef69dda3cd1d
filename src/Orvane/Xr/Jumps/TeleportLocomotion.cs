using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>While a jump is aimed: an arc from the hand to the ground, and at its end a mark and an arrow the way the user will face there.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate(isGlobal: true)]
public sealed partial class TeleportLocomotion : OrvaneComponent<TeleportLocomotion.Props>
{
    const float Speed = 8.5f, Gravity = -4, Step = 0.02f, EdgeWidth = 0.012f, Arm = 1;

    LineVisual[] arcs = []; // found before the first render

    public struct Props
    {
        public TeleportationObject TeleportObj;
    }

    static string TemplatePath(Props props) => "VRTeleportLocomotion";
    static int MaxPoolSize(Props props) => 1;

    [Template("VRTeleportLocomotion")]
    internal static SceneObject Build() => new SceneObject("arc", new TeleportLocomotion()).Add(
        new SceneObject("edge", Arc(2 * EdgeWidth, Engine.Ui.Theme.Ink1, 60)), new SceneObject("line", Arc(0, Color.White, 61)));

    /// <summary>Where a thing flies that leaves a place at a speed, down to the ground.</summary>
    public static List<Vector3> ComputeParabolicPath(Vector3 from, Vector3 velocity)
    {
        var path = new List<Vector3>();
        for (float t = 0; from.Y > 0; t += Step)
        {
            Vector3 point = At(t);
            if (point.Y >= 0) path.Add(point);
            if (point.Y <= 0) break;
        }

        // From below the ground a hand may never reach it.
        float root = MathF.Sqrt(MathF.Max(velocity.Y * velocity.Y - 2 * from.Y * Gravity, 0));
        path.Add(At(MathF.Max((root - velocity.Y) / Gravity, (-velocity.Y - root) / Gravity)));
        return path;

        Vector3 At(float t) => from + velocity * t + new Vector3(0, Gravity * t * t / 2, 0);
    }

    /// <summary>Beyond the border the jump ends on it, on the way to where it would have gone.</summary>
    public static Vector3 ComputeDestination(Vector3 landing, Vector3 ground, (Vector3 Low, Vector3 High) border)
    {
        Vector3 closest = Vector3.Clamp(landing, border.Low, border.High);
        if (closest == landing.Flat()) return closest;
        // Who stands outside comes as near to the landing as they can. Before the border only an arm reaches over it.
        Vector3 inside = Vector3.Clamp(ground, border.Low, border.High);
        if (Vector3.Distance(ground, inside) > Arm) return closest;
        ground = inside;
        float share = 1;
        foreach (int axis in new[] { 0, 2 })
            if (closest[axis] != landing[axis]) share = MathF.Min(share, (closest[axis] - ground[axis]) / (landing[axis] - ground[axis]));
        return Vector3.Lerp(ground, landing, share).Flat();
    }

    protected override void DidAwake() => arcs = [.. Object.GetAllBelow<LineVisual>()];

    protected override IReadOnlyList<Element> Render()
    {
        TeleportationObject jump = props.TeleportObj;
        if (jump.Cancelled || jump.Destination == Vector3.Zero) return NoChildren;
        return
        [
            TeleportMarker.Element.Parent(Object.Root).Position(jump.Destination),
            TeleportArrow.Element.Parent(Object.Root).Position(jump.Destination).EulerAngles(jump.Facing),
        ];
    }

    protected override void OnAfterFrame()
    {
        foreach (LineVisual arc in arcs) arc.IsEnabled = !props.TeleportObj.Cancelled;
        if (props.TeleportObj.Cancelled) return;
        Vector3 from = Transform.Position + new Vector3(0, VRState.PointerYOffset, 0);
        List<Vector3> path = ComputeParabolicPath(from, Transform.Forward * Speed);
        foreach (LineVisual arc in arcs)
        {
            arc.Points.Clear();
            arc.Points.AddRange(path);
            // However the hand is turned, it is a flat band in the air.
            arc.Transform.Rotation = Angles.FromEuler(90, 0, 0);
        }

        Dispatch(ACTIONS.VR_TELEPORT_UPDATE_PREVIEW_POSITION, ComputeDestination(path[^1], from.Flat(), CourtWrapper.GetCourtBorderBounds()));
    }

    protected override void Unmount()
    {
        foreach (LineVisual arc in arcs) arc.Points.Clear();
        GlobalPoolManager.Instance.Free(TemplatePath(props), Object);
    }

    /// <summary>Thin at the hand, where it is near to the eyes.</summary>
    static LineVisual Arc(float edge, Color color, int order) => new()
    {
        Width = 0.014f + edge / 2,
        EndWidth = 0.06f + edge,
        HasRoundEnds = true,
        StartColor = color,
        EndColor = color,
        SortingOrder = order,
    };
}
