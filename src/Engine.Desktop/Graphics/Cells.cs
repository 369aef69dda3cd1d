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

    /// <summary>An oval, since what stands on a field is put together from balls: its corners would be a fifth more to draw.</summary>
    public void Add(Vector2 middle, Vector2 half)
    {
        for (int y = (int)MathF.Floor((middle.Y - half.Y) / size); y * size < middle.Y + half.Y; y++)
        {
            float nearest = (Math.Clamp(middle.Y, y * size, (y + 1) * size) - middle.Y) / half.Y, wide = half.X * MathF.Sqrt(MathF.Max(1 - nearest * nearest, 0));
            AddRow(y, (int)MathF.Floor((middle.X - wide) / size), (int)MathF.Ceiling((middle.X + wide) / size));
        }
    }

    void AddRow(int y, int left, int right)
    {
        for (int x = left, end; x < right; x = end)
        {
            end = Math.Min((x | Block - 1) + 1, right);
            ulong run = ulong.MaxValue >> Block - (end - x) << (x & Block - 1);
            CollectionsMarshal.GetValueRefOrAddDefault(blocks, (x >> Bits, y), out _) |= run;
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
