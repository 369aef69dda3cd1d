/*
 * Plays through the tutorials as a new user, with mouse, keys and a game controller. The
 * constructor loads the first scene and waits until the game is ready; each test then alternates
 * between reading a note with Read and doing what ends it. Asked tells which tutorial is being
 * offered. Tomorrow saves the preferences and starts a second world on the same outside, which
 * shows what the program remembers. Steps must not run ahead of the notes, so Read waits until a
 * note is fully visible.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Xunit;

namespace Orvane.Tests;

/// <summary>The first days of a new user.</summary>
public sealed class TutorialTests : StoreFixture
{
    /// <summary>
    /// These are the texts of the two offers that open a tutorial; Asked recognises an offer by
    /// them.
    /// </summary>
    const string Overview = Tutorial_CameraControls.CameraControls_Tutorial_intro, PlayControls = Tutorial_PlayControls.PlayMode_Tutorial_intro;

    public TutorialTests() : this(null) { }

    /// <summary>
    /// A device handed over keeps what an earlier run stored on it; without one the user starts on
    /// a new device.
    /// </summary>
    TutorialTests(Outside? device) : base(device ?? new Outside { Assets = DiskFiles.Shipped }, isNewUser: true)
    {
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        // Loading must be over as well as the scene loaded, or the first key presses could fall
        // into the loading screen.
        Assert.True(world.Frames.StepUntil(() => world.Scenes.Find(SceneState.GameSharedSceneName) is { IsLoaded: true } && !state.LoadingState.IsLoading));
    }

    TutorialState Tutorial => state.UIState.TutorialModeState;

    [Fact]
    public void A_newcomer_steers_the_camera_runs_a_play_and_finds_the_views_and_is_never_asked_again()
    {
        Read(Overview);
        // Accepts the offer by keys alone; the other tests click "Sure" for the same answer.
        foreach (Key key in (Key[])[Key.Tab, Key.Tab, Key.Enter]) hand.Hit(key);
        Read(Tutorial_CameraControls.CameraControls_Tutorial_leftControls);
        // The highlight must lie over the key that the note speaks of, here W.
        Assert.True(Highlighted().Contains(hand.Find("KeyOutline (W)").Get<UiRect>()!.Area.Center));
        // From here on each note goes away because its own action is done: moving, turning,
        // rising, panning, looking.
        hand.Hold(Key.W, 0.2f);
        Read(Tutorial_CameraControls.CameraControls_Tutorial_rightControls);
        hand.Hold(Key.Right, 0.2f);
        Read(Tutorial_CameraControls.ElevationByKeys);
        hand.Hold(Key.R, 0.2f);
        Read(Tutorial_CameraControls.PanByMouse);
        hand.Drag(world.Screen.Size / 2, world.Screen.Size * 0.4f);
        Read(Tutorial_CameraControls.LookByMouse);
        hand.Drag(world.Screen.Size / 2, world.Screen.Size * 0.4f, button: PointerButton.Right);
        Read(Tutorial_CameraControls.CameraControls_Tutorial_settings);
        // The settings note asks for no particular action, and a click on a free spot of the
        // screen leads on.
        hand.Click(world.Screen.Size * 0.3f);
        Read(Tutorial_CameraControls.CameraControls_Tutorial_playbook);
        hand.Click("SelectPlaybookButton");
        Assert.True(world.Frames.StepUntil(() => !Tutorial.TutorialIsActive));
        hand.Click("Watch Play");

        Read(PlayControls);
        hand.Click("Sure");
        Read(Tutorial_PlayControls.PlayMode_Tutorial_scrub);
        // A click in the middle of the track moves the play's time, which is what this note waits
        // for.
        hand.Click(hand.Find("Scrubber").Get<Slider>()!.Track!.PixelArea.Center);
        Read(Tutorial_PlayControls.PlayMode_Tutorial_speed);
        // The speed is left as it is: the button leads on without the action.
        hand.Click("TutorialNextButton");
        Read(Tutorial_PlayControls.PlayMode_Tutorial_cameramenu);
        // Opening the camera menu ends the play tutorial and begins the one about the views,
        // without a further offer.
        hand.Click("CameraModeButton");

        Read(Tutorial_CameraViewsMenu.CameraViews_Tutorial_tryPreset);
        hand.Click("Endzone High");
        Read(Tutorial_CameraViewsMenu.CameraViews_Tutorial_2d);
        hand.Click("2D View");
        Read(Tutorial_CameraViewsMenu.CameraViews_Tutorial_3d);
        hand.Click("Free Camera");
        Assert.True(world.Frames.StepUntil(() => Tutorial.AvailableTutorials.Count == 0));
        hand.Wait(1);
        // The next run must find nothing left to teach, which shows that completion was stored and
        // not only held in memory.
        Assert.Empty(NextDay());
        Assert.DoesNotContain(log, entry => entry.Kind >= LogKind.Error);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(810, 1050)]
    [InlineData(1024, 720)]
    [InlineData(640, 360)]
    [InlineData(400, 720)]
    public void The_notes_about_the_views_leave_their_menu_free(int width, int height)
    {
        world.Screen.Resize(new Vector2(width, height), 1);
        Read(Overview);
        // Skipping the offered tutorial brings up the offer of the next one, which is the quickest
        // way to the views.
        store.Dispatch(ACTIONS.TUTORIAL_USER_SKIP);
        Read(PlayControls);
        store.Dispatch(ACTIONS.TUTORIAL_USER_SKIP);
        hand.Click("CameraModeButton");
        Read(Tutorial_CameraViewsMenu.CameraViews_Tutorial_tryPreset);
        AssertFree(Tutorial_CameraViewsMenu.CameraViews_Tutorial_tryPreset);
        hand.Click("TutorialNextButton");
        Read(Tutorial_CameraViewsMenu.CameraViews_Tutorial_2d);
        AssertFree(Tutorial_CameraViewsMenu.CameraViews_Tutorial_2d);
        hand.Click("2D View");
        Read(Tutorial_CameraViewsMenu.CameraViews_Tutorial_3d);
        AssertFree(Tutorial_CameraViewsMenu.CameraViews_Tutorial_3d);

        void AssertFree(string text)
        {
            // The whole paper of the note is measured, not just its text, since the paper would
            // cover the menu too.
            Rect note = Find.LabelWithText(text)!.Object.GetAbove<TutorialNote>()!.Paper.PixelArea;
            foreach (string part in (string[])["CameraPresetsContainer", "CameraViewsContainer"])
                Assert.True(note.Intersect(hand.Find(part).Get<UiRect>()!.PixelArea).IsEmpty, $"\"{text}\" lies on {part}.");
        }
    }

    /// <summary>The screen shows sticks and a slider then, and no keys.</summary>
    [Fact]
    public void Who_holds_a_game_controller_is_not_told_of_keys()
    {
        Read(Overview);
        hand.Click("Sure");
        Read(Tutorial_CameraControls.CameraControls_Tutorial_leftControls);
        hand.Use(pad => pad with { LeftStick = Vector2.UnitY }, 0.2f);
        Read(Tutorial_CameraControls.CameraControls_Tutorial_rightControls);
        hand.Use(pad => pad with { RightStick = Vector2.UnitX }, 0.2f);
        // For keys and mouse this step has a text of its own, ElevationByKeys; after the sticks
        // were used the general one must appear.
        Read(Tutorial_CameraControls.CameraControls_Tutorial_elevation);
    }

    [Fact]
    public void Escape_declines_a_tutorial()
    {
        Read(Overview);
        hand.Hit(Key.Escape);
        // Two seconds leave time for another offer to come up, so null means that declining
        // brought no new question.
        hand.Wait(2);
        Assert.Null(Asked());
    }

    [Fact]
    public void Who_declines_a_tutorial_on_an_empty_field_finds_the_playbook_open()
    {
        Read(Overview);
        // Puts the first play of the configuration into the progression and loads it.
        store.Dispatch(ACTIONS.CONFIG_STORE_PROGRESSION, PlayProgressionData.For(state.ConfigState.Config.PlaysById.Keys[0], 1));
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY);
        hand.Hit(Key.Space);
        hand.Click("Not Now");
        hand.Wait(1);
        Assert.True(hand.Sees("PlaybookCanvas"));
        hand.Click("PlayButton");
        hand.Wait(1);
        // The play button was pressed a second ago, yet time has not moved from zero.
        Assert.Equal(0, state.TimeState.AnimationTime);
    }

    [Fact]
    public void Nobody_is_taught_while_a_coach_shows_them_a_play()
    {
        Read(Overview);
        // Being connected as a client ends the running tutorial at once, even while its offer is
        // still open.
        store.Dispatch(ACTIONS.NETWORK_STATUS, NetworkState.NetworkStatus.IS_CONNECTED_CLIENT);
        hand.Wait(1);
        Assert.False(Tutorial.TutorialIsActive);
        store.Dispatch(ACTIONS.NETWORK_STATUS, NetworkState.NetworkStatus.NONE);
        // After the connection ends, the offer is for the play controls; the interrupted camera
        // tutorial is not offered again.
        Read(PlayControls);
    }

    /// <summary>
    /// After the choice come the offer expected at once and the one expected at the next start.
    /// Putting it off silences today and repeats the same offer tomorrow, skipping a section leads
    /// to the next section on both days, and stopping ends all offers.
    /// </summary>
    [Theory]
    [InlineData("Show me later", null, Overview)]
    [InlineData("Skip this section", PlayControls, PlayControls)]
    [InlineData("Stop showing these", null, null)]
    public void Whoever_leaves_a_tutorial_is_asked_again_only_as_they_said(string choice, string? now, string? tomorrow)
    {
        Read(Overview);
        hand.Click("Sure");
        Read(Tutorial_CameraControls.CameraControls_Tutorial_leftControls);
        hand.Click("TutorialExitButton");
        // Escape on the question about leaving takes back the wish to leave, so the same note must
        // return.
        hand.Hit(Key.Escape);
        Read(Tutorial_CameraControls.CameraControls_Tutorial_leftControls);
        hand.Click("TutorialExitButton");
        Read("Skip camera controls tutorial?");
        hand.Click(choice);
        hand.Wait(2);
        Assert.Equal(now, Asked());
        using TutorialTests next = Tomorrow();
        next.hand.Wait(2);
        Assert.Equal(tomorrow, next.Asked());
    }

    [Fact]
    public void A_note_that_is_on_its_way_out_when_its_tutorial_ends_skips_no_step_of_the_next()
    {
        Read(Overview);
        hand.Click("Sure");
        Read(Tutorial_CameraControls.CameraControls_Tutorial_leftControls);
        // The next step is asked for and the tutorial skipped right after it, with no frame waited
        // between, so the old note is still leaving when the next offer begins.
        hand.Click("TutorialNextButton");
        store.Dispatch(ACTIONS.TUTORIAL_USER_SKIP);
        hand.Wait(2);
        // Step 0 of the play controls must still be waiting; a late end of the old note would have
        // moved it on to step 1.
        Assert.Equal((PlayControls, 0), (Asked(), Tutorial.ActiveTutorialStepIndex));
    }

    [Fact]
    public void Who_asks_for_the_tutorials_before_the_last_begins_with_the_first()
    {
        Read(Overview);
        // The settings are opened while the first offer is still unanswered, and the restart must
        // come back to that same offer.
        hand.Click("SettingsButton");
        hand.Wait(1);
        hand.Click("ViewTutorialButton");
        hand.Wait(1);
        Read(Overview);
        Assert.DoesNotContain(log, entry => entry.Kind >= LogKind.Error);
    }

    /// <summary>Waits until a note says it.</summary>
    void Read(string text) => Assert.True(world.Frames.StepUntil(() => Says(text)), text);

    /// <summary>
    /// Only full opacity counts, so a note that is fading in or out is not yet, or no longer,
    /// regarded as said.
    /// </summary>
    static bool Says(string text) => Find.LabelWithText(text)?.Object.GetAbove<FadeGroup>() is { Opacity: 1 };

    /// <summary>
    /// Gives the text of the offer on screen, or null when neither is fully visible.
    /// </summary>
    string? Asked() => new[] { Overview, PlayControls }.FirstOrDefault(Says);

    Rect Highlighted()
    {
        // The highlighter may appear later than the note, so it is awaited, and a further moment
        // lets it reach its target.
        Assert.True(world.Frames.StepUntil(() => Find.SceneObjectWithName("ImageHighlighter") != null));
        hand.Wait(0.1f);
        return Find.SceneObjectWithName("ImageHighlighter")!.Get<UiRect>()!.Area;
    }

    /// <summary>The program was ended and starts anew.</summary>
    TutorialTests Tomorrow()
    {
        // Without saving, changes made in this world might not reach the outside that the next one
        // reads.
        world.Preferences.Save();
        return new TutorialTests(world.Outside);
    }

    List<Tutorials.SEGMENT> NextDay()
    {
        using TutorialTests next = Tomorrow();
        // The second world is closed on return; the list is fetched before that and needs no world
        // to be inspected.
        return next.Tutorial.AvailableTutorials;
    }
}
