using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Holds the play's clock while the user has the time slider in hand.</summary>
public sealed class ScrubberSubController : Component, IPointerHandler
{
    public UISliderHandler? SliderHandler { get; private set; }

    public bool Handles(PointerKind kind) => kind is PointerKind.Down or PointerKind.Up;

    /// <summary>The release comes here wherever the pointer is by then, so the clock is never left standing.</summary>
    public void OnPointer(in PointerEvent happened)
    {
        if (happened.Button != PointerButton.Left) return;
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB, happened.Kind == PointerKind.Down);
        // In a session only the coach's hand moves the clock, and the knob of a player would stay where it was dropped.
        if (happened.Kind == PointerKind.Up) SliderHandler?.ManuallySetValue(store.appState.TimeState.AnimationTime);
    }

    public void SetInteractible(bool interactible)
    {
        if (SliderHandler?.UISlider is { } slider) slider.IsInteractable = interactible;
    }

    protected override void OnCreated()
    {
        SliderHandler = Object.Get<UISliderHandler>();
        if (SliderHandler == null) Logger.Warn("ScrubberSubController {0} has no UISliderHandler component", Object);
    }
}
