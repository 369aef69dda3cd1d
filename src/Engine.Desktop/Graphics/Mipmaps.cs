using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>
/// Makes the mipmaps of a texture: each is half as wide and high as the last, and shows it where it looks small. A driver without
/// graphics hardware would compile code for every new size first, and hold up a running play for a tenth of a second.
/// </summary>
sealed class Mipmaps(GL gl, bool isSoftware)
{
    uint[] copy = [];

    /// <summary>Makes those of the texture that is bound.</summary>
    public void Make(ReadOnlySpan<byte> pixels, int width, int height)
    {
        if (!isSoftware)
        {
            gl.GenerateMipmap(TextureTarget.Texture2D);
            return;
        }

        ReadOnlySpan<uint> last = MemoryMarshal.Cast<byte, uint>(pixels);
        if (copy.Length < last.Length / 2 + 1) copy = new uint[last.Length / 2 + 1];
        for (int level = 1; width > 1 || height > 1; level++)
        {
            Halve(last, width, height, copy);
            last = copy;
            (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
            gl.TexImage2D(TextureTarget.Texture2D, level, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, last);
        }
    }

    /// <param name="into">May be the picture itself: no pixel is written before it was read.</param>
    internal static void Halve(ReadOnlySpan<uint> pixels, int width, int height, Span<uint> into)
    {
        int columns = Math.Max(width / 2, 1), rows = Math.Max(height / 2, 1), right = Math.Min(width - 1, 1), below = Math.Min(height - 1, 1) * width;
        for (int y = 0; y < rows; y++)
        {
            for (int x = 0; x < columns; x++)
            {
                int first = 2 * y * width + 2 * x;
                into[y * columns + x] = Mean(pixels[first], pixels[first + right], pixels[first + below], pixels[first + below + right]);
            }
        }
    }

    /// <summary>Adds up two of the four channels at once.</summary>
    static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint Two = 0x00FF00FF, Half = 0x00020002;
        uint even = (a & Two) + (b & Two) + (c & Two) + (d & Two) + Half, odd = (a >> 8 & Two) + (b >> 8 & Two) + (c >> 8 & Two) + (d >> 8 & Two) + Half;
        return (even >> 2 & Two) | (odd >> 2 & Two) << 8;
    }
}
