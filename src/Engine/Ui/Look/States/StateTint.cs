/*
 * Keeps a graphic's colour in step with the state of a control. Enabling looks up both and shows
 * the colour at once; later state changes go through Follow, which starts a blend, while the
 * setters switch without one.
 */
namespace Engine.Ui;

/// <summary>Colours the graphic on its object by the state of the nearest control above.</summary>
public sealed class StateTint(StateColors colors) : Component
{
    Control? control;
    Graphic? graphic;
    IDisposable? blending;
    Color target;
    bool isChosen;

    public StateColors Colors
    {
        get => colors;
        set
        {
            colors = value;
            Show(isGradual: false);
        }
    }

    /// <summary>Instead of the others while a toggle is on or a button is the chosen one of its group.</summary>
    public StateColors? Chosen { get; init; }

    public bool IsChosen
    {
        get => isChosen || control is Toggle { IsOn: true };
        set
        {
            isChosen = value;
            Show(isGradual: false);
        }
    }

    protected override void OnEnabled()
    {
        graphic = Object.Get<Graphic>();
        control = Object.GetAbove<Control>();
        control?.StateChanged.Add(Follow);
        Show(isGradual: false);
    }

    protected override void OnDisabled() => control?.StateChanged.Remove(Follow);

    /// <summary>
    /// Being chosen changes nothing without Chosen colours, and without a control the normal colour
    /// holds.
    /// </summary>
    Color Wanted => (IsChosen && Chosen is { } chosen ? chosen : colors)[control?.State ?? ControlState.Normal];

    void Follow()
    {
        // Compares with the goal, not the colour on show, so a blend under way isn't restarted for
        // the same goal.
        if (Wanted != target) Show(isGradual: true);
    }

    void Show(bool isGradual)
    {
        // Colours set before enabling are only stored; OnEnabled shows them.
        if (!IsRunning || graphic == null) return;
        target = Wanted;
        // Otherwise two blends would write to the same graphic.
        blending?.Dispose();
        if (isGradual) blending = World.Routines.Start(this, Blend(graphic, graphic.Color, target));
        else graphic.Color = target;
    }

    IEnumerator<Wait> Blend(Graphic graphic, Color from, Color to)
    {
        for (float at = 0; at < 1;)
        {
            yield return Wait.Frame;
            // A frame of 0.02 s adds 0.2, so a blend takes about five frames.
            at += World.Clock.UnscaledFrameTime / Theme.PressTime;
            graphic.Color = Color.Lerp(from, to, at);
        }
    }
}
