using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>While a jump is aimed: an arc from the hand to the ground, a ring where it ends, and an arrow the way the user will face there.</summary>
[AutoGenerateComponentMethods]
public sealed partial class TeleportLocomotion : OrvaneComponent<TeleportLocomotion.Props>
{
    const float Speed = 8.5f, Gravity = -4, Step = 0.02f, Border = 6;

    readonly LineVisual arc = new() { Width = 0.05f, EndWidth = 0.12f, StartColor = Color.White.WithAlpha(0.2f), EndColor = Color.White, SortingOrder = 60 };
    SceneObject mark = null!; // made before the first render

    /// <summary>The one that aims, and which of both that is.</summary>
    (HAND Side, Transform? Place) hand;

    public struct Props
    {
        public CameraState CameraState;
        public VRState VrState;
    }

    [SceneContent(SceneState.VRSceneName)]
    public static SceneObject InVR() => new("Teleport", new TeleportLocomotion());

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
    public static Vector3 ComputeDestination(Vector3 landing, Vector3 ground, Vector2 low, Vector2 high)
    {
        Vector3 closest = Vector3.Clamp(landing, new Vector3(low.X, 0, low.Y), new Vector3(high.X, 0, high.Y));
        if (closest == landing.Flat() || Vector3.Clamp(ground, new Vector3(low.X, 0, low.Y), new Vector3(high.X, 0, high.Y)) != ground) return closest;
        float share = 1;
        foreach (int axis in new[] { 0, 2 })
            if (closest[axis] != landing[axis]) share = MathF.Min(share, (closest[axis] - ground[axis]) / (landing[axis] - ground[axis]));
        return Vector3.Lerp(ground, landing, share).Flat();
    }

    protected override void DidAwake()
    {
        Object.Add(Marks.Flat("arc", arc));
        mark = new SceneObject("mark").Add(Marks.Ring("ring", 0.45f, 0.07f, Color.White), Marks.Arrowhead("arrow", 0.9f, 0.5f, Theme.AccentLine));
        Object.Add(mark);
    }

    protected override IReadOnlyList<Element> Render()
    {
        TeleportationObject jump = props.VrState.CurrentTeleport;
        bool isAimed = jump is { Teleporting: true, Cancelled: false } && props.CameraState.CameraView == CAMERA_VIEWS.VR;
        arc.IsEnabled = isAimed;
        mark.SetActive(isAimed && jump.Destination != Vector3.Zero);
        mark.Transform.Position = jump.Destination;
        mark.Transform.Rotation = Angles.FromEuler(jump.Facing);
        return NoChildren;
    }

    protected override void OnAfterFrame()
    {
        if (!arc.IsEnabled || Aiming() is not { } aiming) return;
        Vector3 from = aiming.Position + new Vector3(0, VRState.PointerYOffset, 0);
        arc.Points.Clear();
        arc.Points.AddRange(ComputeParabolicPath(from, aiming.Forward * Speed));
        arc.Version++;
        Vector2 field = Globals.GetFieldDimensionsBySport();
        Dispatch(ACTIONS.VR_TELEPORT_UPDATE_PREVIEW_POSITION,
            ComputeDestination(arc.Points[^1], from.Flat(), new Vector2(-field.X - Border, -Border), new Vector2(Border, field.Y + Border)));
    }

    Transform? Aiming()
    {
        HAND side = props.VrState.CurrentTeleport.Hand;
        if (hand.Side != side || hand.Place.Live() == null) hand = (side, HandLook.Of(World, side));
        return hand.Place;
    }
}
