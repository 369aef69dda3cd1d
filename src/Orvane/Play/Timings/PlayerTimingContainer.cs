/*
 * Collects the timings of the players in one option and answers what applies to a player at a
 * given time. The constructor reads player by player, and PlayerTimingFactory makes the entries of
 * three lists: locations, actions and facings. Queries search these lists in the document's order
 * without sorting them, so the answers depend on entries being written in order of time. Mirror
 * changes the stored timings themselves, which affects later queries.
 */
using System.Numerics;
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>The timings of all players in one option.</summary>
public sealed class PlayerTimingContainer
{
    /// <summary>
    /// The three dictionaries have the same keys as PlayerIds, and lookups by index below rely on
    /// that.
    /// </summary>
    readonly Dictionary<string, List<PlayerLocationTimingData>> _playerLocationTimingsById = [];
    readonly Dictionary<string, List<PlayerActionTimingData>> _playerActionTimingsById = [];
    readonly Dictionary<string, List<PlayerFacingTimingData>> _playerFacingTimingsById = [];

    /// <summary>Reads an option's "players" up to the first entry that cannot be read. A development run refuses the whole play instead.</summary>
    public PlayerTimingContainer(JsonElement option, string where = "")
    {
        // Follows the loop so that the log quotes the player that failed; it is still the whole
        // option if "players" itself cannot be read.
        JsonElement entry = option;
        try
        {
            foreach (JsonElement player in option.Array("players")) Read(entry = player);
        }
        catch (Exception exception) when (!World.Current.Outside.Device.IsDevelopment)
        {
            Logger.Error("Error Creating PlayTimingData {0}", $"{where}: {exception.Message} In: {entry.Quote()}");
        }
    }

    /// <summary>In the document's order, each once.</summary>
    public List<string> PlayerIds { get; } = [];

    /// <summary>
    /// Hands out the container's own list, not a copy. An unknown id gives a new empty list and a
    /// warning in the log.
    /// </summary>
    public List<PlayerLocationTimingData> GetLocationsForPlayer(string id) =>
        Find(_playerLocationTimingsById, id, "GetMovesForPlayer", nameof(_playerLocationTimingsById));

    public List<PlayerActionTimingData> GetActionsForPlayer(string id) =>
        Find(_playerActionTimingsById, id, "GetTimingsForPlayer", nameof(_playerActionTimingsById));

    public List<PlayerFacingTimingData> GetFacingsForPlayer(string id) =>
        Find(_playerFacingTimingsById, id, "GetFacingsForPlayer", nameof(_playerFacingTimingsById));

    /// <summary>
    /// Null, without a warning, for an unknown player or one with no location timing that has
    /// begun.
    /// </summary>
    public Vector3? PlaceOf(string id, float time) =>
        _playerLocationTimingsById.GetValueOrDefault(id)?.FindLast(timing => timing.IsRecentTiming(time))?.GetPlayerLocationInstantAtTime(time).Location;

    /// <summary>What applies to each player: the first action under way, and the place and facing that began last.</summary>
    public Dictionary<string, PlayerTimingSet> GetPlayerTimingsByIdAtTime(float time) => PlayerIds.ToDictionary(id => id, id => new PlayerTimingSet(
        _playerActionTimingsById[id].Find(timing => timing.IsTimingCurrent(time)),
        _playerFacingTimingsById[id].FindLast(timing => timing.IsRecentTiming(time)),
        _playerLocationTimingsById[id].FindLast(timing => timing.IsRecentTiming(time))));

    public void Mirror(string id, float axis)
    {
        // One lookup is enough for all three lists, as their keys are the same.
        if (!_playerLocationTimingsById.ContainsKey(id)) return;
        foreach (PlayerLocationTimingData timing in _playerLocationTimingsById[id]) timing.Mirror(axis);
        foreach (PlayerActionTimingData timing in _playerActionTimingsById[id]) timing.Mirror(axis);
        foreach (PlayerFacingTimingData timing in _playerFacingTimingsById[id]) timing.Mirror(axis);
    }

    void Read(JsonElement player)
    {
        string id = player.PlayerId("playerId");
        // A repeated id is not added again, but its later entry replaces the earlier lists.
        // PlayerIds must stay free of duplicates, since ToDictionary throws on them.
        if (!_playerLocationTimingsById.ContainsKey(id)) PlayerIds.Add(id);

        // Whatever fails from here on, the player has three lists.
        _playerLocationTimingsById[id] = [];
        _playerActionTimingsById[id] = [];
        _playerFacingTimingsById[id] = [];
        JsonElement timings = player.Object("timings");
        // The order decides what survives a failure: if an action cannot be read, the player keeps
        // the locations, while actions and facings stay empty.
        Read(timings.Array("locations"), id, PlayerTimingFactory.CreatePlayerLocationTiming, _playerLocationTimingsById);
        Read(timings.Array("actions"), id, PlayerTimingFactory.CreatePlayerActionTiming, _playerActionTimingsById);
        Read(timings.Array("facings"), id, PlayerTimingFactory.CreatePlayerFacingTiming, _playerFacingTimingsById);
    }

    /// <summary>
    /// OfType drops the nulls that the factory returns for unknown kinds. The new list is stored
    /// only once it is complete, so an exception midway leaves the empty one in place.
    /// </summary>
    static void Read<T>(JsonElement.ArrayEnumerator entries, string id, Func<JsonElement, string, T?> create, Dictionary<string, List<T>> lists)
        where T : class => lists[id] = [.. entries.Select(entry => create(entry, id)).OfType<T>()];

    static List<T> Find<T>(Dictionary<string, List<T>> lists, string id, string operation, string name)
    {
        if (lists.TryGetValue(id, out List<T>? list)) return list;
        World.Current.Log.Warning($"PlayerTimingData.{operation}() cannot find player id in {name}, id: {id}");
        return [];
    }
}

/// <summary>The timings of one player that apply at one time.</summary>
public sealed record PlayerTimingSet(
    PlayerActionTimingData? PlayerActionTiming, PlayerFacingTimingData? PlayerFacingTiming, PlayerLocationTimingData? PlayerLocationTiming);
