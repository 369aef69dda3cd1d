/*
 * Drives the screen recording panel with a recorder that only pretends, so that saving, failing
 * and a lost microphone can be brought about at will. The constructor hands the recorder to the
 * fixture, loads the game scene, finds the panel and opens it. Tests press its buttons and compare
 * its texts, the store's state and the recorder's flags. The recorder outlives the scene, so a
 * film can outlast the panel, which has to be looked up again after each new sign-in.
 */
using System.Numerics;
using Engine;
using Engine.Paint;
using Engine.Rendering;
using Engine.Ui;
using RecordingState = Orvane.ScreenCaptureUIState.RecordingState;

namespace Orvane.Tests;

public sealed class RecordingTests : StoreFixture
{
    readonly PretendedRecorder recorder;
    /// <summary>
    /// Not readonly, because loading the scene again makes another panel. SignInAgain puts the new
    /// one here.
    /// </summary>
    ScreenRecordingUIController panel;

    public RecordingTests() : this(new PretendedRecorder()) { }

    /// <summary>
    /// The base constructor needs the recorder before this class can set its own field, so it comes
    /// in as a parameter and reaches both.
    /// </summary>
    RecordingTests(PretendedRecorder recorder) : base(new Outside { Recorder = recorder })
    {
        this.recorder = recorder;
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.GameSharedSceneName);
        panel = FindPanel();
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.PLAY_DRAWER_SHOW_SCREEN_CAPTURE);
        hand.Wait(1);
    }

    ScreenCaptureUIState State => state.UIState.ScreenCaptureUIState;

    [Fact]
    public void A_film_is_recorded_saved_and_thrown_away_only_after_a_question()
    {
        Assert.Equal("Ready", panel.state_text.Text);
        Press(panel.recordStart_button);
        Assert.Equal("Recording", panel.state_text.Text);
        Assert.False(panel.microphone_toggle.IsUsable);
        Press(panel.recordStop_button);
        Assert.Equal("Preview Available", panel.state_text.Text);

        // SavePreview hands this text back as the reason for a failure. The film must survive it,
        // since the second attempt below saves it.
        recorder.Trouble = "no space left";
        Press(panel.save_button);
        Assert.Equal("Error Saving", state.UIState.AlertWarningState.AlertInfo!.Value.Title);
        store.Dispatch(ACTIONS.ALERT_CONTINUE);
        recorder.Trouble = "";
        Press(panel.save_button);
        Assert.Equal("Recording Saved", state.UIState.AlertWarningState.AlertInfo!.Value.Title);
        Assert.Equal("save location: film.mp4", state.UIState.AlertWarningState.AlertInfo!.Value.MoreInfo);
        Assert.False(State.CurrentlySaving);

        // Another recording would take the film's place. The answers are in the part that a collapsed panel hides.
        Press(panel.expandCollapse_button);
        hand.Click(Engine.Testing.Hand.MiddleOf(panel.recordStart_button.Object) + new Vector2(20, 0));
        hand.Wait(1);
        // Starting a new recording over an unsaved film must only ask, and must open the collapsed
        // panel so that the answers can be reached.
        Assert.Equal(("Clear Recording?", true), (panel.state_text.Text, State.IsExpanded));
        Assert.False(recorder.IsRecording);
        Press(panel.keep_button);
        Assert.Equal("Preview Available", panel.state_text.Text);
        Press(panel.discard_button);
        Press(panel.confirmDiscard_button);
        Assert.Equal(("Stopped", VISIBILITY.HIDDEN), (panel.state_text.Text, State.Tray));
        Press(panel.recordStart_button);
        Assert.True(recorder.IsRecording);
    }

    [Fact]
    public void A_hidden_panel_leaves_a_sign_that_says_how_long_it_records_and_leads_back()
    {
        Assert.False(hand.Sees("RecordingSign"));
        Press(panel.recordStart_button);
        hand.Wait(60);
        Press(panel.exit_button);
        Assert.Equal((VISIBILITY.HIDDEN, true), (State.Menu, recorder.IsRecording));
        // The playbook covers everything else.
        store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        hand.Wait(1);
        // The waits around the minute add a few seconds, so only the start is compared: 1:00 to
        // 1:09 pass.
        Assert.StartsWith("1:0", hand.Find("RecordingSign").GetBelow<Label>()!.Text);
        hand.Click("RecordingSign");
        hand.Wait(1);
        Press(panel.recordStop_button);
        Assert.Equal(("Preview Available", false), (panel.state_text.Text, hand.Sees("RecordingSign")));
    }

    [Fact]
    public void A_film_cannot_be_cleared_while_it_is_being_saved()
    {
        Press(panel.recordStart_button);
        Press(panel.recordStop_button);
        // Holds back the end of the save, so the test can act in between and finish it through
        // EndSaving.
        recorder.SavesAtOnce = false;
        Press(panel.save_button);
        Press(panel.discard_button);
        Assert.False(panel.confirmDiscard_button.IsUsable);
        // The callback was handed over before the panel was made anew. Ending the save afterwards
        // must still free the film for clearing.
        SignInAgain();
        recorder.EndSaving!("");
        store.Dispatch(ACTIONS.ALERT_CONTINUE);
        Press(panel.discard_button);
        Press(panel.confirmDiscard_button);
        Assert.False(recorder.IsPreviewAvailable);
    }

    /// <summary>Another sign-in makes the panel anew.</summary>
    [Fact]
    public void A_film_ends_with_the_sign_in_and_is_still_there_after_the_next()
    {
        Press(panel.recordStart_button);
        world.Scenes.LoadNow(SceneState.LoginSceneName, replaceOthers: true);
        Assert.False(recorder.IsRecording);
        SignInAgain();
        Press(panel.discard_button);
        // The question was open when the panel was replaced. The new panel must ask again instead
        // of taking it as already asked.
        SignInAgain();
        Press(panel.discard_button);
        Assert.Equal("Clear Recording?", panel.state_text.Text);
        Press(panel.confirmDiscard_button);
        Assert.False(recorder.IsPreviewAvailable);
    }

    [Theory]
    [InlineData(ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN, "PlayToolsDrawer")]
    [InlineData(ACTIONS.TOP_MENU_OPEN_PLAY_MENU, "PlayDescription")]
    public void What_one_opens_while_it_records_can_be_read(ACTIONS opening, string opened)
    {
        OpenPlay();
        Press(panel.recordStart_button);
        store.Dispatch(opening);
        foreach ((int width, int height) in ((int, int)[])[(1280, 720), (640, 360), (640, 900)])
        {
            world.Screen.Resize(new Vector2(width, height), 1);
            hand.Wait(1);
            Assert.Equal((false, true), (hand.Sees("ScreenRecordingMenu"), hand.Sees("RecordingSign")));
            Assert.True(hand.Find("RecordingSign").Get<UiRect>()!.PixelArea.Intersect(hand.Find(opened).Get<UiRect>()!.PixelArea).IsEmpty);
        }
    }

    [Fact]
    public void The_pens_lie_beside_the_panel_in_windows_of_all_shapes()
    {
        OpenPlay();
        store.Dispatch(ACTIONS.PLAY_DRAWER_SET_DRAW_MODE, DRAW_MODE.WORLD);
        UiRect pens = world.Scenes.Objects().Select(each => each.Get<PalettesSubController>()).First(found => found != null)!.Object.Get<UiRect>()!;
        // Goes back to the first size at the end, so a layout that stays squeezed after a small
        // window is noticed too.
        foreach ((int width, int height) in ((int, int)[])[(1280, 720), (795, 470), (640, 360), (640, 900), (1280, 720)])
        {
            world.Screen.Resize(new Vector2(width, height), 1);
            hand.Wait(1);
            Assert.True(panel.menu.PixelArea.Intersect(pens.PixelArea).IsEmpty, $"{width} x {height}");
        }
    }

    [Fact]
    public void A_film_that_ends_early_says_why_and_stays()
    {
        Press(panel.recordStart_button);
        recorder.Fail("no space left");
        Assert.Equal("no space left", state.UIState.AlertWarningState.AlertInfo!.Value.MoreInfo);
        Assert.Equal(RecordingState.PREVIEW_AVAILABLE, State.Recording);
    }

    [Fact]
    public void A_microphone_that_is_not_found_is_shown_as_off()
    {
        hand.Click(panel.microphone_toggle.Object);
        hand.Wait(1);
        Assert.True(recorder.HasMicrophone && panel.microphone_toggle.IsOn);
        Press(panel.recordStart_button);
        // The recorder changes its status without a click, and the switch has to follow it.
        recorder.SetMicrophoneStatus(false);
        hand.Wait(1);
        Assert.False(panel.microphone_toggle.IsOn);
    }

    [Fact]
    public void A_film_that_no_program_can_play_says_so_until_it_was_read()
    {
        Press(panel.recordStart_button);
        Press(panel.recordStop_button);
        Press(panel.preview_button);
        Assert.Equal("It lies in film.mp4", state.UIState.AlertWarningState.AlertInfo?.Message);
    }

    [Fact]
    public void A_film_has_the_play_s_name_and_none_of_the_controls_over_the_field()
    {
        Paintbox.Install(world);
        OpenPlay();
        store.Dispatch(ACTIONS.PLAY_DRAWER_SET_DRAW_MODE, DRAW_MODE.WORLD);
        Press(panel.recordStart_button);
        Assert.Equal(state.ActivePlayState.ActivePlay!.Name, recorder.Name);
        store.Dispatch(ACTIONS.SCREEN_CAPTURE_EXIT);
        ScreenLayers layers = world.Get<ScreenLayers>();
        // Filmed is read from the first layer below, so filming is switched on before the frames
        // that draw it.
        layers.AreFilmed = true;
        hand.Wait(1);

        PixelImage film = layers.All[0].Filmed!.ToImage();
        // Its shadow reaches beyond the plate.
        Rect name = hand.Find("NamePlate").Get<UiRect>()!.PixelArea, around = name.Grow(24);
        // Makes sure there is a picture at all. An empty film would pass the loop below.
        Assert.True(IsSeen(name.Center));
        for (int y = 0; y < film.Height; y++)
            for (int x = 0; x < film.Width; x++)
                Assert.False(IsSeen(new Vector2(x, y)) && !around.Contains(new Vector2(x, y)), $"The film shows something at {x}, {y}.");

        // A pixel takes four bytes, row after row, and counts as seen when its fourth is above
        // zero. In a film 100 wide, (2, 1) is read at (1 * 100 + 2) * 4 + 3 = 411.
        bool IsSeen(Vector2 at) => film.Pixels[((int)at.Y * film.Width + (int)at.X) * 4 + 3] > 0;
    }

    ScreenRecordingUIController FindPanel() =>
        world.Scenes.Objects().Select(each => each.Get<ScreenRecordingUIController>()).First(found => found != null)!;

    /// <summary>
    /// Repeats the constructor's steps with the other scenes replaced. The recorder is left alone,
    /// so a film made before is still there.
    /// </summary>
    void SignInAgain()
    {
        world.Scenes.LoadNow(SceneState.GameSharedSceneName, replaceOthers: true);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        store.Dispatch(ACTIONS.PLAY_DRAWER_SHOW_SCREEN_CAPTURE);
        hand.Wait(1);
        panel = FindPanel();
    }

    /// <summary>
    /// The constructor loads no play, so tests that need one call this. The playbook has to be
    /// loaded first, as the play's id is taken from it.
    /// </summary>
    void OpenPlay()
    {
        store.Dispatch(ACTIONS.SET_DEMO_CONFIG, DiskFiles.Shipped.ReadText($"playbooks/{Globals.GetURLSportKey()}.json"));
        store.Dispatch(ACTIONS.LOAD_DEMO_CONFIG);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, state.ConfigState.Config.PlaysById.Keys.First());
        store.Dispatch(ACTIONS.SYSTEM_PLAY_LOADED);
    }

    /// <summary>
    /// Waits a second after the click so that the panel can settle. While a film runs, that second
    /// counts towards its length.
    /// </summary>
    void Press(Button button)
    {
        hand.Click(button.Object);
        hand.Wait(1);
    }

    /// <summary>
    /// Keeps only flags and raises its events at once, inside the call, so their effects on the
    /// state can be checked without waiting.
    /// </summary>
    sealed class PretendedRecorder : IScreenRecorder
    {
        public event Action<bool>? Initialized;
        public event Action<RecorderEvent, string>? Happened;

        public bool IsRecording { get; private set; }
        public bool IsPreviewAvailable { get; private set; }
        public string PreviewFilePath => "film.mp4";
        public string? Name { get; private set; }
        public bool HasMicrophone { get; private set; }

        /// <summary>What keeps a film from being saved.</summary>
        public string Trouble { get; set; } = "";
        public bool SavesAtOnce { get; set; } = true;
        public Action<string>? EndSaving { get; private set; }

        /// <summary>
        /// Reports readiness first and then repeats where the recorder stands. This is how a panel
        /// made after a sign-in can learn of a film it did not start.
        /// </summary>
        public void Initialize()
        {
            Initialized?.Invoke(true);
            if (IsRecording) Happened?.Invoke(RecorderEvent.Started, "");
            if (IsPreviewAvailable) Happened?.Invoke(RecorderEvent.PreviewAvailable, "");
        }

        public void StartRecording(string name)
        {
            Name = name;
            IsRecording = true;
            Happened?.Invoke(RecorderEvent.Started, "");
        }

        public void StopRecording()
        {
            (IsRecording, IsPreviewAvailable) = (false, true);
            Happened?.Invoke(RecorderEvent.PreviewAvailable, "");
        }

        /// <summary>
        /// The reason goes out while IsRecording is still true. Stopping afterwards reports the
        /// preview, so the part filmed so far is kept.
        /// </summary>
        public void Fail(string why)
        {
            Happened?.Invoke(RecorderEvent.Failed, why);
            StopRecording();
        }

        /// <summary>
        /// Raises no event, so the caller has to update its own state from the result.
        /// </summary>
        public bool DiscardPreview()
        {
            IsPreviewAvailable = false;
            return true;
        }

        public void SavePreview(Action<string> done)
        {
            // Stored even when the save ends at once, so that a test can end a held-back save
            // itself.
            EndSaving = done;
            if (SavesAtOnce) done(Trouble);
        }

        public void PlayPreview() => Happened?.Invoke(RecorderEvent.PreviewAvailable, "It lies in film.mp4");
        public void SharePreview() { }
        public void SetMicrophoneStatus(bool isOn) => HasMicrophone = isOn;
    }
}
