using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small values by key that outlive the program. They are kept in memory; the file follows within half a second and at the end. What
/// cannot be written then is tried again.
/// A damaged file counts as empty and is put aside.
/// </summary>
public sealed class Preferences
{
    const string FileName = "preferences.json", DamagedName = "preferences.damaged.json";

    /// <summary>In seconds: until the file follows a change, and after it could not.</summary>
    const double Delay = 0.5, Patience = 30;

    readonly IFileStore files;
    readonly World world;
    readonly SortedDictionary<string, string> values;

    /// <summary>Keys that were set or deleted since the last time.</summary>
    readonly HashSet<string> changed = [];
    double? savingAt;

    internal Preferences(IFileStore files, World world)
    {
        (this.files, this.world) = (files, world);
        values = Load();
        world.Frames.On(FramePhase.Picture, () =>
        {
            if (world.Clock.UnscaledSeconds >= savingAt) Save();
        });
    }

    public bool Has(string key) => values.ContainsKey(key);

    public string GetText(string key, string fallback = "") => values.GetValueOrDefault(key, fallback);

    public int GetInt(string key, int fallback = 0) =>
        int.TryParse(values.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : fallback;

    public float GetFloat(string key, float fallback = 0) =>
        float.TryParse(values.GetValueOrDefault(key), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : fallback;

    public void Set(string key, string value)
    {
        if (values.TryGetValue(key, out string? old) && old == value) return;
        values[key] = value;
        Changed(key);
    }

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Delete(string key)
    {
        if (values.Remove(key)) Changed(key);
    }

    public void Save()
    {
        if (savingAt == null) return;
        // Another copy of the program may have saved values of its own meanwhile.
        SortedDictionary<string, string> saved = Load();
        foreach (string key in saved.Count > 0 ? changed : [.. values.Keys])
        {
            if (values.TryGetValue(key, out string? value)) saved[key] = value;
            else saved.Remove(key);
        }

        bool isSaved = Write(FileName, JsonSerializer.SerializeToUtf8Bytes(saved, Indented));
        savingAt = isSaved ? null : world.Clock.UnscaledSeconds + Patience;
        if (isSaved) changed.Clear();
    }

    static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    SortedDictionary<string, string> Load()
    {
        var loaded = new SortedDictionary<string, string>(StringComparer.Ordinal);
        byte[]? content = null;
        try
        {
            content = files.Read(FileName);
            if (content == null) return loaded;
            using JsonDocument document = JsonDocument.Parse(content);
            foreach (JsonProperty entry in document.RootElement.EnumerateObject())
                if (AsText(entry.Value) is { } value) loaded[entry.Name] = value;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException)
        {
            world.Log.Warning($"The preferences could not be read and start afresh: {exception.Message}");
            loaded.Clear();
            if (content != null) Write(DamagedName, content);
        }

        return loaded;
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

    bool Write(string name, ReadOnlySpan<byte> content)
    {
        try
        {
            files.Write(name, content);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            world.Log.Warning($"The preferences could not be saved: {exception.Message}");
            return false;
        }
    }

    void Changed(string key)
    {
        changed.Add(key);
        savingAt ??= world.Clock.UnscaledSeconds + Delay;
    }
}
