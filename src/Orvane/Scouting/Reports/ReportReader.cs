using System.Text.Json;

namespace Orvane;

/// <summary>Reads members of reports: absent, null, [], {} and "" all mean that there is nothing.</summary>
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

    /// <summary>An empty record when there is none.</summary>
    public static T Part<T>(this JsonElement json, string name, Func<JsonElement, T> read) =>
        read(json.Has(name) ? json.Object(name) : Nothing);

    public static T? OptionalPart<T>(this JsonElement json, string name, Func<JsonElement, T> read) where T : class =>
        json.Has(name) ? read(json.Object(name)) : null;

    public static T[] Parts<T>(this JsonElement json, string name, Func<JsonElement, T> read) =>
        json.Has(name) ? [.. json.Array(name).Select(read)] : [];
}
