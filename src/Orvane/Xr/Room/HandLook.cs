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

    static readonly Material Dark = new() { Color = Theme.Ink2 }, Light = new() { Color = Theme.Paper2 };

    readonly List<LineVisual> beams = [];

    /// <summary>Where it meets something.</summary>
    readonly SceneObject end = new SceneObject("end").Add(Dot(0.03f, Theme.Ink1, 101), Dot(0.02f, Color.White, 102));

    public static SceneObject Make(HAND hand)
    {
        var ray = new HandRay(hand == HAND.LEFT);
        var look = new HandLook(ray);
        var made = new SceneObject(hand == HAND.LEFT ? "LeftHand" : "RightHand", ray, look);
        // A line is flat; two that cross can be seen from all sides.
        foreach (float roll in new[] { 0f, 90 })
        {
            LineVisual beam = Line(0.004f, Color.White.WithAlpha(0.8f), Vector3.Zero, Vector3.UnitY);
            look.beams.Add(beam);
            made.Add(Along("beam", beam, roll));
        }

        return made.Add(look.end);
    }

    /// <summary>A fist holds it steeper than it points.</summary>
    public static SceneObject Controller(HAND hand) =>
        new("controller", new MeshVisual { Mesh = hand == HAND.LEFT ? HandMesh.Left : HandMesh.Right, Materials = [Light, Dark] }) { Transform = { LocalEuler = new Vector3(-35, 0, 0) } };

    protected override void OnAfterFrame()
    {
        foreach (LineVisual beam in beams)
        {
            beam.IsEnabled = ray.IsRunning;
            beam.Points[1] = new Vector3(0, ray.Reach ?? Reach, 0);
            beam.EndColor = Color.White.WithAlpha(ray.Reach == null ? 0 : 0.8f);
            beam.Version++;
        }

        end.SetActive(ray is { IsRunning: true, Reach: not null });
        end.Transform.LocalPosition = new Vector3(0, 0, ray.Reach ?? 0);
    }

    /// <summary>The shortest line with round ends.</summary>
    static SceneObject Dot(float size, Color color, int order)
    {
        LineVisual dot = Line(size, color, Vector3.Zero, new Vector3(0.0001f, 0, 0));
        dot.SortingOrder = order;
        return new SceneObject("dot", dot);
    }

    static LineVisual Line(float width, Color color, Vector3 from, Vector3 to) =>
        new() { IsLocal = true, HasRoundEnds = true, Width = width, StartColor = color, EndColor = color, SortingOrder = 100, Points = { from, to } };

    /// <summary>Lays the line's own y along the hand's z.</summary>
    static SceneObject Along(string name, LineVisual line, float roll) =>
        new(name, line) { Transform = { LocalRotation = Angles.About(Vector3.UnitZ, roll) * Angles.FromEuler(90, 0, 0) } };
}
