/*
 * Shows a badge for a right or wrong answer, which later shrinks and shifts a little. Build makes
 * the template with both icons and hands its parts to the component. DidAwake keeps the icon that
 * fits, tints the parts and notes the time, scale and position. OnFrame works from those noted
 * values, not from the previous frame, so the changes do not add up.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The badge on a text answer that says whether it is right. After a while it makes itself smaller.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class GradeWidget : OrvaneComponent<GradeWidget.Props>
{
    /// <summary>Seconds until it moves, and for how long.</summary>
    const float delay = 2, animTime = 1.5f;

    /// <summary>
    /// The whole shift, reached when the animation ends; on the way it is multiplied by the
    /// progress.
    /// </summary>
    static readonly Vector2 posDelta = new(0, 5);

    public struct Props
    {
        public bool IsCorrect;
    }

    public required UiRect widget { get; init; }
    public required Image check { get; init; }
    public required Image cross { get; init; }
    public required RoundedImage outline { get; init; }
    public required RoundedImage glow { get; init; }

    /// <summary>How many times its size it has by then.</summary>
    public required Func<float, float> sizeAnimation { get; init; }

    double timeCreated;
    Vector2 nativeScale, nativePos;

    static string TemplatePath(Props props) => "GradeWidget";

    [Template("GradeWidget")]
    public static SceneObject Build()
    {
        SceneObject glow = Pill(Color.White.WithAlpha(0.25f)).Fill(-6).Out(out RoundedImage glowImage);
        SceneObject outline = Outline(Color.White, 3, 18).Fill().Out(out RoundedImage edge);
        SceneObject body = Box(glow, Pill(Theme.Ink1).Fill(), outline,
            Icon("check").Pin(Side.Center, 0, 0, 20, 20).Out(out Image check),
            Icon("cross").Pin(Side.Center, 0, 0, 20, 20).Out(out Image cross)).Named("Badge").Pin(Side.TopRight, -10, -10, 36, 36);
        return Box(body).Named("GradeWidget").Fill().With(new GradeWidget
        {
            widget = body.Get<UiRect>()!,
            check = check,
            cross = cross,
            outline = edge,
            glow = glowImage,
            sizeAnimation = progress => 1 - 0.15f * TimingCurves.EaseInOut(progress),
        });
    }

    protected override void DidAwake()
    {
        glow.Object.SetActive(true);
        check.Object.SetActive(props.IsCorrect);
        cross.Object.SetActive(!props.IsCorrect);
        Color tint = props.IsCorrect ? Globals.Colors.CorrectLight : Globals.Colors.IncorrectLight;
        // Takes over only the hue and keeps each image's own alpha, so the glow stays as faint as
        // it was built.
        foreach (Image image in (Image[])[check, cross, outline, glow]) image.Color = tint.WithAlpha(image.Color.A);
        (timeCreated, nativeScale, nativePos) = (World.Clock.Seconds, widget.Scale, widget.AnchoredPosition);
    }

    protected override void OnFrame()
    {
        // Stays 0 for the first 2 seconds and then rises to 1 within 1.5: after 2.75 seconds it is
        // 0.5, and from 3.5 on it is held at 1, where the badge has 0.85 of its first size.
        float progress = Math.Clamp((float)(World.Clock.Seconds - timeCreated - delay) / animTime, 0, 1);
        if (!mounted || progress <= 0) return;
        (widget.Scale, widget.AnchoredPosition) = (nativeScale * sizeAnimation(progress), nativePos + posDelta * progress);
    }

    protected override void Unmount() => Object.Destroy();
}
