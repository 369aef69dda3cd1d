/*
 * Reads and writes single pixels of a PixelImage, whose bytes lie row after row, four to a pixel
 * in the order R, G, B, A. Both Set methods end in SetPixel, which drops points outside the
 * picture, so shapes may cross its edges. The image is not copied: writes change the one that was
 * passed in.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>A picture that is drawn pixel by pixel. What is written replaces what was there, opacity included; the lowest row is 0.</summary>
public sealed class DrawingBlueprint(PixelImage image)
{
    public DrawingBlueprint(int w, int h) : this(new PixelImage(w, h)) { }

    public PixelImage Image => image;

    public void Set(IEnumerable<Vector2> points, Color color)
    {
        Pixel pixel = Pixel.Of(color);
        foreach (Vector2 point in points) SetPixel((int)MathF.Round(point.X), (int)MathF.Round(point.Y), pixel);
    }

    public void Set(int x, int y, Color color) => SetPixel(x, y, Pixel.Of(color));

    /// <summary>The colour at fractions of width and height, blended from the pixels around that place.</summary>
    public Color GetPixelBilinear(float u, float v)
    {
        // At a width of 100, u = 0.255 gives x = 25.5, an even blend of columns 25 and 26. At u =
        // 1 x is held at 99, and that column is blended with itself.
        float x = Math.Clamp(u * image.Width, 0, image.Width - 1), y = Math.Clamp(v * image.Height, 0, image.Height - 1);
        int left = (int)x, low = (int)y, right = Math.Min(left + 1, image.Width - 1), high = Math.Min(low + 1, image.Height - 1);
        Vector4 below = Vector4.Lerp(At(left, low), At(right, low), x - left), above = Vector4.Lerp(At(left, high), At(right, high), x - left);
        Vector4 color = Vector4.Lerp(below, above, y - low);
        return new Color(color.X, color.Y, color.Z, color.W);
    }

    Vector4 At(int x, int y)
    {
        ReadOnlySpan<byte> pixel = image.Pixels.AsSpan((x + y * image.Width) * 4, 4);
        return new Vector4(pixel[0], pixel[1], pixel[2], pixel[3]) / 255;
    }

    void SetPixel(int x, int y, Pixel pixel)
    {
        // Without this check x = Width would colour the first pixel of the next row.
        if (x < 0 || y < 0 || x >= image.Width || y >= image.Height) return;
        int at = (x + y * image.Width) * 4;
        (image.Pixels[at], image.Pixels[at + 1], image.Pixels[at + 2], image.Pixels[at + 3]) = (pixel.R, pixel.G, pixel.B, pixel.A);
    }

    readonly record struct Pixel(byte R, byte G, byte B, byte A)
    {
        public static Pixel Of(Color color) => new(Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A));

        /// <summary>
        /// Clamping comes first, as 1.2 would give 306, too much for a byte.
        /// </summary>
        static byte Byte(float value) => (byte)MathF.Round(Math.Clamp(value, 0, 1) * 255);
    }
}
