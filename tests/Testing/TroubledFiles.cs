using System.Collections.Concurrent;

namespace Engine.Testing;

/// <summary>A disk that is full or read-only, or on which somebody else holds the files, for as long as that lasts.</summary>
public sealed class TroubledFiles : IFileStore
{
    readonly MemoryFiles files = new();

    public bool IsFull { get; set; }
    public bool IsHeld { get; set; }

    /// <summary>The threads that had to wait for the disk.</summary>
    public ConcurrentBag<int> Writers { get; } = [];

    public bool Exists(string name) => files.Exists(name);
    public byte[]? Read(string name) => IsHeld && Exists(name) ? throw new IOException("The file is used by another process.") : files.Read(name);
    public void Delete(string name) => files.Delete(name);
    public void Move(string name, string to) => files.Move(name, to);
    public void DeleteFolder(string name) => files.DeleteFolder(name);
    public IReadOnlyList<string> List(string folder) => files.List(folder);

    public void Write(string name, ReadOnlySpan<byte> content)
    {
        Writers.Add(Environment.CurrentManagedThreadId);
        if (IsFull) throw new IOException("There is not enough space on the disk.");
        files.Write(name, content);
    }
}
