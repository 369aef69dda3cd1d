using System.Net;
using Engine;
using NetworkStatus = Orvane.NetworkState.NetworkStatus;

namespace Orvane;

/// <summary>Finds, hosts, joins and ends sessions. Every action passes on as it came.</summary>
public sealed class NetworkingSetupMiddleware : OrvaneMiddleware
{
    const int MatchesPerPage = 20;

    /// <summary>In seconds: older sessions were forgotten by their hosts.</summary>
    const long OldestMatch = 6 * 60 * 60;

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        if (KelvoNetworkComponent.Instance is not { } component) return action;
        (KelvoNetworkManager manager, Matchmaker matchmaker) = (component.networkManager, component.matchmaker);
        switch (action.Action)
        {
            case ACTIONS.NETWORK_FETCH_MATCHES:
                Forget(fetchMatches(matchmaker, dispatch));
                dispatch(new(ACTIONS.NETWORK_STATUS, NetworkStatus.SEARCHING_FOR_SERVERS));
                break;
            // A second click: the first is on its way.
            case ACTIONS.NETWORK_JOIN_MATCH when matchmaker.IsJoining || manager.IsClientActive && state.NetworkState.CurrentMatch == action.Get<SessionMatch>():
                break;
            case ACTIONS.NETWORK_JOIN_MATCH:
                matchmaker.Leave();
                // Who isn't signed in any more is refused at once, and has to be on the way in before that ends it.
                DispatchForward(action);
                Forget(joinMatch(component, action.Get<SessionMatch>(), dispatch));
                return null;

            // The match service would list the session of nobody, so no player could come.
            case ACTIONS.NETWORK_HOST_START when !Globals.HasValidAuthToken():
                dispatch(new(ACTIONS.TOAST_POST_MESSAGE, "Log in to host a session"));
                break;
            case ACTIONS.NETWORK_HOST_START:
                // A session that could not be joined yet would be tried again meanwhile.
                if (state.NetworkState.CurrentMatch != null) dispatch(new(ACTIONS.NETWORK_CLIENT_EXIT));
                if (!manager.StartHost(FindRelay())) dispatch(new(ACTIONS.TOAST_POST_MESSAGE, "This device cannot host a session"));
                break;
            case ACTIONS.NETWORK_HOST_STOP when state.NetworkState.Status == NetworkStatus.IS_HOSTING:
                StopHosting(component);
                dispatch(new(ACTIONS.NETWORK_STATUS, Idle(state)));
                break;

            case ACTIONS.NETWORK_CLIENT_EXIT:
                dispatch(new(ACTIONS.NETWORK_CLIENT_STOP));
                matchmaker.Leave();
                dispatch(new(ACTIONS.NETWORK_STATUS, Idle(state)));
                break;
            case ACTIONS.NETWORK_CLIENT_STOP when state.NetworkState.Status == NetworkStatus.IS_CONNECTED_CLIENT:
                StopPlaying(component);
                break;
            case ACTIONS.NETWORK_CLIENT_DISCONNECT:
                // Who tries again and again is told once.
                bool isNews = state.NetworkState.Status != NetworkStatus.RECONNECTING;
                dispatch(new(ACTIONS.NETWORK_STATUS, state.NetworkState.CurrentMatch != null ? NetworkStatus.RECONNECTING : Idle(state)));
                if (isNews) dispatch(new(ACTIONS.TOAST_POST_MESSAGE, "Disconnected"));
                break;

            // Who logs out leaves, whichever button it was; nobody is left in a session when the program ends.
            case ACTIONS.GAME_REFRESH_STORE or ACTIONS.APPLICATION_QUIT:
                matchmaker.IsLastChance = action.Action == ACTIONS.APPLICATION_QUIT;
                StopHosting(component);
                StopPlaying(component);
                break;
        }

        return action;
    }

    static void StopHosting(KelvoNetworkComponent component)
    {
        // Otherwise the players would take it for a lost connection.
        if (component.networkManager.IsHosting) component.SendHostAction(new(ACTIONS.NETWORK_HOST_STOP));
        component.networkManager.StopHost();
        component.matchmaker.Destroy();
    }

    static void StopPlaying(KelvoNetworkComponent component)
    {
        component.networkManager.StopClient();
        component.matchmaker.Leave();
    }

    /// <summary>What a device is without a session.</summary>
    static NetworkStatus Idle(OrvaneState state) =>
        state.NetworkState.MenuVisibility.IsVisible() ? NetworkStatus.SEARCHING_FOR_SERVERS : NetworkStatus.NONE;

    /// <summary>A list that did not come leaves the old one standing.</summary>
    static async Task fetchMatches(Matchmaker matchmaker, Action<OrvaneAction> dispatch)
    {
        try
        {
            long now = World.Current.Outside.Calendar.GetUtcNow().ToUnixTimeSeconds();
            dispatch(new(ACTIONS.NETWORK_STORE_MATCHES, await matchmaker.List(page: 0, MatchesPerPage, createdAfter: now - OldestMatch)));
            Tell(isAway: false);
        }
        catch (Exception exception) when (Matchmaker.IsTrouble(exception))
        {
            Logger.Log("The match service gives no list: {0}", exception.Message);
            Tell(isAway: exception is NoResponseException);
        }

        // Who hosts by now is told by what becomes of that session.
        void Tell(bool isAway)
        {
            if (OrvaneStore.Instance.appState.NetworkState.Status != NetworkStatus.IS_HOSTING) dispatch(new(ACTIONS.NETWORK_LIST_IS_AWAY, isAway));
        }
    }

    static async Task joinMatch(KelvoNetworkComponent component, SessionMatch match, Action<OrvaneAction> dispatch)
    {
        try
        {
            Invitation invitation = await component.matchmaker.Join(match);
            // Who has hosted or logged out meanwhile wants something else, and another user may be signed in.
            if (OrvaneStore.Instance.appState.NetworkState.JoiningMatch == null)
            {
                component.matchmaker.Leave();
                return;
            }

            component.networkManager.StartClient(invitation);
            dispatch(new(ACTIONS.NETWORK_STORE_CONNECTION, match));
        }
        catch (Exception exception) when (Matchmaker.IsTrouble(exception))
        {
            Logger.Log("The match service lets nobody join: {0}", exception.Message);
            if (component.IsLost(match))
            {
                // The service cannot be reached either before the connection is back.
                if (exception is FailureStatusCodeException { Status: (int)HttpStatusCode.NotFound }) component.GiveUp();
                return;
            }

            dispatch(new(ACTIONS.TOAST_POST_MESSAGE, exception switch
            {
                NoResponseException => "No connection",
                FailureStatusCodeException { Status: (int)HttpStatusCode.NotFound } => "This session is over or full",
                _ => "This session cannot be reached",
            }));
            // Otherwise it would be tried again without end.
            if (OrvaneStore.Instance.appState.NetworkState.JoiningMatch == match) dispatch(new(ACTIONS.NETWORK_CLIENT_EXIT));
        }
    }

    static async Task<RelayAccess?> FindRelay()
    {
        try
        {
            return await Matchmaker.FindRelay();
        }
        catch (Exception exception) when (Matchmaker.IsTrouble(exception))
        {
            return null;
        }
    }

    static void Forget(Task task) => World.Current.Jobs.Forget(task, "the match service");
}
