using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>
/// The program itself as it starts: with the first play, or with the menu that a new user sees; with the playbook open; and with
/// somebody who opens another play every second.
/// </summary>
sealed class ProgramPage : Page
{
    public override IEnumerable<string> Names => ["program", "program/startup-menu", "program/playbook", "program/plays"];

    public override void Open(World world, string name)
    {
        Orvane.Content.Register(world);
        bool opensPlay = name != "program/startup-menu";
        world.Get<StartOptions>().OpensDemoPlay = opensPlay;
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.Step();
        if (!opensPlay) OrvaneStore.Instance.Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT);
        else world.Frames.StepUntil(() => world.Scenes.Find(SceneState.GameSharedSceneName) is { IsLoaded: true });
        if (name == "program/playbook") OrvaneStore.Instance.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        if (name == "program/plays") world.Scenes.Active.Add(new SceneObject("Browser", new Browser()));
    }

    /// <summary>Starts all of it, for pages that show something in it. The first play is on the field then.</summary>
    public static OrvaneStore Start(World world)
    {
        Orvane.Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.StepUntil(() => world.Scenes.Find(SceneState.GameSharedSceneName) is { IsLoaded: true });
        return OrvaneStore.Instance;
    }

    sealed class Browser : Component
    {
        int opened;

        protected override void OnFrame()
        {
            if (World.Clock.Seconds < opened + 1) return;
            List<string> plays = OrvaneStore.Instance.appState.ConfigState.Config.PlaysById.Keys;
            OrvaneStore.Instance.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, plays[++opened % plays.Count]);
        }
    }
}
