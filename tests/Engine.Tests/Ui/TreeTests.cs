/*
 * Checks the arithmetic of UiRect, which parts of a window are painted again after a change, and
 * in what order canvases are painted. Boxes carry a Plate that notes its name and area in a
 * Sketch. Painted runs one pass over the window and returns these notes. It also clears the
 * damage, so what is found after the next step comes from the changes made since then.
 */
using System.Numerics;
using Engine.Ui;

namespace Engine.Tests.Ui;

public class TreeTests
{
    sealed class Plate(string name) : Graphic
    {
        /// <summary>
        /// Works with no painter but Sketch; the cast fails for any other.
        /// </summary>
        public override void Paint(IPainter painter, Rect area) =>
            ((Sketch)painter).Notes.Add($"{name} {area.X:0.#} {area.Y:0.#} {area.Width:0.#} {area.Height:0.#}");
    }

    /// <summary>
    /// With both anchors in the parent's lower left corner the offsets are plain coordinates there,
    /// so a box at 400 of width 50 ends at 450.
    /// </summary>
    static SceneObject Box(string name, float x, float y, float width, float height) => new(name,
        new UiRect { AnchorMax = Vector2.Zero, OffsetMin = new(x, y), OffsetMax = new(x + width, y + height) }, new Plate(name));

    /// <summary>
    /// Without an area the whole window is painted; with one, only the graphics that touch it leave
    /// a note.
    /// </summary>
    static List<string> Painted(World world, Rect? area = null)
    {
        Surface window = world.Get<CanvasSet>().Window;
        var sketch = new Sketch();
        window.Paint(sketch, area ?? new Rect(0, 0, window.Size.X, window.Size.Y));
        window.Damage.Clear();
        return sketch.Notes;
    }

    [Fact]
    public void FiveValuesReadBackExactlyAndSizeFollows()
    {
        var parent = new SceneObject("parent", new UiRect { AnchorMax = Vector2.Zero, OffsetMax = new(400, 200) });
        var rect = new UiRect();
        parent.Add(new SceneObject("child", rect));
        // The greater values are set before the smaller ones, so that a setter which adjusts
        // another value would be noticed.
        Vector2 pivot = new(0.5f, 0), max = new(0.8f, 1), min = new(0.1f, 0.3f), offsetMax = new(-3.3f, 7), offsetMin = new(0.7f, 0.1f);
        (rect.Pivot, rect.AnchorMax, rect.AnchorMin, rect.OffsetMax, rect.OffsetMin) = (pivot, max, min, offsetMax, offsetMin);
        Assert.Equal((pivot, max, min, offsetMax, offsetMin), (rect.Pivot, rect.AnchorMax, rect.AnchorMin, rect.OffsetMax, rect.OffsetMin));
        // The anchors span 0.7 of the parent, and the offsets add -3.3 - 0.7 = -4 to the width and
        // 7 - 0.1 = 6.9 to the height: 276 by 146.9.
        Assert.Equal(new Vector2(400 * 0.7f - 4, 200 * 0.7f + 6.9f), rect.Size, (a, b) => Vector2.Distance(a, b) < 1e-3f);

        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(1, 0), new(1, 0), new(0.5f, 0));
        (rect.OffsetMin, rect.OffsetMax) = (new(-325, 120), new(-325, 120));
        // Equal offsets make a rect without size at 400 - 325 = 75. It grows around its pivot,
        // half of the width to each side, so its left edge comes to 25.
        rect.Size = new(100, 40);
        Assert.Equal(new Rect(25, 120, 100, 40), rect.Area);
        // The first is measured from the anchor, the second from the middle of the parent: 75 -
        // 200 = -125 and 120 - 100 = 20.
        Assert.Equal((new Vector2(-325, 120), new Vector2(-125, 20)), (rect.AnchoredPosition, rect.LocalPosition));
        rect.AnchoredPosition = new(0, 120);
        Assert.Equal(new Rect(350, 120, 100, 40), rect.Area);
    }

    [Fact]
    public void OnlyWhatChangedIsPaintedAgain()
    {
        using var world = new World();
        SceneObject canvas = new("canvas", new Canvas()), a = Box("a", 0, 0, 50, 50), b = Box("b", 400, 400, 50, 50), c = Box("c", 420, 420, 50, 50);
        world.Scenes.Permanent.Add(canvas.Add(a, b, c));
        world.Frames.Step();
        Damage damage = world.Get<CanvasSet>().Window.Damage;
        Assert.Equal(["a 0 0 50 50", "b 400 400 50 50", "c 420 420 50 50"], Painted(world));

        world.Frames.Step();
        Assert.True(damage.IsEmpty);

        a.Get<UiRect>()!.AnchoredPosition += new Vector2(10, 0);
        world.Frames.Step();
        // Old and new place are joined: 0 to 50 and 10 to 60 make one area 60 wide.
        Assert.Equal(new Rect(0, 0, 60, 50), Assert.Single(damage.Areas));
        Assert.Equal(["a 10 0 50 50"], Painted(world, damage.Areas[0]));

        c.SetSiblingIndex(1);
        world.Frames.Step();
        Assert.False(damage.IsEmpty);
        // The two boxes overlap, so a new order among siblings changes the picture though neither
        // has moved; c now lies below b.
        Assert.Equal(["c 420 420 50 50", "b 400 400 50 50"], Painted(world, damage.Areas[0]));

        b.SetActive(false);
        world.Frames.Step();
        Assert.Equal(new Rect(400, 400, 50, 50), Assert.Single(damage.Areas));
        // The place that b leaves has to be filled by what else reaches into it, which is c but
        // not a.
        Assert.Equal(["c 420 420 50 50"], Painted(world, damage.Areas[0]));

        canvas.Get<Canvas>()!.IsEnabled = false;
        world.Frames.Step();
        // The areas of a and c; b was hidden before and leaves nothing to clear.
        Assert.Equal(2, damage.Areas.Count);
        Assert.Empty(Painted(world));
    }

    [Fact]
    public void CanvasesFollowTheWindowAndTheirOrder()
    {
        using var world = new World();
        SceneObject low = new("low", new Canvas()), high = new("high", new Canvas { Order = 5 });
        SceneObject list = new("list", new Canvas { Order = 9 }, new Plate("list"));
        // The canvas with the higher order is added first, so that the order of adding cannot give
        // the right result by chance.
        world.Scenes.Permanent.Add(high.Add(Box("h", 0, 0, 10, 10)));
        world.Scenes.Permanent.Add(low.Add(list, Box("l", 0, 0, 10, 10)));
        world.Screen.Resize(new Vector2(1920, 1440), 1);
        world.Frames.Step();
        // 1920 / 1280 = 1.5 pixels for each unit, and 1440 / 1.5 = 960 units of height.
        Assert.Equal((new Vector2(1280, 960), 1.5f), (low.Get<UiRect>()!.Size, low.Get<Canvas>()!.Scale));
        // The orders are 0, 5 and 9: the list lies inside the lowest canvas, yet its own order
        // brings it to the top.
        Assert.Equal(["l 0 0 10 10", "h 0 0 10 10", "list 0 0 1280 960"], Painted(world));
        Assert.Equal(new Rect(0, 0, 15, 15), low.Children[1].Get<UiRect>()!.PixelArea);
    }
}
