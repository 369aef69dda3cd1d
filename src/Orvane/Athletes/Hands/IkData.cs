using System.Numerics;

namespace Orvane;

[Flags]
public enum IK_STATES
{
    NONE = 0,
    AIM = 1,
    /// <summary>Both hands are at the ball.</summary>
    INTERACT = 2,
    DRIBBLE = 4,
    RECEIVING_BALL = 8,
    PASS = 16,
}

public enum INTERACTION_FACING { PLAYER, DRIBBLE_LEFT, DRIBBLE_RIGHT }

/// <summary>What a player aims at; the scene knows where it is.</summary>
public abstract record AimTarget;
public sealed record AimAtBall(BallType Type) : AimTarget;
public sealed record AimAtGoal(string Id) : AimTarget;
public sealed record AimAtPlayer(string Id) : AimTarget;

/// <summary>How one player's arms are bent beyond what the animation does.</summary>
public sealed record IkData
{
    /// <summary>In metres, how near to the hands a ball can be caught, and how near it is thought of at all.</summary>
    public const float CATCH_CAPSULE_RADIUS = 0.9f;
    public const float MAX_CATCH_CONSIDERATION = 1.5f;

    public IK_STATES State { get; init; }
    public AimTarget? AimTarget { get; init; }
    public BallType InteractionTarget { get; init; }

    /// <summary>From 0 to 1, how much the hands take part.</summary>
    public float InteractionWeight { get; init; }

    /// <summary>How far each hand is through its reach: 0.5 holds, 0 rests.</summary>
    public float LeftHandIKTiming { get; init; }
    public float RightHandIKTiming { get; init; }
    public INTERACTION_FACING BallFacing { get; init; }
    public float RotationWeight { get; init; }
    public bool BallIsCaught { get; init; }

    /// <summary>The hands' places on the ball, in metres, and their turns in degrees.</summary>
    public Vector3 InteractionObjectRightHandPosition { get; init; }
    public Vector3 InteractionObjectRightHandRotation { get; init; }
    public Vector3 InteractionObjectLeftHandPosition { get; init; }
    public Vector3 InteractionObjectLeftHandRotation { get; init; }
}

public static class IkStateExtensions
{
    public static bool HasState(this IK_STATES flags, IK_STATES value) => (flags & value) != 0;
    public static bool HasStates(this IK_STATES flags, IK_STATES a, IK_STATES b) => flags.HasState(a) && flags.HasState(b);
    public static bool HasStates(this IK_STATES flags, IK_STATES a, IK_STATES b, IK_STATES c) => flags.HasStates(a, b) && flags.HasState(c);
}
