namespace Engine;

/// <summary>Something that can be destroyed while others still hold it.</summary>
public interface IMortal
{
    bool IsDestroyed { get; }
}

public static class Lifetime
{
    /// <summary>
    /// The thing itself while it lives, null once it is destroyed. References that outlast their object are read through this:
    /// <c>followed.Live()?.Position</c>.
    /// </summary>
    public static T? Live<T>(this T? thing) where T : class, IMortal => thing is { IsDestroyed: false } ? thing : null;
}
