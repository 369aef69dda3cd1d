using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Puts the controllers that belong to the user's headset into their hands.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class VRControllerComponent : OrvaneComponent<VRControllerComponent.Props>
{
    string? headset;

    public struct Props
    {
        public Transform LeftParent;
        public Transform RightParent;
    }

    protected override IReadOnlyList<Element> Render() => string.IsNullOrEmpty(headset) ? NoChildren :
    [
        TemplateComponent.Element.Key("L-Hand VR Controller").TemplatePath(VRState.GetTemplateModelName(headset, HAND.LEFT)).Parent(props.LeftParent),
        TemplateComponent.Element.Key("R-Hand VR Controller").TemplatePath(VRState.GetTemplateModelName(headset, HAND.RIGHT)).Parent(props.RightParent),
    ];

    /// <summary>Its name is known once it is put on.</summary>
    protected override void OnFrame()
    {
        if (World.Input.Headset.Head.Name == headset) return;
        headset = World.Input.Headset.Head.Name;
        RunRender();
    }

    protected override void Unmount() => Remove();
}
