using System.Numerics;

namespace Engine.Ui;

public static partial class Make
{
    /// <summary>A button with a text, and an icon to its left if it has one.</summary>
    public static SceneObject Button(string text, ButtonLook look, string? icon = null)
    {
        SceneObject button = Pressable(look);
        SceneObject label = Text(text, Theme.Control with { Align = TextAlign.Center, MaxLines = 1 }).With(look.ContentTint);
        if (icon == null) return button.Holding(label.Fill(new Padding(8, 0, 8, 0)));
        return button.Holding(Row(10, default, Icon(icon).With(look.ContentTint).Sized(24, 24), label)
            .Set<HorizontalLayout>(row => { row.Align = TextAlign.Center; row.FillsAcross = false; }).Fill());
    }

    /// <summary>For a way on, whose arrow points away from the text.</summary>
    public static SceneObject IconLast(this SceneObject button)
    {
        SceneObject row = button.Children[0];
        row.Add(row.Children[0]);
        return button;
    }

    /// <summary>A button that only shows an icon.</summary>
    public static SceneObject IconButton(string icon, ButtonLook look, float size = 26) =>
        Pressable(look).Holding(Icon(icon).With(look.ContentTint).Pin(Side.Center, 0, 0, size, size));

    /// <summary>The body of a button, for contents of another kind.</summary>
    public static SceneObject Pressable(ButtonLook look) => new("Button", new UiRect(),
        new RoundedImage { Corners = look.Radius, Shadow = look.Shadow, Rim = look.Rim, Color = look.Plate.Normal },
        new Button(), new StateTint(look.Plate) { Chosen = look.ChosenPlate }, new FocusRing { Corners = look.Radius, IsInside = look.HasRingInside });

    public static SceneObject Toggle(bool isOn = false)
    {
        SceneObject track = Pill(Theme.Ink4).Fill().Out(out RoundedImage trackImage);
        trackImage.Reach = 10;
        SceneObject knob = Pill(Theme.Text2).Pin(Side.Center, 0, 0, 24, 24).Out(out RoundedImage knobImage);
        var toggle = new Toggle();
        toggle.Show(isOn);
        return new SceneObject("Toggle", new UiRect(), toggle, new FadeGroup(), new FocusRing { Corners = 16 },
            new ToggleLook { Track = trackImage, Knob = knobImage }).Holding(track, knob).Sized(64, 32);
    }

    /// <summary>A well with a segment for each text, one of them chosen.</summary>
    public static SceneObject Choice(params ReadOnlySpan<string> texts)
    {
        SceneObject group = Row(2, 4).Named("Choice").With(new RoundedImage { Color = Theme.Ink0, Corners = Theme.ControlRadius });
        foreach (string text in texts)
        {
            group.Add(Pressable(ButtonLook.Segment).Set<RoundedImage>(plate => plate.Reach = 4).Stretched().Sized(width: 0)
                .Holding(Text(text, Theme.Compact with { Align = TextAlign.Center, MaxLines = 1 }).With(ButtonLook.Segment.ContentTint).Fill()));
        }

        return group.With(new RadioGroup()).With(new ChoiceLook());
    }

    /// <summary>Large segments with an icon over each text: the navigation between panels.</summary>
    public static SceneObject Choice(params ReadOnlySpan<(string Icon, string Text)> segments)
    {
        ButtonLook look = ButtonLook.Segment with { Radius = Theme.ControlRadius };
        SceneObject group = Row(4, 6).Named("Choice").With(new RoundedImage { Color = Theme.Ink1, Corners = Theme.PanelRadius });
        foreach ((string icon, string text) in segments)
        {
            group.Add(Pressable(look).Stretched().Sized(width: 0).Holding(
                Icon(icon).With(look.ContentTint).Pin(Side.Center, 0, -11, 26, 26),
                Text(text, Theme.Caption with { Align = TextAlign.Center, MaxLines = 1 }).With(look.ContentTint).Pin(Side.Center, 0, 15, 104, 18)));
        }

        return group.With(new RadioGroup()).With(new ChoiceLook());
    }

    public static SceneObject Dropdown(ButtonLook look, string? icon = null, float rowHeight = 52)
    {
        SceneObject caption = Name("", Theme.Control).With(look.ContentTint).Out(out Label captionLabel);
        SceneObject arrow = Icon("chevron-down", Theme.Text2).Out(out Image arrowImage);
        SceneObject? sign = icon == null ? null : Icon(icon, Theme.Text2).Pin(Side.Left, 16, 0, 24, 24);
        var plate = new RoundedImage { Corners = Theme.ControlRadius, Shadow = look.Shadow, Color = look.Plate.Normal };
        var dropdown = new Dropdown { Caption = captionLabel, List = DropdownList, Row = DropdownRow, RowHeight = rowHeight };
        SceneObject made = new SceneObject("Dropdown", new UiRect(), plate, dropdown,
            new StateTint(look.Plate) { Chosen = new StateColors(look.Plate.Hovered, look.Plate.Disabled) },
            new FocusRing { Corners = Theme.ControlRadius }, new DropdownLook { Arrow = arrowImage, Caption = captionLabel, Sign = sign })
                .Holding(caption, arrow);
        return sign == null ? made : made.Holding(sign);
    }

    static SceneObject DropdownList() => Plate(Theme.Ink3, Theme.ControlRadius, Theme.High).Named("List")
        .Holding(Scrolling(Box().Named("Rows")).Fill(6));

    static SceneObject DropdownRow(string text)
    {
        SceneObject caption = Name(text, Theme.Control)
            .With(new StateTint(new StateColors(Theme.Text1, Theme.TextOff)) { Chosen = ButtonLook.Segment.ChosenContent })
            .Fill(new Padding(12, 0, 40, 0)).Out(out Label label);
        SceneObject check = Icon("check", Theme.TextPaper).Pin(Side.Right, 12, 0, 20, 20);
        return new SceneObject("Row", new UiRect(), new RoundedImage { Corners = Theme.InnerRadius }, new Toggle(),
            new StateTint(ButtonLook.Segment.Plate) { Chosen = ButtonLook.Segment.ChosenPlate },
            new RowLook { Text = label, Check = check }, new FocusRing { Corners = Theme.InnerRadius, IsInside = true }).Holding(caption, check);
    }

    /// <summary>A field for a text, with a hint in it while it is empty.</summary>
    public static SceneObject TextField(string placeholder, bool isPassword = false, bool hasLines = false, int limit = 0)
    {
        var padding = new Padding(16, hasLines ? 12 : 0, 16, hasLines ? 12 : 0);
        TextStyle style = Theme.Control with { Weight = 400 };
        SceneObject hint = Text(placeholder, style, Theme.Text3).Named("Placeholder").With(new StateTint(new StateColors(Theme.Text3, Theme.TextOff)))
            .Set<Label>(label => label.Vertical = hasLines ? TextVertical.Top : TextVertical.Middle).Fill(padding);
        SceneObject? bar = hasLines ? ScrollBar(inset: 6, ends: 8) : null;
        var face = new TextFieldFace { Style = style, Color = Theme.Text1, Bar = bar?.Get<ScrollBar>() };
        SceneObject text = new SceneObject("Text", new UiRect(), face).Fill(padding);
        SceneObject error = Icon("error", Theme.Error).Named("Error").Pin(Side.Right, 16, 0, 24, 24).Off();
        var field = new TextField { Placeholder = hint, Face = face, HasLines = hasLines, IsPassword = isPassword, CharacterLimit = limit };
        SceneObject made = new SceneObject("TextField", new UiRect(), new RoundedImage { Corners = Theme.ControlRadius }, field,
            new StateTint(new StateColors(Theme.Ink3, Theme.Ink2)), new FieldLook { ErrorIcon = error }).Holding(hint, text, error);
        return bar == null ? made : made.Holding(bar);
    }

    /// <summary>Lets a tall content be scrolled; it is as high as it likes and as wide as there is room.</summary>
    /// <param name="barInset">How far from the right edge the bar stands. It should be 12 from the edge of its panel.</param>
    public static SceneObject Scrolling(SceneObject content, float barInset = 0)
    {
        UiRect inside = content.GetOrAdd<UiRect>();
        (inside.AnchorMin, inside.AnchorMax, inside.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        SceneObject bar = ScrollBar(barInset).Out(out ScrollBar scrollBar);
        return new SceneObject("Scroll", new UiRect(), new Image { Color = Color.Clear }, new Mask(),
            new ScrollView { Content = inside, BarDown = scrollBar }).Holding(content, bar);
    }

    /// <summary>Along the right edge of its parent. It is pressed more easily than its width shows.</summary>
    static SceneObject ScrollBar(float inset, float ends = 0)
    {
        const float width = 6, reach = 24;
        SceneObject handle = Pill(Theme.Ink5).Fill(new Padding(reach - inset - width, 0, inset, 0)).Out(out UiRect handleRect);
        return new SceneObject("ScrollBar", new UiRect { AnchorMin = Vector2.UnitX, OffsetMin = new Vector2(-reach, ends), OffsetMax = new Vector2(0, -ends) },
            new Image { Color = Color.Clear }, new ScrollBar { Handle = handleRect }).Holding(handle);
    }

    /// <summary>A list of any length whose rows are as high as their content; <see cref="Engine.Ui.LongList.Show"/> says how many there are.</summary>
    /// <param name="fill">Shows the item of an index in a row that may have shown another one.</param>
    public static SceneObject LongList(Func<SceneObject> row, Action<SceneObject, int> fill, float usualHeight) =>
        Scrolling(Box().Named("Rows")).Out(out ScrollView scroll)
            .With(new LongList { Scroll = scroll, Row = row, Fill = fill, UsualHeight = usualHeight });

    /// <summary>Texts in columns under a header that sorts them. In a column it is as high as all its rows; where there is less room they scroll.</summary>
    public static SceneObject Table()
    {
        const float rowHeight = 44;
        Table? table = null;
        SceneObject header = Box().Named("Header").With(new TableHeader()).Sized(height: rowHeight);
        SceneObject rows = LongList(() => Plate(Color.Clear, Theme.InnerRadius).Named("Row").With(new TableRow()).Sized(height: rowHeight),
            (row, place) => table!.Fill(row, place), rowHeight).Out(out LongList list);
        return Column(0, default, header, rows).Named("Table").With(table = new Table { Header = header, List = list });
    }

    /// <summary>A track with a knob. It can be pressed anywhere on its height.</summary>
    public static SceneObject Slider(float min, float max, float value, bool isWhole = false) =>
        Slider(min, max, value, new SliderLook { IsWhole = isWhole });

    public static SceneObject Slider(float min, float max, float value, SliderLook look)
    {
        SceneObject fill = Pill(look.Fill).Fill().Out(out UiRect fillRect);
        SceneObject knob = Pill(Color.White, Theme.Low).Out(out UiRect knobRect);
        knobRect.AnchorMin = knobRect.AnchorMax = new Vector2(0, 0.5f);
        knobRect.Size = new Vector2(look.Knob);
        SceneObject track = Pill(look.Track).Out(out UiRect trackRect).Holding(fill, knob);
        (trackRect.AnchorMin, trackRect.AnchorMax) = (new Vector2(0, 0.5f), new Vector2(1, 0.5f));
        (trackRect.OffsetMin, trackRect.OffsetMax) = (new Vector2(look.Knob / 2, -look.Thickness / 2), new Vector2(-look.Knob / 2, look.Thickness / 2));
        var slider = new Slider { Track = trackRect, Fill = fillRect, Knob = knobRect, IsWhole = look.IsWhole };
        slider.SetRange(min, max);
        slider.Show(value);
        return new SceneObject("Slider", new UiRect(), new Image { Color = Color.Clear }, slider, new FocusRing { Corners = 10 }).Holding(track);
    }
}

/// <summary>Colours and measures of a slider.</summary>
public sealed record SliderLook
{
    public Color Track { get; init; } = Theme.Ink4;
    public Color Fill { get; init; } = Theme.Text1;
    public float Thickness { get; init; } = 6;
    public float Knob { get; init; } = 26;
    public bool IsWhole { get; init; }

    /// <summary>The play position over the field.</summary>
    public static SliderLook Scrubber => new() { Track = Color.White.WithAlpha(0.26f), Fill = Theme.AccentLine, Thickness = 8, Knob = 28 };
}
