using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Puts any template into the scene and keeps it in its place.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class TemplateComponent : OrvaneComponent<TemplateComponent.Props>
{
    /// <summary>In the world, in metres and degrees; without them the template's own placement holds.</summary>
    public struct Props
    {
        public string TemplatePath;
        public Vector3? Position;
        public Vector3? EulerRotation;
    }

    static string TemplatePath(Props props) => props.TemplatePath;

    protected override IReadOnlyList<Element> Render()
    {
        if (props.Position is { } position) Transform.Position = position;
        if (props.EulerRotation is { } rotation) Transform.Rotation = Angles.FromEuler(rotation);
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();
}
