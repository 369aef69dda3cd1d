/*
 * Shows the controls that take data: tables, tabs, a long list and web pictures. Open builds the
 * page first and keeps hold of the tables and the list, then fills them through Show and only
 * after that sorts one table and scrolls the list. The pictures ask for their addresses through
 * the page's own web client, Album, so the page looks the same without a network.
 */
using Engine;
using Engine.Ui;
using Orvane;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>Tables, long lists, tabs and pictures from the web.</summary>
sealed class Controls3 : Page
{
    /// <summary>
    /// The three number columns have markup, as their texts come from ParseStat. The name column
    /// doesn't set it, and the last shooter's name has tags in it to try that case.
    /// </summary>
    static readonly TableColumn[] Columns =
    [
        new("Player", 3), new("3P%", 1.25f, TextAlign.Right) { HasMarkup = true }, new("Made", 1, TextAlign.Right) { HasMarkup = true },
        new("Tried", 1, TextAlign.Right) { HasMarkup = true },
    ];

    /// <summary>
    /// Already in falling order of the second column. The rows include a very long name and an
    /// empty value, to show how the cells cope.
    /// </summary>
    static readonly string[][] Shooters =
    [
        ["Kwame Oduvale", "43.8", "2.9", "6.6"], ["Theo Brandholt", "41.2", "2.1", "5.1"], ["Bartholomew Ostrander-Ravensworth", "39.5", "1.7", "4.3"],
        ["Milo Ashgrove", "37.0", "", "3.8"], ["Idris Fontaine", "35.9", "1.4", "3.9"], ["Jonah Vexley", "34.4", "1.1", "3.2"], ["<b>Sol</b> Marchetti", "33.3", "0.9", "2.7"],
    ];

    public override IEnumerable<string> Names => ["controls-3"];
    public override bool HasField => false;
    public override IWebClient Web => new Album();

    public override void Open(World world, string name)
    {
        // Made ahead of the page because each is used twice: as what a tab opens, and as a child
        // of the page. They get the same position, since they take turns there.
        SceneObject teams = Column(12, default, Card("Tables"), Card("Of both teams")), notes = Column(12, default, Card("What the coach wrote"));
        world.Scenes.Active.Add(new SceneObject("Page", new Canvas()).Holding(
            Plate(Theme.Ink0).Fill(),
            Text("Tables, lists, tabs and pictures", Theme.Heading).At(40, 20, 600, 28),
            Note("Table, sorted by a press on a title", 40, 64),
            Panel().At(40, 90, 590, 320).Holding(Text("Best three-point shooters", Theme.Section).At(24, 20, 400, 26), Table().Out(out Table whole).Fill(new Padding(8, 56, 8, 0))),
            Note("The same with less room", 650, 64),
            Panel().At(650, 90, 590, 200).Holding(Table().Out(out Table small).Fill(8)),
            Note("Tabs and their pages", 650, 310),
            Choice("Teams", "Notes").Opens(teams, notes).At(650, 334, 300, 48), teams.At(650, 394, 300, 110), notes.At(650, 394, 300, 50),
            Note("Picture from the web: there, missing", 970, 310),
            Face("there").At(970, 334, 80, 80), Face("gone").At(1062, 334, 80, 80),
            Note("A long list, its rows as high as their texts", 40, 430),
            Panel().At(40, 456, 590, 244).Holding(LongList(Comment, Fill, usualHeight: 70).Out(out LongList comments).Fill(8))));
        // Leaves the name as it is and passes the other cells through ParseStat. Both tables get
        // the same rows, so they differ only in their room and in the sorting below.
        foreach (Table table in new[] { whole, small }) table.Show(Columns, Shooters.Select(row => (string[])[row[0], .. row.Skip(1).Select(Texts.ParseStat)]));
        // Rising order, the opposite of how the rows are written, so the sorting can be seen next
        // to the other table.
        small.Sort(1, isDescending: false);
        comments.Show(400);
        comments.ScrollTo(150);
    }

    /// <summary>
    /// Builds an empty row. Fill finds the two labels by their position, so their order here must
    /// match.
    /// </summary>
    static SceneObject Comment() => Column(4, new Padding(16, 10, 40, 10), Text("", Theme.Caption, Theme.Text2), Text("", Theme.Body with { Size = 16, LineHeight = 22 }));

    static void Fill(SceneObject row, int index)
    {
        row.Children[0].Get<Label>()!.Text = $"Comment {index + 1}";
        // The number of sentences goes 1, 4, 3, 2 and then repeats: index 1 gives 7 % 4 = 3, plus
        // 1 is 4. Neighbouring rows thus differ in height, and the text depends on the index
        // alone.
        row.Children[1].Get<Label>()!.Text = string.Join(' ', Enumerable.Repeat("Cut hard to the break side, then look back.", 1 + index * 7 % 4));
    }

    static SceneObject Card(string text) => Plate(Theme.Ink2, Theme.ControlRadius).Sized(height: 48).Holding(Text(text, Theme.Control).Fill(new Padding(16, 0, 16, 0)));

    /// <summary>
    /// The name becomes the path that Album looks at. Corners of 40 on a face of 80 make it a
    /// circle.
    /// </summary>
    static SceneObject Face(string name) =>
        WebPicture.Build(Icon("player", Theme.Text2).Pin(Side.Center, 0, 0, 36, 36), corners: 40).Set<WebPicture>(face => face.Address = $"https://pictures.example/{name}.png");

    static SceneObject Note(string text, float x, float y) => Text(text, Theme.Caption, Theme.Text2).At(x, y, 590, 18);

    /// <summary>Has one picture.</summary>
    sealed class Album : IWebClient
    {
        /// <summary>
        /// Looks only at the path. Anything but the one known picture gets a 404 with an empty
        /// body, which is how the missing picture comes about. Both answers are finished tasks, so
        /// nothing is waited for.
        /// </summary>
        public Task<WebAnswer> Send(WebRequest request, CancellationToken cancellation = default) => request.Address.AbsolutePath switch
        {
            "/there.png" => Task.FromResult(new WebAnswer(200, "OK", DiskFiles.Shipped.Read("startup/women.png")!)),
            _ => Task.FromResult(new WebAnswer(404, "Not Found", [])),
        };
    }
}
