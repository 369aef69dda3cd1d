/*
 * Lays a two-part strip on the ground between two positions and colours it by whether an opponent
 * stands near the way of the pass. Build makes the object with its two line visuals, which already
 * hold two points each. Render then moves, turns and stretches them to fit the current props, and
 * asks IsBlocked for the colour. Unmount destroys the scene object.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>A strip on the ground between the holder of the ball and a teammate.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class PassingLane : OrvaneComponent<PassingLane.Props>
{
    public struct Props
    {
        public bool HiddenDefense;
        public Vector3 CarrierLocation;
        public Vector3 ReceiverLocation;
        public IReadOnlyList<Vector3> OpposingTeam;
    }

    /// <summary>Nearer than 0.8 m to the way of the pass an opponent reaches the ball.</summary>
    const float BLOCKING_DIST_SQ = 0.64f;

    const float Width = 0.5f, EdgeWidth = 0.06f;

    static readonly Color clearLane = Theme.Success, blockedLane = Theme.Wrong;

    /// <summary>
    /// The outer strip is 0.5 + 2 * 0.06 = 0.62 m wide, so its fainter ink shows 6 cm beyond each
    /// side of the inner one.
    /// </summary>
    readonly LineVisual inner = Strip(Width, 0.45f), outer = Strip(Width + 2 * EdgeWidth, 0.12f);

    static string TemplatePath(Props props) => "PassingLane";

    [Template("PassingLane")]
    internal static SceneObject Build()
    {
        var lane = new PassingLane();
        return new SceneObject("lane", lane).Add(Marks.Flat("outer", lane.outer), Marks.Flat("inner", lane.inner));
    }

    protected override IReadOnlyList<Element> Render()
    {
        Vector3 way = props.ReceiverLocation - props.CarrierLocation;
        Transform.Position = ((props.CarrierLocation + props.ReceiverLocation) / 2) with { Y = 0.02f };
        Transform.Rotation = Angles.FromEuler(0, Angles.Signed(Vector3.UnitZ, way, Vector3.UnitY), 0);
        Color color = IsBlocked() ? blockedLane : clearLane;
        foreach (LineVisual strip in (ReadOnlySpan<LineVisual>)[inner, outer])
        {
            // The round ends reach beyond the last points by half the width.
            strip.Points[0] = new Vector3(0, -way.Length() / 2, 0);
            // The object stands at the middle of the way, so a pass of 6 m runs from -3 to 3.
            strip.Points[1] = -strip.Points[0];
            // Both strips get the same hue, but the opacity is read from the strip itself, which
            // keeps the two apart.
            Marks.Tint(strip, color.WithAlpha(strip.StartColor.A));
        }

        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    /// <summary>
    /// Heights are dropped before measuring, and distances stay squared: an opponent 0.7 m away
    /// gives 0.49 and blocks, one 0.9 m away gives 0.81 and does not.
    /// </summary>
    bool IsBlocked()
    {
        Vector2 from = Ground(props.CarrierLocation), to = Ground(props.ReceiverLocation);
        // Two players on one spot give no line to measure from; that lane, like one with a hidden
        // defence, counts as clear.
        if (props.HiddenDefense || from == to) return false;
        foreach (Vector3 opponent in props.OpposingTeam)
            if (Lines.DistanceSqFromPointToLine(from, to, Ground(opponent)) < BLOCKING_DIST_SQ) return true;
        return false;

        static Vector2 Ground(Vector3 place) => new(place.X, place.Z);
    }

    static LineVisual Strip(float width, float alpha)
    {
        var strip = new LineVisual
        {
            IsLocal = true,
            HasRoundEnds = true,
            Width = width,
            StartColor = Color.White.WithAlpha(alpha),
            SortingOrder = (int)Marks.Order.Lane,
        };
        // Render writes to indexes 0 and 1, so both points have to exist before it runs.
        strip.Points.AddRange([Vector3.Zero, Vector3.Zero]);
        return strip;
    }
}
