using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Desktop.Graphics;

/// <summary>Squares of a flat grid in which something lies, so that what is costly is done only there.</summary>
sealed class Cells(float size)
{
    const int Bits = 6, Block = 1 << Bits;

    /// <summary>A bit for each of the neighbours in a block of a row: thousands are added for each picture.</summary>
    readonly Dictionary<(int Column, int Row), ulong> blocks = [];

    public void Clear() => blocks.Clear();

    public void Add(Vector2 min, Vector2 max)
    {
        int left = (int)MathF.Floor(min.X / size), right = (int)MathF.Ceiling(max.X / size);
        for (int y = (int)MathF.Floor(min.Y / size); y * size < max.Y; y++)
        {
            for (int x = left, end; x < right; x = end)
            {
                end = Math.Min((x | Block - 1) + 1, right);
                ulong run = ulong.MaxValue >> Block - (end - x) << (x & Block - 1);
                CollectionsMarshal.GetValueRefOrAddDefault(blocks, (x >> Bits, y), out _) |= run;
            }
        }
    }

    /// <summary>Gives neighbours in a row as one rectangle, unless they lie in two blocks; no two overlap.</summary>
    public void Visit(Action<Rect> visit)
    {
        foreach (((int column, int row), ulong cells) in blocks)
        {
            for (int x = 0; x < Block && cells >> x != 0;)
            {
                x += BitOperations.TrailingZeroCount(cells >> x);
                int wide = Math.Min(BitOperations.TrailingZeroCount(~(cells >> x)), Block - x);
                visit(new Rect((column * Block + x) * size, row * size, wide * size, size));
                x += wide;
            }
        }
    }
}
