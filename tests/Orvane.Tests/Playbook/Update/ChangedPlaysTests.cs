using System.Numerics;
using Engine;
using Engine.Testing;
using Engine.Ui;
using Orvane.Service;
using STAGE = Orvane.QuestionsUIState.QUESTION_STAGE;

namespace Orvane.Tests;

/// <summary>A coach changes a play while an athlete uses it, and a refresh brings the change in the middle.</summary>
public sealed class ChangedPlaysTests : IDisposable
{
    const string Kim = "kim@reds.example", Password = "quietharvest";

    /// <summary>Ids of the play that changes, and of the one before it in the list, which never does.</summary>
    const string Changing = "sweep", Steady = "anchor";

    /// <summary>
    /// Changes made through Edited raise the version; the others keep it, so the play itself counts
    /// as the same. The shortened play also asks earlier, because 0.7 would lie behind its new end
    /// at 0.5.
    /// </summary>
    static readonly (string What, Func<Team, Team> Make)[] Changes =
    [
        ("shortened", team => team.Edited with { Length = 0.5f, AsksAt = 0.2f }),
        ("without the open option", team => team.Edited with { Options = 2 }),
        ("with one more option", team => team.Edited with { Options = 4 }),
        ("without its questions", team => team.Edited with { AsksAt = null }),
        ("renamed", team => team with { Name = "Whirl" }),
        ("renamed and edited", team => team.Edited with { Name = "Whirl" }),
        ("without its playlist", team => team with { HasList = false }),
        ("removed", team => team with { HasPlay = false }),
        ("removed with all others", team => team with { IsEmpty = true }),
    ];

    readonly StandIn service = new();
    readonly Visit visit;

    /// <summary>
    /// The service needs the account and the playbook before the login. Anchor is watched here
    /// once, so that later checks can show that its progress outlives the refreshes. xUnit builds a
    /// new instance for each test case, so each Use starts from this state.
    /// </summary>
    public ChangedPlaysTests()
    {
        service.Accounts.Add(Kim, Password, "reds");
        service.Playbooks.Set("reds", new Team().ToString());
        visit = new Visit(service, new Device());
        visit.LogIn(Kim, Password);
        Hand.Click("Let’s play");
        visit.Settle();
        Watch("Anchor");
    }

    /// <summary>
    /// Reading has no case in Begin or GoOn: the play is merely chosen in the menu when the refresh
    /// comes.
    /// </summary>
    public enum Use
    {
        Reading, ChoosingOptions, Watching, WatchingPlaylist, WatchingTheOneBefore, Drawing, SettingUp, Practising, SeeingGrade,
        Answering, AnsweringPlaylist, SeeingResults, LeavingQuiz,
    }

    public static TheoryData<Use> Uses => new(Enum.GetValues<Use>());

    static OrvaneStore Store => OrvaneStore.Instance;
    static OrvaneState State => Store.appState;
    static QuestionsUIState Quiz => State.UIState.QuestionsUIState;
    static PlayData? Open => State.ActivePlayState.ActivePlay;
    static Vector2 OnField => World.Current.Screen.Size / 2;
    Hand Hand => visit.Hand;

    /// <summary>
    /// The visit goes first, since it talks to the service.
    /// </summary>
    public void Dispose()
    {
        visit.Dispose();
        service.Dispose();
    }

    [Theory]
    [MemberData(nameof(Uses))]
    public void Whoever_uses_a_play_that_changes_gets_on_and_then_has_the_new_one(Use use)
    {
        var team = new Team();
        // Going up by two keeps versions apart: the team is 3 and its change 4, then 5 and 6. With
        // one step, the next team would share number 3 with the change before it and differ in
        // content. The refresh also brings back whatever the last change removed.
        foreach ((string what, Func<Team, Team> make) in Changes)
        {
            // Each time a version that the program has not seen.
            team = team.Edited.Edited;
            Refresh(team);
            Choose("Sweep");
            Hand.Click("Th"); // the third option
            try
            {
                UseWhileItChanges(use, team, make(team));
            }
            catch (Exception exception)
            {
                // One test case covers all changes, so the message has to say which of them
                // failed.
                throw new InvalidOperationException($"{use} a play that is {what}: {exception.Message}", exception);
            }
        }
    }

    [Fact]
    public void What_was_reached_with_the_old_version_stays_behind_when_its_record_is_read_late()
    {
        Watch("Sweep");
        OpenPlaybook();
        Store.Dispatch(ACTIONS.CONFIG_LOADED); // begins to read all records
        Team changed = new Team().Edited with { Options = 2 };
        // Comes before the frames in which the reading can finish, so the old record, with its
        // first option watched, arrives when the two-option version is already in place.
        Store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, ConfigDeserializer.LoadConfig(changed.ToString()).PlaysById[Changing]);
        visit.Settle();
        Assert.Equal([false, false], State.ConfigState.PlayProgressionsById[Changing].Watched);
        Assert.DoesNotContain(visit.Log, entry => entry.Kind >= LogKind.Error);
    }

    void UseWhileItChanges(Use use, Team team, Team changed)
    {
        Begin(use);
        Refresh(changed);
        GoOn(use);
        HasNoOldVersion();
        OpenPlaybook();
        HasNoOldVersion();
        // A grade belongs to the version that was practised: whoever tries again after the refresh has the new one.
        if (changed.HasSweep && use is Use.SettingUp or Use.Practising or Use.SeeingGrade)
        {
            bool hasGrade = State.ConfigState.PlayProgressionsById[Changing].PracticeScore.Any(score => score != null);
            // Example: the team is 3 and the shortened play 4. Someone setting up goes on with 3,
            // so 4 has no grade, while Retry after a seen grade practises 4 and earns one. A mere
            // rename stays at 3 and keeps its grade.
            Assert.Equal(changed.Version == team.Version || use == Use.SeeingGrade, hasGrade);
        }

        if (!changed.IsEmpty)
        {
            Watch(changed.HasSweep ? changed.Name : "Anchor");
            Assert.True(State.ConfigState.PlayProgressionsById[Steady].Watched[0]);
        }

        Assert.DoesNotContain(visit.Log, entry => entry.Kind >= LogKind.Error);
    }

    /// <summary>Up to the middle of it.</summary>
    void Begin(Use use)
    {
        // Each case stops where a refresh is awkward and leaves the rest to GoOn.
        switch (use)
        {
            case Use.ChoosingOptions:
                Hand.Click("PlayQuiz");
                break;
            case Use.Watching:
                Hand.Click("WatchPlay");
                Hand.Click("PlayPauseButtonContainer");
                break;
            case Use.Drawing:
                Hand.Click("WatchPlay");
                Store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
                visit.Settle();
                // The button stays down, so the refresh arrives in the middle of a stroke; GoOn
                // releases it.
                Hand.Press(OnField);
                Hand.Move(OnField + new Vector2(50));
                Assert.Single(State.DrawingsState.Drawings);
                break;
            case Use.WatchingPlaylist or Use.WatchingTheOneBefore:
                Store.Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_WATCH);
                Hand.Click("PlayPauseButtonContainer");
                // Only WatchingPlaylist waits for the changing play. The other use is refreshed
                // while that play is still ahead in the list.
                if (use == Use.WatchingPlaylist) Assert.True(visit.StepUntil(() => Open?.Id == Changing));
                break;
            case Use.SettingUp or Use.Practising or Use.SeeingGrade:
                Hand.Click(Find.ComponentsInAllScenes<LearnSubPanelController>().Single().practice.Object);
                visit.Settle();
                // Stays before GO, where practice is set up but not running.
                if (use == Use.SettingUp) break;
                Hand.Click("GO");
                if (use == Use.SeeingGrade) Fail();
                break;
            case Use.Answering or Use.SeeingResults or Use.LeavingQuiz:
                Hand.Click("PlayQuiz");
                Hand.Click("Start Quiz");
                AwaitQuestion();
                if (use == Use.SeeingResults) AnswerAll();
                break;
            case Use.AnsweringPlaylist:
                Hand.Click("Quiz this Playlist");
                AwaitQuestion();
                break;
        }
    }

    void GoOn(Use use)
    {
        while (State.UIState.AlertWarningState.Visible()) Hand.Click("Continue");
        switch (use)
        {
            case Use.ChoosingOptions:
                // The refresh may have closed the option chooser already, and Escape is meant only
                // for an open one.
                if (Hand.Sees("Start Quiz")) Hand.Hit(Key.Escape);
                break;
            // If the play was removed and closed, there is nothing left whose end could be
            // awaited.
            case Use.Watching or Use.WatchingPlaylist or Use.WatchingTheOneBefore when Open != null:
                // In a playlist, the end of one play is not enough; playlist watching must be over
                // too, with the last listed play open.
                Assert.True(visit.StepUntil(() => State.TimeState.PlayComplete && !State.ActivePlayState.WatchPlaylist), "never ends");
                if (use != Use.Watching) Assert.Equal(State.ActivePlayState.PlaylistWatchList![^1], Open!.Id);
                break;
            case Use.Drawing:
                // The stroke goes with its play: none is left if the play was closed, otherwise
                // the one begun is kept. The release below must be harmless in both cases.
                Assert.Equal(Open == null ? 0 : 1, State.DrawingsState.Drawings.Count);
                Hand.Move(OnField);
                Hand.Release(OnField);
                Store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, false);
                break;
            case Use.SettingUp or Use.Practising or Use.SeeingGrade:
                if (use == Use.SeeingGrade) Hand.Click("Retry");
                visit.Settle();
                // A try already running when the refresh came shows no GO and goes straight on to
                // its failure.
                if (Hand.Sees("GO")) Hand.Click("GO");
                Fail();
                Hand.Hit(Key.Escape);
                break;
            case Use.Answering or Use.AnsweringPlaylist or Use.SeeingResults:
                // Results already on view need no answers. All three uses then retry, which runs a
                // whole quiz after the change.
                if (use != Use.SeeingResults) AnswerAll();
                Hand.Click("Retry");
                AnswerAll();
                Hand.Hit(Key.Escape);
                break;
            case Use.LeavingQuiz:
                Hand.Click("SelectPlaybookButton");
                Hand.Click("End Quiz");
                Hand.Wait(0.5f);
                Hand.Hit(Key.Escape);
                break;
        }

        // Leaving an activity can raise another warning, so they are cleared again before the
        // checks.
        visit.Settle();
        while (State.UIState.AlertWarningState.Visible()) Hand.Click("Continue");
    }

    /// <summary>
    /// Publishes the playbook, asks the program to fetch it and waits until it settles. A warning
    /// about the change may then be showing, which GoOn confirms.
    /// </summary>
    void Refresh(Team team)
    {
        service.Playbooks.Set("reds", team.ToString());
        Store.Dispatch(ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG);
        visit.Settle();
    }

    void OpenPlaybook()
    {
        if (State.ActiveModeState.ActiveMode != ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE) Hand.Click("SelectPlaybookButton");
        visit.Settle();
    }

    void Choose(string play)
    {
        OpenPlaybook();
        Hand.Find("SelectPlaylistDropdown").Get<Dropdown>()!.Value = 0;
        visit.Wait(0.5f); // Two quick clicks would open it.
        // Finds the card by its visible text. Single fails if no card or more than one has that
        // name.
        Hand.Click(Find.ComponentsInAllScenes<PlaySelectSubController>().Single(card => card.nameText.Text == play).Object);
        visit.Settle();
    }

    /// <summary>
    /// Plays the chosen play to its end and checks that its open option is recorded as watched.
    /// </summary>
    void Watch(string play)
    {
        Choose(play);
        Hand.Click("WatchPlay");
        Hand.Click("PlayPauseButtonContainer");
        Assert.True(visit.StepUntil(() => State.TimeState.PlayComplete));
        visit.Settle();
        Assert.True(State.ConfigState.PlayProgressionsById[Open!.Id].Watched[Open.PlayOption]);
    }

    void HasNoOldVersion()
    {
        // With nothing open, the lookup gets a null id and must give null too.
        Assert.True(Open == State.ConfigState.Config.GetPlayWithId(Open?.Id), "The old version is still open.");
        // A rename alone changes only the playlist entry, so the title is compared as well.
        if (Hand.Sees("PlayText")) Assert.Equal(Open?.Name, Hand.Find("PlayText").Get<Label>()!.Text);
    }

    /// <summary>
    /// Starts the try with a short key press, then dispatches the failure instead of playing it
    /// out. Returns once the grade is visible, so it needs practice past GO.
    /// </summary>
    void Fail()
    {
        Hand.Hold(Key.W, 0.2f);
        Assert.Equal(PRACTICE_MODE_SUB_STATE.PLAYING, State.PracticeModeState.PracticeModeSubState);
        Store.Dispatch(ACTIONS.GAME_PRACTICE_FAILED, PRACTICE_FAIL_TYPES.PASS_MISSED);
        Assert.True(visit.StepUntil(() => Hand.Sees("GradeResults")));
        visit.Settle();
    }

    /// <summary>
    /// RESULTS also ends the wait, because a play without questions goes there without a prompt.
    /// </summary>
    void AwaitQuestion()
    {
        if (Hand.Sees("StartHint")) Hand.Click("PlayPauseButtonContainer");
        Assert.True(visit.StepUntil(() => Quiz.Stage is STAGE.SHOW_PROMPT or STAGE.RESULTS), "The quiz has no end.");
    }

    void AnswerAll()
    {
        for (AwaitQuestion(); Quiz.Stage != STAGE.RESULTS; AwaitQuestion())
        {
            // Question texts carry option and version, such as "First 4", so a question left from
            // an older version is not among those of the open play.
            Assert.Contains(Open!.PlayTiming.QuestionsTimings, each => each.Question == Quiz.CurrentQuestion!.Question);
            Hand.Click("Choice 0");
            Hand.Click("Submit");
            Hand.Click("Continue");
        }

        visit.Settle();
    }

    /// <summary>A team's playbook: a play that never changes, and one that does.</summary>
    sealed record Team
    {
        public int Version { get; init; } = 1;
        public string Name { get; init; } = "Sweep";
        /// <summary>
        /// At most 4, the number of names in ToString.
        /// </summary>
        public int Options { get; init; } = 3;
        public float Length { get; init; } = 1;
        /// <summary>
        /// Null leaves the questions out. Otherwise it must lie within Length.
        /// </summary>
        public float? AsksAt { get; init; } = 0.7f;
        public bool HasPlay { get; init; } = true;
        /// <summary>
        /// Drops only the playlist "ours"; "whole" still lists the play.
        /// </summary>
        public bool HasList { get; init; } = true;
        public bool IsEmpty { get; init; }

        public Team Edited => this with { Version = Version + 1 };
        public bool HasSweep => HasPlay && !IsEmpty;

        public override string ToString()
        {
            if (IsEmpty) return """{"playlists":[],"plays":[]}""";
            string[] names = ["First", "Second", "Third", "Fourth"];
            // The version is fixed at 1, so Anchor looks unchanged after each refresh. Zipper is a
            // copy of it under another id.
            string steady = Play(Steady, 1, Option("Only", 0.5f, 0.2f, 1));
            string changing = Play(Changing, Version, [.. names.Take(Options).Select(name => Option(name, Length, AsksAt, Version))]);
            string listed = $"{Entry(Steady, "Anchor")},{(HasPlay ? Entry(Changing, Name) + "," : "")}{Entry("zipper", "Zipper")}";
            return $$"""
                {"playlists":[{{(HasList ? Entry("ours", "Ours", listed) + "," : "")}}{{Entry("whole", "Whole", listed)}}],
                 "plays":[{{steady}},{{(HasPlay ? changing + "," : "")}}{{steady.Replace(Steady, "zipper")}}]}
                """;
        }

        static string Entry(string id, string name, string children = "") => $$"""{"id":"{{id}}","name":"{{name}}","children":[{{children}}]}""";

        static string Play(string id, int version, params string[] options) =>
            Sketch.Document(options).Replace("\"id\":\"p\"", $"\"id\":\"{id}\",\"lastModified\":\"{new DateTime(2026, 1, 1).AddDays(version):O}Z\"");

        static string Option(string name, float length, float? asksAt, int version) =>
            Sketch.Option(Sketch.Player("1", Sketch.Move(0, length, (5, 3), (5, 8))), end: length, name: name,
                more: asksAt is { } at ? $$""","questions":[{{Quizbook.Text($"{name} {version}", at, duration: 0.2f)}}]""" : "");
    }
}
