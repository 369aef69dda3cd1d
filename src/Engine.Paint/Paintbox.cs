using System.Numerics;
using Engine.Rendering;
using Engine.Ui;
using SkiaSharp;

namespace Engine.Paint;

/// <summary>Everything in a world that paints on the processor. Needs no window.</summary>
public sealed class Paintbox : IPictureMaker, IDisposable
{
    readonly Drawings drawings;
    readonly ImageCache images = new();

    Paintbox(World world) => drawings = new Drawings(world.Outside.Assets, world.Log);

    /// <summary>Gives a world its text shaper, image codec and painters.</summary>
    public static Paintbox Install(World world)
    {
        var box = new Paintbox(world);
        world.Set(box);
        world.Set<IPictureMaker>(box);
        world.Set<ITextShaper>(new TextShaper());
        world.Set<IImageCodec>(new ImageCodec());
        return box;
    }

    public PixelImage Paint(Vector2 size, float scale, Action<IPainter> draw)
    {
        int width = (int)MathF.Ceiling(size.X * scale), height = (int)MathF.Ceiling(size.Y * scale);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear();
        draw(new Painter(surface.Canvas, size.Y, scale, drawings, images));
        return ImageCodec.Capture(surface, width, height);
    }

    public void Dispose() => drawings.Dispose();
}
