namespace Engine.Ui;

/// <summary>What a club changes of the theme. Each world has its own, set before its first screen is built.</summary>
public sealed record Livery
{
    public Color Accent { get; init; } = Color.FromRgb(0xC61A24);
    public Color AccentHover { get; init; } = Color.FromRgb(0xD4242F);
    public Color AccentPressed { get; init; } = Color.FromRgb(0xA3131C);
    public Color AccentOff { get; init; } = Theme.Ink2;
    public Color AccentLine { get; init; } = Color.FromRgb(0xEB3B46);

    /// <summary>The address of a font among the assets. None: titles are set like everything else.</summary>
    public string? TitleFont { get; init; }
}
