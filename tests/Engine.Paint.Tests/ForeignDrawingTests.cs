/*
 * Sends SVG texts through an ImageCodec that hands them to a child process, then checks the
 * pixels, the refusal of bad files and the end of unwanted work. The test assembly plays both
 * sides: Program starts it once more, and Main answers there with the drawing, so the assembly
 * must stay one that can be run. Draw wraps a fragment in Head and asks for 40 pixels at most,
 * which gives two pixels for a unit of the drawing. Results are read through Picture, whose rows
 * count from the bottom, while SVG counts from the top.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine.Rendering;

namespace Engine.Paint.Tests;

/// <summary>Drawings that come from the web. These tests are also the program that draws them, and take turns with the painter's, which measure memory.</summary>
[Collection(nameof(PainterTests))]
public sealed class ForeignDrawingTests
{
    /// <summary>
    /// Left open, so that content and the closing tag can follow; on its own it serves as one of
    /// the broken files.
    /// </summary>
    const string Head = """<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 20 10">""";

    /// <summary>
    /// The dotnet command sets this variable for what it starts; without it, the name is looked up
    /// on the path. The second part makes the child run Main of this assembly.
    /// </summary>
    static readonly string[] Program = [Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet", typeof(ForeignDrawingTests).Assembly.Location];

    /// <summary>
    /// Dash and gap of 0.00001 each on a line of 20 units make a million dashes. The tests that use
    /// it need a drawing that is still being worked on after a second.
    /// </summary>
    static readonly byte[] Endless = Encoding.UTF8.GetBytes($"{Head}<path d='M0 5H20' stroke='red' stroke-dasharray='0.00001'/></svg>");

    readonly ImageCodec codec = new(new DrawingProcess(Program));

    /// <summary>
    /// The child is called with DrawingProcess.Word and then the size limit, hence args[1]. What
    /// Answer returns becomes the exit code.
    /// </summary>
    static int Main(string[] args) => DrawingProcess.Answer(args[1]);

    [Fact]
    public async Task A_drawing_keeps_its_shape_and_its_upper_side()
    {
        Picture picture = await Draw("""
            <defs><path id="a" d="M0 0h5v5H0z"/></defs>
            <use href="#a" fill="#F00" stroke="#F00" stroke-dasharray="0"/><rect x="10" y="5" width="10" height="5" fill="#00F" fill-opacity="0.5"/>
            """);
        Assert.Equal((40, 20), (picture.Image.Width, picture.Image.Height));
        // The square from the top left of the SVG is found at y 15, and the point below it at y 5
        // is clear. Half opacity gives alpha 128 while blue stays 255, so colours come back
        // without alpha multiplied in.
        Assert.Equal(((255, 0, 0, 255), (0, 0, 0, 0), (0, 0, 255, 128)), (picture[5, 15], picture[5, 5], picture[30, 5]));
    }

    [Fact]
    public async Task A_drawing_fills_its_frame_however_it_is_measured()
    {
        foreach (string size in (string[])
            ["viewBox='0 0 15.24 28.6512'", "viewBox='0,0,15.24,28.6512' width='100%' height='100%'", "width='15.24px' height='28.6512px'"])
        {
            string text = $"<svg xmlns='http://www.w3.org/2000/svg' {size}><path d='M0 0h15.24v28.6512H0z'/></svg>";
            Picture picture = new(await codec.Draw(Encoding.UTF8.GetBytes(text), 2048));
            // 2048 x 15.24 / 28.6512 is 1089.4, hence 1089 columns. The ink has to be as large as
            // the image, so the rounding may not leave a clear edge.
            Assert.Equal((1089, 2048, (1089f, 2048f)), (picture.Image.Width, picture.Image.Height, (picture.Ink().Width, picture.Ink().Height)));
        }
    }

    /// <summary>As drawing programs write it: parts share their names, and masks and old names of links are common.</summary>
    [Fact]
    public async Task An_ordinary_logo_is_drawn()
    {
        string shapes = Many("<g id='Page-1'><path id='Path' d='M0 0h5v10H0z'/></g>", 300);
        Picture picture = await Draw($"""
            <title>Logo</title><defs><rect id="path-1" width="15" height="10"/></defs>
            <g id="Page-1" fill="#F00">{shapes}</g>
            <mask id="mask-2" fill="white"><use xlink:href="#path-1"/></mask><rect id="Path" x="10" width="10" height="10" fill="#00F" mask="url(#mask-2)"/>
            """);
        // The mask is 15 units wide, which is 30 pixels: the blue rectangle shows at x 25 and is
        // cut away at x 35.
        Assert.Equal(((255, 0, 0, 255), (0, 0, 255, 255), (0, 0, 0, 0)), (picture[5, 10], picture[25, 10], picture[35, 10]));
    }

    [Fact]
    public async Task Nothing_outside_a_drawing_is_looked_up()
    {
        using var elsewhere = new TcpListener(IPAddress.Loopback, 0);
        elsewhere.Start();
        string[] tricks =
        [
            "<image href='WEB/a.png' width='20' height='10'/>",
            "<use href='WEB/a.svg#a'/>",
            "<rect width='10' height='10' fill='url(WEB/a.svg#a)'/>",
            "<filter id='a'><feImage href='WEB/a.png'/></filter><rect width='10' height='10' filter='url(#a)'/>",
            "<style>@import url(WEB/a.css); @font-face { font-family: a; src: url(WEB/a.ttf) }</style><text x='12' y='9' font-family='a'>a</text>",
        ];
        string all = string.Concat(tricks).Replace("WEB", $"http://{elsewhere.LocalEndpoint}");
        Picture picture = await Draw($"{all}<path d='M10 0h10v10H10z' fill='green'/>");
        // A connection attempt would leave the listener with one pending. The clear point on the
        // left shows that shapes with an outside fill or filter are left out, and the green, drawn
        // last, that the rest of the drawing still appears.
        Assert.Equal(((0, 128, 0, 255), (0, 0, 0, 0), false), (picture[30, 10], picture[10, 10], elsewhere.Pending()));
    }

    /// <summary>Some would take for ever, others all memory, and one ends the process that reads it.</summary>
    [Fact]
    public async Task What_cannot_be_drawn_harms_nobody()
    {
        // Each group uses the next one twice, so 40 steps ask for 2^40 copies of the single rect
        // at the end, about a million million.
        string doubled = string.Concat(Enumerable.Range(0, 40).Select(i => $"<g id='a{i}'>{Many($"<use href='#a{i + 1}'/>", 2)}</g>"));
        string[] bad =
        [
            "", "<html></html>", "{}", Head,
            $"{Head}<path d='M0 5H20' stroke='red' stroke-dasharray='0.00001'/></svg>",
            $"{Head}<style>{Many("g ", 8)}rect {{ fill: red }}</style>{Many("<g>", 50)}<rect/>{Many("</g>", 50)}</svg>",
            $"{Head}<rect style='fill:{Many("a(", 20_000)}'/></svg>",
            $"{Head}{doubled}<rect id='a40' width='9' height='9'/></svg>",
        ];
        await Task.WhenAll(bad.Select(file =>
        {
            // Each file gets a codec of its own with three seconds of patience. Running out of
            // time must look to the caller like any other bad file: an InvalidDataException.
            var hurried = new ImageCodec(new DrawingProcess(Program) { Patience = TimeSpan.FromSeconds(3) });
            return Assert.ThrowsAsync<InvalidDataException>(() => hurried.Draw(Encoding.UTF8.GetBytes(file), 2048));
        }));
    }

    [Fact]
    public async Task Who_wants_no_picture_any_more_keeps_nobody_waiting()
    {
        using var gone = new CancellationTokenSource();
        // Both drawings go through the same codec, so the second would be stuck if it had to wait
        // until the first was finished.
        Task<PixelImage> unwanted = codec.Draw(Endless, 2048, gone.Token);
        gone.CancelAfter(TimeSpan.FromSeconds(1));
        Assert.Equal(20, (await Draw("")).Image.Height);
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => unwanted);
    }

    [Fact]
    public async Task A_drawing_process_ends_with_whoever_wants_the_picture()
    {
        using Process process = Process.Start(new ProcessStartInfo(Program[0], [Program[1], DrawingProcess.Word, "2048"]) { RedirectStandardInput = true })!;
        using (var input = new BinaryWriter(process.StandardInput.BaseStream))
        {
            // The child expects the length as four bytes and then that many bytes of SVG. The
            // flush matters because the stream stays open while the child is watched.
            input.Write(Endless.Length);
            input.Write(Endless);
            input.Flush();
            // Shows that the child is still busy, so its exit below does not come from finished
            // work. Leaving this block closes its input, and that has to end it.
            Assert.False(process.WaitForExit(TimeSpan.FromSeconds(1)));
        }

        Assert.True(process.WaitForExit(TimeSpan.FromSeconds(20)));
    }

    static string Many(string part, int count) => string.Concat(Enumerable.Repeat(part, count));

    async Task<Picture> Draw(string content) => new(await codec.Draw(Encoding.UTF8.GetBytes($"{Head}{content}</svg>"), 40));
}
