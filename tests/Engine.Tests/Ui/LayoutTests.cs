/*
 * Checks the layout components by their results: columns, lines, grids, aspect ratios, and the
 * absence of allocations. Panel builds a world with one panel hanging from the top left corner,
 * the tests fill it with items and run frames, and Places writes the areas as text to compare.
 * Heights count from the bottom of a window 720 high, so a panel that grows gets a smaller y.
 */
using System.Numerics;
using Engine.Ui;

namespace Engine.Tests.Ui;

public class LayoutTests
{
    /// <summary>Like a text: as long as it is, or as high as the width makes it.</summary>
    sealed class Words(float length) : Component, IMeasured
    {
        /// <summary>
        /// The initial value goes straight to the backing field, so the setter runs only for later
        /// changes. Those need the object to have a UiRect, which is told that the wish changed.
        /// </summary>
        public float Length { get; set { field = value; Object.Get<UiRect>()!.NoteWish(); } } = length;
        public Wish WishWidth() => new(20, Length);
        public Wish WishHeight(float width) => new(10, 10 * MathF.Ceiling(Length / width));
    }

    static SceneObject Item(string name, params ReadOnlySpan<Component> more) => new SceneObject(name, more).With(new UiRect());
    /// <summary>
    /// Skips hidden children, as the layouts do.
    /// </summary>
    static string Places(SceneObject parent) => string.Join(" | ", parent.Children.Where(each => each.IsActive).Select(each => Place(each)));

    /// <summary>
    /// Invariant formatting keeps the decimal point the same on every machine.
    /// </summary>
    static string Place(SceneObject each)
    {
        Rect area = each.Get<UiRect>()!.Area;
        return FormattableString.Invariant($"{each.Name} {area.X:0.#} {area.Y:0.#} {area.Width:0.#}x{area.Height:0.#}");
    }

    static (World, SceneObject) Panel(Vector2 size, params Component[] components)
    {
        var world = new World();
        SceneObject canvas = new("canvas", new Canvas()), panel = new("panel", components);
        // Anchors and pivot share the top left corner, so a new height moves the lower edge and
        // leaves the top in place.
        panel.Add(new UiRect { AnchorMin = new(0, 1), AnchorMax = new(0, 1), Pivot = new(0, 1), OffsetMin = new(0, -size.Y), OffsetMax = new(size.X, 0) });
        world.Scenes.Permanent.Add(canvas.Add(panel));
        return (world, panel);
    }

    [Fact]
    public void AColumnFollowsItsContentAndItsWidth()
    {
        (World world, SceneObject panel) = Panel(new(100, 0), new VerticalLayout { Padding = 5, Spacing = 2 }, new FitToContent());
        SceneObject text = Item("text", new Words(200)), row = Item("row", new HorizontalLayout { Spacing = 10 });
        row.Add(
            Item("icon", new LayoutElement { PreferredWidth = 24, PreferredHeight = 24 }),
            Item("name", new Words(40), new LayoutElement { FlexibleWidth = 1 }));
        panel.Add(text, row);
        world.Frames.Step();
        // Padding leaves a width of 90, where a length of 200 takes 3 lines of 10. The height is 5
        // + 30 + 2 + 24 + 5 = 66, and 720 - 66 = 654. In the row the name gets what is left: 90 -
        // 24 - 10 = 56.
        Assert.Equal("panel 0 654 100x66", Place(panel));
        Assert.Equal("text 5 685 90x30 | row 5 659 90x24", Places(panel));
        Assert.Equal("icon 5 659 24x24 | name 39 659 56x24", Places(row));

        text.Get<Words>()!.Length = 90;
        world.Frames.Step();
        Assert.Equal("panel 0 674 100x46", Place(panel));

        // The hidden row takes its spacing along. A width of 45 remains, so the length of 90 needs
        // 2 lines: 5 + 20 + 5 = 30.
        row.SetActive(false);
        panel.Get<UiRect>()!.Width = 55;
        int changes = 0;
        text.Get<UiRect>()!.SizeChanged += () => changes++;
        world.Frames.Step();
        Assert.Equal("panel 0 690 55x30", Place(panel));
        // A second frame without changes must not raise the event again.
        world.Frames.Step();
        Assert.Equal(1, changes);

        panel.Get<VerticalLayout>()!.Padding = new Padding(20, 0, 0, 0);
        // Lays out at once, without a frame. The width of 35 gives 3 lines.
        panel.Get<UiRect>()!.LayOutNow();
        Assert.Equal("text 20 690 35x30", Places(panel));
    }

    /// <summary>
    /// At 300 the 200 left over go to b, the only flexible one. At 100 the preferred widths fit
    /// exactly, and at 60 both are down to their minimum.
    /// </summary>
    [Theory]
    [InlineData(300, "a 0 0 60x40 | b 60 0 240x40")]
    [InlineData(100, "a 0 0 60x40 | b 60 0 40x40")]
    [InlineData(60, "a 0 0 40x40 | b 40 0 20x40")]
    public void ALineGivesPreferredThenLeftOverOrShrinks(float width, string places)
    {
        (World world, SceneObject panel) = Panel(new(width, 720), new HorizontalLayout());
        panel.Add(
            Item("a", new LayoutElement { MinWidth = 40, PreferredWidth = 60 }),
            Item("b", new LayoutElement { MinWidth = 20, PreferredWidth = 40, FlexibleWidth = 1 }));
        // The padding of 680 at the top leaves a height of 40 for the items.
        panel.Get<HorizontalLayout>()!.Padding = new Padding(0, 680, 0, 0);
        world.Frames.Step();
        Assert.Equal(places, Places(panel));
    }

    [Fact]
    public void AGridBreaksIntoRows()
    {
        var grid = new GridLayout { CellSize = new(100, 50), Spacing = new(10, 5), Align = TextAlign.Center };
        (World world, SceneObject panel) = Panel(new(230, 0), grid, new FitToContent());
        panel.Add(Item("a"), Item("b"), Item("c"));
        world.Frames.Step();
        // Two cells and a gap take 210 of 230, and a third would need 320. Centring leaves 10 at
        // the left, and c keeps to the first column.
        Assert.Equal("a 10 670 100x50 | b 120 670 100x50 | c 10 615 100x50", Places(panel));
        Assert.Equal(105, panel.Get<UiRect>()!.Height);
        panel.Children[0].Destroy();
        world.Frames.Step();
        world.Frames.Step();
        Assert.Equal("b 10 670 100x50 | c 120 670 100x50", Places(panel));
    }

    /// <summary>
    /// The panel is 300 by 100 and the ratio 2: fitting is bound by the height, covering by the
    /// width.
    /// </summary>
    [Theory]
    [InlineData(AspectMode.FitInParent, 200, 100)]
    [InlineData(AspectMode.CoverParent, 300, 150)]
    [InlineData(AspectMode.WidthSetsHeight, 300, 150)]
    [InlineData(AspectMode.HeightSetsWidth, 200, 100)]
    public void AspectRatiosHold(AspectMode mode, float width, float height)
    {
        (World world, SceneObject panel) = Panel(new(300, 100));
        panel.Add(Item("picture", new AspectRatioFitter { Ratio = 2, Mode = mode }));
        world.Frames.Step();
        Assert.Equal(new Vector2(width, height), panel.Children[0].Get<UiRect>()!.Size);
    }

    [Fact]
    public void NothingIsAllocatedWhileNothingChangesOrAThingMoves()
    {
        (World world, SceneObject panel) = Panel(new(600, 600), new VerticalLayout());
        for (int i = 0; i < 50; i++) panel.Add(Item("item", new Words(30)));
        SceneObject knob = Item("knob");
        // The knob is a sibling of the panel, so moving it gives the column no reason to lay out
        // its 50 items again.
        panel.Parent!.Add(knob);
        // The first frames may allocate while things are set up, so counting starts after them.
        for (int i = 0; i < 5; i++) world.Frames.Step();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++)
        {
            knob.Get<UiRect>()!.AnchoredPosition += Vector2.UnitX;
            world.Frames.Step();
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
