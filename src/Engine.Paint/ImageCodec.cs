using Engine.Rendering;
using SkiaSharp;

namespace Engine.Paint;

/// <param name="apart">Where files of others are drawn; without it here, which suits files that are known.</param>
public sealed class ImageCodec(DrawingProcess? apart = null) : IImageCodec
{
    /// <summary>A quarter of a gigabyte. A larger picture comes from somebody who means harm: its file may be tiny.</summary>
    const long MostPixels = 1 << 26;

    readonly SemaphoreSlim turn = new(1);

    public PixelImage Decode(ReadOnlySpan<byte> file)
    {
        using SKBitmap bitmap = Read(file, SKAlphaType.Unpremul);
        return new PixelImage(bitmap.Width, bitmap.Height, TurnedOver(bitmap.GetPixelSpan(), bitmap.RowBytes, bitmap.Height));
    }

    /// <summary>Fails with <see cref="InvalidDataException"/>.</summary>
    internal static SKBitmap Read(ReadOnlySpan<byte> file, SKAlphaType alpha)
    {
        using SKData data = SKData.CreateCopy(file);
        using SKCodec? codec = SKCodec.Create(data);
        if (codec == null) throw new InvalidDataException("This is no picture.");
        if ((long)codec.Info.Width * codec.Info.Height > MostPixels) throw new InvalidDataException("This picture is too large.");
        var bitmap = new SKBitmap(Info(codec.Info.Width, codec.Info.Height).WithAlphaType(alpha));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) == SKCodecResult.Success) return bitmap;
        // Of a file that was cut off the rest would be black.
        bitmap.Dispose();
        throw new InvalidDataException("This picture is damaged.");
    }

    /// <summary>One after the other: all at once would leave no processor for the play.</summary>
    public Task<PixelImage> Draw(byte[] svg, int longestSide, CancellationToken cancel = default) => Task.Run(async () =>
    {
        await turn.WaitAsync(cancel);
        try { return apart == null ? ForeignDrawing.Draw(svg, longestSide) : await apart.Draw(svg, longestSide, cancel); }
        finally { turn.Release(); }
    }, cancel);

    public byte[] EncodePng(PixelImage image) => Encode(image, SKEncodedImageFormat.Png, 100);

    /// <summary>A tenth as large as the other, and not quite the same picture.</summary>
    /// <param name="quality">100 is the best.</param>
    public byte[] EncodeWebp(PixelImage image, int quality) => Encode(image, SKEncodedImageFormat.Webp, quality);

    static byte[] Encode(PixelImage image, SKEncodedImageFormat format, int quality)
    {
        byte[] rows = TurnedOver(image.Pixels, image.Width * 4, image.Height);
        using SKImage picture = SKImage.FromPixelCopy(Info(image.Width, image.Height), rows);
        using SKData data = picture.Encode(format, quality);
        return data.ToArray();
    }

    static SKImageInfo Info(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    /// <summary>Files begin with the highest row, our pictures with the lowest.</summary>
    internal static byte[] TurnedOver(ReadOnlySpan<byte> rows, int length, int count)
    {
        byte[] turned = new byte[length * count];
        for (int row = 0; row < count; row++)
            rows.Slice(row * length, length).CopyTo(turned.AsSpan((count - 1 - row) * length));
        return turned;
    }
}
