using Engine;
using Engine.Desktop;

namespace Gallery;

/// <summary>Shows a page as long as somebody wants to look at it.</summary>
public static class Windows
{
    public static void Show(Options options)
    {
        if (options.Page.Length == 0) options = options with { Page = Pages.PageList.Name };
        using World world = Shots.Open(options, new RealTime());
        new DesktopWindow(world, new WindowOptions { Title = options.Page, Width = options.Width, Height = options.Height }).Run();
    }
}
