using System.Numerics;
using System.Text;
using Engine;

namespace Orvane;

/// <summary>Puts a message for other devices together: numbers with their lowest byte first, texts as their length and UTF-8.</summary>
public sealed class MessageWriter
{
    readonly MemoryStream bytes = new();
    readonly BinaryWriter writer;

    public MessageWriter() => writer = new BinaryWriter(bytes);

    public ReadOnlyMemory<byte> Message => bytes.GetBuffer().AsMemory(0, (int)bytes.Length);

    public void Int(int value) => writer.Write(value);
    public void Long(long value) => writer.Write(value);
    public void Bool(bool value) => writer.Write(value);
    public void Float(float value) => writer.Write(value);

    /// <summary>No text is not the same as an empty one.</summary>
    public void Text(string? value)
    {
        byte[] text = Encoding.UTF8.GetBytes(value ?? "");
        Int(value == null ? -1 : text.Length);
        writer.Write(text);
    }

    public void Point(Vector2 value)
    {
        Float(value.X);
        Float(value.Y);
    }

    public void Place(Vector3 value)
    {
        Point(new Vector2(value.X, value.Y));
        Float(value.Z);
    }

    public void Color(Color value)
    {
        Place(new Vector3(value.R, value.G, value.B));
        Float(value.A);
    }
}
