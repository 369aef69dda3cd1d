/*
 * Opens one play of the demo playbooks under a running clock, with a camera chosen by the last
 * part of the page name. Open starts the play through Playbooks.Begin, dispatches the store
 * actions for the whiteboard and the flat view, then adds clock and camera as permanent objects.
 * AddCamera reads the players' places from the store, so it must run after the play has begun. On
 * "/ball" a BallFollower sits on the camera object and replaces its place after each frame.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages.Field;

/// <summary>
/// A demo play with all its marks: "demo/ultimate/1" is the first play, with "/top", "/whiteboard", "/side" and
/// "/first" it is seen in other ways.
/// </summary>
public sealed class DemoPage : Page
{
    static readonly string[] Views = ["", "/top", "/whiteboard", "/side", "/close", "/ball"];

    public override IEnumerable<string> Names => from play in Playbooks.Plays from view in Views select $"demo/{play}{view}";

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        OrvaneStore store = Playbooks.Begin(world, name);

        // "demo/ultimate/1/top" splits into four words, so the view is at index 3; a name without
        // one gives the empty view.
        string view = words.ElementAtOrDefault(3) ?? "";
        if (view == "whiteboard") store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        if (view is "top" or "whiteboard") store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.TWO_D);
        world.Scenes.Permanent.Add(new SceneObject("clock", new RunningClock()));
        AddCamera(world, view, store.appState.PlayerTimeBasedState);
    }

    static void AddCamera(World world, string view, PlayerTimeBasedState players)
    {
        Vector3[] places = [.. players.PlayerInstantsById.Values.Select(player => player.LocationInstant.Location)];
        // Needs at least one player: with none, zero divided by zero makes the middle NaN.
        Vector3 middle = places.Aggregate(Vector3.Add) / places.Length;
        float reach = Configurator.Sport == SPORTS.BASKETBALL ? 0.5f : 1;
        (Vector3 eye, Vector3 angles, float flat) = view switch
        {
            // Words lie above their players as the program turns the field.
            "top" or "whiteboard" => (middle with { Y = 40 }, OrvaneStore.Instance.appState.CameraValuesState.CameraRotation, 17 * reach),
            "side" => (middle + new Vector3(26, 5, 0) * reach, new Vector3(9, 270, 0), 0f),
            "close" => (middle + new Vector3(0, 2.2f, 9 * reach), new Vector3(4, 180, 0), 0f),
            _ => (middle + new Vector3(0, 7, 24) * reach, new Vector3(14, 180, 0), 0f),
        };
        // Only the views from above give flat a value over zero, so it both picks the orthographic
        // projection and sets its half height: 17, or 8.5 for basketball.
        var camera = new SceneObject("camera", new Camera { FieldOfView = 50, IsOrthographic = flat > 0, HalfHeight = flat })
        {
            Transform = { LocalPosition = eye, LocalEuler = angles },
        };
        if (view == "ball") camera.Add(new BallFollower());
        world.Scenes.Permanent.Add(camera);
    }
}

/// <summary>Goes along with the ball, some steps beside it.</summary>
sealed class BallFollower : Component
{
    static readonly Vector3 Away = new(4.5f, 0, 0);

    protected override void OnAfterFrame()
    {
        if (BallContainer.GetAutonomousBall() is not { } ball) return;
        // The height is fixed, so the camera does not rise and fall with the ball: a ball at (2,
        // 3, 10) puts it at (6.5, 1.3, 10).
        Transform.Position = ball.Transform.Position with { Y = 1.3f } + Away;
        Transform.Rotation = Angles.Look(-Away);
    }
}
