using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Draws the eye to a picture of the screen: a shape over it that glows, or a ring around it that breathes.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class HighlightImageComponent : OrvaneComponent<HighlightImageComponent.Props>
{
    public struct Props
    {
        /// <summary>Asked each frame until the picture exists.</summary>
        public Func<Image?> ImageFinder;
        public bool OutlineOnly;
    }

    const double PatienceSeconds = 2;
    const float CyclesPerSecond = 0.75f, RingWidth = 8;

    RoundedImage highlight = null!; // found when it wakes up
    UiRect rect = null!;
    Image? image;
    float breath;
    double searchEnd;

    static string TemplatePath(Props props) => "ImageHighlighter";
    static int MaxPoolSize(Props props) => 2;

    [Template("ImageHighlighter")]
    internal static SceneObject Build() => new("ImageHighlighter", new UiRect(), new RoundedImage { Color = Theme.Guide.WithAlpha(0), CatchesPointer = false });

    protected override void DidAwake() => (highlight, rect) = (Object.Get<RoundedImage>()!, Object.Get<UiRect>()!);

    protected override IReadOnlyList<Element> Render()
    {
        if (IsFirstRender)
        {
            (image, breath, searchEnd) = (null, 0, World.Clock.RealSeconds + PatienceSeconds);
            highlight.Color = highlight.Color.WithAlpha(0);
        }

        if (image.Live() == null)
        {
            // While something goes on, it may still come up.
            searchEnd = World.Clock.RealSeconds + PatienceSeconds;
            return NoChildren;
        }

        highlight.BorderWidth = props.OutlineOnly ? RingWidth : 0;
        Element alpha = Oscillator.Element.Key("AlphaOscillator").CyclesPerSecond(CyclesPerSecond)
            .Min(props.OutlineOnly ? 0.25f : 0).Max(props.OutlineOnly ? 1 : 0.65f).OscillateUpdate(value => highlight.Color = highlight.Color.WithAlpha(value));
        return !props.OutlineOnly ? [alpha]
            : [alpha, Oscillator.Element.Key("OutlineOscillator").CyclesPerSecond(CyclesPerSecond).Min(16).Max(32).OscillateUpdate(value => breath = value)];
    }

    protected override void OnFrame()
    {
        if (!mounted) return;
        if (image.Live() is { Object.IsActive: true } found)
        {
            Follow(found);
            return;
        }

        if (image != null) LookAnew();
        if (World.Clock.RealSeconds < searchEnd && props.ImageFinder().Live() is { Object.IsActive: true } appeared)
        {
            image = appeared;
            Follow(appeared);
            RunRender();
        }
    }

    /// <summary>Other controls come up with another kind of input, and the highlight goes over to them.</summary>
    void LookAnew()
    {
        (image, searchEnd) = (null, World.Clock.RealSeconds + PatienceSeconds);
        RunRender();
        highlight.Color = highlight.Color.WithAlpha(0);
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);

    /// <summary>Lies over the picture, wherever that moves and whatever size it takes.</summary>
    void Follow(Image target)
    {
        // In pixels: the other canvas may be drawn at another size.
        Rect seen = target.Object.Get<UiRect>()!.PixelArea, parent = rect.Parent?.Area ?? default;
        float scale = Canvas.Above(Object)!.Scale;
        Rect area = new Rect(seen.X / scale, seen.Y / scale, seen.Width / scale, seen.Height / scale).Grow(breath / 2);
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        (rect.OffsetMin, rect.OffsetMax) = (area.Min - parent.Min, area.Max - parent.Min);
        highlight.IsPill = target is not RoundedImage { IsPill: false };
        if (target is RoundedImage round) highlight.Corners = round.Corners;
    }
}
