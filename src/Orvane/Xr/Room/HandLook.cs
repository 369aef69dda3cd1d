using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>A hand in the room, and a beam to what it points at.</summary>
public sealed class HandLook(HandRay ray) : Component
{
    /// <summary>In metres, where the beam meets nothing.</summary>
    const float Reach = 4;

    static readonly Vector3 Short = new(0.0001f, 0, 0);
    static readonly Material Dark = new() { Color = Theme.Ink2 }, Light = new() { Color = Theme.Paper2 };

    readonly List<LineVisual> beams = [];

    /// <summary>A dot where it meets something, with a dark edge: the shortest lines with round ends.</summary>
    readonly LineVisual edge = Line(0, Theme.Ink1, 101, Short), dot = Line(0, Color.White, 102, Short);

    public static SceneObject Make(HAND hand)
    {
        var ray = new HandRay(hand == HAND.LEFT);
        var look = new HandLook(ray);
        var made = new SceneObject(hand == HAND.LEFT ? "LeftHand" : "RightHand", ray, look);
        // A line is flat; two that cross can be seen from all sides. The dark edge is for white cards and boards.
        foreach (float roll in new[] { 0f, 90 })
            foreach ((float width, Color color, int order) in new[] { (0.008f, Theme.Ink0.WithAlpha(0.25f), 99), (0.004f, Color.White.WithAlpha(0.4f), 100) })
            {
                LineVisual beam = Line(width, color, order, Vector3.UnitY);
                look.beams.Add(beam);
                made.Add(Along("beam", beam, roll));
            }

        return made.Add(new SceneObject("end", look.edge, look.dot));
    }

    /// <summary>A fist holds it steeper than it points.</summary>
    public static SceneObject Controller(HAND hand) =>
        new("controller", new MeshVisual { Mesh = hand == HAND.LEFT ? HandMesh.Left : HandMesh.Right, Materials = [Light, Dark] })
        {
            Transform = { LocalEuler = new Vector3(-35, 0, 0) },
        };

    protected override void OnAfterFrame()
    {
        foreach (LineVisual beam in beams)
        {
            beam.IsEnabled = ray.Points;
            beam.Points[1] = new Vector3(0, ray.Reach ?? Reach, 0);
            // Faint at the hand, where it is near to the eyes.
            beam.EndColor = beam.StartColor.WithAlpha(ray.Reach == null ? 0 : 2 * beam.StartColor.A);
        }

        dot.Object.SetActive(ray.Reach != null);
        // It lies before a player's body and above the ground, and from afar it looks as large as on the menu.
        float reach = ray.Reach ?? 0, place = reach - (ray.Target?.Get<UiRect>() == null ? MathF.Min(0.2f, reach / 2) : 0);
        float size = 0.02f * MathF.Max(1, place / VRMenuUIState.MenuLocalPosition.Z);
        dot.Transform.LocalPosition = new Vector3(0, 0, place);
        (dot.Width, edge.Width) = (size, 1.5f * size);
    }

    static LineVisual Line(float width, Color color, int order, Vector3 to) =>
        new() { IsLocal = true, HasRoundEnds = true, Width = width, StartColor = color, EndColor = color, SortingOrder = order, Points = { Vector3.Zero, to } };

    /// <summary>Lays the line's own y along the hand's z.</summary>
    static SceneObject Along(string name, LineVisual line, float roll) =>
        new(name, line) { Transform = { LocalRotation = Angles.About(Vector3.UnitZ, roll) * Angles.FromEuler(90, 0, 0) } };
}
