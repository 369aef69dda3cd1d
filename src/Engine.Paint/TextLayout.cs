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
    public bool IsCut => block.Truncated;

    public string? LinkAt(Vector2 point)
    {
        int index = block.HitTest(point.X, point.Y).OverCodePointIndex;
        return index < 0 ? null : links.Find(part => index < part.End).Link;
    }

    public int IndexAt(Vector2 point) =>
        text.Length == 0 ? 0 : Math.Clamp(block.CodePointToCharacterIndex(block.HitTest(point.X, point.Y).ClosestCodePointIndex), 0, text.Length);

    public Rect CaretAt(int index)
    {
        // It knows no carets before its lines are set.
        block.Layout();
        int place = text.Length == 0 ? 0 : block.CharacterToCodePointIndex(Math.Clamp(index, 0, text.Length));
        SKRect caret = block.GetCaretInfo(new CaretPosition(place)).CaretRectangle;
        return new Rect(caret.Left, caret.Top, caret.Width, caret.Height);
    }

    public void Paint(SKCanvas canvas) => block.Paint(canvas, SKPoint.Empty, Options);
}
