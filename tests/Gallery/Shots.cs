/*
 * Turns a page into pixels: one picture, a picture with its problems, or a sheet of many moments.
 * Each way goes through Open, which builds a fresh world, equips it with brand, input, screen and
 * painting, and lets the page fill it. The callers here use a CountedTime, step the world to the
 * wanted moment and then either render the field or take the painted canvas. Whoever calls Open
 * owns the world and has to dispose of it.
 */
using System.Numerics;
using Engine;
using Engine.Desktop;
using Engine.Paint;
using Engine.Rendering;
using Engine.Ui;
using Orvane;

namespace Gallery;

/// <summary>Opens a page in a world of its own and runs it to a moment.</summary>
public static class Shots
{
    public static World Open(Options options, ITimeSource time, Log? log = null)
    {
        // Without a log of the caller's, entries go to the error stream, which keeps standard
        // output free.
        if (log == null)
        {
            log = new Log();
            log.Written += entry => Console.Error.WriteLine($"{entry.Kind}: {entry.Text}");
        }

        BrandContent brand = BrandContent.Read(DiskFiles.Shipped, options.Brand ?? Configurator.BuiltForBrand);
        var world = new World(new Outside
        {
            Time = time,
            Log = log,
            Device = new DeviceFacts { ProductName = brand.ProductNameFor(Configurator.BuiltForSport, Configurator.BuiltForType) },
            Assets = DiskFiles.Shipped,
            Web = Page.Find(options.Page).Web,
        });
        world.Input.UsesHeadset = options.Verb == "headset";
        world.Screen.Resize(new Vector2(options.Width, options.Height), options.Density);
        Paintbox.Install(world);
        brand.PutOn(world);
        using World.Scope scope = world.Enter();
        // From here on the code runs inside the world's scope, which ends when Open returns.
        Page page = Page.Find(options.Page);
        // Marks each tutorial as done before the page opens, so that none gets in the way on pages
        // that are not about them.
        if (!page.HasTutorials)
            foreach (Tutorials.SEGMENT segment in Enum.GetValues<Tutorials.SEGMENT>()) StorageManager.SetValue(segment.ToStorageString(), true);
        page.Open(world, options.Page);
        return world;
    }

    public static void Take(Options options) =>
        File.WriteAllBytes(options.File, new ImageCodec().EncodePng(Picture(options)));

    public static PixelImage Picture(Options options, Log? log = null)
    {
        using World world = Open(options, new CountedTime(), log);
        // One frame runs even if the wanted moment is 0.
        world.Frames.Step();
        world.Frames.StepUntil(() => world.Clock.Seconds >= options.Seconds, int.MaxValue);
        return Page.Find(options.Page).HasField ? Render(world, options) : Paint(world);
    }

    /// <summary>The picture, and what went wrong on the way to it: what the program's log calls an error, and what nobody caught.</summary>
    public static (PixelImage? Picture, IReadOnlyList<string> Problems) TryPicture(Options options)
    {
        var problems = new List<string>();
        var log = new Log();
        log.Written += entry =>
        {
            // Pages that show an error on purpose do not count it as a problem.
            if (entry.Kind >= LogKind.Error && !Page.Find(options.Page).ShowsError(options.Page)) problems.Add(entry.Text);
        };
        // A missing graphics library is no problem of the page, so that exception goes on to the
        // caller; others become text beside a null picture.
        try { return (Picture(options, log), problems); }
        catch (Exception exception) when (exception is not NoGraphicsException)
        {
            problems.Add(exception.ToString());
            return (null, problems);
        }
    }

    /// <summary>Many moments on one sheet, in rows from the left: to see how a play runs without a window.</summary>
    public static void TakeFilm(Options options)
    {
        const int Columns = 4;
        using World world = Open(options, new CountedTime());
        using var renderer = new OffscreenRenderer { QualityLevel = options.Quality ?? 0 };
        // The moment 0 counts too: 2 seconds in steps of 0.5 give 5 pictures, and (5 + 3) / 4
        // gives 2 rows.
        int count = (int)(options.Seconds / options.Step) + 1, rows = (count + Columns - 1) / Columns;
        var sheet = new PixelImage(Columns * options.Width, rows * options.Height);
        for (int i = 0; i < count; i++)
        {
            world.Frames.Step();
            world.Frames.StepUntil(() => world.Clock.Seconds >= i * options.Step, int.MaxValue);
            PixelImage picture = renderer.Render(world);
            // Copies line by line, four bytes a pixel. The first row of pictures goes to the
            // highest lines of the sheet: with 2 rows, picture 5 lands in block 0, second column.
            for (int y = 0; y < picture.Height; y++)
                picture.Pixels.AsSpan(y * picture.Width * 4, picture.Width * 4)
                    .CopyTo(sheet.Pixels.AsSpan((((rows - 1 - i / Columns) * options.Height + y) * sheet.Width + i % Columns * options.Width) * 4));
        }

        File.WriteAllBytes(options.File, new ImageCodec().EncodePng(sheet));
    }

    static PixelImage Render(World world, Options options)
    {
        // Without samples scenery grows sharp bit by bit, as it does in a window.
        const int Settled = 20;
        using var renderer = new OffscreenRenderer { QualityLevel = options.Quality ?? 0 };
        // A quality of null or 0 skips this loop, since null > 0 is false.
        for (int i = 0; i < Settled && options.Quality > 0; i++) renderer.Draw(world);
        return renderer.Render(world);
    }

    /// <summary>A screen without a field needs no graphics library.</summary>
    static PixelImage Paint(World world) =>
        world.Find<CanvasPainting>()?.Window?.ToImage() ?? throw new ArgumentException("The page shows nothing.");
}
