using Engine;
using Engine.Ui;
using Orvane.Service;
using Xunit;
using static Orvane.PlaybookUIState;

namespace Orvane.Tests;

/// <summary>An athlete of a team signs in and reads up on the next opponent.</summary>
public sealed class ScoutingTests : IDisposable
{
    const string Robin = "robin@falcons.example", Password = "quietharvest";

    readonly StandIn service = new();
    /// <summary>
    /// Holds what is stored between visits, which is why it is kept here and handed to each new
    /// Visit.
    /// </summary>
    readonly Device device = new();
    Visit visit;

    /// <summary>
    /// The account has to exist before anybody signs in, so it is added ahead of the first visit.
    /// </summary>
    public ScoutingTests()
    {
        service.Accounts.Add(Robin, Password, "falcons");
        visit = Start();
    }

    /// <summary>
    /// Looked up anew at each use, because a test may replace the visit and with it the state.
    /// </summary>
    PlaybookUIState Screen => visit.State.UIState.PlaybookUIState;

    /// <summary>
    /// The visit goes first, since it uses the service until its end.
    /// </summary>
    public void Dispose()
    {
        visit.Dispose();
        service.Dispose();
    }

    [Fact]
    public void The_next_opponents_figures_players_and_groups_are_there_and_go_with_the_user()
    {
        visit.LogIn(Robin, Password);
        OpenPanel("Team Info");
        Assert.Equal("Team Info", visit.Read("Bar"));
        Assert.Equal("Ostervale", visit.State.ConfigState.ActiveScoutingReport!.Opponent.Name);
        Assert.True(visit.Hand.Sees("StatsTable"));

        OpenPanel("Roster");
        visit.Press("PlayerCard");
        Assert.Equal(ROSTER_VIEW.PLAYER_DETAILS, Screen.RosterView);
        Assert.True(visit.Hand.Sees("Stat"));
        visit.Press("RosterButton");
        Assert.True(visit.Hand.Sees("PlayerCard"));

        visit.Hand.Click("ReportDropdown");
        visit.Hand.Click("Brindlemoor");
        visit.Settle();
        Assert.Equal("brindlemoor", visit.State.ConfigState.ActiveScoutingReport!.Id);
        // Loads a report with a single player over one that had more.
        OrvaneStore.Instance.Dispatch(ACTIONS.LOAD_AND_VIEW_SCOUTING_REPORT,
            """{"data":{"getScoutingReport":{"id":"r1","opponent":{"players":[{"fullName":"Ann Lee"}]}}}}""");
        // Cards left from the longer roster may still be there but must be inactive, so only
        // active ones are counted.
        Assert.Single(visit.Hand.Find("PlayerCard").Parent!.Children, card => card.IsActive);

        OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
        visit.Settle();
        Assert.Equal((false, PLAYBOOK_VIEW.PLAYLISTS, null), (Screen.HasScoutingReport, Screen.PlaybookView, visit.State.ConfigState.ActiveScoutingReport));
    }

    [Fact]
    public void A_quiz_asks_for_everybody_in_a_group_and_tells_how_it_went()
    {
        visit.LogIn(Robin, Password);
        OpenPanel("Groups");
        visit.Press("QuizToggle");
        visit.Press("StartQuizButton");
        var asked = new HashSet<string?>();
        // The number of slides is not fixed here. The loop runs until the last submission takes
        // the quiz out of its active view.
        for (int slide = 0; Screen.QuizView == QUIZ_VIEW.ACTIVE; slide++)
        {
            // Nothing is chosen on a new slide, so a choice from the slide before must not carry
            // over.
            Assert.False(visit.CanPress("SubmitButton"));
            var question = (SingleCategoryQuestion)visit.State.ConfigState.ActiveScoutingReportQuestion!;
            QuestionOption[] options = [.. Screen.QuestionSlides![slide].Cast<QuestionOption>()];
            // Add returns false for an id already in the set, so this fails as soon as somebody is
            // offered twice.
            Assert.All(options, option => Assert.True(asked.Add(option.Id)));
            // Picks a right option on all slides but the second, where it picks a wrong one, so
            // that both verdicts are seen.
            QuestionOption chosen = options.First(option => question.IsRight(option) == (slide != 1));
            visit.Hand.Click(chosen.Label!);
            // The first press grades the answer, and the second, further down, moves on to the
            // next slide or the results.
            visit.Press("SubmitButton");
            Assert.Equal(slide != 1, Screen.QuizAnswers![slide]!.IsRight);
            visit.Press("SubmitButton");
        }

        // Twelve different options were offered in all, so nobody in the group was left out.
        Assert.Equal((QUIZ_VIEW.RESULTS, 12), (Screen.QuizView, asked.Count));
        Assert.True(visit.Hand.Sees("QuizOutcome"));
        visit.Press("RetryButton");
        Assert.Equal((QUIZ_VIEW.ACTIVE, 0), (Screen.QuizView, Screen.QuestionSlideIndex));
        visit.Hand.Hit(Key.Escape);
        Assert.Equal((QUIZ_VIEW.VISIBLE, null), (Screen.QuizView, Screen.QuestionSlides));
    }

    [Fact]
    public void A_report_that_was_read_once_needs_no_connection()
    {
        visit.LogIn(Robin, Password);
        // The connection is cut before the second visit, so the report it shows can only come from
        // the device.
        service.Network.IsOnline = false;
        visit.Dispose();
        visit = Start();
        visit.Press("SavedPlaysButton");
        OpenPanel("Team Info");
        Assert.True(visit.Hand.Sees("StatsTable"));
        visit.Hand.Click("ReportDropdown");
        visit.Hand.Click("Brindlemoor");
        visit.Settle();
        // This report was never opened while there was a connection, so there is no copy and a
        // message takes its place.
        Assert.True(visit.Hand.Sees("This report is not here"));
    }

    [Fact]
    public void A_report_on_its_way_keeps_only_those_waiting_who_want_to_read_it()
    {
        (service.Mishaps.Now, service.Mishaps.Where, service.Mishaps.Delay) = (Mishap.Slow, "graphql", TimeSpan.FromSeconds(0.5));
        visit.Accept();
        visit.Type("Email", Robin);
        visit.Type("Password", Password);
        // Does not wait for the work to finish, because the test looks at the moment when the
        // report is still on its way.
        visit.Press("LogInButton", waits: false);
        Assert.True(visit.StepUntil(() => visit.IsOnField && Screen.HasScoutingReport));
        // The field is open and a report is known of, but nobody has asked to read it, so the slow
        // answer holds nobody up.
        Assert.False(visit.State.LoadingState.IsLoading);
        OrvaneStore.Instance.Dispatch(ACTIONS.SELECT_PLAY_MENU_PANEL_SELECT, PLAYBOOK_VIEW.TEAM_INFO);
        // Opening the panel turns the same pending request into something to wait for.
        Assert.True(visit.State.LoadingState.IsLoading);
        visit.Settle();
        Assert.NotNull(visit.State.ConfigState.ActiveScoutingReport);
    }

    [Fact]
    public void The_report_that_was_chosen_last_stays_while_another_is_renewed()
    {
        visit.LogIn(Robin, Password);
        // Both reports are fetched once, so that the second visit has copies of them on the
        // device.
        Choose("brindlemoor");
        visit.Settle();
        visit.Dispose();
        visit = Start();
        Choose("ostervale");
        visit.Settle();
        (service.Mishaps.Now, service.Mishaps.Where, service.Mishaps.Delay) = (Mishap.Slow, "graphql", TimeSpan.FromSeconds(0.5));
        Choose("brindlemoor");
        // The stored copy becomes active at once, while its slow renewal is still under way.
        Assert.True(visit.StepUntil(() => visit.State.ConfigState.ActiveScoutingReport?.Id == "brindlemoor"));
        // The other report is chosen before that renewal arrives. When it does, it must not bring
        // its own report back to the front.
        Choose("ostervale");
        visit.Settle();
        Assert.Equal("ostervale", visit.State.ConfigState.ActiveScoutingReport!.Id);

        static void Choose(string report) => OrvaneStore.Instance.Dispatch(ACTIONS.FETCH_SCOUTING_REPORT, report);
    }

    [Fact]
    public void An_estimate_counts_as_right_when_it_is_close()
    {
        visit.LogIn(Robin, Password);
        OpenPanel("Team Info");
        visit.Press("QuizToggle");
        // The margin is relative to the answer and holds on both sides. For an answer of 80, 87.2
        // and 72.8 are right and 88.8 is wrong. The values keep clear of the limit itself, where
        // rounding could decide.
        foreach ((float off, bool isRight) in new[] { (0.09f, true), (-0.09f, true), (0.11f, false) })
        {
            visit.Press("StartQuizButton");
            float answer = ((SliderQuestion)visit.State.ConfigState.ActiveScoutingReportQuestion!).Answer;
            Slider slider = visit.Hand.Find("Estimate").Get<Slider>()!;
            // The slider starts at 50, but that is no answer: Submit stays disabled until the
            // slider is moved.
            Assert.Equal((50, false), (slider.Value, visit.CanPress("SubmitButton")));
            slider.Value = answer * (1 + off);
            visit.Press("SubmitButton");
            Assert.Equal(isRight, Screen.QuizAnswers![0]!.IsRight);
            visit.Press("CloseQuizButton");
        }
    }

    [Fact]
    public void Nothing_is_right_when_the_answer_is_nothing() =>
        Assert.Equal([true, false], new[] { 0f, 0.5f }.Select(given => ScoutingQuiz.Grade(new SliderQuestion { ErrorMargin = 0.1f }, [], given).IsRight));

    [Fact]
    public void What_the_service_gets_wrong_is_said_and_can_be_tried_again()
    {
        visit.LogIn(Robin, Password);
        OpenPanel("Groups");
        visit.Press("QuizToggle");
        // All these bodies come with status 200, so the failure has to be noticed from the
        // content: an empty body, no data, an empty list of questions, an unknown kind, or a
        // question whose parts are missing or of the wrong type.
        foreach (string question in (string[])
        [
            "", "{}", """{"errors":[]}""", Question(""), Question("{}"), Question("""{"__typename":"SortQuestion","prompt":"Sort!"}"""),
            Question("""{"__typename":"SliderQuestion","answer":"many"}"""),
            Question("""{"__typename":"SingleCategoryQuestion","answer":[{"id":"1"}],"options":[{"id":"1"},{"id":"2"}]}"""),
            Question("""{"__typename":"SingleCategoryQuestion","options":[{"id":"1"},{"id":"2"}]}"""),
            Question("""{"__typename":"SingleCategoryQuestion","answer":[{"id":"1"}],"options":[null,{"id":"1"},{"id":"2"}]}"""),
        ])
        {
            // Answers in place of the service until it is set to null again, after which Retry
            // gets a real question.
            Mocks.HTTPRequestSend = (_, answer) => answer(200, question);
            visit.Press("StartQuizButton");
            Assert.True(Screen.ErrorBuildingQuestion && visit.Hand.Sees("errorMessage"), question);
            Mocks.HTTPRequestSend = null;
            visit.Press("RetryButton");
            Assert.True(Screen.QuestionSlides != null && !visit.Hand.Sees("errorMessage"), question);
            // Closes the quiz so that the next case can begin with the start button.
            visit.Press("CloseQuizButton");
        }

        // A sign-in can expire while the program is open.
        string token = Globals.GetAuthToken();
        Globals.ClearAuthToken();
        visit.Press("StartQuizButton");
        Assert.True(visit.Hand.Sees("errorMessage"));
        visit.Press("CloseQuizButton");
        Globals.SetAuthToken(token);

        service.Network.IsOnline = false;
        visit.Hand.Click("ReportDropdown");
        visit.Hand.Click("Brindlemoor");
        visit.Settle();
        Assert.True(visit.Hand.Sees("This report is not here"));
        Assert.False(visit.Hand.Sees("StatsTable"));
        service.Network.IsOnline = true;
        // Once the connection is back, a refresh fetches the report that was missing, with no need
        // to choose it again.
        visit.Press("RefreshReportsButton");
        Assert.True(visit.Hand.Sees("StatsTable"));

        // Wraps one question the way the service does. An empty text gives an empty list.
        static string Question(string question) => """{"data":{"getScoutingReport":{"questions":[""" + question + "]}}}";
    }

    [Fact]
    public void Nothing_is_asked_about_opponents_unless_the_program_was_started_for_it()
    {
        // Start has already switched scouting on, so it is switched off here, before signing in
        // could cause a request.
        World.Current.Get<StartOptions>().OffersScouting = false;
        visit.LogIn(Robin, Password);
        Assert.True(visit.IsOnField);
        // The requests themselves are checked, since a hidden panel alone would not show that
        // nothing was fetched.
        Assert.DoesNotContain(service.Network.Requests, request => request.Address.AbsolutePath.StartsWith("/graphql"));
        Assert.False(visit.Hand.Sees("PanelSwitcher"));
    }

    /// <summary>
    /// The option is set after the visit is created, because only then is the current world the new
    /// one, and before signing in, when reports are first asked for.
    /// </summary>
    Visit Start()
    {
        var started = new Visit(service, device);
        World.Current.Get<StartOptions>().OffersScouting = true;
        return started;
    }

    void OpenPanel(string name)
    {
        // The menu with which every visit begins lies over the playbook.
        if (!visit.Hand.Sees("PanelSwitcher")) visit.Press("ExitButton");
        visit.Hand.Click(name);
        visit.Settle();
    }
}
