using System.Text.Json.Nodes;
using Engine;
using Engine.Ui;
using Orvane;

namespace Gallery.Pages;

/// <summary>The playbook to choose a play from, with every sport's demo plays, with 500 plays, and beside the whiteboard.</summary>
sealed class SelectPlay : Page
{
    public override IEnumerable<string> Names =>
    [
        "select-play", "select-play/learning", "select-play/basketball", "select-play/soccer", "select-play/none", "select-play/500",
        "select-play/scrolling", "select-play/list", "select-play/whiteboard",
    ];

    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        string variant = name["select-play".Length..].TrimStart('/');
        if (Enum.TryParse(variant, ignoreCase: true, out SPORTS sport) && variant is "basketball" or "soccer") Configurator.Sport = sport;
        Orvane.Content.Register(world);
        if (variant != "learning") Globals.SetToDemoMode();
        OrvaneStore store = OrvaneStore.Instance;
        SportContent content = SportContent.For(Configurator.Sport);
        string playbook = content.ReadDemoConfig(world)!;
        store.Dispatch(ACTIONS.SET_DEMO_CONFIG, variant is "500" or "scrolling" ? Multiplied(playbook, 500) : playbook);
        foreach (var court in content.ReadCourtImages(world)) store.Dispatch(ACTIONS.STORE_COURT_IMAGE, court);
        store.Dispatch(ACTIONS.LOAD_DEMO_CONFIG);
        store.Dispatch(ACTIONS.CONFIG_AUTHENTICATE);
        world.Scenes.LoadNow(SceneState.GameSharedSceneName);
        store.Dispatch(ACTIONS.CONFIG_LOADED);
        store.Dispatch(ACTIONS.SET_MODE, variant == "whiteboard" ? ACTIVE_MODES.PLAY_MODE : ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE);
        if (variant == "whiteboard") store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        if (variant == "list") store.Dispatch(ACTIONS.SELECT_PLAY_MENU_TOGGLE_PLAYS_GRID, PlaybookUIState.PLAYS_VIEW.LIST);
        OrvaneState state = store.appState;
        const int InSight = 11;
        int plays = state.ConfigState.Config.PlaysById.Count, pictures = plays > PlaybookUIState.MostPreviews ? InSight : plays;
        world.Frames.StepUntil(() => state.UIState.PlaybookUIState.PlayPreviewsByPlayId.Count >= pictures, 100_000);
        if (variant == "learning") Learn(store);
        string second = store.appState.ConfigState.Config.PlaysById.Keys[1];
        if (variant == "scrolling") world.Scenes.Active.Add(new SceneObject("Reader", new Reader()));
        if (variant != "none") store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, second);
    }

    /// <summary>A signed-in user in the middle of it: something is new, something learned, something half learned.</summary>
    static void Learn(OrvaneStore store)
    {
        int i = 0;
        foreach (PlayData play in store.appState.ConfigState.Config.PlaysById.Values)
        {
            play.Status = (PLAY_STATUS)(i % 3);
            var progress = PlayProgressionData.For(play.Id, play.PlayOptions.Length);
            for (int option = 0; option < play.PlayOptions.Length; option++)
                (progress.Watched[option], progress.QuizScore[option], progress.PracticeScore[option]) =
                    (i % 4 < 3, i % 2 == 0 ? null : 58 + 10 * i, option == 0 ? 95 : null);
            store.Dispatch(ACTIONS.CONFIG_STORE_PROGRESSION, progress);
            i++;
        }
    }

    /// <summary>One playlist with so many plays.</summary>
    static string Multiplied(string playbook, int count)
    {
        JsonNode book = JsonNode.Parse(playbook)!;
        JsonNode[] plays = [.. book["plays"]!.AsArray().OfType<JsonNode>()];
        JsonArray all = [], entries = [];
        for (int i = 0; i < count; i++)
        {
            JsonNode play = plays[i % plays.Length].DeepClone();
            (play["id"], play["name"]) = ($"play-{i}", $"{play["name"]} {i + 1}");
            all.Add(play);
            entries.Add(new JsonObject { ["id"] = $"play-{i}", ["name"] = play["name"]!.GetValue<string>() });
        }

        book["plays"] = all;
        book["playlists"] = new JsonArray(new JsonObject { ["id"] = "all", ["name"] = "Everything", ["children"] = entries });
        return book.ToJsonString();
    }
}

/// <summary>Goes through the whole playbook and back, faster than anybody reads.</summary>
sealed class Reader : Component
{
    protected override void OnFrame()
    {
        SceneObject? plays = World.Scenes.Objects().FirstOrDefault(each => each.Name == "Plays");
        if (plays?.GetBelow<ScrollView>() is { } scroll) scroll.Offset = scroll.Range * (1 - MathF.Cos((float)World.Clock.Seconds * 0.2f)) / 2;
    }
}
