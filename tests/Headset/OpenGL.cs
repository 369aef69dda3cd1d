/*
 * Makes, reads back and deletes textures through direct calls into the system's GL library. Each
 * call acts on the context that is current on the calling thread, so one must be current there
 * first. MakeTexture and Read have to bind their texture to work on it, so both note the earlier
 * binding and put it back.
 */
using System.Runtime.InteropServices;

namespace Headset;

/// <summary>The little that pictures need, of the program's own context.</summary>
static unsafe partial class OpenGL
{
    public const int ScreenColors = 0x8C43, Linear = 0x8058;
    const int Texture2D = 0x0DE1, Bound = 0x8069, Rgba = 0x1908, Bytes = 0x1401, Smallest = 0x2801, Smooth = 0x2601;

    public static uint MakeTexture(int width, int height, int format)
    {
        uint texture;
        int before;
        glGetIntegerv(Bound, &before);
        glGenTextures(1, &texture);
        glBindTexture(Texture2D, texture);
        // The null pointer reserves storage without filling it, so the contents are undefined
        // until something is drawn.
        glTexImage2D(Texture2D, 0, format, width, height, 0, Rgba, Bytes, null);
        // The default filter for shrinking expects smaller levels; with level 0 alone the texture
        // would be incomplete and could not be sampled.
        glTexParameteri(Texture2D, Smallest, Smooth);
        glBindTexture(Texture2D, (uint)before);
        return texture;
    }

    public static void Read(uint texture, byte[] into)
    {
        int before;
        glGetIntegerv(Bound, &before);
        glBindTexture(Texture2D, texture);
        // GL does not know the array's length: it must hold width * height * 4 bytes, such as
        // 3,840,000 for 960 by 1000.
        fixed (byte* pixels = into) glGetTexImage(Texture2D, 0, Rgba, Bytes, pixels);
        glBindTexture(Texture2D, (uint)before);
    }

    public static void Delete(uint[] textures)
    {
        fixed (uint* all = textures) glDeleteTextures(textures.Length, all);
    }

    const string Library = "libGL.so.1";
    [LibraryImport(Library)] private static partial void glGetIntegerv(int name, int* value);
    [LibraryImport(Library)] private static partial void glGenTextures(int count, uint* textures);
    [LibraryImport(Library)] private static partial void glDeleteTextures(int count, uint* textures);
    [LibraryImport(Library)] private static partial void glBindTexture(int target, uint texture);
    [LibraryImport(Library)]
    private static partial void glTexImage2D(int target, int level, int format, int width, int height, int border, int order, int type, void* pixels);
    [LibraryImport(Library)] private static partial void glTexParameteri(int target, int name, int value);
    [LibraryImport(Library)] private static partial void glGetTexImage(int target, int level, int order, int type, void* pixels);
}
