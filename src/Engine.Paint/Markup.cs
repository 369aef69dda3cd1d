using System.Globalization;

namespace Engine.Paint;

/// <summary>How a run of a text differs from the rest.</summary>
readonly record struct Span(float Size, bool IsBold, Color Color)
{
    /// <summary>The width that every letter gets, in letter heights; 0 = its own.</summary>
    public float Advance { get; init; }
    public string? Link { get; init; }
}

/// <summary>
/// Splits a text at its tags: b, color, size, mono, link. What is no tag, or one that nobody knows, stands as text,
/// so that a name with a "less than" in it loses nothing.
/// </summary>
static class Markup
{
    public static IEnumerable<(string Text, Span Span)> Read(string text, Span start)
    {
        var open = new Stack<(string Tag, Span Before)>();
        Span now = start;
        int from = 0;
        for (int at = text.IndexOf('<'); at >= 0; at = text.IndexOf('<', at))
        {
            int end = text.IndexOf('>', at);
            if (end < 0) break;
            if (Apply(text[(at + 1)..end], now, start, open) is not { } next) { at++; continue; }
            if (at > from) yield return (text[from..at], now);
            (now, from, at) = (next, end + 1, end + 1);
        }

        if (from < text.Length) yield return (text[from..], now);
    }

    /// <summary>The look behind a tag, or null when it is none.</summary>
    static Span? Apply(string tag, Span now, Span start, Stack<(string Tag, Span Before)> open)
    {
        if (tag.StartsWith('/')) return Close(tag[1..], now, open);

        int equals = tag.IndexOf('=');
        string name = equals < 0 ? tag : tag[..equals], value = equals < 0 ? "" : tag[(equals + 1)..].Trim('"');
        Span? next = name switch
        {
            "b" when equals < 0 => now with { IsBold = true },
            "color" when ReadColor(value) is { } color => now with { Color = color },
            "size" when ReadSize(value, start.Size) is { } size => now with { Size = size },
            "mono" when ReadSize(value, 1) is { } advance => now with { Advance = advance },
            "link" when value.Length > 0 => now with { Link = value },
            _ => null,
        };
        if (next != null) open.Push((name, now));
        return next;
    }

    /// <summary>Ends the innermost open tag of this name; those inside it that were left open end with it.</summary>
    static Span? Close(string name, Span now, Stack<(string Tag, Span Before)> open)
    {
        if (!open.Any(each => each.Tag == name)) return name is "b" or "color" or "size" or "mono" or "link" ? now : null;
        while (true)
        {
            (string tag, Span before) = open.Pop();
            if (tag == name) return before;
        }
    }

    static Color? ReadColor(string value)
    {
        if (value.Length is not (7 or 9) || value[0] != '#'
            || !uint.TryParse(value.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint bits)) return null;
        return value.Length == 7 ? Color.FromRgb(bits) : Color.FromRgb(bits >> 8, (bits & 255) / 255f);
    }

    /// <summary>Units ("18"), parts of the size around ("0.65em") or per cent of it ("80%").</summary>
    static float? ReadSize(string value, float around)
    {
        float unit = value.EndsWith("em", StringComparison.Ordinal) ? around : value.EndsWith('%') ? around / 100 : 1;
        return float.TryParse(value.TrimEnd('e', 'm', '%'), NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            && number > 0 && float.IsFinite(number) ? number * unit : null;
    }
}
