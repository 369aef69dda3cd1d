using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>
/// Rings, discs, arrows and strips on the ground, in the plain colours of the screens. They lie a little above the grass,
/// each kind at its own height and in its own order, so that none flickers through another.
/// </summary>
public static class Marks
{
    /// <summary>Metres above the ground; the painted lines lie below.</summary>
    public const float Height = 0.015f;

    const string Edge = "edge on wood";

    /// <summary>What is drawn over what where marks cross. Between the paper and the lowest mark there is room for strokes of the pen.</summary>
    public enum Order
    {
        Paper = -2003, PaperArea, PaperSpot, PaperLine, Stroke = -1000,
        Lane = 2, Item = 4, PathEdge = 6, Path = 7, Fill = 10, Ring = 11, Focus = 12, Arrow = 13, Ghost = 14, Label = 15,
    }

    /// <summary>
    /// Seen from above, ink covers the players as on paper. Names, what somebody says and the ball are so much higher in the order, to lie
    /// over it.
    /// </summary>
    public const int OverInk = 1000;

    /// <summary>Where a mark lies over a place. Exactly in the ground it would be lost, the more so from high above.</summary>
    public static Vector3 OnGround(Vector3 place) => place with { Y = Height };

    /// <summary>How many times its size a token or ball has in a flat view, so that it can be read from any height.</summary>
    /// <param name="smallest">In units of the window's canvases.</param>
    public static float Growth(float radius, float smallest)
    {
        World world = World.Current;
        if (world.Get<CameraSet>().OfWindow is not { IsOrthographic: true } camera) return 1;
        return MathF.Max(smallest * world.Get<Engine.Ui.CanvasSet>().FieldScale / (radius * camera.PixelsPerMetre(1)), 1);
    }

    /// <summary>An object whose own x and y lie on the ground; lines and pictures on it lie flat.</summary>
    public static SceneObject Flat(string name, params ReadOnlySpan<Component> components)
    {
        var flat = new SceneObject(name, components);
        flat.Transform.LocalEuler = new Vector3(90, 0, 0);
        return flat;
    }

    public static SceneObject Disc(string name, float radius, Color color, Order order = Order.Fill) =>
        Lying(name, new RingVisual { Radius = radius, Color = color, SortingOrder = (int)order });

    public static SceneObject Filled(string name, Mesh mesh, Color color, Order order) =>
        new(name, Visual(mesh, color, order)) { Transform = { LocalPosition = new Vector3(0, Height, 0) } };

    public static MeshVisual Visual(Mesh mesh, Color color, Order order) =>
        new() { Mesh = mesh, Materials = [new Material { Surface = Surface.Mark, Color = color }], SortingOrder = (int)order };

    /// <summary>A circle line; the radius reaches to its middle.</summary>
    public static SceneObject Ring(string name, float radius, float width, Color color, Order order = Order.Ring) =>
        Lying(name, new RingVisual { Radius = radius, Width = width, Color = color, SortingOrder = (int)order });

    /// <summary>A line around or from the object, which takes it along.</summary>
    public static SceneObject Line(string name, float width, Color color, Order order, params ReadOnlySpan<Vector2> points)
    {
        var line = new LineVisual { IsLocal = true, Width = width, StartColor = color, EndColor = color, SortingOrder = (int)order };
        foreach (Vector2 point in points) line.Points.Add(new Vector3(point, 0));
        return Lying(name, line);
    }

    static SceneObject Lying(string name, Visual visual)
    {
        SceneObject flat = Flat(name, visual);
        flat.Transform.LocalPosition = new Vector3(0, Height, 0);
        return flat;
    }

    /// <summary>A line, and on a wooden floor a dark one under it: orange and yellow get lost there.</summary>
    public static SceneObject[] Edged(SceneObject mark)
    {
        const float Wider = 0.07f;
        if (Configurator.Sport != SPORTS.BASKETBALL) return [mark];
        Visual over = mark.Get<Visual>()!, under;
        if (over is RingVisual ring) under = new RingVisual { Radius = ring.Radius, Width = ring.Width + Wider };
        else
        {
            var line = (LineVisual)over;
            var wider = new LineVisual { IsLocal = true, Width = line.Width + Wider };
            wider.Points.AddRange(line.Points);
            under = wider;
        }

        under.SortingOrder = over.SortingOrder - 1;
        Tint(under, Engine.Ui.Theme.Ink1.WithAlpha(0.55f));
        return [Lying(Edge, under), mark];
    }

    /// <summary>A triangle that points along the object's z.</summary>
    public static SceneObject Arrowhead(string name, float length, float width, Color color, Order order = Order.Arrow)
    {
        SceneObject head = Line(name, width, color, order, Vector2.Zero, new Vector2(0, length));
        head.Get<LineVisual>()!.EndWidth = 0;
        return head;
    }

    /// <summary>Gives a mark another colour; each part of it keeps its own opacity.</summary>
    public static void Recolor(SceneObject mark, Color color)
    {
        foreach (SceneObject each in mark.Walk())
            if (each.Name != Edge && each.Get<Visual>() is { } visual) Tint(visual, color.WithAlpha(ColorOf(visual).A));
    }

    public static void Tint(Visual visual, Color color)
    {
        switch (visual)
        {
            case LineVisual line: line.StartColor = line.EndColor = color; break;
            case RingVisual ring: ring.Color = color; break;
            case SpriteVisual sprite: sprite.Color = color; break;
            case MeshVisual mesh: foreach (Material material in mesh.Materials) material.Color = color; break;
        }
    }

    static Color ColorOf(Visual visual) => visual switch
    {
        LineVisual line => line.StartColor,
        RingVisual ring => ring.Color,
        SpriteVisual sprite => sprite.Color,
        MeshVisual { Materials: [var first, ..] } => first.Color,
        _ => Color.White,
    };
}
