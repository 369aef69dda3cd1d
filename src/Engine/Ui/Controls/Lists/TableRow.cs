using System.Numerics;

namespace Engine.Ui;

/// <summary>Cells side by side, each as wide as its column's share.</summary>
sealed class TableRow : Component
{
    const float Inset = 8, Gap = 8;

    readonly List<Label> cells = [];

    public void Show(IReadOnlyList<TableColumn> columns, IReadOnlyList<string> texts)
    {
        while (cells.Count < columns.Count)
        {
            Object.Add(Make.Name("", Theme.Control with { Weight = 400 }).Out(out Label added));
            cells.Add(added);
        }

        for (int i = 0; i < cells.Count; i++) cells[i].Object.SetActive(i < columns.Count);
        for (int i = 0; i < columns.Count; i++)
        {
            (cells[i].Text, cells[i].IsPlain, cells[i].Align) = (i < texts.Count ? texts[i] : "", !columns[i].HasMarkup, columns[i].Align);
            Place(cells[i].Object, columns, i, Gap);
        }
    }

    /// <summary>Gives a column's part of a row to its title or to a cell.</summary>
    public static void Place(SceneObject cell, IReadOnlyList<TableColumn> columns, int column, float gap)
    {
        float whole = columns.Sum(each => each.Share), before = columns.Take(column).Sum(each => each.Share);
        float from = before / whole, to = (before + columns[column].Share) / whole;
        UiRect rect = cell.Get<UiRect>()!;
        (rect.AnchorMin, rect.AnchorMax) = (new Vector2(from, 0), new Vector2(to, 1));
        // The room at the row's ends comes off every column alike, so that titles and cells stand below each other.
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(Inset * (1 - 2 * from) + gap, 0), new Vector2(Inset * (1 - 2 * to) - gap, 0));
    }
}
