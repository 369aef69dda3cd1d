/*
 * Follows a failure from the store, a component or a log call to the error screen, the report and
 * the history of actions. Most tests use the world, store, state and log of the fixture and count
 * the files in the report folder through Reports, which lets the world's jobs finish first. Broken
 * is a component that fails in every frame, and RecordingWeb keeps the requests that would go out.
 * The history is also asked directly, without a store.
 */
using System.Text;
using Engine;
using Engine.Ui;
using Xunit;

namespace Orvane.Tests;

public sealed class ErrorRoadTests : StoreFixture
{
    [Fact]
    public void A_failure_in_a_dispatch_stops_everything_until_the_user_continues()
    {
        store.Dispatch(ACTIONS.LOADING_WHEEL_REQUEST, "Loading");
        store.Dispatch(ACTIONS.DEV_TEST_ERROR);
        Assert.Equal(ACTIVE_MODES.ERROR, state.ActiveModeState.ActiveMode);

        // The same action opens the menu at the end of this test, so it is the error that holds it
        // back here.
        store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        store.Dispatch(ACTIONS.LOADING_WHEEL_RELEASE);
        Assert.Equal(ACTIVE_MODES.ERROR, state.ActiveModeState.ActiveMode);

        store.Dispatch(ACTIONS.ERROR_CONTINUE);
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);
        Assert.False(state.LoadingState.IsLoading); // whoever wanted to release it was not heard

        store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        Assert.Equal(ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE, state.ActiveModeState.ActiveMode);
    }

    [Fact]
    public void The_error_screen_comes_even_if_somebody_else_fails_on_the_way()
    {
        int told = 0;
        // This one throws at every update, also at the one that announces the error. The listener
        // behind it must hear that announcement nevertheless, and exactly once.
        store.OnStoreUpdate += (_, _, _) => throw new InvalidOperationException("broken component");
        store.OnStoreUpdate += (_, newState, _) => told += newState.ActiveModeState.ActiveMode == ACTIVE_MODES.ERROR ? 1 : 0;
        store.Dispatch(ACTIONS.TIME_STOP_TIME);

        Assert.Equal(ACTIVE_MODES.ERROR, state.ActiveModeState.ActiveMode);
        Assert.Equal(1, told);
        Assert.Contains(log, entry => entry.Text.Contains("broken component"));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void Reports_are_made_only_while_the_user_permits_them(bool isPermitted, int reports)
    {
        store.Dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.PERMISSIONS_REPORT_ERRORS, isPermitted));
        store.Dispatch(ACTIONS.DEV_TEST_ERROR);
        // The text is handed over as an argument of "{0}", so its braces are not taken for places
        // to fill in.
        Logger.Error("{0}", "braces { stay } as they are");
        Logger.Info("Hello");
        // Three reports with permission, none without. The log entry checked below comes in both
        // cases, since permission concerns reports and not the log.
        Assert.Equal(3 * reports, Reports().Count);
        Assert.Contains(log, entry => entry.Text == "braces { stay } as they are");
    }

    [Fact]
    public void A_report_tells_the_latest_actions_but_no_secret()
    {
        Globals.SetAuthToken("token-abc");
        store.Dispatch(ACTIONS.LOGIN_PANEL_EMAIL_ENTERED, "maria@club.example");
        store.Dispatch(ACTIONS.LOGIN_PANEL_PASSWORD_ENTERED, "hunter2");
        store.Dispatch(ACTIONS.REGISTER_PANEL_TEAM_INVITE_CODE_ENTERED, "reds-2026");
        store.Dispatch(ACTIONS.LOGIN_WEBGL_AUTH_TOKEN, "another-token");
        store.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 2);
        // Token and address stand in the message itself too, so hiding the data of the actions
        // would not be enough.
        Logger.Error("{0}", "Server said no to token-abc of <maria@club.example>");

        // The token leads to a sign-in, which may have failed by now.
        string report = Assert.Single(Reports(), each => each.Contains("\"error\""));
        // Harmless data has to stay readable; a report that hid everything would keep its secrets
        // and be of no use.
        Assert.Contains("[SIDE_MENU_SET_OPTION (0): 2]", report);
        // The report is JSON, so the line break appears as a backslash and an n. The first place
        // named must be the method that called the logger, not the logger.
        Assert.Contains($"Stack Trace: \\n   at {typeof(ErrorRoadTests)}.{nameof(A_report_tells_the_latest_actions_but_no_secret)}", report);
        Assert.Contains("[LOGIN_PANEL_PASSWORD_ENTERED (0): *******]", report);
        // Looking for "maria" instead of the whole address also catches an address that is only
        // partly hidden.
        Assert.All(["token-abc", "another-token", "hunter2", "maria", "reds-2026"], secret => Assert.DoesNotContain(secret, report));
    }

    [Fact]
    public void A_configured_address_gets_the_report()
    {
        var web = new RecordingWeb();
        using var connected = new World(new Outside { Web = web });
        using World.Scope scope = connected.Enter();
        connected.Get<Addresses>().ErrorReports = new Uri("https://reports.example/");
        for (int i = 0; i < 2; i++) Logger.Warn("Careful"); // once is enough for a while
        connected.Frames.Step();

        WebRequest request = Assert.Single(web.Requests);
        Assert.Equal("https://reports.example/", request.Address.ToString());
        Assert.Contains("Careful", Encoding.UTF8.GetString(request.Body!));
        // With an address the report goes out and leaves no file behind; without one it would lie
        // in this folder.
        Assert.Empty(connected.Outside.Data.List(ErrorReports.Folder));
    }

    [Fact]
    public void Of_many_reports_the_newest_stay()
    {
        // The names begin with date and time, and two digits keep 9 before 10, so their order is
        // their age. With the new report there are 26; twenty stay, the new one and the nineteen
        // numbered 6 to 24.
        for (int i = 0; i < 25; i++) world.Outside.Data.Write($"{ErrorReports.Folder}/20200101-0000{i:00}-0000000.json", Encoding.UTF8.GetBytes($"{i}"));
        Logger.Error("Broken");
        List<string> kept = Reports();
        Assert.Equal(Enumerable.Range(6, 19).Select(i => $"{i}"), kept[..^1]);
        Assert.Contains("Broken", kept[^1]);
    }

    [Fact]
    public void What_fails_outside_of_the_store_is_reported_too_and_once_for_each_place()
    {
        store.Dispatch(ACTIONS.SETTINGS_INITIALIZED);
        world.Scenes.Permanent.Add(new SceneObject("Lamp", new Broken()));
        // Ten frames bring ten equal failures from one place, which make one report.
        for (int i = 0; i < 10; i++) world.Frames.Step();
        Assert.Contains("Same words", Assert.Single(Reports()));

        // Two rounds through two places are four errors with the same words but only two new
        // reports, three with the lamp's. The place tells them apart, not the text.
        for (int i = 0; i < 2; i++)
        {
            Logger.Error("{0}", Assert.Throws<InvalidOperationException>(Here));
            Logger.Error("{0}", Assert.Throws<InvalidOperationException>(There));
        }

        Assert.Equal(3, Reports().Count);

        static void Here() => throw new InvalidOperationException("Same words");
        static void There() => throw new InvalidOperationException("Same words");
    }

    /// <summary>
    /// Without an address the report stays on the device. Without permission there is none, even if
    /// an address is set.
    /// </summary>
    [Theory]
    [InlineData(true, null, "kept on this device")]
    [InlineData(true, "https://reports.example/", "reported to our development team so")]
    [InlineData(false, "https://reports.example/", "not been reported")]
    public void The_error_screen_says_what_became_of_the_report(bool isPermitted, string? address, string text)
    {
        world.Get<Addresses>().ErrorReports = address == null ? null : new Uri(address);
        world.Scenes.Permanent.Add(ErrorMenuUIController.Screen());
        // The screen gets a frame before the failure, so it is already there when the error comes.
        world.Frames.Step();
        store.Dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.PERMISSIONS_REPORT_ERRORS, isPermitted));
        store.Dispatch(ACTIONS.DEV_TEST_ERROR);
        Assert.Contains(hand.Find("ErrorScreen").GetAllBelow<Label>(), label => label.Text.Contains(text));
    }

    /// <summary>
    /// The newest action comes first, as number 0 in the second line. Of the data, null reads "no
    /// data", an empty text shows as nothing, and 400 letters are cut to 150 and marked with dots.
    /// </summary>
    [Fact]
    public void The_history_folds_what_happens_every_frame_and_forgets_what_is_old()
    {
        var history = new PreviousActionsMiddleware();
        for (int i = 0; i < 200; i++) Ask(history, new(ACTIONS.SIDE_MENU_SET_OPTION, i));
        for (int i = 0; i < 60; i++) Ask(history, new(ACTIONS.TIME_UPDATE, 0.02f));
        Ask(history, new(ACTIONS.TOAST_POST_MESSAGE, new string('x', 400)));
        Ask(history, new(ACTIONS.BOTTOM_MENU_PLAY));
        var ofButton = new OrvaneAction(ACTIONS.SIDE_MENU_SET_OPTION, "first");
        Ask(history, ofButton);
        // The same object is asked about twice with different data, and both values must appear.
        // The history therefore has to note the data at once; keeping the object alone would show
        // "second" twice.
        ofButton.Data = "second";
        Ask(history, ofButton);
        Ask(history, new(ACTIONS.TOAST_POST_MESSAGE, ""));

        string[] lines = history.ToString(1000).Split('\n');
        Assert.Equal("\t0:\t[TOAST_POST_MESSAGE (0): ]", lines[1]);
        Assert.Equal("\t1:\t[SIDE_MENU_SET_OPTION (0): second]", lines[2]);
        Assert.Equal("\t2:\t[SIDE_MENU_SET_OPTION (0): first]", lines[3]);
        Assert.Equal("\t3:\t[BOTTOM_MENU_PLAY (0): no data]", lines[4]);
        Assert.Equal($"\t4:\t[TOAST_POST_MESSAGE (0): {new string('x', 150)} ...]", lines[5]);
        Assert.Equal("\t5:\t[TIME_UPDATE (0): 0.02]", lines[6]);
        Assert.Equal("\t6:\t[SIDE_MENU_SET_OPTION (0): 199]", lines[7]);
        // With sixty time updates folded into one there were 200 + 1 + 1 + 1 + 2 + 1 = 206
        // entries. Although 1000 are asked for, 153 lines come back, so the oldest options are
        // gone.
        Assert.Equal(150 + 3, lines.Length);
    }

    /// <summary>
    /// Texts come in the order in which the store lists the names; Of_many_reports_the_newest_stay
    /// relies on the newest being last.
    /// </summary>
    List<string> Reports()
    {
        world.Frames.StepUntil(() => !world.Jobs.IsBusy);
        return [.. world.Outside.Data.List(ErrorReports.Folder).Select(name => world.Outside.Data.ReadText(name)!)];
    }

    sealed class Broken : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("Same words");
    }

    sealed class RecordingWeb : IWebClient
    {
        public List<WebRequest> Requests { get; } = [];

        /// <summary>
        /// The answer is complete at once, so a test need not wait for any network.
        /// </summary>
        public Task<WebAnswer> Send(WebRequest request, CancellationToken cancellation = default)
        {
            Requests.Add(request);
            return Task.FromResult(new WebAnswer(200, "OK", []));
        }
    }
}
