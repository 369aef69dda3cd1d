using System.Text.Json;

namespace Orvane;

/// <summary>The players and teams of one play. The order of the ids is the roster order everywhere.</summary>
public sealed class PlayerStorage
{
    public PlayerStorage(IEnumerable<JsonElement> players, IEnumerable<JsonElement> teams)
    {
        foreach (JsonElement entry in teams)
        {
            var team = new TeamData(entry);
            TeamDataById[team.TeamId] = team;
        }

        foreach (JsonElement entry in players)
        {
            var player = new PlayerData(entry, TeamDataById);
            if (!PlayerDataById.ContainsKey(player.Id)) playerIds.Add(player.Id);
            PlayerDataById[player.Id] = player;
        }

        playerIds.Sort(StringComparer.InvariantCulture);
    }

    public Dictionary<string, TeamData> TeamDataById { get; } = [];
    public Dictionary<string, PlayerData> PlayerDataById { get; } = [];

    /// <summary>One list object for the play's whole life: another list tells the roster that another play is shown.</summary>
    public List<string> playerIds { get; } = [];

    public List<string> PlayerIds() => playerIds;

    /// <summary>
    /// The player of an id, or the play's player whose place the id's owner has taken. Failing that null, or the first player
    /// if somebody is needed.
    /// </summary>
    public PlayerData? GetPlayerWithId(string? id, bool returnRandomIfNoneExists = false)
    {
        if (!string.IsNullOrEmpty(id))
        {
            if (PlayerDataById.TryGetValue(id, out PlayerData? player)) return player;
            if (PlayerDataById.TryGetValue(PlayerIdUtils.ChangeIdToType(id, PlayerIdType.AUTONOMOUS), out player)) return player;
        }

        return returnRandomIfNoneExists ? GetFirstPlayer() : null;
    }

    public PlayerData? GetFirstPlayer() => playerIds.Count > 0 ? PlayerDataById[playerIds[0]] : null;
    public PlayerData? GetPlayerAfter(string id) => Neighbour(id, 1);
    public PlayerData? GetPlayerBefore(string id) => Neighbour(id, -1);

    public List<PlayerData> GetPlayers() => playerIds.ConvertAll(id => PlayerDataById[id]);
    public IEnumerable<PlayerData> GetPlayersForTeamSide(bool offense) =>
        playerIds.Select(id => PlayerDataById[id]).Where(player => player.TeamIsOffense == offense);

    public bool IsDefensivePlayer(string? id) => GetPlayerWithId(id) is { TeamIsOffense: false };
    public bool HasOffensivePlayers() => PlayerDataById.Values.Any(player => player.TeamIsOffense);
    public bool HasDefensivePlayers() => PlayerDataById.Values.Any(player => !player.TeamIsOffense);

    /// <summary>The first team for a player whom nobody knows.</summary>
    public TeamData? GetTeamDataForPlayer(string? id) =>
        GetPlayerWithId(id) is { } player ? TeamDataById[player.TeamId] : TeamDataById.Values.FirstOrDefault();

    /// <summary>Null unless there is exactly one other team.</summary>
    public TeamData? GetOpposingTeam(string? teamId)
    {
        TeamData? opposing = null;
        foreach (TeamData team in TeamDataById.Values)
        {
            if (team.TeamId == teamId) continue;
            if (opposing != null) return null;
            opposing = team;
        }

        return opposing;
    }

    public string[] GetOpposingPlayers(string playerId) =>
        GetPlayerWithId(playerId) is { } player ? GetOpposingTeam(player.TeamId)?.PlayerIds ?? [] : [];

    PlayerData? Neighbour(string id, int step)
    {
        int index = playerIds.IndexOf(id);
        if (index >= 0) return PlayerDataById[playerIds[(index + step + playerIds.Count) % playerIds.Count]];
        Logger.Error("PlayerStorage: No Player With ID: {0} Exists", id);
        return null;
    }
}
