using System.Numerics;
using Engine;
using Engine.Animation;
using Kelvo;

namespace Orvane;

/// <summary>
/// Makes a player's hands and head go where the play wants them: from the pose of the animation, anew in every frame, so that a
/// paused player does not bend further and further.
/// </summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class PlayerIkController : OrvaneComponent<PlayerIkController.Props>
{
    public struct Props
    {
        public IkData? IKData;
        public WorldObjectsState WorldObjects;
    }

    /// <summary>Degrees by which the eyes leave the way that the body looks.</summary>
    const float FarthestLook = 85;

    /// <summary>Seconds in which a hand closes on something or lets it go.</summary>
    const float HandTime = 0.08f;

    /// <summary>A throwing player's other hand lets go when the motion takes the disc farther than this from it, in metres.</summary>
    const float LetsGoFrom = 0.12f, LetsGoAt = 0.3f;

    readonly SmoothAimIk aim = new();
    readonly (int Bone, float Share)[] spine = new (int, float)[3];
    Animator animator = null!;
    IPlayerFigure figure = null!;
    Arm left, right;
    Transform? ball;

    record struct Arm(int Upper, int Lower, int Hand, bool IsLeft)
    {
        public float Weight { get; set; }
    }

    protected override void DidAwake()
    {
        animator = Object.GetBelow<Animator>(alsoInactive: true)!;
        figure = Object.Get<IPlayerFigure>()!;
        Skeleton bones = animator.Skeleton;
        (spine[0], spine[1], spine[2]) = ((bones["chest"], 0.15f), (bones["neck"], 0.4f), (bones["head"], 1));
        left = new Arm(bones["upper_arm.L"], bones["lower_arm.L"], bones["hand.L"], true);
        right = new Arm(bones["upper_arm.R"], bones["lower_arm.R"], bones["hand.R"], false);
    }

    protected override IReadOnlyList<Element> Render()
    {
        if (props.IKData is not { } data) return NoChildren;
        if (data.State.HasState(IK_STATES.AIM)) aim.EnableAim(transformForAimTarget(data.AimTarget));
        else aim.DisableAim();
        if (data.State.HasState(IK_STATES.INTERACT)) ball = props.WorldObjects.BallTransformForType.GetValueOrDefault(data.InteractionTarget);
        return NoChildren;
    }

    protected override void OnAfterFrame()
    {
        if (!mounted || !animator.Object.IsActive) return;
        float frameTime = World.Clock.UnscaledFrameTime;
        aim.UpdateIK(frameTime);
        bool isAtBall = props.IKData is { } data && data.State.HasState(IK_STATES.INTERACT) && Configurator.Sport != SPORTS.SOCCER;
        left.Weight = Close(left.Weight, isAtBall ? props.IKData!.LeftHandIKTiming : 0, frameTime);
        right.Weight = Close(right.Weight, isAtBall ? props.IKData!.RightHandIKTiming : 0, frameTime);
        Solve();
    }

    protected override void Unmount()
    {
        animator.Bones.Reset();
        Remove();
    }

    void Solve()
    {
        BoneTree bones = animator.Bones;
        bones.Reset();
        if (aim.Weight > 0 && aim.Target.Live() is { } target)
            Reach.Look(bones, spine, animator.Transform.PointToLocal(target.Position), FarthestLook, aim.Weight);
        if (ball.Live() is not { } held || left.Weight + right.Weight == 0) return;

        // Both before either: a ball that hangs on one hand would run away from the other.
        Vector3 chest = figure.ReferenceTransforms.Camera.Position;
        Vector3 atLeft = HandGrip.Wrist(held, chest, isLeft: true), atRight = HandGrip.Wrist(held, chest, isLeft: false);
        Put(left, atLeft);
        Put(right, atRight);
    }

    void Put(in Arm arm, Vector3 wrist)
    {
        if (arm.Weight == 0) return;
        BoneTree bones = animator.Bones;
        Vector3 place = animator.Transform.PointToLocal(wrist), now = bones.Position(arm.Hand);
        float weight = arm.Weight;
        if (props.IKData?.State.HasState(IK_STATES.PASS) == true) weight *= 1 - Blend.Smooth(LetsGoFrom, LetsGoAt, Vector3.Distance(place, now));
        if (weight > 0) Reach.Limb(bones, arm.Upper, arm.Lower, arm.Hand, Vector3.Lerp(now, place, weight));
    }

    /// <summary>Half way through its reach a hand is at the ball.</summary>
    static float Close(float weight, float timing, float frameTime) =>
        Blend.Towards(weight, Blend.Smooth(0, 0.5f, timing), frameTime / HandTime);

    Transform? transformForAimTarget(AimTarget? target) => target switch
    {
        AimAtPlayer player => HeadOf(props.WorldObjects.PlayerTransformForId.GetValueOrDefault(player.Id).Live()),
        AimAtGoal goal => props.WorldObjects.GoalTransformForId.GetValueOrDefault(goal.Id),
        AimAtBall of => props.WorldObjects.BallTransformForType.GetValueOrDefault(of.Type),
        _ => throw new InvalidArgumentException($"Unrecognized AimTarget {target}"),
    };

    static Transform? HeadOf(Transform? player) => player?.Object.Get<IPlayerFigure>()?.ReferenceTransforms.Head ?? player;
}
