using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Lets the logo draw itself, then makes room for the first scene.</summary>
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
                if (state == TransitionState.On) World.Jobs.Forget(World.Scenes.Load(SceneState.InitialSceneName, replaceOthers: true), "first scene");
            },
        }.Run();
    }

    /// <summary>Faster than the usual pace: whoever starts the program wants to see plays.</summary>
    [SceneContent(SceneName)]
    public static SceneObject Screen()
    {
        SceneObject screen = new SceneObject("Splash", new Canvas()).Holding(
            Plate(Theme.Ink0).Fill(),
            Drawing(BrandContent.Current.Logo).Pin(Side.Center, 0, 0, 160, 160).Out(out Image logo));
        return screen.With(new SplashAnimation
        {
            Sprites = [.. Enumerable.Range(0, 24).Select(i => Sprite.Drawing($"art/splash/{i:00}.svg"))],
            Renderer = logo,
            framesPerSecond = 40,
            waitAfter = 0.1f,
            fadeOutDuration = 0.25f,
        });
    }
}
