/*
 * Builds picture buttons in two sizes from one layout and fills them from an IconButtonData. The
 * Large flag picks the template, Render then sets icon, caption and click handler on the mounted
 * object, and Unmount destroys it.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>A picture with a caption that does something when it is clicked.</summary>
/// <param name="SpriteAddress">The name of an icon, or the address of a drawing; none for a button without a picture.</param>
public sealed record IconButtonData(string Text, Action OnClick, string? SpriteAddress = null, bool IsSpriteSvg = true, bool Large = false);

[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class IconButton : OrvaneComponent<IconButton.Props>
{
    public struct Props
    {
        public IconButtonData Data;
    }

    static string TemplatePath(Props props) => props.Data.Large ? "LargeIconButton" : "SmallIconButton";

    [Template("LargeIconButton")]
    internal static SceneObject Large() => Build(216, 196, 56, Theme.Control with { Size = 20, LineHeight = 26 });

    [Template("SmallIconButton")]
    internal static SceneObject Small() => Build(159, 98, 28, Theme.Compact);

    protected override IReadOnlyList<Element> Render()
    {
        Image icon = Object.Find("Icon")!.Get<Image>()!;
        icon.Object.SetActive(props.Data.SpriteAddress != null);
        // Without an address the icon was just switched off and keeps its earlier sprite unseen.
        if (props.Data.SpriteAddress is { } address) icon.Sprite = props.Data.IsSpriteSvg ? Sprite.Icon(address) : Sprite.Drawing(address);
        Object.GetBelow<Label>()!.Text = props.Data.Text;
        Button button = Object.Get<Button>()!;
        // Render can run again on the same button. Without clearing, each run would add another
        // handler, and after three renders one click would call OnClick three times.
        button.Clicked.Clear();
        button.Clicked.Add(props.Data.OnClick);
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    /// <summary>
    /// Icon offset and caption height scale with the button: at a height of 196 they are -27.44 and
    /// 78.4, at 98 they are -13.72 and 39.2. The caption is 16 narrower than the button.
    /// </summary>
    static SceneObject Build(float width, float height, float icon, TextStyle caption) => Pressable(ButtonLook.Secondary).Sized(width, height).Holding(
        Icon("tools").Pin(Side.Center, 0, height * -0.14f, icon, icon),
        Text("", caption with { Align = TextAlign.Center, Wraps = true, MaxLines = 2 }).Set<Label>(label => label.Vertical = TextVertical.Top)
            .Pin(Side.Bottom, 0, 0, width - 16, height * 0.4f));
}
