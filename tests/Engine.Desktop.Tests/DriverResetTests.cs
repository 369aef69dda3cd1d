/*
 * Plays a gallery page and draws it through a RendererOwner, to see that a lost graphics context
 * is replaced unnoticed and that a renderer leaves nothing behind. Run moves the world on, and
 * Draw takes a snapshot, renders it and reads the pixels back. The world moves only in Run, so two
 * draws without a Run between them must match.
 */
using Engine.Desktop.Graphics;
using Engine.Rendering;
using Gallery;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Tests;

[Collection("windows")]
public sealed class DriverResetTests : IDisposable
{
    readonly World world = Shots.Open(new Options { Page = "play/ultimate/1", Width = 640, Height = 360 }, new CountedTime());
    readonly GraphicsContext context = GraphicsContext.CreateHidden();
    readonly Snapshot snapshot = new();
    readonly RendererOwner owner;
    int number;

    public DriverResetTests() => owner = new RendererOwner(context);

    public void Dispose()
    {
        // The renderer deletes its things through the context, so it goes first. One test has
        // already disposed of the owner by then, so a second Dispose must do no harm.
        owner.Dispose();
        context.Dispose();
        world.Dispose();
    }

    [DrawnFact]
    public void APlayGoesOnAsIfTheGraphicsDriverHadNeverBeenReset()
    {
        Run(seconds: 3);
        PixelImage before = Draw();
        context.IsLost = true;
        // Draw asks the owner for its renderer each time, and that is where the lost context has
        // to be renewed.
        Assert.Equal(before.Pixels, Draw().Pixels);
        Assert.False(context.IsLost);
        // A later picture must differ, or a frozen one would pass the comparison above.
        Run(seconds: 1);
        Assert.NotEqual(before.Pixels, Draw().Pixels);
    }

    [DrawnFact]
    public void NothingOfARendererStaysOnTheGraphicsSideWhenItEnds()
    {
        Run(seconds: 1);
        Draw();
        Assert.NotEqual(0, Kept());
        owner.Dispose();
        Assert.Equal(0, Kept());

        int Kept()
        {
            GL gl = context.GL;
            // OpenGL cannot list its objects, so the names 1 to 4000 are tried one by one for each
            // kind. A name used by several kinds counts once.
            return Enumerable.Range(1, 4000).Select(name => (uint)name).Count(name =>
                gl.IsTexture(name) || gl.IsBuffer(name) || gl.IsVertexArray(name) || gl.IsFramebuffer(name) || gl.IsRenderbuffer(name)
                || gl.IsProgram(name) || gl.IsSampler(name) || gl.IsQuery(name));
        }
    }

    void Run(float seconds)
    {
        double end = world.Clock.Seconds + seconds;
        world.Frames.StepUntil(() => world.Clock.Seconds >= end, int.MaxValue);
    }

    PixelImage Draw()
    {
        using World.Scope scope = world.Enter();
        snapshot.Take(world, ++number);
        TargetBuffers picture = owner.Find()!.DrawApart(snapshot, world.Screen.Size);
        picture.BindForReading();
        return Readback.Read(context.GL, picture.Width, picture.Height);
    }
}
