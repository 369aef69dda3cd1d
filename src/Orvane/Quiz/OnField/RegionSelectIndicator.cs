/*
 * Shows a dot and a pulsing ring at a tapped place, on an object that comes from a pool. Render
 * moves it, recolours it when the colour differs and restarts the pulse when the place does. After
 * each frame the whole mark is enlarged if the camera is so far away that the dot would become too
 * small.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Marks the place on the ground that was tapped.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate(isGlobal: true)]
public sealed partial class RegionSelectIndicator : OrvaneComponent<RegionSelectIndicator.Props>
{
    const float Radius = 0.39f;

    /// <summary>In pixels: from far away the dot no longer shrinks.</summary>
    const float SmallestRadius = 5;

    public struct Props
    {
        public Vector3 Location;

        /// <summary>White without one.</summary>
        public Color? Color;
    }

    Pulse pulse = null!; // found when it wakes up

    static string TemplatePath(Props props) => "RegionSelect";
    static int MaxPoolSize(Props props) => 1;

    [Template("RegionSelect")]
    public static SceneObject Build() => new SceneObject("RegionSelect", new RegionSelectIndicator()).Add(
        Marks.Disc("dot", Radius, Color.White, Marks.Order.Focus), Marks.Ring("ring", Radius, 0.09f, Color.White, Marks.Order.Focus).With(new Pulse()));

    protected override void DidAwake() => pulse = Object.GetBelow<Pulse>(alsoInactive: true)!;

    protected override IReadOnlyList<Element> Render()
    {
        Transform.Position = props.Location;
        // The pulse gets the colour too, because it tints the ring with its own Color at every
        // restart and while fading; otherwise the ring would fall back to the former one.
        if (IsFirstRender || props.Color != oldProps.Color) Marks.Recolor(Object, pulse.Color = props.Color ?? Engine.Color.White);
        // Compares squares: 1e-10 stands for a hundredth of a millimetre. A new render at the same
        // place lets the running pulse go on.
        if (Vector3.DistanceSquared(props.Location, oldProps.Location) >= 1e-10f) pulse.ResetPulse();
        return NoChildren;
    }

    protected override void OnAfterFrame()
    {
        if (World.Get<CameraSet>().OfWindow is not { } camera) return;
        float pixels = Radius * camera.PixelsPerMetre(camera.ToScreen(Transform.Position).Z);
        // At 3 pixels per metre the radius is 1.17 pixels, so the mark grows about 4.3 times; from
        // 5 pixels up the growth stays 1. The floor of 0.1 avoids a division by zero and caps the
        // growth at 50. The pulse scales the ring's own transform, so the two factors multiply.
        float growth = MathF.Max(1, SmallestRadius / MathF.Max(pixels, 0.1f));
        Transform.LocalScale = new Vector3(growth, 1, growth);
    }

    protected override void Unmount() => GlobalPoolManager.Instance.Free("RegionSelect", Object);
}
