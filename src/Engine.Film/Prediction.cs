/*
 * Builds a guess for one block of 16 by 16 brightness pixels and its two 8 by 8 colour blocks.
 * Search compares moved blocks of a reference picture with the source and returns the cheapest
 * vector with its cost; Take then builds the block for such a vector. GuessAlone measures guesses
 * made from the pixels to the left and above, and TakeAlone builds the best of them. Both builders
 * leave their result in Luma, Blue and Red until the next one runs, while Copy goes straight from
 * picture to picture. One block of native memory serves all of this, so calls on one instance must
 * not overlap.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Engine.Film;

/// <summary>Guesses a block from the last picture, moved, or from what surrounds it.</summary>
sealed unsafe class Prediction(int columns, int rows) : IDisposable
{
    const int Block = 16;
    /// <summary>
    /// Offsets into the pictures are counted with this stride, so their brightness rows must be
    /// exactly columns * 16 bytes long.
    /// </summary>
    readonly int stride = columns * Block, height = rows * Block;
    readonly byte* memory = (byte*)NativeMemory.AlignedAlloc(4096, 64);

    /// <summary>
    /// Rows are packed without gaps: 16 bytes each here, 8 bytes each in Blue and Red.
    /// </summary>
    public byte* Luma => memory;
    public byte* Blue => memory + 256;
    public byte* Red => memory + 320;
    /// <summary>
    /// Scratch for measuring: each new guess overwrites it, so it doesn't hold the best one when a
    /// loop ends.
    /// </summary>
    byte* Trial => memory + 512;
    byte* Second => memory + 768;
    /// <summary>
    /// Middles stores 21 rows of 16 sums here, 672 bytes, which end well within the 4096.
    /// </summary>
    short* Sums => (short*)(memory + 1024);

    public void Dispose() => NativeMemory.AlignedFree(memory);

    /// <summary>The fractions need pixels around the block; none is taken from outside the picture.</summary>
    public bool IsInside(Place place, Vector vector)
    {
        // Vectors count quarter pixels. The shift rounds down for negative ones too: -3 becomes -1
        // whole pixel, and its low two bits give the remaining 1 quarter.
        int x = 16 * place.X + (vector.X >> 2), y = 16 * place.Y + (vector.Y >> 2);
        // The six-pixel filter reads 2 pixels before and 3 behind. A fraction in one direction
        // asks for this margin in both.
        int before = ((vector.X | vector.Y) & 3) != 0 ? 2 : 0, behind = before == 0 ? 0 : 3;
        return x >= before && y >= before && x + Block + behind <= stride && y + Block + behind <= height;
    }

    public (Vector, int) Search(byte* luma, Picture reference, Place place, Vector guess, Vector[] vectors, int quality)
    {
        // The price of a vector doubles with every six steps of quality above 12: at 24 it is 4,
        // and a cost below 512 is good enough to stop.
        int price = Math.Max(1, 1 << (quality - 12) / 6), enough = 256 + 64 * price;
        Vector best = default;
        // Standing still needs no check for the edges, and it gives the candidates below a cost to
        // beat.
        int least = Cost(default);
        Try(guess);
        Try(vectors[place.Index]);
        // The first column has no left neighbour; without the test, the index would reach the end
        // of the row above.
        if (place.X > 0) Try(vectors[place.Index - 1]);
        if (place.Y > 0) Try(vectors[place.Index - columns]);
        if (least < enough) return (best, least);

        // Whole pixels first, as long as it helps; then halves; then quarters.
        var whole = new Vector((short)(best.X + 2 & ~3), (short)(best.Y + 2 & ~3));
        // Rounded to the nearest whole pixel, 5 becomes 4 and 6 becomes 8. It replaces the best
        // only if it costs less, so the steps below may still start from a fraction.
        Try(whole);
        // Only a poor match is worth jumps of four pixels, which may lead out of a false minimum.
        if (least > 2000) Around(16, 2);
        Around(4, 12);
        // Fractions have to be filtered for each try, so a match that is good by now skips them.
        if (least < enough) return (best, least);
        Around(2, 1);
        Around(1, 1);
        return (best, least);

        void Around(int step, int rounds)
        {
            for (int round = 0; round < rounds; round++)
            {
                // All four neighbours are taken from where the round began, even if one of them
                // has already become the best. A round without a gain ends the walk.
                Vector centre = best;
                Try(new Vector((short)(centre.X - step), centre.Y));
                Try(new Vector((short)(centre.X + step), centre.Y));
                Try(new Vector(centre.X, (short)(centre.Y - step)));
                Try(new Vector(centre.X, (short)(centre.Y + step)));
                if (best == centre) return;
            }
        }

        void Try(Vector vector)
        {
            // Cost reads memory without a check, so IsInside has to come first.
            if (vector == best || !vector.IsKnown || !IsInside(place, vector)) return;
            int cost = Cost(vector);
            // On a tie the earlier vector stays.
            if (cost < least) (best, least) = (vector, cost);
        }

        int Cost(Vector vector)
        {
            // Distance from the guess is charged by its logarithm: 0 costs nothing, 1 counts as 1
            // and 4 as 3. At a price of 4, that last one adds 24.
            int length = Length(vector.X - guess.X) + Length(vector.Y - guess.Y);
            byte* from = reference.Luma + place.Luma(stride) + (vector.Y >> 2) * stride + (vector.X >> 2);
            // A whole vector is compared in place, without a copy to Trial.
            if (((vector.X | vector.Y) & 3) == 0) return Difference(luma, stride, from, stride) + 2 * price * length;
            Between(from, vector.X & 3, vector.Y & 3, Trial);
            return Difference(luma, stride, Trial, Block) + 2 * price * length;
        }

        static int Length(int change) => BitOperations.Log2((uint)Math.Abs(change) * 2 + 1);
    }

    /// <summary>
    /// Nothing is checked here: the vector must have passed IsInside for this place.
    /// </summary>
    public void Take(Picture reference, Place place, Vector vector)
    {
        byte* from = reference.Luma + place.Luma(stride) + (vector.Y >> 2) * stride + (vector.X >> 2);
        Between(from, vector.X & 3, vector.Y & 3, Luma);
        // Colour planes have half the width and height, so the same number counts eighths there:
        // 13 is 3 1/4 brightness pixels, or 1 pixel and 5 eighths of colour.
        int offset = place.Colour(stride) + (vector.Y >> 3) * (stride / 2) + (vector.X >> 3);
        Mix(reference.Blue + offset, vector.X & 7, vector.Y & 7, Blue);
        Mix(reference.Red + offset, vector.X & 7, vector.Y & 7, Red);
    }

    /// <summary>
    /// Leaves Luma, Blue and Red as they were, since the block is taken unmoved.
    /// </summary>
    public void Copy(Picture reference, Picture made, Place place, int stride)
    {
        int luma = place.Luma(stride), colour = place.Colour(stride);
        for (int y = 0; y < Block; y++, luma += stride) Vector128.Load(reference.Luma + luma).Store(made.Luma + luma);
        for (int y = 0; y < 8; y++, colour += stride / 2)
        {
            *(ulong*)(made.Blue + colour) = *(ulong*)(reference.Blue + colour);
            *(ulong*)(made.Red + colour) = *(ulong*)(reference.Red + colour);
        }
    }

    /// <summary>How far off the best guess from the surroundings is.</summary>
    public int GuessAlone(Picture source, Picture made, Place place, int stride)
    {
        // The mean works even without neighbours, so this start value is never returned.
        int least = int.MaxValue;
        for (int way = 0; way < 3; way++)
        {
            // Neighbours come from the made picture, not the source, so the blocks to the left and
            // above must be finished there first. Only brightness is measured.
            if (!FromAround(made.Luma + place.Luma(stride), place, way, Trial)) continue;
            least = Math.Min(least, Difference(source.Luma + place.Luma(stride), stride, Trial, Block));
        }

        return least;
    }

    /// <summary>
    /// Fills the guess from the surroundings; returns the ways. For brightness 0 is down, 1 across, 2 the mean; for colours 0 is the
    /// mean, 1 across, 2 down.
    /// </summary>
    public (int Way, int ColourWay) TakeAlone(Picture source, Picture made, Place place, int stride)
    {
        int least = int.MaxValue, best = 2;
        for (int way = 0; way < 3; way++)
        {
            if (!FromAround(made.Luma + place.Luma(stride), place, way, Trial)) continue;
            int cost = Difference(source.Luma + place.Luma(stride), stride, Trial, Block);
            if (cost < least) (least, best) = (cost, way);
        }

        // Trial now holds the last way tried, so the best one is built again.
        FromAround(made.Luma + place.Luma(stride), place, best, Luma);
        // Colours follow the direction chosen for brightness without a measurement of their own;
        // only the numbering differs.
        int colourWay = best switch { 0 => 2, 1 => 1, _ => 0 };
        ColoursFromAround(made.Blue + place.Colour(stride), place, colourWay, Blue);
        ColoursFromAround(made.Red + place.Colour(stride), place, colourWay, Red);
        return (best, colourWay);
    }

    bool FromAround(byte* at, Place place, int way, byte* target)
    {
        bool hasLeft = place.X > 0, hasAbove = place.Y > 0;
        // Down needs a row above and across a column to the left; without it the target stays
        // untouched.
        if (way == 0 && !hasAbove || way == 1 && !hasLeft) return false;
        int sum = 0;
        if (way == 2)
        {
            if (hasAbove) for (int i = 0; i < Block; i++) sum += at[i - stride];
            if (hasLeft) for (int i = 0; i < Block; i++) sum += at[i * stride - 1];
            // The sum covers 32, 16 or no neighbours, and half the divisor is added to round: 32
            // pixels of 100 give 3216 >> 5 = 100. With none, middle grey stands in.
            sum = hasLeft && hasAbove ? sum + 16 >> 5 : hasLeft || hasAbove ? sum + 8 >> 4 : 128;
        }

        for (int y = 0; y < Block; y++)
            (way == 0 ? Vector128.Load(at - stride) : Vector128.Create(way == 1 ? at[y * stride - 1] : (byte)sum)).Store(target + y * Block);
        return true;
    }

    void ColoursFromAround(byte* at, Place place, int way, byte* target)
    {
        int stride = this.stride / 2;
        if (way != 0)
        {
            // These ways don't test for neighbours; they rely on FromAround having accepted the
            // matching way. The multiplication repeats one byte eight times.
            for (int y = 0; y < 8; y++) *(ulong*)(target + 8 * y) = way == 2 ? *(ulong*)(at - stride) : 0x0101010101010101ul * at[y * stride - 1];
            return;
        }

        // Each quarter of 4 by 4 gets its own mean: the top left and bottom right from both sides,
        // the top right rather from above, the bottom left rather from the left. With 100 above
        // and 110 to the left, these are 105, 105, 100 and 110.
        for (int part = 0; part < 4; part++)
        {
            int x = 4 * (part & 1), y = 4 * (part >> 1), above = 0, left = 0;
            bool hasAbove = place.Y > 0, hasLeft = place.X > 0;
            if (hasAbove) for (int i = 0; i < 4; i++) above += at[x + i - stride];
            if (hasLeft) for (int i = 0; i < 4; i++) left += at[(y + i) * stride - 1];
            int mean = part is 0 or 3 && hasAbove && hasLeft ? above + left + 4 >> 3
                : hasAbove && (part == 1 || !hasLeft || part is 0 or 3) ? above + 2 >> 2
                : hasLeft ? left + 2 >> 2 : 128;
            for (int i = 0; i < 4; i++) *(uint*)(target + 8 * (y + i) + x) = 0x01010101u * (byte)mean;
        }
    }

    static int Difference(byte* a, int aStride, byte* b, int bStride)
    {
        // Each of the eight sums takes two differences a row, at most 16 * 2 * 255 = 8160, so 16
        // bits hold them.
        Vector128<ushort> sum = default;
        for (int y = 0; y < Block; y++, a += aStride, b += bStride)
        {
            Vector128<byte> first = Vector128.Load(a), second = Vector128.Load(b);
            // Bytes have no sign, so the smaller is taken from the larger to get the distance.
            Vector128<byte> apart = Vector128.Max(first, second) - Vector128.Min(first, second);
            sum += Vector128.WidenLower(apart) + Vector128.WidenUpper(apart);
        }

        return (int)Vector128.Sum(Vector128.WidenLower(sum) + Vector128.WidenUpper(sum));
    }

    /// <summary>Pixels between the pixels, by the rule that players follow.</summary>
    void Between(byte* from, int x, int y, byte* target)
    {
        // The first case that fits wins, so those with exact halves must stand before those with a
        // discard.
        switch (x, y)
        {
            case (0, 0): for (int i = 0; i < Block; i++) Vector128.Load(from + i * stride).Store(target + i * Block); return;
            case (2, 0): Halves(from, 1, target); return;
            case (0, 2): Halves(from, stride, target); return;
            case (2, 2): Middles(from, target); return;
            // A quarter is the mean of the half and the nearer whole pixel: for 1 the shift gives
            // the pixel itself, for 3 the next one.
            case (_, 0): Halves(from, 1, target); Blend(target, from + (x >> 1), stride); return;
            case (0, _): Halves(from, stride, target); Blend(target, from + (y >> 1) * stride, stride); return;
            case (2, _): Middles(from, target); Halves(from + (y >> 1) * stride, 1, Second); break;
            case (_, 2): Middles(from, target); Halves(from + (x >> 1), stride, Second); break;
            // With both fractions odd, the half across comes from the nearer row and the half down
            // from the nearer column.
            default: Halves(from + (y >> 1) * stride, 1, target); Halves(from + (x >> 1), stride, Second); break;
        }

        Blend(target, Second, Block);
    }

    static void Blend(byte* target, byte* other, int otherStride)
    {
        // Gives the mean rounded up without leaving 8 bits: for 5 and 8, 13 - 6 = 7.
        for (int y = 0; y < Block; y++, target += Block, other += otherStride)
        {
            Vector128<byte> a = Vector128.Load(target), b = Vector128.Load(other);
            ((a | b) - (((a ^ b) >> 1) & Vector128.Create((byte)0x7F))).Store(target);
        }
    }

    /// <summary>
    /// A step of 1 filters across, a step of one stride filters down.
    /// </summary>
    void Halves(byte* from, int step, byte* target)
    {
        for (int y = 0; y < Block; y++, from += stride, target += Block)
        {
            (Vector128<short> low, Vector128<short> high) = Six(from, step);
            Vector128.Narrow(Round(low), Round(high)).Store(target);
        }

        // Sums run from -2550 to 10710, so results can leave the range of a byte; narrowing alone
        // would cut off their high bits.
        static Vector128<ushort> Round(Vector128<short> sum) =>
            Vector128.Min(Vector128.Max((sum + Vector128.Create((short)16)) >> 5, Vector128<short>.Zero), Vector128.Create((short)255)).AsUInt16();
    }

    /// <summary>What lies halfway between 16 pixels and their neighbours one step on, 32 times too large.</summary>
    static (Vector128<short> Low, Vector128<short> High) Six(byte* from, int step)
    {
        Vector128<byte> a = Vector128.Load(from - 2 * step), b = Vector128.Load(from - step), c = Vector128.Load(from);
        Vector128<byte> d = Vector128.Load(from + step), e = Vector128.Load(from + 2 * step), f = Vector128.Load(from + 3 * step);
        Vector128<ushort> near = Vector128.WidenLower(c) + Vector128.WidenLower(d), next = Vector128.WidenLower(b) + Vector128.WidenLower(e);
        // The weights 1, -5, 20, 20, -5, 1 add up to 32. A negative sum wraps round here and comes
        // out right once it is read as signed.
        Vector128<ushort> low = near * 20 - next * 5 + Vector128.WidenLower(a) + Vector128.WidenLower(f);
        (near, next) = (Vector128.WidenUpper(c) + Vector128.WidenUpper(d), Vector128.WidenUpper(b) + Vector128.WidenUpper(e));
        Vector128<ushort> high = near * 20 - next * 5 + Vector128.WidenUpper(a) + Vector128.WidenUpper(f);
        return (low.AsInt16(), high.AsInt16());
    }

    void Middles(byte* from, byte* target)
    {
        short* sums = Sums;
        // Filtering down needs two rows above the block and three below, hence 21 rows. Their sums
        // stay unrounded, as rounding twice would change the result.
        from -= 2 * stride;
        for (int y = 0; y < Block + 5; y++, from += stride)
        {
            (Vector128<short> low, Vector128<short> high) = Six(from, 1);
            low.Store(sums + y * Block);
            high.Store(sums + y * Block + 8);
        }

        for (int y = 0; y < Block; y++, sums += Block, target += Block)
            for (int x = 0; x < Block; x += 8)
            {
                Vector128<ushort> both = Vector128.Narrow(Down(sums + x), Down(sums + x + 4)).AsUInt16();
                *(ulong*)(target + x) = Vector128.Narrow(both, both).AsUInt64().ToScalar();
            }

        static Vector128<int> Down(short* at)
        {
            Vector128<int> near = Row(at, 2) + Row(at, 3), next = Row(at, 1) + Row(at, 4), far = Row(at, 0) + Row(at, 5);
            // Two passes scale by 32 * 32 = 1024, which needs 32 bits: a flat area of 100 gives
            // 102400, and 102912 >> 10 is 100 again.
            Vector128<int> sum = (near * 20 - next * 5 + far + Vector128.Create(512)) >> 10;
            return Vector128.Min(Vector128.Max(sum, Vector128<int>.Zero), Vector128.Create(255));
        }

        static Vector128<int> Row(short* at, int y) => Vector128.WidenLower(Vector128.CreateScalar(*(ulong*)(at + y * Block)).AsInt16());
    }

    void Mix(byte* from, int x, int y, byte* target)
    {
        int stride = this.stride / 2;
        if ((x | y) == 0)
        {
            for (int i = 0; i < 8; i++) *(ulong*)(target + 8 * i) = *(ulong*)(from + i * stride);
            return;
        }

        // Between whole rows the next one counts for nothing, and below the last one there may be no memory.
        int next = y == 0 ? 0 : stride;
        // The four weights add up to 64. Half a pixel across gives 32, 32, 0, 0, so 10 and 21
        // become (320 + 672 + 32) >> 6 = 16.
        ushort a = (ushort)((8 - x) * (8 - y)), b = (ushort)(x * (8 - y)), c = (ushort)((8 - x) * y), d = (ushort)(x * y);
        for (int i = 0; i < 8; i++, from += stride)
        {
            // The pixel to the right is read even when its weight is 0.
            Vector128<ushort> sum = Eight(from) * a + Eight(from + 1) * b + Eight(from + next) * c + Eight(from + next + 1) * d;
            sum = (sum + Vector128.Create((ushort)32)) >> 6;
            *(ulong*)(target + 8 * i) = Vector128.Narrow(sum, sum).AsUInt64().ToScalar();
        }

        static Vector128<ushort> Eight(byte* at) => Vector128.WidenLower(Vector128.CreateScalar(*(ulong*)at).AsByte());
    }
}
