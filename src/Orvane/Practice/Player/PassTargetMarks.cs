using System.Numerics;
using Engine;
using Engine.Assets;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>The marks that say to whom the user's ball would go, in the colour of everything that the ball does.</summary>
static class PassTargetMarks
{
    const float RingRadius = 1.05f, RingWidth = 0.12f;

    /// <summary>The ring is open in four places, so that one sees it turn. In degrees.</summary>
    const int Arcs = 4, ArcLength = 62, CornersOfArc = 9;

    const float HeadLength = 1.3f, HeadWidth = 1.1f;

    [Template(nameof(ControlledPlayerOverlays))]
    public static SceneObject Build()
    {
        SceneObject ring = new("Target"), pointer = OverheadArrow.Build();
        for (int arc = 0; arc < Arcs; arc++)
            ring.Add(Marks.Line("arc", RingWidth, Theme.Guide, Marks.Order.Focus, Arc(arc * 360f / Arcs)));
        pointer.Name = "OverheadTargetIndicator";
        OverheadArrow above = pointer.Get<OverheadArrow>()!;
        above.Bobs = false;
        Marks.Tint(above.Colored, Theme.Guide);

        SceneObject body = Marks.Line("TargetingArrow", 0.18f, Theme.Guide, Marks.Order.Arrow, Vector2.Zero, Vector2.Zero);
        LineVisual line = body.Get<LineVisual>()!;
        (line.EndWidth, line.StartColor) = (0.42f, Theme.Guide.WithAlpha(0.35f));
        SceneObject head = Marks.Arrowhead("TargetingArrowHead", HeadLength, HeadWidth, Theme.Guide);
        var overlays = new ControlledPlayerOverlays
        {
            OverheadTargetIndicator = above,
            Target = ring,
            TargetingArrow = new SceneObject("arrow").Add(body, head),
            Body = line,
            TargetingArrowHead = head,
        };
        return new SceneObject(nameof(ControlledPlayerOverlays), overlays).Add(ring.Off(), overlays.TargetingArrow.Off(), pointer.Off());
    }

    /// <summary>Lets the arrow reach so far to both sides of its middle.</summary>
    public static void Stretch(LineVisual body, SceneObject head, float half)
    {
        body.Points[0] = new Vector3(0, -half, 0);
        body.Points[1] = new Vector3(0, half - HeadLength, 0);
        head.Transform.LocalPosition = new Vector3(0, Marks.Height, half - HeadLength);
    }

    static Vector2[] Arc(float start)
    {
        var points = new Vector2[CornersOfArc];
        for (int i = 0; i < points.Length; i++)
        {
            (float sin, float cos) = MathF.SinCos((start + ArcLength * i / (CornersOfArc - 1f)) * Angles.ToRadians);
            points[i] = new Vector2(sin, cos) * RingRadius;
        }

        return points;
    }
}
