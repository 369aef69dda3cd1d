/*
 * Writes the numbers of one block in the variable length code of H.264 (CAVLC), for which it holds
 * the tables. Write sorts the numbers into those that are not zero and the gaps before them, then
 * puts out how many there are, their values through WriteLevels, the sum of the gaps and each gap.
 * Values and gaps go backwards, from fine to coarse, since the fine ones tend to be 1 or -1. The
 * count it returns is what neighbours need as their around.
 */
namespace Engine.Film;

/// <summary>The code words for the numbers that are left of a block of 4 x 4 after prediction (baseline profile).</summary>
static class CoefficientCodes
{
    // How many numbers there are, and how many of the last ones are 1 or -1: length and bits at [table][4 * count + ones].
    static readonly byte[][] TokenLengths =
    [
        [1, 0, 0, 0, 6, 2, 0, 0, 8, 6, 3, 0, 9, 8, 7, 5, 10, 9, 8, 6, 11, 10, 9, 7, 13, 11, 10, 8, 13, 13, 11, 9, 13, 13, 13, 10,
         14, 14, 13, 11, 14, 14, 14, 13, 15, 15, 14, 14, 15, 15, 15, 14, 16, 15, 15, 15, 16, 16, 16, 15, 16, 16, 16, 16, 16, 16, 16, 16],
        [2, 0, 0, 0, 6, 2, 0, 0, 6, 5, 3, 0, 7, 6, 6, 4, 8, 6, 6, 4, 8, 7, 7, 5, 9, 8, 8, 6, 11, 9, 9, 6, 11, 11, 11, 7,
         12, 11, 11, 9, 12, 12, 12, 11, 12, 12, 12, 11, 13, 13, 13, 12, 13, 13, 13, 13, 13, 14, 13, 13, 14, 14, 14, 13, 14, 14, 14, 14],
        [4, 0, 0, 0, 6, 4, 0, 0, 6, 5, 4, 0, 6, 5, 5, 4, 7, 5, 5, 4, 7, 5, 5, 4, 7, 6, 6, 4, 7, 6, 6, 4, 8, 7, 7, 5,
         8, 8, 7, 6, 9, 8, 8, 7, 9, 9, 8, 8, 9, 9, 9, 8, 10, 9, 9, 9, 10, 10, 10, 10, 10, 10, 10, 10, 10, 10, 10, 10],
        [2, 0, 0, 0, 6, 1, 0, 0, 6, 6, 3, 0, 6, 7, 7, 6, 6, 8, 8, 7],
    ];

    /// <summary>
    /// The values for the lengths above, at the same index. With 5 numbers and 3 ones, table 0 has
    /// the value 4 in 7 bits: 0000100. Entries with more ones than numbers are fillers and cannot
    /// be reached.
    /// </summary>
    static readonly byte[][] TokenBits =
    [
        [1, 0, 0, 0, 5, 1, 0, 0, 7, 4, 1, 0, 7, 6, 5, 3, 7, 6, 5, 3, 7, 6, 5, 4, 15, 6, 5, 4, 11, 14, 5, 4, 8, 10, 13, 4,
         15, 14, 9, 4, 11, 10, 13, 12, 15, 14, 9, 12, 11, 10, 13, 8, 15, 1, 9, 12, 11, 14, 13, 8, 7, 10, 9, 12, 4, 6, 5, 8],
        [3, 0, 0, 0, 11, 2, 0, 0, 7, 7, 3, 0, 7, 10, 9, 5, 7, 6, 5, 4, 4, 6, 5, 6, 7, 6, 5, 8, 15, 6, 5, 4, 11, 14, 13, 4,
         15, 10, 9, 4, 11, 14, 13, 12, 8, 10, 9, 8, 15, 14, 13, 12, 11, 10, 9, 12, 7, 11, 6, 8, 9, 8, 10, 1, 7, 6, 5, 4],
        [15, 0, 0, 0, 15, 14, 0, 0, 11, 15, 13, 0, 8, 12, 14, 12, 15, 10, 11, 11, 11, 8, 9, 10, 9, 14, 13, 9, 8, 10, 9, 8, 15, 14, 13, 13,
         11, 14, 10, 12, 15, 10, 13, 12, 11, 14, 9, 12, 8, 10, 13, 8, 13, 7, 9, 12, 9, 12, 11, 10, 5, 8, 7, 6, 1, 4, 3, 2],
        [1, 0, 0, 0, 7, 1, 0, 0, 4, 6, 1, 0, 3, 3, 2, 5, 2, 3, 2, 0],
    ];

    // How many zeros lie between the numbers: [count - 1][zeros].
    static readonly byte[][] ZeroLengths =
    [
        [1, 3, 3, 4, 4, 5, 5, 6, 6, 7, 7, 8, 8, 9, 9, 9], [3, 3, 3, 3, 3, 4, 4, 4, 4, 5, 5, 6, 6, 6, 6], [4, 3, 3, 3, 4, 4, 3, 3, 4, 5, 5, 6, 5, 6],
        [5, 3, 4, 4, 3, 3, 3, 4, 3, 4, 5, 5, 5], [4, 4, 4, 3, 3, 3, 3, 3, 4, 5, 4, 5], [6, 5, 3, 3, 3, 3, 3, 3, 4, 3, 6],
        [6, 5, 3, 3, 3, 2, 3, 4, 3, 6],
        [6, 4, 5, 3, 2, 2, 3, 3, 6], [6, 6, 4, 2, 2, 3, 2, 5], [5, 5, 3, 2, 2, 2, 4], [4, 4, 3, 3, 1, 3], [4, 4, 2, 1, 3],
        [3, 3, 1, 2], [2, 2, 1], [1, 1],
    ];

    /// <summary>
    /// Rows shorten as the count grows, because fewer places are left for zeros.
    /// </summary>
    static readonly byte[][] ZeroBits =
    [
        [1, 3, 2, 3, 2, 3, 2, 3, 2, 3, 2, 3, 2, 3, 2, 1], [7, 6, 5, 4, 3, 5, 4, 3, 2, 3, 2, 3, 2, 1, 0], [5, 7, 6, 5, 4, 3, 4, 3, 2, 3, 2, 1, 1, 0],
        [3, 7, 5, 4, 6, 5, 4, 3, 3, 2, 2, 1, 0], [5, 4, 3, 7, 6, 5, 4, 3, 2, 1, 1, 0], [1, 1, 7, 6, 5, 4, 3, 2, 1, 1, 0],
        [1, 1, 5, 4, 3, 3, 2, 1, 1, 0],
        [1, 1, 1, 3, 3, 2, 2, 1, 0], [1, 0, 1, 3, 2, 1, 1, 1], [1, 0, 1, 3, 2, 1, 1], [0, 1, 1, 2, 1, 3], [0, 1, 1, 1, 1],
        [0, 1, 1, 1], [0, 1, 1], [0, 1],
    ];

    /// <summary>
    /// Four places at most, so three rows; with four numbers nothing is written.
    /// </summary>
    static readonly byte[][] ColourZeroLengths = [[1, 2, 3, 3], [1, 2, 2], [1, 1]];
    static readonly byte[][] ColourZeroBits = [[1, 1, 1, 0], [1, 1, 0], [1, 0]];

    // How many zeros lie right before a number: [zeros left - 1, 6 at most][run].
    static readonly byte[][] RunLengths =
    [
        [1, 1], [1, 2, 2], [2, 2, 2, 2], [2, 2, 2, 3, 3], [2, 2, 3, 3, 3, 3], [2, 3, 3, 3, 3, 3, 3],
        [3, 3, 3, 3, 3, 3, 3, 4, 5, 6, 7, 8, 9, 10, 11],
    ];

    /// <summary>
    /// The last row serves for 7 zeros and more, where a gap can reach 14.
    /// </summary>
    static readonly byte[][] RunBits =
    [
        [1, 0], [1, 1, 0], [3, 2, 1, 0], [3, 2, 1, 1, 0], [3, 2, 3, 2, 1, 0], [3, 0, 1, 3, 2, 5, 4],
        [7, 6, 5, 4, 3, 2, 1, 1, 1, 1, 1, 1, 1, 1, 1],
    ];

    /// <summary>For the four mean colours of a block, which have a table of their own.</summary>
    public const int MeanColours = -1;

    /// <summary>Writes the numbers, coarse ones first, and returns how many are not zero. Around says how many the neighbours had.</summary>
    public static unsafe int Write(BitWriter bits, short* numbers, int length, int around)
    {
        // Room for one block: length is at most 16. As an example, 0, 3, 0, 1, -1, -1, 0, 1 and
        // zeros after it give found 3, 1, -1, -1, 1 and zerosBefore 1, 1, 0, 0, 1.
        int* found = stackalloc int[16], zerosBefore = stackalloc int[16];
        int count = 0, zeros = 0, run = 0;
        for (int i = 0; i < length; i++)
        {
            if (numbers[i] == 0) { run++; continue; }
            found[count] = numbers[i];
            zerosBefore[count++] = run;
            // Added only when a number follows, so zeros after the last number are not counted;
            // the example has 3.
            zeros += run;
            run = 0;
        }

        // Counted from the fine end and three at most; the example has 3 although a fourth 1
        // follows.
        int ones = 0;
        while (ones < 3 && ones < count && Math.Abs(found[count - 1 - ones]) == 1) ones++;
        // Among many neighbours the code has a fixed 6 bits. 3 is free for an empty block, since
        // it would otherwise mean one number with three ones.
        if (around >= 8) bits.Put(count == 0 ? 3u : (uint)((count - 1) << 2 | ones), 6);
        else
        {
            // The more the neighbours had, the shorter the words for high counts.
            int table = around == MeanColours ? 3 : around < 2 ? 0 : around < 4 ? 1 : 2;
            bits.Put(TokenBits[table][4 * count + ones], TokenLengths[table][4 * count + ones]);
        }

        if (count == 0) return 0;
        WriteLevels(bits, found, count, ones);
        // A full block has no room for zeros, so the reader expects no word here.
        if (count < length)
        {
            // The example looks up [4][3] and writes 111.
            if (around == MeanColours) bits.Put(ColourZeroBits[count - 1][zeros], ColourZeroLengths[count - 1][zeros]);
            else bits.Put(ZeroBits[count - 1][zeros], ZeroLengths[count - 1][zeros]);
        }

        // Stops when no zeros are left, or at the coarsest number, whose gap is whatever remains.
        // The example writes 10, 1, 1 and 01.
        for (int i = count - 1; i > 0 && zeros > 0; i--)
        {
            int table = Math.Min(zeros, 7) - 1;
            bits.Put(RunBits[table][zerosBefore[i]], RunLengths[table][zerosBefore[i]]);
            zeros -= zerosBefore[i];
        }

        return count;
    }

    static unsafe void WriteLevels(BitWriter bits, int* found, int count, int ones)
    {
        // Ones need a sign only, finest first.
        for (int i = 0; i < ones; i++) bits.Put(found[count - 1 - i] < 0 ? 1u : 0, 1);
        // The suffix is the number of low bits written plainly; a block with many numbers and few
        // ones starts with one.
        int suffix = count > 10 && ones < 3 ? 1 : 0;
        for (int i = count - 1 - ones; i >= 0; i--)
        {
            // Folds the sign in: 1, -1, 2, -2 become 0, 1, 2, 3.
            int level = found[i], code = level > 0 ? 2 * level - 2 : -2 * level - 1;
            // With fewer than three ones, this number cannot be 1 or -1, or it would have been
            // counted with them; the two codes it cannot have are skipped.
            if (i == count - 1 - ones && ones < 3) code -= 2;
            if (suffix == 0)
            {
                // As many zeros as the code says, then a one. From 14 on there are 14 zeros, a one
                // and 4 bits; from 30 on 15 zeros, a one and 12 bits.
                if (code < 14) bits.Put(1, code + 1);
                else if (code < 30) bits.Put((uint)(1 << 4 | code - 14), 19);
                else bits.Put((uint)(1 << 12 | code - 30), 28);
            }
            else if (code < 15 << suffix) bits.Put((uint)(1 << suffix | code & (1 << suffix) - 1), (code >> suffix) + 1 + suffix);
            else bits.Put((uint)(1 << 12 | code - (15 << suffix)), 28);

            // The reader adapts in the same way after each number, so these two lines must stay in
            // step with it.
            if (suffix == 0) suffix = 1;
            // Grows once a size passes 3, 6, 12, 24 or 48 and never shrinks within a block; 6 is
            // the limit.
            if (Math.Abs(level) > 3 << suffix - 1 && suffix < 6) suffix++;
        }
    }
}
