using System.Buffers.Binary;
using System.Numerics;
using System.Text;
using Engine;

namespace Orvane;

/// <summary>
/// Takes a message of another device apart. Nothing in it is believed before it was looked at: a message that is too short, or holds
/// what no sound device would send, fails with an <see cref="InvalidDataException"/>.
/// </summary>
public sealed class MessageReader(ReadOnlyMemory<byte> message)
{
    /// <summary>In bytes.</summary>
    const int LongestText = 2048;

    /// <summary>No field is that large, and no turn that long.</summary>
    const float LargestNumber = 1e6f;

    int at;

    public int Left => message.Length - at;

    public int Int() => BinaryPrimitives.ReadInt32LittleEndian(Take(sizeof(int)));
    public long Long() => BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long)));

    public bool Bool() => Take(1)[0] switch
    {
        0 => false,
        1 => true,
        _ => throw new InvalidDataException("A truth value is neither true nor false."),
    };

    public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float))) is var number && MathF.Abs(number) <= LargestNumber
        ? number : throw new InvalidDataException($"{number} is no place on a field.");

    public string? Text()
    {
        int length = Int();
        if (length == -1) return null;
        return length is >= 0 and <= LongestText
            ? Encoding.UTF8.GetString(Take(length)) : throw new InvalidDataException($"A text cannot have {length} bytes.");
    }

    public Vector2 Point() => new(Float(), Float());
    public Vector3 Place() => new(Float(), Float(), Float());
    public Color Color() => new(Share(), Share(), Share(), Share());

    float Share() => Math.Clamp(Float(), 0, 1);

    ReadOnlySpan<byte> Take(int count)
    {
        if (count > Left) throw new InvalidDataException("The message ends too early.");
        at += count;
        return message.Span.Slice(at - count, count);
    }
}
