/*
 * Answers what a caller asks of a set text: its size, its links' areas, the character at a point,
 * the caret at an index. Callers count characters while the block counts code points, so the index
 * methods convert; the link ends are code points already. Link areas come from walking the carets
 * along each link's range.
 */
using System.Numerics;
using Engine.Ui;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine.Paint;

sealed class TextLayout(TextBlock block, string text, List<(int End, string? Link)> links) : ITextLayout
{
    static readonly TextPaintOptions Options = new()
    {
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.Slight,
        SubpixelPositioning = true,
    };

    public Vector2 Size => new(block.MeasuredWidth, block.MeasuredHeight);

    /// <summary>Where letters are drawn, from the top-left corner: not all of them keep to their place.</summary>
    public SKRect Ink => SKRect.Inflate(new SKRect(0, 0, MathF.Max(block.MaxWidth ?? 0, block.MeasuredWidth), block.MeasuredHeight), 4, 4);

    public int LineCount => block.LineCount;

    /// <summary>The block also calls itself truncated when the last line that it may have just holds the rest.</summary>
    public bool IsCut => block.Truncated && block.Lines[^1].Runs.Any(run => run.RunKind == FontRunKind.Ellipsis);

    public IReadOnlyList<(string Id, Rect Area)> Links
    {
        get
        {
            var found = new List<(string Id, Rect Area)>();
            int from = 0;
            foreach ((int end, string? link) in links)
            {
                if (link != null) AddLines(found, link, from, end);
                // Parts without a link move this on too, since an entry holds only its end: ends 5
                // and 9 mean 0 to 5 and 5 to 9.
                from = end;
            }

            return found;
        }
    }

    /// <summary>
    /// An empty text answers 0 without asking the block, which then still holds one invisible
    /// letter.
    /// </summary>
    public int IndexAt(Vector2 point) =>
        text.Length == 0 ? 0 : Math.Clamp(block.CodePointToCharacterIndex(block.HitTest(point.X, point.Y).ClosestCodePointIndex), 0, text.Length);

    public Rect CaretAt(int index)
    {
        // It knows no carets before its lines are set.
        block.Layout();
        int place = text.Length == 0 ? 0 : block.CharacterToCodePointIndex(Math.Clamp(index, 0, text.Length));
        return Caret(place);
    }

    void AddLines(List<(string Id, Rect Area)> found, string link, int from, int end)
    {
        block.Layout();
        Rect start = Caret(from), last = start;
        for (int place = from + 1; place <= end; place++)
        {
            Rect next = Caret(place);
            // A caret more than 1 lower stands on a new line, so the area up to the previous caret
            // is closed and another begins here. Smaller differences count as the same line.
            if (next.Y > last.Y + 1)
            {
                AddLine();
                start = next;
            }

            last = next;
        }

        AddLine();

        void AddLine()
        {
            // A stretch without width gives no area. A link over two lines gives two entries with
            // the same id.
            if (last.X > start.X) found.Add((link, new Rect(start.X, start.Y, last.X - start.X, start.Height)));
        }
    }

    Rect Caret(int place)
    {
        SKRect caret = block.GetCaretInfo(new CaretPosition(place)).CaretRectangle;
        return new Rect(caret.Left, caret.Top, caret.Width, caret.Height);
    }

    public void Paint(SKCanvas canvas) => block.Paint(canvas, SKPoint.Empty, Options);
}
