namespace Engine.Ui;

/// <summary>
/// Rows of texts under a header that stays while they scroll. A press on a column's title sorts by it, another one turns the order round.
/// </summary>
public sealed class Table : Component
{
    readonly List<IReadOnlyList<string>> rows = [];
    int[] order = [];
    TableColumn[] columns = [];

    /// <summary>The titles, one button for each column.</summary>
    public required SceneObject Header { get; init; }
    public required LongList List { get; init; }

    /// <summary>False where rows have nothing to be compared by: a press on a title does nothing then.</summary>
    public bool CanSort { get; set; } = true;

    /// <summary>Told after the user has sorted.</summary>
    public Signal Sorted { get; } = new();

    public IReadOnlyList<TableColumn> Columns => columns;

    /// <summary>The rows as they are shown, from the top.</summary>
    public IEnumerable<IReadOnlyList<string>> Rows => order.Select(index => rows[index]);

    /// <summary>The column by which the rows are sorted; -1 while they stand as they were given.</summary>
    public int SortedBy { get; private set; } = -1;
    public bool IsDescending { get; private set; }

    /// <summary>Shows other columns and rows.</summary>
    public void Show(IEnumerable<TableColumn> columns, IEnumerable<IReadOnlyList<string>> rows)
    {
        this.columns = [.. columns];
        (SortedBy, IsDescending) = (-1, false);
        Show(rows);
    }

    /// <summary>Shows other rows in the order that the user chose.</summary>
    public void Show(IEnumerable<IReadOnlyList<string>> rows)
    {
        this.rows.Clear();
        this.rows.AddRange(rows);
        Arrange();
    }

    public void Sort(int column, bool isDescending)
    {
        (SortedBy, IsDescending) = (column, isDescending);
        Arrange();
    }

    /// <summary>What a press on a title does: figures come with the highest first, names from A to Z.</summary>
    internal void Turn(int column)
    {
        Sort(column, SortedBy == column ? !IsDescending : new CellOrder(Cells(column)).HasFigures);
        List.Scroll.Offset = default;
        Sorted.Raise();
    }

    internal void Fill(SceneObject row, int place)
    {
        row.Get<TableRow>()!.Show(columns, rows[order[place]]);
        row.Get<RoundedImage>()!.Color = place % 2 == 0 ? Theme.Ink2 : Color.Clear;
    }

    void Arrange()
    {
        order = SortedBy < 0 ? [.. Enumerable.Range(0, rows.Count)] : new CellOrder(Cells(SortedBy)).Sort(IsDescending);
        Header.Get<TableHeader>()!.Show(this);
        List.Show(rows.Count);
    }

    string[] Cells(int column) => [.. rows.Select(row => column < row.Count ? row[column] : "")];
}
