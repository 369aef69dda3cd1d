/*
 * Keeps a button for each column title and brings it up to date whenever the table arranges its
 * rows. A press goes to Table.Turn, which sorts and, through Arrange, calls Show here again, so
 * the arrow follows the new order. Buttons are made once and reused, and only hidden when columns
 * become fewer.
 */
namespace Engine.Ui;

/// <summary>The titles of a table's columns; the one by which it is sorted has an arrow.</summary>
sealed class TableHeader : Component
{
    readonly List<Title> titles = [];

    public void Show(Table table)
    {
        while (titles.Count < table.Columns.Count)
        {
            // A copy for each turn of the loop: the lambda would otherwise read titles.Count at
            // the press, when it has grown.
            int column = titles.Count;
            titles.Add(new Title(() => table.Turn(column)));
            Object.Add(titles[^1].Button);
        }

        for (int i = 0; i < titles.Count; i++)
        {
            titles[i].Button.SetActive(i < table.Columns.Count);
            // With 5 titles and now 3 columns, titles 3 and 4 stay hidden; going on would read
            // past the end of Columns.
            if (i >= table.Columns.Count) continue;
            titles[i].Button.Get<Button>()!.IsInteractable = table.CanSort;
            TableRow.Place(titles[i].Button, table.Columns, i, gap: 0);
            // While SortedBy is -1 it equals no index, so no title has an arrow.
            titles[i].Show(table.Columns[i], i != table.SortedBy ? null : table.IsDescending ? "chevron-down" : "chevron-up");
        }
    }

    sealed class Title
    {
        readonly Label text;
        readonly Image before, after;
        readonly HorizontalLayout row;

        public Title(Action pressed)
        {
            SceneObject contents = Make.Row(4, new Padding(8, 0, 8, 0),
                Arrow().Out(out before),
                Make.Name("", Theme.Compact with { Weight = 700, Color = Theme.Text2 }).Out(out text),
                Arrow().Out(out after)).Out(out row).Fill();
            Button = Make.Pressable(ButtonLook.Quiet with { Radius = Theme.InnerRadius, HasRingInside = true }).Out(out Button button)
                .Holding(contents);
            row.FillsAcross = false;
            button.Clicked.Add(pressed);
        }

        public SceneObject Button { get; }

        /// <summary>The arrow stands on the side where the text has room, so that the text stays over its cells.</summary>
        public void Show(TableColumn column, string? arrow)
        {
            (text.Text, row.Align) = (column.Title, column.Align);
            Image shown = column.Align == TextAlign.Right ? before : after;
            // Both are set each time, or a reused title whose alignment changed would keep its old
            // arrow.
            before.Object.SetActive(arrow != null && shown == before);
            after.Object.SetActive(arrow != null && shown == after);
            if (arrow != null) shown.Sprite = Sprite.Icon(arrow);
        }

        static SceneObject Arrow() => Make.Icon("chevron-down", Theme.Text2).Sized(16, 16);
    }
}
