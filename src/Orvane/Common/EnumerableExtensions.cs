using Engine;

namespace Orvane;

public static class EnumerableExtensions
{
    /// <summary>The results that are there.</summary>
    public static IEnumerable<TResult> SelectNonNull<T, TResult>(this IEnumerable<T> items, Func<T, TResult?> map) where TResult : class =>
        items.Select(map).OfType<TResult>();

    /// <inheritdoc cref="SelectNonNull{T, TResult}(IEnumerable{T}, Func{T, TResult?})"/>
    public static IEnumerable<TResult> SelectNonNull<T, TResult>(this IEnumerable<T> items, Func<T, TResult?> map) where TResult : struct =>
        items.Select(map).OfType<TResult>();

    /// <summary>Leaves out the items whose mapping fails, after telling of the failure.</summary>
    public static List<TResult> SelectWithCatch<T, TResult>(this IEnumerable<T> items, Func<T, TResult> transform, Action<T, Exception> catchBlock)
    {
        var results = new List<TResult>();
        foreach (T item in items)
        {
            try
            {
                results.Add(transform(item));
            }
            catch (Exception exception)
            {
                catchBlock(item, exception);
            }
        }

        return results;
    }

    /// <summary>Writes a line for each item into the log.</summary>
    public static void LogEach<T>(this IEnumerable<T> items, Func<T, string?>? text = null) =>
        World.Current.Log.Message($"Contents of enumerable '{items}' are:\n"
            + string.Join('\n', items.Select((item, index) => $"{index}: {(text == null ? item?.ToString() : text(item))}")));

    /// <summary>The pairs of all dictionaries in a new one; where a key comes twice, the last one counts.</summary>
    public static Dictionary<TKey, T> Merge<TKey, T>(params ReadOnlySpan<IReadOnlyDictionary<TKey, T>> dictionaries) where TKey : notnull
    {
        var merged = new Dictionary<TKey, T>();
        foreach (IReadOnlyDictionary<TKey, T> each in dictionaries)
            foreach ((TKey key, T value) in each) merged[key] = value;
        return merged;
    }

    public static OrderedDictionary<TKey, T> ToOrderedDict<TKey, T>(this IEnumerable<T> items, Func<T, TKey> keySelector) where TKey : notnull =>
        new(items.Select(item => KeyValuePair.Create(keySelector(item), item)));

    /// <summary>The same keys with other values, in the same order; a key without a new value is left out.</summary>
    public static OrderedDictionary<TKey, TResult> SelectValues<TKey, T, TResult>(this OrderedDictionary<TKey, T> items, Func<TKey, T, TResult?> selector)
        where TKey : notnull
        where TResult : class
    {
        var results = new OrderedDictionary<TKey, TResult>(items.Count);
        foreach ((TKey key, T value) in items)
            if (selector(key, value) is { } result) results[key] = result;
        return results;
    }
}
