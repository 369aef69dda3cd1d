/*
 * Runs one toast through posting, dwelling and fading by changing the alpha of its label and
 * background. PostMessage stamps the time and sets MessagePosted; from then on OnFrame compares
 * the unscaled clock with that stamp and passes the remaining opacity to Show, until it reaches
 * zero and the flag drops. EndMessage cuts this short at any stage.
 */
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Shows a line for a while and lets it fade. It goes by real time: a paused play does not hold it.</summary>
public sealed class ToastMessage : Component
{
    double TimePosted;

    public float MessageDwellTime { get; init; } = 2;
    public float MessageFadeTime { get; init; } = 0.5f;
    public required Label ToastText { get; init; }
    public required Image Background { get; init; }
    public Color TextBaseColor { get; init; } = Theme.Text1;
    public Color BackgroundBaseColor { get; init; } = Theme.Glass;

    /// <summary>On the screen, or still fading.</summary>
    public bool MessagePosted { get; private set; }

    public void PostMessage(string text)
    {
        ToastText.Text = text;
        TimePosted = World.Clock.UnscaledSeconds;
        MessagePosted = true;
        Show(1);
    }

    public void EndMessage()
    {
        MessagePosted = false;
        Show(0);
    }

    protected override void OnCreated() => Show(0);

    protected override void OnFrame()
    {
        if (!MessagePosted) return;
        double elapsed = World.Clock.UnscaledSeconds - TimePosted;
        if (elapsed <= MessageDwellTime) return;
        // With the default times, 2.25 seconds after posting gives 1 - 0.25 / 0.5 = 0.5; from 2.5
        // seconds on the clamp holds the result at 0, which ends the message below.
        float rest = 1 - Math.Clamp((float)(elapsed - MessageDwellTime) / MessageFadeTime, 0, 1);
        Show(rest);
        MessagePosted = rest > 0;
    }

    void Show(float amount)
    {
        // Scales the base color's own alpha, so a translucent background never becomes more opaque
        // than its base color.
        ToastText.Color = TextBaseColor.WithAlpha(TextBaseColor.A * amount);
        Background.Color = BackgroundBaseColor.WithAlpha(BackgroundBaseColor.A * amount);
    }
}
