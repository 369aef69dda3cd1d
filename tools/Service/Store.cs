using System.Text.Json;
using Engine;

namespace Orvane.Service;

/// <summary>The service's folder. Requests come in at the same time, so one of them is served after the other.</summary>
public sealed class Store(IFileStore files)
{
    static readonly JsonSerializerOptions Readable = new(JsonSerializerDefaults.Web) { WriteIndented = true };

    readonly Lock gate = new();

    public T? Read<T>(string name) where T : class => ReadText(name) is { } text ? JsonSerializer.Deserialize<T>(text, Readable) : null;
    public void Write<T>(string name, T value) => WriteText(name, JsonSerializer.Serialize(value, Readable));

    public string? ReadText(string name)
    {
        lock (gate) return files.ReadText(name);
    }

    public void WriteText(string name, string text)
    {
        lock (gate) files.WriteText(name, text);
    }

    public IReadOnlyList<string> List(string folder)
    {
        lock (gate) return files.List(folder);
    }
}
