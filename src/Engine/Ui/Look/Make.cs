namespace Engine.Ui;

/// <summary>What screens are made of. <c>using static Engine.Ui.Make;</c> lets a template read like its picture.</summary>
public static partial class Make
{
    /// <summary>Only a place, with nothing to see.</summary>
    public static SceneObject Box(params ReadOnlySpan<SceneObject> children) => new SceneObject("Box", new UiRect()).Add(children);

    public static SceneObject Plate(Color color, Corners corners = default, Shadow shadow = default) =>
        new("Plate", new UiRect(), new RoundedImage { Color = color, Corners = corners, Shadow = shadow });

    public static SceneObject Panel() => Plate(Theme.Ink1, Theme.PanelRadius, Theme.High).Named("Panel");

    /// <summary>A plate over the field.</summary>
    public static SceneObject Glass() => Plate(Theme.Glass, Theme.PanelRadius, Theme.Low).Named("Glass");

    public static SceneObject Pill(Color color, Shadow shadow = default) =>
        new("Pill", new UiRect(), new RoundedImage { Color = color, IsPill = true, Shadow = shadow });

    public static SceneObject Outline(Color color, float width, Corners corners) => new("Outline", new UiRect(),
        new RoundedImage { Color = color, BorderWidth = width, Corners = corners, CatchesPointer = false });

    public static SceneObject Text(string text, TextStyle style) =>
        new("Text", new UiRect(), new Label { Text = text, Style = style, Color = style.Color, CatchesPointer = false });

    public static SceneObject Text(string text, TextStyle style, Color color) => Text(text, style with { Color = color });

    /// <summary>For names of any length: a long one takes a second line, and smaller letters if it must.</summary>
    public static SceneObject Name(string text, TextStyle style) =>
        Text(text, style with { LineHeight = 1.12f * style.Size, Wraps = true, MaxLines = 2 }).Set<Label>(label => label.SmallestSize = 14);

    /// <summary>A text whose tags count: b, color, size, mono, link. Never for what people typed.</summary>
    public static SceneObject RichText(string text, TextStyle style) => Text(text, style).Set<Label>(label => label.IsPlain = false);

    /// <summary>The underlined ground of a link, over its letters.</summary>
    internal static SceneObject Link(Color color) => new SceneObject("Link", new UiRect(), new RoundedImage { Corners = 4 }, new Button(),
        new StateTint(ButtonLook.Quiet.Plate), new FocusRing { Corners = 4 }).Holding(Line(color).Pin(Side.Bottom, 0, 2, 0, 1).Set<UiRect>(line =>
        (line.AnchorMin, line.AnchorMax, line.OffsetMin, line.OffsetMax) = (default, System.Numerics.Vector2.UnitX, new(0, 2), new(0, 3))));

    /// <summary>Lets what people typed stand in a rich text letter by letter: behind a joint that nobody sees, no tag begins.</summary>
    public static string Untagged(string text) => text.Replace("<", "<\u2060");

    public static SceneObject Icon(string name, Color? color = null) =>
        new("Icon", new UiRect(), new Image { Sprite = Sprite.Icon(name), Color = color ?? Theme.Text1, CatchesPointer = false });

    public static SceneObject Drawing(string address) =>
        new("Drawing", new UiRect(), new Image { Sprite = Sprite.Drawing(address), CatchesPointer = false });

    /// <summary>A thin line across its parent, or down it.</summary>
    public static SceneObject Line(Color? color = null) => Plate(color ?? Theme.Line).Named("Line");

    public static SceneObject Row(float spacing, Padding padding = default, params ReadOnlySpan<SceneObject> children) =>
        new SceneObject("Row", new UiRect(), new HorizontalLayout { Spacing = spacing, Padding = padding, Vertical = TextVertical.Middle }).Add(children);

    public static SceneObject Column(float spacing, Padding padding = default, params ReadOnlySpan<SceneObject> children) =>
        new SceneObject("Column", new UiRect(), new VerticalLayout { Spacing = spacing, Padding = padding }).Add(children);

    /// <summary>A bar that is as full as its image says.</summary>
    public static SceneObject Bar(Color color, Color track, out Image fill) =>
        Pill(track).Named("Bar").Holding(Pill(color).Fill().Out(out fill));

    public static SceneObject LoadingWheel() =>
        new("Wheel", new UiRect(), new Ring { Color = Theme.AccentLine, Track = Theme.Ink4, FillAmount = 0.25f }, new Spin());
}
