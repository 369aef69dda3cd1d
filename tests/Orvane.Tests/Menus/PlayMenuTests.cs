/*
 * Drives the play screen through clicks, keys and store actions and compares the store's state
 * with what is visible. The constructor loads a shipped playbook and the shared game scene,
 * selects a play with several options and leaves it paused in play mode, which is where each test
 * starts. The tests go both ways: a click must change the state, and a dispatched action must
 * change the controls. Waits between the steps give frames time to run, so that slides and camera
 * moves can finish before they are checked.
 */
using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane.Tests;

/// <summary>The bars around a play, used by hand.</summary>
public sealed class PlayMenuTests : StoreFixture
{
    /// <summary>
    /// Toast texts in order of appearance, with a text that equals the one before it left out. The
    /// first entry comes from the constructor's own actions.
    /// </summary>
    readonly List<string> toasts = [];

    public PlayMenuTests() : base(new Outside { Assets = DiskFiles.Shipped })
    {
        Content.Register(world);
        // Subscribed before the first dispatch, so that the toast raised during the setup is
        // caught as well.
        store.OnStoreUpdate += (_, state, _) =>
        {
            // Nobody shows them here, so each stays until the next one.
            if (state.UIState.ToastMessageState.ToastMessage is { Length: > 0 } text && text != toasts.LastOrDefault()) toasts.Add(text);
        };
        store.Dispatch(ACTIONS.SET_DEMO_CONFIG, world.Outside.Assets.ReadText("playbooks/ultimate.json"));
        store.Dispatch(ACTIONS.LOAD_DEMO_CONFIG);
        world.Scenes.LoadNow(SceneState.GameSharedSceneName);
        // The option tests need a play with at least two options. First throws if the playbook has
        // none.
        PlayData play = state.ConfigState.Config.PlaysById.Values.First(play => play.PlayOptions.Length > 1);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, play.Id);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        // The tests rely on a clock that stands still at the start: the first click on the play
        // button has to start it.
        store.Dispatch(ACTIONS.BOTTOM_MENU_PAUSE);
        world.Frames.Step();
        world.Frames.Step();
    }

    [Fact]
    public void The_play_button_starts_and_stops_the_clock()
    {
        Assert.True(state.GameSpeedState.Paused);
        hand.Click("PlayPauseButtonContainer");
        Assert.False(state.GameSpeedState.Paused);
        hand.Click("PlayPauseButtonContainer");
        Assert.True(state.GameSpeedState.Paused);
    }

    [Fact]
    public void Only_where_something_plays_is_there_a_sign_to_pause_it()
    {
        ImageSwitchButton signs = world.Scenes.Objects().Select(each => each.Get<ImageSwitchButton>()).First(found => found != null)!;
        hand.Click("PlayPauseButtonContainer");
        Assert.True(signs.ImageFalse.IsActiveSelf);
        // Paused is false both before and after this, yet the sign differs: ImageFalse while the
        // play runs, ImageTrue once the store was refreshed. The sign therefore cannot follow
        // Paused alone.
        store.Dispatch(ACTIONS.GAME_REFRESH_STORE);
        store.Dispatch(ACTIONS.SETTINGS_MENU_CLOSE_MENU);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        hand.Wait(0.1f);
        Assert.Equal((false, true), (state.GameSpeedState.Paused, signs.ImageTrue.IsActiveSelf));
    }

    [Fact]
    public void Arrows_that_move_the_time_do_not_turn_the_camera()
    {
        Vector3 before = state.CameraValuesState.CameraRotation;
        // With the slider in focus the arrow key moves the time. The rotation is compared exactly,
        // so a camera that also took the key would fail the test.
        world.Get<Focus>().Select(hand.Find("Scrubber").Get<Slider>(), isShown: true);
        hand.Hold(Key.Right, 0.2f);
        Assert.True(state.TimeState.AnimationTime > 0);
        Assert.Equal(before, state.CameraValuesState.CameraRotation);
    }

    /// <summary>In basketball the board hangs below the middle of the upper edge.</summary>
    [Fact]
    public void Over_a_players_shoulder_the_plays_name_gives_way_to_the_goal()
    {
        float middle = world.Screen.Size.X / 2;
        Assert.InRange(Plate().Center.X, middle - 5, middle + 5);
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.THIRD);
        hand.Wait(0.2f);
        Assert.InRange(Plate().Right, hand.Find("ExpandDrawerButton").Get<UiRect>()!.PixelArea.Right, middle - 100);
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.FREE);
        hand.Wait(0.2f);
        Assert.InRange(Plate().Center.X, middle - 5, middle + 5);

        // Looks the plate up at each call, since its area changes with the camera view.
        Rect Plate() => hand.Find("NamePlate").Get<UiRect>()!.PixelArea;
    }

    [Fact]
    public void Every_new_speed_is_told_once()
    {
        // The number is formatted by the current culture, so the test also holds where 0.75 is
        // written with a comma. This toast stems from the setup, which is why the next check
        // begins at index 1.
        Assert.Equal([0.75f.ToString() + "x Speed"], toasts);
        hand.Click("TimeScaleButtonContainer");
        Assert.Equal(["1x Speed"], toasts[1..]);
        Assert.Equal("1x", hand.Find("TimeScaleButtonContainer").GetBelow<Label>()!.Text);
        store.Dispatch(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT, state.GameSpeedState.PlaybackSpeedIndex);
        Assert.Equal(2, toasts.Count);
    }

    [Fact]
    public void Scrubbing_holds_the_clock_and_lets_go_wherever_the_pointer_is()
    {
        hand.Click("PlayPauseButtonContainer");
        Slider slider = hand.Find("Scrubber").Get<Slider>()!;
        Rect track = slider.Track!.PixelArea;
        // A press without a release: the running clock must stop while the pointer is down. The
        // centre of the track stands for half of the slider's Max.
        hand.Press(track.Center);
        Assert.True(state.GameSpeedState.Paused);
        Assert.Equal(slider.Max / 2, state.TimeState.AnimationTime, 0.1f);

        // The pointer is now 100 pixels past the track's right end and at a height of 600. The
        // drag must go on out there, with the time held at Max, and the release must still reach
        // the slider and start the clock again.
        hand.Move(new Vector2(track.Right + 100, 600));
        Assert.Equal(slider.Max, state.TimeState.AnimationTime, 0.01f);
        hand.Release(new Vector2(track.Right + 100, 600));
        Assert.False(state.GameSpeedState.Paused);
    }

    [Fact]
    public void A_play_that_stood_still_stands_still_after_scrubbing()
    {
        hand.Click(hand.Find("Scrubber").Get<Slider>()!.Track!.PixelArea.Center);
        float time = state.TimeState.AnimationTime;
        hand.Wait(0.3f);
        // A time above 1 shows that the click did move the play. The same time after 0.3 seconds
        // shows that letting go did not start the clock.
        Assert.Equal((true, time), (time > 1, state.TimeState.AnimationTime));
    }

    [Fact]
    public void After_its_end_a_play_stands_where_it_is_scrubbed_to_and_runs_when_started_over()
    {
        hand.Click("PlayPauseButtonContainer");
        Finish();
        // The clock was running before the end, but scrubbing back from a finished play leaves it
        // paused. That differs from scrubbing in the middle of a run, where the clock goes on
        // after the release.
        hand.Click(hand.Find("Scrubber").Get<Slider>()!.Track!.PixelArea.Center);
        float time = state.TimeState.AnimationTime;
        hand.Wait(0.3f);
        Assert.Equal((false, true, time), (state.TimeState.PlayComplete, state.GameSpeedState.Paused, state.TimeState.AnimationTime));

        Finish();
        hand.Click("RestartButtonContainer");
        hand.Wait(0.3f);
        // Starting over must both go back to the beginning and run: the upper bound rules out the
        // old time, the lower one a clock that stands still. At 0.75x speed 0.3 seconds come to
        // about 0.22.
        Assert.InRange(state.TimeState.AnimationTime, 0.1f, 1);

        Finish();
        // Another option is another course of the play, so the time returns to 0 and the play no
        // longer counts as complete.
        store.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 1);
        Assert.Equal((0, false), (state.TimeState.AnimationTime, state.TimeState.PlayComplete));

        // Brings the play to its end without playing it: the time is set to 1000, completion is
        // reported by hand, and a short wait lets the frames react.
        void Finish()
        {
            store.Dispatch(ACTIONS.TIME_SET_TIME, 1000f);
            store.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
            hand.Wait(0.1f);
        }
    }

    [Theory]
    [InlineData(CAMERA_VIEWS.FREE)]
    [InlineData(CAMERA_VIEWS.TWO_D)]
    public void Whoever_has_left_the_play_comes_back_with_one_press(CAMERA_VIEWS view)
    {
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, view);
        store.Dispatch(ACTIONS.CAMERA_SHOW_PLAY);
        // The camera must have come to rest before its position is taken, because the last check
        // compares it exactly with where the button leads back to.
        hand.Wait(2);
        Assert.False(hand.Sees("BackToPlayButton"));
        Vector3 before = state.CameraValuesState.CameraPosition;
        // Pushes the view far enough from the play for the button to appear. It was hidden just
        // before, and the click below needs it.
        for (int i = 0; i < 300; i++) store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitY);
        hand.Wait(1);
        hand.Click("BackToPlayButton");
        hand.Wait(2);
        Assert.False(hand.Sees("BackToPlayButton"));
        Assert.Equal(before, state.CameraValuesState.CameraPosition);
    }

    /// <summary>
    /// The two views tied to a player give way to FREE, while TWO_D and FREE are kept and only
    /// framed anew. The last two rows run on the whiteboard.
    /// </summary>
    [Theory]
    [InlineData(CAMERA_VIEWS.THIRD, false, CAMERA_VIEWS.FREE)]
    [InlineData(CAMERA_VIEWS.FIRST, false, CAMERA_VIEWS.FREE)]
    [InlineData(CAMERA_VIEWS.TWO_D, true, CAMERA_VIEWS.TWO_D)]
    [InlineData(CAMERA_VIEWS.FREE, true, CAMERA_VIEWS.FREE)]
    public void One_press_leads_from_every_view_to_the_whole_play(CAMERA_VIEWS view, bool onWhiteboard, CAMERA_VIEWS to)
    {
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, onWhiteboard);
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, view);
        // Nothing of this play happens behind the far end.
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_ROTATION, (view, Vector3.Zero));
        // On the whiteboard the camera is also moved away, so that there is something to come back
        // from.
        if (onWhiteboard) store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (view, new Vector3(-18, 12, 106)));
        hand.Wait(2);
        hand.Click("BackToPlayButton");
        hand.Wait(2);
        Assert.Equal((to, true, false), (state.CameraState.CameraView, state.CameraState.IsFramed, hand.Sees("BackToPlayButton")));
    }

    [Fact]
    public void Choosing_an_option_changes_the_play()
    {
        Dropdown options = hand.Find("OptionSelect").GetBelow<Dropdown>()!;
        PlayData play = state.ActivePlayState.ActivePlay!;
        Assert.Equal(play.PlayOptions.Select(option => option.optionName), options.Options);
        // Checks the way from the control to the play. The dispatch further down checks the other
        // way, from the state to the control.
        options.Value = 1;
        Assert.Equal(1, play.PlayOption);

        store.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 0);
        Assert.Equal(0, options.Value);

        // Taken from the other end of the playbook than the constructor's play. The same dropdown
        // must now list this play's options.
        PlayData other = state.ConfigState.Config.PlaysById.Values.Last(each => each.PlayOptions.Length > 1);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, other.Id);
        Assert.Equal(other.PlayOptions.Select(option => option.optionName), options.Options);
    }

    [Fact]
    public void Menus_show_where_they_belong()
    {
        Assert.True(hand.Sees("BottomControls") && hand.Sees("SelectPlaybookButton") && hand.Sees("SettingsButton") && hand.Sees("OptionSelect"));
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Assert.True(hand.Sees("BottomControls") && hand.Sees("SelectPlaybookButton") && !hand.Sees("SettingsButton"));
        Assert.Equal(0.8f, hand.Find("BottomControls").Get<UiRect>()!.AnchorMax.X);
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, false);

        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PRACTICE_MODE);
        Assert.True(hand.Sees("PracticeModeButtonStop") && !hand.Sees("PracticeModeButtonPlay") && !hand.Sees("BottomControls"));
        // In practice mode the settings button is only locked, so it is looked up and asked for
        // its state rather than for being seen. On the whiteboard above it is hidden.
        Assert.False(hand.Find("SettingsButton").Get<Button>()!.IsInteractable);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.SETTINGS_MENU_ACTIVE);
        Assert.False(hand.Sees("SelectPlaybookButton") || hand.Sees("PracticeModeButtonStop") || hand.Sees("OptionSelect"));
    }

    /// <summary>The window leaves the full screen by the same key, when nobody else had a use for it.</summary>
    [Fact]
    public void An_Escape_that_closed_the_drawer_is_used_up()
    {
        hand.Click("ExpandDrawerButton");
        hand.Wait(0.5f);
        bool isUsedUp = false;
        // Looks at the end of each frame, and |= remembers a cancel seen in any of them. Reading
        // HasCancelled once after the wait could miss it, as half a second of further frames has
        // passed by then. It must be added before the key is hit.
        world.Scenes.Permanent.Add(new SceneObject("window", new AfterAll(() => isUsedUp |= world.Get<Focus>().HasCancelled)));
        hand.Hit(Key.Escape);
        hand.Wait(0.5f);
        Assert.Equal((false, true), (hand.Sees("PlayToolsDrawer"), isUsedUp));
    }

    sealed class AfterAll(Action look) : Component
    {
        protected override void OnAfterFrame() => look();
    }

    [Fact]
    public void The_drawer_slides_in_and_its_switches_follow_the_state()
    {
        hand.Click("ExpandDrawerButton");
        hand.Wait(0.5f);
        Assert.True(hand.Sees("PlayToolsDrawer") && hand.Sees("CloseMask") && !hand.Sees("SelectPlaybookButton"));
        // An offset of 0 is the place where the drawer has slid in completely.
        Assert.Equal(0, hand.Find("PlayToolsDrawer").Get<UiRect>()!.AnchoredPosition.X);

        hand.Click("OverlaysToggle");
        Assert.False(state.ActivePlayState.OverlaysSettings.ShowOverlays);
        Toggle paths = hand.Find("PathsToggle").Get<Toggle>()!;
        // Switching the overlays off must also turn the paths off and lock their switch, as they
        // are part of what is hidden.
        Assert.Equal((false, false), (paths.IsOn, paths.IsInteractable));

        hand.Click("PlayPauseButtonContainer");
        Assert.True(!state.GameSpeedState.Paused && hand.Sees("PlayToolsDrawer"), "the play can be watched beside the tools");

        hand.Click("ExitButton");
        hand.Wait(0.5f);
        Assert.False(hand.Sees("PlayToolsDrawer") || hand.Sees("CloseMask"));

        hand.Click("ExpandDrawerButton");
        hand.Wait(0.5f);
        hand.Click("Field");
        hand.Wait(0.5f);
        Assert.True(hand.Sees("DrawPalette") && !hand.Sees("PlayToolsDrawer"), "whoever takes the pen can draw at once");
    }

    [Fact]
    public void The_palette_shows_while_there_is_something_to_draw_on()
    {
        Assert.False(hand.Sees("DrawPalette"));
        store.Dispatch(ACTIONS.PLAY_DRAWER_SET_DRAW_MODE, 1);
        Assert.True(hand.Sees("DrawPalette") && state.UIState.PlayDrawerState.ShouldDraw);
        world.Frames.Step();
        hand.Click("pan");
        Assert.False(state.UIState.PlayDrawerState.ShouldDraw);
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        // The state of the pan button depends on the surface: unusable on the whiteboard, usable
        // again once Escape has left it and drawing starts anew.
        Assert.False(hand.Find("pan").Get<Button>()!.IsUsable, "nobody moves the view of a whiteboard");
        hand.Hit(Key.Escape);
        Assert.Equal(PLAY_MODE_VIEWS.NONE, state.ActiveModeState.PlayMode);
        store.Dispatch(ACTIONS.PLAY_DRAWER_SET_DRAW_MODE, 1);
        Assert.True(hand.Find("pan").Get<Button>()!.IsUsable);

        // The colours come last in the palette, and its final button picks index 3.
        hand.Click(hand.Find("DrawPalette").GetAllBelow<Button>().Last().Object);
        Assert.Equal(3, state.UIState.PlayDrawerState.ActiveColorIndex);
        store.Dispatch(ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN);
        Assert.False(hand.Sees("DrawPalette"));
    }

    [Fact]
    public void The_followed_player_is_chosen_from_a_row_for_each_side()
    {
        store.Dispatch(ACTIONS.BOTTOM_MENU_TOGGLE_CAMERA_VIEW_MENU);
        hand.Wait(0.1f);
        store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_OPEN);
        hand.Wait(0.2f);
        PlayData play = state.ActivePlayState.ActivePlay!;
        SceneObject[] buttons = [.. hand.Find("PlayerPicker").GetAllBelow<PlayerSelectButton>().Select(button => button.Object)];
        Assert.Equal(play.Players.GetPlayers().Count, buttons.Length);

        // The last button of the row is the one most likely to lie outside the visible part, so
        // choosing it puts the scrolling to the test.
        SceneObject last = buttons.Last(button => button.Name.StartsWith("OffensePlayerButton"));
        hand.Click(last);
        hand.Wait(0.2f);
        Assert.Contains(state.ActivePlayState.ActivePlayerLabel, last.Name);
        Assert.Equal(700, last.GetBelow<Label>()!.Weight);
        UiRect row = last.GetAbove<ScrollView>()!.Object.Get<UiRect>()!;
        Assert.True(last.Get<UiRect>()!.Area.Right <= row.Area.Right, "the chosen button is scrolled into sight");

        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_DEFENSE, false);
        hand.Wait(0.1f);
        Assert.DoesNotContain(hand.Find("PlayerPicker").GetAllBelow<PlayerSelectButton>(), button => button.Object.Name.StartsWith("Defense"));
        // The player picker was opened on top of the camera view menu. Escape must close the
        // picker and leave the menu below it open.
        hand.Hit(Key.Escape);
        Assert.False(hand.Sees("ExpandedPlayerSelectPanel"));
        Assert.True(state.CameraPresetsState.CameraViewsMenuVisibility.IsVisible(), "one press closes one thing");
    }

    [Fact]
    public void Jobs_in_the_background_keep_one_entry_each()
    {
        Show(Notification.PROCESSES.UPDATE_PLAYBOOK, 0.25f);
        Show(Notification.PROCESSES.UPDATE_PLAYBOOK, 0.455f);
        Show(Notification.PROCESSES.PLAY_PREVIEW, 1.2f);
        hand.Wait(0.1f);
        // Three reports leave two entries, because the second report on the playbook replaces the
        // first. The range cuts off the 13 characters before the number: 0.455 is rounded to 46%,
        // and 1.2 is capped at 100%.
        Assert.Equal(["46%", "100%"], hand.Find("Tray").GetAllBelow<NotificationTrayElement>().Select(entry => entry.progressBarText.Text[13..]));
        store.Dispatch(ACTIONS.NOTIFICATION_TRAY_CLEAR);
        Assert.False(hand.Sees("Tray"));

        void Show(Notification.PROCESSES job, float percent) =>
            store.Dispatch(ACTIONS.NOTIFICATION_TRAY_SHOW, new Notification(job, "", percent, true, true));
    }
}
