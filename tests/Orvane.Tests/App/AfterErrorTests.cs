using Engine;

namespace Orvane.Tests;

/// <summary>The user goes on after the error screen, and nothing of what they could do before is lost.</summary>
public sealed class AfterErrorTests() : StoreFixture(new Outside { Assets = DiskFiles.Shipped })
{
    /// <summary>They end the visit or take the demo's plays away, so that nothing goes on after them.</summary>
    static readonly ACTIONS[] lastOnes =
    [
        ACTIONS.NONE, ACTIONS.GAME_REFRESH_STORE, ACTIONS.SYSTEM_LOAD_SCENE, ACTIONS.APPLICATION_QUIT,
        ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG, ACTIONS.UPDATE_CONFIG_FOR_AUTH_USER, ACTIONS.UPDATE_CONFIG_FOR_OFFLINE_USER, ACTIONS.CONFIG_CLEAR,
        ACTIONS.SELECT_PLAY_MENU_LOG_OUT, ACTIONS.SETTINGS_MENU_LOG_OUT,
    ];

    bool isFailing;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whatever_fails_once_in_a_quiz_or_in_practice_both_can_be_begun_anew_and_everybody_has_a_body(bool isPractising)
    {
        Configurator.Sport = SPORTS.BASKETBALL;
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.StepUntil(() => hand.Sees("SelectPlaybookButton"));
        store.OnStoreUpdate += (_, _, _) =>
        {
            if (!isFailing) return;
            isFailing = false;
            throw new InvalidOperationException("A component fails once.");
        };

        ACTIONS failed = ACTIONS.NONE;
        foreach (ACTIONS action in Enum.GetValues<ACTIONS>().Except(lastOnes))
        {
            try
            {
                if (isPractising) Practise(OpenPlay());
                else TakeQuiz(OpenPlay());
            }
            catch (Exception exception)
            {
                Assert.Fail($"After {failed}: {exception.Message}");
            }

            isFailing = true;
            // Nobody can read this: actions that carry something fail early, all others late.
            store.Dispatch(failed = action, new Outside());
            Assert.True(state.ActiveModeState.ActiveMode == ACTIVE_MODES.ERROR, $"{action} did not fail.");
            hand.Wait(0.1f);
            hand.Hit(Key.Enter);
            // Some post a notice besides.
            if (state.UIState.AlertWarningState.Visible()) hand.Hit(Key.Enter);
        }
    }

    PlayData OpenPlay()
    {
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "pp12619");
        // Menus slide away.
        hand.Wait(0.4f);
        PlayData play = state.ActivePlayState.ActivePlay!;
        IEnumerable<string> bodies = Find.ComponentsInAllScenes<PlayerCharacter>().Where(each => !each.IsGhost).Select(each => each.ID);
        Assert.Equal(play.Players.playerIds.Order(), bodies.Order());
        return play;
    }

    void TakeQuiz(PlayData play)
    {
        // The other option, which some actions choose, has no questions.
        store.Dispatch(ACTIONS.LEARN_PANEL_SET_OPTION, 0);
        store.Dispatch(ACTIONS.LEARN_PANEL_PLAY_QUIZ);
        hand.Wait(0.1f);
        Assert.True(hand.Sees("StartHint"), $"The quiz of {play.Name} does not begin.");
    }

    void Practise(PlayData play)
    {
        store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
        store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, play.Players.GetFirstPlayer());
        hand.Wait(0.1f);
        hand.Click("GO");
        hand.Wait(0.1f);
        Assert.Equal(PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE, state.PracticeModeState.PracticeModeSubState);
        Assert.Single(state.AssignedPlayerState.playerAssignments);
    }
}
