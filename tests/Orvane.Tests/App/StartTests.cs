/*
 * Runs the program from its initial scene with the shipped assets, and follows it through the
 * sign-in, the demo, the fields and the ways back. Start chooses between demo and sign-in and
 * loads the first scene; Settle then steps the world until loading and jobs are over, and only
 * after that do the tests compare the loaded scenes and the state. Tests with damaged files build
 * and enter a second world of their own. Most runs end with a look through the fixture's log,
 * where an error counts even if the program went on.
 */
using System.Globalization;
using Engine;
using Engine.Paint;
using Engine.Rendering;
using Engine.Ui;
using Xunit;

namespace Orvane.Tests;

public sealed class StartTests : StoreFixture
{
    const string Field = "Ultimate";

    /// <summary>
    /// Scenes are registered before a test's body runs, so a test can put its own definition in
    /// place of a shipped one, as those with a broken field do.
    /// </summary>
    public StartTests() : base(new Outside { Assets = DiskFiles.Shipped }) => Content.Register(world);

    [Theory]
    [InlineData(SPORTS.ULTIMATE, Field)]
    [InlineData(SPORTS.BASKETBALL, "Basketball")]
    [InlineData(SPORTS.SOCCER, "Soccer")]
    public void Without_a_sign_in_the_program_opens_on_the_field_with_the_first_play(SPORTS sport, string scene)
    {
        // The sport has to be chosen before the start, which picks the field to load by it.
        Configurator.Sport = sport;
        Start(opensDemoPlay: true);
        Assert.Equal(["Initial", scene, "GameShared"], Loaded());
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);
        Assert.False(state.LoadingState.IsLoading);
        Assert.Equal(state.ConfigState.TutorialPlayId, state.ActivePlayState.ActivePlay?.Id);
        // What was watched is kept under the user, and must be found again by every way into the demo.
        Assert.Equal(UserData.DemoId, Globals.GetLastUserId());
        AssertNoErrors();
    }

    /// <summary>
    /// The three cases are text that isn't JSON, an object with nothing but an empty list, and an
    /// array where an object belongs.
    /// </summary>
    [Theory]
    [InlineData("no playbook")]
    [InlineData("""{"playlists":[]}""")]
    [InlineData("[]")]
    public void A_damaged_playbook_leads_to_the_sign_in_instead_of_the_error_screen(string demo)
    {
        var assets = new MemoryFiles();
        assets.WriteText("playbooks/ultimate.json", demo);
        using var damaged = new World(new Outside { Assets = assets });
        using World.Scope scope = damaged.Enter();
        // Only the initial scene exists in this world. The way to the sign-in is therefore read
        // from the state and not from the scenes that are loaded.
        damaged.Scenes.Define(SceneState.InitialSceneName, () => new SceneObject("Start", new LoadInitialData()));
        damaged.Scenes.LoadNow(SceneState.InitialSceneName);
        damaged.Frames.Step();
        Assert.Equal((ACTIVE_MODES.STARTUP_MENU_ACTIVE, SCENES.LOGIN), (state.ActiveModeState.ActiveMode, state.SceneState.ActiveScene));
    }

    [Fact]
    public void A_court_picture_that_is_none_is_left_out()
    {
        var assets = new MemoryFiles();
        assets.Write("venues/textures/preview_ncaa.png", "no picture"u8);
        // A tiny but real PNG beside the unreadable one shows that one bad file doesn't cost the
        // other courts their pictures.
        assets.Write("venues/textures/preview_nba.png", new ImageCodec().EncodePng(new PixelImage(4, 4)));
        using var damaged = new World(new Outside { Assets = assets });
        using World.Scope scope = damaged.Enter();
        damaged.Set<IImageCodec>(new ImageCodec());
        Assert.Equal([COURT_TYPE.BASKETBALL_NBA], SportContent.For(SPORTS.BASKETBALL).ReadCourtImages(damaged).Select(court => court.Type));
    }

    [Fact]
    public void An_error_during_the_sign_in_offers_no_form_that_cannot_be_shown_there()
    {
        Start(opensDemoPlay: false);
        store.Dispatch(ACTIONS.DEV_TEST_ERROR);
        // The error screen needs a frame before the hand can see its buttons.
        world.Frames.Step();
        Assert.Equal((true, false), (hand.Sees("Continue"), hand.Sees("Submit Feedback")));
    }

    [Fact]
    public void The_room_of_a_headset_says_that_nobody_wears_one_and_stands_all_the_same()
    {
        world.Scenes.LoadNow(SceneState.VRSceneName);
        world.Frames.Step();
        // Single also fails on a second error, so the missing headset must be reported once and
        // nothing else may go wrong.
        Assert.Contains(nameof(VRNotEnabledException), Assert.Single(log, entry => entry.Kind >= LogKind.Error).Text);
        Assert.False(VRUtils.IsVRDevicePresent());
    }

    [Fact]
    public void Every_play_that_comes_along_runs_to_its_end()
    {
        Start(opensDemoPlay: true);
        ((CountedTime)world.Clock.Source).Step = 0.1;
        foreach (string id in state.ConfigState.Config.PlaysById.Keys)
        {
            store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, id);
            store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
            // StepUntil gives false if the end doesn't come, and the id then names the play that
            // hangs.
            Assert.True(world.Frames.StepUntil(() => state.TimeState.PlayComplete), id);
        }

        AssertNoErrors();
    }

    /// <summary>Turkish has another capital i, German other points in numbers, and Arabic other signs.</summary>
    [Fact]
    public void A_play_is_the_same_on_a_machine_in_any_language()
    {
        string played = FirstPlayIn("");
        Assert.All(["tr-TR", "de-DE", "ar-SA"], language => Assert.Equal(played, FirstPlayIn(language)));
    }

    /// <summary>
    /// Plays the first play in a program of its own under the given culture, and returns where the
    /// players are after two seconds. The culture is set before the program is built, so that
    /// reading the playbook is covered too.
    /// </summary>
    static string FirstPlayIn(string language)
    {
        CultureInfo before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo(language);
        try
        {
            using var program = new StartTests();
            program.Start(opensDemoPlay: true);
            program.store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
            Assert.True(program.world.Frames.StepUntil(() => program.state.TimeState.AnimationTime > 2));
            program.AssertNoErrors();
            // Numbers are written in the invariant culture; otherwise the texts would differ by
            // their decimal points even where the players stand alike.
            return string.Join('\n', program.state.PlayerTimeBasedState.PlayerInstantsById.Select(player =>
                string.Create(CultureInfo.InvariantCulture, $"{player.Key} {player.Value.LocationInstant.Location}")));
        }
        finally { CultureInfo.CurrentCulture = before; }
    }

    [Fact]
    public void What_the_user_set_last_time_holds_from_the_start()
    {
        // Stored before the start, because the setting must be there when the program reads its
        // storage.
        StorageManager.SetValue(SETTINGS.CAMERA_INVERT_Y_AXIS, true);
        Start(opensDemoPlay: true);
        Assert.True(state.SettingsState.GetSetting<bool>(SETTINGS.CAMERA_INVERT_Y_AXIS));
    }

    [Fact]
    public void Who_switches_labels_off_sees_none_over_the_players()
    {
        Start(opensDemoPlay: true);
        // Without labels at first, the empty list at the end would prove nothing.
        Assert.NotEmpty(Labels());
        hand.Click("ExpandDrawerButton");
        // The drawer gets half a second to open before something in it is clicked.
        hand.Wait(0.5f);
        hand.Click("LabelsToggle");
        hand.Wait(0.1f);
        Assert.Empty(Labels());

        // Each call searches the scenes anew. Labels that don't belong to a player's overlays are
        // not counted.
        IEnumerable<SceneObject> Labels() =>
            world.Scenes.Objects().Where(each => each.IsActive && each.Get<FieldLabel>() != null && each.GetAbove<PlayerOverlays>() != null);
    }

    [Fact]
    public void The_way_through_the_sign_in_leads_to_the_startup_menu_and_back()
    {
        Start(opensDemoPlay: false);
        Assert.Equal(["Initial", "Login"], Loaded());

        store.Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT);
        // Asked before any frame is stepped: the dispatch itself already announces what is
        // loading.
        Assert.Equal("Loading Ultimate Field", state.LoadingState.LoadingDescription);
        Settle();
        Assert.Equal(["Initial", Field, "GameShared"], Loaded());
        Assert.Equal(ACTIVE_MODES.STARTUP_MENU_ACTIVE, state.ActiveModeState.ActiveMode);
        // The field stays the active scene although GameShared is loaded after it.
        Assert.Equal(Field, world.Scenes.Active.Name);

        store.Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.LOGIN);
        Settle();
        Assert.Equal(["Initial", "Login"], Loaded());
        AssertNoErrors();
    }

    [Fact]
    public void Whoever_changes_their_mind_while_scenes_load_ends_where_they_wanted_last()
    {
        Start(opensDemoPlay: false);
        // One frame between the requests is too short for a scene to settle, so each new wish
        // meets a load under way. The last one is for the field, and no Login may be left beside
        // it.
        foreach (SCENES scene in (SCENES[])[SCENES.SPORT, SCENES.LOGIN, SCENES.SPORT, SCENES.LOGIN, SCENES.SPORT])
        {
            store.Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, scene);
            world.Frames.Step();
        }

        Settle();
        Assert.Equal(["Initial", Field, "GameShared"], Loaded());
        AssertNoErrors();
    }

    [Fact]
    public void A_field_that_cannot_be_loaded_leads_back_with_an_alert_and_can_be_tried_again()
    {
        bool isBroken = true;
        // The flag is read whenever the scene is built, so clearing it later mends the field
        // without another definition.
        world.Scenes.Define(Field, () => isBroken ? throw new InvalidDataException("broken") : new SceneObject("Fine"));
        Start(opensDemoPlay: false);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT);
        Settle();
        Assert.Equal(["Initial", "Login"], Loaded());
        // The alert carries the exception's own message as its details.
        Assert.Equal("broken", state.UIState.AlertWarningState.AlertInfo?.MoreInfo);
        Assert.Equal((SCENES.LOGIN, false), (state.SceneState.ActiveScene, state.LoadingState.IsLoading));

        isBroken = false;
        store.Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT);
        Settle();
        Assert.Equal(["Initial", Field, "GameShared"], Loaded());
    }

    [Fact]
    public void A_field_that_fails_behind_the_error_screen_leads_back_too()
    {
        world.Scenes.Define(Field, () =>
        {
            // The error screen is raised while the field is being built, and the load fails only
            // after that, so the failure happens behind it.
            store.Dispatch(ACTIONS.DEV_TEST_ERROR);
            throw new InvalidDataException("broken");
        });
        Start(opensDemoPlay: false);
        store.Dispatch(ACTIONS.SYSTEM_LOAD_SCENE, SCENES.SPORT);
        // Plain steps are used here, since Settle would also demand that loading is over. That is
        // asked only once the user has continued.
        for (int i = 0; i < 10; i++) world.Frames.Step();
        Assert.Equal(ACTIVE_MODES.ERROR, state.ActiveModeState.ActiveMode);

        store.Dispatch(ACTIONS.ERROR_CONTINUE);
        Settle();
        Assert.Equal(SCENES.LOGIN, state.SceneState.ActiveScene);
        Assert.Equal(["Initial", "Login"], Loaded());
    }

    [Fact]
    public void Through_the_sign_in_one_comes_into_the_demo_and_out_again_as_often_as_one_likes()
    {
        Start(opensDemoPlay: false);
        // The second round finds whatever the first log-out left behind.
        for (int i = 0; i < 2; i++)
        {
            Press("DemoButton");
            Assert.Equal(["Initial", Field, "GameShared"], Loaded());
            Assert.Equal(ACTIVE_MODES.STARTUP_MENU_ACTIVE, state.ActiveModeState.ActiveMode);
            Assert.NotEmpty(state.ConfigState.Config.PlaysById);
            Assert.Equal(UserData.DemoId, state.ConfigState.CurrentUserData?.Id);

            // A play is opened so that the log-out has one to clear; ActivePlay would otherwise be
            // null without its doing.
            store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, state.ConfigState.TutorialPlayId);
            store.Dispatch(ACTIONS.TOP_MENU_SETTINGS_SELECT);
            Press("LogOutButton");
            Assert.Equal(["Initial", "Login"], Loaded());
            Assert.Empty(state.ConfigState.Config.PlaysById);
            Assert.Null(state.ActivePlayState.ActivePlay);
        }

        AssertNoErrors();
    }

    /// <summary>
    /// The option must be set before the initial scene is loaded, because that scene acts on it.
    /// </summary>
    void Start(bool opensDemoPlay)
    {
        world.Get<StartOptions>().OpensDemoPlay = opensDemoPlay;
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        Settle();
    }

    void Press(string button)
    {
        hand.Click(button);
        Settle();
    }

    void Settle()
    {
        // Right after a click or dispatch nothing may be busy yet, and the condition would hold
        // too early. Ten frames give the work time to begin.
        for (int i = 0; i < 10; i++) world.Frames.Step();
        Assert.True(world.Frames.StepUntil(() => !state.LoadingState.IsLoading && !world.Jobs.IsBusy));
    }

    IEnumerable<string> Loaded() => world.Scenes.Loaded.Select(scene => scene.Name);

    /// <summary>
    /// The log reaches back to the fixture's construction, so errors from any earlier step of the
    /// test are found as well.
    /// </summary>
    void AssertNoErrors() => Assert.DoesNotContain(log, entry => entry.Kind >= LogKind.Error);
}
