/*
 * Carries pixels and colours between the engine's types and Skia's.
 */
using Engine.Rendering;
using SkiaSharp;

namespace Engine.Paint;

public static class Conversions
{
    /// <summary>The bitmap as a picture whose colours stand for themselves, with the lowest row first.</summary>
    public static PixelImage ToImage(this CanvasBitmap bitmap, float scale = 1)
    {
        var target = new SKImageInfo(bitmap.Width, bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        // Describes the bitmap's own memory as premultiplied; as target is not, ReadPixels divides
        // the colours by their alpha while copying.
        using var pixels = new SKPixmap(target.WithAlphaType(SKAlphaType.Premul), bitmap.Address, bitmap.Width * 4);
        byte[] rows = new byte[bitmap.Pixels.Length];
        unsafe
        {
            fixed (byte* start = rows) pixels.ReadPixels(target, (nint)start, bitmap.Width * 4);
        }

        return new PixelImage(bitmap.Width, bitmap.Height, ImageCodec.TurnedOver(rows, bitmap.Width * 4, bitmap.Height)) { Scale = scale };
    }

    internal static SKColor ToSkia(this Color color) => new(Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A));

    /// <summary>
    /// Clamping keeps the cast in range, and the added half rounds: 0.5 gives 128, 1 gives 255.
    /// </summary>
    static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
