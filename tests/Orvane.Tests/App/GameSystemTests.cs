using System.Numerics;
using Xunit;

namespace Orvane.Tests.App;

public sealed class GameSystemTests : StoreFixture
{
    readonly GameSystemMiddleware rules = new();

    [Fact]
    public void A_touch_draws_only_while_the_pen_is_out_and_nobody_practises()
    {
        var touch = new OrvaneAction(ACTIONS.INPUT_COURT_INTERACT_START, ("1-0", new Vector2(3, 4)));
        Assert.Same(touch, Ask(rules, touch).Answer);

        PlayDrawerUIState drawer = state.UIState.PlayDrawerState;
        (drawer.DrawingMode, drawer.DrawingState) = (DRAW_MODE.WORLD, DRAW_STATE.DRAW);
        (OrvaneAction? answer, List<OrvaneAction> dispatched) = Ask(rules, touch);
        Assert.Null(answer);
        Assert.Equal(ACTIONS.DRAWING_DRAW_START, Assert.Single(dispatched).Action);
        Assert.Equal(("1-0", new Vector2(3, 4), drawer.ActiveColor), dispatched[0].Data);

        state.ActiveModeState.ActiveMode = ACTIVE_MODES.PRACTICE_MODE;
        Assert.Same(touch, Ask(rules, touch).Answer);
    }

    [Fact]
    public void Quiz_results_hold_the_play_controls()
    {
        state.UIState.QuestionsUIState.Stage = QuestionsUIState.QUESTION_STAGE.RESULTS;
        Assert.Null(Ask(rules, new(ACTIONS.BOTTOM_MENU_PLAY_PAUSE)).Answer);
        Assert.NotNull(Ask(rules, new(ACTIONS.BOTTOM_MENU_PAUSE)).Answer);
    }

    [Theory]
    [InlineData(NetworkState.NetworkStatus.NONE, 0, true)]
    [InlineData(NetworkState.NetworkStatus.IS_CONNECTED_CLIENT, 0, false)]
    [InlineData(NetworkState.NetworkStatus.IS_CONNECTED_CLIENT, NetworkState.HostNetworkingId, true)]
    public void Only_the_coach_removes_drawings_in_a_session(NetworkState.NetworkStatus status, int sender, bool passes)
    {
        state.NetworkState.Status = status;
        OrvaneAction answer = Ask(rules, new(ACTIONS.PLAY_DRAWER_DRAW_CLEAR, null, sender)).Answer!;
        Assert.Equal(passes ? ACTIONS.PLAY_DRAWER_DRAW_CLEAR : ACTIONS.TOAST_POST_MESSAGE, answer.Action);
    }

    [Fact]
    public void A_practice_without_a_player_does_not_begin()
    {
        store.Dispatch(ACTIONS.PRACTICE_MODE_MENU_CONFIRM);
        Assert.Equal(ACTIVE_MODES.STARTUP_MENU_ACTIVE, state.ActiveModeState.ActiveMode);
        Assert.Equal("No Active Player", state.UIState.ToastMessageState.ToastMessage);
    }

    [Fact]
    public void The_whiteboard_lists_plays_and_the_field_shows_them()
    {
        Assert.Equal(PlaybookUIState.PLAYS_VIEW.LIST, Ask(rules, new(ACTIONS.GAME_WHITEBOARD_TOGGLE, true)).Dispatched[0].Data);
        Assert.Equal(PlaybookUIState.PLAYS_VIEW.GRID, Ask(rules, new(ACTIONS.GAME_WHITEBOARD_TOGGLE, false)).Dispatched[0].Data);
    }
}
