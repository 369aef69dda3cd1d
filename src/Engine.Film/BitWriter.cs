using System.Buffers.Binary;
using System.Numerics;

namespace Engine.Film;

/// <summary>Puts numbers behind each other bit by bit, the highest bit first.</summary>
sealed class BitWriter
{
    byte[] bytes = new byte[1 << 16];
    int length, heldBits;
    ulong held;

    public int Bits => length * 8 + heldBits;

    /// <summary>At most 32 bits at once.</summary>
    public void Put(uint value, int bits)
    {
        held = held << bits | value;
        heldBits += bits;
        if (heldBits < 32) return;
        heldBits -= 32;
        if (length + 8 > bytes.Length) Array.Resize(ref bytes, bytes.Length * 2);
        BinaryPrimitives.WriteUInt32BigEndian(bytes.AsSpan(length), (uint)(held >> heldBits));
        length += 4;
    }

    /// <summary>A number from 0 up; small ones take few bits.</summary>
    public void PutUnsigned(int value)
    {
        uint next = (uint)value + 1;
        int bits = 32 - BitOperations.LeadingZeroCount(next);
        Put(next, 2 * bits - 1);
    }

    public void PutSigned(int value) => PutUnsigned(value > 0 ? 2 * value - 1 : -2 * value);

    public void Clear() => (length, heldBits, held) = (0, 0, 0);

    /// <summary>Everything so far, filled up with zeros to whole bytes.</summary>
    public ReadOnlySpan<byte> Finish()
    {
        if (heldBits % 8 != 0) Put(0, 8 - heldBits % 8);
        if (length + 4 > bytes.Length) Array.Resize(ref bytes, bytes.Length * 2);
        while (heldBits > 0) bytes[length++] = (byte)(held >> (heldBits -= 8));
        return bytes.AsSpan(0, length);
    }
}
