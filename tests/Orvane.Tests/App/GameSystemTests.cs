/*
 * Checks the rules that GameSystemMiddleware applies to actions before they take effect. Ask hands
 * it one action and returns its answer, which is the same action, another one or null if it goes
 * no further, together with whatever it dispatched meanwhile. Tests that need several steps or the
 * resulting state dispatch to the fixture's store instead.
 */
using System.Numerics;
using Xunit;

namespace Orvane.Tests;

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
        // The touch brings id and point; the colour is added from the drawer's state.
        Assert.Equal(("1-0", new Vector2(3, 4), drawer.ActiveColor), dispatched[0].Data);

        // The pen is still out, so practice alone makes the touch pass unchanged.
        state.ActiveModeState.ActiveMode = ACTIVE_MODES.PRACTICE_MODE;
        Assert.Same(touch, Ask(rules, touch).Answer);
    }

    [Fact]
    public void Quiz_results_hold_the_play_controls()
    {
        state.UIState.QuestionsUIState.Stage = QuestionsUIState.QUESTION_STAGE.RESULTS;
        Assert.Null(Ask(rules, new(ACTIONS.BOTTOM_MENU_PLAY_PAUSE)).Answer);
        // Not every control is held: a plain pause still passes.
        Assert.NotNull(Ask(rules, new(ACTIONS.BOTTOM_MENU_PAUSE)).Answer);
    }

    /// <summary>
    /// Outside a session anybody may clear. Within one the sender decides: 0 is not the host's id,
    /// so the second row is refused and the action is replaced by a message.
    /// </summary>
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
    public void A_watched_playlist_shows_every_option_of_every_play_and_ends()
    {
        // Play "p" has two options and "q" one, so three rounds are expected. The second document
        // gets another id because both are made from the same sketch.
        string two = Sketch.Document(Sketch.Option(), Sketch.Option()), one = Sketch.Document(Sketch.Option()).Replace("\"id\":\"p\"", "\"id\":\"q\"");
        store.Dispatch(ACTIONS.LOAD_CONFIG, $$"""
            {"playlists":[{"id":"list","name":"List","children":[{"id":"p","name":"First"},{"id":"q","name":"Second"}]}],"plays":[{{two}},{{one}}]}
            """);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAYLIST, "list");
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_WATCH);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.SETTINGS_MENU_ACTIVE); // no progress is written here, for which a test would have to wait

        var seen = new List<(string?, int?)>();
        // The count ends the loop if the playlist never does; the comparison below then fails
        // instead of the test hanging.
        while (state.ActivePlayState.WatchPlaylist && seen.Count < 10)
        {
            seen.Add((state.ActivePlayState.ActivePlay?.Id, state.ActivePlayState.ActivePlay?.PlayOption));
            // The round before left the time at the end of its play, so zero shows that each
            // option begins anew.
            Assert.Equal(0, state.TimeState.AnimationTime);
            store.Dispatch(ACTIONS.TIME_SET_TIME, state.ActivePlayState.ActivePlay!.PlayTiming.PlayDuration);
            // No frames run here, so the end of the play is announced by hand after the time has
            // been set to it.
            store.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
        }

        Assert.Equal([("p", 0), ("p", 1), ("q", 0)], seen);
    }

    [Fact]
    public void The_open_play_goes_on_when_it_is_chosen_again()
    {
        store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, Sketch.Play(Sketch.Option()));
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, "p");
        store.Dispatch(ACTIONS.TIME_SET_TIME, 2f);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, "p");
        // Loading the play afresh would have set the time back to 0.
        Assert.Equal(2, state.TimeState.AnimationTime);
    }

    [Fact]
    public void A_play_of_defenders_shows_them_and_keeps_them()
    {
        // The only player left belongs to team "d", and the list of the two others is emptied to
        // match.
        state.ActivePlayState.ActivePlay = new PlayData(Sketch.Json(Sketch.Document(Sketch.Option())
            .Replace(Sketch.Players, """[{"id":"9","label":"W","teamId":"d"}]""").Replace("""["1","2"]""", "[]")));
        // False asks to hide the defenders; the answer carries the text of the refusal in its
        // place.
        Assert.Equal("Cannot hide defense in a defense-only play", Ask(rules, new(ACTIONS.PLAY_DRAWER_TOGGLE_DEFENSE, false)).Answer!.Data);

        // A play may be loaded while defenders are still hidden. They are then switched on first,
        // and the message follows.
        state.ActivePlayState.ShowDefense = false;
        Assert.Equal([ACTIONS.PLAY_DRAWER_TOGGLE_DEFENSE, ACTIONS.TOAST_POST_MESSAGE],
            Ask(rules, new(ACTIONS.SYSTEM_PLAY_LOADED)).Dispatched.Select(action => action.Action));
    }

    [Fact]
    public void The_whiteboard_lists_plays_and_the_field_shows_them()
    {
        // True asks for the whiteboard, false for the field; the view comes as the first
        // dispatched action.
        Assert.Equal(PlaybookUIState.PLAYS_VIEW.LIST, Ask(rules, new(ACTIONS.GAME_WHITEBOARD_TOGGLE, true)).Dispatched[0].Data);
        Assert.Equal(PlaybookUIState.PLAYS_VIEW.GRID, Ask(rules, new(ACTIONS.GAME_WHITEBOARD_TOGGLE, false)).Dispatched[0].Data);
    }
}
