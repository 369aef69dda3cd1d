using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Takes every click on the screen as an answer.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class ButtonFullscreenInvisibleComponent : OrvaneComponent<ButtonFullscreenInvisibleComponent.Props>
{
    public struct Props
    {
        public ACTIONS Action;
        public object? Data;
    }

    static string TemplatePath(Props props) => "Button_FullScreen_Invisible";
    static int MaxPoolSize(Props props) => 1;

    [Template("Button_FullScreen_Invisible")]
    public static SceneObject Build() => new SceneObject("Button", new UiRect(), new Image { Color = Color.Clear }, new Button(), new UIButtonHandler()).Fill();

    protected override IReadOnlyList<Element> Render()
    {
        // With each render: the button may come from the pool, with what it sent for somebody else.
        UIButtonHandler button = Object.Get<UIButtonHandler>()!;
        button.SetData(props.Data);
        button.SetAction(props.Action);
        return NoChildren;
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);
}
