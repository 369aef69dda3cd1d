using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>The two lines of a route or a ball's path, each with an arrowhead that stays at its end.</summary>
public sealed class PathLines : Component
{
    public const float Width = 0.24f;
    const float Edge = 0.05f, HeadLength = 0.9f, HeadWidth = 0.85f;

    readonly Arrowhead head, headEdge;

    PathLines(LineVisual foreground, LineVisual background)
    {
        (Foreground, Background) = (foreground, background);
        head = new Arrowhead(foreground, HeadLength, HeadWidth, 0);
        headEdge = new Arrowhead(background, HeadLength + 3 * Edge, HeadWidth + 4 * Edge, Edge);
    }

    public LineVisual Foreground { get; }
    public LineVisual Background { get; }

    /// <summary>Lines through points of the world: the object may be anywhere, but not turned.</summary>
    public static SceneObject Build(string name, Color color)
    {
        LineVisual foreground = Line(Width, color, Marks.Order.Path);
        LineVisual background = Line(Width + 2 * Edge, Engine.Ui.Theme.Ink1.WithAlpha(0.35f), Marks.Order.PathEdge);
        var lines = new PathLines(foreground, background);
        return new SceneObject(name, lines).Add(
            Marks.Flat("edge", background), Marks.Flat("edge head", lines.headEdge.Visual),
            Marks.Flat("line", foreground), Marks.Flat("head", lines.head.Visual));
    }

    protected override void OnAfterFrame()
    {
        head.Follow();
        headEdge.Follow();
    }

    static LineVisual Line(float width, Color color, Marks.Order order) =>
        new() { Width = width, StartColor = color, EndColor = color, SortingOrder = (int)order };

    sealed class Arrowhead(LineVisual line, float length, float width, float back)
    {
        public LineVisual Visual { get; } = new() { Width = width, EndWidth = 0, SortingOrder = line.SortingOrder };

        public void Follow()
        {
            (Visual.StartColor, Visual.EndColor) = (line.EndColor, line.EndColor);
            Visual.Points.Clear();
            if (line.Points.Count < 2) return;
            Vector3 end = line.Points[^1], ahead = (end - line.Points[^2]).Direction();
            Visual.Points.Add(end - ahead * back);
            Visual.Points.Add(end + ahead * (length - back));
        }
    }
}
