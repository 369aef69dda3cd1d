using Engine;
using Engine.Desktop;
using Engine.Paint;
using Engine.Rendering;
using Headset;

namespace Gallery;

/// <summary>Shows a page to somebody who wears a headset. Without one a script says how they move, and each "picture" line in it writes what both eyes see.</summary>
static class HeadsetRun
{
    public static void Show(Options options)
    {
        using World world = Shots.Open(options, new CountedTime());
        world.Frames.Step();
        PutOn(world);
        if (options.File.Length == 0)
        {
            using var own = new OffscreenHeadset(world);
            while (!own.IsOver) own.Next();
            return;
        }

        var script = new Script(File.ReadAllText(options.File));
        var headset = new PretendedHeadset(script);
        headset.Seen += (file, picture) => File.WriteAllBytes(file, new ImageCodec().EncodePng(ToImage(picture)));
        using var shown = new OffscreenHeadset(world, headset.Connect());
        while (script.Pictures.Count > 0 && !shown.IsOver) shown.Next();
    }

    /// <summary>A page that is not made for headsets shows its camera's place.</summary>
    static void PutOn(World world)
    {
        CameraSet cameras = world.Get<CameraSet>();
        if (cameras.All.All(static camera => camera.Head == HeadOrigin.None) && cameras.OfWindow is { } camera)
            (camera.Head, camera.Viewport) = (HeadOrigin.Head, Rect.Unit);
    }

    static PixelImage ToImage(Picture picture)
    {
        var image = new PixelImage(picture.Width, picture.Height);
        picture.Pixels.CopyTo(image.Pixels, 0);
        for (int i = 3; i < image.Pixels.Length; i += 4) image.Pixels[i] = 255;
        return image;
    }
}
