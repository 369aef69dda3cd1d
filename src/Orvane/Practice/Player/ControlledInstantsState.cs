using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>What the practising user's player and ball do at this moment. Empty outside practice.</summary>
public sealed class ControlledInstantsState : BaseStateContainer
{
    public Dictionary<string, ControlledPlayerInfo> PlayerInfoForId = [];

    /// <summary>What the user's ball goes through; the first is in force.</summary>
    public Queue<BallInstantData> ControlledBallInstants = new();
    public BallInstantData? CurBallInstant;
    public bool BallIsCaught;

    /// <summary>The practising user's own player; none outside a run.</summary>
    public ControlledPlayerInfo? UserOf(ControlledPlayersState players) => PlayerInfoForId.GetValueOrDefault(players.CurrentControlledPlayerId ?? "");

    public bool IsEmpty => PlayerInfoForId.Count == 0 && ControlledBallInstants.Count == 0 && CurBallInstant == null && !BallIsCaught;
}

public sealed record ControlledPlayerInfo
{
    public required PlayerInstantData Instant { get; init; }

    /// <summary>Metres a second, from the stick.</summary>
    public Vector3 MoveOffset { get; init; }

    /// <summary>The player's own step in seconds; never negative.</summary>
    public float DeltaTime { get; init; }

    /// <summary>The sum of the player's own steps.</summary>
    public float AnimationTime { get; init; }
    public bool IsCarrier { get; init; }
    public bool HasMovedWithBall { get; init; }

    /// <summary>The player at whom a pass is being aimed.</summary>
    public PlayerCharacter? Target { get; init; }
}
