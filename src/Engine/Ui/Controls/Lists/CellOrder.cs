using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine.Ui;

/// <summary>Sorts the cells of a column as people read them: figures by their size, also with a sign behind them, and what is missing last.</summary>
sealed partial class CellOrder
{
    readonly string[] texts;
    readonly double?[] figures;

    public CellOrder(IEnumerable<string> cells)
    {
        texts = [.. cells.Select(cell => Tag().Replace(cell, "").Trim())];
        figures = [.. texts.Select(FigureOf)];
        HasFigures = 2 * figures.Count(figure => figure != null) > texts.Count(text => !IsMissing(text));
    }

    /// <summary>Most cells begin with a number.</summary>
    public bool HasFigures { get; }

    /// <summary>The places of the cells in their new order. Equal ones stay as they are.</summary>
    public int[] Sort(bool isDescending)
    {
        var places = Enumerable.Range(0, texts.Length).OrderBy(place => HasFigures ? figures[place] == null : IsMissing(texts[place]));
        IComparer<int> comparer = Comparer<int>.Create((a, b) => HasFigures ? Nullable.Compare(figures[a], figures[b])
            : string.Compare(texts[a], texts[b], UserLanguage.Current, CompareOptions.IgnoreCase));
        return [.. isDescending ? places.ThenByDescending(place => place, comparer) : places.ThenBy(place => place, comparer)];
    }

    static bool IsMissing(string text) => text is "N/A" || !text.Any(char.IsLetterOrDigit);

    static double? FigureOf(string text) =>
        Figure().Match(text) is { Success: true } found ? double.Parse(found.Value, CultureInfo.InvariantCulture) : null;

    [GeneratedRegex(@"^[+-]?\d+(\.\d+)?")]
    private static partial Regex Figure();

    [GeneratedRegex("<[^<>]*>")]
    private static partial Regex Tag();
}
