/*
 * Carries out the transform and quantization of H.264 for 4 x 4 blocks, in both directions. Pack
 * takes four blocks at once through vectors and hands out their unpacked means, which
 * QuantizeMeans or QuantizeMeanColours then transforms and packs again. The way back runs per
 * block: Restore scales the numbers, RestoreMeans or RestoreMeanColours supplies the first one
 * where it was kept apart, and Backward adds the result to the prediction. The quality sets the
 * step: it doubles with each 6, by a shift, and the remainder picks a row of the tables.
 */
using System.Runtime.Intrinsics;

namespace Engine.Film;

/// <summary>Turns blocks of 4 x 4 differences into a few coarse numbers and back, the same way that players do.</summary>
static unsafe class BlockTransform
{
    /// <summary>Where the numbers of a block lie, from coarse to fine.</summary>
    public static ReadOnlySpan<byte> Order => [0, 1, 4, 8, 5, 2, 3, 6, 9, 12, 13, 10, 7, 11, 14, 15];

    /// <summary>
    /// Six rows of three, one row for each quality % 6. Within a row come the factors for places
    /// with even row and column, with both odd, and with one of each.
    /// </summary>
    static ReadOnlySpan<int> Divide =>
        [13107, 5243, 8066, 11916, 4660, 7490, 10082, 4194, 6554, 9362, 3647, 5825, 8192, 3355, 5243, 7282, 2893, 4559];

    /// <summary>
    /// The factors for the way back, in the same layout as Divide; the two tables belong together.
    /// </summary>
    static ReadOnlySpan<int> Multiply => [10, 16, 13, 11, 18, 14, 13, 20, 16, 14, 23, 18, 16, 25, 20, 18, 29, 23];
    /// <summary>
    /// Tells for each of the 16 places which of the three factors in a row applies; Pack picks the
    /// same ones by hand.
    /// </summary>
    static ReadOnlySpan<byte> Kind => [0, 2, 0, 2, 2, 1, 2, 1, 0, 2, 0, 2, 2, 1, 2, 1];

    /// <summary>The quality of colours for each quality of brightness.</summary>
    public static int ColourQuality(int quality) =>
        quality < 30 ? quality : new byte[] { 29, 30, 31, 32, 32, 33, 34, 34, 35, 35, 36, 36, 37, 37, 37, 38, 38, 38, 39, 39, 39, 39 }[quality - 30];

    /// <summary>
    /// Gathers the first pixels of the four blocks, then the second ones, and so on, so that one
    /// vector operation treats the four blocks alike.
    /// </summary>
    static readonly Vector128<byte> ByColumn = Vector128.Create((byte)0, 4, 8, 12, 1, 5, 9, 13, 2, 6, 10, 14, 3, 7, 11, 15);
    /// <summary>
    /// Turns a vector and its swapped copy into sum and difference: (a, b) * Opposite + (b, a) is
    /// (a + b, a - b).
    /// </summary>
    static readonly Vector128<short> Opposite = Vector128.Create((short)1, 1, 1, 1, -1, -1, -1, -1);

    /// <summary>
    /// Packs four blocks that lie side by side in four rows of 16 pixels: each vector holds one column of all of them. Levels gets 16
    /// numbers for each block (15 when the firsts are told apart), but only if any is left.
    /// </summary>
    public static bool Pack(byte** source, byte** predicted, short** levels, int* firsts, int quality, bool isFirstApart, bool isCareful)
    {
        Vector128<short>* sums = stackalloc Vector128<short>[4], differences = stackalloc Vector128<short>[4];
        for (int y = 0; y < 4; y++)
        {
            // Each list has eight pointers: y leads to the row of the first two blocks, y + 4 to
            // that of the other two.
            Vector128<byte> wanted = Vector128.Shuffle(Load(source, y), ByColumn), guessed = Vector128.Shuffle(Load(predicted, y), ByColumn);
            // Subtracting unsigned numbers wraps, but read as signed 16 bits the result is right.
            Vector128<short> left = (Vector128.WidenLower(wanted) - Vector128.WidenLower(guessed)).AsInt16();
            // Swapped so that column 3 meets column 0 and column 2 meets column 1, the pairs that
            // the transform adds and subtracts.
            Vector128<short> right = Swap((Vector128.WidenUpper(wanted) - Vector128.WidenUpper(guessed)).AsInt16());
            (sums[y], differences[y]) = (left + right, left - right);
        }

        // The transform down the columns; across the rows it follows in the loop below, where even
        // holds columns 0 and 2 and odd holds 1 and 3.
        Down(sums);
        Down(differences);
        Vector128<short>* packed = stackalloc Vector128<short>[8];
        Vector128<short> any = default;
        // A third or a sixth of a step is added before the shift, not half: small numbers fall to
        // zero more readily, most of all when not careful.
        int shift = 15 + quality / 6, round = (1 << shift) / (isCareful ? 3 : 6), scale = quality % 6 * 3;
        for (int y = 0; y < 4; y++)
        {
            Vector128<short> even = sums[y] * Opposite + Swap(sums[y]), odd = differences[y] * Opposite * 2 + Swap(differences[y]);
            if (y == 0)
            {
                // The means are handed out before division, and also when the result is false.
                for (int i = 0; i < 4; i++) firsts[i] = even[i];
                // Clears the means so that they neither reach the levels nor count as something
                // left.
                if (isFirstApart) even &= Vector128.Create((short)0, 0, 0, 0, -1, -1, -1, -1);
            }

            packed[2 * y] = Divided(even, Divide[scale + (y % 2 == 0 ? 0 : 2)]);
            packed[2 * y + 1] = Divided(odd, Divide[scale + (y % 2 == 0 ? 2 : 1)]);
            any |= packed[2 * y] | packed[2 * y + 1];
        }

        // Levels is then not written at all, so the caller must not read it.
        if (any == default) return false;
        short* numbers = (short*)packed;
        int start = isFirstApart ? 1 : 0;
        for (int i = start; i < 16; i++)
        {
            // Each row of 16 numbers holds column 0, 2, 1 and 3, four blocks each. Place 6 is row
            // 1, column 2, so it starts at 16 + 0 + 4 = 20.
            int place = Order[i], x = place & 3, from = (place >> 2) * 16 + (x & 1) * 8 + (x >> 1) * 4;
            for (int block = 0; block < 4; block++) levels[block][i - start] = numbers[from + block];
        }

        return true;

        static Vector128<byte> Load(byte** rows, int y) => Vector128.Create(*(ulong*)rows[y], *(ulong*)rows[y + 4]).AsByte();

        static Vector128<short> Swap(Vector128<short> both) => Vector128.Create(both.GetUpper(), both.GetLower());

        // Sums and differences with weights 1 and 2 only. The largest result of both directions,
        // 36 * 255 = 9180, fits 16 bits.
        static void Down(Vector128<short>* rows)
        {
            Vector128<short> outer = rows[0] + rows[3], inner = rows[1] + rows[2], far = rows[0] - rows[3], near = rows[1] - rows[2];
            (rows[0], rows[1], rows[2], rows[3]) = (outer + inner, far + far + near, outer - inner, far - near - near);
        }

        Vector128<short> Divided(Vector128<short> values, int by)
        {
            // Works on sizes and puts the sign back afterwards, so that 5 and -5 round alike. A
            // difference of 12 everywhere has the mean 192; at quality 28, (192 * 8192 + 174762)
            // >> 19 gives 3.
            Vector128<short> sign = values >> 15, size = (values ^ sign) - sign;
            // The product needs 32 bits; the result fits 16 again.
            Vector128<int> low = (Vector128.WidenLower(size) * by + Vector128.Create(round)) >> shift;
            Vector128<int> high = (Vector128.WidenUpper(size) * by + Vector128.Create(round)) >> shift;
            return (Vector128.Narrow(low, high) ^ sign) - sign;
        }
    }

    /// <summary>
    /// With isFirstApart, levels holds 15 numbers and block[0] is left alone: it must be filled
    /// from the restored means before Backward.
    /// </summary>
    public static void Restore(short* levels, int* block, int quality, bool isFirstApart)
    {
        int scale = quality % 6 * 3, shift = quality / 6, start = isFirstApart ? 1 : 0;
        for (int i = start; i < 16; i++)
        {
            int place = Order[i];
            // The 3 from quality 28 becomes 3 * 16 << 4 = 768, 64 times the difference of 12.
            block[place] = levels[i - start] * Multiply[scale + Kind[place]] << shift;
        }
    }

    /// <summary>
    /// Rows come first and then columns, as in a player: the halves are cut off, so another order
    /// could give other pixels, and the error would grow from picture to picture. The block is used
    /// up as working space.
    /// </summary>
    public static void Backward(int* block, byte* predicted, int predictedStride, byte* target, int targetStride)
    {
        for (int y = 0; y < 16; y += 4)
        {
            int outer = block[y] + block[y + 2], inner = block[y] - block[y + 2];
            int near = (block[y + 1] >> 1) - block[y + 3], far = block[y + 1] + (block[y + 3] >> 1);
            block[y] = outer + far;
            block[y + 1] = inner + near;
            block[y + 2] = inner - near;
            block[y + 3] = outer - far;
        }

        for (int x = 0; x < 4; x++)
        {
            int outer = block[x] + block[8 + x], inner = block[x] - block[8 + x];
            int near = (block[4 + x] >> 1) - block[12 + x], far = block[4 + x] + (block[12 + x] >> 1);
            Put(0, outer + far);
            Put(1, inner + near);
            Put(2, inner - near);
            Put(3, outer - far);

            // Takes away the factor 64 with rounding: (768 + 32) >> 6 is 12 again. The limit
            // matters because coarse steps can overshoot black or white.
            void Put(int y, int value) => target[y * targetStride + x] = Clamp(predicted[y * predictedStride + x] + (value + 32 >> 6));
        }
    }

    public static byte Clamp(int value) => (byte)(value < 0 ? 0 : value > 255 ? 255 : value);

    /// <summary>The means of the 16 blocks of a macroblock are packed once more.</summary>
    public static bool QuantizeMeans(int* means, short* levels, int quality)
    {
        // Overwrites the means given; the caller needs a copy if they are still wanted.
        Mix(means);
        // One bit more than in Pack, since Mix enlarges the numbers further. Means lie at place 0
        // of their blocks, so the first factor of the row applies.
        int shift = 16 + quality / 6, round = (1 << shift) / 3, any = 0;
        for (int i = 0; i < 16; i++)
        {
            int value = means[Order[i]] >> 1, level = (Math.Abs(value) * Divide[quality % 6 * 3] + round) >> shift;
            any |= level;
            levels[i] = (short)(value < 0 ? -level : level);
        }

        return any != 0;
    }

    public static void RestoreMeans(short* levels, int* means, int quality)
    {
        for (int i = 0; i < 16; i++) means[Order[i]] = levels[i];
        // Mix undoes itself but for a factor of 16, so it serves both ways.
        Mix(means);
        int scale = Multiply[quality % 6 * 3], shift = quality / 6;
        // Below quality 12 the shift goes to the right and needs rounding. At quality 28 a lone
        // first level of 1 gives 1 * 16 << 2 = 64 in each block, one unit of brightness.
        for (int i = 0; i < 16; i++)
            means[i] = shift >= 2 ? means[i] * scale << shift - 2 : means[i] * scale + (1 << 1 - shift) >> 2 - shift;
    }

    public static bool QuantizeMeanColours(int* means, short* levels, int quality, bool isCareful)
    {
        // Only four means here, so a 2 x 2 transform does, and nothing is halved first.
        Cross(means);
        int shift = 16 + quality / 6, round = (1 << shift) / (isCareful ? 3 : 6), any = 0;
        for (int i = 0; i < 4; i++)
        {
            int level = (Math.Abs(means[i]) * Divide[quality % 6 * 3] + round) >> shift;
            any |= level;
            levels[i] = (short)(means[i] < 0 ? -level : level);
        }

        return any != 0;
    }

    public static void RestoreMeanColours(short* levels, int* means, int quality)
    {
        for (int i = 0; i < 4; i++) means[i] = levels[i];
        Cross(means);
        // The sum is scaled up before it is halved, so the bit that is cut off is the last one.
        for (int i = 0; i < 4; i++) means[i] = (means[i] * Multiply[quality % 6 * 3] << quality / 6) >> 1;
    }

    /// <summary>
    /// Twice in a row it multiplies by 4.
    /// </summary>
    static void Cross(int* four)
    {
        (int a, int b, int c, int d) = (four[0], four[1], four[2], four[3]);
        (four[0], four[1], four[2], four[3]) = (a + b + c + d, a - b + c - d, a + b - c - d, a - b - c + d);
    }

    /// <summary>
    /// First along the rows, then along the columns, with signs only; the results overwrite the
    /// input.
    /// </summary>
    static void Mix(int* sixteen)
    {
        for (int i = 0; i < 4; i++) Line(sixteen + 4 * i, 1);
        for (int i = 0; i < 4; i++) Line(sixteen + i, 4);

        static void Line(int* first, int step)
        {
            int a = first[0], b = first[step], c = first[2 * step], d = first[3 * step];
            (first[0], first[step], first[2 * step], first[3 * step]) = (a + b + c + d, a + b - c - d, a - b - c + d, a - b + c - d);
        }
    }
}
