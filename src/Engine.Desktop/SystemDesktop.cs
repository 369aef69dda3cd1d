using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The clipboard and the browser of the user's desktop. The clipboard is there while a window is open.</summary>
public sealed class SystemDesktop : IDesktop
{
    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public void OpenAddress(Uri address)
    {
        // Others could start programs or open files.
        if (address.IsAbsoluteUri && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps)) SDL_OpenURL(address.AbsoluteUri);
    }
}
