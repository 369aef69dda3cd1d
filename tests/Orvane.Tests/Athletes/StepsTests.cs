using System.Numerics;
using Engine;
using Engine.Animation;
using Orvane.Figures;

namespace Orvane.Tests;

public class StepsTests
{
    /// <summary>Toes that are lower, in metres, are on the ground.</summary>
    const float Ground = 0.035f;

    /// <summary>Plays with throws, shots, kicks and stances, which all move the legs as well.</summary>
    [Theory]
    [InlineData(SPORTS.ULTIMATE, 4)]
    [InlineData(SPORTS.BASKETBALL, 0)]
    [InlineData(SPORTS.SOCCER, 2)]
    public void FeetStandStillThroughAWholePlay(SPORTS sport, int number)
    {
        using World world = MakeWorld();
        using World.Scope scope = world.Enter();
        OrvaneStore store = Open(world, sport, number);
        Foot[] feet = [.. store.appState.WorldObjectsState.PlayerTransformForId.Values.SelectMany(player => new[] { "toes.L", "toes.R" }.Select(toes => new Foot(player, toes)))];
        while (store.appState.TimeState.AnimationTime < 8)
        {
            store.Dispatch(ACTIONS.TIME_UPDATE, 1 / 45f);
            world.Frames.Step();
            foreach (Foot foot in feet) foot.Watch();
        }

        float[] slides = [.. feet.SelectMany(foot => foot.Slides).Order()];
        Assert.True(slides.Length > 100);
        Assert.InRange(slides[slides.Length * 98 / 100], 0, 0.01f);
    }

    [Fact]
    public void WhoRunsWhenAPlayOpensIsInFullStride()
    {
        using World world = MakeWorld();
        using World.Scope scope = world.Enter();
        foreach (Transform player in Open(world, SPORTS.ULTIMATE, 1).appState.WorldObjectsState.PlayerTransformForId.Values)
        {
            float hips = player.Object.GetBelow<Animator>()!.Bones.ObjectOf("hips").Transform.Position.Y / player.Object.GetBelow<Figure>()!.Scale;
            Assert.InRange(hips, 0.87f, 1.05f);
        }
    }

    static World MakeWorld() => new(new Outside { Assets = new DiskFiles(Path.Combine(AppContext.BaseDirectory, "assets")) });

    static OrvaneStore Open(World world, SPORTS sport, int number)
    {
        Configurator.Sport = sport;
        Content.Register(world);
        world.Scenes.Permanent.Add(PlayerContainer.InSportScene());
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.LOAD_CONFIG, world.Outside.Assets.ReadText($"playbooks/{Globals.GetURLSportKey()}.json"));
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, store.appState.ConfigState.Config.PlaysById.Keys[number]);
        world.Frames.Step();
        return store;
    }

    /// <summary>Notes how far a foot slides each time it is on the ground.</summary>
    sealed class Foot(Transform player, string toes)
    {
        readonly Transform place = player.Object.GetBelow<Animator>()!.Bones.ObjectOf(toes).Transform;
        readonly float ground = Ground * player.Object.GetBelow<Figure>()!.Scale;
        Vector3? landed;
        float slide;

        public List<float> Slides { get; } = [];

        public void Watch()
        {
            if (place.Position.Y < ground)
            {
                landed ??= place.Position;
                slide = MathF.Max(slide, Vector3.Distance(landed.Value.Flat(), place.Position.Flat()));
            }
            else if (landed != null)
            {
                Slides.Add(slide);
                (landed, slide) = (null, 0);
            }
        }
    }
}
