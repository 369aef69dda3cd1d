/*
 * Drops a ball into small worlds and checks bouncing, long steps, kinematic bodies, a hoop and a
 * board. Drop builds the world with solid ground, any further solids at height 3 and a free ball;
 * Run then enters that world and steps its bodies directly, without the frame loop. The tests read
 * the outcome from the ball's transform and velocity.
 */
using System.Numerics;

namespace Engine.Tests;

public class PhysicsTests
{
    static (World World, RigidBody Ball) Drop(Vector3 from, params ReadOnlySpan<Collider> solids)
    {
        var world = new World();
        world.Scenes.Permanent.Add(new SceneObject("ground", new GroundCollider { IsSolid = true }));
        foreach (Collider solid in solids) world.Scenes.Permanent.Add(new SceneObject("solid", solid) { Transform = { LocalPosition = new Vector3(0, 3, 0) } });
        var ball = new RigidBody { IsKinematic = false };
        world.Scenes.Permanent.Add(new SceneObject("ball", ball) { Transform = { LocalPosition = from } });
        return (world, ball);
    }

    static void Run(World world, float seconds, float step = 1 / 45f)
    {
        using World.Scope scope = world.Enter();
        // The small allowance keeps rounding from adding a step at the end. With seconds equal to
        // step there is exactly one step; 0.1 s at 1/45 takes five.
        for (float t = 0; t < seconds - 1e-4f; t += step) world.Get<BodySet>().Step(step);
    }

    [Fact]
    public void ABallBouncesLowerAndLowerAndComesToRest()
    {
        (World world, RigidBody ball) = Drop(new Vector3(0, 2.12f, 0));
        ball.Velocity = new Vector3(2, 0, 0);
        var heights = new List<float>();
        float speed = -1;
        for (int i = 0; i < 900; i++)
        {
            Run(world, 0.01f, 0.01f);
            // A change from rising to not rising marks the top of a bounce. The height is that of
            // the ball's lowest point, and the first three are kept.
            if (speed > 0 && ball.Velocity.Y <= 0 && heights.Count < 3) heights.Add(ball.Transform.Position.Y - ball.Radius);
            speed = ball.Velocity.Y;
        }

        // A bounce keeps 0.7 of the speed and height goes with its square, so a fall of 2 returns
        // to 0.98 and the next bounce to about 0.48.
        Assert.Equal(2 * 0.7f * 0.7f, heights[0], 0.05);
        Assert.Equal(heights[0] * 0.7f * 0.7f, heights[1], 0.05);
        Assert.Equal(ball.Radius, ball.Transform.Position.Y, 3);
        Assert.True(ball.Velocity.Length() < 0.1f && ball.Transform.Position.X > 3);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(60)]
    public void ALongJumpOfTheClockLeavesTheBallAboveTheGround(float seconds)
    {
        (World world, RigidBody ball) = Drop(new Vector3(0, 1, 0));
        ball.Velocity = new Vector3(0, -20, 5);
        // The whole time is one single step, as after a stall of the program.
        Run(world, seconds, seconds);
        Assert.InRange(ball.Transform.Position.Y, ball.Radius - 1e-3f, 20);
    }

    [Fact]
    public void OnlyAFreeBallMovesAndOnlyForwards()
    {
        (World world, RigidBody ball) = Drop(new Vector3(0, 1, 0));
        ball.Velocity = Vector3.UnitX;
        ball.IsKinematic = true;
        Run(world, 0.1f);
        // A kinematic ball stays where it is but keeps its velocity, so it can go on with it once
        // freed.
        Assert.Equal((new Vector3(0, 1, 0), Vector3.UnitX), (ball.Transform.Position, ball.Velocity));

        ball.IsKinematic = false;
        using (world.Enter()) world.Get<BodySet>().Step(-0.5f);
        Assert.Equal(new Vector3(0, 1, 0), ball.Transform.Position);
        Run(world, 0.1f);
        Assert.True(ball.Transform.Position is { X: > 0.09f, Y: < 1 });
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(0.2286f, false)]
    public void TheHoopLetsTheBallThroughInTheMiddleOnly(float x, bool passes)
    {
        (World world, RigidBody ball) = Drop(new Vector3(x, 3.6f, 0), new RingCollider { IsSolid = true });
        Run(world, 0.45f);
        // X must be exactly 0: a ball through the middle may not be touched at all, while one
        // dropped on the rim is held up or pushed aside.
        Assert.Equal(passes, ball.Transform.Position.Y < 2.8f && ball.Transform.Position.X == 0);
        Assert.Equal(passes, ball.Velocity.Y < -3);
    }

    [Fact]
    public void ABoardThrowsAFastBallBack()
    {
        (World world, RigidBody ball) = Drop(new Vector3(0, 3, -2), new BoxCollider { IsSolid = true, Size = new Vector3(1.8f, 1, 0.03f) });
        // At 22 a second the ball covers about 0.49 in a step of 1/45, far more than the board's
        // 0.03, so looking only at where a step ends could miss the board.
        ball.Velocity = new Vector3(0, 1, 22);
        Run(world, 0.2f);
        Assert.True(ball.Velocity.Z < -10 && ball.Transform.Position.Z < 0);
    }
}
