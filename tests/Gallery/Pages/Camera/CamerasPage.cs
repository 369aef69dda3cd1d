/*
 * Starts the first demo play of a sport in its full scene and then chooses a camera view through
 * the store, as the bottom menu's actions do. The last word of the page name is a view, a view
 * with a preset number, a flight between two of these, or "start", which leaves the camera as
 * loading set it. Flights choose their first place at once and the second from a background job.
 */
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>
/// What each view and preset of a sport sees while the first demo play runs, and flights from one to another: those begin after a second.
/// </summary>
sealed class CamerasPage : Page
{
    /// <summary>
    /// The name serves as the middle word of the page name and as the name of the playbook file.
    /// </summary>
    static readonly (string Name, SPORTS Sport)[] Sports = [("ultimate", SPORTS.ULTIMATE), ("soccer", SPORTS.SOCCER), ("basketball", SPORTS.BASKETBALL)];

    static readonly Dictionary<string, CAMERA_VIEWS> Views = new()
    {
        ["third"] = CAMERA_VIEWS.THIRD,
        ["first"] = CAMERA_VIEWS.FIRST,
        ["drive"] = CAMERA_VIEWS.DRIVE,
        ["broadside"] = CAMERA_VIEWS.BROADSIDE,
    };

    /// <summary>From one view and preset to another.</summary>
    static readonly Dictionary<string, (string From, string To)> Flights = new()
    {
        ["around"] = ("free-1", "free-3"),
        ["to-flat"] = ("free-1", "flat-1"),
        ["from-flat"] = ("flat-1", "free-1"),
        ["to-player"] = ("free-1", "third"),
    };

    public override IEnumerable<string> Names =>
        from sport in Sports
        from place in Presets("free", 5).Concat(Presets("flat", sport.Sport == SPORTS.BASKETBALL ? 3 : 4)).Concat(Views.Keys).Concat(Flights.Keys).Append("start")
        select $"cameras/{sport.Name}/{place}";

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        // Set first, because the scene loaded below is looked up by this sport.
        Configurator.Sport = Sports.First(each => each.Name == words[1]).Sport;
        Orvane.Content.Register(world);
        world.Scenes.LoadNow(SceneState.SceneNameBySport[Configurator.Sport]);
        world.Scenes.Permanent.Add(CameraController.InGameShared());
        world.Scenes.Permanent.Add(TimeController.InGameShared());

        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.SET_DEMO_CONFIG, world.Outside.Assets.ReadText($"playbooks/{words[1]}.json"));
        store.Dispatch(ACTIONS.LOAD_DEMO_CONFIG);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        // The play id is read from the state only now, after the configuration has been loaded
        // into it.
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, store.appState.ConfigState.TutorialPlayId);
        store.Dispatch(ACTIONS.SYSTEM_PLAY_LOADED);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);

        if (Flights.TryGetValue(words[2], out var flight))
        {
            Choose(store, flight.From);
            // The job is not awaited, so opening ends at once and the play runs on while the
            // flight waits.
            world.Jobs.Forget(ChooseLater(world, store, flight.To));
        }
        else if (words[2] != "start") Choose(store, words[2]);
    }

    /// <summary>
    /// Counts from zero: "free" with 5 gives free-0 to free-4.
    /// </summary>
    static IEnumerable<string> Presets(string view, int count) => Enumerable.Range(0, count).Select(index => $"{view}-{index}");

    static async Task ChooseLater(World world, OrvaneStore store, string place)
    {
        await world.Jobs.Seconds(1);
        Choose(store, place);
    }

    static void Choose(OrvaneStore store, string place)
    {
        if (Views.TryGetValue(place, out CAMERA_VIEWS view))
        {
            store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, view);
            return;
        }

        // The view goes first, then the preset within it. The preset is the last character alone,
        // so "flat-3" gives 3 and numbers above 9 would not work.
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, place.StartsWith("flat") ? CAMERA_VIEWS.TWO_D : CAMERA_VIEWS.FREE);
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, place[^1] - '0');
    }
}
