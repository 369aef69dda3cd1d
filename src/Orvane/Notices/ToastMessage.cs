using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>A line of text that stays for a moment of real time and fades. A new one takes the place of the old.</summary>
public sealed class ToastMessage : Component
{
    /// <summary>In seconds.</summary>
    public float MessageDwellTime { get; init; } = 2;
    public float MessageFadeTime { get; init; } = 0.5f;

    public required Label ToastText { get; init; }

    /// <summary>Text and backdrop together.</summary>
    public required FadeGroup Fade { get; init; }

    public bool MessagePosted { get; private set; }

    double timePosted;

    public void PostMessage(string text)
    {
        ToastText.Text = text;
        Fade.Opacity = 1;
        timePosted = World.Clock.UnscaledSeconds;
        MessagePosted = true;
    }

    public void EndMessage()
    {
        Fade.Opacity = 0;
        MessagePosted = false;
    }

    protected override void OnCreated() => EndMessage();

    protected override void OnFrame()
    {
        if (!MessagePosted) return;
        float fading = (float)(World.Clock.UnscaledSeconds - timePosted) - MessageDwellTime;
        Fade.Opacity = 1 - Math.Max(fading, 0) / MessageFadeTime;
        if (Fade.Opacity == 0) MessagePosted = false;
    }
}
