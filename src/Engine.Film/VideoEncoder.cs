/*
 * Turns raw pixels into one H.264 record per call of Encode. Blocks of 16 x 16 pixels are taken
 * row by row: each is predicted from the reference picture or from rebuilt neighbours, what
 * differs is quantized into levels and written to bits, and the block is rebuilt in made from the
 * same numbers a player gets. After the last block made becomes the reference, so both sides must
 * compute alike. Later blocks read the vectors and counts of earlier ones, so the order of blocks,
 * and of steps within a block, matters.
 */
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Engine.Film;

/// <summary>
/// Packs pictures as H.264 in its baseline profile, which every phone, browser and player reads. Each picture is told by what moved since
/// the last one; every few seconds one stands alone, so that players can jump there.
/// </summary>
sealed unsafe class VideoEncoder : IDisposable
{
    /// <summary>
    /// Usual and Worst bound the quantizer: a higher quality number means a coarser picture and
    /// fewer bits.
    /// </summary>
    const int Block = 16, Settled = 2, Usual = 25, Worst = 40;
    readonly int width, height, columns, rows, stride;
    readonly int aloneEvery, budget;
    readonly BitWriter bits = new();
    readonly VideoRecords records = new();
    readonly Prediction prediction;
    /// <summary>
    /// Sets of 16 numbers for the current block: 0 to 15 luma in coding order, 16 to 19 blue, 20 to
    /// 23 red, 24 the luma means, 25 and 26 the colour means.
    /// </summary>
    readonly short* levels = (short*)NativeMemory.AlignedAlloc(2 * 27 * 16, 64);
    readonly int* coarse = (int*)NativeMemory.AlignedAlloc(4 * 24 * 16, 64);
    /// <summary>
    /// The counts lie row by row within each large block, unlike levels, which follow the coding
    /// order.
    /// </summary>
    readonly byte[] lumaCounts, blueCounts, redCounts, calm;
    readonly Vector[] vectors;
    Picture source, lastSource, made, reference;
    int number, sinceAlone, quality = Usual, quietBlocks, aloneNumber;
    long debt;

    /// <summary>
    /// bitsPerSecond must be at least rate, since Pay divides by budget, the bits for one picture.
    /// With 30 pictures and 3,000,000 bits a second, budget is 100,000 and a picture stands alone
    /// after 120.
    /// </summary>
    public VideoEncoder(int width, int height, int rate, int bitsPerSecond)
    {
        (this.width, this.height) = (width, height);
        (source, lastSource, made, reference) = (new(width, height), new(width, height), new(width, height), new(width, height));
        (columns, rows, stride) = (source.Width / Block, source.Height / Block, source.Width);
        (aloneEvery, budget) = (rate * 4, bitsPerSecond / rate);
        lumaCounts = new byte[columns * rows * 16];
        blueCounts = new byte[columns * rows * 4];
        redCounts = new byte[columns * rows * 4];
        calm = new byte[columns * rows];
        vectors = new Vector[columns * rows];
        prediction = new Prediction(columns, rows);
    }

    /// <summary>What a player must know before the first picture: two small records.</summary>
    public (byte[] Sequence, byte[] Picture) Headers =>
        (VideoRecords.Sequence(width, height, columns, rows), VideoRecords.Pictures());

    /// <summary>Pixels of four bytes, the lowest row first. The bytes stay valid until the next call.</summary>
    public ReadOnlySpan<byte> Encode(byte* pixels, out bool isAlone)
    {
        (source, lastSource) = (lastSource, source);
        // The swap comes first, so that the previous picture survives in lastSource for
        // IsUnchanged.
        source.Fill(pixels, width, height);
        isAlone = number == 0 || sinceAlone >= aloneEvery;
        if (isAlone) (number, sinceAlone) = (0, 0);
        bits.Clear();
        WriteSliceStart(isAlone);
        quietBlocks = 0;
        for (int y = 0; y < rows; y++)
            for (int x = 0; x < columns; x++)
            {
                var place = new Place(x, y, y * columns + x, columns);
                if (isAlone) EncodeAlone(place, isAmongMoving: false);
                else EncodeMoved(place);
            }

        // A run of quiet blocks is otherwise written by the next told block; at the end of the
        // picture none follows.
        if (quietBlocks > 0) bits.PutUnsigned(quietBlocks);
        bits.Put(1, 1);
        ReadOnlySpan<byte> packed = bits.Finish();
        // Only now may quality change: the slice start has told players one value for the whole
        // picture.
        Pay(packed.Length * 8);
        number++;
        sinceAlone++;
        (made, reference) = (reference, made);
        return records.Escape(packed, (byte)(isAlone ? 0x65 : 0x41));
    }

    public void Dispose()
    {
        source.Dispose();
        lastSource.Dispose();
        made.Dispose();
        reference.Dispose();
        prediction.Dispose();
        NativeMemory.AlignedFree(levels);
        NativeMemory.AlignedFree(coarse);
    }

    /// <summary>Quality falls while more is written than agreed, and comes back slowly.</summary>
    void Pay(int spent)
    {
        // Quiet times save up at most 30 pictures' worth of bits.
        debt = Math.Max(debt + spent - budget, -budget * 30L);
        // Each eight budgets of debt cost one step: a debt of 24 budgets gives 28, and from 120 on
        // it stays at Worst. Savings give no better than Usual, they only delay the fall.
        int wanted = Usual + (int)Math.Clamp(debt / (budget * 8L), 0, Worst - Usual);
        // Limits the jump between two pictures: from 25 with 30 wanted, it goes 27, 29, 30, but
        // back only one step at a time.
        quality = Math.Clamp(wanted, quality - 1, quality + 2);
    }

    void EncodeMoved(Place place)
    {
        Vector guess = Guess(place), quiet = QuietVector(place, guess);
        byte* luma = source.Luma + place.Luma(stride);
        // What came to rest is told once more, with care: otherwise traces stay of what moved there.
        calm[place.Index] = IsUnchanged(place) ? (byte)Math.Min(calm[place.Index] + 1, Settled) : (byte)0;
        // After a change calm runs 0, 1, 2: at 1 the block is told with care, at 2 it can be
        // copied.
        bool isSettling = calm[place.Index] is > 0 and < Settled;
        // A player moves a skipped block by the quiet vector, so a plain copy from the same place
        // is right only when that is zero.
        if (quiet == default && calm[place.Index] == Settled)
        {
            prediction.Copy(reference, made, place, stride);
            Note(place, default);
            quietBlocks++;
            return;
        }

        (Vector vector, int cost) = prediction.Search(luma, reference, place, guess, vectors, quality);
        // Standing alone must win clearly: at a cost of 2000 its guess has to be below 1800. Cheap
        // blocks skip the comparison.
        if (cost > 1500 && prediction.GuessAlone(source, made, place, stride) + 200 < cost)
        {
            bits.PutUnsigned(quietBlocks);
            quietBlocks = 0;
            EncodeAlone(place, isAmongMoving: true);
            return;
        }

        prediction.Take(reference, place, vector);
        int pattern = PackDifferences(place, isSettling);
        if (pattern == 0 && vector != quiet && prediction.IsInside(place, quiet))
        {
            // Perhaps the cheapest way to say it is good enough.
            prediction.Take(reference, place, quiet);
            pattern = PackDifferences(place, isSettling);
            if (pattern == 0) vector = quiet;
            else
            {
                // The try with quiet has overwritten both the prediction and levels, so they are
                // made again for the vector that is told.
                prediction.Take(reference, place, vector);
                pattern = PackDifferences(place, isSettling);
            }
        }

        // A quiet block writes nothing itself; it only lengthens the run that the next told block
        // puts first.
        if (pattern == 0 && vector == quiet) quietBlocks++;
        else
        {
            bits.PutUnsigned(quietBlocks);
            quietBlocks = 0;
            bits.PutUnsigned(0);
            // Players work out the same guess and add it, so only the difference is told.
            bits.PutSigned(vector.X - guess.X);
            bits.PutSigned(vector.Y - guess.Y);
            bits.PutUnsigned(PatternNumbers[pattern]);
            if (pattern != 0) bits.PutSigned(0);
        }

        // Note clears the counts, so it must run before WriteDifferences fills them; MakeLuma then
        // reads them to see which blocks hold anything.
        Note(place, vector);
        WriteDifferences(place, pattern, false);
        MakeLuma(place);
        MakeColours(place, pattern >> 4);
    }

    void EncodeAlone(Place place, bool isAmongMoving)
    {
        (int way, int colourWay) = prediction.TakeAlone(source, made, place, stride);
        int colourQuality = BlockTransform.ColourQuality(quality);
        // The block is packed with care already, so one unchanged picture is enough to reach
        // Settled.
        calm[place.Index] = Settled - 1;
        int* means = stackalloc int[16];
        bool hasFine = PackLuma(place, means, isAlone: true, isCareful: true) != 0;

        short* meanLevels = levels + 24 * 16;
        BlockTransform.QuantizeMeans(means, meanLevels, quality);
        int colours = PackColours(place, colourQuality, true);
        // One number tells the whole kind of block, so luma and colours must be packed before
        // anything is written. Way 2 with colours 1 and fine numbers among moving blocks gives 5 +
        // 1 + 2 + 4 + 12 = 24.
        bits.PutUnsigned((isAmongMoving ? 5 : 0) + 1 + way + 4 * colours + (hasFine ? 12 : 0));
        bits.PutUnsigned(colourWay);
        bits.PutSigned(0);
        // The count that Write returns is dropped: lumaCounts holds only those of the fine
        // numbers.
        CoefficientCodes.Write(bits, meanLevels, 16, CountAround(lumaCounts, place, 0, 0, 4));
        // Replaces the exact means by those a player restores, so that made does not drift from
        // what is shown.
        BlockTransform.RestoreMeans(meanLevels, means, quality);
        Note(place, Vector.None);
        WriteDifferences(place, (hasFine ? 15 : 0) | colours << 4, true);
        for (int i = 0; i < 16; i++)
        {
            int* block = coarse + 16 * i;
            // The first number of each block travels with the means and is put in afterwards.
            // levels follow the coding order but means lie row by row, hence Across and Down.
            BlockTransform.Restore(levels + 16 * i, block, quality, isFirstApart: true);
            block[0] = means[Across(i) + 4 * Down(i)];
            BlockTransform.Backward(block, prediction.Luma + Inside(i, Block), Block, made.Luma + place.Luma(stride) + Inside(i, stride), stride);
        }

        MakeColours(place, colours);
    }

    /// <summary>Returns which quarters hold anything (4 bits), and above them how much the colours hold (0 to 2).</summary>
    int PackDifferences(Place place, bool isSettling)
    {
        int* means = stackalloc int[16];
        int pattern = 0, weight = 0, strips = PackLuma(place, means, isAlone: false, isSettling);
        for (int quarter = 0; quarter < 4 && strips != 0; quarter++)
        {
            int heavy = 0;
            for (int i = 4 * quarter; i < 4 * quarter + 4; i++) heavy += Weigh(levels + 16 * i);
            // A dropped quarter keeps its numbers in levels, but without its bit they are neither
            // written nor used to rebuild.
            if (heavy >= (isSettling ? 1 : 4)) pattern |= 1 << quarter;
            weight += heavy;
        }

        // A few lone small numbers cost more than anybody sees.
        if (weight < 6 && !isSettling) pattern = 0;
        return pattern | PackColours(place, BlockTransform.ColourQuality(quality), isSettling) << 4;
    }

    /// <summary>Returns which of the four strips of blocks hold anything; in the others all numbers are zero.</summary>
    int PackLuma(Place place, int* means, bool isAlone, bool isCareful)
    {
        byte** wanted = stackalloc byte*[8], guessed = stackalloc byte*[8];
        short** targets = stackalloc short*[4];
        int strips = 0;
        for (int strip = 0; strip < 4; strip++)
        {
            for (int y = 0; y < 4; y++)
            {
                wanted[y] = source.Luma + place.Luma(stride) + (4 * strip + y) * stride;
                guessed[y] = prediction.Luma + (4 * strip + y) * Block;
                // A strip is 16 pixels wide and 4 high; its right half is handed over as four more
                // rows.
                wanted[y + 4] = wanted[y] + 8;
                guessed[y + 4] = guessed[y] + 8;
            }

            // The reverse of Across and Down: strip 1 with x 2 gives 2 + 4 = block 6.
            for (int x = 0; x < 4; x++) targets[x] = levels + 16 * ((x & 1) + 2 * (strip & 1) + 4 * (x >> 1) + 8 * (strip >> 1));
            // Without the clearing, numbers of an earlier block would remain and be weighed.
            if (BlockTransform.Pack(wanted, guessed, targets, means + 4 * strip, quality, isAlone, isCareful)) strips |= 1 << strip;
            else for (int x = 0; x < 4; x++) new Span<short>(targets[x], 16).Clear();
        }

        return strips;
    }

    static int Weigh(short* block)
    {
        int weight = 0, run = 0;
        for (int i = 0; i < 16; i++)
        {
            if (block[i] == 0) { run++; continue; }
            // A 9 is above both limits in PackDifferences, so a block with a larger number is
            // kept.
            if (Math.Abs(block[i]) > 1) return 9;
            // A one weighs less the more zeros precede it: 1, 0, 0, -1 and then zeros weigh 3 + 2
            // = 5.
            weight += run == 0 ? 3 : run < 3 ? 2 : run < 6 ? 1 : 0;
            run = 0;
        }

        return weight;
    }

    int PackColours(Place place, int colourQuality, bool isCareful)
    {
        int* means = stackalloc int[4];
        byte** wanted = stackalloc byte*[8], guessed = stackalloc byte*[8];
        short** targets = stackalloc short*[4];
        bool hasMeans = false, hasFine = false;
        for (int colour = 0; colour < 2; colour++)
        {
            for (int y = 0; y < 8; y++)
            {
                wanted[y] = (colour == 0 ? source.Blue : source.Red) + place.Colour(stride) + y * (stride / 2);
                guessed[y] = (colour == 0 ? prediction.Blue : prediction.Red) + 8 * y;
            }

            for (int i = 0; i < 4; i++) targets[i] = levels + 16 * (16 + 4 * colour + i);
            // Colours keep their means apart in moved blocks too, so true stands where PackLuma
            // passes isAlone.
            if (BlockTransform.Pack(wanted, guessed, targets, means, colourQuality, true, isCareful)) hasFine = true;
            else for (int i = 0; i < 4; i++) new Span<short>(targets[i], 16).Clear();
            hasMeans |= BlockTransform.QuantizeMeanColours(means, levels + 16 * (25 + colour), colourQuality, isCareful);
        }

        return hasFine ? 2 : hasMeans ? 1 : 0;
    }

    /// <summary>
    /// Players expect this order: luma, the means of both colours, fine blue, fine red. Untold
    /// blocks still store a zero count, because neighbours read it.
    /// </summary>
    void WriteDifferences(Place place, int pattern, bool isAlone)
    {
        for (int i = 0; i < 16; i++)
        {
            bool isTold = (pattern >> (i >> 2) & 1) != 0;
            int around = isTold ? CountAround(lumaCounts, place, Across(i), Down(i), 4) : 0;
            // In a block that stands alone the mean was told before, which leaves 15 numbers.
            lumaCounts[place.Index * 16 + Across(i) + 4 * Down(i)] =
                isTold ? (byte)CoefficientCodes.Write(bits, levels + 16 * i, isAlone ? 15 : 16, around) : (byte)0;
        }

        int colours = pattern >> 4;
        // The means of both colours are written even if only one of them holds anything.
        if (colours > 0)
            for (int colour = 0; colour < 2; colour++) CoefficientCodes.Write(bits, levels + 16 * (25 + colour), 4, CoefficientCodes.MeanColours);
        for (int colour = 0; colour < 2; colour++)
        {
            byte[] counts = colour == 0 ? blueCounts : redCounts;
            for (int i = 0; i < 4; i++)
            {
                int around = colours == 2 ? CountAround(counts, place, i & 1, i >> 1, 2) : 0;
                counts[place.Index * 4 + i] =
                    colours == 2 ? (byte)CoefficientCodes.Write(bits, levels + 16 * (16 + 4 * colour + i), 15, around) : (byte)0;
            }
        }
    }

    void MakeLuma(Place place)
    {
        for (int i = 0; i < 16; i++)
        {
            byte* target = made.Luma + place.Luma(stride) + Inside(i, stride), predicted = prediction.Luma + Inside(i, Block);
            // A count of zero covers dropped quarters as well, whatever levels still holds: the
            // prediction is the result.
            if (lumaCounts[place.Index * 16 + Across(i) + 4 * Down(i)] == 0)
                for (int y = 0; y < 4; y++) *(uint*)(target + y * stride) = *(uint*)(predicted + y * Block);
            else
            {
                BlockTransform.Restore(levels + 16 * i, coarse + 16 * i, quality, isFirstApart: false);
                BlockTransform.Backward(coarse + 16 * i, predicted, Block, target, stride);
            }
        }
    }

    void MakeColours(Place place, int colours)
    {
        int* means = stackalloc int[4];
        int colourQuality = BlockTransform.ColourQuality(quality);
        for (int colour = 0; colour < 2; colour++)
        {
            byte* target = (colour == 0 ? made.Blue : made.Red) + place.Colour(stride), predicted = colour == 0 ? prediction.Blue : prediction.Red;
            if (colours == 0)
            {
                for (int y = 0; y < 8; y++) *(ulong*)(target + y * (stride / 2)) = *(ulong*)(predicted + 8 * y);
                continue;
            }

            BlockTransform.RestoreMeanColours(levels + 16 * (25 + colour), means, colourQuality);
            for (int i = 0; i < 4; i++)
            {
                int* block = coarse + 16 * (16 + 4 * colour + i);
                // With colours at 1 only the means were told, so the rest must be zero here too.
                if (colours == 2) BlockTransform.Restore(levels + 16 * (16 + 4 * colour + i), block, colourQuality, true);
                else new Span<int>(block, 16).Clear();
                block[0] = means[i];
                int x = 4 * (i & 1), y = 4 * (i >> 1);
                BlockTransform.Backward(block, predicted + 8 * y + x, 8, target + y * (stride / 2) + x, stride / 2);
            }
        }
    }

    /// <summary>How many numbers the blocks to the left and above had: it picks the code words.</summary>
    int CountAround(byte[] counts, Place place, int x, int y, int side)
    {
        int start = place.Index * side * side;
        // At the edge of a large block the neighbour's last column or row is read; -1 means that
        // it lies outside the picture.
        int left = x > 0 ? counts[start + y * side + x - 1] : place.X > 0 ? counts[start - side * side + y * side + side - 1] : -1;
        int above = y > 0 ? counts[start + (y - 1) * side + x] : place.Y > 0 ? counts[start - columns * side * side + (side - 1) * side + x] : -1;
        // The average is rounded up: 3 and 4 give 4. A single neighbour counts alone, and none
        // gives 0.
        return left < 0 ? Math.Max(above, 0) : above < 0 ? left : left + above + 1 >> 1;
    }

    /// <summary>
    /// Compares the sources, not the rebuilt picture, so that losses from packing do not count as
    /// change.
    /// </summary>
    bool IsUnchanged(Place place)
    {
        byte* now = source.Luma + place.Luma(stride), before = lastSource.Luma + place.Luma(stride);
        for (int y = 0; y < Block; y++, now += stride, before += stride)
            if (Vector128.Load(now) != Vector128.Load(before)) return false;
        for (int y = 0, from = place.Colour(stride); y < 8; y++, from += stride / 2)
            if (Eight(source.Blue, from) != Eight(lastSource.Blue, from) || Eight(source.Red, from) != Eight(lastSource.Red, from)) return false;
        return true;

        static ulong Eight(byte* colour, int from) => *(ulong*)(colour + from);
    }

    void Note(Place place, Vector vector)
    {
        vectors[place.Index] = vector;
        // Blocks that stand alone need no clearing, since WriteDifferences sets all their counts.
        if (vector == Vector.None) return;
        lumaCounts.AsSpan(place.Index * 16, 16).Clear();
        blueCounts.AsSpan(place.Index * 4, 4).Clear();
        redCounts.AsSpan(place.Index * 4, 4).Clear();
    }

    /// <summary>The middle one of the neighbours' movements, as players work it out too.</summary>
    Vector Guess(Place place)
    {
        bool hasLeft = place.X > 0, hasAbove = place.Y > 0;
        Vector left = hasLeft ? vectors[place.Index - 1] : Vector.None, above = hasAbove ? vectors[place.Index - columns] : Vector.None;
        if (!hasAbove) return hasLeft ? left.OrZero : default;
        // The block above to the right, or in the last column the one above to the left; both are
        // coded already.
        Vector corner = place.X + 1 < columns ? vectors[place.Index - columns + 1] : hasLeft ? vectors[place.Index - columns - 1] : Vector.None;
        int known = (left.IsKnown ? 1 : 0) + (above.IsKnown ? 1 : 0) + (corner.IsKnown ? 1 : 0);
        // A single known neighbour is taken as it is: the middle of (8, 0) and two zeros would
        // lose it.
        if (known == 1) return left.IsKnown ? left : above.IsKnown ? above : corner;
        (left, above, corner) = (left.OrZero, above.OrZero, corner.OrZero);
        return new Vector(Middle(left.X, above.X, corner.X), Middle(left.Y, above.Y, corner.Y));
    }

    /// <summary>
    /// The movement a player gives to a skipped block. An unknown neighbour is not a resting one,
    /// so it does not force zero.
    /// </summary>
    Vector QuietVector(Place place, Vector guess) =>
        place.X == 0 || place.Y == 0 || vectors[place.Index - 1] == default || vectors[place.Index - columns] == default ? default : guess;

    static short Middle(short a, short b, short c) => Math.Max(Math.Min(a, b), Math.Min(Math.Max(a, b), c));
    /// <summary>
    /// Blocks are numbered in quarters, and within a quarter again left to right, top to bottom:
    /// block 6 lies at 2 across and 1 down.
    /// </summary>
    static int Across(int block) => (block & 1) + (block >> 1 & 2);
    static int Down(int block) => (block >> 1 & 1) + (block >> 2 & 2);
    static int Inside(int block, int stride) => 4 * (Down(block) * stride + Across(block));

    /// <summary>The number that stands for each pattern of told blocks.</summary>
    static readonly int[] PatternNumbers = Invert(
    [
        0, 16, 1, 2, 4, 8, 32, 3, 5, 10, 12, 15, 47, 7, 11, 13, 14, 6, 9, 31, 35, 37, 42, 44,
        33, 34, 36, 40, 39, 43, 45, 46, 17, 18, 20, 24, 19, 21, 26, 28, 23, 27, 29, 30, 22, 25, 38, 41,
    ]);

    /// <summary>
    /// The list gives the pattern for each number, while the encoder needs the number for a
    /// pattern: 1 is third in the list, so numbers[1] is 2. Each value below the length must occur
    /// exactly once.
    /// </summary>
    static int[] Invert(int[] patterns)
    {
        var numbers = new int[patterns.Length];
        for (int i = 0; i < patterns.Length; i++) numbers[patterns[i]] = i;
        return numbers;
    }

    void WriteSliceStart(bool isAlone)
    {
        bits.PutUnsigned(0);
        bits.PutUnsigned(isAlone ? 7 : 5);
        bits.PutUnsigned(0);
        // Four bits, as the sequence record announces; after 15 the number starts again at 0.
        bits.Put((uint)number & 15, 4);
        if (isAlone)
        {
            // Alternates between 0 and 1, because two such pictures in a row must carry different
            // numbers.
            bits.PutUnsigned(aloneNumber++ & 1);
            bits.Put(0, 2);
        }
        else bits.Put(0, 3);
        // Relative to 26, the start value that the record from Pictures leaves unchanged: 25 is
        // told as -1.
        bits.PutSigned(quality - 26);
        // Switches off the players' smoothing of block edges. made is not smoothed either, and the
        // two must match.
        bits.PutUnsigned(1);
    }
}

/// <summary>A block of 16 x 16 pixels in the picture.</summary>
readonly record struct Place(int X, int Y, int Index, int Columns)
{
    public int Luma(int stride) => 16 * (Y * stride + X);
    public int Colour(int stride) => 8 * (Y * (stride / 2) + X);
}

/// <summary>From where a block came, in quarters of a pixel.</summary>
readonly record struct Vector(short X, short Y)
{
    /// <summary>
    /// Marks blocks without a movement, outside the picture or standing alone; IsKnown looks only
    /// at X, so no real vector may have this X.
    /// </summary>
    public static readonly Vector None = new(short.MinValue, short.MinValue);
    public bool IsKnown => X != short.MinValue;
    public Vector OrZero => IsKnown ? this : default;
}
