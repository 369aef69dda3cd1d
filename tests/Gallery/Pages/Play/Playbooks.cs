using System.Text;
using System.Text.Json;
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>The demo plays under the names by which the gallery knows them: sport, number of the play, number of the option.</summary>
static class Playbooks
{
    static readonly string[] sports = ["ultimate", "basketball", "soccer"];

    /// <summary>Such as "ultimate/1".</summary>
    public static IEnumerable<string> Plays => Options.Select(static each => each.Play);

    /// <summary>Such as "board/ultimate/1" for a play's first option and "board/ultimate/2/3" for the third one of the second play.</summary>
    public static IEnumerable<string> NamesBelow(string page) =>
        from each in Options from option in Enumerable.Range(1, each.Count) select $"{page}/{each.Play}{(option == 1 ? "" : $"/{option}")}";

    static IEnumerable<(string Play, int Count)> Options
    {
        get
        {
            foreach (string sport in sports)
            {
                using JsonDocument book = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, FileOf(sport))));
                int number = 0;
                foreach (JsonElement play in book.RootElement.GetProperty("plays").EnumerateArray())
                    yield return ($"{sport}/{++number}", play.GetProperty("options").GetArrayLength());
            }
        }
    }

    /// <summary>Makes a world play the sport of the name, with the option of the name selected.</summary>
    public static PlayData Open(World world, string name)
    {
        string[] parts = name.Split('/');
        Configurator.Sport = Enum.Parse<SPORTS>(parts[1], ignoreCase: true);
        Config config = ConfigDeserializer.LoadConfig(Encoding.UTF8.GetString(world.Outside.Assets.Read($"playbooks/{parts[1]}.json")!));
        PlayData play = config.PlaysById.Values[int.Parse(parts[2]) - 1];
        play.SetOption(parts.Length > 3 ? int.Parse(parts[3]) - 1 : 0);
        return play;
    }

    /// <summary>Loads the scene of the name's sport and begins the play of the name, as the program does.</summary>
    public static OrvaneStore Begin(World world, string name)
    {
        string[] parts = name.Split('/');
        Configurator.Sport = Enum.Parse<SPORTS>(parts[1], ignoreCase: true);
        Orvane.Content.Register(world);
        world.Scenes.LoadNow(Configurator.GetCurrentSportAsString());

        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.LOAD_CONFIG, world.Outside.Assets.ReadText($"playbooks/{parts[1]}.json"));
        string id = store.appState.ConfigState.Config.PlaysById.Keys[int.Parse(parts[2]) - 1];
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, id);
        return store;
    }

    static string FileOf(string sport) => $"assets/playbooks/{sport}.json";
}
