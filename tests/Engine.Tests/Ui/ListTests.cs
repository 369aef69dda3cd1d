/*
 * Puts tables, long lists and tabs on the fixture's canvas and uses them as a player would, by
 * mouse, wheel and keys. Each test adds its controls, steps the world's frames so that they are
 * laid out, acts through hand, and then reads rows, labels or pixel areas back. A check of places
 * needs that step, or a wait, after each change. Vertical places count upwards on a canvas 720
 * high, while At counts down from the top.
 */
using Engine.Ui;
using static Engine.Ui.Make;

namespace Engine.Tests.Ui;

public class ListTests : CanvasFixture
{
    /// <summary>
    /// The last column holds markup, so its cells have to be sorted by what is read and not by
    /// their tags.
    /// </summary>
    static readonly TableColumn[] Columns = [new("Player", 2), new("Points", Align: TextAlign.Right), new("Made", Align: TextAlign.Right) { HasMarkup = true }];

    [Fact]
    public void ATableIsSortedByMouseAndByKeysWithWhatIsMissingLast()
    {
        canvas.Add(Table().At(0, 0, 600, 400).Out(out Table table));
        // Cole, Eve and Bo hold numbers that sort otherwise as text, amir starts with a small
        // letter, and N/A and the empty cell stand for what is missing.
        table.Show(Columns, [["Cole", "9.5", "<mono=1>3"], ["amir", "N/A", "<mono=1>12"], ["Bo", "21.0", ""], ["Eve", "9.7", "<mono=1>5"]]);
        world.Frames.Step();

        hand.Click("Points");
        // The first click puts the highest first: 21.0, 9.7, 9.5. As text, 9.7 would come before
        // 21.0.
        Assert.Equal("Bo Eve Cole amir", Names());
        hand.Click("Points");
        // The second click turns the numbers round, yet amir with N/A stays last.
        Assert.Equal("Cole Eve Bo amir", Names());
        hand.Hit(Key.Tab);
        hand.Hit(Key.Enter);
        // Names start from A and ignore case; by character codes amir would come after Eve.
        Assert.Equal("amir Bo Cole Eve", Names());
        hand.Hit(Key.Right);
        hand.Hit(Key.Right);
        hand.Hit(Key.Enter);
        // Two steps to the right reach Made: 12, 5, 3 and then Bo, whose cell is empty.
        Assert.Equal("amir Eve Cole Bo", Names());
        table.Show([["Dee", "1", "20"], ["Cole", "9.5", "30"]]);
        // Rows shown without columns are sorted as well: Made gives 30 before 20, though Dee was
        // handed in first.
        Assert.Equal("Cole Dee", Names());

        string Names() => string.Join(' ', table.Rows.Select(row => row[0]));
    }

    [Fact]
    public void TitlesStandOverTheirCellsAndStayWhileTheRowsScroll()
    {
        canvas.Add(Table().At(0, 0, 600, 200).Out(out Table table));
        table.Show(Columns, Enumerable.Range(0, 100).Select(number => (string[])[$"Player {number}", $"{number}", ""]));
        world.Frames.Step();
        Rect title = hand.Find("Made").Get<UiRect>()!.PixelArea;
        table.List.ScrollTo(50);
        world.Frames.Step();

        SceneObject row = table.List.Scroll.Content!.Object.Children.Single(each => each.IsActive && each.GetBelow<Label>()!.Text == "Player 50");
        // The last label of a row belongs to the last column, whose text ends 8 inside the right
        // edge of its title.
        Assert.Equal(title.Right - 8, row.GetAllBelow<Label>().Last().Object.Get<UiRect>()!.PixelArea.Right, 0.01f);
        Assert.Equal(title, hand.Find("Made").Get<UiRect>()!.PixelArea);
        // Of 100 rows just a handful exist as objects, since those out of sight are not kept as
        // children.
        Assert.InRange(table.List.Scroll.Content.Object.Children.Count, 4, 12);
    }

    [Fact]
    public void TablesInAPageAreAsHighAsTheirRowsAndScrollWithIt()
    {
        SceneObject page = Column(20, default, Table().Out(out Table first), Table().Named("Second").Out(out Table second)).Fitted();
        canvas.Add(Scrolling(page).At(0, 0, 600, 400).Out(out ScrollView scroll));
        first.Show(Columns, Enumerable.Range(0, 9).Select(number => (string[])[$"Player {number}", "", ""]));
        world.Frames.Step();
        second.Show(Columns, [["Cole", "9.5", "3"], ["Amir", "4.0", "1"]]);
        world.Frames.Step();
        world.Frames.Step();

        // Nine rows and their titles, the gap, then two rows and their titles: 440 + 20 + 132 =
        // 592.
        Assert.Equal(44 * 10 + 20 + 44 * 3, scroll.Content!.Height);
        hand.Turn(new(300, 500), -10);
        hand.Wait(1);
        Assert.Equal(0, scroll.Position.Y);
        // At the end of the page the second table's lower edge meets that of the view, 720 - 400 =
        // 320.
        Assert.Equal(320, hand.Find("Second").Get<UiRect>()!.PixelArea.Y, 0.5f);
    }

    [Fact]
    public void RowsOfAnyHeightFollowEachOtherWhateverWasSeenBefore()
    {
        // Heights run 30, 47, 64, 81, 98 and start again, so the usual height of 40 given below is
        // a wrong guess for each of them.
        float[] heights = [.. Enumerable.Range(0, 300).Select(index => 30f + 17 * (index % 5))];
        canvas.Add(LongList(() => Button("", ButtonLook.Quiet), (row, index) =>
        {
            row.Sized(height: heights[index]);
            row.GetBelow<Label>()!.Text = $"row {index}";
        }, usualHeight: 40).At(0, 0, 400, 300).Out(out LongList list));
        list.Show(heights.Length);
        world.Frames.Step();

        list.ScrollTo(200);
        world.Frames.Step();
        for (int i = 0; i < 30; i++)
        {
            (string Name, float Top) before = Seen()[2];
            hand.Turn(new(50, 600), 1);
            hand.Wait(0.5f);
            Rect[] rows = [.. Rows().Select(row => row.Get<UiRect>()!.PixelArea)];
            // Y is the lower edge, so each row has to begin where the one above it ends, without
            // gap or overlap.
            for (int k = 1; k < rows.Length; k++) Assert.Equal(rows[k - 1].Y, rows[k].Top, 0.1f);
            // What was read moves by the wheel's way, though rows above turned out to be higher.
            (string Name, float Top) same = Seen().FirstOrDefault(row => row.Name == before.Name, before with { Top = before.Top - 90 });
            // One notch moves the rows down by 90. A row that has left the view is not found, and
            // the expected place is taken for it.
            Assert.Equal(before.Top - 90, same.Top, 1f);
        }

        // Keys go on where no row has been made yet.
        list.Scroll.Offset = default;
        for (int i = 0; i < 60; i++) hand.Hit(Key.Tab);
        // The first Tab selects row 0, so the sixtieth selects row 59, far below the rows that
        // were there at the start.
        Assert.Equal("row 59", world.Get<Focus>().Selected!.Object.GetBelow<Label>()!.Text);
        hand.Turn(new(50, 600), -50);
        hand.Wait(2);
        // Once the selected row is scrolled far out of sight, nothing is selected any more.
        Assert.Null(world.Get<Focus>().Selected);

        // The order of the children need not be that on the screen, so rows are sorted from top to
        // bottom, without the inactive ones.
        SceneObject[] Rows() => [.. list.Scroll.Content!.Object.Children.Where(row => row.IsActive).OrderByDescending(row => row.Get<UiRect>()!.PixelArea.Top)];
        (string Name, float Top)[] Seen() => [.. Rows().Select(row => (row.GetBelow<Label>()!.Text, row.Get<UiRect>()!.PixelArea.Top))];
    }

    [Fact]
    public void EachTabOpensItsPage()
    {
        SceneObject offense = Text("offense", Theme.Body), defense = Text("defense", Theme.Body);
        canvas.Add(Choice("Offense", "Defense").Opens(offense, defense).At(0, 0, 300, 48), offense, defense);
        world.Frames.Step();
        // The first page is open before anything is clicked.
        Assert.Equal((true, false), (offense.IsActive, defense.IsActive));
        hand.Click("Defense");
        Assert.Equal((false, true), (offense.IsActive, defense.IsActive));
    }
}
