using System.Globalization;

namespace Engine;

/// <summary>
/// Small values by key that outlive the program. They are kept in memory; the file follows within half a second, on another thread,
/// and at the end. What cannot be written then is tried again.
/// </summary>
public sealed class Preferences
{
    /// <summary>In seconds: until the file follows a change, and after it could not.</summary>
    const double Delay = 0.5, Patience = 30;

    readonly PreferencesFile file;
    readonly World world;
    readonly SortedDictionary<string, string> values;

    /// <summary>Keys that were set or deleted since the last time.</summary>
    readonly HashSet<string> changed = [];
    double? savingAt;

    /// <summary>The keys whose values another thread writes now, and what went wrong with it.</summary>
    (string[] Keys, Task<string?> Problem)? saving;

    internal Preferences(IFileStore files, World world)
    {
        (file, this.world) = (new PreferencesFile(files), world);
        values = file.Load(out string? problem);
        if (problem != null) world.Log.Warning($"The preferences could not be read and start afresh: {problem}");
        world.Frames.On(FramePhase.Picture, Follow);
    }

    /// <summary>The file could not follow, for the reason given. The program tries again by itself.</summary>
    public event Action<string>? SaveFailed;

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

    /// <summary>Returns when the file has followed. Only the end of the program may wait for that.</summary>
    public void Save()
    {
        Settle();
        if (savingAt == null) return;
        Begin(save => Task.FromResult(save()));
        Settle();
    }

    void Follow()
    {
        if (saving is { Problem.IsCompleted: true }) Settle();
        // Nobody waits for it, not even a counted clock.
        if (saving == null && world.Clock.UnscaledSeconds >= savingAt) Begin(Task.Run);
    }

    void Begin(Func<Func<string?>, Task<string?>> run)
    {
        var now = new Dictionary<string, string>(values);
        string[] keys = [.. changed];
        changed.Clear();
        savingAt = null;
        saving = (keys, run(() => file.Save(now, keys)));
    }

    void Settle()
    {
        if (saving is not var (keys, task)) return;
        string? problem = task.GetAwaiter().GetResult();
        saving = null;
        if (problem == null) return;
        changed.UnionWith(keys);
        savingAt = world.Clock.UnscaledSeconds + Patience;
        world.Log.Warning($"The preferences could not be saved: {problem}");
        SaveFailed?.Invoke(problem);
    }

    void Changed(string key)
    {
        changed.Add(key);
        savingAt ??= world.Clock.UnscaledSeconds + Delay;
    }
}
