using System.Text.Json;

namespace Orvane;

/// <summary>A figure as the service writes it, and what it is called on the screen.</summary>
public sealed record StatField(string Key, string Value)
{
    public StatField(JsonElement json) : this(json.Words("key"), json.Words("value")) { }
}

public sealed record StatLabel(string Key, string Label)
{
    public StatLabel(JsonElement json) : this(json.Words("key"), json.Words("label")) { }
}

/// <summary>Figures that each have a key and a label.</summary>
/// <param name="unknown">What a figure without a label is called.</param>
public abstract class LabelledStats(JsonElement json, string unknown = "")
{
    /// <summary>Each key counts once.</summary>
    public StatLabel[] statLabels { get; } =
        [.. json.Parts("statLabels", entry => new StatLabel(entry)).Where(label => label.Key.Length > 0).DistinctBy(label => label.Key)];

    /// <summary>In the order in which they are shown.</summary>
    public IEnumerable<string> Keys => statLabels.Select(label => label.Key);

    public string LabelByKey(string key) => Array.Find(statLabels, label => label.Key == key)?.Label is { Length: > 0 } label ? label : unknown;
}

/// <summary>One column of a table: a value for each key.</summary>
public sealed class StatsData
{
    public StatsData(JsonElement json)
    {
        data = [.. json.Parts("data", entry => new StatField(entry)).DistinctBy(field => field.Key)];
        DataByKey = data.ToDictionary(field => field.Key, field => field.Value);
    }

    public StatField[] data { get; }
    public IReadOnlyDictionary<string, string> DataByKey { get; }
}

/// <summary>Columns of figures with a label for each row.</summary>
public abstract class StatTable(JsonElement json, string unknown = "") : LabelledStats(json, unknown)
{
    public StatsData[] data { get; } = json.Parts("data", entry => new StatsData(entry));
}

/// <summary>A table about a team.</summary>
public sealed class TeamStatsGroup(JsonElement json) : StatTable(json)
{
    public string Name { get; } = json.Words("name");
    public int DataCount => data.Length;

    public string[] DataByKey(string key) => [.. data.Select(column => column.DataByKey.GetValueOrDefault(key, ""))];
}

/// <summary>What a player did in a game.</summary>
public sealed class PlayerBoxScore(JsonElement json) : StatTable(json, Unknown)
{
    const string Unknown = "N/A";

    public string DataByKey(string key) =>
        Keys.Contains(key) && Array.Find(data, column => column.DataByKey.ContainsKey(key)) is { } column ? column.DataByKey[key] : Unknown;
}

/// <summary>Numbers by the service's own names for them; a missing one is none.</summary>
public sealed class StatNumbers(JsonElement json)
{
    readonly Dictionary<string, float> numbers = json.EnumerateObject()
        .Where(member => member.Value.ValueKind == JsonValueKind.Number).DistinctBy(member => member.Name)
        .ToDictionary(member => member.Name, member => member.Value.GetSingle());

    public float? this[string name] => numbers.TryGetValue(name, out float number) ? number : null;
}

/// <summary>The same figures for one team and for those that it met.</summary>
public sealed class TeamStats(JsonElement json)
{
    public SeasonNumbers? Opponents { get; } = json.OptionalPart("opponents", part => new SeasonNumbers(part));
    public SeasonNumbers? OwnRecord { get; } = json.OptionalPart("ownRecord", part => new SeasonNumbers(part));
}

public sealed class SeasonNumbers(JsonElement json)
{
    public StatNumbers? Average { get; } = json.OptionalPart("average", part => new StatNumbers(part));
    public StatNumbers? Total { get; } = json.OptionalPart("total", part => new StatNumbers(part));
}

public sealed class GameGroupStats(JsonElement json)
{
    public StatNumbers? Opponent { get; } = json.OptionalPart("opponent", part => new StatNumbers(part));
    public StatNumbers? OwnRecord { get; } = json.OptionalPart("ownRecord", part => new StatNumbers(part));
}
