namespace Orvane;

public static class LookTargets
{
    /// <summary>Goals are written like players, with the prefix of a player's id; a player called "goalkeeper" is none.</summary>
    public static bool IsGoal(string toId, ActivePlayState activePlay) =>
        PlayerIdUtils.BaseId(toId).StartsWith("goal", StringComparison.Ordinal)
        && activePlay.ActivePlay?.Players.PlayerDataById.ContainsKey(toId) != true;
}
