using Engine;
using Kelvo;

namespace Orvane;

public enum BallType
{
    /// <summary>The play's own ball.</summary>
    Autonomous,
    /// <summary>The practising user's.</summary>
    Controllable,
}

/// <summary>Where the play finds the things on the field. They enter and leave by themselves; read them through <see cref="Lifetime.Live"/>.</summary>
public sealed class WorldObjectsState : BaseStateContainer
{
    public Dictionary<BallType, Transform> BallTransformForType = [];
    public Dictionary<string, Transform> PlayerTransformForId = [];
    public Dictionary<string, Transform?> GoalTransformForId = [];

    public Transform? ActivePlayerTransform(ActivePlayState activePlay) =>
        string.IsNullOrEmpty(activePlay.ActivePlayerId) ? null : PlayerTransformForId.GetValueOrDefault(activePlay.ActivePlayerId).Live();
}

public sealed record SetPlayerTransformData(string? Id, Transform? Transform);

public sealed record SetBallTransformData(BallType Type, Transform? Transform);

public sealed record SetGoalTransformData(string? Id, Transform? Transform);
