using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The machine cannot draw; the message says so in one sentence for the user.</summary>
public sealed class NoGraphicsException(string message) : Exception(message);

/// <summary>An SDL window with OpenGL 3.3 in it.</summary>
sealed unsafe partial class GraphicsContext : IDisposable
{
    SDL_GLContextState* context;
    delegate* unmanaged<uint> resetStatus;
    bool waitsForScreen, isLost;

    GraphicsContext(SDL_Window* window, SDL_GLContextState* context)
    {
        Window = window;
        Begin(context);
        string driver = GL.GetStringS(StringName.Renderer) ?? "";
        IsSoftware = driver.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase)
            || driver.Contains("software", StringComparison.OrdinalIgnoreCase)
            || driver.Contains("swiftshader", StringComparison.OrdinalIgnoreCase)
            || driver.Contains("GDI Generic", StringComparison.OrdinalIgnoreCase);
        if (IsSoftware) NativeMemory.KeepForPictures();
    }

    public SDL_Window* Window { get; }
    public GL GL { get; private set; } = null!;

    /// <summary>No graphics processor: the same cores draw and run the program.</summary>
    public bool IsSoftware { get; }

    public static GraphicsContext Create(string title, int width, int height, SDL_WindowFlags flags)
    {
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        // Otherwise the first click after another program had the focus would bring the window to the front and be lost.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // Window managers of X11 pass each click on once more, and with its newer input one press then arrives as two.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2", "0");
        KnowAccents();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoGraphicsException(NoWindow(title, SDL_GetError() ?? ""));

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        // Else a driver that was reset draws nothing any more, and does not say so.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION, (int)SDL_GLContextResetNotification.SDL_GL_CONTEXT_RESET_LOSE_CONTEXT);

        SDL_Window* window = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        SDL_GLContextState* context = window == null ? null : SDL_GL_CreateContext(window);
        if (context != null) return new GraphicsContext(window, context);

        string reason = SDL_GetError() ?? "";
        if (window != null) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        throw new NoGraphicsException($"{title} needs a graphics driver with OpenGL 3.3 or newer, and this machine offers none ({reason}).");
    }

    /// <summary>X11 garbles accents in the title of a program that has not said how it writes letters. Numbers stay as they are.</summary>
    static void KnowAccents()
    {
        const int Letters = 0;
        if (!OperatingSystem.IsLinux()) return;
        try { SetLocale(Letters, "C.UTF-8"); }
        catch (DllNotFoundException) { }
    }

    [LibraryImport("libc", EntryPoint = "setlocale", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint SetLocale(int category, string name);

    /// <summary>Why there is no window. Where the desktop says that there is a display, its libraries are what is missing.</summary>
    static string NoWindow(string title, string reason) =>
        OperatingSystem.IsLinux() && Array.Exists(["DISPLAY", "WAYLAND_DISPLAY"], name => Environment.GetEnvironmentVariable(name) is { Length: > 0 })
            ? $"{title} cannot open a window on this display. Are the system's libraries for windows and OpenGL installed? ({reason})"
            : $"{title} needs a display to open its window, and there is none ({reason}).";

    /// <summary>One for pictures that no window shows; needs no display where the driver can do without.</summary>
    public static GraphicsContext CreateHidden()
    {
        const SDL_WindowFlags Hidden = SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        if (Environment.GetEnvironmentVariable("SDL_VIDEO_DRIVER") == null && SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) == 0)
        {
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
            try { return Create("Picture", 64, 64, Hidden); }
            catch (NoGraphicsException) { SDL_ResetHint(SDL_HINT_VIDEO_DRIVER); }
        }

        return Create("Picture", 64, 64, Hidden);
    }

    /// <summary>Whether a finished picture holds the program up until the screen takes it. Some drivers refuse.</summary>
    public bool WaitsForScreen
    {
        get => waitsForScreen;
        set => waitsForScreen = SDL_GL_SetSwapInterval(value ? 1 : 0) && value;
    }

    /// <summary>The driver was reset, and with it went all textures, buffers and shaders.</summary>
    public bool IsLost
    {
        // Some drivers say it once.
        get => isLost || (isLost = resetStatus != null && resetStatus() != 0);
        internal set => isLost = value;
    }

    /// <summary>A headset's own program uses the context, and has to leave it before it ends.</summary>
    public bool IsShared { get; set; }

    /// <summary>Begins anew in the same window after everything was lost; false while the driver is not ready, or a headset not gone.</summary>
    public bool TryRenew()
    {
        if (IsShared) return false;
        if (context != null) SDL_GL_DestroyContext(context);
        context = SDL_GL_CreateContext(Window);
        isLost = context == null;
        if (isLost) return false;
        Begin(context);
        WaitsForScreen = waitsForScreen;
        return true;
    }

    public void Show() => SDL_GL_SwapWindow(Window);

    public (int Width, int Height) PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(Window, &width, &height);
            return (Math.Max(width, 1), Math.Max(height, 1));
        }
    }

    /// <summary>Pictures that the window's display shows in a second; 0 where it doesn't say.</summary>
    public float DisplayRate => SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(Window)) is var mode && mode != null ? mode->refresh_rate : 0;

    void Begin(SDL_GLContextState* made)
    {
        context = made;
        GL = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        string? question = SDL_GL_ExtensionSupported("GL_KHR_robustness") ? "glGetGraphicsResetStatus"
            : SDL_GL_ExtensionSupported("GL_ARB_robustness") ? "glGetGraphicsResetStatusARB" : null;
        resetStatus = question == null ? null : (delegate* unmanaged<uint>)SDL_GL_GetProcAddress(question);
    }

    public void Dispose()
    {
        if (context != null) SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(Window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
