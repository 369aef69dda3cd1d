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

    int attempts;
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
        if (attempts < MostAttempts) Dispatch(ACTIONS.NETWORK_JOIN_MATCH, match);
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
        attempts = 0;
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

    void onClient_ClientDisconnectedFromServer(ILine line)
    {
        World.Log.Message($"Client: Client disconnected: {line.Address}");
        Dispatch(ACTIONS.NETWORK_CLIENT_EXIT);
        World.Outside.Desktop.KeepsScreenOn = false;
    }

    void OnClientStop()
    {
        World.Log.Message("Client stop");
        // Who was thrown out has given up already.
        if (OrvaneStore.Instance.appState.NetworkState.CurrentMatch != null) attempts++;
        Dispatch(ACTIONS.NETWORK_CLIENT_DISCONNECT);
    }

    void GiveUp()
    {
        attempts = 0;
        Dispatch(ACTIONS.NETWORK_CLIENT_EXIT);
        Dispatch(ACTIONS.TOAST_POST_MESSAGE, "This session cannot be reached");
    }

    void onServer_ClientConnectedToServer(NetworkConnection joined)
    {
        World.Log.Message($"Server: Client connected: {joined.Address}");
        Dispatch(new OrvaneAction(ACTIONS.NETWORK_CLIENT_JOINED, joined.Address, joined.Id));
    }

    void onServer_ClientDisconnectedFromServer(NetworkConnection left)
    {
        World.Log.Message($"Server: Client disconnected: {left.Address}");
        Dispatch(ACTIONS.NETWORK_CLIENT_DISCONNECTED, left.Address);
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
