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
    static readonly Vector2 Nowhere = new(-1e4f);

    /// <summary>About as many as on screens that hang before the user.</summary>
    const float PixelsPerDegree = 16;

    bool isDown;

    /// <summary>False while the hand does something else: it still is where the controller is, but touches nothing from afar.</summary>
    public bool Points
    {
        get;
        set
        {
            field = value;
            if (!value) LetGo();
        }
    } = true;

    /// <summary>The surface with the program's screens that it points at, if any.</summary>
    public ScreenVisual? Screen { get; private set; }

    /// <summary>What it points at, a part of a control or a thing in the scene; clear parts of the screen are none.</summary>
    public SceneObject? Target { get; private set; }

    /// <summary>The metres to that.</summary>
    public float? Reach { get; private set; }

    /// <summary>The point of the window that it points at; far outside while it points at none.</summary>
    public Vector2 Pixel { get; private set; }

    TrackedDevice Hand => isLeft ? World.Input.Headset.LeftHand : World.Input.Headset.RightHand;

    protected override void OnAfterFrame()
    {
        TrackedDevice hand = Hand;
        if (hand.IsPresent) Transform.SetLocal(hand.AimPosition, hand.AimRotation);
        // A trigger that does something else meanwhile presses nothing afterwards.
        bool wasDown = isDown;
        isDown = hand.Trigger > (isDown ? Released : Pressed);
        if (!Points) return;
        var ray = new Ray(Transform.Position, Transform.Forward);
        (Screen, Pixel, float distance) = hand.IsPresent ? Nearest(ray) : default;
        PointerHit? hit = hand.IsPresent ? World.Get<Pointers>().FindHit(Nowhere, ray) : null;
        // What stands before a screen takes the beam. A screen that is drawn over everything gives way to a canvas only.
        if (hit is { } near && (near.IsUi || Screen is { IsOnTop: false }) && Vector3.Distance(near.Point, ray.Origin) < distance) Screen = null;
        if (Screen == null) Pixel = Beside(ray.Direction);
        else hit = World.Get<Pointers>().FindHit(Pixel, ray);
        Target = hit?.Object;
        Reach = hit is not { } met ? null : met.IsUi && Screen != null ? distance : Vector3.Distance(met.Point, ray.Origin);
        Post(InputKind.PointerMove, ray);
        if (isDown != wasDown) Post(isDown ? InputKind.PointerDown : InputKind.PointerUp, ray);
        if (Screen != null && hand.Stick != Vector2.Zero) Post(InputKind.Wheel, ray, hand.Stick * ScrollSpeed * World.Clock.UnscaledFrameTime);
    }

    protected override void OnDisabled() => LetGo();

    void LetGo()
    {
        if (isDown) Post(InputKind.PointerCancel, null);
        (isDown, Screen, Target, Reach) = (false, null, null, null);
    }

    /// <summary>A point far outside the window that moves with the beam, or nobody could draw a line on the ground.</summary>
    static Vector2 Beside(Vector3 way) =>
        Nowhere + PixelsPerDegree * Angles.ToDegrees * new Vector2(MathF.Atan2(way.X, way.Z), MathF.Asin(Math.Clamp(way.Y, -1, 1)));

    (ScreenVisual? Screen, Vector2 Pixel, float Distance) Nearest(Ray ray)
    {
        (ScreenVisual?, Vector2, float Distance) nearest = (null, Nowhere, float.MaxValue);
        foreach (Visual visual in World.Get<VisualSet>().All)
            if (visual is ScreenVisual screen && screen.Meet(ray) is var (distance, pixel) && distance < nearest.Distance) nearest = (screen, pixel, distance);
        return nearest;
    }

    /// <summary>The right hand is the mouse, which things notice without a press; the left one is a finger.</summary>
    void Post(InputKind kind, Ray? ray, Vector2 wheel = default) =>
        World.Input.Post(new InputEvent(kind) { Pointer = isLeft ? 1 : InputEvent.Mouse, Position = Pixel, Ray = ray, Wheel = wheel });
}
