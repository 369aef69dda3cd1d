using System.Numerics;
using Engine;
using Engine.Animation;
using Kelvo;
using Orvane.Figures;

namespace Orvane;

/// <summary>
/// Chooses what each layer of a player's body shows, and moves it by the play's clock: a paused play holds every pose, and a moment
/// looks the same whether it was played, scrubbed or rewound to.
/// </summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class PlayerAnimator : OrvaneComponent<PlayerAnimator.Props>
{
    public struct Props
    {
        public PlayerInstantData Instant;
        public PlayerData PlayerData;
        public PlayerStanceInfo StanceInfo;
        public float SpeedScale;

        /// <summary>The clock has jumped: nothing is blended.</summary>
        public bool AnimateInstantly;
        public bool DampSideways;
        public TimeState TimeState;
        public ActivePlayState PlayState;

        /// <summary>Every player's way through the play, from which follows where their feet are.</summary>
        public PlayerTimeBasedState Ways;
    }

    const int locomotionLayer = 0, armsLayer = 1, overrideLayer = 2;
    const float Damping = 0.05f, IdleFade = 0.2f;

    readonly AnimationData?[] animationForLayer = new AnimationData?[3];
    Animator animator = null!;
    Figure figure = null!;
    InstantTimeline? way;
    Strides? strides;
    float scale;
    float lastRecordedTime;
    float deltaTime;

    protected override void DidAwake()
    {
        animator = Object.Get<Animator>()!;
        figure = Object.Get<Figure>()!;
        animator.Set("Forward", 0);
        animator.Set("Sideways", 0);
        SetAnimationState(Animations.Locomotion());
        SetAnimationState(Animations.NoState(armsLayer, IdleFade));
        SetAnimationState(Animations.NoState(overrideLayer, IdleFade));
    }

    protected override IReadOnlyList<Element> Render()
    {
        if (!Object.IsActive) return NoChildren;
        SetAnimationState(chooseLocomotionLayer());
        SetAnimationState(chooseArmsLayer());
        SetAnimationState(chooseFullBodyOverrideLayer());

        float time = props.TimeState.AnimationTime;
        // Time 0 always counts, so that a restart is never skipped; so does a play that was mirrored where it stands.
        if (time != 0 && time == lastRecordedTime && !props.AnimateInstantly) return NoChildren;
        FollowWay();
        handleForwardAndSidewaysAnimation(props.Instant.LocationInstant, time, shouldDamp: !props.AnimateInstantly);
        animate(time);
        return NoChildren;
    }

    protected override void Unmount() => Remove();

    AnimationData? Action => props.Instant.ActionInstant?.Animation;

    AnimationData chooseLocomotionLayer() =>
        Action is { LayerIndex: locomotionLayer } action ? action
        : props.StanceInfo.IsDefensive ? Animations.Basketball.LocomotionDefensive()
        : animationForLayer[locomotionLayer] is { StateName: Animations.LocomotionState } running ? running
        : Animations.Locomotion();

    AnimationData chooseArmsLayer()
    {
        // Who has the disc or ball holds it with both hands.
        if (props.Instant.ActionInstant is PlayerHoldBallInstantData && figure.Knows(armsLayer, "Hold")) return HoldBall();
        if (props.Instant.ActionInstant is PlayerDribbleInstantData && Configurator.Sport == SPORTS.ULTIMATE) return HoldBall();
        return Action is { LayerIndex: armsLayer } action ? action : Nothing(armsLayer);

        static AnimationData HoldBall() => new("Hold", armsLayer, 0.033f, IdleFade, looping: true, 1);
    }

    AnimationData chooseFullBodyOverrideLayer() => props.StanceInfo.TripleThreatType switch
    {
        TRIPLE_THREAT_TYPE.RIGHT => Animations.Basketball.TripleThreat(),
        TRIPLE_THREAT_TYPE.LEFT => new AnimationData("TripleThreat Left", overrideLayer, 0.033f, IdleFade, looping: true, 1),
        _ => Action is { LayerIndex: overrideLayer } action ? action : Nothing(overrideLayer),
    };

    AnimationData Nothing(int layer) =>
        animationForLayer[layer] is { StateName: Animations.EmptyState } still ? still : Animations.NoState(layer, IdleFade);

    /// <summary>An action's request is a new record at every moment; it goes on while its state and its start stay the same.</summary>
    void SetAnimationState(AnimationData newAnim)
    {
        if (animationForLayer[newAnim.LayerIndex] is { } current && current.StateName == newAnim.StateName
            && (newAnim.StartTime == null || newAnim.StartTime == current.StartTime)) return;
        newAnim.New = true;
        newAnim.StartTime ??= props.TimeState.AnimationTime;
        animationForLayer[newAnim.LayerIndex] = newAnim;
    }

    void handleForwardAndSidewaysAnimation(PlayerLocationInstantData location, float time, bool shouldDamp)
    {
        Vector3 velocity = strides?.VelocityAt(time)
            ?? (location is PlayerMoveInstantData move && location.EndTime() >= time ? Angles.FromHeading(move.MoveDirectionAngle) * location.Speed : Vector3.Zero);
        Vector3 local = Transform.DirectionToLocal(velocity / PlayerCharacter.PlayerMaxSpeed);

        // The strides through a play are eased already.
        shouldDamp &= strides == null;
        animator.Set("Forward", local.Z, shouldDamp ? Damping : 0, deltaTime);
        animator.Set("Sideways", local.X, shouldDamp && props.DampSideways ? Damping : 0, deltaTime);
    }

    void animate(float time)
    {
        deltaTime = (time - lastRecordedTime) * props.SpeedScale;
        lastRecordedTime = time;
        foreach (AnimationData? request in animationForLayer)
        {
            if (request != null) Start(request, time - request.StartTime!.Value);
        }

        animator.Heading = Transform.Euler.Y;
        animator.Update(deltaTime);
        if (props.AnimateInstantly) animator.Settle();
        Walk(time);
    }

    void Start(AnimationData request, float elapsed)
    {
        if (deltaTime >= 0 && !request.New) return;
        setSpeedForAnimation(request);
        if (deltaTime >= 0 && !props.AnimateInstantly && elapsed < request.CrossFadeTime)
        {
            float offset = Math.Clamp(elapsed, 0, request.CrossFadeTime);
            animator.CrossFade(request.LayerIndex, request.StateName, request.CrossFadeTime, offset, offset / request.CrossFadeTime);
        }
        else
        {
            animator.Play(request.LayerIndex, request.StateName, elapsed);
        }

        request.New = false;
    }

    /// <summary>A move that happens once is stretched to the length of its action; an action without a length is over at once.</summary>
    void setSpeedForAnimation(AnimationData request)
    {
        if (request.LayerIndex == locomotionLayer) return;
        float speed = request.Looping ? 1 : request.ClipDuration / MathF.Max(request.InstanceDuration, 0.001f);
        animator.Set(speedParamName(request.LayerIndex), speed);
    }

    static string speedParamName(int layer) => layer == armsLayer ? "Speed-Layer1" : "Speed-Layer2";

    /// <summary>Puts body and feet where the way has brought them. A user's player has no way in the play and counts its own steps.</summary>
    void Walk(float time)
    {
        animator.IdleSeconds = time + FigureModel.StartOf(props.PlayerData.Id) * 10;
        if (strides == null)
        {
            Transform.LocalPosition = Vector3.Zero;
            animator.Phase = Gait.Wrap(animator.Phase + deltaTime * figure.Model.Stride.CadenceAt(animator.Velocity.Length()));
            return;
        }

        Transform.Position = strides.PlaceAt(time);
        animator.Phase = Gait.Wrap(strides.CountAt(time));
        figure.PutFeet(strides, time, props.AnimateInstantly ? null : deltaTime);
    }

    /// <summary>The play's changes make new ways; a body of another size takes other steps.</summary>
    void FollowWay()
    {
        InstantTimeline? next = props.Ways.PlayerTimelinesById.GetValueOrDefault(props.PlayerData.Id);
        if (next == way && figure.Scale == scale) return;
        (way, scale) = (next, figure.Scale);
        strides = way == null ? null : new Strides(way, figure, FigureModel.StartOf(props.PlayerData.Id));
    }
}
