using System.Numerics;
using Engine.Rendering;
using Engine.Ui;

namespace Engine.Paint.Tests;

/// <summary>A world that can paint, with the program's own assets.</summary>
public sealed class PaintFixture : IDisposable
{
    public World World { get; } = new(new Outside { Assets = DiskFiles.Shipped });

    public PaintFixture() => Paintbox.Install(World);

    public ITextShaper Shaper => World.Find<ITextShaper>()!;
    public IImageCodec Codec => World.Find<IImageCodec>()!;

    public Picture Paint(float width, float height, Action<IPainter> draw, float scale = 1) =>
        new(World.Find<IPaintbox>()!.Paint(new Vector2(width, height), scale, draw));

    public void Dispose() => World.Dispose();
}

/// <summary>Points of a picture, counted from the lower left like everything on a canvas.</summary>
public sealed record Picture(PixelImage Image)
{
    public (byte R, byte G, byte B, byte A) this[int x, int y]
    {
        get
        {
            int at = (y * Image.Width + x) * 4;
            return (Image.Pixels[at], Image.Pixels[at + 1], Image.Pixels[at + 2], Image.Pixels[at + 3]);
        }
    }

    /// <summary>The rectangle of all points that are not clear.</summary>
    public Rect Ink()
    {
        Rect ink = default;
        for (int y = 0; y < Image.Height; y++)
            for (int x = 0; x < Image.Width; x++)
                if (this[x, y].A > 20) ink = ink.Union(new Rect(x, y, 1, 1));
        return ink;
    }
}
