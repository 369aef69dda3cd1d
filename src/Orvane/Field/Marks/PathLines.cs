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
    const float Width = 0.24f, Edge = 0.04f, HeadLength = 0.9f, HeadWidth = 0.8f;

    /// <summary>Metres of a way from which on the arrow has its full size: it shrinks with what is left and fades out at the end.</summary>
    const float FullLength = 3.5f, FadedLength = 0.6f;

    /// <summary>The line begins narrow and faint, so that it never outshines who runs along it.</summary>
    const float StartWidth = 0.5f, StartOpacity = 0.6f, Opacity = 0.92f;

    /// <summary>A court is seen from nearer than a field.</summary>
    const float OnCourt = 0.65f;

    readonly Arrow arrow, edge;

    PathLines(Color color)
    {
        float size = Configurator.Sport == SPORTS.BASKETBALL ? OnCourt : 1;
        arrow = new Arrow(Foreground, size, 0, Marks.Order.Path);
        edge = new Arrow(Background, size, Edge, Marks.Order.PathEdge);
        (Foreground.StartColor, Background.StartColor) = (color, Theme.Ink1.WithAlpha(0.3f));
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

    /// <param name="edge">How far it reaches past the line on each side.</param>
    sealed class Arrow(LineVisual way, float fullSize, float edge, Marks.Order order)
    {
        public LineVisual Body { get; } = new() { SortingOrder = (int)order };
        public LineVisual Head { get; } = new() { EndWidth = 0, SortingOrder = (int)order };

        public void Follow()
        {
            Body.Points.Clear();
            Head.Points.Clear();
            float length = Length(way.Points), size = fullSize * Math.Min(length / (FullLength * fullSize), 1);
            if (length <= FadedLength * fullSize) return;

            float head = HeadLength * size;
            Vector3 end = way.Points[^1], neck = Back(head, out int before), bend = Back(2 * head, out int beforeBend);
            // A last short step to the side would turn the head away from its line.
            bool isSmoothed = Vector3.Distance(bend, end) > 1.1f * head;
            if (isSmoothed) (neck, before) = (Blend.Towards(end, bend, head), beforeBend);
            for (int i = 0; i <= before; i++) Body.Points.Add(Marks.OnGround(way.Points[i]));
            if (isSmoothed) Body.Points.Add(Marks.OnGround(bend));
            Body.Points.Add(Marks.OnGround(neck));
            Head.Points.Add(Marks.OnGround(neck));
            Head.Points.Add(Marks.OnGround(end + (end - neck).Direction() * (2 * edge * size)));

            Body.Width = (StartWidth * Width + 2 * edge) * size;
            Body.EndWidth = (Width + 2 * edge) * size;
            Head.Width = (HeadWidth + 4 * edge) * size;
            Color color = way.StartColor.WithAlpha(way.StartColor.A * Opacity * Blend.Smooth(FadedLength, 2 * FadedLength, length / fullSize));
            Marks.Tint(Head, color);
            (Body.StartColor, Body.EndColor) = (color.WithAlpha(color.A * StartOpacity), color);
        }

        static float Length(List<Vector3> points)
        {
            float length = 0;
            for (int i = 1; i < points.Count; i++) length += Vector3.Distance(points[i - 1], points[i]);
            return length;
        }

        /// <summary>The place so far before the end, and the last point before it.</summary>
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
