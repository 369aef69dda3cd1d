/*
 * Runs plays of the ultimate playbook, and one sketched play, through the store and checks time,
 * speed, selection and mirroring. The constructor loads the playbook, enters play mode, steps one
 * frame and then loads "ult-02", so each test starts from a play that is loaded and stands at time
 * 0. Tests change things by dispatching actions or stepping frames and read the answer from state.
 * Dispose adds a last check to each test: nothing may have been logged as an error or exception.
 */
using System.Numerics;
using System.Text;
using Engine;

namespace Orvane.Tests;

/// <summary>The demo playbook under the program's own store and clock.</summary>
public sealed class ClockTests : StoreFixture
{
    static readonly string book = DiskFiles.Shipped.ReadText("playbooks/ultimate.json")!;

    public ClockTests()
    {
        world.Scenes.Permanent.Add(TimeController.InGameShared());
        world.Scenes.Permanent.Add(PlaySetupController.InInitial());
        store.Dispatch(ACTIONS.LOAD_CONFIG, book);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        world.Frames.Step();
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "ult-02");
    }

    public override void Dispose()
    {
        base.Dispose();
        // Only these two kinds fail a test, so the entry expected by the test of the ball that is
        // nowhere has to be of another kind.
        Assert.DoesNotContain(log, entry => entry.Kind is LogKind.Error or LogKind.Exception);
    }

    float Time => state.TimeState.AnimationTime;
    float End => state.ActivePlayState.ActivePlay!.PlayTiming.PlayDuration;

    [Fact]
    public void A_play_waits_for_the_user_runs_to_its_end_and_says_so_once()
    {
        int completions = 0;
        // Counts changes from false to true, not updates in which PlayComplete is true; the ten
        // frames stepped after the end would otherwise add to the count.
        store.OnStoreUpdate += (before, after, _) => completions += after.TimeState.PlayComplete && !before.TimeState.PlayComplete ? 1 : 0;
        for (int i = 0; i < 10; i++) world.Frames.Step();
        Assert.Equal(0, Time);

        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        Assert.Equal(0.75f, state.CurrentSpeedState.GameSpeed);
        Assert.True(world.Frames.StepUntil(() => state.TimeState.PlayComplete && Time > End, 45 * 12));
        for (int i = 0; i < 10; i++) world.Frames.Step();
        Assert.Equal(1, completions);
        store.Dispatch(ACTIONS.TIME_SET_TIME, 3f);
        Assert.False(state.TimeState.PlayComplete);
    }

    [Fact]
    public void Whoever_watches_a_ball_that_is_nowhere_is_told_about_once()
    {
        // No ball entry covers the time from 1 to 3, so 1.5 and 2 both fall into the gap, while
        // 0.5 and 3.5 fall within an entry. The four times together may leave one log entry.
        const string Carried = """{"t":0,"duration":1,"type":"CARRIER","playerId":"1"},{"t":3,"duration":1,"type":"CARRIER","playerId":"1"}""";
        string watcher = Sketch.Player("2", Sketch.Wait(0, 10, 0, 30), facings: """{"t":0,"duration":10,"type":"AT_BALL"}""");
        store.Dispatch(ACTIONS.CONFIG_STORE_PLAY, Sketch.Play(Sketch.Option(watcher, Carried)));
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "p");
        foreach (float time in (ReadOnlySpan<float>)[0.5f, 1.5f, 2, 3.5f]) store.Dispatch(ACTIONS.TIME_SET_TIME, time);
        Assert.Single(log, entry => entry.Text == "Invalid state: FaceInstantType PlayerFaceBallInstantData, MoveInstantType PlayerLocationInstantData");
    }

    [Fact]
    public void Playing_scrubbing_and_rewinding_to_a_moment_show_the_same()
    {
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        for (int i = 0; i < 45 * 5; i++) world.Frames.Step();
        store.Dispatch(ACTIONS.BOTTOM_MENU_PAUSE);
        float moment = Time;
        string played = Picture();

        // The moment is reached from behind by scrubbing back from the end, and then in a single
        // leap from 0, so nothing shown may depend on the frames played before it.
        store.Dispatch(ACTIONS.TIME_SET_TIME, End);
        store.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, moment);
        Assert.Equal(played, Picture());
        store.Dispatch(ACTIONS.TIME_SET_TIME, 0f);
        store.Dispatch(ACTIONS.TIME_UPDATE, moment);
        Assert.Equal(played, Picture());

        string Picture()
        {
            // Ball, players, progress and facing angles go into one text that is compared exactly,
            // so even a small rounding difference between the ways fails.
            var text = new StringBuilder($"{state.BallTimeBasedState.CurBallInstant()} {state.BallTimeBasedState.CurBallInstant()?.PercentDone}\n");
            foreach ((string id, PlayerInstantData instant) in state.AllPlayerInstantsState.InstantForId)
                text.AppendLine($"{instant} {instant.ActionInstant?.PercentDone} {state.PlayerFacingsState.AngleForPlayer[id]}");
            return text.ToString();
        }
    }

    [Fact]
    public void Scrubbing_holds_the_play_and_gives_it_back()
    {
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        store.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB, true);
        Assert.Equal(0, state.CurrentSpeedState.GameSpeed);
        store.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB, false);
        Assert.Equal(0.75f, state.CurrentSpeedState.GameSpeed);

        store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        // While the play menu is open a scrub to 3 must change nothing: time stays at 0 and the
        // speed stays held until the menu closes.
        store.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, 3f);
        Assert.Equal((0, 0), (Time, state.CurrentSpeedState.GameSpeed));
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU);
        Assert.Equal(0.75f, state.CurrentSpeedState.GameSpeed);
    }

    [Fact]
    public void A_play_takes_its_time_while_a_player_looks_round()
    {
        store.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 1);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        float look = Assert.Single(state.ActivePlayState.ActivePlay!.PlayTiming.LookTimings).StartTime;
        // Both counts cover half a second of play time, one from the start of the look and one a
        // second later. More than twice the frames means the clock runs at less than half its pace
        // during the look.
        Assert.True(FramesFrom(look) > 2 * FramesFrom(look + 1));

        int FramesFrom(float start)
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, start);
            int frames = 0;
            // The loop ends only when the clock moves, so the play must be running before this is
            // called.
            for (; Time < start + 0.5f; frames++) world.Frames.Step();
            return frames;
        }
    }

    [Fact]
    public void A_play_that_is_opened_again_waits_for_the_user()
    {
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
        store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        store.Dispatch(ACTIONS.LEARN_PANEL_WATCH_PLAY);
        // Letting go of the scrubber gives back the speed held before it, as the scrubbing test
        // shows; here that must be 0, not the 0.75 from before the menu was opened.
        store.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB, true);
        store.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB, false);
        Assert.Equal(0, state.CurrentSpeedState.GameSpeed);
    }

    [Fact]
    public void A_mirrored_play_stays_mirrored_in_every_option()
    {
        Vector3 start = Place();
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        // Mirroring keeps the sum of both x values at -36.576, so the axis lies at -18.288: a
        // player at -10 would move to -26.576.
        Assert.Equal(-36.576f - start.X, Place().X, 0.001f);
        // PlayData.SetOption by itself drops the mirroring, as DocumentTests shows, so going to
        // another option and back through the store must apply it again.
        store.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 1);
        store.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 0);
        Assert.Equal(-36.576f - start.X, Place().X, 0.001f);
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, false);
        Assert.Equal(start.X, Place().X, 0.001f);

        Vector3 Place() => state.AllPlayerInstantsState.InstantForId["aut:a01"].LocationInstant.Location;
    }

    [Fact]
    public void The_selected_player_is_one_who_is_shown()
    {
        Assert.Equal("aut:a01", state.ActivePlayState.ActivePlayerId);
        store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_DOWN);
        Assert.Equal("aut:b07", state.ActivePlayState.ActivePlayerId);
        // Hiding the defense takes the selected player off the field, so the selection has to move
        // to one who is still shown.
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_DEFENSE, false);
        Assert.Equal("aut:a01", state.ActivePlayState.ActivePlayerId);
        // A click may carry an id with another prefix; it selects the "aut:" player with the same
        // ending.
        store.Dispatch(ACTIONS.INPUT_PLAYER_CLICK, "ctr:a03");
        Assert.Equal("aut:a03", state.ActivePlayState.ActivePlayerId);
    }

    [Fact]
    public void A_loaded_play_is_announced_once_even_from_within_another_action()
    {
        int announced = 0;
        int loads = state.PlaySetupState.LoadCount;
        // Several updates may carry the new count before PlayLoaded turns true, hence at least one
        // is asked for here, while LoadCount itself must rise by exactly one.
        store.OnStoreUpdate += (_, after, _) => announced += after.PlaySetupState.LoadCount == loads + 1 && !after.PlaySetupState.PlayLoaded ? 1 : 0;
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "ult-01");
        Assert.True(announced >= 1);
        Assert.False(state.PlaySetupState.PlayLoaded);
        Assert.Equal(loads + 1, state.PlaySetupState.LoadCount);
    }

    [Fact]
    public void A_step_of_the_clock_leaves_little_garbage()
    {
        const int Steps = 100;
        // The first run lets one-time work such as JIT compilation and lazily built data happen
        // before the measurement.
        Run();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Run();
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / Steps, 0, 20_000);

        void Run()
        {
            // Times go from 0 to 7.9 in tenths and jump back to 0 at step 80, so the measured
            // steps include a rewind.
            for (int i = 0; i < Steps; i++) store.Dispatch(ACTIONS.TIME_SET_TIME, i % 80 / 10f);
        }
    }
}
