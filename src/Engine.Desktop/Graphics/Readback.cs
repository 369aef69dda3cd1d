using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

static class Readback
{
    /// <summary>The picture that is bound for reading, as somebody in front of the screen would see it.</summary>
    public static unsafe PixelImage Read(GL gl, int width, int height)
    {
        var image = new PixelImage(width, height);
        fixed (byte* pixels = image.Pixels)
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        for (int i = 3; i < image.Pixels.Length; i += 4) image.Pixels[i] = 255;
        return image;
    }
}
