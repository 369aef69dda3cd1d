namespace Engine.Ui;

/// <summary>
/// Listeners that run in the order in which they were added, at once. A signal can be handed on, and cleared without losing
/// the listeners that belong to the control's own template.
/// </summary>
public abstract class Listeners<T> where T : Delegate
{
    /// <summary>Never changed but replaced: one that is being run goes on with the listeners that it had.</summary>
    private protected (T Run, bool IsLasting)[] All { get; private set; } = [];

    public bool IsEmpty => All.Length == 0;

    public void Add(T listener) => All = [.. All, (listener, false)];

    /// <summary>Adds a listener that <see cref="Clear"/> leaves alone.</summary>
    public void AddLasting(T listener) => All = [.. All, (listener, true)];

    public void Remove(T listener)
    {
        int place = Array.FindIndex(All, each => each.Run == listener);
        if (place >= 0) All = [.. All[..place], .. All[(place + 1)..]];
    }

    public void Clear() => All = [.. All.Where(each => each.IsLasting)];
}

/// <summary>Tells that something happened.</summary>
public sealed class Signal : Listeners<Action>
{
    public void Raise()
    {
        foreach ((Action run, _) in All) run();
    }
}

/// <summary>Tells a value.</summary>
public sealed class Signal<T> : Listeners<Action<T>>
{
    public void Raise(T value)
    {
        foreach ((Action<T> run, _) in All) run(value);
    }
}
