using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane;

/// <summary>
/// Reads a user's record as generously as plays are read. Services write an id as a number, or an empty list as an object, and the
/// look of a team must not keep anybody out.
/// </summary>
static class UserFormat
{
    /// <summary>The service writes the same names as the device, but small.</summary>
    public static readonly JsonSerializerOptions Options = new() { PropertyNameCaseInsensitive = true, Converters = { new Texts(), new Lists() } };

    /// <summary>For a member of that type: some services write an object without entries as an empty list.</summary>
    public sealed class OrNothing<T> : JsonConverter<T> where T : class
    {
        public override T? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            JsonElement json = JsonElement.ParseValue(ref reader);
            return json.ValueKind == JsonValueKind.Object ? json.Deserialize<T>(options) : null;
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => JsonSerializer.Serialize(writer, value, options);
    }

    /// <summary>Numbers and truth values as they are written; nothing for what is no text at all.</summary>
    sealed class Texts : JsonConverter<string>
    {
        public override string? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            JsonElement json = JsonElement.ParseValue(ref reader);
            return json.ValueKind switch
            {
                JsonValueKind.String => json.GetString(),
                JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False => json.GetRawText(),
                _ => null,
            };
        }

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }

    /// <summary>What is no list has no entries, and an entry that cannot be read is left out.</summary>
    sealed class Lists : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => type.IsArray || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) => (JsonConverter)Activator.CreateInstance(
            typeof(Entries<,>).MakeGenericType(type, type.GetElementType() ?? type.GetGenericArguments()[0]))!;
    }

    sealed class Entries<TList, T> : JsonConverter<TList> where T : class
    {
        public override TList Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            JsonElement json = JsonElement.ParseValue(ref reader);
            T[] entries = json.ValueKind == JsonValueKind.Array ? [.. json.EnumerateArray().Select(entry => Entry(entry, options)).OfType<T>()] : [];
            return (TList)(object)(type.IsArray ? entries : entries.ToList());
        }

        public override void Write(Utf8JsonWriter writer, TList value, JsonSerializerOptions options) => throw new NotSupportedException();

        static T? Entry(JsonElement entry, JsonSerializerOptions options)
        {
            try { return entry.Deserialize<T>(options); }
            catch (JsonException) { return null; }
        }
    }
}
