/*
 * Plays the brand's splash images like a flipbook, waits, fades the picture out and loads the
 * first scene. Screen builds the canvas and hands the component its sprites and image. OnCreated
 * runs the frame transition, whose end starts the WaitAndLeave routine, and the end of the fade
 * there asks for the scene.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Lets the logo draw itself, or shows a club's picture, then makes room for the first scene.</summary>
public sealed class SplashAnimation : Component
{
    public const string SceneName = "Splash";

    public required IReadOnlyList<Sprite> Sprites { get; init; }
    public required Image Renderer { get; init; }

    public int framesPerSecond { get; init; } = 24;

    /// <summary>In seconds.</summary>
    public float waitAfter { get; init; } = 0.4f;
    public float fadeOutDuration { get; init; } = 1;

    protected override void OnCreated()
    {
        (Renderer.Color, Renderer.Sprite) = (Color.White, Sprites[0]);
        // The value runs over the indices while the time counts all frames: 20 sprites at 40 a
        // second go from 0 to 19 in 0.5 seconds. A single picture goes from 0 to 0 in 0.025
        // seconds.
        new TransitionDriver(Object, 0, Sprites.Count - 1, Sprites.Count / (float)framesPerSecond)
        {
            OnUpdate = frame => Renderer.Sprite = Sprites[(int)frame],
            OnStateChange = state =>
            {
                if (state == TransitionState.On) World.Routines.Start(this, WaitAndLeave());
            },
        }.Run();
    }

    IEnumerator<Wait> WaitAndLeave()
    {
        yield return Wait.Seconds(waitAfter);
        new TransitionDriver(Object, 1, 0, fadeOutDuration)
        {
            OnUpdate = opacity => Renderer.Color = Renderer.Color.WithAlpha(opacity),
            OnStateChange = state =>
            {
                // On marks the end of the run here too, although the opacity went down to 0.
                if (state == TransitionState.On) World.Jobs.Forget(World.Scenes.Load(SceneState.InitialSceneName, replaceOthers: true), "first scene");
            },
        }.Run();
    }

    /// <summary>Faster than the usual pace: whoever starts the program wants to see plays.</summary>
    [SceneContent(SceneName)]
    public static SceneObject Screen()
    {
        // At least one image is needed, since the first is indexed below and again in OnCreated.
        IReadOnlyList<BrandFile> images = BrandContent.Current.SplashImages;
        bool coversWindow = images.Count == 1;
        SceneObject picture = Drawing(images[0].Address).Out(out Image shown);
        if (coversWindow) picture.With(new AspectRatioFitter { Mode = AspectMode.CoverParent, Ratio = 16 / 9f });
        else picture.Pin(Side.Center, 0, 0, 160, 160);
        return new SceneObject("Splash", new Canvas()).Holding(Plate(Theme.Ink0).Fill(), picture).With(new SplashAnimation
        {
            Sprites = [.. images.Select(image => Sprite.Drawing(image.Address))],
            Renderer = shown,
            framesPerSecond = 40,
            waitAfter = coversWindow ? 0.7f : 0.1f,
            fadeOutDuration = 0.25f,
        });
    }
}
