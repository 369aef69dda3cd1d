/*
 * Computes the next NetworkState from the old one and an action. Reduce decides mostly by what
 * stood in the old state, writes its changes through a draft and returns the draft's result; an
 * action without a matching case changes nothing. The cases cover the menu, the search for
 * sessions, the connected players, the player being observed and the host's unconfirmed move.
 * Apart from its arguments it reads the world's clock, for the time of the last search.
 */
using System.Numerics;
using Engine;
using Kelvo;
using NetworkStatus = Orvane.NetworkState.NetworkStatus;

namespace Orvane;

public static class NetworkReducer
{
    public static NetworkState Reduce(NetworkState old, OrvaneAction action)
    {
        var next = new Draft<NetworkState>(old);
        switch (action.Action)
        {
            case ACTIONS.GAME_REFRESH_STORE:
                next.Replace(new());
                break;

            case ACTIONS.NETWORK_MENU_OPEN:
                next.Edit.MenuVisibility = VISIBILITY.VISIBLE;
                next.Edit.ObservedPlayerId = 0;
                // Opening the menu starts a search only from NONE, so a device that hosts or is
                // connected keeps its status.
                if (old.Status == NetworkStatus.NONE) next.Edit.Status = NetworkStatus.SEARCHING_FOR_SERVERS;
                break;
            // What leads to other screens takes the menu away, and the window that was opened from it.
            case ACTIONS.NETWORK_MENU_CLOSE or ACTIONS.SET_MODE or ACTIONS.VR_SET_ACTIVE when old.MenuVisibility.IsVisible():
                // With the menu already hidden the guard fails, and a change of mode leaves the
                // observed id alone.
                next.Edit.MenuVisibility = VISIBILITY.HIDDEN;
                next.Edit.ObservedPlayerId = 0;
                // Undoes just the search that opening began; a running session outlives the menu.
                if (old.Status == NetworkStatus.SEARCHING_FOR_SERVERS) next.Edit.Status = NetworkStatus.NONE;
                break;
            case ACTIONS.NETWORK_STATUS:
                next.Edit.Status = action.Get<NetworkStatus>();
                next.Edit.StatusText = next.Edit.Status.Explanation();
                // IsClient also holds for a host. While searching or reconnecting, the chosen
                // match stays pending.
                if (next.Edit.Status.IsClient()) next.Edit.JoiningMatch = null;
                break;

            case ACTIONS.NETWORK_DISCOVERED_SERVER:
                var server = action.Get<DiscoveryResponse>();
                // A server that answers several times is listed once.
                if (!old.AvailableServers.Contains(server)) next.Edit.AvailableServers.Add(server);
                break;
            case ACTIONS.NETWORK_CLEAR_DISCOVERY:
                next.Edit.AvailableServers.Clear();
                next.Edit.OpenMatches.Clear();
                break;
            case ACTIONS.NETWORK_FETCH_MATCHES or ACTIONS.NETWORK_JOIN_MATCH:
                next.Edit.TimeLastSearchedForHosts = (float)World.Current.Clock.Seconds;
                // A second join while one is pending keeps the first choice, until a status or an
                // exit clears it.
                if (action.Action == ACTIONS.NETWORK_JOIN_MATCH) next.Edit.JoiningMatch ??= action.Get<SessionMatch>();
                break;
            case ACTIONS.NETWORK_STORE_MATCHES:
                next.Edit.OpenMatches = action.Get<List<SessionMatch>>();
                break;
            case ACTIONS.NETWORK_LIST_IS_AWAY when action.Get<bool>() != old.IsListAway:
                // The guard lets through only a value that differs, so flipping the old one gives
                // the value sent.
                next.Edit.IsListAway = !old.IsListAway;
                break;
            case ACTIONS.NETWORK_STORE_CONNECTION:
                next.Edit.CurrentMatch = (SessionMatch?)action.Data;
                break;

            case ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE:
                if (!old.ConnectedNetworkIds.Contains(action.NetworkingId))
                    next.Edit.ConnectedNetworkIds = [.. old.ConnectedNetworkIds, action.NetworkingId];
                var user = action.Get<OrvaneNetworkedPlayerData>();
                next.Edit.ConnectedPlayersByNetId[action.NetworkingId] = user;
                // Follows an observed user who was cut off. If 4 was observed and pruned, and 7
                // arrives with exactly the stored colour, 7 becomes the observed id. While 4 is
                // still listed, nobody can take its place.
                bool isObservedAway = old.ObservedPlayerId != 0 && !old.ConnectedPlayersByNetId.ContainsKey(old.ObservedPlayerId);
                if (isObservedAway && user.IdentifierColor == old.ObservedColor) next.Edit.ObservedPlayerId = action.NetworkingId;
                break;
            case ACTIONS.NETWORK_PRUNE_AVATARS:
                var connected = action.Get<List<int>>();
                // With entries 3, 4 and 7 and the connected ids 3 and 7, entry 4 goes. ToArray
                // settles the ids before the removal begins. ObservedPlayerId stays, so that a
                // returning user can be matched.
                foreach (int gone in old.ConnectedPlayersByNetId.Keys.Except(connected).ToArray())
                    next.Edit.ConnectedPlayersByNetId.Remove(gone);
                next.Edit.ConnectedNetworkIds = [.. connected];
                break;

            case ACTIONS.NETWORK_HOST_STOP:
                ForgetOthers(next.Edit);
                next.Edit.CurrentMatch = null;
                next.Edit.ObservedPlayerId = 0;
                break;
            // The match is kept, to be joined again.
            case ACTIONS.NETWORK_CLIENT_STOP:
                ForgetOthers(next.Edit);
                break;
            case ACTIONS.NETWORK_CLIENT_EXIT:
                next.Edit.CurrentMatch = next.Edit.JoiningMatch = null;
                break;

            case ACTIONS.HOST_OBSERVE:
                int observed = action.Get<int>();
                next.Edit.ObservedPlayerId = observed;
                // The colour is kept apart from the player's entry because pruning removes that
                // entry, and the match on return needs it.
                next.Edit.ObservedColor = old.ConnectedPlayersByNetId.GetValueOrDefault(observed).IdentifierColor;
                break;
            case ACTIONS.HOST_OBSERVE_END:
                next.Edit.ObservedPlayerId = 0;
                break;
            case ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT when old.Status == NetworkStatus.IS_HOSTING:
                next.Edit.HostIsMovingPlayer = true;
                next.Edit.PlayerAssignToId = action.Get<PlayerData>().Id;
                break;
            case ACTIONS.INPUT_COURT_INTERACT_CLICK when old.Status == NetworkStatus.IS_HOSTING:
                next.Edit.HostIsMovingPlayer = true;
                next.Edit.PlayerMoveToPoint = action.Get<(string Pointer, Vector2 Point)>().Point;
                break;
            case ACTIONS.CONFIRM_PLAYER_ASSIGN or ACTIONS.CONFIRM_PLAYER_MOVE or ACTIONS.CANCEL_PLAYER_MOVE:
                // The chosen player and point stay in the state; the flag alone says whether a
                // choice is waiting.
                next.Edit.HostIsMovingPlayer = false;
                break;
        }

        return next.Result;
    }

    /// <summary>
    /// Puts new collections in place instead of clearing, so whoever still holds the earlier ones
    /// sees them unchanged.
    /// </summary>
    static void ForgetOthers(NetworkState state)
    {
        state.ConnectedNetworkIds = [];
        state.ConnectedPlayersByNetId = [];
    }
}
