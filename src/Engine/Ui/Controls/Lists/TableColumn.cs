namespace Engine.Ui;

/// <summary>A column of a <see cref="Table"/>.</summary>
/// <param name="Share">Of the table's width, beside the shares of the other columns.</param>
public sealed record TableColumn(string Title, float Share = 1, TextAlign Align = TextAlign.Left)
{
    /// <summary>Tags in its cells count; never for what people typed.</summary>
    public bool HasMarkup { get; init; }
}
