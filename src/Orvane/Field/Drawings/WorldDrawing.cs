using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>A stroke on the ground, as wide as a felt pen on every field and from every height.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class WorldDrawing : OrvaneComponent<WorldDrawing.Props>
{
    /// <summary>In units of the window's canvases.</summary>
    const float PenWidth = 7;

    /// <summary>In metres, for a camera right above the stroke.</summary>
    const float SmallestWidth = 0.05f;

    /// <summary>Seen from above, ink covers the players as on paper, but not their names. From the side it lies under all marks.</summary>
    const int OverPlayers = 50, UnderNames = (int)Marks.Order.Stroke;

    public struct Props
    {
        public Drawing Drawing;
        public int Index;
    }

    LineVisual Line => field ??= Object.Get<LineVisual>()!;

    static string TemplatePath(Props props) => "WorldDrawing";

    [Template("WorldDrawing")]
    public static SceneObject Build() => Marks.Flat("WorldDrawing", new LineVisual { HasRoundEnds = true });

    protected override IReadOnlyList<Element> Render()
    {
        Line.StartColor = Line.EndColor = props.Drawing.Color;
        Line.Points.Clear();
        foreach (Vector2 point in props.Drawing.LinePositions) Add(Line.Points, Marks.OnGround(new Vector3(point.X, 0, point.Y)));
        // A touch without a movement leaves a dot.
        if (Line.Points.Count == 1) Line.Points.Add(Line.Points[0] + new Vector3(0.01f, 0, 0));
        return NoChildren;
    }

    protected override void OnAfterFrame()
    {
        if (Line.Points.Count == 0 || World.Get<CameraSet>().OfWindow is not { } camera) return;
        Line.SortingOrder = props.Index + (camera.IsOrthographic ? OverPlayers : UnderNames);
        float distance = Vector3.Distance(camera.Transform.Position, Line.Points[Line.Points.Count / 2]);
        Line.Width = MathF.Max(PenWidth * World.Get<CanvasSet>().Scale / camera.PixelsPerMetre(distance), SmallestWidth);
    }

    /// <summary>Two points at one place have no direction for the line to take.</summary>
    static void Add(List<Vector3> points, Vector3 point)
    {
        if (points.Count == 0 || !points[^1].IsNear(point)) points.Add(point);
    }

    protected override void Unmount() => Object.Destroy();
}
