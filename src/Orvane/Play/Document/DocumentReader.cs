using System.Globalization;
using System.Numerics;
using System.Text.Json;

namespace Orvane;

/// <summary>
/// Reads members of play documents. What a coach's drawing may leave out has a default; anything else that is missing or of
/// the wrong kind ends the reading with a message that names the member and what stands there.
/// </summary>
static class DocumentReader
{
    /// <summary>Larger numbers are nobody's drawing, whatever they count, and their squares are no numbers any more.</summary>
    const float MostOfAnything = 1e6f;

    /// <summary>Letters. No coach writes more about a play, and a megabyte would take half a minute to be set.</summary>
    const int MostOfText = 20_000;

    public static JsonElement? Member(this JsonElement json, string name)
    {
        if (json.ValueKind != JsonValueKind.Object) throw new FormatException($"Expected an object with \"{name}\" in it, not {Quote(json)}.");
        return json.TryGetProperty(name, out JsonElement member) ? member : null;
    }

    /// <summary>The text; numbers and truth values as they are written; empty when there is none.</summary>
    public static string Text(this JsonElement json, string name)
    {
        if (json.Member(name) is not { } member) return "";
        return member.ValueKind switch
        {
            JsonValueKind.String => Begin(member.GetString()!),
            JsonValueKind.Null => "",
            JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False => member.GetRawText(),
            _ => throw Unexpected(name, "a text", member),
        };

        static string Begin(string written) => written.Length > MostOfText ? written[..MostOfText] + "…" : written;
    }

    /// <summary>A text that may be empty, as a player's label can be, but has to stand there.</summary>
    public static string RequiredText(this JsonElement json, string name) =>
        json.Member(name) is { ValueKind: not JsonValueKind.Null } ? json.Text(name) : throw Unexpected(name, "a text", json.Member(name));

    /// <summary>The id as the program keeps it for a player whom the play moves.</summary>
    public static string PlayerId(this JsonElement json, string name) => PlayerIdUtils.AutonomousPrefix + json.RequiredText(name);

    public static float Number(this JsonElement json, string name)
    {
        JsonElement? member = json.Member(name);
        if (member is not { } value || !TryNumber(value, out float number)) throw Unexpected(name, "a number", member);
        return MathF.Abs(number) < MostOfAnything ? number : throw Unexpected(name, "a number that a play can have", member);
    }

    public static float Number(this JsonElement json, string name, float fallback) =>
        json.Member(name) is null ? fallback : json.Number(name);

    /// <summary>A length of time, which is never negative.</summary>
    public static float Seconds(this JsonElement json, string name, float atMost) =>
        json.Number(name) is var seconds && seconds >= 0 && seconds <= atMost ? seconds : throw Unexpected(name, $"0 to {atMost} seconds", json.Member(name));

    public static bool Flag(this JsonElement json, string name) => json.Member(name) switch
    {
        { ValueKind: JsonValueKind.True } => true,
        { ValueKind: JsonValueKind.False } => false,
        var other => throw Unexpected(name, "true or false", other),
    };

    /// <summary>Parts of a metre in which places are read, so that mirroring there and back leaves not even a rounding behind.</summary>
    const float Grain = 65536;

    /// <summary>In metres. The picture of a play that leads farther away would take seconds and much memory.</summary>
    const float FarthestPlace = 1000;

    /// <summary>A point of the drawing, whose x runs the other way, on the ground.</summary>
    public static Vector3? OptionalPoint(this JsonElement json, string name)
    {
        if (json.Member(name) is not { } point) return null;
        if (point.ValueKind != JsonValueKind.Object) throw Unexpected(name, "a point", point);
        return new Vector3(-MathF.Round(point.Metres("x") * Grain) / Grain, 0, point.Metres("y"));
    }

    static float Metres(this JsonElement point, string name) =>
        point.Number(name, 0) is var metres && MathF.Abs(metres) <= FarthestPlace ? metres : throw Unexpected(name, "near the field", point.Member(name));

    public static Vector3 Point(this JsonElement json, string name) =>
        json.OptionalPoint(name) ?? throw Unexpected(name, "a point", null);

    public static JsonElement Object(this JsonElement json, string name) =>
        json.Member(name) is { ValueKind: JsonValueKind.Object } member ? member : throw Unexpected(name, "an object", json.Member(name));

    public static JsonElement.ArrayEnumerator Array(this JsonElement json, string name) =>
        json.Member(name) is { ValueKind: JsonValueKind.Array } member ? member.EnumerateArray() : throw Unexpected(name, "a list", json.Member(name));

    /// <summary>No entries when the member is absent; anything but a list in its place is an error.</summary>
    public static JsonElement.ArrayEnumerator OptionalArray(this JsonElement json, string name) =>
        json.Member(name) is null ? default : json.Array(name);

    /// <summary>No entries when the member is absent or null, as services write an empty list.</summary>
    public static JsonElement.ArrayEnumerator Entries(this JsonElement json, string name) =>
        json.Member(name) is { ValueKind: not JsonValueKind.Null } ? json.Array(name) : default;

    /// <summary>The member of that name or number, or the first one (0) for everything else.</summary>
    public static T Enum<T>(this JsonElement json, string name) where T : struct, Enum =>
        System.Enum.TryParse(json.Text(name), out T value) && System.Enum.IsDefined(value) ? value : default;

    /// <summary>Days since midnight of 30 December 1899 in universal time; 0 for a date that is missing, unreadable or older than such days go.</summary>
    public static double Date(this JsonElement json, string name)
    {
        const DateTimeStyles AsUniversal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        return json.Member(name) is { ValueKind: JsonValueKind.String } text
            && DateTime.TryParse(text.GetString(), CultureInfo.InvariantCulture, AsUniversal, out DateTime date) && date.Year >= 100 ? date.ToOADate() : 0;
    }

    /// <summary>What stands in the document, short enough for a line of the log.</summary>
    public static string Quote(this JsonElement json)
    {
        string text = json.GetRawText();
        return text.Length <= 80 ? text : text[..80] + " ...";
    }

    static bool TryNumber(JsonElement value, out float number)
    {
        number = 0;
        bool isRead = value.ValueKind switch
        {
            JsonValueKind.Number => value.TryGetSingle(out number),
            JsonValueKind.String => float.TryParse(value.GetString(), NumberStyles.Float, CultureInfo.InvariantCulture, out number),
            _ => false,
        };
        return isRead && float.IsFinite(number);
    }

    static FormatException Unexpected(string name, string expected, JsonElement? found) =>
        new($"\"{name}\" must be {expected}, but is {(found is { } member ? member.Quote() : "missing")}.");
}
