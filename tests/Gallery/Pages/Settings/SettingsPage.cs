/*
 * Opens the settings menu in a scene made by hand, with a camera but without the rest of the
 * program. Open registers the content, hands the camera to the store, adds the screen and then
 * dispatches the action that selects the settings. The page name adds either a team before the
 * screen is built or the feedback form after the menu is open.
 */
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Orvane;

namespace Gallery.Pages;

/// <summary>The settings menu as it opens, with and without a team's own jerseys, and with its feedback form.</summary>
sealed class SettingsPage : Page
{
    public override IEnumerable<string> Names => ["settings", "settings/team", "settings/feedback"];
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        Orvane.Content.Register(world);
        OrvaneStore store = OrvaneStore.Instance;
        var camera = new Camera();
        world.Scenes.Active.Add(new SceneObject("Camera", camera));
        store.Dispatch(ACTIONS.CAMERA_MAIN, camera);
        if (name == "settings/team") AddTeam(store.appState.TeamConfigState);
        world.Scenes.Active.Add(SettingsMenuTemplate.Screen());
        store.Dispatch(ACTIONS.TOP_MENU_SETTINGS_SELECT);
        if (name == "settings/feedback") store.Dispatch(ACTIONS.SETTINGS_MENU_OPEN_FEEDBACK);
    }

    /// <summary>
    /// Writes straight into the state without an action, so it has to run before the screen is
    /// built. Index 0 is the new team only because the list was empty before.
    /// </summary>
    static void AddTeam(TeamConfigurationState teams)
    {
        var team = new TeamConfigurationState.Team("Northside");
        foreach (string label in (string[])["Northside Home 2026", "Northside Away 2026"])
        {
            team.AddJersey(new TeamConfigurationState.Jersey { Label = label });
        }

        teams.Teams.Add(team);
        teams.ActiveTeamIndex = 0;
        teams.ActiveOffenseJerseyIndex = 2;
    }
}
