using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Whom the practising user controls.</summary>
public sealed class ControlledPlayersState : BaseStateContainer
{
    public string? CurrentControlledPlayerId;

    /// <summary>The play's player whose place the user takes.</summary>
    public string? CurrentGhostPlayerId;

    /// <summary>What drives each controlled player, from its first render until it leaves the field.</summary>
    public Dictionary<string, ControllablePlayerController> ControllablePlayersById = [];

    /// <summary>Always replaced, never edited: the roster compares the old list with the new one.</summary>
    public List<string> AutonomousPlayerIdsToControl = [];

    public ControllablePlayerController? CurrentFocusedPlayer =>
        string.IsNullOrEmpty(CurrentControlledPlayerId) ? null : ControllablePlayersById.GetValueOrDefault(CurrentControlledPlayerId).Live();
}

public sealed record StoreControllablePlayerData(string Id, ControllablePlayerController? Controller);
