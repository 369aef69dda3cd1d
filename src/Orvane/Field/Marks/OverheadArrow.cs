using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>Points down at a player from above the label, always as large in the window.</summary>
public sealed class OverheadArrow : Component
{
    /// <summary>In units of the window's canvases.</summary>
    const float Width = 24, Height = 15, Edge = 3, AboveLabel = 8, Bob = 6;

    const float CyclesPerSecond = 0.75f;

    /// <summary>The part inside the edge.</summary>
    public required Visual Colored { get; init; }

    public PlayerCharacter? Player { get; set; }

    public bool Bobs { get; set; } = true;

    public static SceneObject Build() => Build(Color.White);

    public static SceneObject Build(Color line)
    {
        // The edge is as wide all round only if the outer triangle is larger by more than twice its width.
        SceneObject edge = Triangle("edge", Width + 4.2f * Edge, Height + 2.7f * Edge, 0, line, Marks.Order.Label);
        SceneObject inner = Triangle("inner", Width, Height, 1.7f * Edge, Color.White, Marks.Order.Label + 1);
        return new SceneObject("OverheadArrow", new OverheadArrow { Colored = inner.Get<Visual>()! }).Add(edge, inner);
    }

    /// <summary>Where its tip is over a player without a label; none without a player.</summary>
    public Vector3? Foot => Player is { IsDestroyed: false } player
        ? player.Transform.Position + new Vector3(0, player.Height + PlayerOverlays.LabelAboveHead, 0) : null;

    /// <summary>What it takes up there, in pixels.</summary>
    public Vector2 Size => new Vector2(Width + 4 * Edge, Height + 3 * Edge + (Bobs ? Bob : 0)) * World.Get<CanvasSet>().FieldScale;

    protected override void OnAfterFrame()
    {
        if (Foot is not { } head || World.Get<CameraSet>().OfWindow is not { } camera) return;
        float pixelsPerMetre = camera.PixelsPerMetre(camera.ToScreen(head).Z), unit = World.Get<CanvasSet>().FieldScale / pixelsPerMetre;
        float up = 0;
        if (Player!.Object.GetBelow<FieldLabel>() is { } label)
        {
            up = AboveLabel * unit + label.SizeAt(pixelsPerMetre).Y / pixelsPerMetre;
            head += label.Lift ?? Vector3.Zero;
        }

        if (Bobs) up += Bob * unit * (1 + MathF.Sin(MathF.Tau * CyclesPerSecond * (float)World.Clock.Seconds)) / 2;
        Transform.Position = head + camera.Transform.Up * up;
        Transform.Rotation = camera.Transform.Rotation;
        Transform.LocalScale = new Vector3(unit);
    }

    /// <summary>With its tip so high above the object's place.</summary>
    static SceneObject Triangle(string name, float width, float height, float tip, Color color, Marks.Order order)
    {
        Mesh shape = new FlatShape().Fill([new(0, tip), new(-width / 2, tip + height), new(width / 2, tip + height)]).ToMesh(name);
        // Shapes are made to lie on the ground.
        return new SceneObject(name, Marks.Visual(shape, color, order)) { Transform = { LocalEuler = new Vector3(-90, 0, 0) } };
    }
}
