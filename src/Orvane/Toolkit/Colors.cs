using System.Globalization;
using Engine;

namespace Orvane;

/// <summary>Colours as plays and teams write them, and what can be read on top of them.</summary>
public static class Colors
{
    static readonly Color Unknown = new(0.5f, 0.5f, 0.5f);

    static readonly Dictionary<string, int> colorStringToHex = new()
    {
        ["red"] = 0xCF392E,
        ["orange"] = 0xFE9800,
        ["yellow"] = 0xFDD835,
        ["green"] = 0x43A047,
        ["blue"] = 0x2196F2,
        ["darkBlue"] = 0x3F51B4,
        ["purple"] = 0x9C27AF,
        ["darkPurple"] = 0x673AB6,
        ["white"] = 0xBDBDBD,
        ["grey"] = 0x9E9E9E,
        ["black"] = 0x616161,
    };

    /// <summary>From 0xRRGGBB; higher bits don't count.</summary>
    public static Color HexToColor(int value) => Color.FromRgb((uint)value);

    /// <summary>From a text such as "#CF392E"; grey, with a warning, for a text that is no such number.</summary>
    public static Color UnparsedHexStringToColor(string? text)
    {
        string digits = (text ?? "").Replace("#", "").Trim();
        string significant = digits.Length > 8 ? digits.TrimStart('0') : digits;
        if (uint.TryParse(significant, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)) return HexToColor((int)value);
        Logger.Warn("Error color cannot be converted from hex: `{0}`:\n{1}", text, "It is not a number of up to eight hexadecimal digits.");
        return Unknown;
    }

    public static Color ColorStringToColor(string? name)
    {
        if (name != null && colorStringToHex.TryGetValue(name, out int value)) return HexToColor(value);
        Logger.Warn("ColorString request not contained in dictionary");
        return Unknown;
    }

    public static bool IsStandardColor(string? name) => name != null && colorStringToHex.ContainsKey(name);

    /// <summary>How light a colour looks, from 0 to 1, by the formula of the web's accessibility guidelines.</summary>
    public static float RelativeLuminance(Color color)
    {
        return 0.2126f * Channel(color.R) + 0.7152f * Channel(color.G) + 0.0722f * Channel(color.B);

        static float Channel(float c) => c <= 0.03928f ? c / 12.92f : MathF.Pow((c + 0.055f) / 1.055f, 2.4f);
    }

    /// <summary>From 1, the same lightness, to 21, black on white.</summary>
    public static float ContrastRatio(Color a, Color b)
    {
        float ratio = (RelativeLuminance(a) + 0.05f) / (RelativeLuminance(b) + 0.05f);
        return ratio <= 1 ? 1 / ratio : ratio;
    }

    /// <summary>Black or white; a weight of 0.5 takes what can be read best, a higher one leans to white.</summary>
    public static Color GetOptimalTextColorForBackground(Color background, float whiteWeight)
    {
        whiteWeight = Math.Clamp(whiteWeight, 0, 1);
        float onWhite = ContrastRatio(background, Color.White), onBlack = ContrastRatio(background, Color.Black);
        return (1 - whiteWeight) * onBlack > whiteWeight * onWhite ? Color.Black : Color.White;
    }
}

/// <summary>The least contrast that text and signs should have.</summary>
public static class WCAG
{
    public const float AA_NORMAL = 4.5f;
    public const float AA_LARGE = 3;
    public const float AAA_NORMAL = 7;
    public const float AAA_LARGE = 4.5f;
    public const float GRAPHICS = 3;
}
