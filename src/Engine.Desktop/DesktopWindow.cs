using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Desktop.Graphics;
using Engine.Desktop.Headsets;
using Engine.Rendering;
using Engine.Ui;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Shows a world in a window, and brings in what the user does there, until the user closes it.</summary>
public sealed unsafe class DesktopWindow(World world, WindowOptions options)
{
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
    /// <param name="play">Runs them itself, each at its own pace, and the window closes when it ends.</param>
    /// <exception cref="NoGraphicsException">The machine has no display or no usable OpenGL.</exception>
    public void Run(Action? play = null)
    {
        using GraphicsContext context = GraphicsContext.Create(options.Title, options.Width, options.Height,
            SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        SetIcon(context.Window);
        var place = new WindowPlace(world, context.Window);
        place.Restore();
        place.Show();

        using var input = new WindowInput(world, context);
        input.Closing += () => isClosing = true;
        input.FullScreenAsked += () => SwitchFullScreen(context.Window);
        input.PlaceChanged += place.Remember;
        world.Frames.On(FramePhase.Picture, () => LeaveFullScreen(context.Window), int.MaxValue);
        // The system or a terminal asks the program to end: then it closes like any window.
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        using var show = new FrameShow(world, context);
        show.Drawn += (width, height) =>
        {
            if (isClosing || world.Clock.UnscaledSeconds < pictureAt) return;
            picture = Readback.Read(context.GL, width, height);
            isClosing = true;
        };
        if (options.Recorder is { } recorder) show.Film = (buffer, width, height, addScreens) => recorder.Capture(context.GL, buffer, width, height, addScreens);
        using var headset = new WornHeadset(world, context, show, options);
        if (play != null)
        {
            show.Accompany(input.Collect);
            play();
            isClosing = true;
        }

        while (!isClosing && !headset.IsOver)
        {
            input.Collect();
            if (!headset.TryNext()) show.Next();
        }

        place.Remember();
        Leave(context.Window);
    }

    void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        isClosing = true;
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

    /// <summary>Escape does, unless it has just closed something.</summary>
    void LeaveFullScreen(SDL_Window* window)
    {
        if (world.Input.WasPressed(Key.Escape) && world.Get<Focus>() is { HasCancelled: false, Dropped: null }) SDL_SetWindowFullscreen(window, false);
    }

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
