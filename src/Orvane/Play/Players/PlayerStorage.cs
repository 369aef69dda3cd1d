namespace Orvane;

/// <summary>The players and teams of one play. The order of the ids is the roster order everywhere.</summary>
public sealed class PlayerStorage
{
    public Dictionary<string, TeamData> TeamDataById { get; } = [];
    public Dictionary<string, PlayerData> PlayerDataById { get; } = [];

    /// <summary>One list object for the play's whole life: a new list is how others see that another play is shown.</summary>
    public List<string> playerIds { get; } = [];
}
