namespace Engine.Ui;

/// <summary>Colours the graphic on its object by the state of the nearest control above.</summary>
public sealed class StateTint(StateColors colors) : Component
{
    Control? control;
    Graphic? graphic;
    IDisposable? blending;
    Color target;

    public StateColors Colors
    {
        get => colors;
        set
        {
            colors = value;
            if (IsRunning) Show(at: 1);
        }
    }

    protected override void OnEnabled()
    {
        graphic = Object.Get<Graphic>();
        control = Object.GetAbove<Control>();
        control?.StateChanged.Add(Follow);
        Show(at: 1);
    }

    protected override void OnDisabled() => control?.StateChanged.Remove(Follow);

    void Follow()
    {
        if (control != null && colors[control.State] != target) Show(at: 0);
    }

    void Show(float at)
    {
        if (graphic == null) return;
        target = colors[control?.State ?? ControlState.Normal];
        blending?.Dispose();
        if (at >= 1) graphic.Color = target;
        else blending = World.Routines.Start(this, Blend(graphic, graphic.Color, target));
    }

    IEnumerator<Wait> Blend(Graphic graphic, Color from, Color to)
    {
        for (float at = 0; at < 1;)
        {
            yield return Wait.Frame;
            at += World.Clock.UnscaledFrameTime / Theme.PressTime;
            graphic.Color = Color.Lerp(from, to, at);
        }
    }
}
