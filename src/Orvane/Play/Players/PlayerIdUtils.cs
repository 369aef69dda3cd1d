namespace Orvane;

public enum PlayerIdType
{
    /// <summary>Moved by the play.</summary>
    AUTONOMOUS,
    /// <summary>The practising user's copy of one of them.</summary>
    CONTROLLED,
    /// <summary>Another user in a session.</summary>
    NETWORKED,
    UNDEFINED,
}

/// <summary>Player ids begin with four characters that tell what moves the player; the rest is the same for a player and its copy.</summary>
public static class PlayerIdUtils
{
    public const string AutonomousPrefix = "aut:";
    public const string ControlledPrefix = "ctr:";
    public const string NetworkedPrefix = "net:";
    const int PrefixLength = 4;

    public static readonly IReadOnlyDictionary<PlayerIdType, string> PrefixByType = new Dictionary<PlayerIdType, string>
    {
        [PlayerIdType.AUTONOMOUS] = AutonomousPrefix,
        [PlayerIdType.CONTROLLED] = ControlledPrefix,
        [PlayerIdType.NETWORKED] = NetworkedPrefix,
    };

    public static PlayerIdType IdType(string id) =>
        id.StartsWith(AutonomousPrefix, StringComparison.Ordinal) ? PlayerIdType.AUTONOMOUS
        : id.StartsWith(ControlledPrefix, StringComparison.Ordinal) ? PlayerIdType.CONTROLLED
        : id.StartsWith(NetworkedPrefix, StringComparison.Ordinal) ? PlayerIdType.NETWORKED
        : PlayerIdType.UNDEFINED;

    public static string BaseId(string id) => id.Length > PrefixLength ? id[PrefixLength..] : id;

    /// <summary>The id with another prefix; a text that is no prefixed id stays as it is.</summary>
    public static string ChangeIdToType(string id, PlayerIdType type)
    {
        int colon = id.IndexOf(':');
        return colon < 0 || id.IndexOf(':', colon + 1) >= 0 ? id : PrefixByType[type] + id[(colon + 1)..];
    }

    public static bool IdsHaveSameBase(string? id1, string? id2) =>
        id1?.Length > PrefixLength && id2?.Length > PrefixLength && id1.AsSpan(PrefixLength).SequenceEqual(id2.AsSpan(PrefixLength));
}
