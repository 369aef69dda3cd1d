using System.Runtime.CompilerServices;
using Engine.Rendering;
using SkiaSharp;

namespace Engine.Paint;

/// <summary>
/// Keeps what the painter made of each picture until the picture changes or is forgotten. A picture that is drawn small is
/// halved once, as often as it takes, and not with every frame.
/// </summary>
sealed class ImageCache
{
    readonly ConditionalWeakTable<PixelImage, Copies> known = [];

    /// <param name="scale">Pixels on the screen for each pixel of the picture.</param>
    public SKImage Get(PixelImage image, float scale)
    {
        if (!known.TryGetValue(image, out Copies? copies) || copies.Version != image.Version)
            known.AddOrUpdate(image, copies = new Copies(image.Version));

        int halvings = 0;
        for (; scale <= 0.5f && Math.Min(image.Width, image.Height) >> halvings > 1; scale *= 2) halvings++;
        return copies.ByHalvings.TryGetValue(halvings, out SKImage? copy) ? copy : copies.ByHalvings[halvings] = Copy(image, halvings);
    }

    static SKImage Copy(PixelImage image, int halvings)
    {
        var whole = new SKImageInfo(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        SKImage copy = SKImage.FromPixelCopy(whole, image.Pixels);
        for (int i = 1; i <= halvings; i++)
        {
            using SKImage larger = copy;
            using var half = new SKBitmap(new SKImageInfo(image.Width >> i, image.Height >> i, SKColorType.Rgba8888, SKAlphaType.Premul));
            using (SKPixmap pixels = half.PeekPixels()) larger.ScalePixels(pixels, new SKSamplingOptions(SKFilterMode.Linear));
            half.SetImmutable();
            copy = SKImage.FromBitmap(half);
        }

        return copy;
    }

    sealed record Copies(int Version)
    {
        public Dictionary<int, SKImage> ByHalvings { get; } = [];
    }
}
