namespace Engine;

public enum LogKind { Message, Warning, Error, Exception }

public readonly record struct LogEntry(LogKind Kind, string Text);

/// <summary>The program's own log; whoever listens to <see cref="Written"/> shows or stores it.</summary>
public sealed class Log
{
    public event Action<LogEntry>? Written;

    /// <summary>Takes out of every text what nobody may read there.</summary>
    public Func<string, string> Hides { get; set; } = text => text;

    public void Message(string text) => Write(LogKind.Message, text);
    public void Warning(string text) => Write(LogKind.Warning, text);
    public void Error(string text) => Write(LogKind.Error, text);

    public void Exception(Exception exception, string where) => Exception($"{where}: {exception}");

    /// <summary>For a text that tells of the failure in its own form.</summary>
    public void Exception(string text) => Write(LogKind.Exception, text);

    void Write(LogKind kind, string text) => Written?.Invoke(new LogEntry(kind, Hides(text)));
}
