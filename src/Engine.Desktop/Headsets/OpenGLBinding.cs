/*
 * Describes the OpenGL context to the OpenXR runtime and opens a session with it. CreateSession
 * picks one platform binding (Windows, then EGL, then GLX as the remaining case), hangs it on the
 * session description's Next pointer and makes the call. The handles come from whichever context
 * is current on the calling thread, so the window's context must be current first. The result code
 * is returned as it is, for the caller to test.
 */
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop.Headsets;

/// <summary>Tells a headset which OpenGL context draws for it: the one that is current.</summary>
static unsafe class OpenGLBinding
{
    const int FbConfigId = 0x8013, Screen = 0x800C;

    /// <summary>Opens the session with the context of this system and window.</summary>
    public static int CreateSession(OpenXr xr, ulong* session)
    {
        var info = new XrSessionCreateInfo { Type = XrType.SessionCreateInfo, System = xr.System };
        if (OperatingSystem.IsWindows())
        {
            var windows = new XrOpenGLWindows { Type = XrType.OpenGLWindows, Device = Ask("wglGetCurrentDC"), Context = Ask("wglGetCurrentContext") };
            // The binding is a local, so the call must be made before this method returns; the
            // runtime reads it through Next.
            info.Next = &windows;
            return xr.Call.CreateSession(xr.Instance, &info, session);
        }

        if (OpenXr.IsEgl)
        {
            var egl = new XrOpenGLEgl
            {
                Type = XrType.OpenGLEgl,
                GetProcAddress = SDL_EGL_GetProcAddress("eglGetProcAddress"),
                Display = SDL_EGL_GetCurrentDisplay(),
                Config = SDL_EGL_GetCurrentConfig(),
                Context = (nint)SDL_GL_GetCurrentContext(),
            };
            info.Next = &egl;
            return xr.Call.CreateSession(xr.Instance, &info, session);
        }

        XrOpenGLXlib x11 = FromX11();
        info.Next = &x11;
        return xr.Call.CreateSession(xr.Instance, &info, session);
    }

    /// <summary>The context knows the number of its configuration; the display knows the rest.</summary>
    static XrOpenGLXlib FromX11()
    {
        nint display = Ask("glXGetCurrentDisplay"), context = Ask("glXGetCurrentContext");
        int number = 0, screen = 0, count;
        var query = (delegate* unmanaged<nint, nint, int, int*, int>)Find("glXQueryContext");
        query(display, context, FbConfigId, &number);
        query(display, context, Screen, &screen);
        // Name and value pairs ended by 0. Asking for the context's own configuration number
        // narrows the choice to that one configuration.
        int* wanted = stackalloc int[] { FbConfigId, number, 0 };
        nint* configs = ((delegate* unmanaged<nint, int, int*, int*, nint*>)Find("glXChooseFBConfig"))(display, screen, wanted, &count);
        nint config = count > 0 ? configs[0] : 0;
        nint* visual = config == 0 ? null : ((delegate* unmanaged<nint, nint, nint*>)Find("glXGetVisualFromFBConfig"))(display, config);
        // XVisualInfo begins with a pointer followed by the id as an unsigned long, so word 1 is
        // the visual's id. It stays 0 when no configuration or visual was found.
        return new XrOpenGLXlib
        {
            Type = XrType.OpenGLXlib,
            Display = display,
            Visual = visual == null ? 0 : (uint)visual[1],
            Config = config,
            Drawable = Ask("glXGetCurrentDrawable"),
            Context = context,
        };
    }

    /// <summary>
    /// The cast fits only functions that take nothing and return one pointer-sized handle.
    /// </summary>
    static nint Ask(string function) => ((delegate* unmanaged<nint>)Find(function))();

    static nint Find(string function) => SDL_GL_GetProcAddress(function);
}
