using System.Runtime.CompilerServices;
using Engine.Rendering;
using SkiaSharp;

namespace Engine.Paint;

/// <summary>Keeps what the painter made of each picture until the picture changes or is forgotten.</summary>
sealed class ImageCache
{
    readonly ConditionalWeakTable<PixelImage, Copy> copies = [];

    public SKImage Get(PixelImage image)
    {
        if (copies.TryGetValue(image, out Copy? copy) && copy.Version == image.Version) return copy.Image;
        copy = new Copy(image.Version, SKImage.FromPixelCopy(Info(image), image.Pixels));
        copies.AddOrUpdate(image, copy);
        return copy.Image;
    }

    static SKImageInfo Info(PixelImage image) => new(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    sealed record Copy(int Version, SKImage Image);
}
