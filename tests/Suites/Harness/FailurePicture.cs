using System.Reflection;
using Engine;
using Engine.Desktop;
using Engine.Paint;
using Engine.Rendering;
using Engine.Ui;

namespace Suites;

/// <summary>What the screen showed when a scenario failed, in artifacts/scenarios.</summary>
static class FailurePicture
{
    static readonly Lock gate = new();
    static readonly string folder = Path.GetFullPath(Path.Combine(
        typeof(FailurePicture).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(each => each.Key == "Project").Value!,
        "../../artifacts/scenarios"));

    public static void Keep(World world, string name)
    {
        PixelImage? picture = Take(world);
        if (picture == null) return;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, name + ".png"), new ImageCodec().EncodePng(picture));
    }

    /// <summary>Without a graphics driver there are the screens alone, without the field behind them.</summary>
    static PixelImage? Take(World world)
    {
        lock (gate)
        {
            try
            {
                using var renderer = new OffscreenRenderer();
                return renderer.Render(world);
            }
            catch (NoGraphicsException) { return world.Find<CanvasPainting>()?.Window?.ToImage(); }
        }
    }
}
