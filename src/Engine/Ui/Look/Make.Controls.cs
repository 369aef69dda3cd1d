using System.Numerics;

namespace Engine.Ui;

public static partial class Make
{
    /// <summary>A button with a text, and an icon to its left if it has one.</summary>
    public static SceneObject Button(string text, ButtonLook look, string? icon = null)
    {
        SceneObject button = Pressable(look);
        SceneObject label = Text(text, Theme.Control with { Align = TextAlign.Center, MaxLines = 1 }).With(new StateTint(look.Content));
        if (icon == null) return button.Holding(label.Fill(new Padding(8, 0, 8, 0)));
        return button.Holding(Row(10, default, Icon(icon).With(new StateTint(look.Content)).Sized(24, 24), label)
            .Set<HorizontalLayout>(row => { row.Align = TextAlign.Center; row.FillsAcross = false; }).Fill());
    }

    /// <summary>A button that only shows an icon.</summary>
    public static SceneObject IconButton(string icon, ButtonLook look, float size = 26) =>
        Pressable(look).Holding(Icon(icon).With(new StateTint(look.Content)).Pin(Side.Center, 0, 0, size, size));

    /// <summary>The body of a button, for contents of another kind.</summary>
    public static SceneObject Pressable(ButtonLook look) => new("Button", new UiRect(),
        new RoundedImage { Corners = look.Radius, Shadow = look.Shadow, Color = look.Plate.Normal },
        new Button(), new StateTint(look.Plate), new FocusRing { Corners = look.Radius });

    public static SceneObject Toggle(bool isOn = false)
    {
        SceneObject track = Pill(Theme.Ink4).Fill().Out(out RoundedImage trackImage);
        SceneObject knob = Pill(Theme.Text2).Pin(Side.Center, 0, 0, 24, 24).Out(out RoundedImage knobImage);
        var toggle = new Toggle();
        toggle.Show(isOn);
        return new SceneObject("Toggle", new UiRect(), toggle, new FadeGroup(), new FocusRing { Corners = 16 },
            new ToggleLook { Track = trackImage, Knob = knobImage }).Holding(track, knob).Sized(64, 32);
    }

    /// <summary>A well with a segment for each text, one of them chosen.</summary>
    public static SceneObject Choice(params ReadOnlySpan<string> texts)
    {
        SceneObject group = Row(0, 4).Named("Choice").With(new RoundedImage { Color = Theme.Ink0, Corners = Theme.ControlRadius });
        foreach (string text in texts)
        {
            group.Add(Pressable(ButtonLook.Quiet with { Radius = Theme.InnerRadius }).Stretched()
                .Holding(Text(text, Theme.Compact with { Align = TextAlign.Center, MaxLines = 1 }).With(new StateTint(default)).Fill()));
        }

        return group.With(new RadioGroup()).With(new ChoiceLook());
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
    public static readonly SliderLook Scrubber = new() { Track = Color.White.WithAlpha(0.26f), Fill = Theme.AccentLine, Thickness = 8, Knob = 28 };
}
