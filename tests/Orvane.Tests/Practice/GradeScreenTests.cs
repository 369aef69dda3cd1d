/*
 * Plays the client as an athlete would, by clicks, keys and a few direct dispatches, and checks
 * what becomes of a run's grade. The constructor logs in, picks a playlist and a card and opens
 * its practice, so each test begins at the practice set-up with the play's id in hand. Results are
 * read from the global OrvaneStore and from the objects on the screen, mostly after Settle. Fail
 * and IsReady belong together: one ends a run with a missed pass, the other checks that the next
 * can begin.
 */
using System.Text.Json.Nodes;
using Engine;
using Engine.Testing;
using Engine.Ui;
using Gallery.Pages;
using Orvane.Service;

namespace Orvane.Tests;

/// <summary>What a signed-in athlete does with the grades, and where these go.</summary>
public sealed class GradeScreenTests : IDisposable
{
    const string Kim = "kim@reds.example", Password = "quietharvest";

    readonly StandIn service = new();
    /// <summary>
    /// Handed to each visit of a test, as the service is, so a second visit starts from what the
    /// first one left behind.
    /// </summary>
    readonly Device device = new();
    readonly Account kim;
    readonly string play;
    readonly Visit visit;

    public GradeScreenTests()
    {
        kim = service.Accounts.Add(Kim, Password, "reds");
        // Has to be in place before the visit logs in, as the playlist and the card picked below
        // come from it.
        service.Playbooks.Set("reds", DiskFiles.Shipped.ReadText("playbooks/ultimate.json")!);
        visit = new Visit(service, device);
        visit.LogIn(Kim, Password);
        Hand.Click("Let’s play");
        visit.Settle();
        Dropdown playlists = Hand.Find("SelectPlaylistDropdown").Get<Dropdown>()!;
        // Looked up by its words, so the order of the playlists does not matter; a missing name
        // would give -1.
        playlists.Value = playlists.Options.ToList().IndexOf("Offense: Stacks");
        visit.Settle();
        Hand.Click(Card().Object);
        // Kept as an id, because a refresh or another visit can put a different play object into
        // the state while Score still looks for the same play.
        play = State.ActivePlayState.ActivePlay!.Id;
        Hand.Click(Seen<LearnSubPanelController>().Single().practice.Object);
        visit.Settle();
    }

    static OrvaneStore Store => OrvaneStore.Instance;
    static OrvaneState State => Store.appState;
    Hand Hand => visit.Hand;
    PRACTICE_MODE_SUB_STATE Stage => State.PracticeModeState.PracticeModeSubState;

    public void Dispose()
    {
        visit.Dispose();
        service.Dispose();
    }

    [Fact]
    public void A_score_reaches_the_playbook_the_disk_and_the_coach_but_that_of_a_stopped_run_does_not()
    {
        Hand.Click("GO");
        Hand.Hold(Key.W, 1);
        Hand.Click("Stop");
        // Gives a grade that might still be under way the time to turn up, so that the empty
        // results below mean something.
        visit.Wait(4);
        visit.Settle();
        Assert.Empty(service.Reports.Of(kim));
        Assert.Empty(State.PracticePerformanceState.PastPlayerPerformances);
        Assert.Null(Score(State));

        Hand.Click("GO");
        var athlete = new Follower(Store);
        // The athlete steers anew at each step, and the results must show before StepUntil gives
        // up.
        Assert.True(visit.StepUntil(() =>
        {
            athlete.Steer();
            return Hand.Sees("GradeResults");
        }));
        visit.Settle();
        int grade = State.PracticePerformanceState.PlayerPerformance!.PerformanceMetric;
        Assert.InRange(grade, 90, 100);
        Assert.Contains($"grade: {grade}", Assert.Single(service.Reports.Of(kim)));

        Hand.Hit(Key.Escape);
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, State.ActiveModeState.ActiveMode);
        Assert.False(Hand.Sees("GradeResults"));
        Store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        visit.Settle();
        Assert.Equal($"{grade}", Assert.IsType<PercentageProgressMarker>(Seen<LearnSubPanelController>().Single().practice.progressMark).percentageText!.Text);
        Assert.Equal(1 / 3f, Card().practiceIndicator.image.FillAmount, 0.001f);

        // LogIn is not called on this visit, so the grade has to come from what the service and
        // the device hold.
        using var next = new Visit(service, device);
        Assert.Equal(grade, Score(next.State));
    }

    /// <summary>A refresh that was begun before it can end with one.</summary>
    [Fact]
    public void A_run_waits_behind_a_warning()
    {
        Store.Dispatch(ACTIONS.PRACTICE_MODE_TIER_SELECT, 2);
        Hand.Click("GO");
        Hand.Hold(Key.W, 0.5f);
        // Only the key going down: the pass is still aimed when the warning comes up, and the key
        // is let go beneath it.
        Hand.Do(new InputEvent(InputKind.KeyDown) { Key = Key.Space }); // aims a pass
        Store.Dispatch(ACTIONS.ALERT_POST, new AlertInfo("Your playbook could not be refreshed", "", "Warning"));
        visit.Settle();
        float reached = State.TimeState.AnimationTime;
        visit.Wait(2);
        Assert.Equal(reached, State.TimeState.AnimationTime);
        Hand.Do(new InputEvent(InputKind.KeyUp) { Key = Key.Space });
        Hand.Click("Continue");
        Hand.Hold(Key.W, 0.2f);

        Store.Dispatch(ACTIONS.ALERT_POST, new AlertInfo("Another", "", "Warning"));
        visit.Settle();
        while (World.Current.Get<Focus>().Selected?.Object.GetBelow<Label>()?.Text != "Continue") Hand.Hit(Key.Tab);
        Hand.Hold(Key.Space, 0.1f); // presses it, and passes to nobody
        Assert.False(State.UIState.AlertWarningState.Visible());
        Hand.Hold(Key.W, 0.2f);
        Assert.IsNotType<PlayerPassInstantData>(State.ControlledInstantsState.PlayerInfoForId.Values.Single().Instant.ActionInstant);
        // W is held twice for 0.2 s and Space for 0.1 s, so about 0.5 s at most is played. Had the
        // 2 s behind the warning been made up for, the time would lie beyond reached + 1.
        Assert.InRange(State.TimeState.AnimationTime, reached + 0.1f, reached + 1);
    }

    [Fact]
    public void After_a_failed_run_the_next_one_is_a_press_away()
    {
        // The number of options is itself the Value, not one less; the end of the test checks that
        // Value and PlayOption count alike.
        Hand.Find("OptionDropdown").Get<Dropdown>()!.Value = State.ActivePlayState.ActivePlay!.PlayOptions.Length;
        Hand.Click("GO");
        Fail();
        Assert.Single(Seen<Label>(), label => label.Text.StartsWith("Forgot to pass the disc!", StringComparison.Ordinal));
        Hand.Hit(Key.Enter);
        IsReady();

        Fail();
        Hand.Click("Retry");
        IsReady();

        Fail();
        int option = State.ActivePlayState.ActivePlay!.PlayOption;
        Hand.Click("New Option");
        IsReady();
        Assert.NotEqual(option, State.ActivePlayState.ActivePlay!.PlayOption);

        Fail();
        Hand.Click("Set Up");
        visit.Settle();
        Assert.True(Hand.Sees("TierSlider"));
        Assert.Equal(State.ActivePlayState.ActivePlay!.PlayOption, Hand.Find("OptionDropdown").Get<Dropdown>()!.Value);
        // One for each Fail above: unlike a stopped run, a failed one is kept.
        Assert.Equal(4, State.PracticePerformanceState.PastPlayerPerformances.Count);
    }

    [Fact]
    public void A_play_that_loses_an_option_during_the_run_is_there_afterwards_and_is_learnt_anew()
    {
        JsonNode playbook = JsonNode.Parse(DiskFiles.Shipped.ReadText("playbooks/ultimate.json")!)!;
        JsonNode changed = playbook["plays"]!.AsArray().Single(each => (string?)each!["id"] == play)!;
        // Takes the third of three options away, which leaves the 2 expected at the end.
        changed["options"]!.AsArray().RemoveAt(2);
        changed["lastModified"] = "2026-12-01T09:00:00Z";
        service.Playbooks.Set("reds", playbook.ToJsonString());
        Hand.Click("GO");
        Store.Dispatch(ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG);
        visit.Settle();
        Fail();
        Hand.Hit(Key.Escape);
        Hand.Click("SelectPlaybookButton");
        visit.Settle();
        Assert.True(Card().Object.IsActive);
        // Score is null both when the play has no progress entry and when its first score is
        // empty.
        Assert.Equal((2, null), (State.ActivePlayState.ActivePlay!.PlayOptions.Length, Score(State)));
        Assert.DoesNotContain(visit.Log, entry => entry.Kind >= LogKind.Error);
    }

    /// <summary>
    /// Needs a run that waits for the first move: holding W starts it, and the failure is then
    /// dispatched instead of played out.
    /// </summary>
    void Fail()
    {
        Hand.Hold(Key.W, 0.5f);
        Assert.Equal(PRACTICE_MODE_SUB_STATE.PLAYING, Stage);
        Store.Dispatch(ACTIONS.GAME_PRACTICE_FAILED, PRACTICE_FAIL_TYPES.PASS_MISSED);
        Assert.True(visit.StepUntil(() => Hand.Sees("GradeResults")));
    }

    void IsReady()
    {
        Hand.Wait(0.2f);
        Assert.Equal(PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE, Stage);
        Assert.True(Hand.Sees("PracticeModeStartMenu"));
        Assert.False(Hand.Sees("GradeResults"));
    }

    /// <summary>The play among those of its playlist.</summary>
    static PlaySelectSubController Card() => Seen<PlaySelectSubController>().Single(card => card.nameText.Text == "Vertical Stack Read");

    /// <summary>
    /// Objects without such a component yield null, which OfType drops; inactive objects are left
    /// out, so Single means one that is on the screen.
    /// </summary>
    static IEnumerable<T> Seen<T>() where T : Component => World.Current.Scenes.Objects(alsoInactive: false).Select(each => each.Get<T>()).OfType<T>();

    int? Score(OrvaneState state) => state.ConfigState.PlayProgressionsById.GetValueOrDefault(play)?.PracticeScore[0];
}
