using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Files below one folder. Names use "/" and never lead out of it. A write leaves the old file or the new one, never half of it.</summary>
public interface IFileStore
{
    bool Exists(string name);

    /// <summary>The whole content, or null when there is no such file.</summary>
    byte[]? Read(string name);

    void Write(string name, ReadOnlySpan<byte> content);
    void Delete(string name);

    /// <summary>Gives a file another name, whether it can be read or not. What had that name is gone.</summary>
    void Move(string name, string to);

    /// <summary>Deletes a folder with all that is in it.</summary>
    void DeleteFolder(string name);

    /// <summary>Names of all files whose name begins with a folder's, in order.</summary>
    IReadOnlyList<string> List(string folder);
}

public static partial class FileStores
{
    public static string? ReadText(this IFileStore files, string name) =>
        files.Read(name) is { } content ? Encoding.UTF8.GetString(content).TrimStart('\uFEFF') : null;

    public static void WriteText(this IFileStore files, string name, string text) =>
        files.Write(name, Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Makes one file or folder name out of a text from outside. Ordinary names stay as they are; everything else is
    /// written as %XX, so that different texts never meet in one name.
    /// </summary>
    public static string SafeName(string text)
    {
        if (text.Length == 0) return "%";
        var safe = new StringBuilder();
        foreach (byte b in Encoding.UTF8.GetBytes(text))
        {
            bool isFirst = safe.Length == 0;
            bool isPlain = char.IsAsciiLetterOrDigit((char)b) || b is (byte)'-' or (byte)'_' or (byte)' ' || (b == '.' && !isFirst);
            if (isPlain && !(isFirst && Device().IsMatch(text))) safe.Append((char)b);
            else safe.Append('%').Append(b.ToString("X2"));
        }

        // Some systems drop a dot or space at the end of a name.
        if (safe[^1] is '.' or ' ')
        {
            string last = ((int)safe[^1]).ToString("X2");
            safe.Length--;
            safe.Append('%').Append(last);
        }

        return safe.ToString();
    }

    /// <summary>A name for something that came from an address, which may be longer than any file name.</summary>
    public static string NameFor(string address) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(address)))[..32];

    /// <summary>To Windows these names mean devices in every folder, whatever ending follows.</summary>
    [GeneratedRegex(@"^(con|prn|aux|nul|com\d|lpt\d) *(\.|$)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Device();
}

/// <summary>Used by several workers at once, like the files of a disk.</summary>
public sealed class MemoryFiles : IFileStore
{
    readonly SortedDictionary<string, byte[]> files = new(StringComparer.Ordinal);
    readonly Lock gate = new();

    public bool Exists(string name) => Read(name) != null;

    public byte[]? Read(string name)
    {
        lock (gate) return files.GetValueOrDefault(name);
    }

    public void Write(string name, ReadOnlySpan<byte> content)
    {
        lock (gate) files[name] = content.ToArray();
    }

    public void Delete(string name)
    {
        lock (gate) files.Remove(name);
    }

    public void Move(string name, string to)
    {
        lock (gate)
            if (files.Remove(name, out byte[]? content)) files[to] = content;
    }

    public void DeleteFolder(string name)
    {
        foreach (string file in List(name)) Delete(file);
    }

    public IReadOnlyList<string> List(string folder)
    {
        lock (gate) return [.. files.Keys.Where(name => folder.Length == 0 || name.StartsWith(folder + "/", StringComparison.Ordinal))];
    }
}

public sealed class DiskFiles(string root) : IFileStore
{
    /// <summary>What the program brings along.</summary>
    public static readonly DiskFiles Shipped = new(Path.Combine(AppContext.BaseDirectory, "assets"));

    readonly string root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(root));

    public string Root => root;

    public bool Exists(string name) => File.Exists(PathOf(name));

    public byte[]? Read(string name)
    {
        string path = PathOf(name);
        return File.Exists(path) ? Patiently(() => File.ReadAllBytes(path)) : null;
    }

    public void Write(string name, ReadOnlySpan<byte> content)
    {
        string path = PathOf(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string beside = $"{path}.{Guid.NewGuid():N}.new";
        try
        {
            using (var file = new FileStream(beside, FileMode.CreateNew, FileAccess.Write))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }

            Patiently(() => File.Move(beside, path, overwrite: true));
        }
        finally
        {
            File.Delete(beside);
        }
    }

    /// <summary>On Windows a virus scanner or a second copy of the program may hold a file for a moment; then it can be neither read nor replaced.</summary>
    static T Patiently<T>(Func<T> use)
    {
        const int MostTries = 6;
        for (int tried = 1; ; tried++)
        {
            try { return use(); }
            catch (Exception exception) when (OperatingSystem.IsWindows() && tried < MostTries && exception is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(5 << tried);
            }
        }
    }

    static void Patiently(Action use) => Patiently(() => { use(); return true; });

    /// <summary>Removes what writes left behind that never came to their end. A second copy of the program may be writing right now.</summary>
    public void DeleteLeftovers()
    {
        if (!Directory.Exists(root)) return;
        try
        {
            foreach (string file in Directory.EnumerateFiles(root, "*.new", SearchOption.AllDirectories))
                if (DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > TimeSpan.FromHours(1)) File.Delete(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { }
    }

    public void Delete(string name) => File.Delete(PathOf(name));

    public void Move(string name, string to) => Patiently(() => File.Move(PathOf(name), PathOf(to), overwrite: true));

    public void DeleteFolder(string name)
    {
        string path = PathOf(name);
        if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
    }

    public IReadOnlyList<string> List(string folder)
    {
        string path = PathOf(folder);
        if (!Directory.Exists(path)) return [];
        return [.. Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories)
            .Where(file => !file.EndsWith(".new", StringComparison.Ordinal))
            .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)];
    }

    string PathOf(string name)
    {
        string path = Path.GetFullPath(Path.Combine(root, name));
        if (path != root && !path.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            throw new ArgumentException($"\"{name}\" leads out of its folder.", nameof(name));
        return path;
    }
}
