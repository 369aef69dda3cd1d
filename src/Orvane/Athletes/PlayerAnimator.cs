/*
 * Each render looks up a rehearsed role for the player in the active play. With a role, the
 * figure's performance shows the pose for the current play time; without one, Improvise drives the
 * Animator step by step. That path first stores the motion wanted on each layer, then sets the
 * running blend from the player's velocity, and finally advances the Animator by the play time
 * passed since the last step. Requests, last time and step length are kept between renders, so the
 * result there depends on what was shown before.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Kelvo;
using Orvane.Figures;

namespace Orvane;

/// <summary>
/// Moves a player's body by the play's clock: a paused play holds every pose. The play's own players have a rehearsed role; a player
/// whom a user steers goes on from one moment to the next.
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

        /// <summary>Every player's way through the play.</summary>
        public PlayerTimeBasedState Ways;
    }

    const int locomotionLayer = 0;
    const float Damping = 0.05f;

    /// <summary>
    /// Indexed by LayerIndex, with the request now showing on each layer. Every stored request has
    /// a start time, which animate relies on.
    /// </summary>
    readonly AnimationData?[] animationForLayer = new AnimationData?[3];
    Animator animator = null!;
    Figure figure = null!;
    float lastRecordedTime;
    float deltaTime;

    protected override void DidAwake()
    {
        animator = Object.Get<Animator>()!;
        figure = Object.Get<Figure>()!;
        animator.Set("Forward", 0);
        animator.Set("Sideways", 0);
    }

    protected override IReadOnlyList<Element> Render()
    {
        if (!Object.IsActive) return NoChildren;
        float time = props.TimeState.AnimationTime;
        Role? role = props.PlayState.ActivePlay is { } play ? Rehearsal.Of(play, props.Ways).RoleOf(props.PlayerData.Id) : null;
        if (role != null) Perform(role, time);
        else Improvise(time);
        return NoChildren;
    }

    protected override void Unmount() => Remove();

    /// <summary>
    /// Play must come first, because the performance that is read next belongs to the role just
    /// given.
    /// </summary>
    void Perform(Role role, float time)
    {
        figure.Play(role);
        figure.Performance!.Show(time);
        Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>
    /// Requests are stored even when the clock stands still; one that arrives during a pause stays
    /// marked New and starts with the next step.
    /// </summary>
    void Improvise(float time)
    {
        figure.Play(null);
        foreach (AnimationData motion in Motions.Of(props.Instant, props.StanceInfo)) SetAnimationState(motion);

        // Time 0 always counts, so that a restart is never skipped; so does a play that was mirrored where it stands.
        if (time != 0 && time == lastRecordedTime && !props.AnimateInstantly) return;
        handleForwardAndSidewaysAnimation(props.Instant.LocationInstant, time, shouldDamp: !props.AnimateInstantly);
        animate(time);
    }

    /// <summary>An action's request is a new record at every moment; it goes on while its state and its start stay the same.</summary>
    void SetAnimationState(AnimationData newAnim)
    {
        // A request without a start time never restarts the same state. With 2.0 stored, asking
        // again with 2.0 or none changes nothing, while 3.5 replaces it.
        if (animationForLayer[newAnim.LayerIndex] is { } current && current.StateName == newAnim.StateName
            && (newAnim.StartTime == null || newAnim.StartTime == current.StartTime)) return;
        newAnim.New = true;
        newAnim.StartTime ??= props.TimeState.AnimationTime;
        animationForLayer[newAnim.LayerIndex] = newAnim;
    }

    /// <summary>
    /// Velocity counts up to and including the move's end time, then drops to zero. It is divided
    /// by PlayerMaxSpeed, so half that speed gives a vector of length 0.5, which is then split
    /// along the body's own axes.
    /// </summary>
    void handleForwardAndSidewaysAnimation(PlayerLocationInstantData location, float time, bool shouldDamp)
    {
        Vector3 velocity = location is PlayerMoveInstantData move && location.EndTime() >= time
            ? Angles.FromHeading(move.MoveDirectionAngle) * location.Speed : Vector3.Zero;
        Vector3 local = Transform.DirectionToLocal(velocity / PlayerCharacter.PlayerMaxSpeed);
        animator.Set("Forward", local.Z, shouldDamp ? Damping : 0, deltaTime);
        animator.Set("Sideways", local.X, shouldDamp && props.DampSideways ? Damping : 0, deltaTime);
    }

    void animate(float time)
    {
        // Negative when the clock runs backwards: from 2.0 to 1.5 at scale 1 gives -0.5. Start
        // reads the sign, so this must be set before the loop.
        deltaTime = (time - lastRecordedTime) * props.SpeedScale;
        lastRecordedTime = time;
        foreach (AnimationData? request in animationForLayer)
        {
            if (request != null) Start(request, time - request.StartTime!.Value);
        }

        animator.Heading = Transform.Euler.Y;
        animator.Update(deltaTime);
        if (props.AnimateInstantly) animator.Settle();
        animator.IdleSeconds = time;
        animator.Phase = Gait.Wrap(animator.Phase + deltaTime * figure.Model.Stride.CadenceAt(animator.Velocity.Length()));
        Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>
    /// Going forwards, only new requests are started; going backwards, every layer is placed again
    /// by its elapsed time. A fade of 0.2 joined at 0.05 begins a quarter done, and one whose time
    /// has passed is skipped for plain play.
    /// </summary>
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

    void setSpeedForAnimation(AnimationData request)
    {
        if (request.LayerIndex != locomotionLayer) animator.Set(speedParamName(request.LayerIndex), request.Speed);
    }

    /// <summary>
    /// Any layer but 1 gets the second name, so the caller has to keep the locomotion layer out.
    /// </summary>
    static string speedParamName(int layer) => layer == 1 ? "Speed-Layer1" : "Speed-Layer2";
}
