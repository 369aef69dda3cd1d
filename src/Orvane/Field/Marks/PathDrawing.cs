using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Draws the part of a path that is still ahead, as a line on the ground with another one below it for its edge.</summary>
public sealed class PathDrawing(LineVisual pathLineForeground, LineVisual pathLineBackground)
{
    const int StraightPoints = 2, BentPoints = 50;

    readonly ParameterizedBezier bezier = new(Vector3.Zero, Vector3.Zero, Vector3.Zero);
    float _lastPercent;
    IReadOnlyList<Vector3> lastOnward = [];
    bool mustRedraw = true;

    public LineVisual PathLineForeground { get; } = pathLineForeground;
    public LineVisual PathLineBackground { get; } = pathLineBackground;
    public bool IsEmpty => PathLineForeground.Points.Count == 0;

    public void SetPathColor(Color color) => PathLineForeground.StartColor = PathLineForeground.EndColor = color;

    public void ClearPath()
    {
        PathLineForeground.Points.Clear();
        PathLineBackground.Points.Clear();
        _lastPercent = 0;
        mustRedraw = true;
    }

    /// <param name="percentDone">The share of the path's length that lies behind.</param>
    /// <param name="onward">What is drawn after the path's end.</param>
    public void UpdatePath(float percentDone, Vector3 start, Vector3? controlOrNull, Vector3 end, IReadOnlyList<Vector3>? onward = null)
    {
        if (percentDone >= 1)
        {
            ClearPath();
            return;
        }

        onward ??= [];
        Vector3 middle = (start + end) / 2, control = controlOrNull ?? middle;
        if (!start.IsNear(bezier.startPoint) || !end.IsNear(bezier.endPoint) || !control.IsNear(bezier.controlPoint))
            bezier.RebuildPath(start, end, control, control.IsNear(middle) ? StraightPoints : BentPoints);
        // Options of a play often begin with the same run, and part ways after it.
        else if (percentDone == _lastPercent && !mustRedraw && onward.SequenceEqual(lastOnward)) return;

        (_lastPercent, lastOnward, mustRedraw) = (percentDone, onward, false);
        List<Vector3> points = PathLineForeground.Points;
        points.Clear();
        points.Add(bezier.LinearizedQuadraticBezierCurve(percentDone).Flat());
        for (int i = bezier.GetLineIndexStartingAtLinearizedPercent(percentDone); i < bezier.Line.Length; i++) points.Add(bezier.Line[i].Flat());
        points.AddRange(onward);
        PathLineBackground.Points.Clear();
        PathLineBackground.Points.AddRange(points);
    }
}
