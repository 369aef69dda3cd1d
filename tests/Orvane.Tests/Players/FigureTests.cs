/*
 * Checks that the points PlayerTransforms adds to a player follow its animated skeleton, as
 * carrying and throwing a disc need. FigureWorld registers the content once, and xUnit hands the
 * same instance to all tests of the class. A test must enter that world before it uses
 * World.Current, then makes a player from a template, adds the points, poses the Animator and
 * measures in world space.
 */
using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane.Tests.Players;

/// <summary>An ultimate world with the program's own assets. Models are read once for all tests of a class.</summary>
public sealed class FigureWorld : IDisposable
{
    readonly World world = new(new Outside { Assets = new DiskFiles(Path.Combine(AppContext.BaseDirectory, "assets")) });

    public FigureWorld() => Content.Register(world);

    /// <summary>
    /// World.Current is this world until the returned scope is disposed, so tests hold it with
    /// using.
    /// </summary>
    public World.Scope Enter() => world.Enter();

    public void Dispose() => world.Dispose();
}

public class FigureTests(FigureWorld world) : IClassFixture<FigureWorld>
{
    /// <summary>The disc's upper side and height at the moment at which it leaves the hand, seen from behind the thrower.</summary>
    [Theory]
    [InlineData("Ultimate-man", 1, "Pass Backhand", 0.667f, 0, 1, 0)]
    [InlineData("Ultimate-woman", 1, "Pass Backhand", 0.667f, 0, 1, 0)]
    [InlineData("Ultimate-man", 1, "Pass Forehand", 0.308f, 0, 1, 0)]
    [InlineData("Ultimate-man", 2, "Pass Hammer", 1.081f, -1, 0, 0)]
    [InlineData("Ultimate-man", 2, "Pass Scoober", 0.625f, 0, -1, 0)]
    public void TheDiscLeavesTheHandAsTheThrowAsksFor(string template, int layer, string state, float release, float x, float y, float z)
    {
        using World.Scope scope = world.Enter();
        SceneObject player = World.Current.Templates.Find(template)!.Instantiate();
        // The hyphen matters: "Ultimate-woman" also ends with "man", but not with "-man".
        PlayerTransforms points = PlayerTransforms.AddToPlayer(player.Transform, male: template.EndsWith("-man", StringComparison.Ordinal));
        player.GetBelow<Animator>()!.Play(layer, state, release);

        // These two are held upside down.
        Quaternion hold = Angles.FromEuler(0, 0, state is "Pass Hammer" or "Pass Scoober" ? 180 : 0);
        // For hammer and scoober, the half turn about Z makes the disc's upper side the point's
        // negative Y.
        Vector3 up = points.RightCarry.DirectionToWorld(Vector3.Transform(Vector3.UnitY, hold));
        Assert.True(Angles.Between(up, new Vector3(x, y, z)) < 10, $"The disc lies at {up}.");
        Assert.InRange(points.RightCarry.Position.Y, 0.5f, 2.3f);
        // Direction and height could be right for a point that has come loose from the hand, so
        // its distance to the bone is checked too.
        Assert.True(Vector3.Distance(points.RightCarry.Position, player.GetBelow<Animator>()!.Bones.ObjectOf("hand.R").Transform.Position) < 0.35f);
    }

    [Fact]
    public void PointsTurnMoveAndGrowWithThePlayer()
    {
        using World.Scope scope = world.Enter();
        SceneObject player = World.Current.Templates.Find("Ultimate-man")!.Instantiate();
        Animator animator = player.GetBelow<Animator>()!;
        PlayerTransforms points = PlayerTransforms.AddToPlayer(player.Transform, male: true);
        animator.Play(1, "Hold", 0);
        float height = points.Head.Position.Y;

        // The player still stands at the origin, so the head's world height can be compared as a
        // plain product.
        animator.Bones.SetScale(animator.Skeleton["scale"], 1.1f);
        Assert.Equal(height * 1.1f, points.Head.Position.Y, 2);

        // A quarter turn about Y points the player's front along positive X. The held ball must
        // therefore be more than 0.1 ahead in X, while its Z stays at 30.
        player.Transform.LocalPosition = new Vector3(-10, 0, 30);
        player.Transform.LocalEuler = new Vector3(0, 90, 0);
        Assert.True(points.BallHold.Position.X > -9.9f);
        Assert.Equal(30, points.BallHold.Position.Z, 1);
        Assert.True(Vector3.Distance(new Vector3(-10, 1.35f, 30), points.Camera.Position) < 1e-4f);
        Assert.Null(points.TripleThreatHoldLeft);
    }
}
