/*
 * Shapes texts without painting them and checks their sizes, line counts, caret places and links.
 * The fixture's shaper does the work, and the two Shape helpers read markup, while tests that need
 * the letters as they stand call the shaper with isPlain. Most expectations compare one shaped
 * text with another, so they hold whatever the font measures; fixed numbers come from the size 18
 * and line height 26 of Body.
 */
using System.Numerics;
using Engine.Ui;

namespace Engine.Paint.Tests;

public sealed class TextTests : IDisposable
{
    static readonly TextStyle Body = new(18, 400, Color.White) { LineHeight = 26 };

    readonly PaintFixture paint = new();

    public void Dispose() => paint.Dispose();

    [Theory]
    [InlineData("Break-side flood", "Break-side flood", true)]
    [InlineData("<b>Break</b>-side", "Break-side", false)]
    [InlineData("<color=#A60000><b>Wrong</b></color>", "Wrong", false)]
    [InlineData("<size=\"18\">a</size>", "a", true)]
    [InlineData("a < b > c, 1<2", "a < b > c, 1<2", true)]
    [InlineData("<unknown>a</unknown>", "<unknown>a</unknown>", true)]
    [InlineData("a</b>", "a", true)]
    public void Markup_changes_the_look_and_stays_invisible(string marked, string plain, bool isSameWidth)
    {
        // The plain text is shaped with its angle brackets as letters, so it gives the width the
        // marked one should have once known tags are gone. Bold may differ a little, but a tag
        // left visible would break the range.
        float a = Shape(marked).Size.X, b = paint.Shaper.Shape(plain, Body, float.PositiveInfinity, isPlain: true).Size.X;
        Assert.Equal(isSameWidth, MathF.Abs(a - b) < 0.01f);
        Assert.InRange(a, b * 0.95f, b * 1.1f);
    }

    /// <summary>Some programs put them around names or between lines, and they are copied along.</summary>
    [Theory]
    [InlineData("\u2068Give\n\u2069and Go")]
    [InlineData("Give\u0085and Go")]
    public void Signs_from_other_programs_change_nothing(string copied) => Assert.Equal(Shape("Give\nand Go").Size, Shape(copied).Size);

    [Fact]
    public void Digits_do_not_jump_when_a_number_changes()
    {
        Assert.Equal(Shape("11:17").Size.X, Shape("08:43").Size.X, 0.01f);
        // Four signs at 0.65 x 18 make 46.8, however narrow the i or wide the W.
        Assert.Equal(4 * 0.65f * 18, Shape("<mono=0.65em>1i%W").Size.X, 0.1f);
        // A later mono tag replaces the one before without a closing tag: 1.55 x 18 is 27.9.
        Assert.Equal((0.65f + 0.25f + 0.65f) * 18, Shape("<mono=0.65em>9<mono=0.25em>.<mono=0.65em>1").Size.X, 0.1f);
    }

    [Fact]
    public void Long_texts_wrap_and_end_with_an_ellipsis()
    {
        const string Name = "Vertical Stack: Break-Side Flood with a late switch and a long name";
        // Without Wraps or MaxLines the width is no limit: the name stays on one line and runs
        // past 200.
        Assert.Equal(1, Shape(Name, Body, 200).LineCount);
        Assert.True(Shape(Name, Body, 200).Size.X > 200);

        ITextLayout oneLine = Shape(Name, Body with { MaxLines = 1 }, 200);
        Assert.Equal((1, true), (oneLine.LineCount, oneLine.IsCut));
        // The lower bound makes sure that the cut uses the room it has and does not drop more than
        // needed.
        Assert.InRange(oneLine.Size.X, 170, 200);

        ITextLayout twoLines = Shape(Name, Body with { Wraps = true, MaxLines = 2 }, 200);
        Assert.Equal((2, true, 52f), (twoLines.LineCount, twoLines.IsCut, twoLines.Size.Y));
        ITextLayout all = Shape(Name, Body with { Wraps = true }, 200);
        Assert.False(all.IsCut);
        Assert.Equal(all.LineCount * 26, all.Size.Y, 0.01f);
    }

    [Fact]
    public void A_caret_goes_to_the_letter_that_was_clicked()
    {
        ITextLayout text = paint.Shaper.Shape("Zoë <b> 🏀 win", Body, float.PositiveInfinity, isPlain: true);
        // The text has 14 UTF-16 units, and 14 is the place after the last. Each caret, taken back
        // as a point, must give the same index.
        for (int index = 0; index <= 14; index++)
        {
            if (index == 9) continue; // inside the ball, which is one sign in two parts
            Rect caret = text.CaretAt(index);
            Assert.Equal(index, text.IndexAt(new Vector2(caret.X, caret.Center.Y)));
        }

        ITextLayout empty = paint.Shaper.Shape("", Body, float.PositiveInfinity, isPlain: true);
        // An empty text still has one line of 26, and a click far to its right gives index 0.
        Assert.Equal((0, 26f), (empty.IndexAt(new Vector2(50, 5)), empty.Size.Y));
        Assert.InRange(empty.CaretAt(0).Height, 18, 26);
    }

    [Fact]
    public void A_link_is_found_under_the_pointer()
    {
        ITextLayout text = Shape("Read the <link=\"https://example.org/terms\">terms</link> first");
        // The space at the end has to count in the width, or the link would seem to start too far
        // left.
        float before = Shape("Read the ").Size.X;
        (string link, Rect area) = Assert.Single(text.Links);
        Assert.Equal(("https://example.org/terms", before), (link, area.X));
        Assert.Equal(Shape("terms").Size.X, area.Width, 0.5f);
        // At width 130 the link breaks over two lines and gives a rectangle for each.
        Assert.Equal(2, Shape("Read the <link=a>terms of use</link>", Body with { Wraps = true }, 130).Links.Count);
    }

    ITextLayout Shape(string text) => Shape(text, Body, float.PositiveInfinity);

    ITextLayout Shape(string text, TextStyle style, float width) => paint.Shaper.Shape(text, style, width);
}
