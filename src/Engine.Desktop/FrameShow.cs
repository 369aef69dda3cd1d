using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Desktop.Graphics;
using Engine.Rendering;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Runs a world's frames at their own pace and shows them. With graphics hardware the display sets the pace of the pictures,
/// which show moments between the steps; without, each step gets one picture.
/// </summary>
sealed unsafe class FrameShow : IDisposable
{
    const SDL_WindowFlags OutOfSight = SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED;

    readonly World world;
    readonly GraphicsContext context;
    readonly RendererOwner owner;
    readonly QualityKeeper keeper;
    readonly Snapshot[] snapshots = [new(), new()];
    readonly bool isFluid;
    readonly GCHandle self;
    int taken, sameSize;
    long next, shown;
    bool isShowing;

    public FrameShow(World world, GraphicsContext context)
    {
        (this.world, this.context) = (world, context);
        owner = new RendererOwner(context);
        keeper = QualityKeeper.For(context.IsSoftware);
        context.WaitsForScreen = !context.IsSoftware;
        isFluid = context.WaitsForScreen;
        next = shown = Stopwatch.GetTimestamp();
        world.Frames.On(FramePhase.Picture, TakeSnapshot, int.MaxValue);
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(self));
    }

    /// <summary>A picture of this width and height is drawn and about to be seen.</summary>
    public event Action<int, int>? Drawn;

    public FilmCapture? Film { get; set; }

    /// <summary>Runs the next frame when it is time, and shows a picture or waits.</summary>
    public void Next()
    {
        isShowing = true;
        FitScreen();
        long step = Stopwatch.Frequency / world.Frames.TargetRate, start = Stopwatch.GetTimestamp();
        bool isDue = start >= next;
        if (isDue)
        {
            world.Frames.Step();
            // After a hitch the steps go on from now; they don't run after the time that was lost.
            next = start - next > 3 * step ? start + step : next + step;
        }

        bool isSeen = (SDL_GetWindowFlags(context.Window) & OutOfSight) == 0;
        if (!isSeen || !(isFluid || isDue) || !TryShow(start, step))
        {
            SDL_DelayPrecise((ulong)(Math.Max(next - Stopwatch.GetTimestamp(), 0) * (1e9 / Stopwatch.Frequency)));
            shown = Stopwatch.GetTimestamp();
        }

        isShowing = false;
    }

    /// <summary>Shows the frames that somebody else runs, and holds each back until it is time.</summary>
    public void Accompany(Action collectInput) => world.Frames.On(FramePhase.Picture, () =>
    {
        long step = Stopwatch.Frequency / world.Frames.TargetRate, now = Stopwatch.GetTimestamp();
        if (next > now) SDL_DelayPrecise((ulong)((next - now) * (1e9 / Stopwatch.Frequency)));
        next = Math.Max(next, now) + step;
        collectInput();
        FitScreen();
        TryShow(Stopwatch.GetTimestamp(), step);
    }, int.MaxValue);

    public int QualityLevel => keeper.Level;

    /// <summary>The window has got what one eye of a headset sees.</summary>
    public void ShowMirrored()
    {
        (int width, int height) = context.PixelSize;
        Film?.Invoke(0, width, height, null);
        Drawn?.Invoke(width, height);
        context.Show();
    }

    /// <summary>Tells how much of the time for a headset's picture this one took; 1 = all of it.</summary>
    public void Note(float taken) => keeper.Note(taken);

    /// <summary>Draws what both eyes of a headset see at a moment between the last two steps.</summary>
    public void Draw(float share, ReadOnlySpan<EyePicture> eyes)
    {
        if (FindRenderer() is not { } renderer) return;
        renderer.Draw(snapshots[taken & 1], snapshots[(taken + 1) & 1], share, eyes);
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(self));
        self.Free();
        owner.Dispose();
    }

    bool TryShow(long start, long step)
    {
        float share = isFluid ? 1 - (next - Stopwatch.GetTimestamp()) / (float)step : 1;
        (int width, int height) = context.PixelSize;
        if (FindRenderer() is not { } renderer) return false;
        renderer.Draw(snapshots[taken & 1], snapshots[(taken + 1) & 1], share, width, height);
        Drawn?.Invoke(width, height);
        SDL_GL_SwapWindow(context.Window);

        long now = Stopwatch.GetTimestamp();
        // A menu alone is drawn in no time, and says nothing about a field.
        if (renderer.HasField) keeper.Note(isFluid ? PaceOf(step).ShareOf(renderer.CardSeconds, (now - shown) / (float)Stopwatch.Frequency) : (now - start) / (float)step);
        shown = now;
        return true;
    }

    SceneRenderer? FindRenderer()
    {
        if (owner.Find() is not { } renderer) return null;
        (renderer.Quality, renderer.Film) = (keeper.Quality, Film);
        return renderer;
    }

    DisplayPace PaceOf(long step)
    {
        float seconds = step / (float)Stopwatch.Frequency;
        return new DisplayPace(context.DisplayRate is > 0 and var rate ? 1 / rate : seconds, seconds);
    }

    void TakeSnapshot()
    {
        taken++;
        snapshots[taken & 1].Take(world, taken);
    }

    /// <summary>Every frame: the window may have moved to a display with other pixels.</summary>
    void FitScreen()
    {
        const int Settled = 90;
        (int width, int height) = context.PixelSize;
        var size = new Vector2(width, height);
        sameSize = size == world.Screen.Size ? sameSize + 1 : 0;
        if (sameSize == Settled && context.IsSoftware) NativeMemory.GiveBack();
        world.Screen.Resize(size, SDL_GetWindowDisplayScale(context.Window));
    }

    /// <summary>While the user drags an edge, some systems keep the program inside its question for events; the picture goes on from here.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Watch(nint show, SDL_Event* happened)
    {
        const int WhileResizing = 1;
        if (happened->Type != SDL_EventType.SDL_EVENT_WINDOW_EXPOSED || happened->window.data1 != WhileResizing) return true;
        var target = (FrameShow)GCHandle.FromIntPtr(show).Target!;
        if (target.isShowing) return true;
        try { target.Next(); }
        catch (Exception exception) { target.world.Log.Exception(exception, "picture while resizing"); }
        return true;
    }
}
