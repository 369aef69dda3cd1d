using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>Paints a text on a plate that grows with it, with a stem that points down to whom it belongs.</summary>
public static class TextBubble
{
    /// <summary>In metres; the painter's unit is a centimetre.</summary>
    const float StemHeight = 0.3f;

    const float MAX_SPEECH_LINE = 40;
    const float Unit = 0.01f, Scale = 2, Padding = 16, Radius = 14, Margin = 2, StemWidth = 22, Edge = 1.2f;

    static readonly Color EdgeColor = WhiteboardDrawing.Line.WithAlpha(0.8f);

    /// <summary>In pixels, for one line of text.</summary>
    const float SmallestLine = 17, LargestLine = 26;

    /// <summary>Cuts a long text into lines of about the same length, at the spaces.</summary>
    public static string BreakLines(string text)
    {
        if (text.Length <= MAX_SPEECH_LINE) return text;
        int lines = (int)MathF.Ceiling(text.Length / MAX_SPEECH_LINE), step = text.Length / lines;
        for (int i = 0, position = step; i < lines && position < text.Length; i++)
        {
            int space = text.IndexOf(' ', position);
            if (space < 0) break;
            text = text.Insert(space, "\n");
            position = space + 1 + step;
        }

        return text;
    }

    /// <param name="clearance">Metres that stay free below the stem, for the player's own label.</param>
    public static void Show(CanvasVisual visual, string text, float fontSize, Color ground, bool hasStem, float clearance)
    {
        World world = World.Current;
        if (text.Length == 0 || world.Find<IPaintbox>() is not { } paintbox || world.Find<ITextShaper>() is not { } shaper)
        {
            visual.Bitmap = null;
            return;
        }

        // A space that begins a line would push its text out of the middle.
        text = string.Join('\n', text.Split('\n').Select(line => line.Trim()));
        var style = new TextStyle(fontSize, 600, Theme.TextPaper) { Align = TextAlign.Center };
        float width = shaper.Shape(text, style, float.MaxValue, isPlain: true).Size.X;
        ITextLayout layout = shaper.Shape(text, style, MathF.Ceiling(width) + 1, isPlain: true);
        float tip = clearance / Unit, bottom = tip + (hasStem ? StemHeight / Unit : Margin);
        var plate = new Rect(Margin, bottom, width + 2 * Padding, layout.Size.Y + Padding);
        var size = new Vector2(plate.Width + 2 * Margin, plate.Top + Margin);

        CanvasBitmap bitmap = CanvasBitmap.ForScene(size, Scale);
        paintbox.Repaint(bitmap, bitmap.Whole, Scale, painter =>
        {
            // The edge keeps a white plate apart from the white board.
            painter.Fill(plate.Grow(Edge), Radius + Edge, EdgeColor);
            if (hasStem)
            {
                FillStem(painter, EdgeColor, StemWidth / 2 + 2 * Edge, tip);
                FillStem(painter, ground, StemWidth / 2, tip + 3 * Edge);
            }

            painter.Fill(plate, Radius, ground);
            painter.DrawText(layout, new Vector2(plate.Center.X - layout.Size.X / 2, plate.Center.Y + layout.Size.Y / 2));
        });

        void FillStem(IPainter painter, Color color, float half, float end) =>
            painter.FillShape([new(size.X / 2 - half, bottom + 1), new(size.X / 2 + half, bottom + 1), new(size.X / 2, end)], color);

        visual.Bitmap = bitmap;
        visual.Size = size * Unit;
        float lines = size.Y / (layout.Size.Y / layout.LineCount);
        (visual.SmallestHeight, visual.LargestHeight) = (SmallestLine * lines, LargestLine * lines);
    }
}
