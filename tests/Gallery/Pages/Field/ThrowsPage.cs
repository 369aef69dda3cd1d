using System.Numerics;
using System.Text.Json;
using Engine;
using Engine.Assets;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages.Field;

/// <summary>
/// Each throw from the side, from the hands that hold the disc to the hands that catch it. The flying disc leaves copies of
/// itself behind. "release" and "catch" look at one pair of hands.
/// </summary>
public sealed class ThrowsPage : Page
{
    /// <summary>How high it flies, how far it bends to the side, and how long the disc stays in the hand.</summary>
    static readonly Dictionary<string, (float Height, float Bend, float Start, float Flight)> Throws = new()
    {
        ["backhand"] = (2.2f, -2.5f, 0.5f, 1.4f),
        ["forehand"] = (2.1f, 2.5f, 0.3125f, 1.3f),
        ["hammer"] = (5.2f, 1.5f, 0.6875f, 1.6f),
        ["scoober"] = (3.8f, 1, 0.5f, 1.3f),
    };

    public override IEnumerable<string> Names => Throws.Keys.SelectMany(name => new[] { "throws/" + name, $"throws/{name}/release", $"throws/{name}/catch" });

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        Configurator.Sport = SPORTS.ULTIMATE;
        Orvane.Content.Register(world);
        world.Scenes.LoadNow("Ultimate");
        world.Scenes.Permanent.Add(new SceneObject("clock", new Actors { Thrower = Actor(world, "H1", 46, 180), Catcher = Actor(world, "C1", 34, 0) }));
        Start(Document(words[1], Throws[words[1]]));

        (Vector3 eye, Vector3 angles, float fieldOfView) = words.ElementAtOrDefault(2) switch
        {
            "release" => (new Vector3(-13, 1.6f, 44.5f), new Vector3(4, 287, 0), 34f),
            "catch" => (new Vector3(-13, 1.6f, 35.5f), new Vector3(4, 253, 0), 34f),
            _ => (new Vector3(-5.5f, 2.4f, 40), new Vector3(0, 270, 0), 38f),
        };
        world.Scenes.Permanent.Add(new SceneObject("camera", new Camera { FieldOfView = fieldOfView }) { Transform = { LocalPosition = eye, LocalEuler = angles } });
    }

    static StandIn Actor(World world, string label, float z, float heading) =>
        StandIn.Add(world, label, "o", new Vector3(-18, 0, z), heading);

    static void Start(string play)
    {
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, new PlayData(JsonDocument.Parse(play).RootElement));
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "throw");
    }

    static string Document(string name, (float Height, float Bend, float Start, float Flight) way)
    {
        const float Wait = 0.5f, End = 0.03125f, Length = 6;
        string type = "Ultimate." + char.ToUpperInvariant(name[0]) + name[1..];
        float release = Wait + way.Start, caught = release + way.Flight;
        string from = """{"x":18,"y":46}""", to = """{"x":18,"y":34}""";
        string pass = $$"""
            "fromLocation":{{from}},"toLocation":{{to}},"control":{"x":{{18 + way.Bend}},"y":40},"fromPathElementId":"a","toPathElementId":"b",
            "fromPlayerId":"H1","toPlayerId":"C1","passType":"{{type}}","extreme":{"percent":0.5,"height":{{way.Height}}}
            """;
        return $$$"""
            {"id":"throw","name":"{{{name}}}","courtType":"UltimateFull",
             "teams":[{"id":"o","name":"Offense","color":"#1F6FD0","playerIconStyle":"Circle","playerIds":["H1","C1"]}],
             "players":[{"id":"H1","label":"H1","teamId":"o"},{"id":"C1","label":"C1","teamId":"o"}],
             "options":[{"name":"Main","end":{{{Length}}},"balls":[
               {"t":0,"duration":{{{Wait}}},"type":"CARRIER","playerId":"H1"},
               {"t":{{{Wait}}},"duration":{{{way.Start}}},"type":"PASS_START",{{{pass}}}},
               {"t":{{{release}}},"duration":{{{way.Flight}}},"type":"PASS_FLIGHT",{{{pass}}}},
               {"t":{{{caught}}},"duration":{{{End}}},"type":"PASS_END",{{{pass}}}},
               {"t":{{{caught + End}}},"duration":{{{Length - caught - End}}},"type":"CARRIER","playerId":"C1"}],
              "players":[
               {"playerId":"H1","timings":{"locations":[{"t":0,"duration":{{{Length}}},"type":"WAIT","location":{{{from}}}}],"facings":[],"actions":[
                 {"t":{{{Wait}}},"duration":{{{way.Start}}},"type":"PASS","location":{{{from}}},"receiverLocation":{{{to}}},"passerLocation":{{{from}}},"passType":"{{{type}}}"}]}},
               {"playerId":"C1","timings":{"locations":[{"t":0,"duration":{{{Length}}},"type":"WAIT","location":{{{to}}}}],"facings":[],"actions":[
                 {"t":{{{caught - 0.375f}}},"duration":{{{0.3125f}}},"type":"RECEIVE_PASS","location":{{{to}}},"receiverLocation":{{{to}}},"passerLocation":{{{from}}},"passType":"{{{type}}}"}]}}]}]}
            """;
    }
}

/// <summary>Runs the play's clock, lets the stand-ins act, and leaves copies of the flying disc behind.</summary>
sealed class Actors : Component
{
    const float CopyEvery = 0.12f;

    float lastCopy;

    public required StandIn Thrower { get; init; }
    public required StandIn Catcher { get; init; }

    protected override void OnFirstFrame()
    {
        foreach (StandIn player in (ReadOnlySpan<StandIn>)[Thrower, Catcher])
            OrvaneStore.Instance.Dispatch(ACTIONS.SET_PLAYER_TRANSFORM, new SetPlayerTransformData(player.ID, player.Transform));
    }

    protected override void OnFrame()
    {
        OrvaneStore store = OrvaneStore.Instance;
        Thrower.Act(store.appState);
        Catcher.Act(store.appState);
        store.Dispatch(ACTIONS.TIME_UPDATE, World.Clock.FrameTime);
        if (store.appState.BallTimeBasedState.CurBallInstant() is not BallPassFlightInstantData || store.appState.TimeState.AnimationTime - lastCopy < CopyEvery) return;
        lastCopy = store.appState.TimeState.AnimationTime;
        if (BallContainer.GetAutonomousBall()?.Object.GetBelow<MeshVisual>() is not { } disc) return;
        var copy = new SceneObject("copy", new MeshVisual { Mesh = disc.Mesh, Materials = disc.Materials });
        World.Scenes.Permanent.Add(copy);
        (copy.Transform.Position, copy.Transform.Rotation) = (disc.Transform.Position, disc.Transform.Rotation);
    }
}
