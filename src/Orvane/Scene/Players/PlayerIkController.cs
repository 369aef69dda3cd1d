using System.Numerics;
using Engine;
using Engine.Animation;
using Kelvo;
using Orvane.Figures;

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

    /// <summary>Metres a second by which a hand leaves the way that the motion takes it.</summary>
    const float HandSpeed = 6;

    /// <summary>Seconds in which a palm turns to the ball.</summary>
    const float TurnTime = 0.2f;

    /// <summary>Metres in front of the shoulder where hands begin to reach, and how near to it they come at all.</summary>
    const float NearestReach = 0.2f, ShortestReach = 0.3f;

    /// <summary>What is farther from the shoulder than an arm is long draws the hand less and less, in metres.</summary>
    const float ArmsLength = 0.65f, FarthestReach = 0.95f;

    /// <summary>How fast a look wanders, in parts of the distance to what is looked at.</summary>
    const float EyeSpeed = 6;

    /// <summary>A throwing player's other hand lets go when the motion takes the disc farther than this from it, in metres.</summary>
    const float LetsGoFrom = 0.12f, LetsGoAt = 0.3f;

    readonly SmoothAimIk aim = new();
    readonly (int Bone, float Share)[] spine = new (int, float)[3];
    Figure body = null!;
    Animator animator = null!;
    IPlayerFigure figure = null!;
    Arm left = null!, right = null!;
    Transform? ball;
    Vector3 eyes;

    sealed record Arm(int Upper, int Lower, int Hand, bool IsLeft)
    {
        /// <summary>How far the hand is from where the motion has it, in the body's own space.</summary>
        public Vector3 Offset { get; set; }

        /// <summary>How far the palm has turned to the ball that it shields.</summary>
        public float Turned { get; set; }
    }

    protected override void DidAwake()
    {
        body = Object.GetBelow<Figure>(alsoInactive: true)!;
        animator = body.Animator;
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
        Solve(frameTime);
    }

    protected override void Unmount()
    {
        animator.Bones.Reset();
        Remove();
    }

    void Solve(float frameTime)
    {
        BoneTree bones = animator.Bones;
        bones.Reset();
        body.BendLegs();
        if (aim.Weight > 0 && aim.Target.Live() is { } target) Look(animator.Transform.PointToLocal(target.Position), frameTime);

        // Both before either: a ball that hangs on one hand would run away from the other.
        Vector3 toLeft = WayToBall(left), toRight = WayToBall(right);
        Put(left, toLeft, frameTime);
        Put(right, toRight, frameTime);
    }

    /// <summary>The eyes wander from one thing to the next.</summary>
    void Look(Vector3 place, float frameTime)
    {
        Vector3 head = animator.Bones.Position(spine[^1].Bone), wanted = (place - head).Direction();
        eyes = eyes == Vector3.Zero ? wanted : Blend.Towards(eyes, wanted, EyeSpeed * frameTime).Direction();
        Reach.Look(animator.Bones, spine, head + eyes, FarthestLook, aim.Weight);
    }

    Vector3 WayToBall(Arm arm)
    {
        if (props.IKData is not { } data || !data.State.HasState(IK_STATES.INTERACT) || Configurator.Sport == SPORTS.SOCCER) return Vector3.Zero;
        float weight = Blend.Smooth(0, 0.5f, arm.IsLeft ? data.LeftHandIKTiming : data.RightHandIKTiming);
        if (weight == 0 || ball.Live() is not { } held) return Vector3.Zero;

        Vector3 wrist = new HandGrip(held, figure.ReferenceTransforms.Camera, data.BallFacing).Wrist(data, arm.IsLeft);
        Vector3 place = animator.Transform.PointToLocal(wrist), shoulder = animator.Bones.Position(arm.Upper);
        // A disc that comes over the shoulder is waited for, and taken in front of it.
        float behind = MathF.Max(shoulder.Z + NearestReach - place.Z, 0);
        place.Z += behind;
        weight *= 1 - Blend.Smooth(0, NearestReach, behind);
        weight *= 1 - Blend.Smooth(ArmsLength, FarthestReach, Vector3.Distance(place, shoulder));
        Vector3 way = place - animator.Bones.Position(arm.Hand);
        return data.State.HasState(IK_STATES.PASS) ? way * weight * (1 - Blend.Smooth(LetsGoFrom, LetsGoAt, way.Length())) : way * weight;
    }

    void Put(Arm arm, Vector3 way, float frameTime)
    {
        arm.Offset = Blend.Towards(arm.Offset, way, HandSpeed * frameTime);
        if (arm.Offset == Vector3.Zero) return;
        BoneTree bones = animator.Bones;
        Vector3 shoulder = bones.Position(arm.Upper), reach = bones.Position(arm.Hand) + arm.Offset - shoulder;

        // On its way up a hand passes in front of the shoulder, not through it.
        float tooNear = ShortestReach - reach.Length();
        if (tooNear > 0) reach = (reach + Vector3.UnitZ * 2 * tooNear).Direction() * ShortestReach;
        Reach.Limb(bones, arm.Upper, arm.Lower, arm.Hand, shoulder + reach);
        arm.Turned = Blend.Towards(arm.Turned, props.IKData?.RotationWeight ?? 0, frameTime / TurnTime);
        if (arm.Turned == 0 || props.IKData is not { } data || ball.Live() is not { } held) return;
        Quaternion hand = new HandGrip(held, figure.ReferenceTransforms.Camera, data.BallFacing).Hand(data, arm.IsLeft);
        hand = Quaternion.Inverse(animator.Transform.Rotation) * hand;
        bones.Bend(arm.Hand, Quaternion.Slerp(bones.Turn(arm.Hand), hand, Blend.Smooth(0, 1, arm.Turned)));
    }

    Transform? transformForAimTarget(AimTarget? target) => target switch
    {
        AimAtPlayer player => HeadOf(props.WorldObjects.PlayerTransformForId.GetValueOrDefault(player.Id).Live()),
        AimAtGoal goal => props.WorldObjects.GoalTransformForId.GetValueOrDefault(goal.Id),
        AimAtBall of => props.WorldObjects.BallTransformForType.GetValueOrDefault(of.Type),
        _ => throw new InvalidArgumentException($"Unrecognized AimTarget {target}"),
    };

    static Transform? HeadOf(Transform? player) => player?.Object.Get<IPlayerFigure>()?.ReferenceTransforms.Head ?? player;
}
