using Kelvo;

namespace Orvane;

/// <summary>Players of the play whose place somebody else has taken: they are drawn as ghosts. Nobody takes two places.</summary>
public sealed class AssignedPlayerState : BaseStateContainer
{
    public Dictionary<string, string> playerAssignments = [];

    public string? GetAssignment(string playerId) => playerAssignments.GetValueOrDefault(playerId);

    public void AssignPlayer(string playerId, string assigneeId)
    {
        if (playerAssignments.FirstOrDefault(pair => pair.Value == assigneeId).Key is { } earlier) playerAssignments.Remove(earlier);
        playerAssignments[playerId] = assigneeId;
    }

    public void UnassignPlayer(string playerId) => playerAssignments.Remove(playerId);

    public void ClearAssignedPlayers() => playerAssignments.Clear();
}
