/*
 * Shows a row's text on a pooled button and passes the row's Data to its Callback on a click. The
 * click handler is added on waking, so Render only sets the label, and Unmount gives the object
 * back to the pool.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>A button in a list that somebody else renders.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class ButtonComponent : OrvaneComponent<ButtonComponent.Props>
{
    public struct Props
    {
        public string Text;
        public Action<object?>? Callback;
        public object? Data;
    }

    static string TemplatePath(Props props) => "Button_StandardBranded_Kelvo";
    static int MaxPoolSize(Props props) => 50;

    [Template("Button_StandardBranded_Kelvo")]
    public static SceneObject Build() => Make.Button("", ButtonLook.Secondary).Sized(height: 48);

    /// <summary>
    /// Props are read at the time of the click, so a later render's Callback and Data take effect
    /// without a second handler. With a null Callback the click does nothing.
    /// </summary>
    protected override void DidAwake() => Object.Get<Button>()!.Clicked.Add(() => props.Callback?.Invoke(props.Data));

    protected override IReadOnlyList<Element> Render()
    {
        Object.GetBelow<Label>()!.Text = props.Text;
        return NoChildren;
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);
}
