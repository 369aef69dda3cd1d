using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>
/// Reads members of reports: absent, null, [], {} and "" all mean that there is nothing. So does what cannot be read: the rest of the
/// report is still worth having.
/// </summary>
static class ReportReader
{
    static readonly JsonElement Nothing = JsonDocument.Parse("{}").RootElement;

    public static bool Has(this JsonElement json, string name) => json.Member(name) switch
    {
        null or { ValueKind: JsonValueKind.Null } => false,
        { ValueKind: JsonValueKind.Array } list => list.GetArrayLength() > 0,
        { ValueKind: JsonValueKind.Object } entry => entry.EnumerateObject().Any(),
        { ValueKind: JsonValueKind.String } text => text.GetString()!.Length > 0,
        _ => true,
    };

    public static string Words(this JsonElement json, string name) => Attempt(name, () => json.Text(name)) ?? "";

    /// <summary>A number without its fraction; 0 when there is none.</summary>
    public static int Whole(this JsonElement json, string name) => json.Has(name) ? Attempt(name, () => (int?)json.Number(name)) ?? 0 : 0;

    /// <summary>The frame of an answer, which has to be right.</summary>
    public static JsonElement Content(this JsonElement json, string name) => json.Has(name) ? json.Object(name) : Nothing;

    /// <summary>An empty record when there is none.</summary>
    public static T Part<T>(this JsonElement json, string name, Func<JsonElement, T> read) where T : class =>
        json.OptionalPart(name, read) ?? read(Nothing);

    public static T? OptionalPart<T>(this JsonElement json, string name, Func<JsonElement, T> read) where T : class =>
        json.Has(name) ? Attempt(name, () => read(json.Object(name))) : null;

    public static T[] Parts<T>(this JsonElement json, string name, Func<JsonElement, T> read) where T : class
    {
        if (!json.Has(name) || Attempt(name, () => json.Array(name).ToArray()) is not { } list) return [];
        return [.. list.Select(entry => Attempt(name, () => read(entry))).OfType<T>()];
    }

    static T? Attempt<T>(string name, Func<T?> read)
    {
        try
        {
            return read();
        }
        catch (Exception failure) when (failure is FormatException or InvalidOperationException)
        {
            Logger.Warn("{0}", $"A report goes without one of its \"{name}\": {failure.Message}");
            return default;
        }
    }
}
