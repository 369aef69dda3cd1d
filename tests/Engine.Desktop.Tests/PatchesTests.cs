using Engine.Rendering;
using Gallery;

namespace Engine.Desktop.Tests;

[Collection("windows")]
public class PatchesTests
{
    [DrawnTheory]
    [InlineData("play/basketball/1", 95)]
    [InlineData("play/basketball/3", 30)]
    public void WhatIsKeptOfTheLastPictureIsWhatWouldBeDrawn(string page, int frames)
    {
        using World world = Shots.Open(new Options { Page = page, Width = 640, Height = 360 }, new CountedTime());
        AssertKeepsOnlyWhatIsRight(world, frames);
    }

    [DrawnFact]
    public void AMenuStaysWholeWhileACameraDrawsAPictureOfItsOwn()
    {
        using World world = Shots.Open(new Options { Page = "controls-1", Width = 640, Height = 360 }, new CountedTime());
        world.Scenes.Permanent.Add(new SceneObject("Eyes", new Camera { Target = new RenderTarget(64, 36) }));
        AssertKeepsOnlyWhatIsRight(world, frames: 2);
    }

    static void AssertKeepsOnlyWhatIsRight(World world, int frames)
    {
        // Long enough to draw all of the resting scenery anew.
        const int Settled = 30;
        using var keeping = new OffscreenRenderer { QualityLevel = 2 };
        for (int i = 0; i < Settled; i++) keeping.Draw(world);
        for (int i = 0; i < frames; i++)
        {
            world.Frames.Step();
            keeping.Draw(world);
        }

        PixelImage kept = keeping.Render(world);
        // A film needs each picture without its screens, so all of it is drawn.
        world.Get<ScreenLayers>().AreFilmed = true;
        using var drawing = new OffscreenRenderer { QualityLevel = 2 };
        for (int i = 0; i < Settled; i++) drawing.Draw(world);
        PixelImage drawn = drawing.Render(world);
        // The camera may have crept on by less than a pixel: edges differ a little, but nowhere all that lies side by side.
        const int Run = 8;
        int other = 0;
        for (int i = 0; i < kept.Pixels.Length; i += 4)
        {
            other = Math.Abs(kept.Pixels[i] - drawn.Pixels[i]) > 12 ? other + 1 : 0;
            Assert.True(other < Run, $"{i / 4 % kept.Width}, {i / 4 / kept.Width}");
        }
    }
}
