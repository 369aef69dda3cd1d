using System.Diagnostics;
using System.Numerics;
using Engine.Desktop.Graphics;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Headsets;

/// <summary>
/// Runs a world's frames by the clock of a headset and shows them to both eyes. The head is where it is in each picture,
/// though the world steps less often. The window shows what the left eye sees.
/// </summary>
sealed class HeadsetShow : IDisposable
{
    const int MostSteps = 3;

    /// <summary>Of the screens that hang in the room, whatever the window's is.</summary>
    static readonly Vector2 ScreenSize = new(1280, 720);

    readonly World world;
    readonly GraphicsContext context;
    readonly FrameShow flat;
    readonly OpenXr xr;
    readonly HeadsetSession session;
    long next, shown;
    float share;
    bool isWorn;

    /// <param name="find">The first function of a headset's library; without one the system is asked for it.</param>
    /// <exception cref="NoHeadsetException">There is none, or it refuses to work.</exception>
    public HeadsetShow(World world, GraphicsContext context, FrameShow flat, nint find = 0)
    {
        (this.world, this.context, this.flat) = (world, context, flat);
        xr = new OpenXr(world.Outside.Device.ProductName, find);
        try { session = new HeadsetSession(xr, context.GL); }
        catch (NoHeadsetException)
        {
            xr.Dispose();
            throw;
        }

        context.IsShared = true;
    }

    public bool IsOver => session.IsOver;

    HeadOrigin Origin => world.Get<CameraSet>().All.FirstOrDefault(static camera => camera.Head != HeadOrigin.None)?.Head ?? HeadOrigin.None;

    /// <summary>Shows the next picture, in the window alone while nobody wears the headset.</summary>
    /// <exception cref="NoHeadsetException">It is gone, or the graphics driver was reset, which ends its pictures, too.</exception>
    public void Next()
    {
        if (context.IsLost) throw new NoHeadsetException("The graphics driver was reset.");
        session.Listen();
        if (session.IsRunning != isWorn)
        {
            isWorn = session.IsRunning;
            // The headset is faster than the screen on the desk and must not wait for it.
            context.WaitsForScreen = !isWorn && !context.IsSoftware;
            if (isWorn) world.Screen.Resize(ScreenSize, 1);
            else world.Input.Headset = default;
        }

        if (!isWorn)
        {
            flat.Next();
            return;
        }

        bool isSeen = session.WaitForFrame();
        long start = Stopwatch.GetTimestamp();
        Step();
        // The step may have chosen another view, and with it another origin.
        isSeen &= Origin != HeadOrigin.None;
        session.Show(Origin, isSeen ? Draw : null);
        if (isSeen) Note(Stopwatch.GetElapsedTime(start));
        else flat.ShowMirrored();
    }

    public void Dispose()
    {
        context.WaitsForScreen = !context.IsSoftware;
        session.Dispose();
        xr.Dispose();
        context.IsShared = false;
    }

    void Step()
    {
        long step = 1_000_000_000 / world.Frames.TargetRate, now = session.DisplayTime;
        // After a hitch the steps go on from now; they don't run after the time that was lost.
        if (now - next > MostSteps * step) next = now;
        while (next <= now)
        {
            world.Input.Headset = session.ReadDevices(Origin);
            world.Frames.Step();
            next += step;
        }

        share = 1 - (next - now) / (float)step;
    }

    /// <summary>A graphics card goes on after the program: that it is late only shows when the headset leaves out a picture.</summary>
    void Note(TimeSpan worked)
    {
        const float Nanoseconds = 1e9f;
        float pictures = (session.DisplayTime - shown) / (float)session.Period;
        shown = session.DisplayTime;
        flat.Note(MathF.Max((float)worked.TotalSeconds * Nanoseconds / session.Period, pictures > 1.5f ? pictures : 0));
    }

    void Draw(ReadOnlySpan<EyePicture> eyes)
    {
        flat.Draw(share, eyes);
        Mirror(eyes[0]);
    }

    /// <summary>What lies straight ahead is in the window's middle.</summary>
    void Mirror(in EyePicture picture)
    {
        (int width, int height) = context.PixelSize;
        Eye eye = picture.Eye;
        Vector2 seen = eye.Middle(width / (float)height), size = new(picture.Width, picture.Height);
        Vector2 corner = new(eye.Left, eye.Bottom), pixels = size / (new Vector2(eye.Right, eye.Top) - corner);
        Vector2 low = (-seen - corner) * pixels, high = (seen - corner) * pixels;
        context.GL.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.Buffer);
        context.GL.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        context.GL.BlitFramebuffer((int)low.X, (int)low.Y, (int)high.X, (int)high.Y, 0, 0, width, height,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        context.GL.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        flat.ShowMirrored();
    }
}
