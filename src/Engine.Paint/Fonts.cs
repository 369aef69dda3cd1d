using SkiaSharp;
using Topten.RichTextKit;

namespace Engine.Paint;

/// <summary>The program's own fonts. The machine's are never asked for a text that these can show: there may be none.</summary>
sealed class Fonts : FontMapper
{
    static readonly (int UpTo, string Name)[] Weights = [(450, "Regular"), (600, "Medium"), (800, "Bold"), (int.MaxValue, "Black")];

    /// <summary>The distance between two lines that the fonts ask for, in letter heights.</summary>
    public const float LineHeight = 1.171875f;

    public static readonly Fonts Shared = new();

    readonly SKTypeface[] typefaces = [.. Weights.Select(weight => Load(weight.Name))];

    static Fonts() => FontFallback.CharacterMatcher = new MachineFonts();

    public SKTypeface this[int weight] => typefaces[Array.FindIndex(Weights, each => weight < each.UpTo)];

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => this[style.FontWeight];

    static SKTypeface Load(string name)
    {
        string path = Path.Combine(AppContext.BaseDirectory, "fonts", $"Roboto-{name}.ttf");
        return SKTypeface.FromFile(path) ?? throw new FileNotFoundException("A font of the program is missing.", path);
    }
}
