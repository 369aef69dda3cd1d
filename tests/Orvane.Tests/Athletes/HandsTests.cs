/*
 * Checks how a player's hands and arms are placed around a ball. The first two tests share
 * `Decide`, which puts a ball at an offset from a standing player, runs `IkRules.Decide` on that
 * one situation and returns weights, timings and states. The later tests go further down the
 * chain, to the side of a dribble, the wrists that `HandGrip` derives from the decided data, and
 * the bones that `Reach.Limb` bends. Tests that build scene objects for a decision enter a world
 * scope first.
 */
using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane.Tests;

public class HandsTests
{
    const string Player = "aut:1";
    static readonly Vector3 Home = new(-18, 0, 46);

    /// <summary>
    /// The ball is given relative to the player, who stands away from the origin, so a rule that
    /// mistook a world position for an offset would show up here. With no action passed, the ball
    /// is free and nobody is doing anything with it.
    /// </summary>
    static IkData Decide(Vector3 ball, PlayerActionInstantData? action = null)
    {
        var player = new SceneObject("player") { Transform = { LocalPosition = Home } };
        return IkRules.Decide(new IkRules.Situation
        {
            Instant = new PlayerInstantData(action, null, null, Player),
            Ball = new BallFreeInstantData(0),
            Player = player.Transform,
            BallTransform = new SceneObject("ball") { Transform = { LocalPosition = Home + ball } }.Transform,
            Play = new ActivePlayState(),
        });
    }

    /// <summary>
    /// The rows cover a ball in hand, one that is only reached for, and one out of reach. Reach is
    /// not a plain distance from the player's position: 2.3 straight up still counts as caught,
    /// while 1.5 ahead gives no weight at all.
    /// </summary>
    [Theory]
    [InlineData(0, 0.89f, 1, true)]
    [InlineData(0, 1.2f, 0.0625f, false)]
    [InlineData(0, 1.5f, 0, false)]
    [InlineData(2.3f, 0, 1, true)]
    public void HandsGoToALooseBallThatIsNear(float height, float ahead, float weight, bool isCaught)
    {
        using World world = Sketch.World();
        using World.Scope scope = world.Enter();
        IkData data = Decide(new Vector3(0, height, ahead));
        Assert.Equal(weight, data.InteractionWeight, 3);
        Assert.Equal(isCaught, data.BallIsCaught);
        // Whoever has not got it yet keeps the eyes on it.
        Assert.Equal(!isCaught, data.State.HasState(IK_STATES.AIM));
        Assert.Equal(weight > 0, data.State.HasStates(IK_STATES.INTERACT, IK_STATES.RECEIVING_BALL));
    }

    [Fact]
    public void OnlyTheHandOnTheBallsSideReachesSideways()
    {
        using World world = Sketch.World();
        using World.Scope scope = world.Enter();
        // Positive X is the player's right. A ball 0.8 to that side gives the right hand 0.5 and
        // the left 0, whereas one straight behind has no side, so both hands must get the same
        // small value.
        IkData beside = Decide(new Vector3(0.8f, 1, 0)), behind = Decide(new Vector3(0, 1, -0.8f));
        Assert.Equal((0, 0.5f), (beside.LeftHandIKTiming, beside.RightHandIKTiming));
        Assert.Equal(0.057f, behind.LeftHandIKTiming, 2);
        Assert.Equal(behind.LeftHandIKTiming, behind.RightHandIKTiming, 4);
    }

    [Theory]
    [InlineData(HAND.LEFT, -1)]
    [InlineData(HAND.RIGHT, 1)]
    public void ABallIsDribbledOnTheSideOfItsHand(HAND hand, int side)
    {
        using World world = Sketch.World(sport: SPORTS.BASKETBALL);
        using World.Scope scope = world.Enter();
        // Only the sign of X matters. A ball dribbled exactly in the middle would give 0 and fail
        // both rows.
        Assert.Equal(side, MathF.Sign(DribbleUtils.EvaluateDribbleAtTime(new DribbleInfo(0, 1, hand), 0.3f, false).X));
    }

    /// <summary>The sides of a basketball on which the wrists are, for somebody who looks along the field.</summary>
    [Theory]
    [InlineData(INTERACTION_FACING.PLAYER, false, 1, 0)]
    [InlineData(INTERACTION_FACING.PLAYER, true, -1, 0)]
    [InlineData(INTERACTION_FACING.DRIBBLE_RIGHT, false, 0, 1)]
    [InlineData(INTERACTION_FACING.DRIBBLE_LEFT, true, 0, 1)]
    public void HandsHoldABallAtItsSidesAndDribbleItFromAbove(INTERACTION_FACING facing, bool isLeft, float right, float up)
    {
        using World world = Sketch.World();
        using World.Scope scope = world.Enter();
        Configurator.Sport = SPORTS.BASKETBALL;
        // Chest and ball are at the same height and unturned, so the offset from ball to wrist can
        // be read directly against the world's axes: X is right and Y is up.
        Transform chest = new SceneObject("chest") { Transform = { LocalPosition = new Vector3(0, 1.35f, 0) } }.Transform;
        Transform ball = new SceneObject("ball") { Transform = { LocalPosition = new Vector3(0, 1.35f, 0.5f) } }.Transform;
        IkData hands = IkRules.Decide(new IkRules.Situation
        {
            Instant = new PlayerInstantData(new PlayerHoldBallInstantData(Player, 0), null, null, Player),
            Player = chest,
            BallTransform = ball,
            Play = new ActivePlayState(),
        });
        Vector3 wrist = new HandGrip(ball.Position, ball.Up, chest.Position, chest.Rotation, facing).Wrist(hands, isLeft) - ball.Position;
        Assert.True(Angles.Between(wrist, new Vector3(right, up, 0)) < 45, $"The wrist is at {wrist}.");
    }

    [Fact]
    public void AnArmReachesAPlaceOrPointsAtIt()
    {
        // The second number is the index of the parent, and positions are relative to it. The arm
        // is about 0.304 + 0.3 = 0.604 long.
        Bone[] bones =
        [
            new("upper", -1, new Vector3(0, 1.4f, 0), Quaternion.Identity),
            new("lower", 0, new Vector3(0, -0.3f, 0.05f), Quaternion.Identity),
            new("hand", 1, new Vector3(0, -0.3f, 0), Quaternion.Identity),
        ];
        var animator = new Animator(new Skeleton(bones, [], []), [new LayerPlan([])]);
        _ = new SceneObject("figure", animator);

        // From the shoulder, `near` is about 0.46 away and so within reach, while `far` is 5 away
        // and can only be pointed at.
        Vector3 near = new(0.1f, 1.2f, 0.4f), far = new(0, 1.4f, 5);
        Reach.Limb(animator.Bones, 0, 1, 2, near);
        Assert.True(Vector3.Distance(near, animator.Bones.Position(2)) < 0.001f);
        // The forearm must keep its 0.3, so the hand may not get to its place by stretching the
        // bone.
        Assert.Equal(0.3f, Vector3.Distance(animator.Bones.Position(1), animator.Bones.Position(2)), 3);

        // For a place out of reach the arm has to be almost straight, over 0.58 of its 0.604, and
        // within one degree of the direction.
        Reach.Limb(animator.Bones, 0, 1, 2, far);
        Vector3 arm = animator.Bones.Position(2) - animator.Bones.Position(0);
        Assert.True(Angles.Between(arm, far - animator.Bones.Position(0)) < 1 && arm.Length() > 0.58f);
    }
}
