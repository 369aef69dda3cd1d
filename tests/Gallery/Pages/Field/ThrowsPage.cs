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

        float middle = shown.Venue.Center.X;
        string body = Configurator.GetCurrentSportAsString() + "-man";
        StandIn thrower = StandIn.Add(world, Throw.Thrower, "o", new Vector3(middle, 0, shown.ThrowZ), 180, body);
        StandIn catcher = StandIn.Add(world, Throw.Catcher, "o", new Vector3(middle - (shown.IsShot ? 4 : 0), 0, shown.IsShot ? shown.ThrowZ : shown.CatchZ), shown.IsShot ? 180 : 0, body);
        world.Scenes.Permanent.Add(new SceneObject("actors", new Actors { Players = [thrower, catcher] }));

        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, shown.ToPlay());
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "throw");

        (Vector3 eye, Vector3 angles, float fieldOfView) = words.ElementAtOrDefault(2) switch
        {
            "release" => (new Vector3(middle + 5, 1.6f, shown.ThrowZ - 1.5f), new Vector3(4, 287, 0), 34f),
            "catch" => (new Vector3(middle + 5, 1.6f, shown.CatchZ + 1.5f), new Vector3(4, 253, 0), 34f),
            _ => (new Vector3(middle + shown.Distance * 1.05f, 2.2f, (shown.ThrowZ + shown.CatchZ) / 2), new Vector3(2, 270, 0), 42f),
        };
        world.Scenes.Permanent.Add(new SceneObject("camera", new Camera { FieldOfView = fieldOfView }) { Transform = { LocalPosition = eye, LocalEuler = angles } });
    }
}

/// <summary>Runs the play's clock, lets the stand-ins act, and leaves copies of the flying ball behind.</summary>
sealed class Actors : Component
{
    const float CopyEvery = 0.12f;

    float lastCopy;

    public required StandIn[] Players { get; init; }
    public bool Moves { get; init; }
    public bool LeavesCopies { get; init; } = true;

    protected override void OnFirstFrame()
    {
        foreach (StandIn player in Players)
            OrvaneStore.Instance.Dispatch(ACTIONS.SET_PLAYER_TRANSFORM, new SetPlayerTransformData(player.ID, player.Transform));
    }

    protected override void OnFrame()
    {
        OrvaneStore store = OrvaneStore.Instance;
        foreach (StandIn player in Players)
        {
            if (Moves) player.Move(store.appState, World.Clock.FrameTime);
            player.Act(store.appState);
        }

        store.Dispatch(ACTIONS.TIME_UPDATE, World.Clock.FrameTime);
        if (LeavesCopies) LeaveCopy(store);
    }

    void LeaveCopy(OrvaneStore store)
    {
        float time = store.appState.TimeState.AnimationTime;
        bool flies = store.appState.BallTimeBasedState.CurBallInstant() is BallPassFlightInstantData or BallShootFlightInstantData or BallShootEndInstantData;
        if (!flies || time - lastCopy < CopyEvery || BallContainer.GetAutonomousBall()?.Object.GetBelow<MeshVisual>() is not { } ball) return;
        lastCopy = time;
        var copy = new SceneObject("copy", new MeshVisual { Mesh = ball.Mesh, Materials = ball.Materials });
        World.Scenes.Permanent.Add(copy);
        (copy.Transform.Position, copy.Transform.Rotation) = (ball.Transform.Position, ball.Transform.Rotation);
    }
}
