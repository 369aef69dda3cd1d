using System.Text.Json;

namespace Orvane;

/// <summary>Turns the texts in which a playbook arrives into its records.</summary>
public static class ConfigDeserializer
{
    /// <summary>A whole playbook: playlists and complete plays.</summary>
    public static Config LoadConfig(string text) => Read(text, document => new Config(document));

    /// <summary>Whether a text is a whole playbook. To be asked where one comes in from outside: the reducers rely on it.</summary>
    public static bool IsPlaybook(string text)
    {
        try
        {
            return Read(text, document => (document.Array("playlists"), document.Array("plays")) is var _);
        }
        catch (Exception exception) when (exception is JsonException or FormatException)
        {
            return false;
        }
    }

    /// <summary>The first play of a whole playbook that can be read; empty when there is none.</summary>
    public static string FirstPlayId(string text) =>
        Read(text, document => document.Array("plays").SelectMany(play => Config.Readable([play], "play", Config.ReadPlay)).FirstOrDefault()?.Id ?? "");

    /// <summary>The playlists of an overview. One that cannot be read is left out, with a line in the log.</summary>
    public static List<PlaylistData> LoadPlaylists(string text) =>
        Read(text, overview => Config.Readable(overview.Entries("playlists"), "playlist", entry => new PlaylistData(entry)));

    /// <summary>Which plays an overview lists, and in which version. One that cannot be read is left out likewise.</summary>
    public static PlayInfo[] LoadPlayInfo(string text) =>
        Read(text, overview => Config.Readable(overview.Entries("plays"), "play", header => new PlayInfo(header)).ToArray());

    static T Read<T>(string text, Func<JsonElement, T> read)
    {
        using JsonDocument document = JsonDocument.Parse(text);
        return read(document.RootElement);
    }
}
