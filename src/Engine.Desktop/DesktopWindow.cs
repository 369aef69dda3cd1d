using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Desktop.Graphics;
using Engine.Rendering;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Shows a world in a window, and brings in what the user does there, until the user closes it.</summary>
public sealed unsafe class DesktopWindow(World world, WindowOptions options)
{
    const int SmallestWidth = 640, SmallestHeight = 360;
    const SDL_WindowFlags OutOfSight = SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED;

    readonly Snapshot[] snapshots = [new(), new()];
    int taken;
    volatile bool isClosing;
    float pictureAt = float.PositiveInfinity;
    PixelImage? picture;

    /// <summary>Opens the window, runs the world in it for so many seconds, and returns what the window then shows; null when it was closed before.</summary>
    public PixelImage? RunForPicture(float seconds)
    {
        pictureAt = seconds;
        Run();
        return picture;
    }

    /// <summary>Runs the world's frames until the window is closed.</summary>
    /// <exception cref="NoGraphicsException">The machine has no display or no usable OpenGL.</exception>
    public void Run()
    {
        using GraphicsContext context = GraphicsContext.Create(options.Title, options.Width, options.Height,
            SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        SDL_SetWindowMinimumSize(context.Window, SmallestWidth, SmallestHeight);
        SetIcon(context.Window);
        var place = new WindowPlace(world, context.Window);
        place.Restore();
        SDL_ShowWindow(context.Window);

        using var input = new WindowInput(world, context);
        input.Closing += () => isClosing = true;
        input.FullScreenAsked += () => SwitchFullScreen(context.Window);
        input.PlaceChanged += place.Remember;
        // The system or a terminal asks the program to end: then it closes like any window.
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        world.Frames.On(FramePhase.Picture, TakeSnapshot, int.MaxValue);
        ShowFrames(context, input);

        place.Remember();
        Leave(context.Window);
    }

    void ShowFrames(GraphicsContext context, WindowInput input)
    {
        var renderer = new SceneRenderer(context.GL);
        var keeper = new QualityKeeper(context.IsSoftware ? Quality.SoftwareLevel : 0);
        // With graphics hardware the display sets the pace and sees moments between the steps; without, it gets one picture a step.
        bool isFluid = SDL_GL_SetSwapInterval(context.IsSoftware ? 0 : 1) && !context.IsSoftware;
        long next = Stopwatch.GetTimestamp(), shown = next;
        while (!isClosing)
        {
            input.Collect();
            FitScreen(context);
            long step = Stopwatch.Frequency / world.Frames.TargetRate, start = Stopwatch.GetTimestamp();
            bool isDue = start >= next;
            if (isDue)
            {
                world.Frames.Step();
                // After a hitch the steps go on from now; they don't run after the time that was lost.
                next = start - next > 3 * step ? start + step : next + step;
            }

            bool isSeen = (SDL_GetWindowFlags(context.Window) & OutOfSight) == 0;
            if (!isSeen || (!isFluid && !isDue))
            {
                SDL_DelayPrecise((ulong)(Math.Max(next - Stopwatch.GetTimestamp(), 0) * (1e9 / Stopwatch.Frequency)));
                shown = Stopwatch.GetTimestamp();
                continue;
            }

            float share = isFluid ? 1 - (next - Stopwatch.GetTimestamp()) / (float)step : 1;
            (int width, int height) = context.PixelSize;
            renderer.Quality = keeper.Quality;
            renderer.Draw(snapshots[taken & 1], snapshots[(taken + 1) & 1], share, width, height);
            if (world.Clock.UnscaledSeconds >= pictureAt)
            {
                picture = Readback.Take(context.GL, width, height);
                isClosing = true;
            }

            SDL_GL_SwapWindow(context.Window);

            long now = Stopwatch.GetTimestamp();
            keeper.Note((now - (isFluid ? shown : start)) / (float)step);
            shown = now;
        }
    }

    void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        isClosing = true;
    }

    void TakeSnapshot()
    {
        taken++;
        snapshots[taken & 1].Take(world, taken);
    }

    /// <summary>Every frame: the window may have moved to a display with other pixels.</summary>
    void FitScreen(GraphicsContext context)
    {
        (int width, int height) = context.PixelSize;
        world.Screen.Resize(new Vector2(width, height), SDL_GetWindowDisplayScale(context.Window));
    }

    /// <summary>The window is gone at once; what the program still has to send gets a moment.</summary>
    void Leave(SDL_Window* window)
    {
        const double Patience = 2;
        SDL_HideWindow(window);
        world.Quit();
        long start = Stopwatch.GetTimestamp();
        while (world.Jobs.IsBusy && Stopwatch.GetElapsedTime(start).TotalSeconds < Patience)
        {
            world.Frames.Step();
            Thread.Sleep(5);
        }
    }

    static void SwitchFullScreen(SDL_Window* window) =>
        SDL_SetWindowFullscreen(window, (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    void SetIcon(SDL_Window* window)
    {
        if (options.Icon is not { } icon) return;
        var pixels = new byte[icon.Pixels.Length];
        int row = icon.Width * 4;
        for (int y = 0; y < icon.Height; y++) icon.Pixels.AsSpan(y * row, row).CopyTo(pixels.AsSpan((icon.Height - 1 - y) * row));
        fixed (byte* first = pixels)
        {
            SDL_Surface* surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PIXELFORMAT_RGBA32, (nint)first, row);
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }
}
