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

    /// <summary>Parts of the plate's width by which it may leave the speaker.</summary>
    const float FarthestAside = 0.8f;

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
    /// <param name="slide">Metres by which the plate has left its place in the middle over the stem.</param>
    /// <returns>The plate's area in its usual place, in metres from the visual's.</returns>
    public static Rect Show(CanvasVisual visual, string text, float fontSize, Color ground, bool hasStem, float clearance, Vector2 slide = default)
    {
        World world = World.Current;
        if (text.Length == 0 || world.Find<IPaintbox>() is not { } paintbox || world.Find<ITextShaper>() is not { } shaper)
        {
            visual.Bitmap = null;
            return default;
        }

        // A space that begins a line would push its text out of the middle.
        text = string.Join('\n', text.Split('\n').Select(line => line.Trim()));
        var style = new TextStyle(fontSize, 600, Theme.TextPaper) { Align = TextAlign.Center };
        float width = shaper.Shape(text, style, float.MaxValue, isPlain: true).Size.X;
        ITextLayout layout = shaper.Shape(text, style, MathF.Ceiling(width) + 1, isPlain: true);
        float tip = clearance / Unit, usual = tip + (hasStem ? StemHeight / Unit : 0), bottom = MathF.Max(usual + slide.Y / Unit, Margin);
        var plate = new Rect(Margin, bottom, width + 2 * Padding, layout.Size.Y + Padding);
        var size = new Vector2(plate.Width + 2 * Margin, plate.Top + Margin);
        float reach = plate.Width / 2 - Radius - StemWidth / 2, place = plate.Center.X - slide.X / Unit;
        float stem = Math.Clamp(place, plate.Center.X - reach, plate.Center.X + reach);

        CanvasBitmap bitmap = CanvasBitmap.ForScene(size, Scale);
        paintbox.Repaint(bitmap, bitmap.Whole, Scale, painter =>
        {
            // The edge keeps a white plate apart from the white board.
            painter.Fill(plate.Grow(Edge), Radius + Edge, EdgeColor);
            if (hasStem && bottom > tip)
            {
                FillStem(painter, EdgeColor, StemWidth / 2 + 2 * Edge, tip);
                FillStem(painter, ground, StemWidth / 2, tip + 3 * Edge);
            }

            painter.Fill(plate, Radius, ground);
            painter.DrawText(layout, new Vector2(plate.Center.X - layout.Size.X / 2, plate.Center.Y + layout.Size.Y / 2));
        });

        void FillStem(IPainter painter, Color color, float half, float end) =>
            painter.FillShape([new(stem - half, bottom + 1), new(stem + half, bottom + 1), new(Math.Clamp(place, Margin, size.X - Margin), end)], color);

        visual.Bitmap = bitmap;
        visual.Size = size * Unit;
        visual.Pivot = new Vector2(place / size.X, 0);
        float lines = size.Y / (layout.Size.Y / layout.LineCount);
        (visual.SmallestHeight, visual.LargestHeight) = (SmallestLine * lines, LargestLine * lines);
        return new Rect(-plate.Width / 2 * Unit, usual * Unit, plate.Width * Unit, plate.Height * Unit);
    }

    /// <summary>The shortest way that takes an area into the window and off the controls there, without covering the label below it.</summary>
    public static Vector2 WayClear(Rect area, Rect label, Rect window, IReadOnlyList<Rect> controls)
    {
        // Farther aside it would seem to be somebody else's.
        float reach = FarthestAside * area.Width;
        Vector2 way = Within(Vector2.Zero);
        foreach (Rect control in controls)
        {
            Rect now = At(way);
            if (!Meet(now, control)) continue;
            Vector2[] ways = [new(control.X - now.Right, 0), new(control.Right - now.X, 0), new(0, control.Y - now.Top), new(0, control.Top - now.Y)];
            Vector2[] nearest = [.. ways.OrderBy(static each => each.LengthSquared()).Select(each => way + each)];
            way = nearest.FirstOrDefault(IsFree, nearest.FirstOrDefault(each => MathF.Abs(each.X) < reach, nearest[0]));
        }

        // Rather over a control than out of the picture.
        way = Within(way);
        Rect last = At(way);
        if (Meet(last, label)) way.X += label.X - last.Width > window.X ? label.X - last.Right : label.Right - last.X;
        // In a narrow window it lies over the label after all.
        return Within(way);

        Vector2 Within(Vector2 to) => Vector2.Clamp(to, window.Min - area.Min, Vector2.Max(window.Max - area.Max, window.Min - area.Min));
        Rect At(Vector2 to) => area with { X = area.X + to.X, Y = area.Y + to.Y };
        bool IsFree(Vector2 to)
        {
            Rect there = At(to), frame = window.Grow(0.05f);
            return MathF.Abs(to.X) < reach && frame.Contains(there.Min) && frame.Contains(there.Max)
                && !Meet(there, label) && !controls.Any(each => Meet(there, each));
        }

        static bool Meet(Rect one, Rect other) => !one.Intersect(other).Grow(-0.05f).IsEmpty;
    }
}
