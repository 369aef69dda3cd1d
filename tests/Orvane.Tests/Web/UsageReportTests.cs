/*
 * Runs the program in a Visit against a service that the test class owns, and reads what arrives
 * there. Actions go to OrvaneStore.Instance, and Watch plays one play to its end. Reports about an
 * athlete are then found in service.Reports under the account, counts of use in
 * service.Statistics. A visit has to settle after an action before its report is looked up, and
 * mishaps are set only after the sign-in, which needs the service too.
 */
using Engine;
using Orvane.Service;
using Xunit;

namespace Orvane.Tests;

/// <summary>What the coach learns about an athlete, and what the makers learn about the program.</summary>
public sealed class UsageReportTests : IDisposable
{
    const string Kim = "kim@reds.example", Password = "quietharvest";

    readonly StandIn service = new();
    readonly Account kim;

    public UsageReportTests()
    {
        kim = service.Accounts.Add(Kim, Password, "reds");
        // Play "a" has one question, "why", and a name with quotes and a backslash at its end,
        // which would break a report that took it over unescaped.
        service.Playbooks.Set("reds", Quizbook.Of(("a", [Quizbook.Option(Quizbook.Text("why", 5))])).Replace("Play a", """The \"Wall\" \\"""));
    }

    public void Dispose() => service.Dispose();

    [Fact]
    public void A_watched_play_a_run_and_each_quiz_are_reported_once()
    {
        using Visit visit = SignedIn();
        Watch(visit);
        string watched = Assert.Single(service.Reports.Of(kim));
        // The end time depends on the clock, so it is compared only as far as "20".
        Assert.StartsWith("mutation { createAppPlayViewedEvent(appPlayViewedEvent: { appPlayer: { id: \"\", label: \"FREE\" }, endTime: \"20", watched);
        // The name The "Wall" \ arrives without its quotes and with its backslash doubled.
        Assert.Contains("playData: { id: \"a\", name: \"The Wall \\\\\", updatedAt: \"1899-12-30T00:00:00Z\" }, playId: \"a\"", watched);
        Assert.Contains($"userId: \"{kim.Id}\"", watched);

        OrvaneStore.Instance.Dispatch(ACTIONS.PRACTICE_MODE_END, new PlayerTestReport(kim.Id) { DifficultyTier = 3, PerformanceMetric = 85 });
        visit.Settle();
        // Reports are kept in the order of their arrival: the play is at 0, the practice run at 1
        // and the quiz at 2.
        Assert.Contains("""data: { difficulty: 3, difficultyName: "Practice" }""", service.Reports.Of(kim)[1]);
        Assert.Contains("""option: { id: "", label: "Main" }""", service.Reports.Of(kim)[1]);

        OrvaneStore.Instance.Dispatch(ACTIONS.LEARN_PANEL_PLAY_QUIZ);
        visit.Settle();
        // Quitting in the middle of the quiz still sends its report: the unanswered question
        // counts as incorrect and the quiz as not completed.
        OrvaneStore.Instance.Dispatch(ACTIONS.APPLICATION_QUIT);
        visit.Settle();
        Assert.Contains("""questionData: [{ id: "why", isCorrect: false, prompt: "why?" }]""", service.Reports.Of(kim)[2]);
        Assert.Contains("createAppPlayQuizFinishedEvent(appPlayQuizFinishedEvent: { completed: false,", service.Reports.Of(kim)[2]);
    }

    [Fact]
    public void A_report_that_fails_is_lost_and_troubles_nobody()
    {
        using Visit visit = SignedIn();
        (service.Mishaps.Now, service.Mishaps.Where) = (Mishap.Vanishes, "graphql");
        // The mishap is limited to "graphql", so only the report is hit.
        Watch(visit);
        service.Mishaps.Now = Mishap.None;
        // The service works again by now, so a second attempt would show up in its reports.
        visit.Wait(5);
        Assert.Empty(service.Reports.Of(kim));
        Assert.Null(visit.State.UIState.AlertWarningState.AlertInfo);
        Assert.Contains(visit.Log, entry => entry.Text.StartsWith("AppPlayViewedEvent failed to send", StringComparison.Ordinal));
    }

    [Fact]
    public void The_demo_reports_nothing()
    {
        using var visit = new Visit(service, new Device());
        visit.Accept();
        visit.Press("DemoButton");
        Watch(visit, visit.State.ConfigState.Config.PlaysById.Keys[0]);
        // The demo has no account to look under, and an attempt that failed would be found only in
        // the log.
        Assert.DoesNotContain(visit.Log, entry => entry.Text.Contains("AppPlayViewedEvent"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_use_of_the_program_is_counted_only_where_the_user_permits_it(bool isPermitted)
    {
        using Visit visit = SignedIn();
        // The address belongs to the world of this visit, so it is set after the sign-in and
        // before the play is watched.
        World.Current.Get<Addresses>().Analytics = new Uri(service.Address, "statistics");
        OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.PERMISSIONS_REPORT_ANALYTICS, isPermitted));
        Watch(visit);
        if (!isPermitted)
        {
            Assert.Empty(service.Statistics.Lines);
            return;
        }

        // One watched play makes two lines: the first adds 1 to the user's total, the second
        // describes the event.
        Assert.Equal(2, service.Statistics.Lines.Count);
        Assert.Contains($$"""
            "user":"{{kim.Id}}","add":{"app-total-plays-viewed":1}
            """, service.Statistics.Lines[0]);
        Assert.Contains("\"name\":\"app-play-viewed\"", service.Statistics.Lines[1]);
        Assert.Contains("\"app-play-camera-view\":\"FREE\",\"app-player-models\":", service.Statistics.Lines[1]);
    }

    /// <summary>
    /// The caller owns the visit and has to dispose of it.
    /// </summary>
    Visit SignedIn()
    {
        var visit = new Visit(service, new Device());
        visit.LogIn(Kim, Password);
        return visit;
    }

    /// <summary>
    /// Selects a play, watches it to the end and lets the visit settle, so that the report is out
    /// when this returns. The default "a" is the play that the constructor adds.
    /// </summary>
    static void Watch(Visit visit, string play = "a")
    {
        OrvaneStore.Instance.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, play);
        OrvaneStore.Instance.Dispatch(ACTIONS.LEARN_PANEL_WATCH_PLAY);
        OrvaneStore.Instance.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        Assert.True(visit.StepUntil(() => visit.State.TimeState.PlayComplete));
        visit.Settle();
    }
}
