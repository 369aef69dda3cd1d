/*
 * Estimates the size of a text by arithmetic alone, without a font. Shape counts lines and
 * letters, and its Layout answers later questions from those numbers, taking index and caret as if
 * the text stood on one line.
 */
using System.Numerics;

namespace Engine.Ui;

/// <summary>Guesses the room that a text takes, for worlds that paint nothing: every letter is half as wide as it is high.</summary>
sealed class RoughShaper : ITextShaper
{
    public static readonly RoughShaper Shared = new();

    public ITextLayout Shape(string text, in TextStyle style, float maxWidth, bool isPlain = false)
    {
        float letter = style.Size / 2, line = style.LineHeight > 0 ? style.LineHeight : style.Size * 1.2f;
        // Size 20 makes a letter 10 wide, so 95 holds 9; at least 1 keeps the division below from
        // dividing by zero.
        int fitting = Math.Max((int)(maxWidth / letter), 1), lines = 0;
        // Rounds up: 20 letters at 9 a line take 3 lines, and an empty one still takes 1.
        foreach (string each in text.Split('\n')) lines += style.Wraps ? Math.Max((each.Length + fitting - 1) / fitting, 1) : 1;
        bool isCut = style.MaxLines > 0 && (lines > style.MaxLines || !style.Wraps && text.Length > fitting);
        if (isCut) lines = Math.Min(lines, style.MaxLines);
        float width = text.Split('\n').Max(each => each.Length) * letter;
        return new Layout(text.Length, letter, line, lines, isCut, isCut || style.Wraps ? MathF.Min(width, maxWidth) : width);
    }

    sealed record Layout(int Length, float Letter, float Line, int LineCount, bool IsCut, float Width) : ITextLayout
    {
        public Vector2 Size => new(Width, LineCount * Line);
        public IReadOnlyList<(string Id, Rect Area)> Links => [];
        public int IndexAt(Vector2 point) => Math.Clamp((int)MathF.Round(point.X / Letter), 0, Length);
        public Rect CaretAt(int index) => new(Math.Clamp(index, 0, Length) * Letter, 0, 1, Line);
    }
}
