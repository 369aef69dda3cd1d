/*
 * Builds the JSON options with which BrandContent.ReadFolder reads a record. Its two converters
 * turn texts into colours and into files, and each file is looked up in the store during reading,
 * so a missing one stops the whole record. What they refuse becomes a JsonException, which
 * ReadFolder turns into an InvalidDataException that names the brand.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace Orvane;

/// <summary>How a brand's record is written: colours like "#C61A24", files by their names in its folder.</summary>
static class BrandFormat
{
    /// <summary>
    /// Because nullable annotations are respected, a null is refused for Login_Vertical_Logo but
    /// accepted for Font_Header.
    /// </summary>
    public static JsonSerializerOptions Of(IFileStore assets, string folder) => new()
    {
        IncludeFields = true,
        RespectNullableAnnotations = true,
        // A misspelt entry would be missed only when somebody looks for what it should do.
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        Converters = { new Colours(), new Files(assets, folder) },
    };

    sealed class Colours : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            string text = Text(ref reader);
            // Seven characters are the # and six hex digits: "#C61A24" gives 0xC61A24, while
            // "#FFF" fails by its length.
            return text.Length == 7 && text[0] == '#'
                && uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint rgb)
                ? Color.FromRgb(rgb) : throw new JsonException($"\"{text}\" is no colour like \"#C61A24\".");
        }

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    sealed class Files(IFileStore assets, string folder) : JsonConverter<BrandFile>
    {
        public override BrandFile Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            string name = Text(ref reader);
            // What lies outside the folder is not there in every build.
            bool isInside = !Path.IsPathRooted(name) && !name.Split('/', '\\').Contains("..");
            // In brands/orvane, "logo.png" becomes "brands/orvane/logo.png". A name in a subfolder
            // passes too.
            return isInside && assets.Exists($"{folder}/{name}")
                ? new BrandFile($"{folder}/{name}") : throw new JsonException($"Its folder has no file \"{name}\".");
        }

        public override void Write(Utf8JsonWriter writer, BrandFile value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    /// <summary>
    /// GetString would give null for a JSON null and throw for a number; checking the token first
    /// yields a message that says what stands there.
    /// </summary>
    static string Text(ref Utf8JsonReader reader) =>
        reader.TokenType == JsonTokenType.String ? reader.GetString()! : throw new JsonException($"A text belongs where {reader.TokenType} stands.");
}
