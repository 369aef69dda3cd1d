/*
 * Checks how a team's playbook gets from the service to the device and stays there through
 * refreshes, failures, changes of user and lost connections. StandIn plays the service, with
 * accounts, playbooks, a network that can be switched off and mishaps that can be set; a Visit is
 * one run of the program on a Device. Several visits that share the device show what outlasts a
 * restart. The tests change the service's playbook, call Refresh, and compare the plays in the
 * state with the files on the device, the alert and the number of requests.
 */
using System.Text.Json.Nodes;
using Engine;
using Engine.Rendering;
using Orvane.Service;
using Xunit;

namespace Orvane.Tests;

/// <summary>
/// The test runner makes a new instance for each test and disposes of it afterwards, so a test
/// starts with its own service and an empty device.
/// </summary>
public sealed class PlaybookUpdateTests : IDisposable
{
    /// <summary>
    /// Two users of different teams; the files of Kim are found under "u1" and those of Lou under
    /// "u2".
    /// </summary>
    const string Kim = "kim@reds.example", Lou = "lou@blues.example", Password = "quietharvest";

    static readonly string Demo = DiskFiles.Shipped.ReadText("playbooks/ultimate.json")!;

    readonly StandIn service = new();
    /// <summary>
    /// Holds the files and secrets that one visit leaves for the next.
    /// </summary>
    readonly Device device = new();

    /// <summary>
    /// The sizes differ, 30 and 3, so a count alone tells whose plays are shown.
    /// </summary>
    public PlaybookUpdateTests()
    {
        service.Accounts.Add(Kim, Password, "reds");
        service.Accounts.Add(Lou, Password, "blues");
        service.Playbooks.Set("reds", Playbook(30));
        service.Playbooks.Set("blues", Playbook(3));
    }

    public void Dispose() => service.Dispose();

    [Fact]
    public void A_teams_plays_arrive_once_and_can_then_be_watched_without_a_connection()
    {
        using (var first = new Visit(service, device))
        {
            first.LogIn(Kim, Password);
            AssertPlays(first, 30);
            // Thirty plays come in two requests; later tests count on from this number.
            Assert.Equal(2, Asked("plays"));
        }

        using (var second = new Visit(service, device))
        {
            AssertPlays(second, 30);
            Assert.Equal(2, Asked("plays")); // all were there
        }

        // Without a connection the saved plays are chosen by a button, and working with them is no
        // reason for a warning.
        service.Network.IsOnline = false;
        using var third = new Visit(service, device);
        third.Press("SavedPlaysButton");
        AssertPlays(third, 30);
        Assert.Null(third.State.UIState.AlertWarningState.AlertInfo);
    }

    [Fact]
    public void A_refresh_brings_what_is_new_and_takes_away_what_is_gone()
    {
        using var visit = new Visit(service, device);
        visit.LogIn(Kim, Password);
        // Still 30 plays, but not the same: p30 is gone, "new" has come and p3 has changed.
        service.Playbooks.Set("reds", Playbook(29, changed: "p3", added: "new"));
        Refresh(visit);
        AssertPlays(visit, 30);
        Assert.Equal("Changed", visit.State.ConfigState.Config.PlaysById["p3"].Description);
        // Thirty files mean that p30 and the old version of p3 were removed as well.
        Assert.Equal(30, device.Data.List("u1/plays").Count);
        // Two requests from the login and one more: only the two plays that differ are asked for,
        // not all 30.
        Assert.Equal(3, Asked("plays"));
    }

    [Fact]
    public void Whoever_refreshes_keeps_their_plays_meanwhile_and_the_open_one_until_it_is_gone()
    {
        using var visit = new Visit(service, device);
        visit.LogIn(Kim, Password);
        OrvaneStore.Instance.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, "p3");
        // Kept to find out later whether the open play was left alone or replaced by an equal one.
        PlayData open = visit.State.ActivePlayState.ActivePlay!;
        OrvaneStore.Instance.Dispatch(ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG);
        Assert.True(visit.StepUntil(() =>
        {
            // Checked at each step of the refresh and not just at its end, so a list that is empty
            // for a moment fails. The ids here begin with "p"; null entries are passed over.
            Assert.Equal(30, visit.State.PlaylistsPanelState.CurrentDisplayedPlays.Count(id => id?[0] == 'p'));
            return visit.State.ConfigState.IsAuthenticated;
        }));
        visit.Settle();
        // Nothing changed on the service, so it must be the very same object and whoever watches
        // it is not interrupted.
        Assert.Same(open, visit.State.ActivePlayState.ActivePlay);

        service.Playbooks.Set("reds", Playbook(30, changed: "p3"));
        Refresh(visit);
        Assert.Equal("Changed", visit.State.ActivePlayState.ActivePlay?.Description);

        OrvaneStore.Instance.Dispatch(ACTIONS.OPTION_QUIZ_OPEN_MENU);
        // Only p1 and p2 remain, so the open play p3 is taken away.
        service.Playbooks.Set("reds", Playbook(2));
        Refresh(visit);
        Assert.Null(visit.State.ActivePlayState.ActivePlay);
        Assert.Equal(VISIBILITY.HIDDEN, visit.State.UIState.PlaybookUIState.OptionQuizMenuVisible); // it asked about this play
        Assert.Equal("Play p3 is no longer in your playbook.", Told(visit).Message);
        AssertPlays(visit, 2);
    }

    [Fact]
    public void A_play_that_changed_has_a_new_picture_also_in_a_long_playbook()
    {
        // One play more than previews are kept, the smallest playbook that goes over the limit.
        const int Many = PlaybookUIState.MostPreviews + 1;
        service.Playbooks.Set("reds", Playbook(Many));
        using var visit = new Visit(service, device);
        visit.LogIn(Kim, Password);
        // The previews need a picture of the field, which the test supplies itself.
        OrvaneStore.Instance.Dispatch(ACTIONS.STORE_COURT_IMAGE, (COURT_TYPE.ULTIMATE_FULL, new PixelImage(4, 8)));
        visit.Hand.Click("Let’s play");
        visit.Settle();
        // The picture drawn before the change. The new one must be another object.
        PixelImage old = visit.State.UIState.PlaybookUIState.PlayPreviewsByPlayId["p1"];
        service.Playbooks.Set("reds", Playbook(Many, changed: "p1"));
        Refresh(visit);
        Assert.NotSame(old, visit.State.UIState.PlaybookUIState.PlayPreviewsByPlayId["p1"]);
    }

    [Theory]
    [InlineData(Mishap.Fails)]
    [InlineData(Mishap.Portal)]
    [InlineData(Mishap.Half)]
    [InlineData(Mishap.Cut)]
    [InlineData(Mishap.Vanishes)]
    public void Whatever_happens_to_a_download_every_play_that_was_there_stays(Mishap mishap)
    {
        using var visit = new Visit(service, device);
        visit.LogIn(Kim, Password);
        service.Playbooks.Set("reds", Playbook(30, changed: "p3", added: "new"));
        // The mishap strikes once at the plays and once at the list of them; either way the old 30
        // must stay in the state and on the device.
        foreach (string where in (string[])["playbook/plays", "playbook"])
        {
            (service.Mishaps.Now, service.Mishaps.Where) = (mishap, where);
            Refresh(visit);
            Assert.Equal(30, visit.State.ConfigState.Config.PlaysById.Count);
            Assert.Equal(30, device.Data.List("u1/plays").Count);
            Assert.NotNull(visit.State.UIState.AlertWarningState.AlertInfo);
            // A failed download must also take down its progress notice.
            Assert.Empty(visit.State.LoadingState.NotificationTrayProcesses);
        }

        service.Mishaps.Now = Mishap.None;
        Refresh(visit);
        // The 30 from before and "new": the failures did not keep the refresh from catching up.
        AssertPlays(visit, 31);
        Assert.Equal("Changed", visit.State.ConfigState.Config.PlaysById["p3"].Description);
    }

    [Fact]
    public void A_play_that_the_coach_saves_during_the_download_stays_on_the_device_and_so_does_what_was_reached_on_it()
    {
        using (var first = new Visit(service, device))
        {
            (service.Mishaps.Now, service.Mishaps.Where) = (Mishap.Saves, "plays");
            first.LogIn(Kim, Password);
            service.Mishaps.Now = Mishap.None;
            AssertPlays(first, 30);
            Assert.Equal(30, device.Data.List("u1/plays").Count);
            Assert.Null(first.State.UIState.AlertWarningState.AlertInfo);
        }

        // The names of the files carry the version of the play, so equal lists mean that nothing
        // was replaced.
        string[] saved = [.. device.Data.List("u1/plays")];
        service.Network.IsOnline = false;
        using (var offline = new Visit(service, device))
        {
            offline.Press("SavedPlaysButton");
            AssertPlays(offline, 30);
            Assert.Null(offline.State.UIState.AlertWarningState.AlertInfo);
        }

        service.Network.IsOnline = true;
        int before = Asked("plays");
        using var online = new Visit(service, device);
        // The versions saved during the interrupted download count as present, so coming online
        // asks for no play again.
        Assert.Equal(before, Asked("plays"));
        Assert.Equal(saved, device.Data.List("u1/plays"));
    }

    [Fact]
    public void Whoever_sees_an_earlier_version_of_a_play_is_told_so()
    {
        using var visit = new Visit(service, device);
        visit.LogIn(Kim, Password);
        string latest = device.Data.ReadText(device.Data.List("u1/plays").Single(name => name.Contains("/p3-")))!;
        // Puts a still older version of p3 beside the one that was downloaded. With two to fall
        // back on, the later one must be shown, which the next check tells by the word "Oldest".
        device.Data.WriteText("u1/plays/p3-1", latest.Replace("\"description\":\"", "\"description\":\"Oldest"));
        service.Playbooks.Set("reds", Playbook(30, changed: "p3"));
        // The new p3 is listed but cannot be fetched, so the device's version has to stand in and
        // the user is told which play that concerns.
        service.Mishaps.Now = Mishap.Refuses;
        Refresh(visit);
        AssertPlays(visit, 30);
        Assert.DoesNotContain("Oldest", visit.State.ConfigState.Config.PlaysById["p3"].Description);
        Assert.Equal(("1 play could not be updated: you see its earlier version. Please refresh your playbook later.", "Earlier versions: Play p3"), Told(visit));

        service.Mishaps.Now = Mishap.None;
        Refresh(visit);
        Assert.Null(visit.State.UIState.AlertWarningState.AlertInfo);

        // Of a new play there is no earlier version.
        service.Playbooks.Set("reds", Playbook(30, changed: "p3", added: "new"));
        service.Mishaps.Now = Mishap.Refuses;
        Refresh(visit);
        // One play and not two: the changed p3 arrived with the refresh before, so only "new" is
        // missing.
        Assert.StartsWith("Unable to load 1 play.", Told(visit).Message);
        Assert.Equal("Missing plays: Play new", Told(visit).MoreInfo);
    }

    /// <summary>
    /// The first three answers are valid and hold no plays: 0 plays, a hint on the panel and no
    /// alert. The last two are not a playbook, so the 30 plays stay and an alert appears.
    /// </summary>
    [Theory]
    [InlineData("{}", 0, ERROR_PANEL.GOTO_ORVANE)]
    [InlineData("""{"playlists":null,"plays":null}""", 0, ERROR_PANEL.GOTO_ORVANE)]
    [InlineData("""{"playlists":[]}""", 0, ERROR_PANEL.GOTO_ORVANE)]
    [InlineData("""{"error":"Too many requests"}""", 30, ERROR_PANEL.NONE)]
    [InlineData("<html>Welcome to the Grand Hotel</html>", 30, ERROR_PANEL.NONE)]
    public void An_empty_playbook_is_one_and_any_other_answer_is_none_and_neither_costs_anybody_their_plays(string overview, int plays, ERROR_PANEL says)
    {
        using var visit = new Visit(service, device);
        visit.LogIn(Kim, Password);
        // Answers whatever is requested with status 200, so only the content can tell a playbook
        // from something else.
        Mocks.HTTPRequestSend = (_, answer) => answer(200, overview);
        Refresh(visit);
        Assert.Equal((plays, says), (visit.State.ConfigState.Config.PlaysById.Count, visit.State.PlaylistsPanelState.ErrorState));
        Assert.Equal(plays > 0, visit.State.UIState.AlertWarningState.AlertInfo != null);
        // Even an empty playbook that was believed leaves the files alone, which is why the plays
        // come back below without a request for them.
        Assert.Equal(30, device.Data.List("u1/plays").Count);

        Mocks.HTTPRequestSend = null;
        int before = Asked("plays");
        Refresh(visit);
        AssertPlays(visit, 30);
        Assert.Equal(before, Asked("plays"));
    }

    /// <summary>
    /// Nothing is on the device yet, so the message must speak of a failure and not of saved plays.
    /// </summary>
    [Theory]
    [InlineData(Mishap.Vanishes, "overview", "Your plays could not be loaded.")] // the rest of the service answers
    [InlineData(Mishap.Portal, "overview", "Your plays could not be loaded.")]
    [InlineData(Mishap.Fails, "plays", "Your plays could not be downloaded.")]
    public void A_first_download_that_fails_looks_like_a_failure_and_promises_no_saved_plays(Mishap mishap, string where, string message)
    {
        using var visit = new Visit(service, device);
        (service.Mishaps.Now, service.Mishaps.Where) = (mishap, where);
        visit.LogIn(Kim, Password);
        Assert.Equal(ERROR_PANEL.NO_PLAYS_ERROR, visit.State.PlaylistsPanelState.ErrorState);
        Assert.StartsWith(message, Told(visit).Message);
        Assert.Contains("refresh your playbook", Told(visit).Message);
    }

    [Fact]
    public void Who_comes_back_online_without_a_sign_in_is_told_at_once_how_to_get_a_new_one_and_not_before()
    {
        using (var first = new Visit(service, device)) first.LogIn(Kim, Password);
        service.Network.IsOnline = false;
        // The same files without the stored sign-in: the plays are there, but the service cannot
        // know the user.
        using var visit = new Visit(service, device with { Secrets = new MemorySecrets() });
        visit.Press("SavedPlaysButton");
        Refresh(visit);
        Assert.Equal("Cannot refresh without internet access. Your saved plays will be used until you reconnect.", Told(visit).Message);
        service.Network.IsOnline = true;
        // Now there is a connection and still no sign-in. Waiting would not help, so the advice is
        // to log in again and not to try later.
        Refresh(visit);
        AssertPlays(visit, 30);
        Assert.Contains("log out in the settings and log in again", Told(visit).Message);
        Assert.DoesNotContain("later", Told(visit).Message);
    }

    [Fact]
    public void Whoever_has_no_team_learns_that_and_not_that_there_are_no_plays()
    {
        // No team is given here, unlike for the two accounts of the constructor.
        service.Accounts.Add("new@nowhere.example", Password);
        using var visit = new Visit(service, device);
        visit.LogIn("new@nowhere.example", Password);
        Assert.Equal(ERROR_PANEL.NO_TEAM, visit.State.PlaylistsPanelState.ErrorState);
        visit.Press("ExitButton"); // the question that a new user is asked
        visit.Read("You are not in a team yet");
    }

    [Fact]
    public void Who_logs_out_in_the_middle_leaves_nothing_to_the_next_user_and_finds_their_plays_again()
    {
        using var visit = new Visit(service, device);
        visit.Accept();
        visit.Type("Email", Kim);
        visit.Type("Password", Password);
        // Does not wait for the end of the login, so the next step can stop in the middle of the
        // download.
        visit.Press("LogInButton", waits: false);
        // More than 3 and fewer than 30 plays: some have arrived and others are still to come.
        Assert.True(visit.StepUntil(() => visit.State.ConfigState.Config.PlaysById.Count is > 3 and < 30));
        OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
        visit.Settle();
        int saved = device.Data.List("u1/plays").Count;
        Assert.InRange(saved, 3, 29);

        visit.LogIn(Lou, Password);
        AssertPlays(visit, 3);
        Assert.Equal(3, device.Data.List("u2/plays").Count);
        // The other user's login neither removed nor added any of the first user's files.
        Assert.Equal(saved, device.Data.List("u1/plays").Count);

        OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
        visit.Settle();
        visit.LogIn(Kim, Password);
        AssertPlays(visit, 30);
    }

    [Fact]
    public void A_play_whose_file_is_damaged_is_downloaded_again()
    {
        using (var first = new Visit(service, device)) first.LogIn(Kim, Password);
        string damaged = device.Data.List("u1/plays")[4];
        // Cuts the file after 500 characters, so it is still there but no longer a whole play.
        device.Data.WriteText(damaged, device.Data.ReadText(damaged)![..500]);
        using var second = new Visit(service, device);
        AssertPlays(second, 30);
        // Two requests from the first visit and one for the damaged play alone.
        Assert.Equal(3, Asked("plays"));
    }

    [Fact]
    public void When_the_makers_ask_for_it_every_play_is_downloaded_once_more_and_none_is_lost_meanwhile()
    {
        using var visit = new Visit(service, device);
        visit.LogIn(Kim, Password);
        KelvoRemoteSettings.RedownloadTrigger = 3;
        // The plays are to be fetched anew, but the download fails; the old ones may not be
        // dropped before the new ones are here.
        service.Mishaps.Now = Mishap.Vanishes;
        Refresh(visit);
        AssertPlays(visit, 30);

        service.Mishaps.Now = Mishap.None;
        int before = Asked("plays");
        for (int i = 0; i < 2; i++) Refresh(visit);
        AssertPlays(visit, 30);
        // Two refreshes, but only two requests, as many as 30 plays take: the first one fetches
        // them again and the second finds the wish fulfilled.
        Assert.Equal(before + 2, Asked("plays"));
    }

    /// <summary>
    /// Closes the alert of an earlier step first, so that Told afterwards gives only what this
    /// refresh had to say.
    /// </summary>
    static void Refresh(Visit visit)
    {
        OrvaneStore.Instance.Dispatch(ACTIONS.ALERT_CONTINUE);
        OrvaneStore.Instance.Dispatch(ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG);
        visit.Settle();
    }

    /// <summary>
    /// Without an alert both texts are null.
    /// </summary>
    static (string Message, string MoreInfo) Told(Visit visit) =>
        visit.State.UIState.AlertWarningState.AlertInfo is { } alert ? (alert.Message, alert.MoreInfo) : default;

    /// <summary>
    /// Counts the requests of all visits since the service was made, by the end of their path.
    /// Tests compare with an earlier count or with the two of the first download.
    /// </summary>
    int Asked(string what) => service.Network.Requests.Count(request => request.Address.AbsolutePath.EndsWith(what, StringComparison.Ordinal));

    /// <summary>
    /// Besides the number of plays it requires a signed-in state and a log without errors, so a
    /// refresh that only seems to work fails here.
    /// </summary>
    static void AssertPlays(Visit visit, int count)
    {
        Assert.Equal((count, CONFIG_STATUS.AUTHENTICATED), (visit.State.ConfigState.Config.PlaysById.Count, visit.State.ConfigState.ConfigStatus));
        Assert.DoesNotContain(visit.Log, entry => entry.Kind >= LogKind.Error);
    }

    /// <summary>Short plays of one playlist.</summary>
    static string Playbook(int count, string changed = "", string added = "")
    {
        // Takes the shortest play of the shipped playbook as the model, which keeps a download of
        // many plays small and each of them valid.
        JsonNode model = JsonNode.Parse(Demo)!["plays"]!.AsArray().MinBy(play => play!.ToJsonString().Length)!;
        // The ids are p1 to p(count) and the added one comes last, so a count of 29 with one added
        // makes 30.
        string[] ids = [.. Enumerable.Range(1, count).Select(i => $"p{i}"), .. added.Length > 0 ? [added] : Array.Empty<string>()];
        var plays = new JsonArray();
        foreach (string id in ids)
        {
            // A JSON node can have only one parent, so each play needs its own copy.
            JsonNode play = model.DeepClone();
            (play["id"], play["name"]) = (id, $"Play {id}");
            // The new time of change goes along with the new text, because a play counts as
            // changed by its version. By default no id matches and nothing changes.
            if (id == changed) (play["description"], play["lastModified"]) = ("Changed", "2026-12-01T09:00:00Z");
            plays.Add(play);
        }

        var children = new JsonArray([.. ids.Select(id => new JsonObject { ["id"] = id, ["name"] = $"Play {id}" })]);
        var all = new JsonObject { ["id"] = "all", ["name"] = "All Plays", ["children"] = children };
        return new JsonObject { ["playlists"] = new JsonArray(all), ["plays"] = plays }.ToJsonString();
    }
}
