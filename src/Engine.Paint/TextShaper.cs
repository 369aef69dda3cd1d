/*
 * Turns a text and its style into a block that can be measured and painted. The public Shape
 * cleans the text and picks the font; the private one adds the parts one by one and notes where
 * each ends, from which the layout later finds its links. Parts with a fixed advance are set
 * letter by letter in equal cells.
 */
using System.Text.RegularExpressions;
using Engine.Ui;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine.Paint;

public sealed partial class TextShaper(World world) : ITextShaper
{
    const int BoldWeight = 700;

    (string Address, TitleFont? Font)? known;

    public ITextLayout Shape(string text, in TextStyle style, float maxWidth, bool isPlain = false)
    {
        // Whatever counts letters still finds as many.
        text = Directions().Replace(text, "\u200B").Replace('\u0085', '\n');
        // One missing letter sends the whole text to the shared fonts. StyleOf divides by the
        // shared line height, so the factor swaps in the title font's own: with 1.2 shared and 1.5
        // own it is 0.8, and a line of 30 at size 20 becomes 24 / 24 = 1 times the font's natural
        // 30.
        if (style.IsTitle && FindTitleFont() is { } font && font.Shows(text))
            return Shape(text, style with { LineHeight = style.LineHeight * font.LineFactor }, maxWidth, isPlain, font);
        return Shape(text, style, maxWidth, isPlain, Fonts.Shared);
    }

    static TextLayout Shape(string text, in TextStyle style, float maxWidth, bool isPlain, FontMapper fonts)
    {
        // An endless width cannot bound anything. Centred and right-aligned text takes a finite
        // width even when unbounded, as it needs an edge to align to.
        bool isBounded = (style.Wraps || style.MaxLines > 0) && float.IsFinite(maxWidth);
        var block = new TextBlock
        {
            FontMapper = fonts,
            MaxWidth = isBounded || (style.Align != TextAlign.Left && float.IsFinite(maxWidth)) ? MathF.Max(maxWidth, 0) : null,
            MaxLines = style.MaxLines > 0 ? style.MaxLines : null,
            Alignment = style.Align switch
            {
                TextAlign.Center => TextAlignment.Center,
                TextAlign.Right => TextAlignment.Right,
                _ => TextAlignment.Left,
            },
        };

        var links = new List<(int End, string? Link)>();
        var start = new Span(style.Size, false, style.Color);
        foreach ((string part, Span span) in isPlain ? [(text, start)] : Markup.Read(text, start))
        {
            Add(block, part, span, style);
            // Taken from the block and not from the part's length, because fixed cells add an
            // invisible letter and the block counts code points.
            links.Add((block.Length, span.Link));
        }

        // A text without letters is as high as one with them.
        if (block.Length == 0) block.AddText("\u200B", StyleOf(start, style));
        return new TextLayout(block, text, links);
    }

    /// <summary>Invisible signs that say which way letters run, which letters know by themselves. With a line's end among them no text can be set.</summary>
    [GeneratedRegex("[\u202A-\u202E\u2066-\u2069]")]
    private static partial Regex Directions();

    TitleFont? FindTitleFont()
    {
        if (world.Get<Livery>().TitleFont is not { } address) return null;
        // A font that could not be read is remembered as null, so the error is logged once until
        // the address changes.
        if (known?.Address == address) return known.Value.Font;
        TitleFont? font = world.Outside.Assets.Read(address) is { } file ? TitleFont.Read(file) : null;
        if (font == null) world.Log.Error($"The font \"{address}\" cannot be read; titles are set like everything else.");
        known = (address, font);
        return font;
    }

    static void Add(TextBlock block, string text, Span span, TextStyle style)
    {
        if (span.Advance == 0)
        {
            block.AddText(text, StyleOf(span, style));
            return;
        }

        using var font = new SKFont(Fonts.Shared[StyleOf(span, style).FontWeight], span.Size) { LinearMetrics = true, Subpixel = true };
        // Half of what a letter leaves free in its cell: an advance of 0.6 at size 20 makes 12, so
        // a letter 8 wide has 2 on each side. A wider letter gets a negative side.
        float[] sides = [.. text.Select(letter => (span.Advance * span.Size - font.MeasureText(letter.ToString())) / 2)];
        // Each letter stands in the middle of its cell. Room can only be added behind letters, so one without width begins the row.
        Add("\u200B", sides[0]);
        // Room behind a letter is its own right side plus the next one's left: 2 and 3 give 5. The
        // last has only its own.
        for (int i = 0; i < text.Length; i++) Add(text[i].ToString(), sides[i] + (i + 1 < text.Length ? sides[i + 1] : 0));

        void Add(string letter, float room)
        {
            Style own = StyleOf(span, style);
            own.LetterSpacing = room;
            block.AddText(letter, own);
        }
    }

    /// <summary>
    /// Bold raises a weight of 400 to 700 but leaves 900 alone. The line height becomes a multiple
    /// of the font's natural one, and 0 means just that.
    /// </summary>
    static Style StyleOf(in Span span, in TextStyle style) => new()
    {
        FontFamily = "Roboto",
        FontSize = span.Size,
        FontWeight = span.IsBold ? Math.Max(style.Weight, BoldWeight) : style.Weight,
        TextColor = span.Color.ToSkia(),
        LineHeight = style.LineHeight == 0 ? 1 : style.LineHeight / (span.Size * Fonts.LineHeight),
    };
}
