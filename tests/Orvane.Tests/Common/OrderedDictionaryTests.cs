/*
 * Checks that an ordered dictionary keeps its pairs in order of arrival, sorts them by value or
 * key, and names the missing key or index in its errors.
 */
namespace Orvane.Tests;

public sealed class OrderedDictionaryTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so changes do not carry over.
    /// </summary>
    readonly OrderedDictionary<string, int> numbers = new() { ["a"] = 1, ["b"] = 2, ["c"] = 3 };

    [Fact]
    public void PairsStayInTheOrderInWhichTheyCame()
    {
        // Keys must give a copy: this list still reads a, b, c after the changes below.
        // Overwriting "a" keeps its place, while removing "b" and adding it again moves it to the
        // end.
        List<string> before = numbers.Keys;
        numbers["a"] = 4;
        numbers.Remove("b");
        numbers["b"] = 5;

        Assert.Equal(["a", "b", "c"], before);
        Assert.Equal(["a4", "c3", "b5"], numbers.Select(pair => pair.Key + pair.Value));
        Assert.Equal((2, -1), (numbers.IndexOf("b"), numbers.IndexOf("d")));
    }

    [Fact]
    public void PairsCanBeSorted()
    {
        numbers["a"] = 9;
        numbers.SortValues();
        Assert.Equal(["b", "c", "a"], numbers.Keys);
        numbers.SortKeys(StringComparer.Ordinal);
        Assert.Equal([9, 2, 3], numbers.Values);
    }

    [Fact]
    public void WhatIsNotThereIsNamed()
    {
        Says("The given key is not present in the dictionary: d", () => _ = numbers["d"]);
        Says("The index was outside the bounds of the dictionary: 3", () => numbers.GetItem(3));
        Says("The index was outside the bounds of the dictionary: -1", () => numbers.RemoveAt(-1));
        Says("The index is outside the bounds of the dictionary: 3", () => numbers.SetItem(3, 0));

        static void Says(string text, Action action) => Assert.Equal(text, Assert.Throws<ArgumentException>(action).Message);
    }
}
