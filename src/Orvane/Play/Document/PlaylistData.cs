namespace Orvane;

/// <summary>A named group of plays.</summary>
public sealed class PlaylistData
{
    public string Id { get; init; } = "";
    public string Name { get; init; } = "";

    /// <summary>The names that this list gives its plays, in the list's order.</summary>
    public Dictionary<string, string> PlayNamesById { get; init; } = [];

    public string FindPlayNameById(string id) => PlayNamesById.GetValueOrDefault(id, "");
}

/// <summary>The version of a play, from which follows whether it has to be downloaded.</summary>
public sealed class PlayInfo
{
    public string Id { get; init; } = "";
    public double CreatedAt { get; init; }
    public double LastModified { get; init; }

    public override string ToString() => $"{Id}, created at: {CreatedAt} (modified: {LastModified})";
}
