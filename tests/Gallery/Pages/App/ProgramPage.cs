using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>The program itself as it starts: with the first play, or with the menu that a new user sees.</summary>
sealed class ProgramPage : Page
{
    public override IEnumerable<string> Names => ["program", "program/startup-menu"];

    public override void Open(World world, string name)
    {
        Orvane.Content.Register(world);
        bool opensPlay = name == "program";
        world.Get<StartOptions>().OpensDemoPlay = opensPlay;
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.Step();
        if (!opensPlay) OrvaneStore.Instance.Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT);
    }
}
