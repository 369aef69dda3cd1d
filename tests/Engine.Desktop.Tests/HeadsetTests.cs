/*
 * Runs a world against a pretended headset that follows a small script of timed lines, and checks
 * pictures, tracked hands, pace and endings. Wear plays a script to its end and collects the
 * pictures by name, and Find measures where a coloured square appears for each eye. Tests of
 * failure or slowness connect the headset themselves and call Next step by step. The room is
 * turned by 90 degrees, so ahead is positive x and right is negative z.
 */
using System.Numerics;
using Engine.Desktop.Headsets;
using Engine.Rendering;
using Headset;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Tests;

/// <summary>The whole way to a headset and back, with one that is only pretended.</summary>
[Collection("windows")]
public sealed class HeadsetTests : IDisposable
{
    readonly World world = new();
    readonly Dictionary<string, Picture> pictures = [];

    public HeadsetTests()
    {
        using World.Scope scope = world.Enter();
        // The room stands on the floor of the scene and looks to the right of it.
        Add("room", new Camera { Head = HeadOrigin.Floor, Background = Color.FromRgb(0x406040) }).LocalEuler = new Vector3(0, 90, 0);
    }

    public void Dispose() => world.Dispose();

    [DrawnFact]
    public void EachEyeSeesTheSceneFromItsOwnPlace()
    {
        Square(Color.FromRgb(0xFF0000), new Vector3(1, 1.65f, 0)); // straight ahead
        Square(Color.FromRgb(0x00FF00), new Vector3(0, 1.85f, -1)); // to the right and above
        Wear("""
            0 size 400 420
            0.5 picture ahead
            0.6 head 0 1.65 0 0 0 0
            0.7 head 0 1.65 0 90 0 0
            0.8 picture right
            """);

        // The pretended eyes see 0.93 radians out and 0.77 in, and are 63 millimetres apart.
        (Vector2 left, Vector2 right) = Find(0, "ahead");
        float whole = MathF.Tan(0.93f) + MathF.Tan(0.77f), inside = MathF.Tan(0.77f), outside = MathF.Tan(0.93f);
        Assert.Equal((outside + 0.0315f) / whole * 400, left.X, 1f);
        Assert.Equal((inside - 0.0315f) / whole * 400, right.X, 1f);
        Assert.Equal(MathF.Tan(0.86f) / (MathF.Tan(0.86f) + MathF.Tan(0.8f)) * 420, left.Y, 1f);

        (Vector2 turnedLeft, Vector2 turnedRight) = Find(1, "right");
        Assert.Equal(left.X, turnedLeft.X, 1f);
        Assert.Equal(right.X, turnedRight.X, 1f);
        // After the turn the green square is ahead and 0.2 m higher, which makes about 38 pixels.
        Assert.True(turnedLeft.Y > left.Y + 20);
        // A headset that took the colours for linear would show them paler.
        Assert.Equal([0x40, 0x60, 0x40], pictures["ahead"].Pixels[..3]);
    }

    [Fact]
    public void FiguresBehindTheUserArePosedBecauseTheyMayTurnRound()
    {
        Transform figure = Add("figure", new SkinVisual { JointCount = 1, Joints = static joints => joints[0] = Matrix4x4.Identity });
        // The user looks along positive x, so this is 20 m behind.
        figure.Position = new Vector3(-20, 0, 0);
        var snapshot = new Snapshot();
        snapshot.Take(world, 1);
        Assert.Equal(1, Assert.Single(snapshot.Visuals).JointCount);
    }

    [DrawnTheory]
    [InlineData("")]
    [InlineData("0 seated 1\n")]
    public void HandsArriveAsTheUserHoldsThemAndTheWorldKeepsItsOwnPace(string kind)
    {
        int steps = 0;
        HeadsetState worn = default;
        world.Frames.On(FramePhase.Events, () =>
        {
            // Once the headset is taken off its state is gone, so the last one worn is kept here
            // for the checks below.
            if (world.Input.Headset.Head.IsPresent) (steps, worn) = (steps + 1, world.Input.Headset);
        });
        Wear(kind + """
            0 left -0.3 1.2 0.4 90 0 0
            0 left/thumbstick 0 1
            0 right/trigger/value 0.7
            0 right/b/click 1
            0 left/menu/click 1
            2 leave 1
            """);

        Assert.False(world.Input.Headset.Head.IsPresent);
        (TrackedDevice head, TrackedDevice left, TrackedDevice right) = worn;
        Assert.Equal(1.65f, head.Position.Y, 3);
        Assert.True(Vector3.Distance(new Vector3(-0.3f, 1.2f, 0.4f), left.Position) < 0.001f);
        // The script's 90 degrees turn forward from z to x. The room's own turn must not be mixed
        // in.
        Assert.True(Vector3.Distance(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, left.Rotation)) < 0.001f);
        Assert.Equal((new Vector2(0, 1), true, false), (left.Stick, left.Menu, left.Secondary));
        // The first part of its way counts for nothing.
        Assert.Equal(0.7f, right.Trigger, 0.01f);
        Assert.Equal((true, false), (right.Secondary, right.Menu));
        // The headset shows 72 pictures a second, the world steps 45 times.
        Assert.InRange(steps, 89, 92);
    }

    [DrawnFact]
    public void AWorldThatIsTooSlowForTheHeadsetLosesQualityAndTheWindowShowsWhatTheUserSees()
    {
        // At 45 steps a second a step may take 22 ms, so 30 ms of sleep can never keep up.
        world.Frames.On(FramePhase.Events, () => Thread.Sleep(30));
        // Leaving after 9 seconds ends the loop below even if the quality never changes, and the
        // test then fails instead of hanging.
        var headset = new PretendedHeadset(new Script("0 size 40 40\n0 picture start\n9 leave 1")) { KeepsTime = true };
        using var shown = new OffscreenHeadset(world, headset.Connect());
        int first = shown.QualityLevel, mirrored = 0;
        shown.Mirrored += (_, _) => mirrored++;
        while (!shown.IsOver && shown.QualityLevel == first) shown.Next();
        Assert.True(shown.QualityLevel > first);
        // The window must have been given pictures meanwhile, and the quality must not drop after
        // the first few.
        Assert.InRange(mirrored, 10, 100);
    }

    [DrawnFact]
    public void AHeadsetWhoseBatteryIsEmptySaysSo()
    {
        using var shown = new OffscreenHeadset(world, new PretendedHeadset(new Script("0 size 40 40\n0.5 lost 1")).Connect());
        Assert.Throws<NoHeadsetException>(() =>
        {
            while (!shown.IsOver) shown.Next();
        });
    }

    /// <summary>It would go on with what the window has given up.</summary>
    [DrawnFact]
    public void AHeadsetEndsBeforeTheWindowBeginsAnewAfterAResetOfTheDriver()
    {
        using GraphicsContext context = GraphicsContext.CreateHidden();
        using var flat = new FrameShow(world, context);
        GL before = context.GL;
        int steps = 0;
        world.Frames.On(FramePhase.Events, () =>
        {
            // The context is reported lost in the middle of the show. The limit of 20 steps below
            // ends the loop if nothing is thrown.
            if (++steps == 10) context.IsLost = true;
        });
        using (var show = new HeadsetShow(world, context, flat, new PretendedHeadset(new Script("0 size 40 40")) { KeepsTime = true }.Connect()))
        {
            Assert.Throws<NoHeadsetException>(() =>
            {
                while (steps < 20) show.Next();
            });
            // The headset's show must not renew the context itself. It is disposed of first, at
            // the end of this block, and only then is the context renewed.
            Assert.Same(before, context.GL);
        }

        Assert.True(context.TryRenew());
    }

    void Wear(string script)
    {
        var read = new Script(script);
        var headset = new PretendedHeadset(read);
        // Pictures are added by name, so a name may appear only once in a test.
        headset.Seen += pictures.Add;
        using var shown = new OffscreenHeadset(world, headset.Connect());
        // Asked before the loop, because the list of awaited pictures empties as they are taken. A
        // script with pictures is done after the last one, and one without must end the show
        // itself.
        bool endsByItself = read.Pictures.Count == 0;
        while (!shown.IsOver && (endsByItself || read.Pictures.Count > 0)) shown.Next();
        Assert.Empty(headset.Complaints);
    }

    /// <summary>The middle of one colour in the pictures for the left and the right eye, from the lower-left corner.</summary>
    (Vector2 Left, Vector2 Right) Find(int channel, string name)
    {
        Picture picture = pictures[name];
        // Both eyes lie side by side in one picture, the left one first.
        int half = picture.Width / 2;
        return (Middle(0), Middle(half));

        Vector2 Middle(int from)
        {
            Vector2 sum = Vector2.Zero;
            float count = 0;
            for (int y = 0; y < picture.Height; y++)
                for (int x = from; x < from + half; x++)
                    if (picture.Pixels[(y * picture.Width + x) * 4 + channel] > 128) (sum, count) = (sum + new Vector2(x - from + 0.5f, y + 0.5f), count + 1);
            return sum / count;
        }
    }

    void Square(Color color, Vector3 place)
    {
        using World.Scope scope = world.Enter();
        var mesh = new Mesh { Positions = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)], Indices = [0, 1, 2, 0, 2, 3] };
        Transform square = Add("square", new MeshVisual { Mesh = mesh, Materials = [new Material { Surface = Surface.Mark, Color = color }] });
        // The square looks away from the middle of the room, which turns its front to a user
        // standing there. The scale makes it 0.1 m wide.
        square.SetLocal(place, Angles.Look(place.Flat()), new Vector3(0.05f));
    }

    Transform Add(string name, Component component) => world.Scenes.Permanent.Add(new SceneObject(name, component)).Transform;
}
