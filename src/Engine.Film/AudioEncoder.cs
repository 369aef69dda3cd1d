/*
 * Turns each block of 1024 samples into one AAC block in four steps: Encode calls Analyze once,
 * then repeats Quantize and Write until the block is small enough. Analyze folds the new samples
 * together with those of the call before, so blocks must come in playing order and one encoder
 * serves one stream. Quantize fills numbers, steps and books from tones, and Write reads only
 * these three, so a second try costs no new analysis. The bits gather in a writer that is used
 * again for each block.
 */
using System.Numerics;

namespace Engine.Film;

/// <summary>Packs one channel of sound as AAC (low complexity), 1024 samples at a time. Made for voices: long blocks only.</summary>
sealed class AudioEncoder
{
    /// <summary>
    /// 8191 is the largest size that WriteMore can express within AAC's limits, and 6144 bits are
    /// the most that AAC grants one channel for a block.
    /// </summary>
    public const int Rate = 48000, Length = 1024;
    const int Bands = 49, MostBits = 6144, Loudest = 8191;

    /// <summary>
    /// Band b covers the tones from Edges[b] up to, but without, Edges[b + 1]. The edges are even,
    /// because Write takes tones in pairs.
    /// </summary>
    static ReadOnlySpan<short> Edges =>
    [
        0, 4, 8, 12, 16, 20, 24, 28, 32, 36, 40, 48, 56, 64, 72, 80, 88, 96, 108, 120, 132, 144, 160, 176, 196, 216, 240, 264, 292, 320, 352, 384, 416, 448,
        480, 512, 544, 576, 608, 640, 672, 704, 736, 768, 800, 832, 864, 896, 928, 1024,
    ];

    readonly BitWriter bits = new();
    readonly float[] last = new float[Length], window = new float[Length], tones = new float[Length];
    readonly Complex[] half = new Complex[Length / 2], turns = new Complex[Length / 2], roots = new Complex[Length / 2];
    /// <summary>
    /// Entries of a band whose book is 0 may be left from an earlier block; Write skips them.
    /// </summary>
    readonly int[] numbers = new int[Length], steps = new int[Bands], books = new int[Bands];

    public AudioEncoder()
    {
        // The rising half of a sine; read backwards it is the falling half. The squares of
        // window[i] and window[Length - 1 - i] add up to 1, so overlapping blocks sum to the old
        // loudness in the player.
        for (int i = 0; i < Length; i++) window[i] = MathF.Sin(MathF.PI * (i + 0.5f) / (2 * Length));
        for (int i = 0; i < Length / 2; i++)
        {
            turns[i] = Complex.FromPolarCoordinates(1, -Math.PI * (4 * i + 1) / (4 * Length));
            roots[i] = Complex.FromPolarCoordinates(1, -2 * Math.PI * i / (Length / 2));
        }
    }

    /// <summary>What a player must know: low complexity, 48,000 samples a second, one channel.</summary>
    public static ReadOnlySpan<byte> Header => [0x11, 0x88];

    /// <summary>Samples from -1 to 1. What comes back plays one block later, so the first one holds silence.</summary>
    public ReadOnlySpan<byte> Encode(ReadOnlySpan<float> samples)
    {
        // Stays outside the loop: it replaces the block before, and a second call would fold the
        // samples with themselves.
        Analyze(samples);
        // Three more make each step 2^(3/4), about 1.7 times, as coarse, so the numbers shrink and
        // take fewer bits.
        for (int louder = 0; ; louder += 3)
        {
            Quantize(louder);
            Write();
            // The bytes lie in the writer's own buffer and hold only until the next call.
            if (bits.Bits <= MostBits) return bits.Finish();
        }
    }

    /// <summary>How strong each tone is: the overlapping blocks are folded, then turned by a fast Fourier transform.</summary>
    void Analyze(ReadOnlySpan<float> samples)
    {
        const int Half = Length / 2;
        Span<float> folded = stackalloc float[Length];
        for (int i = 0; i < Half; i++)
        {
            // New samples go under the falling half of the window, the block before under the
            // rising half: 2048 samples become 1024 values. The factor brings -1 to 1 up to the
            // range of 16 bits.
            folded[i] = -32768 * (samples[Half - 1 - i] * window[Half + i] + samples[Half + i] * window[Half - 1 - i]);
            folded[Half + i] = 32768 * (last[i] * window[i] - last[Length - 1 - i] * window[Length - 1 - i]);
        }

        // Only now, since the folding above still needs the old block.
        samples.CopyTo(last);
        // Two real values travel as one complex number, one from the front and one from the back,
        // so a transform of 512 does for 1024 tones. The turns before and after it make up for the
        // packing.
        for (int i = 0; i < Half; i++) half[i] = new Complex(folded[2 * i], folded[Length - 1 - 2 * i]) * turns[i];
        Transform(half);
        for (int i = 0; i < Half; i++)
        {
            Complex tone = half[i] * turns[i];
            tones[2 * i] = 2 * (float)tone.Real;
            tones[Length - 1 - 2 * i] = -2 * (float)tone.Imaginary;
        }
    }

    /// <summary>
    /// Works in place; the length must be a power of two, and it must be that of roots, whose
    /// angles are made for it.
    /// </summary>
    void Transform(Complex[] values)
    {
        int length = values.Length, bitCount = BitOperations.Log2((uint)length);
        for (int i = 0; i < length; i++)
        {
            // Each value moves to the place with its index bits reversed, as the loops below
            // expect: with 9 bits, 1 goes to 256. Swapping only when the mirror is larger keeps a
            // pair from being swapped back.
            int mirrored = 0;
            for (int bit = 0; bit < bitCount; bit++) mirrored |= (i >> bit & 1) << bitCount - 1 - bit;
            if (mirrored > i) (values[i], values[mirrored]) = (values[mirrored], values[i]);
        }

        for (int size = 2; size <= length; size *= 2)
            for (int start = 0; start < length; start += size)
                for (int i = 0; i < size / 2; i++)
                {
                    // One table serves each size by wider strides: at size 8 the roots 0, 64, 128
                    // and 192 of 512 are used.
                    Complex even = values[start + i], odd = values[start + i + size / 2] * roots[i * (length / size)];
                    (values[start + i], values[start + i + size / 2]) = (even + odd, even - odd);
                }
    }

    /// <summary>Each band's steps are as coarse as its own sound hides; what nobody hears is left out.</summary>
    void Quantize(int louder)
    {
        // Noise up to this mean power is accepted in any band, so a band that is no stronger is
        // dropped whole.
        const float Unheard = 24;
        int before = 0;
        for (int band = 0; band < Bands; band++)
        {
            Span<float> part = tones.AsSpan(Edges[band], Edges[band + 1] - Edges[band]);
            float power = 0, most = 0;
            foreach (float tone in part)
            {
                power += tone * tone;
                most = MathF.Max(most, MathF.Abs(tone));
            }

            power /= part.Length;
            // The share of a band's power that may become noise: 0.8 % below about 3 kHz, 2 % up
            // to about 10 kHz, 6 % above.
            float distance = band < 20 ? 0.008f : band < 32 ? 0.02f : 0.06f, noise = MathF.Max(power * distance, Unheard);
            // Bands from 43 on begin at tone 768, which is 18 kHz, and are left out.
            if (power <= noise || band > 42) { books[band] = 0; continue; }
            // The steps grow with loudness, which makes noise out of them as 4/27 * step^1.5 * sqrt(loudness).
            float step = MathF.Pow(6.75f * noise / MathF.Sqrt(MathF.Sqrt(power)), 2f / 3);
            // Four units double the step, and 100 stands for a step of 1. A power of 10,000 in a
            // low band allows noise of 80, so the step is 54^(2/3) = 14.3 and the unit 115.
            steps[band] = Math.Clamp(100 + louder + (int)MathF.Floor(4 * MathF.Log2(step)), 60, 255);
            // Write codes a difference plus 60 as a table index, so the unit is pulled to within
            // 60 of the last band that got one.
            if (before > 0) steps[band] = Math.Clamp(steps[band], before - 60, before + 60);
            while (Size(most, Scale(steps[band])) > Loudest) steps[band]++;
            before = steps[band];
            float scale = Scale(before);
            int largest = 0;
            for (int i = 0; i < part.Length; i++)
            {
                int size = Size(MathF.Abs(part[i]), scale);
                largest = Math.Max(largest, size);
                numbers[Edges[band] + i] = part[i] < 0 ? -size : size;
            }

            // Book 7 reaches sizes up to 7, book 11 any size with the help of WriteMore, and book
            // 0 stores nothing.
            books[band] = largest == 0 ? 0 : largest < 8 ? 7 : 11;
        }

        // This is the step to the power of -3/4, ready to be multiplied in Size.
        static float Scale(int step) => MathF.Pow(2, (100 - step) * 3 / 16f);
        // Loud tones get coarser steps through the power of 3/4. At unit 115 a tone of 100 gives
        // 31.6 * 0.142 + 0.405 = 4.9, so 4.
        static int Size(float tone, float scale) => (int)(MathF.Sqrt(tone * MathF.Sqrt(tone)) * scale + 0.4054f);
    }

    void Write()
    {
        // Empty bands at the end are not mentioned at all; the first band with numbers lends its
        // step as the starting value, so its own difference is 0.
        int count = Bands, first = 0;
        while (count > 0 && books[count - 1] == 0) count--;
        while (first < count && books[first] == 0) first++;
        int loudness = count > 0 ? steps[first] : 100;
        bits.Clear();
        bits.Put(0, 7);
        bits.Put((uint)loudness, 8);
        // Zeros choose one long block with the sine window, which must match the window of the
        // constructor.
        bits.Put(0, 4);
        bits.Put((uint)count, 6);
        bits.Put(0, 1);
        for (int band = 0; band < count;)
        {
            // Neighbours with the same book share one entry. A run of 40 is written as 31 and 9,
            // and one of 31 as 31 and 0, because 31 says that more follows.
            int end = band + 1;
            while (end < count && books[end] == books[band]) end++;
            bits.Put((uint)books[band], 4);
            int run = end - band;
            for (; run >= 31; run -= 31) bits.Put(31, 5);
            bits.Put((uint)run, 5);
            band = end;
        }

        for (int band = 0, before = loudness; band < count; band++)
        {
            if (books[band] == 0) continue;
            // Differences skip bands with book 0, as a player does; 60 is no change.
            int change = steps[band] - before + 60;
            bits.Put((uint)SoundCodes.StepWords[change], SoundCodes.StepLengths[change]);
            before = steps[band];
        }

        // No pulses, no noise shaping and no gain control follow.
        bits.Put(0, 3);
        for (int band = 0; band < count; band++)
            if (books[band] != 0) for (int i = Edges[band]; i < Edges[band + 1]; i += 2) WritePair(numbers[i], numbers[i + 1], books[band] == 7);
        bits.Put(7, 3);
    }

    void WritePair(int first, int second, bool isSmall)
    {
        int a = Math.Abs(first), b = Math.Abs(second);
        // The sizes form one index: 3 and -2 give 26 in the small book. In the large book 16
        // stands for 16 or more: 20 and 5 give 277.
        int word = isSmall ? 8 * a + b : 17 * Math.Min(a, 16) + Math.Min(b, 16);
        if (isSmall) bits.Put((uint)SoundCodes.SmallWords[word], SoundCodes.SmallLengths[word]);
        else bits.Put((uint)SoundCodes.LargeWords[word], SoundCodes.LargeLengths[word]);
        // A zero has no sign bit. Both signs come before the rest of a large size.
        if (a != 0) bits.Put(first < 0 ? 1u : 0, 1);
        if (b != 0) bits.Put(second < 0 ? 1u : 0, 1);
        if (isSmall) return;
        if (a >= 16) WriteMore(a);
        if (b >= 16) WriteMore(b);
    }

    void WriteMore(int size)
    {
        // Needs a size of at least 16. Ones ended by a zero tell how many bits follow, then the
        // size without its highest bit: 100 gives 110 and then 36 in 6 bits.
        int length = BitOperations.Log2((uint)size);
        bits.Put((1u << length - 3) - 2, length - 3);
        bits.Put((uint)size & (1u << length) - 1, length);
    }
}
