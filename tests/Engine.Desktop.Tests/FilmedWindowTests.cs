/*
 * Records real frames from a hidden context and checks what a finished film leaves behind. Film
 * starts a recording, captures a frame and waits until the file has content; the tests then stop
 * it and step the world until the preview is offered. The constructor enters the world's scope for
 * the whole test, and Dispose leaves it before the world ends.
 */
using Engine.Desktop.Recording;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Tests;

[Collection("windows")]
public sealed class FilmedWindowTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("film-").FullName;
    readonly World world = new();
    readonly World.Scope scope;
    readonly GraphicsContext context = GraphicsContext.CreateHidden();
    readonly WindowRecorder recorder;

    public FilmedWindowTests()
    {
        scope = world.Enter();
        recorder = new WindowRecorder(folder, "", folder);
        recorder.Initialize();
    }

    public void Dispose()
    {
        world.Quit();
        context.Dispose();
        scope.Dispose();
        world.Dispose();
        // The film lies in this folder, so it goes last, after the world has quit.
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The window's new things have the numbers of those that went with the driver.</summary>
    [DrawnFact]
    public void AFilmAfterAResetOfTheDriverLeavesTheWindowItsThings()
    {
        Film();
        recorder.StopRecording();
        Assert.True(world.Frames.StepUntil(() => recorder.IsPreviewAvailable));
        Assert.True(context.TryRenew());
        GL gl = context.GL;
        uint buffer = gl.GenFramebuffer();
        // A generated name becomes a framebuffer only when it is bound; without this,
        // IsFramebuffer would be false in any case.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer);
        Film();
        // If the recorder still deleted its old objects by number, it could hit this new
        // framebuffer.
        Assert.True(gl.IsFramebuffer(buffer));
    }

    /// <summary>It takes its time on a slow disk, and another sign-in makes the panel anew.</summary>
    [DrawnFact]
    public void AFilmIsOfferedWhenAllOfItIsWritten()
    {
        Film();
        recorder.StopRecording();
        recorder.Initialize();
        Assert.False(recorder.IsPreviewAvailable);
        Assert.True(world.Frames.StepUntil(() => recorder.IsPreviewAvailable));
        Assert.False(recorder.IsRecording);
    }

    void Film()
    {
        recorder.StartRecording("play");
        (int width, int height) = context.PixelSize;
        Assert.True(recorder.Capture(context.GL, 0, width, height, null));
        // FileInfo remembers what it first read, so a new one is made for each look.
        Assert.True(SpinWait.SpinUntil(() => new FileInfo(recorder.PreviewFilePath) is { Exists: true, Length: > 0 }, TimeSpan.FromSeconds(10)));
    }
}
