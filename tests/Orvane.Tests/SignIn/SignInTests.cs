/*
 * Plays whole visits to the program, from the agreements through signing in, registering and
 * logging out to a day offline, against a service and a device that stand in for the real ones.
 * Each Visit is one run of the program, and opening another with the same service and device is a
 * restart, so what carries over must lie in one of those two. Tests steer the answers through
 * Mishaps.Now, Network.IsOnline or Mocks.HTTPRequestSend, set before the step that sends a
 * request. AssertDiscreet then searches the device's files and the log for secrets.
 */
using System.Numerics;
using System.Text;
using Engine;
using Engine.Ui;
using Orvane.Service;
using Xunit;

namespace Orvane.Tests;

public sealed class SignInTests : IDisposable
{
    const string Kim = "kim@reds.example", Lou = "lou@blues.example", Password = "quietharvest";

    readonly StandIn service = new();
    readonly Device device = new();

    public SignInTests()
    {
        // The order counts: Kim becomes u1 and Lou u2, and the tests use these ids in file names
        // and in answers.
        service.Accounts.Add(Kim, Password, "reds", "Kim");
        service.Accounts.Add(Lou, Password, "blues", "Lou");
    }

    public void Dispose() => service.Dispose();

    [Fact]
    public void Whoever_signed_in_once_stays_so_until_they_log_out_and_leaves_nothing_to_the_next()
    {
        using (var first = new Visit(service, device))
        {
            Assert.Equal(LEGAL_PAGE.TERMS_OF_USE, first.State.LoginState.LegalPanel.ActiveLegalPage);
            first.LogIn(Kim, Password);
            Assert.True(first.IsOnField);
            Assert.Equal("Kim", first.State.ConfigState.CurrentUserData?.Attributes?.DisplayFirst);
            AssertDiscreet(first);
        }

        using (var second = new Visit(service, device))
        {
            Assert.True(second.IsOnField);
            OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
            second.Settle();
            Assert.Equal((false, LOGIN_PAGES.LOGIN), (second.IsOnField, second.Page));
            // Logging out keeps the address for the next sign-in but empties the password.
            Assert.Equal((Kim, ""), (second.Read("Email"), second.Read("Password")));
            Assert.Null(second.State.ConfigState.CurrentUserData);

            second.LogIn(Lou, Password);
            Assert.Equal("Lou", second.State.ConfigState.CurrentUserData?.Attributes?.DisplayFirst);
            AssertDiscreet(second);
        }

        // Each user has a folder of their own, so Kim's data is still there after the log-out and
        // after Lou's sign-in.
        Assert.Contains("Kim", device.Data.ReadText("u1/userdata"));
        Assert.Contains("Lou", device.Data.ReadText("u2/userdata"));
    }

    [Fact]
    public void A_space_that_nobody_sees_beside_the_address_keeps_nobody_out()
    {
        using var visit = new Visit(service, device);
        visit.LogIn($" {Kim} ", Password);
        Assert.True(visit.IsOnField);
    }

    [Fact]
    public void An_administrator_signs_in_for_somebody_else_and_nobody_else_can()
    {
        service.Accounts.Add("ann@makers.example", Password, firstName: "Ann", type: Accounts.Administrator);
        service.Accounts.Add("max@makers.example", Password, firstName: "Max");
        using var visit = new Visit(service, device);
        World.Current.Get<Addresses>().AdministratorsDomain = "makers.example";
        // The part after the question mark names the user to sign in for. Max shares the domain
        // but is no administrator and is refused, so the domain alone is not enough. Ann then gets
        // in and sees Lou's data.
        visit.LogIn("max@makers.example?u2", Password);
        Assert.False(visit.IsOnField);
        visit.LogIn("ann@makers.example?u2", Password);
        Assert.True(visit.IsOnField);
        Assert.Equal("Lou", visit.State.ConfigState.CurrentUserData?.Attributes?.DisplayFirst);
        AssertDiscreet(visit);
    }

    /// <summary>
    /// With no mishap the wrong password itself is refused. A portal's answer or none at all leads
    /// to the page for a missing connection, while the other failures stay on the form with a
    /// message.
    /// </summary>
    [Theory]
    [InlineData(Mishap.None, LOGIN_PAGES.LOGIN, "The e-mail address or the password is wrong.")]
    [InlineData(Mishap.Fails, LOGIN_PAGES.LOGIN, LoginMiddleware.INTERNAL_SERVER_ERROR_MESSAGE)]
    [InlineData(Mishap.Portal, LOGIN_PAGES.NO_INTERNET_NO_CONFIG,
        "The answer did not come from your team's service. Does this network want you to sign in to it first, in a browser?")]
    [InlineData(Mishap.Half, LOGIN_PAGES.LOGIN, LoginMiddleware.UNKNOWN_CREDENTIAL_ERROR_MESSAGE)]
    [InlineData(Mishap.Vanishes, LOGIN_PAGES.NO_INTERNET_NO_CONFIG, "")]
    public void A_login_that_fails_says_why_and_keeps_what_was_typed(Mishap mishap, LOGIN_PAGES page, string message)
    {
        using var visit = new Visit(service, device);
        service.Mishaps.Now = mishap;
        visit.LogIn(Kim, "a wrong one");
        Assert.Equal((page, message), (visit.Page, visit.Read("ErrorText")));

        service.Mishaps.Now = Mishap.None;
        // The pages for a missing connection cover the form, so one has to go back before reading
        // whether the typed text is still there.
        if (page != LOGIN_PAGES.LOGIN) visit.Press("TryAgainButton");
        Assert.Equal((Kim, "a wrong one"), (visit.Read("Email"), visit.Read("Password")));
        visit.LogIn(Kim, Password);
        Assert.True(visit.IsOnField);
    }

    [Fact]
    public void A_token_that_cannot_be_read_lets_nobody_in_to_an_empty_playbook()
    {
        using var visit = new Visit(service, device);
        // The answer reports success and names a user, but its token cannot be read, so the
        // sign-in must still fail with a message.
        Mocks.HTTPRequestSend = (_, answer) => answer(200, """{"authToken":"opaque","data":{"id":"u1"}}""");
        visit.LogIn(Kim, Password);
        Assert.Equal((LOGIN_PAGES.LOGIN, LoginMiddleware.NULL_AUTH_FROM_WEB), (visit.Page, visit.Read("ErrorText")));
    }

    [Fact]
    public void The_forms_are_filled_without_a_mouse()
    {
        using (var visit = new Visit(service, device))
        {
            visit.Accept();
            // Nothing is clicked first: once the agreements are accepted, the cursor has to be in
            // the address field already.
            visit.Hand.Type(Kim);
            visit.Hand.Hit(Key.Tab);
            visit.Hand.Type("a wrong one");
            Enter(visit);
            Assert.Equal("The e-mail address or the password is wrong.", visit.Read("ErrorText"));

            // The cursor needs a moment to return to the password field. What is typed next has to
            // replace the wrong password, or the last attempt would send several joined together.
            visit.Wait(0.2f);
            visit.Hand.Type("still wrong");
            Mocks.HTTPRequestSend = (_, answer) => answer(422, """{"password":["is wrong"]}""");
            Enter(visit);
            Mocks.HTTPRequestSend = null;
            Assert.Equal("is wrong", visit.Read("ErrorText"));

            visit.Wait(0.2f);
            visit.Hand.Type(Password); // in place of the wrong one
            Enter(visit);
            Assert.True(visit.IsOnField);
            OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
            visit.Settle();
            visit.Hand.Type(Password); // the address stands there already
            Enter(visit);
            Assert.True(visit.IsOnField);
        }

        static void Enter(Visit visit)
        {
            visit.Hand.Hit(Key.Enter);
            visit.Settle();
        }
    }

    [Fact]
    public void Who_waits_too_long_can_cancel_and_is_not_signed_in_behind_their_back()
    {
        using var visit = new Visit(service, device);
        visit.Accept();
        MockRequestCallback? answer = null;
        // Keeps the callback instead of calling it, so the request stays open until the test
        // chooses to answer.
        Mocks.HTTPRequestSend = (_, callback) => answer = callback;
        visit.Type("Email", Kim);
        visit.Type("Password", Password);
        visit.Press("LogInButton", waits: false);
        OrvaneStore.Instance.Dispatch(ACTIONS.LOGIN_SUBMIT_LOGIN); // an impatient user presses twice
        visit.Wait(3);
        visit.Press("CancelButton");
        Assert.Equal("Logging in was cancelled.", visit.Read("ErrorText"));

        // The answer comes after the cancelling and looks like a success. It must be dropped:
        // nobody is on the field, and no user data is set.
        answer!(200, """{"authToken":"a","data":{"id":"u1"}}""");
        visit.Settle();
        Assert.False(visit.IsOnField);
        Assert.Null(visit.State.ConfigState.CurrentUserData);
    }

    /// <summary>
    /// The page may send JSON with escaped quotes or the bare token. JSON brings the user's id, u1,
    /// while a bare token leaves only UserData.WebGlId.
    /// </summary>
    [Theory]
    [InlineData("""{\"authToken\":\"TOKEN\",\"data\":{\"id\":\"u1\"}}""", "u1")]
    [InlineData("TOKEN", UserData.WebGlId)]
    public void A_web_page_around_the_program_can_hand_over_its_sign_in(string text, string user)
    {
        using var visit = new Visit(service, device);
        visit.LogIn(Kim, Password);
        // Taken before logging out, as the token is gone afterwards. It has to be one the service
        // really issued, because an unreadable token is refused.
        string token = Globals.GetAuthToken();
        OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
        visit.Settle();

        OrvaneStore.Instance.Dispatch(ACTIONS.LOGIN_WEBGL_AUTH_TOKEN, text.Replace("TOKEN", token));
        visit.Settle();
        Assert.True(visit.IsOnField);
        Assert.Equal((user, token), (visit.State.ConfigState.CurrentUserData?.Id, Globals.GetAuthToken()));
        AssertDiscreet(visit);
    }

    [Fact]
    public void A_sign_in_that_expired_asks_for_a_new_one_and_says_so()
    {
        // A lifetime of minus one second makes a token that has expired when it is issued, so the
        // second visit finds it too old without any waiting.
        service.Accounts.Tokens.Lifetime = TimeSpan.FromSeconds(-1);
        using (var first = new Visit(service, device)) first.LogIn(Kim, Password);
        using var second = new Visit(service, device);
        Assert.Equal(LOGIN_PAGES.LOGIN, second.Page);
        Assert.StartsWith("You were signed out", second.Read("ErrorText"));
        Assert.Equal(Kim, second.Read("Email"));
    }

    [Fact]
    public void Without_a_mouse_one_reads_the_agreements_to_their_end_accepts_them_and_signs_in()
    {
        using var visit = new Visit(service, device);
        for (int page = 0; page < 3; page++)
        {
            ScrollView text = visit.Hand.Find("AgreementView").GetBelow<ScrollView>()!;
            // The position runs from 1 at the top to 0 at the end, so each agreement must open at
            // its beginning.
            Assert.Equal(1, text.Position.Y);
            // Twenty presses of each key are enough to reach the end, and the second of waiting
            // lets the scrolling finish before the position is read.
            for (int i = 0; i < 40; i++) visit.Hand.Hit(i % 2 == 0 ? Key.PageDown : Key.Down);
            visit.Wait(1);
            Assert.Equal(0, text.Position.Y);
            visit.Hand.Hit(Key.Tab);
            visit.Hand.Hit(Key.Enter);
            visit.Settle();
        }

        visit.Hand.Type(Kim);
        visit.Hand.Hit(Key.Tab);
        visit.Hand.Type(Password);
        visit.Hand.Hit(Key.Enter);
        visit.Settle();
        Assert.True(visit.IsOnField);
    }

    [Fact]
    public void Without_a_key_store_saved_plays_stay_open_to_whoever_has_not_logged_out()
    {
        using (var first = new Visit(service, device)) first.LogIn(Kim, Password);
        Assert.True(OpensSavedPlays());

        string kept = device.Data.ReadText("preferences.json")!;
        // The preferences tie the right to open the plays to one user. Putting u2 in place of u1
        // must make it worthless, even though the rest of the file is unchanged.
        device.Data.WriteText("preferences.json", kept.Replace(" u1", " u2"));
        Assert.False(OpensSavedPlays());

        // The untouched text goes back first, so that the refusal after this comes from the
        // log-out and not from the altered file.
        device.Data.WriteText("preferences.json", kept);
        using (var again = new Visit(service, device)) OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
        Assert.False(OpensSavedPlays());

        // Starts a visit offline with the same files but a new key store that remembers nothing,
        // so only what the files hold can open the plays. The connection is restored before
        // returning, because later visits in the test need it.
        bool OpensSavedPlays()
        {
            service.Network.IsOnline = false;
            using var visit = new Visit(service, device with { Secrets = new MemorySecrets() });
            visit.Press("SavedPlaysButton");
            service.Network.IsOnline = true;
            return visit.IsOnField;
        }
    }

    [Fact]
    public void Without_a_connection_the_demo_is_open_and_saved_plays_to_whoever_has_some()
    {
        using (var first = new Visit(service, device)) first.LogIn(Kim, Password);
        service.Network.IsOnline = false;
        using (var second = new Visit(service, device))
        {
            Assert.Equal((LOGIN_PAGES.NO_INTERNET_CACHED_CONFIG, CONNECTION_TYPES.NO_INTERNET),
                (second.Page, second.State.LoginState.LoginPanel.ConnectionStatus));
            // Takes the files away one at a time: without the overview there is nothing to load,
            // with damaged user data another message appears, and an empty playbook with a bare id
            // is enough to get in.
            device.Data.Delete("u1/overview");
            second.Press("SavedPlaysButton");
            Assert.StartsWith("Unable to load local playlists.", second.Read("ErrorText"));

            device.Data.WriteText("u1/overview", """{"playlists":[],"plays":[]}""");
            device.Data.WriteText("u1/userdata", "{ damaged");
            second.Press("SavedPlaysButton");
            Assert.Equal("Something went wrong, try again", second.Read("ErrorText"));

            device.Data.WriteText("u1/userdata", """{"id":"u1"}""");
            second.Press("SavedPlaysButton");
            Assert.True(second.IsOnField);
        }

        service.Network.IsOnline = true;
        // The network is back but the service does not answer. This must be told apart from having
        // no connection, and trying again must say that nothing has changed.
        service.Mishaps.Now = Mishap.Vanishes;
        using var third = new Visit(service, device);
        Assert.Equal(CONNECTION_TYPES.ORVANE_DOWN, third.State.LoginState.LoginPanel.ConnectionStatus);
        third.Press("TryAgainButton");
        Assert.Equal((CONNECTION_TYPES.ORVANE_DOWN, "There is still no answer."),
            (third.State.LoginState.LoginPanel.ConnectionStatus, third.Read("ErrorText")));
        third.Press("DemoButton");
        Assert.NotEmpty(third.State.ConfigState.Config.PlaysById);
        // The first press leads to the choice of plays and the second leaves it. Only then is the
        // label pressed that leads back.
        third.Press("ExitButton");
        Assert.Equal(ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE, third.State.ActiveModeState.ActiveMode);
        third.Press("ExitButton");
        third.Press("DemoModeLabel"); // leads back to the sign-in
        Assert.False(third.IsOnField);
    }

    [Fact]
    public void After_a_log_out_the_camera_begins_where_it_was_chosen_to_as_after_a_start()
    {
        (FRAMING, Vector3, int) again;
        using (var visit = new Visit(service, device))
        {
            visit.LogIn(Kim, Password);
            OrvaneStore.Instance.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, 4);
            OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
            visit.Settle();
            // Read while the visit is still open and after the log-out has settled, to be compared
            // with the state of a fresh start.
            again = Begin(visit.State);
        }

        using var start = new Visit(service, device);
        Assert.Equal(Begin(start.State), again);
        // Without this check the two could agree merely because both had fallen back to a default.
        Assert.Equal(4, again.Item3);

        static (FRAMING, Vector3, int) Begin(OrvaneState state) => (state.CameraState.FreeFraming, state.CameraState.PositionOf(CAMERA_VIEWS.FREE),
            state.CameraPresetsState.CameraPresetDataByView[CAMERA_VIEWS.FREE].CurrentPresetIndex);
    }

    [Theory]
    [InlineData("CameraModeButton")]
    [InlineData("CameraModeButton", "3rd Person", "PlayerSelectExpandButton")]
    [InlineData("ExpandDrawerButton", "RecordScreenButton")]
    [InlineData("SelectPlaybookButton", "PlaylistQuizButton")]
    public void What_somebody_opened_in_the_demo_does_not_wait_for_who_signs_in_from_there(params string[] presses)
    {
        using var visit = new Visit(service, device);
        visit.LogIn(Kim, Password);
        visit.Press("ExitButton"); // the welcome, which comes once
        visit.Press("ExitButton");
        // Taken with the welcome out of the way. It is the picture that the last sign-in has to
        // match.
        string[] usual = Shown();
        visit.Press("SettingsButton");
        visit.Press("LogOutButton");

        visit.Press("DemoButton");
        foreach (string press in (string[])["PlayButton", "Watch Play", .. presses])
        {
            visit.Hand.Click(press);
            visit.Settle();
        }

        visit.Press("DemoModeLabel");
        visit.LogIn(Kim, Password);
        // One key is enough here, where the first sign-in needed two presses, because the welcome
        // does not come again.
        visit.Hand.Hit(Key.Escape);
        visit.Settle();
        Assert.Equal(usual, Shown());

        // Collects the names of active objects that have a control, without repeats and in sorted
        // order, so neither the order in the scene nor the number of equal rows affects the
        // comparison.
        static string[] Shown() =>
            [.. World.Current.Scenes.Objects(alsoInactive: false).Where(each => each.Get<Control>() != null).Select(each => each.Name).Distinct().Order()];
    }

    [Theory]
    [InlineData("DemoButton", false)]
    [InlineData("DemoButton", true)]
    [InlineData("TryAgainButton", false)]
    [InlineData("TryAgainButton", true)]
    [InlineData("SavedPlaysButton", false)]
    public void Whatever_somebody_presses_on_a_day_offline_their_own_plays_stay_within_reach(string button, bool isInHotel)
    {
        // The team needs a playbook with plays in it, because AssertOwnPlays expects more than
        // none.
        service.Playbooks.Set("reds", DiskFiles.Shipped.ReadText("playbooks/ultimate.json")!);
        using (var first = new Visit(service, device)) first.LogIn(Kim, Password);
        // The names of Kim's files before anything goes wrong. The list at the end must be the
        // same, so no press may add or remove one.
        string[] own = [.. device.Data.List("u1")];
        service.Network.IsOnline = false;
        // The visit starts offline. In the hotel case the network then returns, but a portal
        // answers in place of the service, and that answer must not replace Kim's own files.
        using (var visit = new Visit(service, device))
        {
            (service.Network.IsOnline, service.Mishaps.Now) = (isInHotel, Mishap.Portal);
            visit.Press(button);
            if (button == "DemoButton")
            {
                OrvaneStore.Instance.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
                visit.Press("ExitButton");
                visit.Press("ExitButton");
                visit.Press("DemoModeLabel");
            }

            // Some presses may already have led to the field, and the button for saved plays is
            // needed only if they did not.
            if (!visit.IsOnField) visit.Press("SavedPlaysButton");
            AssertOwnPlays(visit);
        }

        using (var next = new Visit(service, device))
        {
            if (!next.IsOnField) next.Press("DemoButton"); // and the program is closed there
        }

        service.Network.IsOnline = false;
        using var last = new Visit(service, device);
        last.Press("SavedPlaysButton");
        AssertOwnPlays(last);
        Assert.Equal(own, device.Data.List("u1"));

        // The right user alone is not enough: there must be plays, and the status must say
        // authenticated, which sets Kim's own playbook apart from the demo.
        void AssertOwnPlays(Visit visit) => Assert.Equal(("u1", true, CONFIG_STATUS.AUTHENTICATED),
            (visit.State.ConfigState.CurrentUserData?.Id, visit.State.ConfigState.Config.PlaysById.Count > 0, visit.State.ConfigState.ConfigStatus));
    }

    [Theory]
    [InlineData("reds")]
    [InlineData("")]
    public void A_new_player_registers_page_by_page_and_learns_what_is_wrong_with_which_field(string team)
    {
        using var visit = new Visit(service, device);
        visit.Accept();
        visit.Press("SignUpButton");
        // The way on stays closed until a role is chosen, and on the next page until the question
        // about a team is answered.
        Assert.False(visit.CanPress("Next"));
        // Without a button for sessions nobody is promised one.
        Assert.DoesNotContain(visit.Hand.Find("CoachOption").GetAllBelow<Label>(), label => label.Text.Contains("session", StringComparison.Ordinal));
        visit.Press("PlayerOption");
        visit.Press("Next");
        Assert.False(visit.CanPress("Next"));
        visit.Press("Yes");
        // A wrong code is not noticed on this page. It comes to light only at the end, when the
        // service is asked.
        visit.Type("Team Invite Code", "rads");
        visit.Press("Next");
        foreach ((string field, string text) in ((string, string)[])[("Email", "robin"), ("First Name", "Robin"), ("Last Name", "Ray"), ("Password", "short")])
            visit.Type(field, text);
        Assert.False(visit.CanPress("Confirm"));
        visit.Type("Confirm Password", "shirt");

        // Each call names the error that the form shows now and types the correction for it, which
        // uncovers the next one. "shirt" does not match "short", then "robin" is no address, then
        // Kim's address is taken, and then "short" is too short.
        Refuse("must match", APIRequest.FIELD.REG_PASS_CONFIRM, "short");
        Refuse("invalid format", APIRequest.FIELD.REG_EMAIL, Kim);
        Refuse("already been taken", APIRequest.FIELD.REG_EMAIL, " robin@reds.example ");
        Refuse("at least 8 char", APIRequest.FIELD.REG_PASS, Password);
        // The password was replaced just before, so its confirmation has to follow, or the
        // mismatch would hide the error about the team.
        visit.Type("Confirm Password", Password);
        Refuse("No team has this invitation code", APIRequest.FIELD.NONE, "");
        // The code belongs to an earlier page. What was typed on the later one must survive going
        // back, since only the code is changed before confirming again.
        visit.Press("Previous");
        if (team.Length > 0) visit.Type("Team Invite Code", $" {team} ");
        else visit.Press("No");
        visit.Press("Next");
        Assert.Equal("", visit.Read("ErrorText"));
        visit.Press("Confirm");
        Assert.True(visit.IsOnField);
        Assert.Equal(team, service.Accounts.Find("robin@reds.example")?.Team);
        string sent = Encoding.UTF8.GetString(service.Network.Requests.Last(request => request.Address.AbsolutePath.EndsWith("register", StringComparison.Ordinal)).Body!);
        // Spaces may arrive as they are, as a plus or as %20. The pattern finds one next to the
        // start or the end of a value, so "email=+robin" would fail while a space inside a value
        // is allowed.
        Assert.DoesNotMatch("(^|[\\n=])([ +]|%20)|([ +]|%20)($|[\\r&])", sent); // no spaces around anything
        AssertDiscreet(visit);

        // Types the correction without clicking a field, so it also proves that the cursor moved
        // to the one at fault. Select-all makes the text replace the old entry.
        void Refuse(string message, APIRequest.FIELD field, string text)
        {
            visit.Press("Confirm");
            Assert.Equal(field, visit.State.LoginState.RegisterPanel.ErrorField);
            Assert.Contains(message, visit.Read("ErrorText"));
            visit.Wait(0.2f); // the cursor goes where something is wrong
            visit.Hand.Hit(Key.A, KeyModifiers.Control);
            visit.Hand.Type(text);
        }
    }

    /// <summary>
    /// The second window is wider but lower than the first, so its button may shrink further, to
    /// just above 30 and not 38.
    /// </summary>
    [Theory]
    [InlineData(683, 730, 38)]
    [InlineData(700, 680, 30)]
    public void One_can_register_in_half_a_screen(int width, int height, float least)
    {
        using var visit = new Visit(service, device);
        World.Current.Screen.Resize(new Vector2(width, height), 1);
        visit.Accept();
        visit.Press("SignUpButton");
        Rect button = Area(visit.Hand.Find("Next")), panel = Area(visit.Hand.Find("Role Select Page").Parent!.Parent!);
        // Testing both corners proves that the button lies wholly inside the panel, and the
        // message gives both areas when it does not.
        Assert.True(button.Height > least && panel.Contains(button.Min) && panel.Contains(button.Max), $"The button is at {button}, the panel at {panel}.");

        static Rect Area(SceneObject each) => each.Get<UiRect>()!.PixelArea;
    }

    /// <summary>
    /// The secrets come back under other names, nested, in a list, in JSON within a string, in an
    /// encoded form or in the middle of an error message, so removing a few known fields would not
    /// be enough.
    /// </summary>
    [Theory]
    [InlineData(200, """{"authToken":"opaque 77","data":null,"you":"quietharvest"}""")]
    [InlineData(200, """{"access_token":{"is":{"for":"you"},"value":"opaque 77"},"data":null}""")]
    [InlineData(200, """{"tokens":["opaque 77"],"body":"password=quietharvest&inviteCode=reds+77","data":null}""")]
    [InlineData(200, """{"page":"{\"jwt\":\"opaque 77\"}","data":null,"said":"reds 77"}""")]
    [InlineData(422, """{"password":["quietharvest is too weak, and so is reds 77"]}""")]
    [InlineData(422, """{"email":["ann@quietharvest.example is taken"]}""")]
    public void Whatever_the_service_repeats_no_secret_gets_into_a_log_or_a_report(int status, string answer)
    {
        using var visit = new Visit(service, device);
        Mocks.HTTPRequestSend = (_, tell) => tell(status, answer);
        OrvaneStore store = OrvaneStore.Instance;
        foreach ((ACTIONS entered, string text) in ((ACTIONS, string)[])
            [
                (ACTIONS.REGISTER_PANEL_EMAIL_ENTERED, Kim), (ACTIONS.REGISTER_PANEL_FIRST_NAME_ENTERED, "Kim"), (ACTIONS.REGISTER_PANEL_LAST_NAME_ENTERED, "Kay"),
                (ACTIONS.REGISTER_PANEL_PASSWORD_ENTERED, Password), (ACTIONS.REGISTER_PANEL_PASSWORD_CONFIRM_ENTERED, Password),
                (ACTIONS.REGISTER_PANEL_TEAM_INVITE_CODE_ENTERED, "reds 77"),
            ])
            store.Dispatch(entered, text);
        store.Dispatch(ACTIONS.REGISTER_PANEL_REGISTER_SUBMIT);
        visit.Settle();
        store.Dispatch(ACTIONS.GAME_REFRESH_STORE); // the form is empty, and the actions are remembered
        // An error makes sure that a report is written, and it comes after the actions so that
        // they can be part of it.
        Logger.Error("Something else went wrong.");
        visit.Settle(); // reports are written beside the frames
        string[] texts = [.. device.Data.List(ErrorReports.Folder).Select(name => device.Data.ReadText(name)!), .. visit.Log.Select(entry => entry.Text)];
        // Guards the next check, which would prove nothing about reports if none had been written.
        Assert.NotEmpty(device.Data.List(ErrorReports.Folder));
        Assert.All(["opaque 77", Password, "reds 77", "ann@"], secret => Assert.DoesNotContain(texts, text => text.Contains(secret)));
    }

    /// <summary>Neither a password nor a token stands anywhere but in the key store.</summary>
    void AssertDiscreet(Visit visit)
    {
        string[] texts = [.. device.Data.List("").Select(name => device.Data.ReadText(name)!), .. visit.Log.Select(entry => entry.Text)];
        // The token is fetched at this moment, so call this while somebody is signed in and the
        // visit is still open.
        Assert.All([Password, Globals.GetAuthToken()], secret => Assert.DoesNotContain(texts, text => text.Contains(secret)));
        // The log must also be free of errors, so this suits visits where nothing was meant to
        // fail that badly.
        Assert.DoesNotContain(visit.Log, entry => entry.Kind >= LogKind.Error);
    }
}
