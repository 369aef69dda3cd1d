/*
 * Holds an image in memory, four bytes a pixel, and can join several side by side, convert linear
 * light to screen values and save the result. Brighten changes the pixels in place, so a second
 * call would brighten them again.
 */
using System.Buffers.Binary;

namespace Headset;

/// <summary>Red, green, blue and opacity, from the lowest row up.</summary>
public sealed class Picture(int width, int height)
{
    public int Width => width;
    public int Height => height;
    public byte[] Pixels { get; } = new byte[width * height * 4];

    public static Picture Join(Picture[] all)
    {
        // An empty array throws here, because Max has nothing to compare. Shorter pictures stand
        // on the bottom edge, with zeros above them.
        var joined = new Picture(all.Sum(static each => each.Width), all.Max(static each => each.Height));
        int x = 0;
        foreach (Picture each in all)
        {
            for (int y = 0; y < each.Height; y++)
                each.Pixels.AsSpan(y * each.Width * 4, each.Width * 4).CopyTo(joined.Pixels.AsSpan((y * joined.Width + x) * 4));
            x += each.Width;
        }

        return joined;
    }

    /// <summary>The curve between light and the numbers for a screen.</summary>
    public void Brighten()
    {
        for (int i = 0; i < Pixels.Length; i++)
        {
            float light = Pixels[i] / 255f;
            // Opacity, each fourth byte, is left alone. The fraction is cut off: 1 becomes 12.7
            // and is stored as 12.
            if (i % 4 < 3) Pixels[i] = (byte)(255 * (light <= 0.0031308f ? light * 12.92f : 1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f));
        }
    }

    /// <summary>A bitmap of Windows, the simplest file that everything opens.</summary>
    public void Write(string file)
    {
        const int Head = 54;
        var bytes = new byte[Head + Pixels.Length];
        (bytes[0], bytes[1]) = ((byte)'B', (byte)'M');
        Put(2, bytes.Length);
        Put(10, Head);
        Put(14, 40);
        Put(18, width);
        // A positive height means that the lowest row comes first, as in Pixels, so no row is
        // turned over.
        Put(22, height);
        (bytes[26], bytes[28]) = (1, 32);
        // The file wants blue first, so red and blue change places; four-byte pixels need no
        // padding at row ends.
        for (int i = 0; i < Pixels.Length; i += 4)
            (bytes[Head + i], bytes[Head + i + 1], bytes[Head + i + 2], bytes[Head + i + 3]) = (Pixels[i + 2], Pixels[i + 1], Pixels[i], 255);
        File.WriteAllBytes(file, bytes);

        void Put(int place, int number) => BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(place), number);
    }
}
