using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Rendering;
using SkiaSharp;

namespace Engine.Paint;

/// <summary>
/// Keeps what the painter made of each picture until the picture changes or is forgotten. A picture that is drawn small is
/// halved once, as often as it takes, and not with every frame.
/// </summary>
sealed class ImageCache
{
    /// <summary>A screen may show the same picture in several places.</summary>
    const int SizesOfOne = 4;

    readonly ConditionalWeakTable<PixelImage, Copies> known = [];
    bool mayFit;

    /// <param name="scale">Pixels on the screen for each pixel of the picture.</param>
    public SKImage Get(PixelImage image, float scale)
    {
        Copies copies = CopiesOf(image);
        int halvings = 0;
        for (; scale <= 0.5f && Math.Min(image.Width, image.Height) >> halvings > 1; scale *= 2) halvings++;
        return copies.ByHalvings.TryGetValue(halvings, out SKImage? copy) ? copy : copies.ByHalvings[halvings] = Copy(image, halvings);
    }

    /// <summary>
    /// The picture in exactly this many pixels and the right way up, which is painted several times as fast. Null while it is not
    /// known to be worth it: a picture that changes or grows has another one in every frame.
    /// </summary>
    public SKImage? Fitted(PixelImage image, int width, int height)
    {
        Dictionary<(int, int), SKImage?> bySize = CopiesOf(image).BySize;
        if (width <= 0 || height <= 0) return null;
        if (!bySize.TryGetValue((width, height), out SKImage? fitted))
        {
            if (bySize.Count == SizesOfOne) bySize.Clear();
            bySize.Add((width, height), null);
            return null;
        }

        if (fitted != null || !mayFit) return fitted;
        mayFit = false;
        return bySize[(width, height)] = Fit(image, width, height);
    }

    /// <summary>A row of pictures that comes into sight is fitted one by one, so that no frame has much to do.</summary>
    public void BeginPainting() => mayFit = true;

    Copies CopiesOf(PixelImage image)
    {
        if (!known.TryGetValue(image, out Copies? copies) || copies.Version != image.Version)
            known.AddOrUpdate(image, copies = new Copies(image.Version));
        return copies;
    }

    SKImage Fit(PixelImage image, int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            canvas.Scale(1, -1, 0, height / 2f);
            SKImage picture = Get(image, MathF.Max(width / (float)image.Width, height / (float)image.Height));
            canvas.DrawImage(picture, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear));
        }

        // Only what is known to have no holes can be copied without looking at what lies below.
        if (MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan()).IndexOfAnyInRange(0u, 0xFEFFFFFF) < 0)
            return SKImage.FromPixelCopy(bitmap.Info.WithAlphaType(SKAlphaType.Opaque), bitmap.GetPixels());
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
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

        /// <summary>Null for a size that was asked for once.</summary>
        public Dictionary<(int Width, int Height), SKImage?> BySize { get; } = [];
    }
}
