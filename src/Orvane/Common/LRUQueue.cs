using Engine;

namespace Orvane;

/// <summary>A cache that forgets each entry a fixed time after it was added, however often it is read.</summary>
public sealed class LRUQueue<TKey, TValue>(float lifetimeInSeconds) where TKey : notnull where TValue : class
{
    /// <summary>The oldest entries come first, since the clock never goes back.</summary>
    readonly System.Collections.Generic.OrderedDictionary<TKey, (TValue Value, double AddedAt)> entries = [];

    static double Now => World.Current.Clock.Seconds;

    public int Count
    {
        get
        {
            Prune();
            return entries.Count;
        }
    }

    public TValue? this[TKey key]
    {
        get
        {
            Prune();
            return entries.GetValueOrDefault(key).Value;
        }
        set
        {
            Prune();
            entries.Remove(key);
            if (value != null) entries.Add(key, (value, Now));
        }
    }

    void Prune()
    {
        while (entries.Count > 0 && entries.GetAt(0).Value.AddedAt <= Now - lifetimeInSeconds) entries.RemoveAt(0);
    }
}
