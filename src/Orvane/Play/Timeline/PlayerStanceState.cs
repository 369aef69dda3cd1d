using Kelvo;

namespace Orvane;

/// <summary>The side on which a standing carrier keeps the ball from an opponent.</summary>
public enum TRIPLE_THREAT_TYPE { NONE, RIGHT, LEFT }

public readonly record struct PlayerStanceInfo(bool IsDefensive, TRIPLE_THREAT_TYPE TripleThreatType);

/// <summary>How basketball players hold themselves; empty in other sports.</summary>
public sealed class PlayerStanceState : BaseStateContainer
{
    public Dictionary<string, PlayerStanceInfo> StanceInfoForPlayer = [];

    public PlayerStanceInfo GetStanceInfoForPlayer(string? id) => id == null ? default : StanceInfoForPlayer.GetValueOrDefault(id);
}
