using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>Practising a role of a demo play: the setup, the wait for the first step, a run after the ghost, and runs with less help.</summary>
sealed class PracticePage : Page
{
    public override IEnumerable<string> Names =>
        from sport in new[] { "ultimate", "basketball", "soccer" } from stage in new[] { "setup", "start", "run", "failed", "tier-3", "tier-4" } select $"practice/{sport}/{stage}";

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        OrvaneStore store = SetUp(world, $"practice/{words[1]}/1");
        if (words[2] == "setup") return;
        int tier = words[2] switch { "failed" => 2, "tier-3" => 3, "tier-4" => 4, _ => 1 };
        if (tier > 1) store.Dispatch(ACTIONS.PRACTICE_MODE_TIER_SELECT, tier);
        world.Frames.Step();
        store.Dispatch(ACTIONS.PRACTICE_MODE_MENU_CONFIRM);
        if (words[2] != "start") world.Scenes.Permanent.Add(new SceneObject("Athlete", new Athlete(new Follower(store))));
    }

    /// <summary>Opens the screen on which the role is chosen.</summary>
    public static OrvaneStore SetUp(World world, string play)
    {
        PlayData wanted = Playbooks.Open(world, play);
        Orvane.Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.StepUntil(() => world.Scenes.Find(SceneState.GameSharedSceneName) is { IsLoaded: true });

        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, wanted.Id);
        world.Frames.Step();
        store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
        return store;
    }

    sealed class Athlete(Follower follower) : Component
    {
        protected override void OnFrame() => follower.Steer();
    }
}
