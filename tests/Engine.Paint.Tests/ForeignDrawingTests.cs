using System.Text;
using Engine.Rendering;

namespace Engine.Paint.Tests;

/// <summary>Drawings that come from the web. Some are large, and the painter's tests measure memory: they take turns.</summary>
[Collection(nameof(PainterTests))]
public sealed class ForeignDrawingTests : IDisposable
{
    const string Head = """<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 20 10">""";

    readonly PaintFixture paint = new();

    public void Dispose() => paint.Dispose();

    [Fact]
    public void A_drawing_keeps_its_shape_and_its_upper_side()
    {
        Picture picture = Draw("""
            <defs><path id="a" d="M0 0h5v5H0z"/></defs>
            <use href="#a" fill="#F00" stroke="#F00" stroke-dasharray="0"/><rect x="10" y="5" width="10" height="5" fill="#00F" fill-opacity="0.5"/>
            """);
        Assert.Equal((40, 20), (picture.Image.Width, picture.Image.Height));
        Assert.Equal(((255, 0, 0, 255), (0, 0, 0, 0), (0, 0, 255, 128)), (picture[5, 15], picture[5, 5], picture[30, 5]));
    }

    [Fact]
    public void A_drawing_fills_its_frame_however_it_is_measured()
    {
        foreach (string size in (string[])
            ["viewBox='0 0 15.24 28.6512'", "viewBox='0,0,15.24,28.6512' width='100%' height='100%'", "width='15.24px' height='28.6512px'"])
        {
            string text = $"<svg xmlns='http://www.w3.org/2000/svg' {size}><path d='M0 0h15.24v28.6512H0z'/></svg>";
            Picture picture = new(paint.Codec.Draw(Encoding.UTF8.GetBytes(text), 2048));
            Assert.Equal((1089, 2048, (1089f, 2048f)), (picture.Image.Width, picture.Image.Height, (picture.Ink().Width, picture.Ink().Height)));
        }
    }

    [Theory]
    [InlineData("""<image href="https://elsewhere.example/spy.png" width="20" height="10"/>""")]
    [InlineData("""<image xlink:href="file:///etc/hostname" width="20" height="10"/>""")]
    [InlineData("""
        <use href="file:///etc/hostname#a"/>
        <style>@import url(https://elsewhere.example/a.css); rect { fill: url( 'https://elsewhere.example/a.svg#a' ) }</style>
        """)]
    [InlineData("""<script>while (true) {}</script><foreignObject><body/></foreignObject>""")]
    [InlineData("""<g id="a"><use href="#b"/></g><g id="b"><use href="#a"/></g>""")]
    [InlineData("""<linearGradient id="a" href="#b"/><linearGradient id="b" href="#a"/><rect width="2" height="2" fill="url(#a)"/>""")]
    [InlineData("""<clipPath id="a"><rect width="9" height="9" clip-path="url(#a)"/></clipPath><rect width="2" height="2" clip-path="url(#a)"/>""")]
    public void What_a_drawing_must_not_do_is_left_out(string trick) =>
        Assert.Equal((0, 128, 0, 255), Draw(trick + """<path d="M10 0h10v10H10z" fill="green"/>""")[30, 10]);

    [Fact]
    public void What_is_no_drawing_or_too_much_of_one_is_refused()
    {
        string deep = Many("<g>", 5000) + Many("</g>", 5000);
        string paths = Many("<path d='M0 0'/>", 500), uses = Many("<use href='#a'/>", 500);
        string many = $"""<g id="a">{paths}</g>{uses}""";
        string laughs = """
            <!DOCTYPE svg [
            <!ENTITY a "ha ha ha ha ha ha ha ha ha ha">
            <!ENTITY b "&a;&a;&a;&a;&a;&a;&a;&a;&a;&a;">
            <!ENTITY c "&b;&b;&b;&b;&b;&b;&b;&b;&b;&b;">
            <!ENTITY d "&c;&c;&c;&c;&c;&c;&c;&c;&c;&c;">
            ]><svg><text>&d;</text></svg>
            """;
        foreach (string bad in (string[])["", "<html></html>", "{}", Head, Head + deep + "</svg>", Head + many + "</svg>", laughs])
            Assert.Throws<InvalidDataException>(() => paint.Codec.Draw(Encoding.UTF8.GetBytes(bad), 40));
    }

    /// <summary>Each of these would keep a processor busy for a minute or more.</summary>
    [Fact]
    public void What_would_take_for_ever_to_draw_is_refused()
    {
        string line = $"M0 0{Many("L20 10L0 1", 1000)}";
        string[] endless =
        [
            Many("<path d='M0 0H20' stroke='red' stroke-dasharray='0.0001'/>", 50),
            $"<style>{Many("rect.a{fill:red}", 5000)}</style>{Many("<rect class='a'/>", 5000)}",
            $"<path d='{Many(line, 20)}'/>",
            $"<defs><path id='a' d='{line}'/></defs>{Many("<use href='#a'/>", 9000)}",
            $"<clipPath id='a'><path d='{line}'/></clipPath>{Many("<rect width='9' height='9' clip-path='url(#a)'/>", 1000)}",
            $"<clipPath id='a'>{Many("<circle r='9'/>", 3000)}</clipPath>{Many("<rect width='9' height='9' clip-path='url(#a)'/>", 3000)}",
            $"<defs><path id='b' d='{line}'/></defs><clipPath id='a'><use href='#b'/></clipPath>{Many("<rect width='9' height='9' clip-path='url(#a)'/>", 1000)}",
            Many("<rect id='a'/>", 9000),
        ];
        foreach (string drawing in endless) Assert.Throws<InvalidDataException>(() => Draw(drawing));
    }

    /// <summary>Each of these would double the work, and there would be no end to it.</summary>
    [Fact]
    public void Clips_are_not_clipped_themselves()
    {
        string clips = string.Concat(Enumerable.Range(0, 30).Select(i => $$"""
            <style>.s{{i}} { clip-path: url(#c{{i + 1}}) }</style>
            <clipPath id="c{{i}}"><rect width="9" height="9" clip-path="url(#c{{i + 1}})"/><rect width="9" height="9" class="s{{i}}"/></clipPath>
            """));
        Picture picture = Draw(clips + """<rect width="20" height="10" class="s0"/>""");
        Assert.Equal(((0, 0, 0, 255), (0, 0, 0, 0)), (picture[5, 10], picture[30, 10]));
    }

    static string Many(string part, int count) => string.Concat(Enumerable.Repeat(part, count));

    Picture Draw(string content) => new(paint.Codec.Draw(Encoding.UTF8.GetBytes($"{Head}{content}</svg>"), 40));
}
