using System.Numerics;
using Engine.Rendering;
using Engine.Ui;

namespace Engine;

/// <summary>
/// Points from one hand, as a mouse does from a desk: at the screens that stand in the scene, and at what stands beside them.
/// Its object goes where the controller is; it belongs below the one with the headset's camera.
/// </summary>
public sealed class HandRay(bool isLeft) : Component
{
    const float Pressed = 0.5f, Released = 0.3f;

    /// <summary>Notches of a wheel for each second that the stick is pushed.</summary>
    const float ScrollSpeed = 11;
    static readonly Vector2 Nowhere = new(-1);

    bool isDown;

    /// <summary>The metres to the screen that it points at, if any.</summary>
    public float? Distance { get; private set; }

    /// <summary>The metres to what it points at, a control or a thing in the scene; clear parts of the screen are none.</summary>
    public float? Reach { get; private set; }

    /// <summary>The point of the window that it points at.</summary>
    public Vector2 Pixel { get; private set; }

    TrackedDevice Hand => isLeft ? World.Input.Headset.LeftHand : World.Input.Headset.RightHand;

    protected override void OnAfterFrame()
    {
        TrackedDevice hand = Hand;
        if (hand.IsPresent) Transform.SetLocal(hand.AimPosition, hand.AimRotation);
        var ray = new Ray(Transform.Position, Transform.Forward);
        (Distance, Pixel) = hand.IsPresent && Nearest(ray) is var (distance, pixel) ? (distance, pixel) : ((float?)null, Nowhere);
        PointerHit? hit = hand.IsPresent ? World.Get<Pointers>().FindHit(Pixel, ray) : null;
        Reach = hit is { IsUi: false } thing ? Vector3.Distance(thing.Point, ray.Origin) : hit == null ? null : Distance;
        bool wasDown = isDown;
        isDown = hand.Trigger > (isDown ? Released : Pressed);
        Post(InputKind.PointerMove, ray);
        if (isDown != wasDown) Post(isDown ? InputKind.PointerDown : InputKind.PointerUp, ray);
        if (Distance != null && hand.Stick != Vector2.Zero) Post(InputKind.Wheel, ray, hand.Stick * ScrollSpeed * World.Clock.UnscaledFrameTime);
    }

    protected override void OnDisabled()
    {
        if (isDown) Post(InputKind.PointerCancel, null);
        isDown = false;
    }

    (float, Vector2)? Nearest(Ray ray)
    {
        (float Distance, Vector2 Pixel)? nearest = null;
        foreach (Visual visual in World.Get<VisualSet>().All)
            if (visual is ScreenVisual screen && screen.Meet(ray) is { } hit && hit.Distance < (nearest?.Distance ?? float.MaxValue)) nearest = hit;
        return nearest;
    }

    /// <summary>The right hand is the mouse, which things notice without a press; the left one is a finger.</summary>
    void Post(InputKind kind, Ray? ray, Vector2 wheel = default) =>
        World.Input.Post(new InputEvent(kind) { Pointer = isLeft ? 1 : InputEvent.Mouse, Position = Pixel, Ray = ray, Wheel = wheel });
}
