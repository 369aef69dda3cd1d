using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>White letters and digits with a thin dark edge for jerseys, each painted once for all players of a world.</summary>
public sealed class Lettering
{
    public enum Part { Whole, LeftHalf, RightHalf }

    /// <summary>One of the two places on a jersey, in pixels.</summary>
    const float Width = 126, Height = 192, Edge = 9, Outline = 7;

    /// <summary>The height of a capital letter in parts of the font's size, and of what lies above the baseline in parts of the line.</summary>
    const float CapitalHeight = 0.711f, AboveBaseline = 0.79f;

    /// <summary>What a jersey's own colour for letters, which multiplies these, leaves dark.</summary>
    static readonly Color Dark = Color.FromRgb(0x101418);

    static readonly TextStyle Style = new((Height - 2 * Edge) / CapitalHeight, 900, Color.White);

    readonly Dictionary<(char Letter, Part Part), PixelImage> pictures = [];

    /// <summary>Nothing at all, for a place without a letter.</summary>
    public PixelImage Blank { get; } = new(1, 1);

    /// <summary>The picture for one place; none for a character that no jersey shows.</summary>
    public PixelImage? Get(char letter, Part part = Part.Whole)
    {
        letter = char.ToUpperInvariant(letter);
        if (!char.IsLetterOrDigit(letter)) return null;
        if (pictures.TryGetValue((letter, part), out PixelImage? known)) return known;
        if (World.Current.Find<IPaintbox>() is not { } paintbox || World.Current.Find<ITextShaper>() is not { } shaper) return Blank;

        ITextLayout text = shaper.Shape(letter.ToString(), Style, float.PositiveInfinity, isPlain: true);
        ITextLayout edge = shaper.Shape(letter.ToString(), Style with { Color = Dark }, float.PositiveInfinity, isPlain: true);
        float room = (part == Part.Whole ? Width : 2 * Width) - 2 * Edge, narrow = MathF.Min(1, room / text.Size.X);
        float middle = part switch { Part.Whole => Width / 2, Part.LeftHalf => Width, _ => 0 };
        PixelImage picture = paintbox.Paint(new Vector2(Width, Height), 1, painter =>
        {
            painter.Push(Matrix3x2.CreateScale(narrow, 1) * Matrix3x2.CreateTranslation(middle - text.Size.X * narrow / 2, 0));
            Vector2 place = new(0, Edge + text.Size.Y * AboveBaseline);
            for (float turn = 0; turn < MathF.Tau; turn += MathF.Tau / 8)
                painter.DrawText(edge, place + Outline * new Vector2(MathF.Cos(turn) / narrow, MathF.Sin(turn)));
            painter.DrawText(text, place);
            painter.Pop();
        });
        pictures.Add((letter, part), picture);
        return picture;
    }
}
