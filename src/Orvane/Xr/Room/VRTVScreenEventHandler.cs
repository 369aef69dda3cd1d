/*
 * Compares each hand's ray with this object's own screen on every frame and dispatches enter,
 * position or exit. The hovering set remembers which hands are on it, so an exit goes out once,
 * also when the component is disabled.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Tells the store which hands point at a surface with screens, and where.</summary>
public sealed class VRTVScreenEventHandler : ProplessComponent
{
    readonly HashSet<HAND> hovering = [];
    HandRay[] rays = []; // left, right

    protected override void OnFrame()
    {
        if (rays.Length == 0) rays = [.. World.Scenes.Objects().SelectNonNull(static each => each.Get<HandRay>())];
        Report(HAND.LEFT, rays[0]);
        Report(HAND.RIGHT, rays[1]);
    }

    protected override void OnDisabled()
    {
        foreach (HAND hand in hovering) Dispatch(ACTIONS.VR_MENU_POINTER_EXIT, hand);
        hovering.Clear();
    }

    void Report(HAND hand, HandRay ray)
    {
        ScreenVisual screen = Object.Get<ScreenVisual>()!;
        if (ray.Screen == screen)
        {
            // Measured from the centre in the surface's own units: a quarter of the way across a
            // 2.4 wide screen gives (0.25 - 0.5) * 2.4 = -0.6.
            Vector2 place = (ray.Pixel / World.Screen.Size - new Vector2(0.5f)) * screen.Size;
            Dispatch(hovering.Add(hand) ? ACTIONS.VR_MENU_POINTER_ENTER : ACTIONS.VR_MENU_POINTER_POSITION, (hand, (Vector3?)new Vector3(place, 0)));
        }
        else if (hovering.Remove(hand)) Dispatch(ACTIONS.VR_MENU_POINTER_EXIT, hand);
    }
}
