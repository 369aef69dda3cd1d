/*
 * Rebuilds the list of everybody on the field when the play's roster, the controlled players or
 * the connected users change, and otherwise returns the old state. AllPlayerInstantsReducer then
 * looks up an instant for each entry.
 */
using Kelvo;

namespace Orvane;

public static partial class PlayerDataReducer
{
    [DerivedFrom<OrvaneState>]
    public static PlayerDataState Reduce(
        PlayerDataState old, ActivePlayState oldActivePlay, ActivePlayState newActivePlay, ControlledPlayersState oldControlledPlayers,
        ControlledPlayersState newControlledPlayers, NetworkState oldNetwork, NetworkState newNetwork)
    {
        // A play keeps its list of players for its whole life.
        PlayerStorage? players = newActivePlay.ActivePlay?.Players;
        // Compares list objects, not contents; with no play before or now, both sides are null and
        // count as equal.
        if (players?.playerIds == oldActivePlay.ActivePlay?.Players.playerIds
            && Same(oldControlledPlayers.AutonomousPlayerIdsToControl, newControlledPlayers.AutonomousPlayerIdsToControl)
            && Same(oldNetwork.ConnectedNetworkIds, newNetwork.ConnectedNetworkIds)) return old;

        var next = new PlayerDataState();
        foreach (string id in players?.playerIds ?? []) Add(players!.PlayerDataById[id]);
        foreach (string ghost in newControlledPlayers.AutonomousPlayerIdsToControl)
            if (Controlled(ghost, old, players) is { } copy) Add(copy);
        foreach (int id in newNetwork.ConnectedNetworkIds)
            Add(new PlayerData($"{id}", newNetwork.ConnectedPlayersByNetId.GetValueOrDefault(id).IdentifierColor, PlayerIdType.NETWORKED));
        return next;

        // A repeated id replaces the earlier entry but keeps its place in the order.
        void Add(PlayerData player) => next.PlayerDataById[player.Id] = player;
    }

    /// <summary>The user's copy looks like the player whose place it takes, and stays the same as long as it is there.</summary>
    static PlayerData? Controlled(string ghost, PlayerDataState old, PlayerStorage? players)
    {
        if (old.PlayerDataById.TryGetValue(PlayerIdUtils.ChangeIdToType(ghost, PlayerIdType.CONTROLLED), out PlayerData? known)) return known;
        // The clone is needed because SetPlayerType changes the id: "aut:7" becomes "ctr:7" on the
        // copy, while the play's own player keeps its id. Without a play or a matching player the
        // result is null and nobody is added.
        PlayerData? copy = players?.GetPlayerWithId(ghost)?.Clone();
        copy?.SetPlayerType(PlayerIdType.CONTROLLED);
        return copy;
    }

    /// <summary>
    /// Order counts. A list edited in place equals itself, so a change is noticed only when it
    /// comes as another list.
    /// </summary>
    static bool Same<T>(List<T> a, List<T> b) => a == b || a.SequenceEqual(b);
}
