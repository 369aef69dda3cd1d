/*
 * Draws a toggle from one number, shown, which runs from 0 for off to 1 for on. Enabling jumps to
 * the right end, a state change slides there frame by frame, and both pass through Show, which
 * sets colours, knob and opacity.
 */
namespace Engine.Ui;

/// <summary>Slides a toggle's knob over and lets the colours go with it.</summary>
public sealed class ToggleLook : Component
{
    Toggle? toggle;
    IDisposable? sliding;
    float shown;

    /// <summary>Below the toggle: the track, and the knob that moves in it.</summary>
    public required Graphic Track { get; init; }
    public required Graphic Knob { get; init; }

    protected override void OnEnabled()
    {
        toggle = Object.Get<Toggle>();
        toggle?.StateChanged.Add(Follow);
        Show(toggle is { IsOn: true } ? 1 : 0);
    }

    protected override void OnDisabled() => toggle?.StateChanged.Remove(Follow);

    void Follow()
    {
        float target = toggle is { IsOn: true } ? 1 : 0;
        // A slide cut short leaves shown where it was, so the next one turns back from there
        // without a jump.
        sliding?.Dispose();
        if (target != shown) sliding = World.Routines.Start(this, Slide(target));
        else Show(target);
    }

    IEnumerator<Wait> Slide(float target)
    {
        while (shown != target)
        {
            yield return Wait.Frame;
            Show(Blend.Towards(shown, target, World.Clock.UnscaledFrameTime / Theme.ToggleTime));
        }
    }

    void Show(float amount)
    {
        shown = amount;
        // Slow at both ends: 0.25 eases to about 0.16, and the knob's anchor runs from 0.25 to
        // 0.75.
        float eased = amount * amount * (3 - 2 * amount), middle = 0.25f + eased / 2;
        Track.Color = Color.Lerp(Theme.Ink4, Theme.Text1, eased);
        Knob.Color = Color.Lerp(Theme.Text2, Theme.AccentOnPaper, eased);
        UiRect place = Knob.Object.Get<UiRect>()!;
        place.AnchorMin = place.AnchorMin with { X = middle };
        place.AnchorMax = place.AnchorMax with { X = middle };
        Object.GetOrAdd<FadeGroup>().Opacity = toggle is { IsUsable: false } ? 0.45f : 1;
    }
}
