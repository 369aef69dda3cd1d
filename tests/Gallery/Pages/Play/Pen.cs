using System.Numerics;
using Engine;
using Engine.Ui;

namespace Gallery.Pages;

/// <summary>Draws in metres of a field, seen from above with the attacked end on top. Widths and radii are canvas units.</summary>
sealed class Pen(IPainter painter, ITextShaper shaper, Rect area, Rect view)
{
    public float Scale { get; } = Math.Min(area.Width / view.Width, area.Height / view.Height);

    public float AthleteRadius => Math.Clamp(Scale * 0.75f, 7, 13);

    public void Line(Vector2[] points, float width, Color color) => painter.Line([.. points.Select(ToArea)], width, color);

    public void Arrow(Vector2[] points, float width, Color color)
    {
        Line(points, width, color);
        // Who arrives early stands on the last points.
        Vector2 tip = ToArea(points[^1]);
        Vector2 before = points.Select(ToArea).LastOrDefault(point => Vector2.Distance(point, tip) > 3, tip);
        if (before == tip) return;
        Vector2 way = Vector2.Normalize(tip - before) * (4 + width * 2);
        var side = new Vector2(-way.Y, way.X) * 0.5f;
        painter.FillShape([tip + way * 0.4f, tip - way * 0.6f + side, tip - way * 0.6f - side], color);
    }

    public void Dot(Vector2 center, float radius, Color color)
    {
        Vector2 there = ToArea(center);
        painter.Fill(new Rect(there.X - radius, there.Y - radius, 2 * radius, 2 * radius), radius, color);
    }

    public void Box(Vector2 center, Vector2 size, Color color)
    {
        Vector2 there = ToArea(center);
        painter.Fill(new Rect(there.X - size.X * Scale / 2, there.Y - size.Y * Scale / 2, size.X * Scale, size.Y * Scale), default, color);
    }

    /// <param name="offset">From the point, in canvas units.</param>
    public void Text(string text, Vector2 center, Vector2 offset, float size, Color color)
    {
        ITextLayout layout = shaper.Shape(text, new TextStyle(size, 700, color), float.PositiveInfinity, isPlain: true);
        painter.DrawText(layout, ToArea(center) + offset + new Vector2(-layout.Size.X, layout.Size.Y) / 2);
    }

    Vector2 ToArea(Vector2 point) => area.Center + (point - view.Center) * new Vector2(Scale, -Scale);
}
