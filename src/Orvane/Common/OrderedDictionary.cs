using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Orvane;

/// <summary>A dictionary that keeps its pairs in the order in which they were added and reads them by key or by position.</summary>
public sealed class OrderedDictionary<TKey, TValue> : IReadOnlyDictionary<TKey, TValue>
    where TKey : notnull
{
    readonly System.Collections.Generic.OrderedDictionary<TKey, TValue> pairs;

    public OrderedDictionary(IEqualityComparer<TKey>? comparer = null) => pairs = new(comparer);

    public OrderedDictionary(int capacity) => pairs = new(capacity);

    public OrderedDictionary(IEnumerable<KeyValuePair<TKey, TValue>> other, IEqualityComparer<TKey>? comparer = null) =>
        pairs = new(other, comparer);

    public int Count => pairs.Count;

    /// <summary>The keys as they are now; later changes of the dictionary do not show.</summary>
    public List<TKey> Keys => [.. pairs.Keys];

    /// <summary>The values as they are now; later changes of the dictionary do not show.</summary>
    public List<TValue> Values => [.. pairs.Values];

    /// <summary>A value set for a new key is appended; one set for a known key stays at the key's position.</summary>
    public TValue this[TKey key]
    {
        get => pairs.TryGetValue(key, out TValue? value) ? value : throw new ArgumentException($"The given key is not present in the dictionary: {key}");
        set => pairs[key] = value;
    }

    public void Add(TKey key, TValue value) => pairs.Add(key, value);

    public void Insert(int index, TKey key, TValue value) => pairs.Insert(index, key, value);

    /// <summary>The key's position, or -1.</summary>
    public int IndexOf(TKey key) => pairs.IndexOf(key);

    public KeyValuePair<TKey, TValue> GetItem(int index) => pairs.GetAt(Check(index, "was"));

    public void SetItem(int index, TValue value) => pairs.SetAt(Check(index, "is"), value);

    public bool ContainsKey(TKey key) => pairs.ContainsKey(key);

    public bool ContainsValue(TValue value) => pairs.ContainsValue(value);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => pairs.TryGetValue(key, out value);

    public bool Remove(TKey key) => pairs.Remove(key);

    public void RemoveAt(int index) => pairs.RemoveAt(Check(index, "was"));

    public void Clear() => pairs.Clear();

    public void SortKeys(IComparer<TKey>? comparer = null) => Order(pairs.OrderBy(pair => pair.Key, comparer));

    public void SortValues(IComparer<TValue>? comparer = null) => Order(pairs.OrderBy(pair => pair.Value, comparer));

    public System.Collections.Generic.OrderedDictionary<TKey, TValue>.Enumerator GetEnumerator() => pairs.GetEnumerator();

    IEnumerable<TKey> IReadOnlyDictionary<TKey, TValue>.Keys => pairs.Keys;
    IEnumerable<TValue> IReadOnlyDictionary<TKey, TValue>.Values => pairs.Values;
    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => pairs.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => pairs.GetEnumerator();

    void Order(IEnumerable<KeyValuePair<TKey, TValue>> sorted)
    {
        KeyValuePair<TKey, TValue>[] all = [.. sorted];
        pairs.Clear();
        foreach ((TKey key, TValue value) in all) pairs.Add(key, value);
    }

    int Check(int index, string verb) =>
        index >= 0 && index < Count ? index : throw new ArgumentException($"The index {verb} outside the bounds of the dictionary: {index}");
}
