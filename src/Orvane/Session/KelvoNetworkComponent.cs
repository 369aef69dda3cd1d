using Engine;
using Kelvo;
using NetworkStatus = Orvane.NetworkState.NetworkStatus;

namespace Orvane;

/// <summary>Where the store meets the other devices: it sends and receives actions and says who comes and goes.</summary>
[AutoGenerateComponentMethods]
public sealed partial class KelvoNetworkComponent : OrvaneComponent<KelvoNetworkComponent.Props>
{
    /// <summary>A host that cannot be reached so many times in a row is given up.</summary>
    const int MostAttempts = 3;

    /// <summary>In seconds. A device that has no time to draw loses some of the play's.</summary>
    const double TimeBetweenClocks = 1;

    /// <summary>In seconds. Who was with the coach and lost the connection tries for so long to come back.</summary>
    const double PatienceWhenLost = 60;

    int attempts;

    /// <summary>The session to which the connection was lost, and when to stop trying.</summary>
    (SessionMatch? Match, double Until) lost;

    double nextClock;

    /// <summary>Players who want to be told all that the coach shows.</summary>
    readonly HashSet<int> asking = [];

    public struct Props
    {
        public ConfigState ConfigState;
        public NetworkState Network;
    }

    /// <summary>Nothing before the first scene is there.</summary>
    public static KelvoNetworkComponent? Instance => World.Current.Find<KelvoNetworkComponent>();

    public KelvoNetworkManager networkManager { get; private set; } = null!; // made with the first frame
    public KelvoNetworkDiscovery networkDiscovery { get; private set; } = null!;
    public Matchmaker matchmaker { get; } = new();

    [SceneContent(SceneState.InitialSceneName)]
    public static SceneObject InFirstScene() => new("Network", new KelvoNetworkComponent());

    protected override void DidAwake()
    {
        World.Set(this);
        networkManager = new KelvoNetworkManager(World.Outside.Network);
        networkDiscovery = new KelvoNetworkDiscovery(networkManager);
        networkDiscovery.OnServerFound += found => Dispatch(ACTIONS.NETWORK_DISCOVERED_SERVER, found);
        networkManager.OnHostStart += OnHostStart;
        networkManager.OnServerIsPrepared += onServerPrepared;
        networkManager.OnHostStop += () => World.Log.Message("Host stop");
        networkManager.OnServer_ClientConnectToServer += onServer_ClientConnectedToServer;
        networkManager.OnServer_ClientDisconnectFromServer += onServer_ClientDisconnectedFromServer;
        networkManager.OnServerIsFull += line => line.Send(Write(new(ACTIONS.NETWORK_CLIENT_EXIT, null, NetworkState.HostNetworkingId)));
        networkManager.OnServerMessage += onServerActionReceived;
        networkManager.OnClientStart += () => World.Log.Message("Client start");
        networkManager.OnClient_ClientConnectToServer += onClient_ClientConnectToServer;
        networkManager.OnClient_ClientDisconnectFromServer += onClient_ClientDisconnectedFromServer;
        networkManager.OnClientMessage += onClientActionReceived;
        networkManager.OnClientStop += OnClientStop;
    }

    protected override void OnFrame()
    {
        if (networkManager == null) return;
        OrvaneStore.Instance.Together(networkManager.Step);
        KeepClocksTogether();

        if (networkManager.IsClientActive || props.Network.CurrentMatch is not { } match) return;
        if (World.Clock.Seconds <= props.Network.TimeLastSearchedForHosts + NetworkState.MatchSearchInterval) return;
        if (IsLost(match) ? World.Clock.Seconds < lost.Until : attempts < MostAttempts) Dispatch(ACTIONS.NETWORK_JOIN_MATCH, match);
        else GiveUp();
    }

    void KeepClocksTogether()
    {
        if (networkManager.Guests.Count == 0 || World.Clock.Seconds < nextClock) return;
        nextClock = World.Clock.Seconds + TimeBetweenClocks;
        foreach (int guest in asking) Dispatch(new OrvaneAction(ACTIONS.NETWORK_CLIENT_START, null, guest));
        asking.Clear();
        OrvaneState state = OrvaneStore.Instance.appState;
        if (!state.GameSpeedState.Paused && !state.TimeState.PlayComplete && state.ActivePlayState.IsPlayActive())
            SendHostAction(new(ACTIONS.TIME_SET_TIME, state.TimeState.AnimationTime));
    }

    protected override IReadOnlyList<Element> Render() => props.Network.Status.IsClient() ? [NetworkClientFollower.Element] : NoChildren;

    protected override void Unmount() => Object.Destroy();

    void OnHostStart()
    {
        World.Log.Message("Host start");
        Dispatch(ACTIONS.NETWORK_STATUS, NetworkStatus.IS_HOSTING);
    }

    void onServerPrepared(Invitation invitation)
    {
        World.Log.Message($"Server is prepared: {invitation.Addresses[^1]}");
        World.Jobs.Forget(PublishMatch(invitation), "the session's match");
    }

    void onClient_ClientConnectToServer(ILine line)
    {
        World.Log.Message($"Client: Client connected: {line.Address}");
        (attempts, lost) = (0, default);
        // Who has begun to practise or a quiz meanwhile wants something else.
        OrvaneState state = OrvaneStore.Instance.appState;
        if (state.ActivePlayState.ShowQuestions || state.ActiveModeState.ActiveMode is ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE)
        {
            networkManager.StopClient();
            return;
        }

        Dispatch(ACTIONS.NETWORK_STATUS, NetworkStatus.IS_CONNECTED_CLIENT);
        Dispatch(ACTIONS.TOAST_POST_MESSAGE, "Connected");
        // Who watches the coach's play touches nothing for minutes.
        World.Outside.Desktop.KeepsScreenOn = true;
    }

    void onClient_ClientDisconnectedFromServer(ILine line, bool isLost)
    {
        World.Log.Message($"Client: Client disconnected: {line.Address}");
        if (isLost) lost = (OrvaneStore.Instance.appState.NetworkState.CurrentMatch, World.Clock.Seconds + PatienceWhenLost);
        Dispatch(isLost ? ACTIONS.NETWORK_CLIENT_STOP : ACTIONS.NETWORK_CLIENT_EXIT);
        World.Outside.Desktop.KeepsScreenOn = false;
    }

    void OnClientStop()
    {
        World.Log.Message("Client stop");
        // Who was thrown out has given up already.
        if (OrvaneStore.Instance.appState.NetworkState.CurrentMatch != null) attempts++;
        Dispatch(ACTIONS.NETWORK_CLIENT_DISCONNECT);
    }

    /// <summary>The user was in this session and is on the way back to it.</summary>
    public bool IsLost(SessionMatch? match) =>
        match != null && lost.Match == match && OrvaneStore.Instance.appState.NetworkState.CurrentMatch == match;

    public void GiveUp()
    {
        bool wasInside = IsLost(lost.Match);
        (attempts, lost) = (0, default);
        Dispatch(ACTIONS.NETWORK_CLIENT_EXIT);
        if (!wasInside)
        {
            Dispatch(ACTIONS.TOAST_POST_MESSAGE, "This session cannot be reached");
            return;
        }

        // The way back is the list of sessions, which lies behind the notice unless the user does something else. The old one names this session.
        Dispatch(ACTIONS.NETWORK_CLEAR_DISCOVERY);
        OrvaneState state = OrvaneStore.Instance.appState;
        if (state.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE && !state.ActivePlayState.ShowQuestions && !state.NetworkState.MenuVisibility.IsVisible())
            NetworkingMenuUIController.Open(Dispatch);
        Dispatch(ACTIONS.ALERT_POST, new AlertInfo(
            "You are no longer in your coach’s session. You can join again as soon as it is on the list of sessions.", "", "Connection lost"));
    }

    void onServer_ClientConnectedToServer(NetworkConnection joined)
    {
        World.Log.Message($"Server: Client connected: {joined.Address}");
        Dispatch(new OrvaneAction(ACTIONS.NETWORK_CLIENT_JOINED, joined.Address, joined.Id));
    }

    void onServer_ClientDisconnectedFromServer(NetworkConnection left)
    {
        World.Log.Message($"Server: Client disconnected: {left.Address}");
        string? name = OrvaneStore.Instance.appState.NetworkState.ConnectedPlayersByNetId.GetValueOrDefault(left.Id).PlayerName;
        Dispatch(ACTIONS.NETWORK_CLIENT_DISCONNECTED, string.IsNullOrEmpty(name) ? left.Address : name);
        TellWhoIsLeft();
    }

    /// <summary>
    /// Who has not said yet where they are is on no list. The players forget who left, too, and none of them is told of itself.
    /// </summary>
    public void TellWhoIsLeft()
    {
        int[] remaining = [.. networkManager.Guests.Select(guest => guest.Id).Where(props.Network.ConnectedPlayersByNetId.ContainsKey)];
        Dispatch(ACTIONS.NETWORK_PRUNE_AVATARS, (List<int>)[NetworkState.SelfNetworkingId, .. remaining]);
        foreach (NetworkConnection guest in networkManager.Guests)
        {
            List<int> others = [NetworkState.SelfNetworkingId, NetworkState.HostNetworkingId, .. remaining.Where(id => id != guest.Id)];
            guest.Line.Send(Write(new OrvaneAction(ACTIONS.NETWORK_PRUNE_AVATARS, others, NetworkState.HostNetworkingId)));
        }
    }
}
