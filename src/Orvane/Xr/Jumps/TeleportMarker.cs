/*
 * Puts a disc and a ring of the same Radius where its props say. Render writes the pose into the
 * transform, and Unmount hands the object to the global pool.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Where a jump ends.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate(isGlobal: true)]
public sealed partial class TeleportMarker : OrvaneComponent<TeleportMarker.Props>
{
    public const float Radius = 0.45f;

    public struct Props
    {
        public Vector3 Position;
    }

    static string TemplatePath(Props props) => "VRTeleportMarker";
    static int MaxPoolSize(Props props) => 1;

    [Template("VRTeleportMarker")]
    internal static SceneObject Build() => new SceneObject("marker", new TeleportMarker()).Add(
        Marks.Disc("ground", Radius, Theme.Ink1.WithAlpha(0.8f), Marks.Order.Focus), Marks.Ring("ring", Radius, 0.06f, Color.White, Marks.Order.Arrow));

    protected override IReadOnlyList<Element> Render()
    {
        (Transform.Position, Transform.Rotation) = (props.Position, Quaternion.Identity);
        return NoChildren;
    }

    /// <summary>
    /// Frees the object under its TemplatePath and destroys nothing, so Render has to set both
    /// position and rotation anew for the next jump.
    /// </summary>
    protected override void Unmount() => GlobalPoolManager.Instance.Free(TemplatePath(props), Object);
}
