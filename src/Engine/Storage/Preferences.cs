using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small values by key that outlive the program. They are kept in memory; the file follows within half a second and at the end.
/// A damaged file counts as empty and is put aside.
/// </summary>
public sealed class Preferences
{
    const string FileName = "preferences.json";
    const double Delay = 0.5f;

    readonly IFileStore files;
    readonly World world;
    readonly SortedDictionary<string, string> values = new(StringComparer.Ordinal);
    double? savingAt;

    internal Preferences(IFileStore files, World world)
    {
        (this.files, this.world) = (files, world);
        Load();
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
        Changed();
    }

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Delete(string key)
    {
        if (values.Remove(key)) Changed();
    }

    public void Save()
    {
        if (savingAt == null) return;
        savingAt = null;
        try { files.Write(FileName, JsonSerializer.SerializeToUtf8Bytes(values, Indented)); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            world.Log.Warning($"The preferences could not be saved: {exception.Message}");
        }
    }

    static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    void Load()
    {
        try
        {
            if (files.Read(FileName) is not { } content) return;
            foreach ((string key, string value) in JsonSerializer.Deserialize<Dictionary<string, string>>(content) ?? []) values[key] = value;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            world.Log.Warning($"The preferences could not be read and start afresh: {exception.Message}");
            values.Clear();
        }
    }

    void Changed() => savingAt ??= world.Clock.UnscaledSeconds + Delay;
}
