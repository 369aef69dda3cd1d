/*
 * Checks athletes' bodies against the shipped models: where a disc lies in the hand, whether feet
 * slide, how build changes the limbs and what a jersey shows. Building the world is costly, so one
 * is shared by all tests of the class, and each enters it for its own duration. Poses are set
 * directly on the animator at a chosen moment or phase and then measured from bones and points,
 * without running a play.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Paint;
using Engine.Rendering;

namespace Orvane.Tests;

/// <summary>An ultimate world with the program's own assets. Models are read once for all tests of a class.</summary>
public sealed class FigureWorld : IDisposable
{
    readonly World world = new(new Outside { Assets = DiskFiles.Shipped });

    public FigureWorld()
    {
        Content.Register(world);
        Paintbox.Install(world);
    }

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
        // The hyphen matters: "Ultimate-woman" ends with "man" too, but not with "-man".
        PlayerTransforms points = PlayerTransforms.AddToPlayer(player.Transform, male: template.EndsWith("-man", StringComparison.Ordinal));
        player.GetBelow<Animator>()!.Play(layer, state, release);

        // These two are held upside down.
        Quaternion hold = Angles.FromEuler(0, 0, state is "Pass Hammer" or "Pass Scoober" ? 180 : 0);
        // The upper side is the carrying point's y axis taken into the world. For hammer and
        // scoober it is first turned by 180 degrees, which makes it -y.
        Vector3 up = points.RightCarry.DirectionToWorld(Vector3.Transform(Vector3.UnitY, hold));
        // Ten degrees of tilt are allowed. A hammer stands on its edge with its upper side along
        // -x, a scoober lies upside down.
        Assert.True(Angles.Between(up, new Vector3(x, y, z)) < 10, $"The disc lies at {up}.");
        Assert.InRange(points.RightCarry.Position.Y, 0.5f, 2.3f);
        // The right direction alone would also pass with a disc floating beside the body, so it
        // must be near the hand as well.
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

        animator.Bones.SetScale(animator.Skeleton["scale"], 1.1f);
        // The head's point hangs on the skeleton: with a scale of 1.1 it must stand 1.1 times as
        // high.
        Assert.Equal(height * 1.1f, points.Head.Position.Y, 2);

        player.Transform.LocalPosition = new Vector3(-10, 0, 30);
        player.Transform.LocalEuler = new Vector3(0, 90, 0);
        // After a turn by 90 degrees forward is +x. The ball is held in front of the body, so its
        // x lies beyond -10 while its z stays near 30.
        Assert.True(points.BallHold.Position.X > -9.9f);
        Assert.Equal(30, points.BallHold.Position.Z, 1);
        // The camera's point keeps its height of 1.35 although the body has just grown by a tenth.
        Assert.True(Vector3.Distance(new Vector3(-10, 1.35f, 30), points.Camera.Position) < 1e-4f);
        Assert.Null(points.TripleThreatHoldLeft);
    }

    [Theory]
    [InlineData(0.5f, 0)]
    [InlineData(2, 0)]
    [InlineData(4, 0)]
    [InlineData(6, 0)]
    [InlineData(8, 0)]
    [InlineData(2, 90)]
    [InlineData(4, 135)]
    [InlineData(4, 180)]
    public void AFootOnTheGroundStaysThere(float speed, float heading)
    {
        using World.Scope scope = world.Enter();
        SceneObject body = Figure.Build("woman_disc");
        Animator animator = body.Get<Animator>()!;
        animator.Play(0, "Locomotion Default", 0);
        Vector3 velocity = Angles.FromHeading(heading) * speed;
        // With a top speed of 1 the velocity's parts can be given to the animator as they are.
        animator.TopSpeed = 1;
        animator.Set("Forward", velocity.Z);
        animator.Set("Sideways", velocity.X);

        const int Moments = 240;
        // Seconds between two moments: one cycle lasts 1 / cadence and is cut into 240 parts. At
        // 1.5 cycles a second that is about 0.0028.
        float second = 1 / body.Get<Figure>()!.Model.Stride.CadenceAt(speed) / Moments;
        int toes = animator.Skeleton["toes.L"];
        var places = new List<Vector3>();
        // One and a half cycles, starting a quarter before phase 0, so that a stance across the
        // cycle's seam is seen in one piece.
        for (int i = 0; i < Moments * 3 / 2; i++)
        {
            animator.Phase = Gait.Wrap((float)i / Moments - 0.25f);
            animator.Settle();
            // The animation runs on the spot. Adding the way covered so far gives the toes' place
            // in the world, which must not change while they stand.
            places.Add(animator.Bones.Position(toes) + velocity * (i * second));
        }

        float ground = places.Min(place => place.Y) + 0.01f;
        // The stance begins within 1 cm of the lowest point and ends only above 2 cm, so a slight
        // tremble between the two doesn't cut it short.
        int first = places.FindIndex(place => place.Y <= ground), last = places.FindIndex(first, place => place.Y > ground + 0.01f);
        Vector3[] standing = [.. places[first..last].Where(place => place.Y <= ground)];
        // More than 12 of the 240 moments must be on the ground, or the next check would say
        // little.
        Assert.True(standing.Length > Moments / 20);
        Assert.InRange(standing.Max(place => Vector3.Distance(place, standing[0])), 0, 0.05f);
    }

    /// <summary>Shoulders and thighs tell a strong athlete from a slight one; arms stay as long, or hands would miss the disc.</summary>
    [Fact]
    public void AStrongAthleteIsBroaderThanASlightOneButReachesAsFar()
    {
        using World.Scope scope = world.Enter();
        Figure figure = World.Current.Scenes.Permanent.Add(Figure.Build("man_disc")).Get<Figure>()!;
        Skeleton skeleton = figure.Model.Skeleton;
        (float Shoulders, float Reach, float Thigh) Measure(float build)
        {
            // The same figure is dressed anew for each build, so bones must be read after this
            // line and not kept from before.
            figure.Wear(figure.Look with { Build = build });
            BoneTree bones = figure.Animator.Bones;
            Vector3 shoulder = bones.Position(skeleton["upper_arm.L"]);
            // Joints are numbered apart from bones, and the matrices below follow the joints'
            // order.
            int thigh = skeleton.Joints.ToList().FindIndex(joint => joint.Bone == skeleton["upper_leg.L"]);
            var joints = new Matrix4x4[skeleton.Joints.Count];
            bones.WriteJoints(joints);
            Matrix4x4.Invert(skeleton.Joints[thigh].FromRest, out Matrix4x4 toRest);
            // A point beside the thigh bone, given in the bone's own space, is brought to the rest
            // pose and from there moved as the skin would be. Two such points, 0.16 apart before
            // any build, show how thick the thigh has become.
            Vector3 Flesh(float side) => Vector3.Transform(Vector3.Transform(new Vector3(side, -0.2f, 0), toRest), joints[thigh]);
            float From(string joint) => Vector3.Distance(shoulder, bones.Position(skeleton[joint]));
            return (From("upper_arm.R"), From("hand.L"), Vector3.Distance(Flesh(-0.08f), Flesh(0.08f)));
        }

        var (slight, strong) = (Measure(-1), Measure(1));
        Assert.InRange(strong.Shoulders - slight.Shoulders, 0.04f, 0.15f);
        Assert.InRange(strong.Thigh - slight.Thigh, 0.02f, 0.06f);
        // Reach is the straight line from the left shoulder to the left hand and must agree to a
        // millimetre or so.
        Assert.Equal(slight.Reach, strong.Reach, 3);
    }

    [Fact]
    public void LabelsFillTwoPlacesAndNeverShowTheLastPlayersNumber()
    {
        using World.Scope scope = world.Enter();
        SceneObject body = World.Current.Scenes.Permanent.Add(Figure.Build("man_disc"));
        Figure figure = body.Get<Figure>()!;
        var lettering = World.Current.Get<Lettering>();
        // Front and back must share the second place's picture. The first place is then read from
        // the back and the second from the front.
        PixelImage?[] Print(string? label)
        {
            body.Get<JerseyTextAssembler>()!.AssignJerseyNumbers(label);
            Assert.Same(figure.MaterialOf("number_back_2").Texture, figure.MaterialOf("number_front_2").Texture);
            return [figure.MaterialOf("number_back_1").Texture, figure.MaterialOf("number_front_2").Texture];
        }

        Assert.Equal([lettering.Get('2'), lettering.Get('3')], Print("23"));
        Assert.Equal([lettering.Get('P'), lettering.Get('G')], Print("Point guard"));
        // A single sign is spread over both places, one half on each, so that it stands in the
        // middle.
        Assert.Equal([lettering.Get('7', Lettering.Part.LeftHalf), lettering.Get('7', Lettering.Part.RightHalf)], Print("7"));
        // The dash has no picture of its own here and leaves its place blank. Since the same body
        // wore "7" before, this also shows that the old right half is gone.
        Assert.Equal([lettering.Get('1'), lettering.Blank], Print("1-"));
        Assert.Equal([lettering.Blank, lettering.Blank], Print("  "));
        // If blank and digit were one picture, the comparisons above could not tell them apart.
        Assert.NotSame(lettering.Blank, lettering.Get('2'));
    }
}
