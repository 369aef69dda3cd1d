namespace Kelvo;

/// <summary>Gives a value an identity of its own: a slice that is set to an equal value once more has changed all the same.</summary>
public sealed class Unique<T>(T value)
{
    public T Value { get; set; } = value;
}

public static class Unique
{
    public static Unique<T> Wrap<T>(T value) => new(value);
}
