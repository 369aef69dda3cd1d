using Engine;
using Engine.Desktop;
using Engine.Paint;

namespace Orvane.Desktop;

/// <summary>Lets the program run for a while without a window and saves what it would show.</summary>
static class WindowPicture
{
    public static void Save(World world, string file, float afterSeconds)
    {
        using var renderer = new OffscreenRenderer();
        while (world.Clock.UnscaledSeconds < afterSeconds)
        {
            world.Frames.Step();
            Thread.Sleep(1000 / world.Frames.TargetRate);
        }

        File.WriteAllBytes(file, new ImageCodec().EncodePng(renderer.Render(world)));
        world.Quit();
    }
}
