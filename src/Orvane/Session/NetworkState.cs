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

    /// <summary>Tells this device's user from the others, for the whole run unless a coach gives another one.</summary>
    public static Color NetworkIdColor
    {
        get => World.Current.Get<IdColor>().Value;
        set => World.Current.Get<IdColor>().Value = value;
    }

    /// <summary>The user's own colour, or another one when somebody here has nearly the same.</summary>
    public Color ColorApart(Color own)
    {
        const float Apart = 0.35f;
        const int MostDraws = 30;
        Color[] others = [.. ConnectedPlayersByNetId.Values.Select(user => user.IdentifierColor)];
        // Exactly the same has only who was cut off and is back before the old line is given up.
        if (others.Contains(own)) return own;
        Color best = own;
        for (int i = 0; i < MostDraws && Distance(best) < Apart; i++)
            if (IdColor.Draw() is var next && Distance(next) > Distance(best)) best = next;
        return best;

        float Distance(Color color) => others.Select(other => (other.ToVector() - color.ToVector()).Length()).DefaultIfEmpty(Apart).Min();
    }

    sealed class IdColor
    {
        public Color Value = Draw();

        public static Color Draw()
        {
            Random random = World.Current.Outside.Random;
            return new(random.NextSingle(), random.NextSingle(), random.NextSingle());
        }
    }
}
