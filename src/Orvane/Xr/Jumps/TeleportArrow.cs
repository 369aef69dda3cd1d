/*
 * Draws the arrow at the aimed landing place, turned the way the user will face. Build makes its
 * two shapes once for the pooled template, and Render then only moves and turns the object from
 * the props that TeleportLocomotion passes. Unmount hands the object back under the same template
 * path.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>The way that the user will face after a jump.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate(isGlobal: true)]
public sealed partial class TeleportArrow : OrvaneComponent<TeleportArrow.Props>
{
    public struct Props
    {
        public Vector3 Position;

        /// <summary>In degrees.</summary>
        public Vector3 EulerAngles;
    }

    static string TemplatePath(Props props) => "VRTeleportArrow";
    static int MaxPoolSize(Props props) => 1;

    /// <summary>A dark one below a smaller light one can be seen on any ground.</summary>
    [Template("VRTeleportArrow")]
    internal static SceneObject Build() =>
        new SceneObject("arrow", new TeleportArrow()).Add(Shape(0.05f, Theme.Ink1, Marks.Order.Arrow), Shape(0, Color.White, Marks.Order.Arrow + 1));

    protected override IReadOnlyList<Element> Render()
    {
        (Transform.Position, Transform.Rotation) = (props.Position, Angles.FromEuler(props.EulerAngles));
        return NoChildren;
    }

    protected override void Unmount() => GlobalPoolManager.Instance.Free(TemplatePath(props), Object);

    static SceneObject Shape(float edge, Color color, Marks.Order order)
    {
        // The shaft starts 0.1 beyond the marker's radius and the tip lies 0.8 beyond it. An edge
        // of 0.05 widens the shaft's half from 0.09 to 0.14 and pushes the tip out by 0.1, which
        // leaves a dark rim around the light shape.
        const float Start = TeleportMarker.Radius + 0.1f, Neck = Start + 0.3f, Tip = Neck + 0.4f, Shaft = 0.09f, Head = 0.27f;
        return Marks.Filled("shape", new FlatShape().Fill(
        [
            new(-Shaft - edge, Start - edge), new(-Shaft - edge, Neck - edge), new(-Head - 2 * edge, Neck - edge), new(0, Tip + 2 * edge),
            new(Head + 2 * edge, Neck - edge), new(Shaft + edge, Neck - edge), new(Shaft + edge, Start - edge),
        ]).ToMesh("arrow"), color, order);
    }
}
