using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>A playbook: its plays, and its playlists by name.</summary>
public sealed class Config
{
    /// <summary>The file in which the list of playlists and plays is kept.</summary>
    public const string OverviewFilename = "overview";

    /// <summary>Days for which a play counts as new or updated.</summary>
    public const float PlayNotificationDuration = 4;

    const string NamingPlaylistId = "vp0";

    static readonly StringComparer byName = UserLanguage.ByName;

    public Config() { }

    /// <summary>Reads a whole playbook. What cannot be read is left out, with a line in the log that says why.</summary>
    public Config(JsonElement document)
    {
        StorePlaylists(Readable(document.Array("playlists"), "playlist", entry => new PlaylistData(entry)));
        foreach (PlayData play in Readable(document.Array("plays"), "play", ReadPlay))
        {
            if (PlaysById.TryGetValue(play.Id, out PlayData? earlier))
                Logger.Error("Two plays have the id {0}. \"{1}\" is left out for \"{2}\".", play.Id, earlier.Name, play.Name);
            PlaysById[play.Id] = play;
        }
    }

    /// <summary>In the order in which they were first added.</summary>
    public OrderedDictionary<string, PlayData> PlaysById { get; } = new();
    public OrderedDictionary<string, PlaylistData> PlaylistsById { get; private set; } = new();

    /// <summary>Whether anybody has said what the playbook holds. One that could not be had is not empty.</summary>
    public bool IsKnown { get; private set; }

    /// <summary>Plays that a playlist names and nobody has; null until that was checked.</summary>
    public List<string>? MissingPlayIds { get; private set; }
    public List<string>? MissingPlayNames { get; private set; }

    public bool PlayWithIdExists(string? playId) => playId != null && PlaysById.ContainsKey(playId);
    public bool PlaylistWithIdExists(string? playlistId) => playlistId != null && PlaylistsById.ContainsKey(playlistId);
    public PlayData? GetPlayWithId(string? playId) => playId != null && PlaysById.TryGetValue(playId, out PlayData? play) ? play : null;

    public bool TryGetPlayWithId(string? playId, out PlayData? play)
    {
        play = GetPlayWithId(playId);
        return play != null;
    }

    /// <summary>The plays of a playlist that are there, in the playbook's order.</summary>
    public List<string> GetAvailablePlayIdsForPlaylist(string? playlistId)
    {
        if (string.IsNullOrEmpty(playlistId) || !PlaylistsById.TryGetValue(playlistId, out PlaylistData? playlist)) return [];
        return PlaysById.Keys.FindAll(playlist.PlayNamesById.ContainsKey);
    }

    /// <param name="lastDownload">When the playbook was last loaded, as a date like those of the plays.</param>
    public void StorePlay(PlayData play, double lastDownload)
    {
        if (play.Id.Length == 0)
        {
            Logger.Error("PlayData with missing Id sent to Config:\n{0}", play);
            return;
        }

        if (!Globals.IsDemoMode()) play.Status = StatusOf(play, lastDownload);
        PlaysById[play.Id] = play;
        GiveListedName(play);
    }

    /// <summary>A play is called as the list of all plays says, where there is one, and otherwise as its playlists do.</summary>
    public void GiveListedName(PlayData play)
    {
        if (PlaylistsById.TryGetValue(NamingPlaylistId, out PlaylistData? names)) play.Name = names.FindPlayNameById(play.Id);
        else if (PlaylistsById.Values.LastOrDefault(list => list.PlayNamesById.ContainsKey(play.Id)) is { } list) play.Name = list.FindPlayNameById(play.Id);
    }

    /// <summary>Adds playlists; one with a known id takes the older one's place.</summary>
    public void StorePlaylists(IEnumerable<PlaylistData> playlists)
    {
        var byId = new Dictionary<string, PlaylistData>();
        foreach (PlaylistData playlist in PlaylistsById.Values.Concat(playlists)) byId[playlist.Id] = playlist;
        PlaylistsById = byId.Values.OrderBy(playlist => playlist.Name, byName).ToOrderedDict(playlist => playlist.Id);
        IsKnown = true;
    }

    /// <summary>Forgets what has left the playbook.</summary>
    public void RemoveOthers(IEnumerable<PlaylistData> playlists, IEnumerable<PlayInfo> plays)
    {
        foreach (string gone in PlaylistsById.Keys.Except(playlists.Select(playlist => playlist.Id)).ToArray()) PlaylistsById.Remove(gone);
        foreach (string gone in PlaysById.Keys.Except(plays.Select(play => play.Id)).ToArray()) PlaysById.Remove(gone);
    }

    /// <summary>Names the plays as their playlists do and notes those that are missing.</summary>
    public CONFIG_STATUS AuthenticatePlays()
    {
        (MissingPlayIds, MissingPlayNames) = ([], []);
        foreach (PlaylistData playlist in PlaylistsById.Values)
        {
            foreach ((string id, string name) in playlist.PlayNamesById)
            {
                if (GetPlayWithId(id) is { } play)
                {
                    play.Name = name;
                    continue;
                }

                if (!MissingPlayIds.Contains(id)) MissingPlayIds.Add(id);
                if (!MissingPlayNames.Contains(name)) MissingPlayNames.Add(name);
            }
        }

        if (MissingPlayIds.Count == 0) return CONFIG_STATUS.AUTHENTICATED;
        Logger.Warn("Playlist contains id(s) for play(s) that don't exist.\n\tIds: {0}\n\tPlays:{1}",
            string.Join(", ", MissingPlayIds), string.Join(", ", MissingPlayNames));
        return CONFIG_STATUS.AUTHENTICATED_WITH_MISSING_PLAYS;
    }

    public override string ToString() => $" Plays: {PlaysById.Count}\n Playlists: {PlaylistsById.Count}";

    static PLAY_STATUS StatusOf(PlayData play, double lastDownload) =>
        play.CreatedAt + PlayNotificationDuration > lastDownload ? PLAY_STATUS.NEW
        : play.LastModified + PlayNotificationDuration > lastDownload ? PLAY_STATUS.UPDATED
        : PLAY_STATUS.NONE;

    internal static PlayData ReadPlay(JsonElement document)
    {
        var play = new PlayData(document);
        return play.Id.Length > 0 ? play : throw new FormatException($"The play \"{play.Name}\" has no id.");
    }

    internal static List<T> Readable<T>(IEnumerable<JsonElement> entries, string what, Func<JsonElement, T> read) =>
        entries.SelectWithCatch(read, (entry, exception) =>
        {
            string name = entry.ValueKind == JsonValueKind.Object && entry.TryGetProperty("name", out JsonElement text) ? text.Quote() : "without a name";
            Logger.Error("Exception while parsing {0}:\n{1}\n\nJSON:\n{2}", what, $"{name}: {exception.Message}", entry.Quote());
        });
}
