/*
 * Paints small scenes into memory and checks single points, or the box of ink around everything
 * painted. xUnit makes a new instance for each case and disposes it afterwards, so each case has
 * its own fixture and world. The fixture's Paint runs a callback on a canvas measured in units and
 * returns a Picture of units times scale pixels. Rows count from the bottom, so y 39 is the top
 * row of 40, and Ink counts only points with an alpha above 20.
 */
using System.Numerics;
using Engine.Rendering;
using Engine.Ui;

namespace Engine.Paint.Tests;

/// <summary>
/// ForeignDrawingTests names the same collection, which keeps xUnit from running the two classes at
/// once; the last test here measures the memory of the whole process.
/// </summary>
[Collection(nameof(PainterTests))]
public sealed class PainterTests : IDisposable
{
    static readonly Color Red = Color.FromRgb(0xC61A24);

    readonly PaintFixture paint = new();

    public void Dispose() => paint.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(1.5f)]
    [InlineData(2)]
    public void Edges_are_sharp_at_every_scale(float scale)
    {
        Picture picture = paint.Paint(40, 30, painter =>
        {
            // Something turned that came before changes nothing.
            painter.Push(Matrix3x2.CreateRotation(0.3f));
            painter.Pop();
            painter.Fill(new Rect(3, 5, 21, 11), default, Red);
            painter.Outline(new Rect(27, 5, 9, 11), default, 2, Red);
        }, scale);
        // At scale 1.5 the left edge at 3 falls on pixel 4.5, yet no point may be half covered.
        // The columns end at 26 units, just before the outline that starts at 27.
        for (int y = 0; y < picture.Image.Height; y++)
            for (int x = 0; x < (int)(26 * scale); x++) Assert.True(picture[x, y].A is 0 or 255, $"{x}, {y}: {picture[x, y]}");
        Assert.Equal((0xC6, 0x1A, 0x24, 255), picture[(int)(10 * scale), (int)(10 * scale)]);
        // The middle of the outlined rectangle, 27 + 9 / 2 and 5 + 11 / 2, has to stay hollow.
        Assert.Equal(0, picture[(int)(31.5f * scale), (int)(10.5f * scale)].A);
    }

    [Fact]
    public void A_thin_line_is_never_lost()
    {
        for (int i = 0; i < 10; i++)
        {
            // At scale 0.4 the line is 0.4 pixels wide and its left edge moves from 4.0 to 4.72.
            // In the last steps it crosses the border at pixel 5, and it must still fill exactly
            // one column.
            Picture picture = paint.Paint(40, 40, painter => painter.Fill(new Rect(10 + i * 0.2f, 10, 1, 20), default, Red), 0.4f);
            Assert.Equal(1, picture.Ink().Width);
        }
    }

    [Fact]
    public void Each_corner_has_its_own_radius()
    {
        Picture picture = paint.Paint(40, 40, painter => painter.Fill(new Rect(0, 0, 40, 40), new Corners(10, 0, 10, 0), Red));
        // Read from the upper left clockwise. Only the upper left and lower right are round; a
        // picture turned upside down would swap them with the other two.
        Assert.Equal((0, 255, 0, 255), (picture[0, 39].A, picture[39, 39].A, picture[39, 0].A, picture[0, 0].A));
    }

    [Fact]
    public void A_group_fades_as_one_picture_and_is_cut_to_its_shape()
    {
        Picture picture = paint.Paint(40, 40, painter =>
        {
            painter.Push(new Rect(10, 10, 20, 20), default, 0.5f);
            painter.Fill(new Rect(0, 0, 40, 40), default, Color.Black);
            painter.Fill(new Rect(0, 0, 20, 40), default, Color.White);
            painter.Pop();
            painter.Fill(new Rect(0, 0, 2, 2), default, Red);
        });
        Assert.Equal(new Rect(0, 0, 30, 30), picture.Ink());
        // Were each shape faded by itself, black would shine through the white. Pure white at
        // alpha 128 shows that the group is put together first and faded once.
        Assert.Equal((255, 255, 255, 128), picture[15, 15]);
        Assert.Equal((0, 0, 0, 128), picture[25, 15]);
        // Painted after Pop and outside the group's rectangle, so both the cut and the fading must
        // have ended. It also stretches the ink above from 10 down to 0.
        Assert.Equal((0xC6, 0x1A, 0x24, 255), picture[1, 1]);
    }

    [Fact]
    public void A_shadow_lies_below_and_never_under_the_plate()
    {
        Picture picture = paint.Paint(60, 60, painter => painter.DrawShadow(new Rect(20, 20, 20, 20), 4, new Shadow(0, 4, 8, Color.Black)));
        Assert.Equal(0, picture[30, 30].A);
        // Both points are equally far from the plate, which spans 20 to 40: row 17 ends 2 below it
        // and row 42 starts 2 above. Any difference comes from the shift of the shadow.
        Assert.True(picture[30, 17].A > picture[30, 42].A, "darker below than above");
        Assert.InRange(picture[30, 17].A, 60, 255);
    }

    /// <summary>What lies outside would stay when the rest is painted anew.</summary>
    [Theory]
    [InlineData(0.4f)]
    [InlineData(0.9f)]
    public void Outlines_of_less_than_a_pixel_stay_inside(float scale)
    {
        // Dividing by the scale keeps the canvas at 40 pixels and the rectangle at 10 to 30,
        // whatever the scale. Only the line gets thinner than a pixel, 0.4 or 0.9, and its ink
        // must neither spill over nor fall short.
        Picture picture = paint.Paint(40 / scale, 40 / scale, painter => painter.Outline(new Rect(10 / scale, 10 / scale, 20 / scale, 20 / scale), 4, 1, Color.White), scale);
        Assert.Equal(new Rect(10, 10, 20, 20), picture.Ink());
    }

    [Fact]
    public void A_picture_looks_the_same_when_it_is_painted_again()
    {
        var image = new PixelImage(90, 60);
        // Opaque black with white stripes, 4 columns wide in every 20. Shrunk to a size with
        // fractions, such edges show the slightest change in how the image is sampled.
        for (int i = 0; i < image.Pixels.Length; i++) image.Pixels[i] = i % 4 == 3 || i / 4 % 90 % 20 < 4 ? (byte)255 : (byte)0;
        Picture[] painted = [.. Enumerable.Range(0, 2).Select(_ => paint.Paint(60, 40, painter => painter.DrawImage(image, new Rect(3, 3, 50.3f, 30.3f), default, Color.White)))];
        Assert.Equal(painted[0].Image.Pixels, painted[1].Image.Pixels);
    }

    [Fact]
    public void An_arc_runs_clockwise_from_the_top()
    {
        Picture picture = paint.Paint(40, 40, painter => painter.Arc(new Vector2(20, 20), 15, 4, 0, 90, Red));
        // Upwards is the larger y, so the first quarter lies in the upper right. The point 31, 31
        // is about 16.3 from the centre, within the stroke of 4 around radius 15.
        Assert.Equal((true, false, false, false), (picture[31, 31].A > 200, picture[9, 31].A > 0, picture[31, 9].A > 0, picture[9, 9].A > 0));
    }

    [Fact]
    public void Icons_and_texts_stand_upright()
    {
        Picture up = paint.Paint(24, 24, painter => painter.DrawIcon("chevron-up", new Rect(0, 0, 24, 24), Red));
        Rect top = RowsOf(up, 12, 24), bottom = RowsOf(up, 0, 12);
        Assert.True(top.Width < bottom.Width, $"the tip is on top: {top} {bottom}");

        ITextLayout letter = paint.Shaper.Shape("L", new TextStyle(30, 700, Red), 100);
        Picture text = paint.Paint(40, 40, painter => painter.DrawText(letter, new Vector2(0, 40)));
        // The text hangs down from the point 0, 40. Rows 20 to 30 meet only the stem of the L,
        // while the whole ink is as wide as its foot.
        Assert.True(RowsOf(text, 20, 30).Width < text.Ink().Width / 2, "the foot of the L is at the bottom");

        // Like Picture.Ink, but for some rows only and with a higher bar of 100, so that soft
        // edges do not widen the shape.
        static Rect RowsOf(Picture picture, int from, int to)
        {
            Rect ink = default;
            for (int y = from; y < to; y++)
                for (int x = 0; x < picture.Image.Width; x++)
                    if (picture[x, y].A > 100) ink = ink.Union(new Rect(x, y, 1, 1));
            return ink;
        }
    }

    [Fact]
    public void Every_icon_can_be_drawn()
    {
        var complaints = new List<string>();
        paint.World.Log.Written += entry => complaints.Add(entry.Text);
        string[] icons = [.. paint.World.Outside.Assets.List("icons").Where(name => name.EndsWith(".svg")).Select(Path.GetFileNameWithoutExtension)!];
        Assert.NotEmpty(icons);
        foreach (string icon in icons)
        {
            Rect ink = paint.Paint(24, 24, painter => painter.DrawIcon(icon, new Rect(0, 0, 24, 24), Red)).Ink();
            // The longer side counts, so a flat icon such as a single stroke passes too.
            Assert.True(MathF.Max(ink.Width, ink.Height) >= 8, $"{icon}: {ink}");
        }

        Assert.Empty(complaints);
        // An unknown name must not throw but leave one entry in the log. This also proves that the
        // empty list above was really listening.
        paint.Paint(24, 24, painter => painter.DrawIcon("no-such-icon", new Rect(0, 0, 24, 24), Red));
        Assert.Single(complaints);
    }

    [Fact]
    public void Pictures_survive_a_file_and_keep_their_upper_side()
    {
        var image = new PixelImage(2, 2, [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 128, 9, 9, 9, 255]);
        PixelImage read = paint.Codec.Decode(paint.Codec.EncodePng(image));
        Assert.Equal(image.Pixels, read.Pixels);
        Assert.Throws<InvalidDataException>(() => paint.Codec.Decode([1, 2, 3]));
        // A file that breaks off must be refused, not returned half filled.
        Assert.Throws<InvalidDataException>(() => paint.Codec.Decode(paint.Codec.EncodePng(image).AsSpan(..^30)));
        // A bitmap file of 58 bytes whose header claims 16000 x 16000 points of 32 bits, about a
        // gigabyte. It has to be refused for the size it claims.
        byte[] vast = [.. "BM"u8, .. ((int[])[60, 0, 54, 40, 16000, 16000, 1 | 32 << 16, 0, 0, 0, 0, 0, 0, 0]).SelectMany(BitConverter.GetBytes)];
        Assert.Contains("too large", Assert.Throws<InvalidDataException>(() => paint.Codec.Decode(vast)).Message);

        // A picture that is painted again comes from a copy.
        for (int i = 0; i < 3; i++)
        {
            Picture painted = paint.Paint(2, 2, painter => painter.DrawImage(image, new Rect(0, 0, 2, 2), default, Color.White));
            Assert.Equal(((255, 0, 0, 255), (0, 0, 255, 128)), (painted[0, 0], painted[0, 1]));
        }
    }

    [Fact]
    public void A_picture_in_many_sizes_does_not_fill_the_memory()
    {
        // 200 MiB. The 250 sizes below, at four bytes a point, would take over a gigabyte if a
        // copy of each were kept.
        const long Most = 200 << 20;
        var image = new PixelImage(1000, 1000);
        long before = Environment.WorkingSet;
        for (int size = 900; size < 1150; size++)
            // What is painted twice is kept in that size.
            for (int i = 0; i < 2; i++)
                paint.Paint(2, 2, painter => painter.DrawImage(image, new Rect(0, 0, size, size), default, Color.White));
        // The working set may also shrink meanwhile, so there is no lower bound.
        Assert.InRange(Environment.WorkingSet - before, long.MinValue, Most);
    }
}
