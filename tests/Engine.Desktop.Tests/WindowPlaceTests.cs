using SDL;

namespace Engine.Desktop.Tests;

public class WindowPlaceTests
{
    [Theory]
    // A laptop's display, less its taskbar and the window's own title bar.
    [InlineData("43 4 1280 720", "4 23 1358 721", "43 23 1280 720")]
    [InlineData("-128 24 1280 720", "4 23 792 533", "4 23 792 533")]
    // The large display is unplugged; the one that is left lies to the left of where it was.
    [InlineData("1500 300 2000 1200", "4 23 1358 721", "4 23 1358 721")]
    [InlineData("3000 300 800 500", "4 23 1358 721", "562 244 800 500")]
    // A second display at the left.
    [InlineData("-1800 100 1280 720", "-1916 23 1912 1000", "-1800 100 1280 720")]
    public void AWindowOpensWholeOnTheDisplayThatIsThere(string wanted, string room, string expected) =>
        Assert.Equal(Read(expected), WindowPlace.Fit(Read(wanted), Read(room)));

    static SDL_Rect Read(string text) => Array.ConvertAll(text.Split(' '), int.Parse) is [var x, var y, var w, var h]
        ? new SDL_Rect { x = x, y = y, w = w, h = h } : throw new FormatException(text);
}
