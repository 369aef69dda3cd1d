using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Gallery;

/// <summary>Runs only while this thread does: on a busy machine the one fair clock. Where there is none, it is an ordinary one.</summary>
static partial class ThreadClock
{
    const int OfThisThread = 3;

    public static double Milliseconds =>
        OperatingSystem.IsLinux() && Read(OfThisThread, out Time time) == 0 ? time.Seconds * 1e3 + time.Nanoseconds / 1e6 : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Time time);

    struct Time
    {
        public nint Seconds, Nanoseconds;
    }
}
