using Engine;

namespace Orvane;

/// <summary>
/// Writes the log beside the user's data: a file for this run and one for what was before. A long run starts a new one from time to
/// time, and a line that finds no room on the disk is lost.
/// </summary>
public sealed class LogFile : IDisposable
{
    readonly bool alsoToConsole;
    readonly int mostLetters;
    StreamWriter? file;
    int letters;

    /// <param name="folder">Without one the console hears of errors.</param>
    public LogFile(Log log, string? folder, bool alsoToConsole, int mostLetters = 4_000_000)
    {
        Path = folder == null ? null : System.IO.Path.Combine(folder, "log.txt");
        (this.alsoToConsole, this.mostLetters) = (alsoToConsole, mostLetters);
        log.Written += Write;
        try { Begin(); }
        catch (Exception exception) when (IsOutside(exception)) { Console.Error.WriteLine($"No log is written: {exception.Message}"); }
    }

    public string? Path { get; }

    public void Dispose()
    {
        try { file?.Dispose(); }
        catch (Exception exception) when (IsOutside(exception)) { }
    }

    void Begin()
    {
        if (Path == null) return;
        if (File.Exists(Path)) File.Move(Path, System.IO.Path.ChangeExtension(Path, null) + "-before.txt", overwrite: true);
        file = new StreamWriter(Path) { AutoFlush = true };
        letters = 0;
    }

    void Write(LogEntry entry)
    {
#pragma warning disable RS0030 // It is there before the world, and people compare its times with their own clock.
        string line = $"{DateTime.Now:HH:mm:ss.fff} {entry.Kind}: {Discretion.Hide(entry.Text)}";
#pragma warning restore RS0030
        try
        {
            if (file != null && letters > mostLetters)
            {
                file.Dispose();
                Begin();
            }

            file?.WriteLine(line);
            letters += line.Length;
        }
        catch (Exception exception) when (IsOutside(exception)) { }

        if (alsoToConsole || entry.Kind >= LogKind.Error) Console.Error.WriteLine(line);
    }

    /// <summary>A full disk, a missing right, or a file that was closed because of one of them.</summary>
    static bool IsOutside(Exception exception) => exception is IOException or UnauthorizedAccessException or ObjectDisposedException;
}
