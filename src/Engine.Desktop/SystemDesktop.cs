using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The clipboard and the browser of the user's desktop. The clipboard is there while a window is open.</summary>
public sealed unsafe partial class SystemDesktop : IDesktop
{
    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public bool KeepsScreenOn
    {
        get => !SDL_ScreenSaverEnabled();
        set => _ = value ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    }

    public void OpenAddress(Uri address)
    {
        // Others could start programs or open files.
        if (address.IsAbsoluteUri && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps)) SDL_OpenURL(address.AbsoluteUri);
    }

    /// <summary>Says in a box why the program cannot go on; false when there is no display for it.</summary>
    public static bool ShowError(string title, string text)
    {
        const uint ErrorIcon = 0x10;
        // Windows itself: the program's own libraries may be what is missing.
        if (OperatingSystem.IsWindows()) return MessageBox(0, text, title, ErrorIcon) != 0;
        try { return SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null); }
        catch (DllNotFoundException) { return false; }
    }

    /// <summary>On Windows a program with windows of its own gets no console; started from one, it can write there after this.</summary>
    public static void JoinConsole()
    {
        const int OfParent = -1;
        if (OperatingSystem.IsWindows()) AttachConsole(OfParent);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}
