/*
 * Turns the network state into what the session dialog shows, and its buttons into dispatched
 * actions; it changes no session itself. DidAwake wires the buttons once, Render sets every part
 * anew from the props, and OnFrame asks for the matches again while the status is searching. The
 * list holds either open matches to join or the users of the current session. Open and Close are
 * static, so that other code can enter and leave the menu with the same pair of actions.
 */
using System.Globalization;
using Engine;
using Engine.Ui;
using Kelvo;
using static Orvane.NetworkState.NetworkStatus;

namespace Orvane;

/// <summary>
/// Hosts, finds, joins and leaves a session, and shows who is in it. While it shows the open sessions it keeps asking for them.
/// </summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class NetworkingMenuUIController : OrvaneComponent<NetworkingMenuUIController.Props>
{
    public const string Unlisted = "Players cannot find this session now";

    public struct Props
    {
        public NetworkState Network;
        public RouteState RouteState;
    }

    public required Button exit_button { get; init; }
    public required Button startHost_button { get; init; }
    public required Button stopHost_button { get; init; }
    public required Button stopClient_button { get; init; }
    public required SceneObject scrollview { get; init; }
    public required UiRect scrollviewContent_uiRect { get; init; }
    public required Label status_text { get; init; }
    public required Label ListCaption { get; init; }
    public required SceneObject Nobody { get; init; }
    public required Label Explanation { get; init; }
    public required UiRect PanelRect { get; init; }

    static string TemplatePath(Props props) => "NetworkingMenu";
    static int MaxPoolSize(Props props) => 1;

    /// <summary>What every button does that leads here.</summary>
    public static void Open(Action<OrvaneAction> dispatch)
    {
        dispatch(new(ACTIONS.GO_TO_ROUTE, Routes.Networking.Menu));
        dispatch(new(ACTIONS.NETWORK_MENU_OPEN));
    }

    /// <summary>
    /// Undoes Open in reverse: the menu is closed first, then the route goes back.
    /// </summary>
    public static void Close(Action<OrvaneAction> dispatch)
    {
        dispatch(new(ACTIONS.NETWORK_MENU_CLOSE));
        dispatch(new(ACTIONS.GO_BACK_ROUTE));
    }

    protected override void DidAwake()
    {
        exit_button.Clicked.AddLasting(Leave);
        // Cancelling the dialog takes the same way out as the close button, so both dispatch the
        // same two actions.
        Object.Get<Modal>()!.Cancelled.AddLasting(Leave);
        startHost_button.Clicked.AddLasting(() => Dispatch(ACTIONS.NETWORK_HOST_START));
        stopHost_button.Clicked.AddLasting(() => Dispatch(ACTIONS.NETWORK_HOST_STOP));
        stopClient_button.Clicked.AddLasting(() => Dispatch(ACTIONS.NETWORK_CLIENT_EXIT));
        // In a low window the list scrolls rather than that its letters are too small to read.
        NarrowWindow.Follow(Object, () =>
        {
            float room = Object.Get<Canvas>()!.Size.Y - 2 * NetworkingMenu.Margin;
            // A canvas 600 high leaves 600 - 2 * 40 = 520 for the panel. From 656 upwards it keeps
            // its full 576.
            PanelRect.Size = PanelRect.Size with { Y = MathF.Min(NetworkingMenu.Height, room) };
        });
    }

    protected override void OnFrame()
    {
        if (!mounted || props.Network.Status != SEARCHING_FOR_SERVERS) return;
        // The wait counts from TimeLastSearchedForHosts, which this method does not set. Until the
        // state moves that time on or leaves the searching status, each frame dispatches another
        // fetch.
        if (World.Clock.Seconds > props.Network.TimeLastSearchedForHosts + NetworkState.MatchSearchInterval)
            Dispatch(ACTIONS.NETWORK_FETCH_MATCHES);
    }

    protected override IReadOnlyList<Element> Render()
    {
        NetworkState network = props.Network;
        bool isSearching = network.Status == SEARCHING_FOR_SERVERS, isInSession = network.Status.IsClient();
        startHost_button.Object.SetActive(network.Status != IS_HOSTING);
        // A connected player still sees the button but cannot press it: the session has to be left
        // before hosting.
        startHost_button.IsInteractable = network.Status != IS_CONNECTED_CLIENT;
        stopHost_button.Object.SetActive(network.Status == IS_HOSTING);
        stopClient_button.Object.SetActive(network.Status == IS_CONNECTED_CLIENT);
        scrollview.SetActive(isSearching || isInSession);
        // The first arm that fits wins, so joining hides the trouble with the list. A connected
        // player falls through to StatusText even when IsListAway is set, since the list matters
        // only to those who search or host.
        status_text.Text = network switch
        {
            { JoiningMatch: { } joining } => $"Joining {NameOf(joining)}...",
            { IsListAway: true, Status: SEARCHING_FOR_SERVERS } => "No connection",
            { IsListAway: true, Status: IS_HOSTING } => Unlisted,
            _ => network.StatusText ?? "",
        };
        ListCaption.Text = isInSession ? "In this session" : isSearching && network.OpenMatches.Count > 0 ? "Join a coach" : "";
        Nobody.SetActive(isSearching && network.OpenMatches.Count == 0);
        // A missing log-in is named before a missing connection, because being connected alone
        // would not bring up the team's session.
        Explanation.Text = !Globals.HasValidAuthToken() ? "Log in to your team to see your coach’s session here."
            : network.IsListAway ? "Your coach’s session shows up here as soon as you are connected."
            : "Your coach’s session shows up here as soon as it is open.";
        if (isSearching) return [.. network.OpenMatches.Select(Match)];
        // Sorting by id keeps the rows in a steady order, whatever order the dictionary yields.
        // Select also hands User the index, counted from 0, as the row's place.
        return isInSession ? [.. network.ConnectedPlayersByNetId.OrderBy(user => user.Key).Select(User)] : NoChildren;
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);

    void Leave() => Close(Dispatch);

    /// <summary>
    /// The service may list a session with an empty coach name, which would leave a button without
    /// text.
    /// </summary>
    static string NameOf(SessionMatch match) => match.CoachName.Length > 0 ? match.CoachName : "Coach";

    /// <summary>Players chose their coach by the name on the list of sessions, and find them by it again.</summary>
    string NameOf(KeyValuePair<int, OrvaneNetworkedPlayerData> user) =>
        user.Key == NetworkState.HostNetworkingId && props.Network.CurrentMatch is { } match ? NameOf(match) : user.Value.PlayerName ?? "";

    /// <summary>
    /// SessionMatch is a record and compares by value, so the entry still reads "Joining..." when a
    /// new fetch has replaced the instances. The match travels as the button's data and comes back
    /// to the callback as the one to join.
    /// </summary>
    Element Match(SessionMatch match) => ButtonComponent.Element.Key($"match {match.Id}").Parent(scrollviewContent_uiRect.Object)
        .Text(match == props.Network.JoiningMatch ? "Joining..." : NameOf(match)).Data(match)
        .Callback(chosen => Dispatch(ACTIONS.NETWORK_JOIN_MATCH, chosen));

    /// <summary>
    /// The id is written in the invariant culture, so the key does not depend on the device's
    /// language.
    /// </summary>
    Element User(KeyValuePair<int, OrvaneNetworkedPlayerData> user, int place) => UINetworkedUserSummaryHandler.Element
        .Key(user.Key.ToString(CultureInfo.InvariantCulture)).Parent(scrollviewContent_uiRect.Object)
        .ClientColor(user.Value.IdentifierColor).ClientName(NameOf(user))
        .DeviceIsHost(props.Network.Status == IS_HOSTING).NetworkingId(user.Key).Place(place);
}
