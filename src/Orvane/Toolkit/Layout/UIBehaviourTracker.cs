/*
 * Listens to SizeChanged only while enabled and looks up the callback at each change, so it can be
 * set or replaced at any time.
 */
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Tells when the rectangle of its object has changed its size.</summary>
public sealed class UIBehaviourTracker : Component
{
    public delegate void TrackerCallback();

    UiRect? rect;

    public TrackerCallback? UiRectDimensionsChangeCallback { get; set; }

    protected override void OnEnabled()
    {
        // Kept so that OnDisabled unsubscribes from the same rectangle.
        rect = Object.Get<UiRect>();
        if (rect != null) rect.SizeChanged += Tell;
    }

    protected override void OnDisabled()
    {
        if (rect != null) rect.SizeChanged -= Tell;
    }

    void Tell() => UiRectDimensionsChangeCallback?.Invoke();
}
