using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// A software renderer takes megabytes for each picture and gives them back after it; on Linux the system then clears the same
/// pages again and again, which costs a fifth of the time. Here the program keeps them.
/// </summary>
static partial class NativeMemory
{
    const int TrimThreshold = -1, MapThreshold = -3, Kept = 256 << 20, LargestKept = 32 << 20;

    public static void KeepForPictures()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetOption(TrimThreshold, Kept);
            SetOption(MapThreshold, LargestKept);
        }
        catch (Exception exception) when (exception is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library: its own way with memory will do.
        }
    }

    /// <summary>Lets go of what pictures of other sizes needed.</summary>
    public static void GiveBack()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { Trim(0); }
        catch (Exception exception) when (exception is EntryPointNotFoundException or DllNotFoundException) { }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nint kept);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
