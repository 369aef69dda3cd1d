using System.Numerics;
using Engine;
using Engine.Desktop;
using Engine.Desktop.Headsets;
using Engine.Paint;
using Engine.Rendering;
using Engine.Testing;
using Engine.Ui;
using Headset;

namespace Gallery;

/// <summary>
/// Shows a page to somebody who wears a headset. Who has none moves a pretended one by mouse and keys, or by a script: each "picture" line in
/// it writes what both eyes see, and each "press" line points at a control and pulls the trigger.
/// </summary>
static class HeadsetRun
{
    const string PictureFolder = "artifacts/headset";

    /// <summary>Seconds from aiming to pulling the trigger, and to letting go.</summary>
    const double Pull = 0.15, Release = 0.3;

    /// <summary>Seconds after which a picture that is due no longer comes.</summary>
    const double Patience = 10;

    public static void Show(Options options)
    {
        using World world = Shots.Open(options, new CountedTime());
        world.Frames.Step();
        PutOn(world);
        if (options.File.Length == 0)
        {
            ShowInWindow(world, options);
            return;
        }

        var script = new Script(File.ReadAllText(options.File));
        var headset = new PretendedHeadset(script);
        Directory.CreateDirectory(PictureFolder);
        headset.Seen += (name, picture) =>
        {
            string file = Path.Combine(PictureFolder, name);
            File.WriteAllBytes(file, new ImageCodec().EncodePng(ToImage(picture)));
            Console.WriteLine(file);
        };
        using var shown = new OffscreenHeadset(world, headset.Connect());
        while (script.Pictures.Count > 0 && !shown.IsOver)
        {
            shown.Next();
            // The world's clock stands while it works on something beside its frames; the user waits as well, or would press what is not there yet.
            while (world.Jobs.IsBusy)
            {
                Thread.Sleep(1);
                world.Frames.Step();
            }

            if (script.Pictures.Exists(picture => picture.Second + Patience < headset.Seconds))
                throw new ArgumentException($"\"{options.Page}\" has no place where somebody with a headset could stand.");
            if (script.Presses is [var (second, control), ..] && second <= headset.Seconds)
            {
                script.Presses.RemoveAt(0);
                Press(world, script, headset.Seconds, control);
            }
        }
    }

    static void ShowInWindow(World world, Options options)
    {
        var window = new WindowOptions { Title = options.Page, Width = options.Width, Height = options.Height, HeadsetLost = Console.Error.WriteLine };
        if (SystemHeadset.FindProblem() is { } problem)
        {
            Console.WriteLine($"{problem} A pretended one takes its place.\n\n{HeadsetByHand.Help}");
            var script = new Script();
            world.Frames.On(FramePhase.Events, new HeadsetByHand(world, script).Move);
            window = window with { Headset = new PretendedHeadset(script) { KeepsTime = true }.Connect() };
        }

        new DesktopWindow(world, window).Run();
    }

    static void Press(World world, Script script, double now, string control)
    {
        SceneObject target = new Hand(world).Find(control);
        if (target.Get<UiRect>() is { } rect) target.Parent?.GetAbove<ScrollView>()?.Reveal(rect);
        Vector3 turn = Angles.ToEuler(Pointing.Aim(world, target, world.Input.Headset.RightHand.AimPosition));
        float[] place = script.Find("right", now);
        foreach (double second in new[] { now, now + Release + 0.05 }) script.Set(second, "right", place[0], place[1], place[2], Signed(turn.Y), -Signed(turn.X), 0);
        static float Signed(float degrees) => degrees > 180 ? degrees - 360 : degrees;
        script.Set(now + Pull, "right/trigger/value", 1);
        script.Set(now + Release, "right/trigger/value", 0);
    }

    /// <summary>A page that is not made for headsets shows its camera's place.</summary>
    static void PutOn(World world)
    {
        CameraSet cameras = world.Get<CameraSet>();
        if (cameras.All.All(static camera => camera.Head == HeadOrigin.None) && cameras.OfWindow is { } camera)
            (camera.Head, camera.Viewport) = (HeadOrigin.Head, Rect.Unit);
    }

    static PixelImage ToImage(Picture picture)
    {
        var image = new PixelImage(picture.Width, picture.Height);
        picture.Pixels.CopyTo(image.Pixels, 0);
        for (int i = 3; i < image.Pixels.Length; i += 4) image.Pixels[i] = 255;
        return image;
    }
}
