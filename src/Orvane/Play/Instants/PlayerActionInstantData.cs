/*
 * Pairs a player's action with the animation that shows it, whether the action comes from a play's
 * timing or from a practising user. Derived constructors choose the motion in the base call, and
 * PlayerActionInstantData then writes start and length into it. A timed action brings its length
 * along; a user's pass or shot works the other way round and takes its length from the motion's
 * fill ratio.
 */
using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>What a player does, with the motion that goes with it.</summary>
public abstract class PlayerActionInstantData : BasePlayerInstantData
{
    protected PlayerActionInstantData(PlayerActionTimingData timing, float t, AnimationData animation) : base(timing, t) =>
        Animation = SetupAnimation(animation, StartTime, Duration);

    protected PlayerActionInstantData(string playerId, float start, float duration, float t, AnimationData animation)
        : base(playerId, start, duration, t) => Animation = SetupAnimation(animation, start, duration);

    public AnimationData Animation { get; private set; }

    /// <summary>The same action, begun at another time.</summary>
    public PlayerActionInstantData StartingAt(float start)
    {
        // The animation is copied as well, so the timing that the original action plays by stays
        // untouched.
        PlayerActionInstantData copy = this.Clone();
        (copy.StartTime, copy.Animation) = (start, Animation.StartingAt(start));
        // Has to follow the new StartTime, or the fraction would be counted from the old one.
        copy.UpdatePercentDone(start);
        return copy;
    }

    /// <summary>
    /// Writes into the object it is given and returns the same one, so callers must pass an
    /// animation that no other action uses.
    /// </summary>
    static AnimationData SetupAnimation(AnimationData animation, float start, float duration)
    {
        animation.StartTime = start;
        // An unbounded action has float.MaxValue as its duration; the cap makes that 1,000,000
        // seconds, so that the sum in EndTime still reflects StartTime.
        animation.InstanceDuration = Math.Min(duration, AnimationData.Unlimited);
        return animation;
    }
}

public abstract class PlayerPassBaseInstantData : PlayerActionInstantData
{
    protected PlayerPassBaseInstantData(PlayerPassBaseTimingData timing, float t, AnimationData animation) : base(timing, t, animation) =>
        (PasserLocation, ReceiverLocation, PassType) = (timing.PasserLocation, timing.ReceiverLocation, timing.PassType);

    protected PlayerPassBaseInstantData(
        string playerId, PASS_TYPES passType, Vector3 passer, Vector3 receiver, float start, float duration, float t, AnimationData animation)
        : base(playerId, start, duration, t, animation) => (PasserLocation, ReceiverLocation, PassType) = (passer, receiver, passType);

    /// <summary>Where the ball leaves the passer.</summary>
    public Vector3 PasserLocation { get; set; }

    /// <summary>Where the receiver takes it.</summary>
    public Vector3 ReceiverLocation { get; }
    public PASS_TYPES PassType { get; }

    /// <summary>The player whom a practising user has chosen; null for the play's own passes.</summary>
    public PlayerCharacter? Target { get; init; }
}

public sealed class PlayerPassInstantData : PlayerPassBaseInstantData
{
    public PlayerPassInstantData(PlayerPassTimingData timing, float t) : base(timing, t, Pass(timing.PassType)) { }

    /// <summary>A user's pass, which takes as long as its motion does.</summary>
    public PlayerPassInstantData(PlayerCharacter? target, string passerId, PASS_TYPES passType, Vector3 passer, Vector3 receiver, float start, float t)
        : this(target, passerId, passType, passer, receiver, start, t, Pass(passType)) { }

    /// <summary>
    /// Takes the finished motion as a parameter so that its fill ratio can set the duration in the
    /// base call: a chest pass lasts 0.3 * 1.8 = 0.54 seconds.
    /// </summary>
    PlayerPassInstantData(
        PlayerCharacter? target, string passerId, PASS_TYPES type, Vector3 passer, Vector3 receiver, float start, float t, AnimationData animation)
        : base(passerId, type, passer, receiver, start, ActionTimes.Pass * animation.FillRatio, t, animation) => Target = target;

    static AnimationData Pass(PASS_TYPES type) => Configurator.Sport switch
    {
        SPORTS.BASKETBALL => Animations.Basketball.Pass(type),
        SPORTS.ULTIMATE => Animations.Ultimate.Pass(type),
        SPORTS.SOCCER => Animations.Soccer.Pass(type),
        var other => throw new SportNotImplementedException(other),
    };
}

/// <summary>The user aims and has not let go yet.</summary>
public sealed class PlayerPrepareToPassInstantData : PlayerPassBaseInstantData
{
    public PlayerPrepareToPassInstantData(
        string playerId, PlayerCharacter? target, PASS_TYPES passType, Vector3 passer, Vector3 receiver, float start, float duration, float t)
        : base(playerId, passType, passer, receiver, start, duration, t, Animations.Basketball.PrepareToPass()) => Target = target;
}

public sealed class PlayerReceiveInstantData : PlayerActionInstantData
{
    public PlayerReceiveInstantData(PlayerReceiveTimingData timing, float t) : base(timing, t, Animations.ReceivePass()) { }
    /// <summary>
    /// The duration is used as given and sets the speed: 0.1 seconds would play the 0.5 second clip
    /// five times as fast.
    /// </summary>
    public PlayerReceiveInstantData(string playerId, float start, float duration, float t) : base(playerId, start, duration, t, Animations.ReceivePass()) { }
}

public sealed class PlayerScreenInstantData : PlayerActionInstantData
{
    public PlayerScreenInstantData(PlayerScreenTimingData timing, float t) : base(timing, t, Animations.Basketball.Screen()) { }
    public PlayerScreenInstantData(string playerId, float start, float duration, float t)
        : base(playerId, start, duration, t, Animations.Basketball.Screen()) { }
}

public sealed class PlayerShootInstantData : PlayerActionInstantData
{
    /// <summary>Nearer to the basket than this, in metres, the player goes up to it.</summary>
    public const float layupDistance = 2.5f;

    public PlayerShootInstantData(PlayerShootTimingData timing, float t, Vector3 location)
        : base(timing, t, Shot(Goal(timing), location)) => GoalId = Goal(timing);

    /// <summary>A user's shot, which takes as long as its motion does.</summary>
    public PlayerShootInstantData(string playerId, float start, float t, Vector3 location)
        : this(playerId, start, t, Shot(Goals.TargetOfOffense, location)) { }

    /// <summary>
    /// A free throw lasts 0.75 * 1.8 = 1.35 seconds, so its 0.8 second clip runs at about 0.59 of
    /// normal speed.
    /// </summary>
    PlayerShootInstantData(string playerId, float start, float t, AnimationData animation)
        : base(playerId, start, ActionTimes.Shot * animation.FillRatio, t, animation) => GoalId = Goals.TargetOfOffense;

    public string GoalId { get; }

    /// <summary>
    /// Only basketball honours the goal named in the timing; in other sports GoalId becomes the
    /// offence's target.
    /// </summary>
    static string Goal(PlayerShootTimingData timing) => Configurator.Sport == SPORTS.BASKETBALL ? timing.GoalId : Goals.TargetOfOffense;

    /// <summary>
    /// Squared ground distances are compared: 1.5 metres off both ways gives 4.5, below 6.25, so a
    /// layup; 2 metres both ways gives 8, a free throw. Exactly 2.5 metres is no layup.
    /// </summary>
    static AnimationData Shot(string goalId, Vector3 location) => Configurator.Sport switch
    {
        SPORTS.SOCCER => Animations.Soccer.Shoot(),
        SPORTS.BASKETBALL => Animations.Basketball.Shoot(
            layup: (Goals.LocationOf(goalId) - location).Flat().LengthSquared() < layupDistance * layupDistance),
        var other => throw new SportNotImplementedException(other),
    };
}

public sealed class PlayerDribbleInstantData : PlayerActionInstantData
{
    /// <summary>
    /// The speed sets the time between touches: 0.9 * 1.3 = 1.17 seconds when standing still, 0.9 *
    /// 0.7 = 0.63 at PlayerMaxSpeed.
    /// </summary>
    public PlayerDribbleInstantData(PlayerDribbleTimingData timing, float t, float speed) : base(timing, t, Animations.NoState(1, 0.2f)) =>
        DribbleInfo = DribbleInfo.AtSpeed(StartTime, speed);

    /// <summary>
    /// dribbleStart has to stay the moment the dribbling began, since percentTime counts touches
    /// from it; passing the present time would restart the bounce.
    /// </summary>
    public PlayerDribbleInstantData(string playerId, float dribbleStart, float t, float speed)
        : base(playerId, dribbleStart, Unbounded, t, Animations.NoState(1, 0.2f)) => DribbleInfo = DribbleInfo.AtSpeed(dribbleStart, speed);

    public DribbleInfo DribbleInfo { get; init; }
}

public sealed class PlayerHoldBallInstantData : PlayerActionInstantData
{
    /// <summary>
    /// The duration of 0 would make the animation end as it starts, so its length is replaced once
    /// the base constructor has run.
    /// </summary>
    public PlayerHoldBallInstantData(string playerId, float time) : base(playerId, time, 0, 0, Animations.NoState(1, 0.2f)) =>
        Animation.InstanceDuration = AnimationData.Unlimited;
}
