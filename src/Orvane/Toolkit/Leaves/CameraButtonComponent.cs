/*
 * Shows one camera choice as a button that sends its Action with its Index, and marks the chosen
 * one by weight and plate colour. Build puts a UIButtonHandler on the template, each render fills
 * handler, label and tint from props, and Unmount destroys the object instead of pooling it.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>A view or a place of the camera, to be chosen from a menu.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class CameraButtonComponent : OrvaneComponent<CameraButtonComponent.Props>
{
    static readonly StateColors Selected = new(Theme.Ink5, Theme.Ink5);

    public struct Props
    {
        public ACTIONS Action;
        public int Index;
        public string Name;
        public bool IsSelected;
    }

    static string TemplatePath(Props props) => "CameraButton";

    [Template("CameraButton")]
    public static SceneObject Build() => Button("", ButtonLook.Quiet).With(new UIButtonHandler()).Sized(height: 48)
        .Set<Label>(name => name.Style = Theme.Compact with { Align = TextAlign.Center, MaxLines = 1 });

    protected override IReadOnlyList<Element> Render()
    {
        UIButtonHandler handler = Object.Get<UIButtonHandler>()!;
        handler.SetData(props.Index);
        handler.SetAction(props.Action);

        Label name = Object.GetBelow<Label>()!;
        (name.Text, name.Weight) = (props.Name, props.IsSelected ? 700 : 400);
        // Both cases assign a value, so a button that loses its selection goes back to the Quiet
        // plate, just as its weight falls from 700 to 400.
        Object.Get<StateTint>()!.Colors = props.IsSelected ? Selected : ButtonLook.Quiet.Plate;
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();
}
