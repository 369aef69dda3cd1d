using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// The look of a route or a ball's path: a line with an edge that ends in an arrowhead. The two lines given to a
/// <see cref="PathDrawing"/> only hold the way; what is seen stops where the head begins.
/// </summary>
public sealed class PathLines : Component
{
    const float Width = 0.24f, Edge = 0.05f, HeadLength = 0.9f, HeadWidth = 0.85f;

    /// <summary>Less of a way than this is no longer worth a sign.</summary>
    const float ShortestHead = 0.25f;

    /// <summary>A court is seen from nearer than a field.</summary>
    const float OnCourt = 0.65f;

    readonly Arrow arrow, edge;

    PathLines(Color color)
    {
        float size = Configurator.Sport == SPORTS.BASKETBALL ? OnCourt : 1;
        arrow = new Arrow(Foreground, size, Width, HeadWidth, 0, Marks.Order.Path);
        edge = new Arrow(Background, size, Width + 2 * Edge, HeadWidth + 4 * Edge, 2 * Edge, Marks.Order.PathEdge);
        (Foreground.StartColor, Background.StartColor) = (color, Theme.Ink1.WithAlpha(0.35f));
    }

    public LineVisual Foreground { get; } = new();
    public LineVisual Background { get; } = new();

    /// <summary>The way lies in the world: the object may be anywhere, but not turned.</summary>
    public static SceneObject Build(string name, Color color)
    {
        var lines = new PathLines(color);
        return new SceneObject(name, lines).Add(
            Marks.Flat("edge", lines.edge.Body), Marks.Flat("edge head", lines.edge.Head),
            Marks.Flat("line", lines.arrow.Body), Marks.Flat("head", lines.arrow.Head));
    }

    protected override void OnAfterFrame()
    {
        edge.Follow();
        arrow.Follow();
    }

    /// <param name="beyond">How far the tip reaches past the end of the way.</param>
    sealed class Arrow(LineVisual way, float size, float width, float headWidth, float beyond, Marks.Order order)
    {
        public LineVisual Body { get; } = new() { Width = width * size, SortingOrder = (int)order };
        public LineVisual Head { get; } = new() { Width = headWidth * size, EndWidth = 0, SortingOrder = (int)order };

        public void Follow()
        {
            Marks.Tint(Body, way.StartColor);
            Marks.Tint(Head, way.StartColor);
            Body.Points.Clear();
            Head.Points.Clear();
            if (way.Points.Count < 2) return;

            Vector3 end = way.Points[^1], neck = Back(HeadLength * size, out int before);
            float length = Vector3.Distance(neck, end);
            if (length < ShortestHead * size) return;
            Head.Width = headWidth * Math.Min(length / HeadLength, size);
            for (int i = 0; i <= before; i++) Body.Points.Add(way.Points[i]);
            Body.Points.Add(neck);
            Head.Points.Add(neck);
            Head.Points.Add(end + (end - neck).Direction() * (beyond * size));
        }

        /// <summary>The place so far before the end, or the start of a shorter way, and the last point before it.</summary>
        Vector3 Back(float distance, out int before)
        {
            before = way.Points.Count - 2;
            for (; before > 0; before--)
            {
                float piece = Vector3.Distance(way.Points[before], way.Points[before + 1]);
                if (piece >= distance) break;
                distance -= piece;
            }

            return Blend.Towards(way.Points[before + 1], way.Points[before], distance);
        }
    }
}
