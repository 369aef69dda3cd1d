using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Where the window stood when it was last closed, so that it opens there again.</summary>
sealed unsafe class WindowPlace(World world, SDL_Window* window)
{
    const string Key = "WINDOW_PLACE";
    const int Smallest = 320, Reachable = 64;

    enum Size { Free, Maximized, FullScreen }

    SDL_Rect last;
    Size size;

    public void Restore()
    {
        FitDisplay();
        string[] words = world.Preferences.GetText(Key).Split(' ');
        var numbers = new int[5];
        if (words.Length != numbers.Length) return;
        for (int i = 0; i < numbers.Length; i++)
            if (!int.TryParse(words[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out numbers[i])) return;

        last = new SDL_Rect { x = numbers[0], y = numbers[1], w = Math.Max(numbers[2], Smallest), h = Math.Max(numbers[3], Smallest) };
        SDL_SetWindowSize(window, last.w, last.h);
        if (IsReachable(last)) SDL_SetWindowPosition(window, last.x, last.y);
        size = (Size)numbers[4];
        if (size == Size.Maximized) SDL_MaximizeWindow(window);
        if (size == Size.FullScreen) SDL_SetWindowFullscreen(window, true);
    }

    /// <summary>Some systems, like Windows, measure windows in pixels; on a dense display the first window would be tiny there.</summary>
    void FitDisplay()
    {
        const float TitleBar = 40;
        float scale = SDL_GetWindowDisplayScale(window) / SDL_GetWindowPixelDensity(window);
        SDL_Rect free;
        if (!(scale > 1) || !SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &free)) return;
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        SDL_SetWindowSize(window, (int)Math.Min(width * scale, free.w), (int)Math.Min(height * scale, free.h - TitleBar * scale));
        SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
    }

    /// <summary>Notes the place, and whether the window fills the screen; then the place before is the one to come back to.</summary>
    public void Remember()
    {
        SDL_WindowFlags flags = SDL_GetWindowFlags(window);
        if ((flags & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) != 0) return;
        size = (flags & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0 ? Size.FullScreen
            : (flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0 ? Size.Maximized : Size.Free;
        if (size == Size.Free)
        {
            int x, y, width, height;
            SDL_GetWindowPosition(window, &x, &y);
            SDL_GetWindowSize(window, &width, &height);
            last = new SDL_Rect { x = x, y = y, w = width, h = height };
        }

        if (last.w > 0) world.Preferences.Set(Key, string.Create(CultureInfo.InvariantCulture, $"{last.x} {last.y} {last.w} {last.h} {(int)size}"));
    }

    /// <summary>The display on which the window stood may be gone; enough of its title bar has to be on one that is there.</summary>
    static bool IsReachable(SDL_Rect place)
    {
        using SDLArray<SDL_DisplayID>? displays = SDL_GetDisplays();
        for (int i = 0; i < (displays?.Count ?? 0); i++)
        {
            SDL_Rect free;
            if (!SDL_GetDisplayUsableBounds(displays![i], &free)) continue;
            if (place.x + place.w >= free.x + Reachable && place.x <= free.x + free.w - Reachable
                && place.y >= free.y - 8 && place.y <= free.y + free.h - Reachable)
                return true;
        }

        return false;
    }
}
