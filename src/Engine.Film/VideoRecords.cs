namespace Engine.Film;

/// <summary>The records that a packed film consists of: two that tell a player what comes, then one for each picture.</summary>
sealed class VideoRecords
{
    byte[] escaped = [];

    public static byte[] Sequence(int width, int height, int columns, int rows)
    {
        const int Block = 16, LargestOfLevel31 = 3600;
        var bits = new BitWriter();
        bits.Put(66, 8);
        bits.Put(0xC0, 8);
        bits.Put(columns * rows <= LargestOfLevel31 ? 31u : 40u, 8);
        foreach (int value in (int[])[0, 0, 2, 1]) bits.PutUnsigned(value);
        bits.Put(0, 1);
        bits.PutUnsigned(columns - 1);
        bits.PutUnsigned(rows - 1);
        bits.Put(3, 2);
        int right = columns * Block - width, below = rows * Block - height;
        bits.Put(right + below > 0 ? 1u : 0, 1);
        if (right + below > 0)
            foreach (int value in (int[])[0, right / 2, 0, below / 2]) bits.PutUnsigned(value);

        // The colours of high-definition television; pictures are shown in the order in which they come.
        bits.Put(0b1_0_0_1_101_0_1, 9);
        bits.Put(0x010101, 24);
        bits.Put(0b0_0_0_0_0_1_1, 7);
        foreach (int value in (int[])[0, 0, 12, 12, 0, 1]) bits.PutUnsigned(value);
        bits.Put(1, 1);
        return new VideoRecords().Escape(bits.Finish(), 0x67).ToArray();
    }

    public static byte[] Pictures()
    {
        var bits = new BitWriter();
        bits.PutUnsigned(0);
        bits.PutUnsigned(0);
        bits.Put(0, 2);
        for (int i = 0; i < 3; i++) bits.PutUnsigned(0);
        bits.Put(0, 3);
        for (int i = 0; i < 3; i++) bits.PutSigned(0);
        bits.Put(0b100_1, 4);
        return new VideoRecords().Escape(bits.Finish(), 0x68).ToArray();
    }

    /// <summary>
    /// Two zero bytes and a small one would look like the start of the next record: a 3 is put between. The result stays valid until the
    /// next call.
    /// </summary>
    public ReadOnlySpan<byte> Escape(ReadOnlySpan<byte> bytes, byte kind)
    {
        if (escaped.Length < bytes.Length * 3 / 2 + 8) escaped = new byte[bytes.Length * 2 + 8];
        escaped[0] = kind;
        int length = 1, zeros = 0;
        foreach (byte next in bytes)
        {
            if (zeros >= 2 && next <= 3)
            {
                escaped[length++] = 3;
                zeros = 0;
            }

            escaped[length++] = next;
            zeros = next == 0 ? zeros + 1 : 0;
        }

        return escaped.AsSpan(0, length);
    }
}
