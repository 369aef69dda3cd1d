/*
 * Drives the settings menu inside the fixture's world and checks both what is on screen and what
 * reaches the settings state. xUnit builds a new instance for each test case, so the constructor's
 * menu and play mode start afresh each time. Tests arrange a screen size, teams or stored settings
 * where they need them, call Open, and then act through the simulated hand or through dispatched
 * actions. The panel moves over frames, so Step has to run before its position is checked.
 */
using Engine;
using Engine.Testing;
using Engine.Ui;
using Xunit;

namespace Orvane.Tests;

public sealed class SettingsMenuTests : StoreFixture
{
    readonly SceneObject menu;

    public SettingsMenuTests()
    {
        Content.Register(world);
        menu = world.Scenes.Permanent.Add(SettingsMenuTemplate.Screen());
        // Closing the menu has to lead back to this mode, which one of the tests checks at its
        // end, so it is set before anything opens.
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        Step(2);
    }

    SceneObject Canvas => menu.Find("SettingsMenuCanvas")!;
    /// <summary>
    /// Throws with the missing name, so a renamed object fails with that name and not with a null
    /// reference further on.
    /// </summary>
    SceneObject Find(string name) => menu.Find(name) ?? throw new ArgumentException(name);

    void Step(int frames)
    {
        for (int i = 0; i < frames; i++) world.Frames.Step();
    }

    /// <summary>
    /// The canvas must be active right after the dispatch, before any frame runs. The panel gets 20
    /// frames to arrive and must then rest at Y 0, so tests go on with a menu that stands still.
    /// </summary>
    void Open()
    {
        store.Dispatch(ACTIONS.TOP_MENU_SETTINGS_SELECT);
        Assert.True(Canvas.IsActive);
        Step(20);
        Assert.Equal(0, Find("Panel").Get<UiRect>()!.AnchoredPosition.Y);
    }

    /// <summary>
    /// 640 by 360 has the same shape as 1280 by 720 but expects one column, so the layout cannot be
    /// chosen by aspect ratio alone.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, false)]
    [InlineData(400, 720, true)]
    [InlineData(640, 360, true)]
    public void A_small_window_has_one_column_large_enough_for_fingers(float width, float height, bool isOneColumn)
    {
        world.Screen.Resize(new(width, height), 1);
        world.Scenes.Permanent.Add(CameraController.InGameShared());
        Step(2);
        Open();
        // The column count is read from the hierarchy: with one column the log-out button lies in
        // the container three levels above the tutorial button, with two it lies elsewhere.
        Assert.Equal(isOneColumn, Find("LogOutButton").IsWithin(Find("ViewTutorialButton").Parent!.Parent!.Parent!));
        // The height is multiplied by the canvas scale before it is compared. A button 56 high
        // passes at a scale of 0.5, which gives 28, and fails at 0.4, which gives 22.4.
        Assert.InRange(Find("LogOutButton").Get<UiRect>()!.Height * Canvas.Get<Canvas>()!.Scale, 28, 60);
    }

    [Fact]
    public void A_larger_screen_hides_no_row()
    {
        world.Screen.Resize(new(1280, 1024), 1);
        world.Scenes.Permanent.Add(CameraController.InGameShared());
        Step(2);
        // Face masks are switched on by hand and a jersey is stored below, so that these rows take
        // up room when the height is judged.
        Find("FaceMasks").SetActive(true);
        var team = new TeamConfigurationState.Team("Reds");
        team.AddJersey(new TeamConfigurationState.Jersey { Label = "Home" });
        store.Dispatch(ACTIONS.STORE_TEAM_CONFIG, team);
        Open();
        Assert.True(Find("Panel").Get<UiRect>()!.Width < Canvas.Get<Canvas>()!.Size.X);
        // A vertical range of 0 means that there is nothing to scroll. The check before it makes
        // sure that the panel did not get there by filling the whole width.
        Assert.Equal(0, menu.GetBelow<ScrollView>()!.Range.Y);
    }

    [Fact]
    public void Every_choice_takes_effect_at_once_and_survives_a_restart()
    {
        Open();
        hand.Click(Find("Women"));
        hand.Click(Find("InvertYAxis").GetBelow<Toggle>()!.Object);
        SceneObject slider = Find("TouchCamera").Find("ZoomSlider")!;
        // Aims just inside the far corner of the track, 1 and 3 short of its maximum, which has to
        // give the top step, 10.
        hand.Click(slider.Get<Slider>()!.Track!.PixelArea.Max - new System.Numerics.Vector2(1, 3));
        hand.Click(Find("Footer").GetBelow<Toggle>()!.Object);
        SettingsState settings = state.SettingsState;
        Assert.Equal((1, 10), (settings.GetSetting<int>(SETTINGS.RADIO_PLAYER_MODELS), settings.GetSetting<int>(SETTINGS.CAMERA_TOUCH_SPEED_ZOOM)));
        Assert.Equal((true, false), (settings.GetSetting<bool>(SETTINGS.CAMERA_INVERT_Y_AXIS), settings.GetSetting<bool>(SETTINGS.PERMISSIONS_REPORT_ERRORS)));

        // The second world is built from the same Outside, so the preferences must be saved before
        // it starts.
        world.Preferences.Save();
        using var next = new World(world.Outside);
        using World.Scope inside = next.Enter();
        store.Dispatch(ACTIONS.INITIALIZE_SETTINGS_FROM_STORAGE);
        Assert.Equal(1, state.SettingsState.GetSetting<int>(SETTINGS.RADIO_PLAYER_MODELS));
        Assert.True(state.SettingsState.GetSetting<bool>(SETTINGS.CAMERA_INVERT_Y_AXIS));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void The_field_is_offered_when_there_is_something_to_choose(int courts, bool isOffered)
    {
        Configurator.Sport = SPORTS.BASKETBALL;
        var team = new TeamConfigurationState.Team("Reds");
        for (int i = 0; i < courts; i++) team.AddCourt(new TeamConfigurationState.Court { Label = $"Hall {i}" });
        store.Dispatch(ACTIONS.STORE_TEAM_CONFIG, team);
        Open();
        Assert.Equal(isOffered, Find("CustomCourts").IsActive);
    }

    [Fact]
    public void Each_list_of_jerseys_shows_its_own_teams_choice()
    {
        var team = new TeamConfigurationState.Team("Reds");
        foreach (string label in (string[])["Home", "Away"]) team.AddJersey(new TeamConfigurationState.Jersey { Label = label });
        store.Dispatch(ACTIONS.STORE_TEAM_CONFIG, team);
        store.Dispatch(ACTIONS.SET_JERSEY_OFFENSE_BY_LABEL, "Home");
        store.Dispatch(ACTIONS.SET_JERSEY_DEFENSE_BY_LABEL, "Away");
        Open();
        // Options indexed by Value gives the text that is showing. The offense list comes first
        // and the defense list second, and different jerseys reveal a list that shows the other's
        // choice.
        Assert.Equal(["Home", "Away"], Find("CustomJerseys").GetAllBelow<Dropdown>().Select(list => list.Options[list.Value]));
    }

    [Fact]
    public void Jerseys_of_several_teams_are_told_apart()
    {
        // A jersey is listed with its team's id in front, as in "Reds: Home", but one of the
        // default team stands as plain "Home". "Default" comes before them all.
        foreach (string id in (string[])["Reds", "Seniors", TeamConfigurationState.DefaultTeamId])
        {
            var team = new TeamConfigurationState.Team(id);
            team.AddJersey(new TeamConfigurationState.Jersey { Label = "Home" });
            store.Dispatch(ACTIONS.STORE_TEAM_CONFIG, team);
        }

        Open();
        Assert.All(Find("CustomJerseys").GetAllBelow<Dropdown>(), list => Assert.Equal(["Default", "Reds: Home", "Seniors: Home", "Home"], list.Options));
    }

    [Fact]
    public void Controls_follow_the_state_and_reset_puts_the_camera_back()
    {
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE, 9));
        Open();
        Slider slider = Find("JoystickCamera").Find("MoveSlider")!.Get<Slider>()!;
        Assert.Equal(9, slider.Value);
        // Single fails unless exactly one button carries the reset action. The slider found
        // earlier is kept, so the check below shows that the open control itself moves from 9 back
        // to 5.
        hand.Click(menu.GetAllBelow<UIButtonHandler>().Single(each => each.MyButtonActionType == ACTIONS.SETTINGS_MENU_RESET_CAMERA).Object);
        Assert.Equal(5, slider.Value);
    }

    [Fact]
    public void Defaults_come_back_only_after_a_yes_and_leave_permissions_alone()
    {
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE, 9));
        store.Dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.PERMISSIONS_REPORT_ERRORS, false));
        Open();
        // The order matters: the first three answers must leave the speed at 9, and only the last
        // changes it to 5. Enter counts as a no here, so a hasty key press restores nothing.
        foreach ((Action answer, int speed) in new (Action, int)[]
            { (() => hand.Hit(Key.Escape), 9), (() => hand.Hit(Key.Enter), 9), (() => hand.Click("Keep My Settings"), 9), (() => hand.Click("Restore"), 5) })
        {
            hand.Click("Restore Defaults");
            answer();
            Assert.False(Find("Confirmation").IsActive);
            Assert.Equal(speed, state.SettingsState.GetSetting<int>(SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE));
        }

        Assert.False(state.SettingsState.GetSetting<bool>(SETTINGS.PERMISSIONS_REPORT_ERRORS));
        // Escape was among the answers, and it may close the confirmation only, not the menu
        // behind it.
        Assert.True(Canvas.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_headset_has_no_choice_of_sticks_and_no_touch(bool isInHeadset)
    {
        world.Input.UsesHeadset = isInHeadset;
        Open();
        Assert.Equal((!isInHeadset, !isInHeadset, true), (Find("ControlTypeButtons").IsActive, Find("TouchCamera").IsActive, Find("JoystickCamera").IsActive));
    }

    [Fact]
    public void Closing_and_opening_in_one_breath_ends_open()
    {
        Open();
        hand.Click(Find("ExitButton"));
        // No frame runs between the click and this dispatch, so the menu is reopened while it is
        // still closing. The 60 frames that follow, three times what Open allows, give a late end
        // of the closing time to hide the canvas wrongly.
        store.Dispatch(ACTIONS.TOP_MENU_SETTINGS_SELECT);
        Step(60);
        Assert.True(Canvas.IsActive);
        Assert.Equal(0, Find("Panel").Get<UiRect>()!.AnchoredPosition.Y);
        hand.Hit(Key.Escape);
        Step(20);
        Assert.False(Canvas.IsActive);
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);
    }

    [Fact]
    public void Feedback_is_kept_whole_when_it_cannot_be_sent_and_the_user_is_told_so()
    {
        Open();
        hand.Click(Find("WriteFeedbackButton"));
        Button submit = Find("SubmitFeedbackButton").Get<Button>()!;
        hand.Click(Find("FeedbackContent"));
        hand.Type(new string('a', 19));
        Assert.False(submit.IsInteractable);
        Find("FeedbackContent").Get<TextField>()!.Text = new string('a', 1500);
        hand.Click(Find("FeedbackEmail"));
        hand.Type("me@home.example");
        hand.Click(submit.Object);
        // The outcome arrives some frames after the click, so the test waits for the alert and
        // then gives the form three more frames to follow.
        world.Frames.StepUntil(() => state.UIState.AlertWarningState.Visible());
        Step(3);

        // Single also fails when the feedback was written twice or not at all. The full 1500
        // characters must be in the file.
        Assert.Equal($"Feedback: {new string('a', 1500)}\nEmail: me@home.example", world.Outside.Data.ReadText(Assert.Single(world.Outside.Data.List(FeedbackDelivery.Folder))));
        Assert.Equal("Feedback Saved", state.UIState.AlertWarningState.AlertInfo!.Value.Title);
        Assert.False(Find("FeedbackModal").IsActive);
        Assert.Equal(("", false), (Find("FeedbackContent").Get<TextField>()!.Text, submit.IsInteractable));
    }
}
