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

    /// <summary>Metres a second by which a user's hand leaves the way that the motion takes it.</summary>
    const float HandSpeed = 6;

    /// <summary>Seconds in which a user's palm turns to the ball.</summary>
    const float TurnTime = 0.2f;

    /// <summary>A throwing user's other hand lets go when the motion takes the disc farther than this from it, in metres.</summary>
    const float LetsGoFrom = 0.12f, LetsGoAt = 0.3f;

    /// <summary>How fast a look wanders, in parts of the distance to what is looked at.</summary>
    const float EyeSpeed = 6;

    readonly SmoothAimIk aim = new();
    Figure body = null!;
    Arms arms = null!;
    IPlayerFigure figure = null!;
    Transform? ball;
    Vector3 eyes, toLeft, toRight;
    float turned;

    protected override void DidAwake()
    {
        body = Object.GetBelow<Figure>(alsoInactive: true)!;
        arms = new Arms(body.Animator);
        figure = Object.Get<IPlayerFigure>()!;
    }

    protected override IReadOnlyList<Element> Render()
    {
        if (props.IKData is not { } data || body.Performance != null) return NoChildren;
        if (data.State.HasState(IK_STATES.AIM)) aim.EnableAim(transformForAimTarget(data.AimTarget));
        else aim.DisableAim();
        if (data.State.HasState(IK_STATES.INTERACT)) ball = props.WorldObjects.BallTransformForType.GetValueOrDefault(data.InteractionTarget);
        return NoChildren;
    }

    protected override void OnAfterFrame()
    {
        if (!mounted || !body.Object.IsActive) return;
        body.Animator.Bones.Reset();
        if (body.Performance is { } performance) Perform(performance.Now);
        else Improvise(World.Clock.UnscaledFrameTime);
    }

    protected override void Unmount()
    {
        body.Animator.Bones.Reset();
        Remove();
    }

    /// <summary>Does what was rehearsed for this moment.</summary>
    void Perform(Posture now)
    {
        if (now.Gaze != Vector3.Zero) arms.Look(now.ToBody(now.Gaze).Direction(), now.Gaze.Length());
        if (now.Hands == Vector3.Zero || BallContainer.GetAutonomousBall() is not { } held) return;

        if (Configurator.Sport == SPORTS.SOCCER)
        {
            // Only who keeps a goal minds the ball with the hands.
            arms.StretchTo(held.Transform.Position, now.Hands.X);
            return;
        }

        // Both before either: a ball that hangs on one hand would run away from the other.
        var grip = new RehearsedGrip(held.PlaceFor(figure), held.Transform.Up, now);
        Vector3 left = arms.WayTo(arms.Left, grip.Wrist(isLeft: true), grip.Weight(isLeft: true));
        Vector3 right = arms.WayTo(arms.Right, grip.Wrist(isLeft: false), grip.Weight(isLeft: false));
        arms.Put(arms.Left, left, grip.Palm(isLeft: true), now.Shields.X + now.Shields.Y);
        arms.Put(arms.Right, right, grip.Palm(isLeft: false), now.Shields.X + now.Shields.Y);
    }

    /// <summary>A user's player goes on from where the hands and the eyes were.</summary>
    void Improvise(float frameTime)
    {
        aim.UpdateIK(frameTime);
        if (aim.Weight > 0 && aim.Target.Live() is { } target)
        {
            Vector3 wanted = (body.Animator.Transform.PointToLocal(target.Position) - arms.Head).Direction();
            eyes = eyes == Vector3.Zero ? wanted : Blend.Towards(eyes, wanted, EyeSpeed * frameTime).Direction();
            arms.Look(eyes, aim.Weight);
        }

        if (props.IKData is not { } data || ball.Live() is not { } held) return;
        Transform chest = figure.ReferenceTransforms.Camera;
        var grip = new HandGrip(held.Position, held.Up, chest.Position, chest.Rotation, data.BallFacing);
        (Vector3 left, Vector3 right) = (WayToBall(arms.Left, grip, data), WayToBall(arms.Right, grip, data));
        toLeft = Blend.Towards(toLeft, left, HandSpeed * frameTime);
        toRight = Blend.Towards(toRight, right, HandSpeed * frameTime);
        turned = Blend.Towards(turned, data.RotationWeight, frameTime / TurnTime);
        arms.Put(arms.Left, toLeft, grip.Hand(data, isLeft: true), turned);
        arms.Put(arms.Right, toRight, grip.Hand(data, isLeft: false), turned);
    }

    Vector3 WayToBall(Arms.Arm arm, HandGrip grip, IkData data)
    {
        float weight = Blend.Smooth(0, 0.5f, arm.IsLeft ? data.LeftHandIKTiming : data.RightHandIKTiming);
        if (weight == 0 || !data.State.HasState(IK_STATES.INTERACT) || Configurator.Sport == SPORTS.SOCCER) return Vector3.Zero;
        Vector3 way = arms.WayTo(arm, grip.Wrist(data, arm.IsLeft), weight);
        return data.State.HasState(IK_STATES.PASS) ? way * (1 - Blend.Smooth(LetsGoFrom, LetsGoAt, way.Length())) : way;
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
