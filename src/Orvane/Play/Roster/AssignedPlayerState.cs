using Kelvo;

namespace Orvane;

/// <summary>Players of the play whose place somebody else has taken: they are drawn as ghosts. Nobody takes two places.</summary>
public sealed class AssignedPlayerState : BaseStateContainer
{
    public Dictionary<string, string> playerAssignments = [];

    public string? GetAssignment(string playerId) => playerAssignments.GetValueOrDefault(playerId);
}
