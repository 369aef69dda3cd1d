/*
 * Starts the desktop program and turns the outcome into an exit code: 0 for success, 1 for a
 * failure, 2 for options that cannot be read. Options are read first, then the brand, whose
 * company name goes into the choice of the data folder, then the log is opened there, and last the
 * outside services are connected. Run builds a world on these, fills it and hands it to a window.
 * Complain reads options and productName, so both must be set before anything calls it.
 */
using System.Numerics;
using Engine;
using Engine.Desktop;
using Engine.Desktop.Recording;
using Engine.Paint;
using Engine.Rendering;
using Orvane;
using Orvane.Desktop;

UserLanguage.KeepForReading();

// The program's own copy for drawings of others knows nothing of users, windows and settings.
if (args is [DrawingProcess.Word, var longestSide]) return DrawingProcess.Answer(longestSide);

// Who gives options sits at a console.
if (args.Length > 0) SystemDesktop.JoinConsole();

LaunchOptions options;
try { options = LaunchOptions.Read(args); }
catch (ArgumentException mistake)
{
    Console.Error.WriteLine(mistake.Message);
    Console.Error.WriteLine(LaunchOptions.Help);
    return 2;
}

if (options.WantsHelp)
{
    Console.WriteLine(LaunchOptions.Help);
    return 0;
}

const string Advice = "If you unpacked it just now, check that all its files are there.";
// Complain needs a name even when the brand cannot be read; the brand's own replaces this one
// below.
string productName = "Orvane";
BrandContent brand;
try { brand = BrandContent.Read(DiskFiles.Shipped, Configurator.BuiltForBrand); }
catch (InvalidDataException problem)
{
    Complain($"{problem.Message}\n\n{Advice}");
    return 1;
}

// With "Orvane {sport}", a soccer beta becomes "Orvane Soccer Beta", while a production build adds
// no type.
productName = brand.ProductNameFor(Configurator.BuiltForSport, Configurator.BuiltForType);
var log = new Log();
string? folder = Computer.DataFolder(options.DataFolder, brand.CompanyName, Configurator.BuiltForFolder, out string? problemWithFolder);
using var logFile = new LogFile(log, folder, options.IsDevelopment);
if (problemWithFolder != null) log.Warning($"There is no folder for settings and plays that can be written: {problemWithFolder}");
Outside outside = Computer.Connect(options, log, productName, folder);
// A using accepts null, so nothing is disposed where Secrets is no KeyStore.
using var keys = outside.Secrets as KeyStore;
try
{
    Run();
    return 0;
}
catch (NoGraphicsException problem)
{
    Complain(problem.Message);
    return 1;
}
catch (Exception problem)
{
    log.Exception(problem, "the program");
    Complain($"{productName} cannot go on: {problem.GetBaseException().Message}\n\n"
        + $"{Advice}{(logFile.Path is { } path ? $" More is written in {path}." : "")}");
    return 1;
}

void Run()
{
    using var world = new World(outside);
    world.Input.UsesHeadset = options.UsesHeadset;
    Paintbox paintbox = Paintbox.Install(world);
    // Starter reaches the world through World.Current, by way of Globals and BrandContent, so it
    // runs inside Enter. It also comes after PutOn, because the brand decides which scene is
    // first.
    using (world.Enter())
    {
        brand.PutOn(world);
        Content.Register(world);
        world.Get<StartOptions>().KeepsNothingBecause = problemWithFolder;
        Starter.Start(world, options);
    }

    PixelImage logo = paintbox.Paint(new Vector2(128), 1, painter => painter.DrawDrawing(brand.Icons.Default.Address, new Rect(0, 0, 128, 128), Color.White));
    var window = new DesktopWindow(world, new WindowOptions
    {
        Title = outside.Device.ProductName,
        Icon = logo,
        HeadsetLost = Console.Error.WriteLine,
        Recorder = outside.Recorder as WindowRecorder,
    });
    if (options.Picture == null) window.Run();
    else if (window.RunForPicture(options.PictureAt) is { } picture) File.WriteAllBytes(options.Picture, new ImageCodec().EncodePng(picture));
}

void Complain(string text)
{
    Console.Error.WriteLine(text);
    // Who clicked an icon sees no console. A picture is taken by a script, which nobody watches.
    if (options.Picture == null) SystemDesktop.ShowError(productName, text);
}
