using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>The paper of a tutorial's step: how it comes up out of a point beside its control, and goes back there.</summary>
public sealed class TutorialNote : Component
{
    const float GrowSeconds = 0.25f, LeastWidth = 270;

    /// <summary>How high the bar below the field reaches, with some air.</summary>
    const float PlayBar = 108;

    public required UiRect Paper { get; init; }
    public required FadeGroup Content { get; init; }

    Showing showing = new();

    /// <summary>Takes its place, and in it the height that its content needs.</summary>
    public void Place(UIRectResizeData place, float? width = null)
    {
        UiRect rect = Object.Get<UiRect>()!;
        rect.SetSizeData(place);
        // What hangs in the middle of the window would cover the play bar in a low one.
        float bottom = rect.Area.Y;
        if (bottom < PlayBar) rect.AnchoredPosition += new Vector2(0, PlayBar - bottom);
        (Paper.AnchorMin, Paper.AnchorMax, Paper.Pivot) = (place.Pivot, place.Pivot, place.Pivot);
        Paper.Width = width ?? MathF.Max(LeastWidth, place.OffsetMax.X - place.OffsetMin.X);
        Paper.AnchoredPosition = Vector2.Zero;
    }

    public void Open(float delay, Action opened)
    {
        Cancel();
        Content.Activate(false);
        Grow(0);
        After(delay, () => Move(0, 1, GrowSeconds, Grow, () =>
        {
            Content.Activate(true);
            opened();
        }));
    }

    public void Close(float fade, Action closed)
    {
        Cancel();
        Content.IsInteractable = false;
        // The next step may ask for the very keys that would move the focus.
        var focus = World.Get<Focus>();
        if (focus.Selected?.Object.IsWithin(Object) == true) focus.Select(null);
        Move(1, 0, fade, opacity => Content.Opacity = opacity, () => Move(1, 0, GrowSeconds, Grow, closed));
    }

    /// <summary>What still moves stops and tells nobody: the note may serve another step by then.</summary>
    public void Cancel()
    {
        showing.IsDestroyed = true;
        showing = new Showing();
    }

    void Grow(float size)
    {
        Paper.Object.SetActive(size > 0);
        Paper.Scale = new Vector2(size);
    }

    void After(float seconds, Action then) => Move(0, 1, seconds, _ => { }, then);

    void Move(float from, float to, float seconds, Action<float> update, Action then) => new TransitionDriver(showing, from, to, seconds)
    {
        OnUpdate = update,
        OnStateChange = state => { if (state == TransitionState.On) then(); },
    }.Run();

    sealed class Showing : IMortal
    {
        public bool IsDestroyed { get; set; }
    }
}
