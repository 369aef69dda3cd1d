using System.Collections.Concurrent;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine.Paint;

/// <summary>The machine's fonts, for letters that the program's own lack, such as Hebrew or Japanese ones.</summary>
sealed class MachineFonts : ICharacterMatcher
{
    readonly ConcurrentDictionary<(int Character, int Weight), SKTypeface?> found = [];

    public SKTypeface MatchCharacter(string family, int weight, int width, SKFontStyleSlant slant, string[] languages, int character) =>
        found.GetOrAdd((character, weight), _ =>
            SKFontManager.Default.MatchCharacter(family, weight, width, slant, languages, character)
            ?? Search(new SKFontStyle(weight, width, slant), character))!;

    /// <summary>On Linux the library knows the fonts, but not which of them has a letter. Plain ones go better with the program's own.</summary>
    static SKTypeface? Search(SKFontStyle style, int character)
    {
        foreach (string family in SKFontManager.Default.FontFamilies.OrderByDescending(family => family.Contains("Sans")))
        {
            if (SKFontManager.Default.MatchFamily(family, style) is not { } typeface) continue;
            using var font = new SKFont(typeface);
            if (font.ContainsGlyph(character)) return typeface;
        }

        return null;
    }
}
