using SkiaSharp;
using Topten.RichTextKit;

namespace Engine.Paint;

/// <summary>The letters of a club's titles. What they lack is set in the program's own.</summary>
sealed class TitleFont : FontMapper
{
    readonly SKTypeface letters;
    readonly SKFont font;

    TitleFont(SKTypeface letters)
    {
        this.letters = letters;
        font = new SKFont(letters, 1) { LinearMetrics = true, Subpixel = true };
        SKFontMetrics metrics = font.Metrics;
        LineFactor = Fonts.LineHeight / (metrics.Descent - metrics.Ascent + metrics.Leading);
    }

    /// <summary>Makes lines as high as those of the program's own letters.</summary>
    public float LineFactor { get; }

    /// <summary>None when this is no font.</summary>
    public static TitleFont? Read(byte[] file)
    {
        using SKData data = SKData.CreateCopy(file);
        return SKTypeface.FromData(data) is { } letters ? new TitleFont(letters) : null;
    }

    public bool Shows(string text) => text.Length > 0 && font.ContainsGlyphs(string.Concat(text.Where(letter => letter > ' ')));

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => letters;
}
