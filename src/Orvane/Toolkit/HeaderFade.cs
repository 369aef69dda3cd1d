using Engine.Ui;

namespace Orvane;

/// <summary>A title gets a ground of its own as soon as something lies under it.</summary>
public static class HeaderFade
{
    /// <summary>On so much of a long way the ground appears.</summary>
    const float LongestWay = 150;

    /// <param name="value">1 at the start of the content, 0 at its end.</param>
    public static float OpacityOver(UiRect content, float value) =>
        content.Height <= 0 ? 0 : (1 - value) * content.Height / MathF.Min(content.Height, LongestWay);

    /// <summary>Tells whoever has the title how far the content is scrolled, now and whenever that or its room changes.</summary>
    public static void Reports(this ScrollView scroll, Action<UiRect, float>? headerUpdate)
    {
        UiRect content = scroll.Content!;
        scroll.Scrolled.Add(Tell);
        scroll.View.SizeChanged += Tell;
        content.SizeChanged += Tell;
        Tell();

        void Tell() => headerUpdate?.Invoke(content, scroll.Position.Y);
    }
}
