/*
 * Exercises single toolkit pieces on a bare canvas: a recycling grid, a highlight, aspect ratios,
 * safe areas, a click reporter and the merging of text sizes. Components that are built from
 * elements go through Mount, which plays the part of their parent; the others are added to the
 * canvas directly. Layout happens in frames, so a test steps the world after a change and before
 * it reads a rectangle. The expected numbers follow from the sizes given in each test.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using Xunit;
using static Engine.Ui.Make;

namespace Orvane.Tests;

public sealed class ToolkitTests : StoreFixture
{
    readonly SceneObject canvas = new("canvas", new Canvas());

    public ToolkitTests()
    {
        Content.Register(world);
        world.Scenes.Permanent.Add(canvas);
    }

    sealed class Cell : Component, IRecycle
    {
        /// <summary>
        /// Minus one marks a cell that no setup has reached yet, so it cannot be mistaken for item
        /// 0.
        /// </summary>
        public int Shown = -1;
        public SceneObject GetSceneObject() => Object;
        public UiRect GetUiRect() => Object.Get<UiRect>()!;
    }

    /// <summary>
    /// The order matters to the component: the mount completes, the props arrive, then the first
    /// update. The last step gives layout a frame before the caller measures anything.
    /// </summary>
    T Mount<T>(Element element, SceneObject parent) where T : Component, IComponent
    {
        Task<IComponent?> mounting = element.Mount(parent);
        Assert.True(world.Frames.StepUntil(() => mounting.IsCompleted, 5));
        var component = (T)mounting.Result!;
        component.DidMountFromParent(element.GetProps());
        component.UpdateFromParent(element, 1);
        world.Frames.Step();
        return component;
    }

    [Fact]
    public void A_long_grid_lives_on_few_cells_and_binds_only_what_comes_into_view()
    {
        int bound = 0;
        string[] plays = [.. Enumerable.Range(0, 500).Select(i => i.ToString())];
        // At 900 wide, four columns of 200 with gaps of 10 take 830; a fifth would need 1040.
        SceneObject area = Box().At(0, 0, 900, 500);
        canvas.Add(area);
        RecyclingVerticalGridView grid = Mount<RecyclingVerticalGridView>(RecyclingVerticalGridView.Element
            .ChildTemplate(new Template("Cell", () => Plate(Color.White).With(new Cell()))).OrderedList(plays)
            .OnChildSetup((cell, index) => { ((Cell)cell).Shown = index; bound++; })
            .CellSize(new Vector2(200, 240)).Spacing(new Vector2(10, 10)).MinNumberOfColumns(3).MaxNumberOfColumns(10), area);
        ScrollView scroll = grid.Object.GetBelow<ScrollView>()!;
        // The area hangs from the top of the screen and covers 220 to 720, counted upwards. A cell
        // that shows even partly is included, and the numbers are sorted because recycled cells
        // stand in no useful order.
        int[] Seen() => [.. grid.Object.GetAllBelow<Cell>().Where(cell => cell.GetUiRect().Area is { } place && place.Top > 220 && place.Y < 720).Select(cell => cell.Shown).Order()];

        Assert.Equal(Enumerable.Range(0, 8), Seen());
        Assert.InRange(grid.Object.GetAllBelow<Cell>(alsoInactive: true).Count(), 12, 24);
        // 500 plays in four columns make 125 rows of 240 plus 10, and the last row has no gap
        // after it: 31240.
        Assert.Equal(125 * 250 - 10, scroll.Content!.Height);

        bound = 0;
        scroll.Offset = new Vector2(0, 260);
        // At 260 the first row, which ends at 240, is gone and rows two to four are in view. Only
        // the four cells of the fourth row are bound now, so the third had been bound before it
        // came into view.
        Assert.Equal(4, bound);
        Assert.Equal(Enumerable.Range(4, 12), Seen());
        scroll.Offset = default;
        Assert.Equal(Enumerable.Range(0, 8), Seen());

        grid.ScrollToItemPosition("250");
        Assert.Contains(250, Seen());
        // Position zero is the far end of the content, where the last play, number 499, must show.
        scroll.Position = Vector2.Zero;
        Assert.Equal(499, Seen()[^1]);

        // More columns need more cells, although the height is the same.
        area.Get<UiRect>()!.Width = 1280;
        world.Frames.Step();
        scroll.Offset = default;
        // At 1280 wide six columns fit, taking 1250, so two rows now show twelve plays instead of
        // eight.
        Assert.Equal(Enumerable.Range(0, 12), Seen());
    }

    [Fact]
    public void A_highlight_waits_for_its_picture_and_follows_it()
    {
        SceneObject target = Plate(Color.White, 12).At(300, 100, 80, 40);
        Image? found = null;
        // The finder reads the variable each time it is called, so setting found later is enough
        // for the highlight to discover its target.
        HighlightImageComponent highlight = Mount<HighlightImageComponent>(HighlightImageComponent.Element.ImageFinder(() => found), canvas);
        Assert.Equal(0, highlight.Object.Get<RoundedImage>()!.Color.A);

        canvas.Add(target);
        found = target.Get<Image>();
        for (int i = 0; i < 20; i++) world.Frames.Step();
        Assert.Equal(target.Get<UiRect>()!.Area, highlight.Object.Get<UiRect>()!.Area);
        Assert.Equal(new Corners(12, 12, 12, 12), highlight.Object.Get<RoundedImage>()!.Corners);
        // The upper bound leaves the highlight partly transparent, so the picture under it can
        // still be seen.
        Assert.InRange(highlight.Object.Get<RoundedImage>()!.Color.A, 0.01f, 0.65f);

        target.Get<UiRect>()!.Size = new Vector2(120, 60);
        world.Frames.Step();
        Assert.Equal(target.Get<UiRect>()!.Area, highlight.Object.Get<UiRect>()!.Area);
    }

    [Theory]
    [InlineData(AspectMode.FitInParent, 200f, 100f)]
    [InlineData(AspectMode.CoverParent, 300f, 150f)]
    [InlineData(AspectMode.WidthSetsHeight, null, 30f)]
    [InlineData(AspectMode.HeightSetsWidth, 80f, null)]
    public void A_picture_asks_for_room_in_its_own_shape(AspectMode mode, float? width, float? height)
    {
        SceneObject picture = Box().At(0, 0, 60, 40).With(new AspectRatioLayoutElement { AspectMode = mode, AspectRatio = 2, UpdatePreferred = true });
        // The parent is 300 by 100, the picture 60 by 40 and the ratio 2. Fitting is limited by
        // the height, giving 200 by 100, and covering by the width, giving 300 by 150. The other
        // modes start from the picture itself: 60 / 2 = 30 high, or 40 * 2 = 80 wide.
        canvas.Add(Box(picture).At(0, 0, 300, 100));
        world.Frames.Step();
        LayoutElement asked = picture.Get<LayoutElement>()!;
        Assert.Equal((width, height, null), (asked.PreferredWidth, asked.PreferredHeight, asked.MinWidth));
    }

    [Theory]
    [InlineData(SafeSpaceHelper.MOVE_TYPE.RESIZE, 40, 0)]
    [InlineData(SafeSpaceHelper.MOVE_TYPE.TRANSLATE, 40, 40)]
    [InlineData(SafeSpaceHelper.MOVE_TYPE.EXPAND, 0, 40)]
    [InlineData(SafeSpaceHelper.MOVE_TYPE.NONE, 0, 0)]
    public void A_panel_keeps_out_of_a_notch_and_comes_back(SafeSpaceHelper.MOVE_TYPE type, float left, float right)
    {
        SceneObject panel = Box().At(0, 0, 300, 200).With(new SafeSpaceHelper { HorizontalMoveType = type });
        canvas.Add(panel);
        world.Frames.Step();
        Rect home = panel.Get<UiRect>()!.Area;

        // A notch of 40 on the left. Resizing moves only the left edge, translating moves both,
        // and expanding moves only the right.
        world.Screen.SetSafeArea(new Rect(40, 0, world.Screen.Size.X - 40, world.Screen.Size.Y));
        world.Frames.Step();
        Rect moved = panel.Get<UiRect>()!.Area;
        Assert.Equal((home.X + left, home.Right + right, home.Height), (moved.X, moved.Right, moved.Height));

        world.Screen.SetSafeArea(null);
        world.Frames.Step();
        // Equality with the first rectangle shows that the shift was taken back and did not add
        // up.
        Assert.Equal(home, panel.Get<UiRect>()!.Area);
    }

    [Fact]
    public void A_developer_reads_what_lies_under_a_click()
    {
        var lines = new List<string>();
        world.Log.Written += entry => lines.Add(entry.Text);
        canvas.Add(new UIClickDepthReporter());
        canvas.Add(Plate(Color.White).Named("below").At(0, 0, 80, 40), Plate(Color.White).Named("above").At(0, 0, 80, 40));
        world.Frames.Step();
        // Pointer positions count from the bottom, so this is ten pixels below the top edge, where
        // both plates lie.
        world.Input.Post(new InputEvent(InputKind.PointerDown) { Position = new Vector2(10, world.Screen.Size.Y - 10) });
        world.Frames.Step();
        // The first piece is the headline; the hits follow from the topmost down, and the plate
        // added last lies on top.
        string[] told = lines.Single(line => line.StartsWith("Click at: ")).Split("\n\t");
        Assert.StartsWith("above > ", told[1]);
        Assert.StartsWith("below > ", told[2]);
    }

    /// <summary>
    /// 20 and 18 lie close together, as do 12 and 11. The smaller of each pair is kept, and the
    /// result is in rising order.
    /// </summary>
    [Fact]
    public void Text_sizes_that_nearly_agree_become_one() => Assert.Equal([11, 18], ResizeTextController.Keep([20, 18, 12, 11]));
}
