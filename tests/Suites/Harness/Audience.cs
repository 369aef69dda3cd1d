/*
 * Draws a dot at the simulated mouse and makes the mouse travel visibly between controls. Join
 * puts it into a world once; Interact then finds it there and calls Follow before it acts, and in
 * a world without it the pointer jumps. After each frame the dot is placed anew from the mouse
 * position.
 */
using System.Numerics;
using Engine;
using Engine.Testing;
using Engine.Ui;
using Orvane;
using static Engine.Ui.Make;

namespace Suites;

/// <summary>Somebody watches a scenario, and so has to see where its pointer is, where it goes and when it presses.</summary>
sealed class Audience : Component
{
    const int OverAll = 10_000;
    const float Radius = 20, PressedRadius = 12;

    /// <summary>In frames, from one control to the next.</summary>
    const int Way = 18;

    public static void Join(World world)
    {
        var audience = new Audience();
        SceneObject dot = Outline(Color.White, 3, Radius).Holding(Pill(Theme.Guide.WithAlpha(0.35f)).Fill(3)).Named("Pointer").With(audience);
        // The dot lies right under the mouse and above everything else. If it caught the pointer,
        // it would cover every control that is aimed at.
        foreach (Graphic graphic in dot.GetAllBelow<Graphic>()) graphic.CatchesPointer = false;
        world.Scenes.Permanent.Add(new SceneObject("Audience", new Canvas { Order = OverAll }).Holding(dot));
        world.Set(audience);
    }

    public void Follow(Vector2 to)
    {
        var hand = new Hand(World);
        Vector2 from = World.Input.Mouse;
        // Counting from 1 skips the place where the mouse already is, and the last step reaches
        // the end of the curve.
        for (int i = 1; i <= Way; i++) hand.Move(Vector2.Lerp(from, to, TimingCurves.EaseInOut(i / (float)Way)));
    }

    protected override void OnAfterFrame()
    {
        // The dot shrinks only in frames with a press or release.
        float radius = World.Input.Events.Any(each => each.Kind is InputKind.PointerDown or InputKind.PointerUp) ? PressedRadius : Radius;
        // The mouse is in screen pixels and the canvas in scaled units: pixel 300 at a scale of
        // 1.5 is 200, so the resting dot spans 180 to 220.
        Vector2 middle = World.Input.Mouse / World.Get<CanvasSet>().Scale;
        UiRect rect = Object.Get<UiRect>()!;
        (rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax) =
            (Vector2.Zero, Vector2.Zero, middle - new Vector2(radius), middle + new Vector2(radius));
    }
}
