/*
 * Shows 500 named plays in a recycling grid, as tiles or as a list, and keeps it scrolling. Open
 * adds a PlayGrid to the area below the title. PlayGrid renders the grid view, which gets its
 * cells from GridCell.Build and has them filled through Show with the index of a play. OnFrame
 * then moves the scroll view on each frame, so cells are filled again and again.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using Orvane;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>A playlist of 500 plays that scrolls by itself, with cells for what is seen only.</summary>
sealed class GridPage : Page
{
    public override IEnumerable<string> Names => ["grid", "grid/list"];
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        Orvane.Content.Register(world);
        SceneObject area = Box().Named("Area").Fill(new Padding(20, 90, 20, 0));
        world.Scenes.Active.Add(new SceneObject("Page", new Canvas()).Holding(
            Plate(Theme.Ink0).Fill(), Text("500 plays", Theme.Title).At(20, 28, 400, 34), area));
        // "grid/list" gives the list, "grid" the tiles.
        area.Add(new PlayGrid { IsList = name.EndsWith("list", StringComparison.Ordinal) });
    }
}

[AutoGenerateComponentMethods]
sealed partial class PlayGrid : OrvaneComponent<PlayGrid.Props>
{
    public struct Props;

    /// <summary>
    /// The remainder picks the words: play 1 takes the second entry, play 5 the first, as 5 % 5 is
    /// 0.
    /// </summary>
    static readonly string[] Plays = [.. Enumerable.Range(1, 500).Select(number => $"{Words[number % Words.Length]} {number}")];
    /// <summary>
    /// A property, not a field: Plays is initialised above it, and a field further down would still
    /// be null then.
    /// </summary>
    static string[] Words => ["Horizontal Stack", "Vertical Stack, Cut to the Break Side", "Zone", "Flow", "Endzone Iso"];

    ScrollView? scroll;

    public bool IsList { get; init; }

    protected override IReadOnlyList<Element> Render() =>
    [
        RecyclingVerticalGridView.Element.ChildTemplate(new Template("Cell", GridCell.Build)).OrderedList(Plays)
            .OnChildSetup((cell, index) => ((GridCell)cell).Show(Plays[index], index))
            .CellSize(IsList ? new Vector2(1200, 60) : new Vector2(200, 240)).Spacing(new Vector2(16, 12))
            .MinNumberOfColumns(IsList ? 1 : 3).MaxNumberOfColumns(IsList ? 1 : 10),
    ];

    /// <summary>
    /// The cosine takes the offset from 0 to 4000 and back in 4π, about 12.6 seconds: at 0 s it is
    /// 0, at about 6.3 s it is 4000.
    /// </summary>
    protected override void OnFrame()
    {
        scroll ??= Object.GetBelow<ScrollView>();
        // Waits until there is a scroll view and something to scroll.
        if (scroll == null || scroll.Range.Y == 0) return;
        // There and back, faster than anybody reads.
        scroll.Offset = new Vector2(0, (1 - MathF.Cos((float)World.Clock.Seconds * 0.5f)) / 2 * 4000);
    }
}

sealed class GridCell : Component, IRecycle
{
    static readonly Color[] Greens = [Color.FromRgb(0x3F7B48), Color.FromRgb(0x45834F)];

    required public Label Name { get; init; }
    required public Graphic Picture { get; init; }

    public SceneObject GetSceneObject() => Object;
    public UiRect GetUiRect() => Object.Get<UiRect>()!;

    public static SceneObject Build()
    {
        SceneObject picture = Plate(Greens[0], Theme.ControlRadius).Out(out RoundedImage plate), name = Text("", Theme.Control).Out(out Label label);
        UiRect place = picture.Get<UiRect>()!;
        (place.AnchorMin, place.OffsetMin, place.OffsetMax) = (new Vector2(0, 0.4f), new Vector2(2, 0), new Vector2(-2, -5));
        label.Style = Theme.Control with { Align = TextAlign.Center, Wraps = true, MaxLines = 2 };
        // The name ends at 0.3 of the height and the picture's anchor begins at 0.4, which keeps
        // them apart.
        name.Get<UiRect>()!.AnchorMax = new Vector2(1, 0.3f);
        return Pressable(ButtonLook.Quiet).With(new GridCell { Name = label, Picture = plate }).Holding(picture, name);
    }

    /// <summary>
    /// A cell comes back with another index, so whatever differs between plays has to be set here,
    /// not in Build.
    /// </summary>
    public void Show(string name, int index)
    {
        Name.Text = name;
        Picture.Color = Greens[index % 2];
    }
}
