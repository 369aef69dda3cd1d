using System.Numerics;
using Engine.Desktop.Graphics;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>
/// Draws worlds into pictures, at full quality unless told otherwise, without a window that anybody sees; needs no display where the
/// driver can do without.
/// </summary>
public sealed class OffscreenRenderer : IDisposable
{
    readonly GraphicsContext context;
    readonly RendererOwner owner;
    readonly Snapshot snapshot = new();
    QualityKeeper keeper = new(0);
    int number;

    public OffscreenRenderer()
    {
        context = GraphicsContext.CreateHidden();
        owner = new RendererOwner(context);
    }

    /// <summary>0 is the best; higher ones are what weaker machines see.</summary>
    public int QualityLevel
    {
        get => keeper.Level;
        set => keeper = QualityKeeper.For(context.IsSoftware, Math.Clamp(value, 0, Quality.Levels.Length - 1));
    }

    /// <summary>The level at which a window on this machine begins.</summary>
    public int FirstLevel => Quality.FirstLevel(context.IsSoftware);

    /// <summary>Changes the quality as a window would whose picture took this share of its time.</summary>
    public void Adapt(float share) => keeper.Note(share);

    /// <summary>What the world's cameras and screens show now, as large as its screen.</summary>
    public PixelImage Render(World world)
    {
        TargetBuffers picture = DrawPicture(world);
        picture.BindForReading();
        return Readback.Read(context.GL, picture.Width, picture.Height);
    }

    /// <summary>Draws without reading the picture back, and returns when it is done.</summary>
    public void Draw(World world) => DrawPicture(world);

    public void Dispose()
    {
        owner.Dispose();
        context.Dispose();
    }

    TargetBuffers DrawPicture(World world)
    {
        using World.Scope scope = world.Enter();
        snapshot.Take(world, ++number);
        SceneRenderer renderer = owner.Find() ?? throw new NoGraphicsException("The graphics driver was reset and does not draw again.");
        renderer.Quality = keeper.Quality;
        TargetBuffers picture = renderer.DrawApart(snapshot, world.Screen.Size);
        context.GL.Finish();
        return picture;
    }
}
