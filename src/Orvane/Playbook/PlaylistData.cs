using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>A named group of plays.</summary>
public sealed class PlaylistData
{
    public PlaylistData(JsonElement playlist)
    {
        Id = playlist.Text("id");
        Name = playlist.Text("name");
        foreach (JsonElement play in playlist.Array("children")) PlayNamesById[play.RequiredText("id")] = play.Text("name");
        IdsByName = [.. PlayNamesById.OrderBy(play => play.Value, UserLanguage.ByName).Select(play => play.Key)];
    }

    public string Id { get; }
    public string Name { get; }

    /// <summary>The names that this list gives its plays, in the list's order.</summary>
    public OrderedDictionary<string, string> PlayNamesById { get; } = new();

    /// <summary>The plays in the order of these names.</summary>
    public IReadOnlyList<string> IdsByName { get; }

    public string FindPlayNameById(string id) => PlayNamesById.TryGetValue(id, out string? name) ? name : "";

    public override string ToString() => $"{Id}\n{Name}\n{string.Join("\n", PlayNamesById.Select(play => $"{play.Key}: {play.Value}"))}";
}

/// <summary>The version of a play, from which follows whether it has to be downloaded.</summary>
public sealed class PlayInfo(JsonElement header)
{
    public string Id { get; } = header.Text("id");

    /// <inheritdoc cref="PlayData.CreatedAt"/>
    public double CreatedAt { get; } = header.Date("createdAt");

    /// <inheritdoc cref="PlayData.CreatedAt"/>
    public double LastModified { get; } = header.Date("lastModified");

    public override string ToString() => $"{Id}, created at: {CreatedAt} (modified: {LastModified})";
}
