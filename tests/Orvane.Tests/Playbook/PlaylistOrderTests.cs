/*
 * Checks the order of plays in the playbook's list, the error shown when it is empty, and the play
 * that the tutorial opens. Load sends a config through the store, authenticates and opens the play
 * menu, after which the tests read PlaylistsPanelState. The tutorial test calls its reducer
 * directly on states of its own. Play writes the JSON of one play, and Load cuts the playlist
 * entries out of that same text.
 */
using Engine;

namespace Orvane.Tests;

/// <summary>What the playbook lists, and what it says when there is nothing to list.</summary>
public sealed class PlaylistOrderTests : StoreFixture
{
    /// <summary>
    /// Names differ in case, so ALPHA gives A b C where an ordinal sort would give A C b. The plays
    /// b and A share a date and keep the config's order in both date sorts, so DATE_REVERSE is not
    /// DATE read backwards.
    /// </summary>
    [Theory]
    [InlineData(SORTING.ALPHA, "quiz A b C")]
    [InlineData(SORTING.ALPHA_REVERSE, "quiz C b A")]
    [InlineData(SORTING.DATE, "quiz C b A")]
    [InlineData(SORTING.DATE_REVERSE, "quiz b A C")]
    [InlineData(SORTING.QUIZZABLE, "quiz C A b")]
    [InlineData((SORTING)7, "quiz A b C")]
    public void Plays_come_in_the_chosen_order(SORTING order, string expected)
    {
        Load(Play("b", 2), Play("A", 2), Play("C", 3, hasQuestion: true));
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.CONFIG_SORT_TYPE, (int)order));
        Assert.Equal(expected, string.Join(' ', state.PlaylistsPanelState.CurrentDisplayedPlays));
        Assert.Equal(1, state.PlaylistsPanelState.numQuizzablePlays);
    }

    [Fact]
    public void An_empty_list_says_why()
    {
        Load();
        Assert.Equal(ERROR_PANEL.GOTO_ORVANE, state.PlaylistsPanelState.ErrorState);
        // The playlist names a play that "plays" lacks, which must give another error than a
        // playlist without children.
        store.Dispatch(ACTIONS.LOAD_CONFIG, """{"playlists":[{"id":"all","name":"All","children":[{"id":"gone","name":"Gone"}]}],"plays":[]}""");
        Assert.Equal(ERROR_PANEL.NO_PLAYS_ERROR, state.PlaylistsPanelState.ErrorState);

        PlaylistsPanelState before = state.PlaylistsPanelState;
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        Assert.Same(before.CurrentDisplayedPlays, state.PlaylistsPanelState.CurrentDisplayedPlays);
        Assert.False(state.PlaylistsPanelState.Dirty);
    }

    [Fact]
    public void The_tutorials_play_is_the_demos_first_under_an_id_of_its_own()
    {
        // The id p joins the playlist entry to the sketched play, and the name expected below is
        // the entry's.
        var demo = new ConfigState
        {
            DemoConfigText = $$"""
                {"playlists":[{"id":"vp0","name":"All","children":[{"id":"p","name":"Listed"}]}],"plays":[{{Sketch.Document(Sketch.Option())}}]}
                """,
        };
        var opened = new ActivePlayState();
        ActivePlayReducer.setTutorialPlay(opened, demo);
        Assert.Equal(("tutorial", "Listed"), (opened.ActivePlay?.Id, opened.ActivePlay?.Name));
    }

    void Load(params string[] plays)
    {
        // Turns {"id":"b","name":"b","courtType"... into {"id":"b","name":"b"}, so Play has to
        // write id and name before courtType.
        string children = string.Join(',', plays.Select(play => play[..play.IndexOf(",\"courtType")] + "}"));
        store.Dispatch(ACTIONS.LOAD_CONFIG, $$"""{"playlists":[{"id":"all","name":"All","children":[{{children}}]}],"plays":[{{string.Join(',', plays)}}]}""");
        store.Dispatch(ACTIONS.CONFIG_AUTHENTICATE);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
    }

    /// <summary>
    /// The day goes behind a fixed 0 in the date, so it must have one digit.
    /// </summary>
    static string Play(string name, int day, bool hasQuestion = false)
    {
        string question = hasQuestion ? Quizbook.Text("q", 1) : "";
        return $$"""
            {"id":"{{name}}","name":"{{name}}","courtType":"UltimateFull","description":"","createdAt":"2026-01-01T00:00:00Z",
             "lastModified":"2026-01-0{{day}}T00:00:00Z","teams":[],"players":[],
             "options":[{"name":"","shortName":"","optionId":"","color":"","end":5,"balls":[],"players":[],"questions":[{{question}}]}]}
            """;
    }
}
