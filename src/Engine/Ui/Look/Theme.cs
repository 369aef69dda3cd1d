namespace Engine.Ui;

/// <summary>The colours, letters and measures of every screen. Nothing else names a colour for a plate or a text.</summary>
public static class Theme
{
    /// <summary>Grounds from the deepest to the lightest: full screens, panels, what is disabled, controls, their hover, chosen plates.</summary>
    public static readonly Color Ink0 = Color.FromRgb(0x151417), Ink1 = Color.FromRgb(0x222124), Ink2 = Color.FromRgb(0x2D2C30),
        Ink3 = Color.FromRgb(0x383739), Ink4 = Color.FromRgb(0x48474B), Ink5 = Color.FromRgb(0x656466);

    /// <summary>Plates over the field.</summary>
    public static readonly Color Glass = Ink1.WithAlpha(0.88f), Stick = Ink1.WithAlpha(0.34f), StickLine = Color.White.WithAlpha(0.42f);
    public static readonly Color Line = Color.White.WithAlpha(0.1f), LineOnGlass = Color.White.WithAlpha(0.18f);

    /// <summary>Behind a dialog.</summary>
    public static readonly Color Veil = Ink0.WithAlpha(0.66f);

    public static readonly Color Text1 = Color.FromRgb(0xF5F5F5), Text2 = Color.FromRgb(0xBDBBC2), Text3 = Color.FromRgb(0xA6A4AB),
        TextOff = Color.FromRgb(0x7C7A80), Outline = Color.FromRgb(0x808080);

    public static readonly Color Paper = Color.White, Paper2 = Color.FromRgb(0xEDECEF),
        TextPaper = Color.FromRgb(0x333333), TextPaper2 = Color.FromRgb(0x5E5D62);

    /// <summary>"Do this next": one of it on a screen.</summary>
    public static Color Accent => Livery.Accent;
    public static Color AccentHover => Livery.AccentHover;
    public static Color AccentPressed => Livery.AccentPressed;
    public static Color AccentOff => Livery.AccentOff;

    /// <summary>Texts and signs on it, and those in its colour on a light ground: dark where a club's is too light.</summary>
    public static Color OnAccent => IsAccentLight ? Ink1 : Color.White;
    public static Color AccentOnPaper => IsAccentLight ? Ink1 : Accent;

    /// <summary>Thin lines and small signs in the accent's colour.</summary>
    public static Color AccentLine => Livery.AccentLine;

    public static readonly Color Success = Color.FromRgb(0x86FF3A), SuccessFill = Color.FromRgb(0x1AB31A), Warning = Color.FromRgb(0xFFB020),
        Error = Color.FromRgb(0xFF8A80), Wrong = Color.FromRgb(0xEF291A), WrongFill = Color.FromRgb(0xB31A1A), Guide = Color.FromRgb(0xFFD23F);

    /// <summary>What leads a practising user: their ghost, its way, and where they catch.</summary>
    public static readonly Color Lead = Color.FromRgb(0x22D3F7);

    /// <summary>What lies over a control that has no plate of its own while it is pointed at or pressed.</summary>
    public static readonly Color Hover = Color.White.WithAlpha(0.08f), Press = Color.White.WithAlpha(0.14f);

    public static readonly TextStyle Title = Type(28, 34, 700) with { IsTitle = true }, Heading = Type(22, 28, 700) with { IsTitle = true },
        PlayName = Type(26, 32, 700) with { IsTitle = true },
        Section = Type(20, 26, 700), Body = Type(18, 26, 400) with { Wraps = true }, Control = Type(18, 24, 500),
        Compact = Type(16, 20, 500), Caption = Type(14, 18, 700);

    public const float PanelRadius = 15, ControlRadius = 10, InnerRadius = 7;
    public const float FocusWidth = 3, FocusGap = 3, FocusEdge = 2;

    public static readonly Shadow Low = new(0, 2, 8, Color.Black.WithAlpha(0.28f)), High = new(0, 12, 32, Color.Black.WithAlpha(0.5f)),
        Side = new(8, 0, 32, Color.Black.WithAlpha(0.45f));

    /// <summary>Seconds: colours of a pressed control, a toggle's knob, drawers and panels, fades.</summary>
    public const float PressTime = 0.1f, ToggleTime = 0.25f, PanelTime = 0.3f, FadeTime = 0.25f;

    static bool IsAccentLight => Accent.Lightness > 0.6f;

    static Livery Livery => World.Current.Get<Livery>();

    static TextStyle Type(float size, float line, int weight) => new(size, weight, Text1) { LineHeight = line };
}
