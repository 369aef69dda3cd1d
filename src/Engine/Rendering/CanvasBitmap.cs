using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Rendering;

/// <summary>A part of a bitmap in pixels from its top-left corner, y downwards.</summary>
public readonly record struct PixelArea(int X, int Y, int Width, int Height)
{
    public bool IsEmpty => Width <= 0 || Height <= 0;

    public PixelArea Intersect(PixelArea other)
    {
        int x = Math.Max(X, other.X), y = Math.Max(Y, other.Y);
        return new PixelArea(x, y, Math.Min(X + Width, other.X + other.Width) - x, Math.Min(Y + Height, other.Y + other.Height) - y);
    }
}

/// <summary>
/// What the processor paints and the renderer shows: red, green, blue and opacity as bytes, the colours already multiplied
/// by the opacity, the first row on top. After painting a part, <see cref="Touch"/> it: only that part is sent on.
/// </summary>
public sealed class CanvasBitmap
{
    const int Remembered = 32;

    readonly PixelArea[] touched = new PixelArea[Remembered];

    public CanvasBitmap(int width, int height)
    {
        (Width, Height) = (width, height);
        Pixels = GC.AllocateArray<byte>(checked(width * height * 4), pinned: true);
    }

    /// <summary>
    /// Room for a picture that comes into the scene while it is watched. Its sides are odd: a driver that draws on the processor has
    /// other code for powers of two, and would hold up the scene to compile it.
    /// </summary>
    public static CanvasBitmap ForScene(Vector2 size, float scale) => new((int)MathF.Ceiling(size.X * scale) | 1, (int)MathF.Ceiling(size.Y * scale) | 1);

    public int Width { get; }
    public int Height { get; }

    /// <summary>Stays at one address, so that native code may paint into it.</summary>
    public byte[] Pixels { get; }

    public nint Address => Marshal.UnsafeAddrOfPinnedArrayElement(Pixels, 0);

    /// <summary>Rises with every change.</summary>
    public int Version { get; private set; }

    public PixelArea Whole => new(0, 0, Width, Height);

    public void Touch(PixelArea area)
    {
        area = area.Intersect(Whole);
        if (area.IsEmpty) return;
        Version++;
        touched[Version % Remembered] = area;
    }

    /// <summary>Adds the parts that changed after a version; the whole when that is too long ago.</summary>
    public void CollectChanges(int since, List<PixelArea> into)
    {
        if (Version - since >= Remembered) into.Add(Whole);
        else for (int version = since + 1; version <= Version; version++) into.Add(touched[version % Remembered]);
    }
}
