/*
 * Checks what the interface paints, down to single pixels. All tests share one pattern: graphics
 * are put on a canvas in the fixture's world, Step runs a frame, and the bitmap of CanvasPainting
 * is read through Alpha, Changes or as a whole image. Places given to Add and Alpha count from the
 * lower left corner. Bitmaps keep a version, so a test can ask what was painted since an earlier
 * one.
 */
using System.Numerics;
using Engine.Rendering;
using Engine.Ui;

namespace Engine.Paint.Tests;

public sealed class CanvasTests : IDisposable
{
    static readonly Color Red = Color.FromRgb(0xC61A24);

    readonly PaintFixture paint = new();
    readonly SceneObject canvas = new("Canvas", new Canvas());

    public CanvasTests()
    {
        using World.Scope scope = paint.World.Enter();
        paint.World.Scenes.Permanent.Add(canvas);
    }

    public void Dispose() => paint.Dispose();

    [Fact]
    public void Tags_count_only_in_texts_of_our_own()
    {
        using World.Scope scope = paint.World.Enter();
        var style = new TextStyle(18, 400, Color.White);
        // The same characters twice: the first label must show the tag as letters at size 18, the
        // second must obey it and grow to 60.
        canvas.Add(Make.Text("<size=60>Stack", style).Out(out Label typed), Make.RichText("<size=60>Stack", style).Out(out Label ours));
        Step();
        Assert.InRange(typed.WishHeight(1000).Preferred, 10, 40);
        Assert.InRange(ours.WishHeight(1000).Preferred, 60, 100);
    }

    [Fact]
    public void The_caret_stands_behind_every_letter_at_once_and_stays_in_sight()
    {
        using World.Scope scope = paint.World.Enter();
        SceneObject made = Make.TextField("Hint", hasLines: true).At(100, 100, 200, 100);
        canvas.Add(made);
        TextField field = made.Get<TextField>()!;
        // Typed text goes to the field that has the focus.
        paint.World.Get<Focus>().Select(field);
        Step();
        var carets = new List<Rect>();
        foreach (string typed in (string[])["a", "b", "\n", "c", "\n\n\n\n"])
        {
            paint.World.Input.Post(new InputEvent(InputKind.Text) { Text = typed });
            Step();
            // Read after a single frame, so a caret that follows one frame late is caught.
            carets.Add(field.Face!.CaretArea!.Value);
        }

        Assert.All(carets, caret => Assert.InRange(caret.Height, 18, 26));
        Assert.True(carets[1].X > carets[0].X);
        // Y grows upwards: the new line is lower, and its caret stands left of where it was behind
        // the first letter.
        Assert.True(carets[2].Y < carets[1].Y - 20 && carets[2].X < carets[0].X);
        // By now there are six lines of at least 18 in a field 100 high, so the text must have
        // scrolled to keep the caret inside.
        Assert.True(carets[^1].Y >= made.Get<UiRect>()!.PixelArea.Y);
    }

    [Fact]
    public void A_camera_shows_in_the_hole_that_its_image_leaves_and_only_while_that_is_seen()
    {
        var seen = new RenderTarget(320, 180);
        Image image = Add(new Image { Sprite = new CameraSprite(seen) }, 100, 100, 320, 180);
        Step();
        ScreenLayer layer = paint.World.Get<ScreenLayers>().All[0];
        // The layer names the camera's target together with the pixels that the image takes up.
        Assert.Equal((seen, image.Object.Get<UiRect>()!.PixelArea), Assert.Single(layer.Pictures));
        image.Object.SetActive(false);
        Step();
        Assert.Empty(layer.Pictures);
    }

    [Fact]
    public void Only_what_changed_is_painted_anew()
    {
        Label label = Add(new Label { Text = "0.75x" }, 100, 100, 80, 40);
        RoundedImage plate = Add(new RoundedImage { Color = Red, Corners = 10 }, 400, 300, 56, 56);
        CanvasBitmap window = Step();
        // Since version 0 the whole window counts as changed.
        Assert.Equal(new PixelArea(0, 0, 1280, 720), Assert.Single(Changes(window, 0)));

        int painted = window.Version;
        Step();
        // A frame in which nothing changed must not raise the version.
        Assert.Equal(painted, window.Version);

        label.Text = "1x";
        Step();
        PixelArea area = Assert.Single(Changes(window, painted));
        // The label's own 80 by 40 has to be in it, with a small margin at most, and the plate
        // must not be.
        Assert.InRange(area.Width * area.Height, 80 * 40, 90 * 50);

        painted = window.Version;
        plate.Object.Get<UiRect>()!.AnchoredPosition += new Vector2(100, 0);
        Step();
        // The plate went from 400–456 to 500–556: the first point lies only in the old place, the
        // second only in the new one.
        Assert.Equal((0, 255), (Alpha(window, 420, 320), Alpha(window, 520, 320)));
        // Even one area around both places is just 156 by 56.
        Assert.All(Changes(window, painted), change => Assert.True(change.Width <= 160 && change.Height <= 60));
    }

    [Theory]
    [InlineData(100.57f)]
    [InlineData(100.43f)]
    public void Nothing_stays_of_what_has_shrunk_into_a_point(float corner)
    {
        RoundedImage plate = Add(new RoundedImage { Color = Red }, corner, corner, 100, 100);
        UiRect rect = plate.Object.Get<UiRect>()!;
        // Shrinks towards the lower left corner, so what is left ends at the given fraction of a
        // pixel, once on each side of the pixel's middle.
        rect.Pivot = Vector2.Zero;
        // 100 units become 2 and then 0.1, less than a pixel, which may still leave a faint trace
        // to be cleared.
        foreach (float size in (float[])[1, 0.02f, 0.001f])
        {
            rect.Scale = new Vector2(size);
            Step();
        }

        plate.Object.SetActive(false);
        Assert.DoesNotContain(Step().ToImage().Pixels, value => value != 0);
    }

    [Fact]
    public void What_goes_leaves_its_neighbour_whole_also_where_they_share_a_pixel()
    {
        using (paint.World.Enter()) paint.World.Screen.Resize(new Vector2(405, 720), 1);
        // This plate ends at 160 and the dot begins at 161.1. Where a unit is smaller than a
        // pixel, both can touch the same row.
        Add(new RoundedImage { Color = Red }, 0, 100, 1000, 60);
        // A copy of the bytes, which later painting cannot alter.
        byte[] alone = [.. Step().ToImage().Pixels];
        RoundedImage dot = Add(new RoundedImage { Color = Red }, 100, 161.1f, 20, 20);
        Step();
        dot.Object.SetActive(false);
        // Clearing the dot must also paint the plate's edge anew, or the shared row would lose
        // some of its colour.
        Assert.Equal(alone, Step().ToImage().Pixels);
    }

    [Fact]
    public void A_film_leaves_out_what_is_only_for_the_window_and_stays_up_to_date()
    {
        RoundedImage plate = Add(new RoundedImage { Color = Red }, 100, 100, 50, 50);
        using (paint.World.Enter())
            paint.World.Scenes.Permanent.Add(new SceneObject("Recorder", new Canvas { IsFilmed = false }).Holding(Make.Plate(Red).Fill()));
        Step();
        ScreenLayers layers = paint.World.Get<ScreenLayers>();
        // No bitmap for the film is kept until one is asked for.
        Assert.Null(layers.All[0].Filmed);

        layers.AreFilmed = true;
        CanvasBitmap window = Step(), film = layers.All[0].Filmed!;
        // The recorder's plate covers the window at 500, 500, but the film is empty there.
        Assert.Equal((255, 255, 0), (Alpha(window, 500, 500), Alpha(film, 120, 120), Alpha(film, 500, 500)));
        plate.Object.Get<UiRect>()!.AnchoredPosition += new Vector2(400, 400);
        Step();
        Assert.Equal((0, 255), (Alpha(film, 120, 120), Alpha(film, 520, 520)));
    }

    [Fact]
    public void A_round_mask_cuts_the_corners_of_what_is_in_it()
    {
        using (paint.World.Enter()) canvas.Add(Make.Box(Make.Plate(Red).Fill()).With(new Mask { Corners = 50 }).At(100, 100, 100, 100));
        CanvasBitmap window = Step();
        // The box is placed from the top, so it covers 520 to 620 counted from below. Corners of
        // 50 make it a circle: the first point is about 66 from its centre, the second is the
        // centre.
        Assert.Equal((0, 255), (Alpha(window, 103, 523), Alpha(window, 150, 570)));
    }

    [Fact]
    public void The_picture_follows_the_window()
    {
        Add(new RoundedImage { Color = Red }, 1000, 600, 100, 100);
        Step();
        using (paint.World.Enter()) paint.World.Screen.Resize(new Vector2(1920, 1080), 1);
        CanvasBitmap window = Step();
        // The canvas grows by half with the window, so the plate's left edge moves from 1000 to
        // 1500, between the two points.
        Assert.Equal((1920, 1080, 255, 0), (window.Width, window.Height, Alpha(window, 1501, 901), Alpha(window, 1499, 901)));
    }

    [Fact]
    public void An_image_shows_as_much_as_it_is_filled()
    {
        Image bar = Add(new RoundedImage { Color = Red, IsPill = true }, 100, 100, 40, 6);
        bar.FillAmount = 0.5f;
        CanvasBitmap window = Step();
        // Half of 40 is 20, so the filled part ends at 120.
        Assert.Equal((255, 0), (Alpha(window, 118, 102), Alpha(window, 121, 102)));
    }

    /// <summary>
    /// The label covers 100 to 300 across and 110 to 170 upwards. With lines of 20 the middle of
    /// the text is at 160, 140 or 120.
    /// </summary>
    [Theory]
    [InlineData(TextAlign.Left, TextVertical.Top, 100, 160)]
    [InlineData(TextAlign.Center, TextVertical.Middle, 195, 140)]
    [InlineData(TextAlign.Right, TextVertical.Bottom, 290, 120)]
    public void A_label_puts_its_text_where_it_is_told(TextAlign align, TextVertical vertical, int x, int y)
    {
        var style = new TextStyle(20, 700, Red) { Align = align, LineHeight = 20 };
        Add(new Label { Text = "H", Color = Red, Style = style, Vertical = vertical }, 100, 110, 200, 60);
        CanvasBitmap window = Step();
        Rect ink = new Picture(window.ToImage()).Ink();
        Assert.InRange(ink.Center.X, x, x + 15);
        Assert.InRange(ink.Center.Y, y - 5, y + 5);
    }

    [Fact]
    public void A_label_shrinks_to_fit_and_no_further()
    {
        Label label = Add(new Label { Text = "Vertical Stack: Break-Side Flood", SmallestSize = 12, FontSize = 26 }, 0, 0, 250, 40);
        Step();
        Assert.InRange(label.SettledSize(new Vector2(250, 40)), 13, 18);
        Assert.Equal(26, label.SettledSize(new Vector2(600, 40)));
        // Even the smallest size is too wide here, but the text stays at 12 rather than shrink
        // further.
        Assert.Equal(12, label.SettledSize(new Vector2(50, 40)));
    }

    T Add<T>(T graphic, float x, float y, float width, float height) where T : Graphic
    {
        using World.Scope scope = paint.World.Enter();
        // With the anchor at zero the offsets are plain distances from the canvas's lower left
        // corner.
        var rect = new UiRect { AnchorMax = Vector2.Zero, OffsetMin = new Vector2(x, y), OffsetMax = new Vector2(x + width, y + height) };
        canvas.Add(new SceneObject(typeof(T).Name, rect, graphic));
        return graphic;
    }

    /// <summary>
    /// Some tests keep an earlier result and read it after another step, so they rely on the bitmap
    /// being painted in place while the window keeps its size.
    /// </summary>
    CanvasBitmap Step()
    {
        paint.World.Frames.Step();
        return paint.World.Find<CanvasPainting>()!.Window!;
    }

    static List<PixelArea> Changes(CanvasBitmap bitmap, int since)
    {
        var changes = new List<PixelArea>();
        bitmap.CollectChanges(since, changes);
        return changes;
    }

    /// <summary>
    /// The bitmap stores its highest row first, so y is turned round; the fourth byte of a pixel is
    /// its alpha.
    /// </summary>
    static int Alpha(CanvasBitmap bitmap, int x, int y) => bitmap.Pixels[((bitmap.Height - 1 - y) * bitmap.Width + x) * 4 + 3];
}
