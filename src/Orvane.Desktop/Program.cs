using System.Numerics;
using Engine;
using Engine.Desktop;
using Engine.Paint;
using Engine.Rendering;
using Orvane;
using Orvane.Desktop;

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

var log = new Log();
BrandContent brand = BrandContent.For(Configurator.BuiltForSport);
Outside outside = Computer.Connect(options, log, brand, Globals.GetURLKeyFromSport(Configurator.BuiltForSport));
using var logFile = new LogFile(log, ((DiskFiles)outside.Data).Root, options.IsDevelopment);
using var world = new World(outside);
Paintbox paintbox = Paintbox.Install(world);
using (world.Enter())
{
    Content.Register(world);
    Starter.Start(world, options);
}

try
{
    var window = new DesktopWindow(world, new WindowOptions { Title = outside.Device.ProductName, Icon = Logo() });
    if (options.Picture == null) window.Run();
    else if (window.RunForPicture(options.PictureAt) is { } picture) File.WriteAllBytes(options.Picture, new ImageCodec().EncodePng(picture));
    return 0;
}
catch (NoGraphicsException problem)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}

PixelImage Logo() => paintbox.Paint(new Vector2(128), 1, painter => painter.DrawDrawing(brand.Logo, new Rect(0, 0, 128, 128), Color.White));
