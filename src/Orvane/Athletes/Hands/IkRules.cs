/*
 * Turns the situation of one player at one moment into an IkData and keeps nothing between calls.
 * Decide builds the record in steps, each a changed copy of the last: the action sets flags, ball
 * and weight, basketball adds the grip, and a look may replace the aim. Hand timings come last,
 * because they are read off the flags and the weight that the earlier steps leave behind.
 */
using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Decides what a player's hands and head do: hold, throw, catch, and look at what matters.</summary>
public static class IkRules
{
    /// <summary>Degrees beyond its own side over which a hand gives up reaching for the ball.</summary>
    const float HandAngleSpanFalloff = 30;

    /// <summary>How far through its reach a hand is that holds the ball.</summary>
    const float Holding = 0.5f;

    /// <summary>The way each hand reaches, from the player's point of view.</summary>
    static readonly Vector3 LeftReach = new(-2, 0, 1), RightReach = new(2, 0, 1);

    /// <summary>Where everybody begins; most players of a play stay there.</summary>
    static readonly IkData Idle = new(), Shielding = new() { RotationWeight = 1 };

    /// <summary>
    /// What may be null has a meaning here: without Player the answer is Idle, without
    /// BallTransform nobody reaches for a ball, a null Ball counts as neither free nor in flight,
    /// and a null Look leaves the aim to the action.
    /// </summary>
    public readonly record struct Situation
    {
        public required PlayerInstantData Instant { get; init; }
        public BallInstantData? Ball { get; init; }
        public LookInstantData? Look { get; init; }
        public Transform? Player { get; init; }
        public PlayerStanceInfo Stance { get; init; }
        public BallType BallType { get; init; }
        public Transform? BallTransform { get; init; }
        public float Time { get; init; }
        public required ActivePlayState Play { get; init; }
    }

    public static IkData Decide(in Situation now)
    {
        if (now.Player is not { } player) return Idle;
        PlayerActionInstantData? action = now.Instant.ActionInstant;
        // Reach reads BallTransform without a test, and a receive action leads straight to it, so
        // a missing ball has to end here. ForALooseBall makes the same test for itself.
        if (action is PlayerReceiveInstantData && now.BallTransform == null) return Idle;

        IkData data = WithAction(now.Stance.TripleThreatType == TRIPLE_THREAT_TYPE.NONE ? Idle : Shielding, action, now, player);
        if (Configurator.Sport == SPORTS.BASKETBALL) data = HandsOn(data, now.Stance.TripleThreatType);
        // Runs after the action, so a look replaces an aim at a receiver, a goal or the ball; the
        // other flags stay.
        if (now.Look is { } look) data = Aim(data, Target(look, now.Play));
        return WithHandTimings(data, action, now, player);
    }

    /// <summary>
    /// The order of the arms matters: a pass is prepared with an aim only if its target is live and
    /// has a figure, and otherwise falls to the plain arm below. A pass whose animation has let go
    /// of the ball ends in the last arm, as do a null action and those not named.
    /// </summary>
    static IkData WithAction(IkData data, PlayerActionInstantData? action, in Situation now, Transform player) => action switch
    {
        PlayerDribbleInstantData => Interact(data, now.BallType, 1, IK_STATES.DRIBBLE),
        PlayerHoldBallInstantData => Interact(data, now.BallType, 1),
        PlayerPrepareToPassInstantData { Target: var target } when target.Live()?.Object.Get<IPlayerFigure>() is { } receiver =>
            Aim(Interact(data, now.BallType, 1), new AimAtPlayer(receiver.ID)),
        PlayerPrepareToPassInstantData => Interact(data, now.BallType, 1),
        PlayerReceiveInstantData => Reach(data, now, player),
        PlayerPassInstantData pass when pass.Animation.ShouldHoldBall(now.Time) => Interact(data, now.BallType, 1, IK_STATES.PASS),
        PlayerShootInstantData shot => Aim(data, new AimAtGoal(shot.GoalId)),
        _ => ForALooseBall(data, now, player),
    };

    /// <summary>Who the ball flies to, and everybody when it is free, follows it with the eyes and takes it when it is near.</summary>
    static IkData ForALooseBall(IkData data, in Situation now, Transform player)
    {
        bool isMine = now.Ball is BallFreeInstantData || (now.Ball is BallPassFlightInstantData flight && flight.ToPlayerId == now.Instant.PlayerId);
        if (!isMine || now.BallTransform == null) return data;
        data = Reach(data, now, player);
        // Within catching distance the aim at the ball is left out, and only the hands take part.
        return data.BallIsCaught ? data : Aim(data, new AimAtBall(now.BallType));
    }

    /// <summary>
    /// Flags are added to those already set, while ball and weight are overwritten.
    /// </summary>
    static IkData Interact(IkData data, BallType ball, float weight, IK_STATES more = IK_STATES.NONE) =>
        data with { State = data.State | IK_STATES.INTERACT | more, InteractionTarget = ball, InteractionWeight = weight };

    static IkData Aim(IkData data, AimTarget at) => data with { State = data.State | IK_STATES.AIM, AimTarget = at };

    static AimTarget Target(LookInstantData look, ActivePlayState play)
    {
        if (!LookTargets.IsGoal(look.ToId, play)) return new AimAtPlayer(look.ToId);
        // The side is found from the place looked at: the goal closest to it is compared with the
        // defense's by exact location, and anything else counts as the offense's.
        bool isDefenses = Goals.ClosestTo(look.ToLocation) == Goals.LocationOf(Goals.TargetOfDefense);
        return new AimAtGoal(isDefenses ? Goals.TargetOfDefense : Goals.TargetOfOffense);
    }

    static IkData Reach(IkData data, in Situation now, Transform player)
    {
        float distance = DistanceToHands(player.Position, now.BallTransform!.Position);
        bool isCaught = distance <= IkData.CATCH_CAPSULE_RADIUS;
        // Full weight up to 0.9 m, then a steep fall: at 1.2 m, halfway to 1.5 m, it is 0.5 to the
        // fourth power, 0.0625, and at 1.5 m it is 0, which leaves INTERACT unset.
        float weight = isCaught ? 1 : MathF.Pow(1 - Blend.Inverse(IkData.CATCH_CAPSULE_RADIUS, IkData.MAX_CATCH_CONSIDERATION, distance), 4);
        data = data with { BallIsCaught = isCaught };
        return weight > 0 ? Interact(data, now.BallType, weight, IK_STATES.RECEIVING_BALL) : data;
    }

    /// <summary>A ball can be caught beside the whole body; above the head only near to it.</summary>
    static float DistanceToHands(Vector3 player, Vector3 ball) => ball.Y > AthleteMeasures.PlayerHeight
        ? Vector3.Distance(player + Vector3.UnitY * AthleteMeasures.PlayerHeight, ball)
        : (ball - player).Flat().Length();

    /// <summary>
    /// Dribble, pass and receiving also carry INTERACT, so they are tested before the plain hold,
    /// which gives both hands 0.5. In ultimate a dribble is passed over and ends as such a hold.
    /// </summary>
    static IkData WithHandTimings(IkData data, PlayerActionInstantData? action, in Situation now, Transform player)
    {
        if (!data.State.HasState(IK_STATES.INTERACT)) return data;
        if (data.State.HasState(IK_STATES.DRIBBLE) && Configurator.Sport != SPORTS.ULTIMATE) return WithDribble(data, action, now.Time);
        // Only the left hand keeps holding during a pass; the right one's timing stays at 0.
        if (data.State.HasState(IK_STATES.PASS)) return data with { LeftHandIKTiming = Holding };
        if (!data.State.HasState(IK_STATES.RECEIVING_BALL)) return data with { LeftHandIKTiming = Holding, RightHandIKTiming = Holding };

        // The ball is there, because RECEIVING_BALL comes only from Reach, whose callers have
        // tested for it.
        Vector3 way = player.DirectionToLocal((now.BallTransform!.Position - player.Position).Flat());
        // A caught ball gives 0.5, the value of a hold, and a weight of 0.0625 gives about 0.03.
        // Each hand then takes its share by angle: 105 degrees off its own direction, halfway from
        // 90 to 120, halves it.
        float reach = data.InteractionWeight * Holding;
        return data with
        {
            LeftHandIKTiming = reach * WithinReach(way, isLeft: true),
            RightHandIKTiming = reach * WithinReach(way, isLeft: false),
        };
    }

    static IkData WithDribble(IkData data, PlayerActionInstantData? action, float time)
    {
        // WithAction sets DRIBBLE only for a dribble instant, so this throws only if the flag is
        // ever set in another way.
        DribbleInfo dribble = (action as PlayerDribbleInstantData ?? throw new ExpectedDribbleInstantException(action)).DribbleInfo;
        float weight = DribbleUtils.EvaluateIKHandPositionWeight(dribble, time);
        return dribble.Side == HAND.LEFT
            ? data with { LeftHandIKTiming = weight, BallFacing = INTERACTION_FACING.DRIBBLE_LEFT }
            : data with { RightHandIKTiming = weight, BallFacing = INTERACTION_FACING.DRIBBLE_RIGHT };
    }

    /// <summary>How much a hand takes part in what lies that way from the player: not at all on the other side of the body.</summary>
    public static float WithinReach(Vector3 way, bool isLeft) =>
        1 - Blend.Inverse(90, 90 + HandAngleSpanFalloff, Angles.Between(way, isLeft ? LeftReach : RightReach));

    /// <summary>Puts both hands on a basketball as a stance asks for.</summary>
    public static IkData HandsOn(IkData data, TRIPLE_THREAT_TYPE stance)
    {
        (Vector3 right, Vector3 rightTurn, Vector3 left, Vector3 leftTurn) = stance switch
        {
            TRIPLE_THREAT_TYPE.RIGHT => (
                new Vector3(-0.13f, 0.057f, 0.088f), new Vector3(54, 141, 18), new Vector3(0.068f, -0.146f, 0.084f), new Vector3(327, 275, 53)),
            TRIPLE_THREAT_TYPE.LEFT => (
                new Vector3(-0.102f, -0.092f, 0.115f), new Vector3(338, 90, 290), new Vector3(0.12f, 0.058f, 0.116f), new Vector3(54, 206, 341)),
            _ => (new Vector3(-0.158f, 0.003f, 0.094f), new Vector3(344, 85, 254), new Vector3(0.136f, 0.038f, 0.1f), new Vector3(188, 87, 294)),
        };
        // Filled in whatever the flags are; a stance other than RIGHT or LEFT, NONE included,
        // takes the last arm. HandGrip rotates these places by its own turn and adds them to the
        // ball's place.
        return data with
        {
            InteractionObjectRightHandPosition = right,
            InteractionObjectRightHandRotation = rightTurn,
            InteractionObjectLeftHandPosition = left,
            InteractionObjectLeftHandRotation = leftTurn,
        };
    }
}
