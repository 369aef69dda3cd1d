/*
 * Checks that Mipmaps.Halve gives each pixel of the smaller picture the mean, channel by channel,
 * of those it covers, even when it writes into the array it reads.
 */
using Engine.Desktop.Graphics;

namespace Engine.Desktop.Tests;

public class MipmapsTests
{
    /// <summary>
    /// Halves round up: 255, 255, 0 and 0 make 127.5, hence 0x80. The odd third column is dropped,
    /// and a side of 1 stays 1.
    /// </summary>
    [Theory]
    [InlineData(4, 2, new uint[] { 0, 0x04040404, 0xFF0000FF, 0xFF0000FF, 0x04040404, 0x08080808, 0, 0 }, new uint[] { 0x04040404, 0x80000080 })]
    [InlineData(3, 1, new uint[] { 0x10203040, 0x10203040, 0xFFFFFFFF }, new uint[] { 0x10203040 })]
    [InlineData(1, 2, new uint[] { 0x00FF0000, 0x00010000 }, new uint[] { 0x00800000 })]
    public void EachPixelIsTheMeanOfThoseThatItCovers(int width, int height, uint[] pixels, uint[] expected)
    {
        // Onto itself, as it goes on from copy to copy.
        Mipmaps.Halve(pixels, width, height, pixels);
        // The result fills only the front of the array; what lies behind is left over.
        Assert.Equal(expected, pixels[..expected.Length]);
    }
}
