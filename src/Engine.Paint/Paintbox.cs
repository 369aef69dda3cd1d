/*
 * Sets up painting for a world and paints into bitmaps in memory. Install registers the painting
 * services; Repaint then wraps a bitmap's own memory in a Skia surface and hands the caller a
 * short-lived Painter, while Paint does the same for a new bitmap and returns it as an image. All
 * repaints share the two caches, which live until Dispose.
 */
using System.Numerics;
using Engine.Rendering;
using Engine.Ui;
using SkiaSharp;

namespace Engine.Paint;

/// <summary>Everything in a world that paints on the processor. Needs no window.</summary>
public sealed class Paintbox : IPaintbox, IDisposable
{
    readonly Drawings drawings;
    readonly ImageCache images = new();

    Paintbox(World world) => drawings = new Drawings(world.Outside.Assets, world.Log);

    /// <summary>Lets a world shape texts, read pictures and paint its canvases.</summary>
    public static Paintbox Install(World world)
    {
        // A missing font stops the start here; later it would leave every screen empty.
        _ = Fonts.Shared;
        var box = new Paintbox(world);
        world.Set(box);
        world.Set<IPaintbox>(box);
        world.Set<ITextShaper>(new TextShaper(world));
        // Without a command of its own to start, the program draws foreign files in this process.
        world.Set<IImageCodec>(new ImageCodec(world.Outside.OwnCommand is { Count: > 0 } command ? new DrawingProcess(command) : null));
        world.Set(new CanvasPainting(world, box));
        return box;
    }

    public void Repaint(CanvasBitmap bitmap, PixelArea part, float scale, Action<IPainter> draw)
    {
        part = part.Intersect(bitmap.Whole);
        if (part.IsEmpty) return;
        var info = new SKImageInfo(bitmap.Width, bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using SKSurface surface = SKSurface.Create(info, bitmap.Address, bitmap.Width * 4);
        // The clip comes before Clear, so that pixels outside the part keep what was painted
        // earlier.
        surface.Canvas.ClipRect(SKRect.Create(part.X, part.Y, part.Width, part.Height), antialias: false);
        surface.Canvas.Clear();
        // Allows one more picture to be fitted during this repaint.
        images.BeginPainting();
        // The painter wants its height in units: 600 pixels at scale 2 are 300.
        using var painter = new Painter(surface.Canvas, bitmap.Height / scale, scale, drawings, images);
        draw(painter);
        bitmap.Touch(part);
    }

    public PixelImage Paint(Vector2 size, float scale, Action<IPainter> draw)
    {
        // Rounded up so that nothing is cut off: 10.5 units at scale 1.5 are 15.75, hence 16
        // pixels.
        var bitmap = new CanvasBitmap((int)MathF.Ceiling(size.X * scale), (int)MathF.Ceiling(size.Y * scale));
        Repaint(bitmap, bitmap.Whole, scale, draw);
        return bitmap.ToImage();
    }

    public void Dispose()
    {
        drawings.Dispose();
        images.Dispose();
    }
}
