using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Engine.Film;

/// <summary>One moment as a film stores it: brightness for each pixel, colour for each four. Sides are whole blocks of 16.</summary>
sealed unsafe class Picture : IDisposable
{
    const int Spare = 64;
    readonly byte* memory;

    public Picture(int width, int height)
    {
        (Width, Height) = ((width + 15) & ~15, (height + 15) & ~15);
        nuint size = (nuint)(Width * Height * 3 / 2 + 2 * Spare);
        memory = (byte*)NativeMemory.AlignedAlloc(size, 64);
        NativeMemory.Clear(memory, size);
        Luma = memory + Spare;
        Blue = Luma + Width * Height;
        Red = Blue + Width * Height / 4;
    }

    public int Width { get; }
    public int Height { get; }
    public byte* Luma { get; }
    public byte* Blue { get; }
    public byte* Red { get; }

    public void Dispose() => NativeMemory.AlignedFree(memory);

    /// <summary>Takes over pixels of four bytes (red, green, blue, any), the lowest row first.</summary>
    public void Fill(byte* pixels, int width, int height)
    {
        if (width < 8) throw new ArgumentException("A picture is at least 8 pixels wide.");
        for (int y = 0; y < Height; y += 2)
        {
            byte* first = Row(y), second = Row(y + 1), upper = Luma + y * Width, lower = upper + Width;
            byte* blue = Blue + y / 2 * (Width / 2), red = Red + y / 2 * (Width / 2);
            for (int x = 0; x < Width; x += 8)
            {
                // Past the right edge the last pixels are repeated, so that the spare ones cost nothing.
                int from = Math.Min(x, width - 8) * 4;
                Vector128<uint> a = Vector128.Load(first + from).AsUInt32(), b = Vector128.Load(first + from + 16).AsUInt32();
                Vector128<uint> c = Vector128.Load(second + from).AsUInt32(), d = Vector128.Load(second + from + 16).AsUInt32();
                *(ulong*)(upper + x) = Brightness(a, b);
                *(ulong*)(lower + x) = Brightness(c, d);
                Vector128<short> others = Mean((a & Others) + (c & Others), (b & Others) + (d & Others));
                Vector128<short> greens = Mean(Green(a) + Green(c), Green(b) + Green(d));
                *(uint*)(blue + x / 2) = Colour(others * BlueParts, greens * -86);
                *(uint*)(red + x / 2) = Colour(others * RedParts, greens * -102);
            }
        }

        byte* Row(int y)
        {
            int row = Math.Min(y, height - 1);
            return pixels + (height - 1 - row) * width * 4;
        }
    }

    // Red and blue share a number of 32 bits; green stands in one of its own. Weights are in 256ths, by the rule of high-definition television.
    static readonly Vector128<uint> Others = Vector128.Create(0x00FF00FFu);
    static readonly Vector128<ushort> LumaParts = Vector128.Create(47u | 16u << 16).AsUInt16();
    static readonly Vector128<short> BlueParts = Vector128.Create((short)-26, 112, -26, 112, -26, 112, -26, 112);
    static readonly Vector128<short> RedParts = Vector128.Create((short)112, -10, 112, -10, 112, -10, 112, -10);

    static Vector128<uint> Green(Vector128<uint> pixels) => (pixels >> 8) & Vector128.Create(0xFFu);

    static ulong Brightness(Vector128<uint> left, Vector128<uint> right)
    {
        Vector128<ushort> both = (Vector128.Narrow(Sum(left), Sum(right)) + Vector128.Create((ushort)(128 + 16 * 256))) >> 8;
        return Vector128.Narrow(both, both).AsUInt64().ToScalar();

        static Vector128<uint> Sum(Vector128<uint> pixels)
        {
            Vector128<uint> parts = ((pixels & Others).AsUInt16() * LumaParts + Green(pixels).AsUInt16() * 157).AsUInt32();
            return parts + (parts >> 16);
        }
    }

    /// <summary>Of two rows' sums, the mean of each two neighbours.</summary>
    static Vector128<short> Mean(Vector128<uint> left, Vector128<uint> right)
    {
        Vector128<ulong> a = left.AsUInt64(), b = right.AsUInt64();
        return ((Vector128.Narrow(a + (a >> 32), b + (b >> 32)).AsUInt16() + Vector128.Create((ushort)2)) >> 2).AsInt16();
    }

    static uint Colour(Vector128<short> others, Vector128<short> green)
    {
        Vector128<uint> sum = (others + green).AsUInt32();
        Vector128<ushort> low = Vector128.Narrow(sum + (sum >> 16), default);
        Vector128<short> colour = ((low.AsInt16() + Vector128.Create((short)128)) >> 8) + Vector128.Create((short)128);
        return Vector128.Narrow(colour.AsUInt16(), default).AsUInt32().ToScalar();
    }
}
