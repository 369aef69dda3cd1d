namespace Orvane;

/// <summary>A playbook: its plays, and its playlists by name.</summary>
public sealed class Config
{
    /// <summary>The file in which the list of playlists and plays is kept.</summary>
    public const string OverviewFilename = "overview";

    /// <summary>Days for which a play counts as new or updated.</summary>
    public const float PlayNotificationDuration = 4;

    public OrderedDictionary<string, PlayData> PlaysById { get; } = new();
    public OrderedDictionary<string, PlaylistData> PlaylistsById { get; private set; } = new();

    /// <summary>Plays that a playlist names and nobody has; null until that was checked.</summary>
    public List<string>? MissingPlayIds { get; private set; }
    public List<string>? MissingPlayNames { get; private set; }
}
