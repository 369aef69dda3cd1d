/*
 * Listens to a log and writes each entry as a timed line to log.txt in the given folder, flushed
 * at once; errors, or all entries if asked, also go to the console's error stream.
 */
using Engine;

namespace Orvane.Desktop;

/// <summary>Writes the log beside the user's data, a file for this run and one for the run before.</summary>
sealed class LogFile : IDisposable
{
    readonly StreamWriter? file;
    readonly bool alsoToConsole;

    public LogFile(Log log, string folder, bool alsoToConsole)
    {
        Path = System.IO.Path.Combine(folder, "log.txt");
        this.alsoToConsole = alsoToConsole;
        log.Written += Write;
        try
        {
            Directory.CreateDirectory(folder);
            // The writer below empties whatever stands at Path, so the last run's file has to be
            // moved away first.
            if (File.Exists(Path)) File.Move(Path, System.IO.Path.Combine(folder, "log-before.txt"), overwrite: true);
            file = new StreamWriter(Path) { AutoFlush = true };
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // With file left null, Write skips the file and still serves the console.
            Console.Error.WriteLine($"No log is written: {exception.Message}");
        }
    }

    public string Path { get; }

    public void Dispose() => file?.Dispose();

    void Write(LogEntry entry)
    {
        string line = $"{DateTime.Now:HH:mm:ss.fff} {entry.Kind}: {Discretion.Hide(entry.Text)}";
        file?.WriteLine(line);
        if (alsoToConsole || entry.Kind >= LogKind.Error) Console.Error.WriteLine(line);
    }
}
