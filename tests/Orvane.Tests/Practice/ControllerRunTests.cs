/*
 * Plays whole practice runs with a game controller, once as a passer and once as a receiver of the
 * sport's first play. Dispatches and a click on GO set each run up. Then an athlete reads the
 * store and moves the thumbs until the grade menu shows. Both runs share one world and store, so
 * nothing held down in the first may last into the second.
 */
using Engine;
using Gallery.Pages;

namespace Orvane.Tests;

/// <summary>Whole runs in the whole program, with nothing but a game controller.</summary>
public sealed class ControllerRunTests()
    : StoreFixture(new Outside { Assets = DiskFiles.Shipped, Time = new CountedTime() })
{
    [Theory]
    [InlineData(SPORTS.ULTIMATE, 1)]
    [InlineData(SPORTS.ULTIMATE, 2)]
    [InlineData(SPORTS.BASKETBALL, 1)]
    [InlineData(SPORTS.BASKETBALL, 2)]
    [InlineData(SPORTS.SOCCER, 1)]
    [InlineData(SPORTS.SOCCER, 2)]
    public void Who_passes_and_who_catches_get_to_their_grades(SPORTS sport, int tier)
    {
        // Set before the content is registered and the scene loaded, so that both work with this
        // sport.
        Configurator.Sport = sport;
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.StepUntil(() => hand.Sees("SelectPlaybookButton"));
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, state.ConfigState.Config.PlaysById.Keys[0]);
        world.Frames.Step();
        PlayData play = state.ActivePlayState.ActivePlay!;
        foreach (PlayerData role in (PlayerData[])[First<PlayerPassTimingData>(play), First<PlayerReceiveTimingData>(play)])
        {
            store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
            store.Dispatch(ACTIONS.PRACTICE_MODE_TIER_SELECT, tier);
            store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, role);
            hand.Wait(0.2f);
            hand.Click("GO");
            var thumbs = new Thumbs(world);
            Action athlete = tier == 1 ? new Follower(store, thumbs.Use).Steer : new Expert(store, thumbs: thumbs.Use).Play;
            // The athlete acts inside the condition, so asking whether the run is over also plays
            // it. After 6000 steps the answer is false and the assertion tells where the run
            // stuck.
            bool hasGrades = world.Frames.StepUntil(
                () =>
                {
                    athlete();
                    return state.UIState.PracticeModeUIState.GradeMenuVisibility.IsVisible();
                },
                atMost: 6000);
            Assert.True(hasGrades, $"{role.Label}: {state.PracticeModeState.PracticeModeSubState} at {state.TimeState.AnimationTime:0.0}");
            Assert.Equal(PRACTICE_FAIL_TYPES.NONE, state.PracticeModeState.FailReason);
            // Lets go of stick and buttons, or the next role would begin with them still held.
            world.Input.Controller = default;
        }

        Assert.DoesNotContain(log, entry => entry.Kind >= LogKind.Error);
    }

    // Whoever has no such action counts as float.MaxValue and comes last, so the earliest passer
    // or receiver wins.
    static PlayerData First<T>(PlayData play) where T : PlayerActionTimingData => play.Players.GetPlayers().MinBy(player =>
        play.PlayTiming.PlayerTimings.GetActionsForPlayer(player.Id).OfType<T>().FirstOrDefault()?.StartTime ?? float.MaxValue)!;
}
