using System.Numerics;
using Engine;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages.Field;

/// <summary>
/// Each throw, pass and shot from the side, from the hands that hold the ball to the hands that catch it. The flying ball
/// leaves copies of itself behind. "release" and "catch" look at one pair of hands.
/// </summary>
public sealed class ThrowsPage : Page
{
    public override IEnumerable<string> Names =>
        Throw.All.Keys.SelectMany(name => new[] { "throws/" + name, $"throws/{name}/release", $"throws/{name}/catch" });

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        Throw shown = Throw.All[words[1]];
        Configurator.Sport = shown.Sport;
        Orvane.Content.Register(world);
        world.Scenes.LoadNow(Configurator.GetCurrentSportAsString());

        world.Scenes.Permanent.Add(new SceneObject("clock", new RunningClock(), new BallCopies()));

        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, shown.ToPlay());
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "throw");

        float middle = shown.Venue.Center.X;
        (Vector3 eye, Vector3 angles, float fieldOfView) = words.ElementAtOrDefault(2) switch
        {
            "release" => (new Vector3(middle + 5, 1.6f, shown.ThrowZ - 1.5f), new Vector3(4, 287, 0), 34f),
            "catch" => (new Vector3(middle + 5, 1.6f, shown.CatchZ + 1.5f), new Vector3(4, 253, 0), 34f),
            _ => (new Vector3(middle + shown.Distance * 1.05f, 2.2f, (shown.ThrowZ + shown.CatchZ) / 2), new Vector3(2, 270, 0), 42f),
        };
        world.Scenes.Permanent.Add(new SceneObject("camera", new Camera { FieldOfView = fieldOfView })
        {
            Transform = { LocalPosition = eye, LocalEuler = angles },
        });
    }
}

/// <summary>Runs a play at its own speed, without the program around it.</summary>
sealed class RunningClock : Component
{
    protected override void OnFrame() => OrvaneStore.Instance.Dispatch(ACTIONS.TIME_UPDATE, World.Clock.FrameTime);
}

/// <summary>Leaves copies of a ball behind while it flies or falls.</summary>
sealed class BallCopies : Component
{
    const float Every = 0.12f;

    double last;

    protected override void OnAfterFrame()
    {
        bool flies = OrvaneStore.Instance.appState.BallTimeBasedState.CurBallInstant()
            is BallPassFlightInstantData or BallShootFlightInstantData or BallShootEndInstantData;
        if (!flies || World.Clock.Seconds - last < Every || BallContainer.GetAutonomousBall()?.Object.GetBelow<MeshVisual>() is not { } ball) return;
        last = World.Clock.Seconds;
        var copy = new SceneObject("copy", new MeshVisual { Mesh = ball.Mesh, Materials = ball.Materials });
        World.Scenes.Permanent.Add(copy);
        (copy.Transform.Position, copy.Transform.Rotation) = (ball.Transform.Position, ball.Transform.Rotation);
    }
}
