using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>This device's part in a session, and who else is in it.</summary>
public sealed class NetworkState : BaseStateContainer
{
    public enum NetworkStatus { NONE, IS_HOSTING, IS_CONNECTED_CLIENT, SEARCHING_FOR_SERVERS, RECONNECTING }

    public const int HostNetworkingId = -1;
    public const int SelfNetworkingId = 0;

    /// <summary>Seconds between two looks for open matches.</summary>
    public const float MatchSearchInterval = 2;

    public NetworkStatus Status = NetworkStatus.NONE;
    public float TimeLastSearchedForHosts;
    public VISIBILITY MenuVisibility = VISIBILITY.HIDDEN;
    public string? StatusText;
    public List<int> ConnectedNetworkIds = [];
    public Dictionary<int, OrvaneNetworkedPlayerData> ConnectedPlayersByNetId = [];

    /// <summary>The user whom the host watches; 0 = nobody.</summary>
    public int ObservedPlayerId;

    /// <summary>Tells that user from the others also when they were cut off and are back under another id.</summary>
    public Color ObservedColor;

    /// <summary>The host has picked a player or a place and is asked to confirm.</summary>
    public bool HostIsMovingPlayer;
    public Vector2 PlayerMoveToPoint;
    public string? PlayerAssignToId;
    public List<DiscoveryResponse> AvailableServers = [];
    public List<SessionMatch> OpenMatches = [];

    /// <summary>The list of sessions is out of reach: this device finds none, and nobody finds the one that it hosts.</summary>
    public bool IsListAway;
    public SessionMatch? CurrentMatch;

    /// <summary>The user has chosen it, and its host has not answered yet.</summary>
    public SessionMatch? JoiningMatch;

    /// <summary>Tells this device's user from the others, for the whole run.</summary>
    public static Color NetworkIdColor => World.Current.Get<IdColor>().Value;

    sealed class IdColor
    {
        public readonly Color Value = new(Draw(), Draw(), Draw());

        static float Draw() => World.Current.Outside.Random.NextSingle();
    }
}
