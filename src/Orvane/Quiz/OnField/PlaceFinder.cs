using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>
/// A ring over the picture that the arrows, or a controller, move while it has the focus. Enter or Space taps the ground in its middle.
/// </summary>
sealed class PlaceFinder : Control
{
    const float Size = 44, Dot = 8;

    /// <summary>In canvas units a second, and what it keeps free of the window's edge.</summary>
    const float Speed = 360, Edge = 40;

    static readonly (Key Key, Vector2 Way)[] ways =
        [(Key.Left, -Vector2.UnitX), (Key.Right, Vector2.UnitX), (Key.Down, -Vector2.UnitY), (Key.Up, Vector2.UnitY)];

    /// <summary>Where it last tapped; from there Enter is left to the button that submits.</summary>
    Vector2? tapped;

    public static SceneObject Build() =>
        new SceneObject("PlaceFinder", new UiRect(), new PlaceFinder(), new FocusRing { Corners = Size / 2 }).Pin(Side.Center, 0, 40, Size, Size)
            .Holding(Pill(Color.White).Pin(Side.Center, 0, 0, Dot, Dot).Set<RoundedImage>(dot => dot.CatchesPointer = false).Off()).Off();

    protected override bool TakeKey(in InputEvent input)
    {
        if (input.Kind != InputKind.KeyDown || input.Key == Key.Enter && tapped == Object.Get<UiRect>()!.AnchoredPosition) return false;
        if (input is { Key: Key.Enter or Key.Space, IsRepeat: false }) Tap();
        return input.Key is Key.Left or Key.Right or Key.Up or Key.Down or Key.Enter or Key.Space;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        tapped = null;
    }

    protected override void OnFocusChanged()
    {
        base.OnFocusChanged();
        Object.Children[0].SetActive(HasFocusRing);
    }

    protected override void OnFrame()
    {
        if (!HasFocusRing) return;
        Vector2 way = Vector2.Zero;
        foreach ((Key key, Vector2 step) in ways)
            if (World.Input.IsHeld(key)) way += step;
        if (way == Vector2.Zero) way = World.Input.Controller is { Pad: var pad, LeftStick: var stick } && pad != Vector2.Zero ? pad : stick;
        if (way == Vector2.Zero) return;
        UiRect rect = Object.Get<UiRect>()!;
        Vector2 room = rect.Parent!.Size / 2 - new Vector2(Edge);
        rect.AnchoredPosition = Vector2.Clamp(rect.AnchoredPosition + way / MathF.Max(way.Length(), 1) * (Speed * World.Clock.UnscaledFrameTime), -room, room);
    }

    void Tap()
    {
        if (World.Get<CameraSet>().OfWindow is not { } camera) return;
        Ray sight = camera.RayThrough(Object.Get<UiRect>()!.PixelArea.Center);
        if (sight.ToHeight(0) is not { } distance) return;
        Vector3 place = sight.At(distance);
        tapped = Object.Get<UiRect>()!.AnchoredPosition;
        OrvaneStore.Instance.Dispatch(ACTIONS.INPUT_COURT_INTERACT_CLICK, ("keys", new Vector2(place.X, place.Z)));
    }
}
