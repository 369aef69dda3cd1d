using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Two buttons that move a scroll bar by steps and are off where there is nothing more to see.</summary>
public sealed class ScrollbarButtonControlled : Component
{
    public required ScrollBar targetScrollbar { get; init; }
    public required Button leftButton { get; init; }
    public required Button rightButton { get; init; }
    public float Step { get; init; } = 0.1f;

    public void Increment() => MoveTo(targetScrollbar.Value + Step);
    public void Decrement() => MoveTo(targetScrollbar.Value - Step);

    protected override void OnCreated() => targetScrollbar.Changed.AddLasting(_ => updateButtonInteractivities());
    protected override void OnEnabled() => updateButtonInteractivities();
    protected override void OnDisabled() => updateButtonInteractivities();

    void MoveTo(float value)
    {
        targetScrollbar.Value = value;
        updateButtonInteractivities();
    }

    void updateButtonInteractivities()
    {
        bool scrolls = targetScrollbar.Share < 1;
        leftButton.IsInteractable = scrolls && targetScrollbar.Value > 0.01f;
        rightButton.IsInteractable = scrolls && targetScrollbar.Value < 0.99f;
    }
}

/// <summary>Fades a picture with a scroll bar: a shadow, say, that shows only while there is more to come.</summary>
public sealed class ScrollbarReactiveFade : Component
{
    public float mapToVisible { get; init; }
    public float mapToClear { get; init; }
    public required Image fadeImage { get; init; }
    public required ScrollBar scrollbar { get; init; }

    protected override void OnCreated() => scrollbar.Changed.AddLasting(Apply);
    protected override void OnEnabled() => Apply(scrollbar.Value);

    void Apply(float value)
    {
        if (!scrollbar.Object.IsActive || scrollbar.Share == 1) value = mapToClear;
        fadeImage.Color = fadeImage.Color.WithAlpha(Math.Clamp((value - mapToClear) / (mapToVisible - mapToClear), 0, 1));
    }
}
