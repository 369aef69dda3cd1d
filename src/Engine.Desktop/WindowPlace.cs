using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Where the window stood when it was last closed, so that it opens there again. It opens whole, with its title bar, whatever display
/// is there: not every system sees to that.
/// </summary>
sealed unsafe class WindowPlace(World world, SDL_Window* window)
{
    const string Key = "WINDOW_PLACE";

    /// <summary>In units that look equally large on all displays: what the screens are made for.</summary>
    const int SmallestWidth = 640, SmallestHeight = 360;

    enum Size { Free, Maximized, FullScreen }

    SDL_Rect last;
    Size size;
    float scale;

    public void Restore()
    {
        KeepReadable();
        string[] words = world.Preferences.GetText(Key).Split(' ');
        var numbers = new int[5];
        bool isKnown = words.Length == numbers.Length;
        for (int i = 0; isKnown && i < numbers.Length; i++)
            isKnown = int.TryParse(words[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out numbers[i]);
        if (!isKnown)
        {
            PlaceFirst();
            return;
        }

        var wanted = new SDL_Rect { x = numbers[0], y = numbers[1], w = numbers[2], h = numbers[3] };
        // The display on which the window stood may be gone; then this is the nearest.
        last = Fit(wanted, RoomOn(SDL_GetDisplayForRect(&wanted)));
        SDL_SetWindowSize(window, last.w, last.h);
        SDL_SetWindowPosition(window, last.x, last.y);
        size = (Size)numbers[4];
        if (size == Size.Maximized) SDL_MaximizeWindow(window);
        if (size == Size.FullScreen) SDL_SetWindowFullscreen(window, true);
    }

    /// <summary>Some desktops draw around a window only when it is there: then it makes room for that.</summary>
    public void Show()
    {
        SDL_ShowWindow(window);
        SDL_SyncWindow(window);
        SDL_Rect now = Now(), fitting = Fit(now, RoomOn(SDL_GetDisplayForWindow(window)));
        if (size != Size.Free) return;
        if (fitting.w < now.w || fitting.h < now.h) SDL_SetWindowSize(window, fitting.w, fitting.h);
        // A desktop may leave a window where it is although its title bar is then above the display.
        if (fitting.x != now.x || fitting.y != now.y) SDL_SetWindowPosition(window, fitting.x, fitting.y);
    }

    /// <summary>Notes the place, and whether the window fills the screen; then the place before is the one to come back to.</summary>
    public void Remember()
    {
        KeepReadable();
        SDL_WindowFlags flags = SDL_GetWindowFlags(window);
        if ((flags & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) != 0) return;
        size = (flags & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0 ? Size.FullScreen
            : (flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0 ? Size.Maximized : Size.Free;
        if (size == Size.Free) last = Now();
        if (last.w > 0) world.Preferences.Set(Key, string.Create(CultureInfo.InvariantCulture, $"{last.x} {last.y} {last.w} {last.h} {(int)size}"));
    }

    /// <summary>The place nearest to the wanted one at which all of the window is inside.</summary>
    internal static SDL_Rect Fit(SDL_Rect wanted, SDL_Rect room)
    {
        int width = Math.Min(wanted.w, room.w), height = Math.Min(wanted.h, room.h);
        return new SDL_Rect
        {
            x = Math.Clamp(wanted.x, room.x, room.x + room.w - width),
            y = Math.Clamp(wanted.y, room.y, room.y + room.h - height),
            w = width,
            h = height,
        };
    }

    /// <summary>Some systems, like Windows, measure windows in pixels; on a dense display the first one would be tiny there.</summary>
    void PlaceFirst()
    {
        SDL_Rect first = Now(), room = RoomOn(SDL_GetDisplayForWindow(window));
        (first.w, first.h) = ((int)(first.w * scale), (int)(first.h * scale));
        (first.x, first.y) = (room.x + (room.w - first.w) / 2, room.y + (room.h - first.h) / 2);
        first = Fit(first, room);
        SDL_SetWindowSize(window, first.w, first.h);
        // Other desktops know better where there is room.
        if (OperatingSystem.IsWindows()) SDL_SetWindowPosition(window, first.x, first.y);
    }

    /// <summary>A display without its taskbar and without what the system draws around the window.</summary>
    SDL_Rect RoomOn(SDL_DisplayID display)
    {
        SDL_Rect room;
        int top, left, bottom, right;
        if (!SDL_GetDisplayUsableBounds(display, &room)) return Now();
        if (!SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right)) return room;
        return new SDL_Rect { x = room.x + left, y = room.y + top, w = room.w - left - right, h = room.h - top - bottom };
    }

    SDL_Rect Now()
    {
        SDL_Rect now;
        SDL_GetWindowPosition(window, &now.x, &now.y);
        SDL_GetWindowSize(window, &now.w, &now.h);
        return now;
    }

    /// <summary>The smallest size follows the display: half as many points in each direction show half of each letter.</summary>
    void KeepReadable()
    {
        float now = Math.Max(SDL_GetWindowDisplayScale(window) / SDL_GetWindowPixelDensity(window), 1);
        if (now == scale || !float.IsFinite(now)) return;
        scale = now;
        SDL_Rect room = RoomOn(SDL_GetDisplayForWindow(window));
        SDL_SetWindowMinimumSize(window, Math.Min((int)(SmallestWidth * scale), room.w), Math.Min((int)(SmallestHeight * scale), room.h));
    }
}
