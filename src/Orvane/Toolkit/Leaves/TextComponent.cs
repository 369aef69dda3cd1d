/*
 * Shows one text of a list in a pooled label. Build makes it empty, and each render overwrites the
 * text, so a reused label loses the words of its earlier row before Unmount returns it again.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>A line in a list of texts.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class TextComponent : OrvaneComponent<TextComponent.Props>
{
    public struct Props
    {
        public string Text;
    }

    static string TemplatePath(Props props) => "TextListEntry";
    static int MaxPoolSize(Props props) => 25;

    [Template("TextListEntry")]
    public static SceneObject Build() => Make.Text("", Theme.Body);

    protected override IReadOnlyList<Element> Render()
    {
        Object.Get<Label>()!.Text = props.Text;
        return NoChildren;
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);
}
