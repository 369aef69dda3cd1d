using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>The painted plates of all labels; players with the same label and colour share one.</summary>
sealed class LabelPictures
{
    /// <summary>In metres; the painter's unit is a centimetre.</summary>
    public const float PlateHeight = 0.46f;

    const float Unit = 0.01f, Plate = PlateHeight / Unit, Tail = 8, Margin = 2, Padding = 11, Radius = 13;

    /// <summary>Of a name that lies on a token. In whole, a longer one would be too small to read.</summary>
    const float MostOnToken = 84;

    /// <summary>Of capital letters, with a little air.</summary>
    const float LetterHeight = 26;

    /// <summary>How large the ball on the corner is, and how far it reaches over the plate.</summary>
    const float Ball = 26, BallBeyond = 11;
    const float Scale = 2.5f;
    const int Kept = 200;

    readonly Dictionary<(string, Color, bool, bool), (CanvasBitmap?, Vector2)> pictures = [];

    /// <summary>The picture and its size in metres; without a plate it is the text alone. A world that cannot paint has no pictures.</summary>
    public (CanvasBitmap? Bitmap, Vector2 Size) Get(string text, Color color, bool hasPlate, bool hasBall)
    {
        if (pictures.TryGetValue((text, color, hasPlate, hasBall), out var known)) return known;
        if (pictures.Count >= Kept) pictures.Clear();
        return pictures[(text, color, hasPlate, hasBall)] = Paint(text, color, hasPlate, hasBall);
    }

    static (CanvasBitmap?, Vector2) Paint(string text, Color color, bool hasPlate, bool hasBall)
    {
        World world = World.Current;
        if (text.Length == 0 || world.Find<IPaintbox>() is not { } paintbox || world.Find<ITextShaper>() is not { } shaper) return default;
        var style = new TextStyle(28, 700, Colors.GetOptimalTextColorForBackground(color, 0.5f)) { MaxLines = 1 };
        ITextLayout layout = shaper.Shape(text, style, hasPlate ? float.MaxValue : MostOnToken, isPlain: true);
        float bottom = hasPlate ? Tail : Margin, margin = hasBall ? BallBeyond : Margin;
        var plate = new Rect(margin, bottom, MathF.Max(Plate * 1.2f, layout.Size.X + (hasPlate ? 2 * Padding : 0)), Plate);
        var size = new Vector2(plate.Width + 2 * margin, plate.Height + bottom + margin);

        CanvasBitmap bitmap = CanvasBitmap.ForScene(size, Scale);
        paintbox.Repaint(bitmap, bitmap.Whole, Scale, painter =>
        {
            if (hasPlate)
            {
                Color solid = color.WithAlpha(1);
                painter.FillShape([new(size.X / 2 - 7, Tail + 1), new(size.X / 2 + 7, Tail + 1), new(size.X / 2, 0)], solid);
                painter.Fill(plate, Radius, solid);
            }
            else
            {
                // Of the token's own colour, it is only seen where ink would run through the letters.
                var letters = new Vector2(layout.Size.X + 6, LetterHeight);
                painter.Fill(new Rect(plate.Center.X - letters.X / 2, plate.Center.Y - letters.Y / 2, letters.X, letters.Y), 6, color.WithAlpha(1));
            }

            painter.DrawText(layout, new Vector2(plate.Center.X - layout.Size.X / 2, plate.Center.Y + layout.Size.Y / 2));
            if (!hasBall) return;
            var ball = new Rect(size.X - Ball, size.Y - Ball, Ball, Ball);
            painter.Fill(ball, Ball / 2, Theme.Ink1);
            painter.Fill(ball.Grow(-3), Ball / 2 - 3, BallTemplates.ColorFor(Configurator.Sport));
        });
        return (bitmap, size * Unit);
    }
}
