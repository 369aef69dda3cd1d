using System.Text.Json;

namespace Engine;

/// <summary>
/// The file behind the preferences, which several copies of the program share. One that is damaged, or that cannot be read, is put
/// aside before another takes its place.
/// </summary>
sealed class PreferencesFile(IFileStore files)
{
    const string Name = "preferences.json";

    static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    /// <summary>Whether the program runs without what the file held, so that a copy is due before the file changes.</summary>
    bool wasMissed;

    /// <param name="problem">Why the values are missing, if they are.</param>
    public SortedDictionary<string, string> Load(out string? problem)
    {
        var loaded = new SortedDictionary<string, string>(StringComparer.Ordinal);
        problem = null;
        try
        {
            if (files.Read(Name) is not { } content) return loaded;
            using JsonDocument document = JsonDocument.Parse(content);
            foreach (JsonProperty entry in document.RootElement.EnumerateObject())
                if (AsText(entry.Value) is { } value) loaded[entry.Name] = value;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException)
        {
            problem = exception.Message;
            wasMissed = true;
            loaded.Clear();
        }

        return loaded;
    }

    /// <summary>
    /// Puts what has changed among what the file holds by now, or everything into a new one. Any thread may do it, one at a time.
    /// </summary>
    /// <returns>What went wrong.</returns>
    public string? Save(IReadOnlyDictionary<string, string> values, IReadOnlyCollection<string> changed)
    {
        try
        {
            SortedDictionary<string, string> saved = Load(out string? problem);
            if (problem != null) files.Move(Name, FreeName());
            else if (wasMissed && files.Read(Name) is { } content) files.Write(FreeName(), content);
            wasMissed = false;
            foreach (string key in saved.Count > 0 ? changed : values.Keys)
            {
                if (values.TryGetValue(key, out string? value)) saved[key] = value;
                else saved.Remove(key);
            }

            files.Write(Name, JsonSerializer.SerializeToUtf8Bytes(saved, Indented));
            return null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return exception.Message;
        }
    }

    /// <summary>For a copy that is put aside; earlier ones stay.</summary>
    string FreeName()
    {
        string name = "preferences.damaged.json";
        for (int number = 2; files.Exists(name); number++) name = $"preferences.damaged.{number}.json";
        return name;
    }

    /// <summary>Another version of the program may have written plain numbers and more besides.</summary>
    static string? AsText(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Number => value.GetRawText(),
        JsonValueKind.True => "1",
        JsonValueKind.False => "0",
        _ => null,
    };
}
