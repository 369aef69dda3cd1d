using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Rendering;
using SkiaSharp;

namespace Engine.Paint;

/// <summary>
/// Keeps what the painter made of each picture until the picture changes or others need the room. A picture that is drawn small is
/// halved once, as often as it takes, and not with every frame.
/// </summary>
sealed class ImageCache : IDisposable
{
    /// <summary>The copies are native memory, of which a garbage collector sees nothing. All pictures of one screen take a tenth of it.</summary>
    const long MostBytes = 64 << 20;

    /// <summary>A screen may show the same picture in several places.</summary>
    const int SizesOfOne = 4;

    readonly ConditionalWeakTable<PixelImage, Copies> known = [];

    /// <summary>What was used last comes last.</summary>
    readonly LinkedList<SKImage> copies = [];
    long bytes;
    bool mayFit;

    /// <param name="scale">Pixels on the screen for each pixel of the picture.</param>
    public SKImage Get(PixelImage image, float scale)
    {
        Dictionary<int, LinkedListNode<SKImage>?> byHalvings = CopiesOf(image).ByHalvings;
        int halvings = 0;
        for (; scale <= 0.5f && Math.Min(image.Width, image.Height) >> halvings > 1; scale *= 2) halvings++;
        if (byHalvings.GetValueOrDefault(halvings) is { List: not null } copy) return Use(copy);
        return (byHalvings[halvings] = Keep(Copy(image, halvings))).Value;
    }

    /// <summary>
    /// The picture in exactly this many pixels and the right way up, which is painted several times as fast. Null while it is not
    /// known to be worth it: a picture that changes or grows has another one in every frame.
    /// </summary>
    public SKImage? Fitted(PixelImage image, int width, int height)
    {
        Dictionary<(int, int), LinkedListNode<SKImage>?> bySize = CopiesOf(image).BySize;
        if (width <= 0 || height <= 0) return null;
        if (!bySize.TryGetValue((width, height), out LinkedListNode<SKImage>? fitted))
        {
            if (bySize.Count == SizesOfOne) Free(bySize);
            bySize.Add((width, height), null);
            return null;
        }

        if (fitted is { List: not null }) return Use(fitted);
        if (!mayFit) return null;
        mayFit = false;
        return (bySize[(width, height)] = Keep(Fit(image, width, height))).Value;
    }

    /// <summary>Draws the picture the right way up in exactly this many pixels.</summary>
    public void Draw(SKCanvas canvas, PixelImage image, int width, int height, SKPaint? paint = null)
    {
        canvas.Scale(1, -1, 0, height / 2f);
        SKImage picture = Get(image, MathF.Max(width / (float)image.Width, height / (float)image.Height));
        canvas.DrawImage(picture, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    /// <summary>A row of pictures that comes into sight is fitted one by one, so that no frame has much to do.</summary>
    public void BeginPainting() => mayFit = true;

    public void Dispose()
    {
        while (copies.First is { } copy) Free(copy);
    }

    Copies CopiesOf(PixelImage image)
    {
        if (known.TryGetValue(image, out Copies? made) && made.Version == image.Version) return made;
        if (made != null)
        {
            Free(made.ByHalvings);
            Free(made.BySize);
        }

        known.AddOrUpdate(image, made = new Copies(image.Version));
        return made;
    }

    LinkedListNode<SKImage> Keep(SKImage made)
    {
        bytes += made.Info.BytesSize64;
        LinkedListNode<SKImage> copy = copies.AddLast(made);
        while (bytes > MostBytes && copies.First != copy) Free(copies.First!);
        return copy;
    }

    SKImage Use(LinkedListNode<SKImage> copy)
    {
        copies.Remove(copy);
        copies.AddLast(copy);
        return copy.Value;
    }

    void Free<T>(Dictionary<T, LinkedListNode<SKImage>?> some) where T : notnull
    {
        foreach (LinkedListNode<SKImage>? copy in some.Values)
            if (copy is { List: not null }) Free(copy);
        some.Clear();
    }

    void Free(LinkedListNode<SKImage> copy)
    {
        copies.Remove(copy);
        bytes -= copy.Value.Info.BytesSize64;
        copy.Value.Dispose();
    }

    SKImage Fit(PixelImage image, int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            Draw(canvas, image, width, height);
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

    /// <summary>Those that had to make room are in no list any more.</summary>
    sealed record Copies(int Version)
    {
        public Dictionary<int, LinkedListNode<SKImage>?> ByHalvings { get; } = [];

        /// <summary>Null for a size that was asked for once.</summary>
        public Dictionary<(int Width, int Height), LinkedListNode<SKImage>?> BySize { get; } = [];
    }
}
