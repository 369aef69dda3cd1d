using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>A stroke on the ground.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class WorldDrawing : OrvaneComponent<WorldDrawing.Props>
{
    const float Width = 0.15f;
    const int LowestOrder = 50;

    public struct Props
    {
        public Drawing Drawing;
        public int Index;
    }

    static string TemplatePath(Props props) => "WorldDrawing";

    [Template("WorldDrawing")]
    public static SceneObject Build() => Marks.Flat("WorldDrawing", new LineVisual { Width = Width, HasRoundEnds = true });

    protected override IReadOnlyList<Element> Render()
    {
        LineVisual line = Object.Get<LineVisual>()!;
        line.StartColor = line.EndColor = props.Drawing.Color;
        line.SortingOrder = props.Index + LowestOrder;
        line.Points.Clear();
        foreach (Vector2 point in props.Drawing.LinePositions) Add(line.Points, new Vector3(point.X, Marks.Height, point.Y));
        // A touch without a movement leaves a dot.
        if (line.Points.Count == 1) line.Points.Add(line.Points[0] + new Vector3(0.01f, 0, 0));
        line.Version++;
        return NoChildren;
    }

    /// <summary>Two points at one place have no direction for the line to take.</summary>
    static void Add(List<Vector3> points, Vector3 point)
    {
        if (points.Count == 0 || !points[^1].IsNear(point)) points.Add(point);
    }

    protected override void Unmount() => Object.Destroy();
}
