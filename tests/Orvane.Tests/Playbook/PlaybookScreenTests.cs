/*
 * Drives the playbook screen in a running world the way a user does, with clicks, keys and a
 * controller, and compares what is visible with the store's state. The constructor loads the first
 * scene and opens the playbook, so the tests start inside it. Input goes through hand or is
 * dispatched to the store, Settle then lets the world run on, and Cards and ShownPlays read the
 * cards in the order the eye meets them. Tests about progress empty the one in memory and dispatch
 * CONFIG_LOADED, so that what they see next must have been saved.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Testing;
using Engine.Ui;

namespace Orvane.Tests;

/// <summary>Choosing a play from the playbook, by hand.</summary>
public sealed class PlaybookScreenTests : StoreFixture
{
    /// <summary>
    /// The data files are a TroubledFiles, so that a test can fill the disk later. The content is
    /// registered before the first scene is loaded. The sport scene being active is not enough to
    /// go on: loading must be over and the button visible, or the click below would miss.
    /// </summary>
    public PlaybookScreenTests() : base(new Outside { Assets = DiskFiles.Shipped, Data = new TroubledFiles() })
    {
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        Assert.True(world.Frames.StepUntil(() =>
            state.SceneState.ActiveScene == SCENES.SPORT && !state.LoadingState.IsLoading && hand.Sees("SelectPlaybookButton")));
        hand.Click("SelectPlaybookButton");
        Settle();
    }

    [Fact]
    public void A_play_is_found_read_about_and_watched()
    {
        Assert.True(hand.Sees("PlaybookCanvas") && !hand.Sees("BottomControls"));
        // Kept for the whole test: its value is read again after the playbook was closed and
        // reopened.
        Dropdown playlists = hand.Find("SelectPlaylistDropdown").Get<Dropdown>()!;
        playlists.Value = 2;
        Assert.Equal(["Cup Slides", "Force to the Line", "Switch Deep"], ShownPlays());
        hand.Find("PlaySortDropdown").Get<Dropdown>()!.Value = (int)SORTING.ALPHA_REVERSE;
        Assert.Equal(["Switch Deep", "Force to the Line", "Cup Slides"], ShownPlays());
        // Switches from pictures to a list: rows 50 high without a preview, in the same order. The
        // second click further down brings back cards of 240.
        hand.Click("PlaysViewButton");
        Assert.Equal(["Switch Deep", "Force to the Line", "Cup Slides"], ShownPlays());
        Assert.All(Cards(), card => Assert.Equal((50, false), (card.GetUiRect().Height, card.previewMask.Object.IsActive)));
        Vector2 window = world.Screen.Size;
        // In a window of 0.6 times the width the rows must still end near the right edge of the
        // exit button, at most 20 before it and 1 beyond.
        world.Screen.Resize(window with { X = 0.6f * window.X }, 1);
        Settle();
        float edge = hand.Find("ExitButton").Get<UiRect>()!.PixelArea.Right;
        Assert.All(Cards(), card => Assert.InRange(card.GetUiRect().PixelArea.Right, edge - 20, edge + 1));
        world.Screen.Resize(window, 1);
        Settle();
        hand.Click("PlaysViewButton");
        Assert.All(Cards(), card => Assert.Equal(240, card.GetUiRect().Height));

        // Choosing only selects the play; the playbook stays open until it is watched.
        Choose("Force to the Line");
        Assert.Equal("Force to the Line", hand.Find("PlayName").Get<Label>()!.Text);
        Assert.True(hand.Sees("PlaybookCanvas"), "there is something to read before the play is watched");

        hand.Click("WatchPlay");
        Settle();
        Assert.False(hand.Sees("PlaybookCanvas"));
        // A play opened for watching waits at its start. Time runs only after the click on play
        // below.
        Assert.Equal(("Force to the Line", true), (state.ActivePlayState.ActivePlay!.Name, state.GameSpeedState.Paused));
        hand.Click("PlayPauseButtonContainer");
        Assert.True(state.TimeState.AnimationTime > 0);
        Assert.True(state.CameraValuesState.CameraPosition.Y > 5, "the camera comes to the play");

        // Going back pauses the running play and finds the playlist and the outlined card as they
        // were left.
        hand.Click("SelectPlaybookButton");
        Settle();
        Assert.True(hand.Sees("PlaybookCanvas") && state.GameSpeedState.Paused);
        Assert.Equal(2, playlists.Value);
        Assert.Single(Cards(), card => card.playSelectedOutline.IsActive && card.nameText.Text == "Force to the Line");
    }

    [Fact]
    public void Whoever_works_with_keys_sees_where_they_are_in_and_out_of_every_menu()
    {
        // Leaves the playbook that the constructor opened, so the keys begin on the field.
        hand.Hit(Key.Escape);
        Settle();
        Focus focus = world.Get<Focus>();
        List<string?> reached = [];
        foreach (Key key in (Key[])[
            Key.Tab, Key.Enter, Key.Escape, Key.Enter, Key.Left, Key.Enter,
            Key.Tab, Key.Tab, Key.Enter, Key.Tab, Key.Escape, Key.Tab, Key.Enter, Key.Escape, Key.Tab, Key.Enter, Key.Escape])
        {
            hand.Hit(key);
            // The focus is read only after 0.6 seconds, when a menu that the key opened or closed
            // has had time to move it.
            hand.Wait(0.6f);
            // An invisible focus counts as none, so null in the list means that the user sees no
            // selection.
            reached.Add(focus.IsShown ? focus.Selected?.Object.Name : null);
        }

        // A chosen play gives the keys back to the field.
        Assert.Equal([
            "SelectPlaybookButton", "PlayButton", "SelectPlaybookButton", "PlayButton", "PlayButton", null,
            "SelectPlaybookButton", "ExpandDrawerButton", "ExitButton", "ControlsToggle", "ExpandDrawerButton",
            "PracticeModeButtonPlay", "GoButton", "PracticeModeButtonPlay", "SettingsButton", "Men", "SettingsButton"], reached);

        // The button in focus goes with the end of the play, and the focus must land on the
        // restart button instead of being lost.
        focus.Select(hand.Find("PlayPauseButtonContainer").Get<Button>(), isShown: true);
        store.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
        hand.Wait(0.1f);
        Assert.Equal("RestartButtonContainer", focus.Selected?.Object.Name);
    }

    [Fact]
    public void A_play_is_chosen_with_a_controller()
    {
        hand.Click("ExitButton");
        Settle();
        Press(pad => pad with { Start = true });
        // Opening by controller puts a visible focus on a card right away, so a direction works
        // without selecting anything first.
        Assert.Equal("Give-and-Go Strike", Reached());
        Press(pad => pad with { Pad = -System.Numerics.Vector2.UnitX });
        Assert.Equal("Dump and Swing", Reached());
        // Unlike a single click, this button watches the play at once: the playbook is gone
        // afterwards.
        Press(pad => pad with { South = true });
        Assert.Equal(("Dump and Swing", false), (state.ActivePlayState.ActivePlay!.Name, hand.Sees("PlaybookCanvas")));

        Press(pad => pad with { Start = true });
        Press(pad => pad with { East = true });
        Assert.False(hand.Sees("PlaybookCanvas"));
        // After closing without a choice no selection may remain behind on a card that is no
        // longer seen.
        Assert.Null(world.Get<Focus>().Selected);

        // Gives the name on the card in focus, or null if no focus is shown or the selected object
        // has no such label.
        string? Reached() => world.Get<Focus>() is { IsShown: true, Selected: { } card } ? card.Object.Find("Name")?.Get<Label>()?.Text : null;

        void Press(Func<ControllerState, ControllerState> push)
        {
            hand.Use(push);
            hand.Wait(0.6f);
        }
    }

    [Fact]
    public void Another_option_is_chosen_before_watching()
    {
        Choose("Vertical Stack Read");
        SceneObject[] options = [.. hand.Find("PlayOptions").GetAllBelow<PlayOptionButtonController>().Select(option => option.Object)];
        Assert.Equal(["OU", "DS", "RS"], options.Select(option => option.GetBelow<Label>()!.Text));
        hand.Click(options[2]);
        // Options count from 0, so the third button sets 2.
        Assert.Equal(2, state.ActivePlayState.ActivePlay!.PlayOption);
        Assert.Equal([false, false, true], options.Select(option => option.Get<PlayOptionButtonController>()!.background.Object.IsActive));

        // This play has one option, and the row of options is hidden rather than shown with one
        // entry.
        Choose("Give-and-Go Strike");
        Assert.False(hand.Sees("PlayOptions"), "a single option is no choice");
    }

    [Fact]
    public void Nothing_leads_to_where_there_is_no_way_back()
    {
        // The buttons are clicked one after another in the same world, so each starts from
        // whatever the ones before have left behind.
        foreach (Button button in hand.Find("PlaybookCanvas").GetAllBelow<Button>())
        {
            if (!button.IsUsable) continue;
            button.Click();
            Settle();
            // The practice setup covers the field; its exit has to be taken before the way back
            // can be seen.
            if (hand.Sees("PracticeModeSetupCanvas")) hand.Click("ExitButton");
            Settle();
            // A way back is either the playbook itself or the button that opens it. The button's
            // name tells which one led astray.
            Assert.True(hand.Sees("PlaybookCanvas") || hand.Sees("SelectPlaybookButton"), button.Object.Name);
            // Opens the playbook again for the next button, wherever this one has led.
            store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
            Settle();
        }

        hand.Hit(Key.Escape);
        Settle();
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);
    }

    [Fact]
    public void Beside_the_whiteboard_it_is_a_list_that_can_clear_the_board()
    {
        // The full playbook is closed first, so what is seen afterwards was brought up by the
        // whiteboard.
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU);
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Settle();
        Assert.True(hand.Sees("PlaybookCanvas") && hand.Sees("BottomControls") && !hand.Sees("LearnPanel") && !hand.Sees("ExitButton"));
        // In this list the first card is no play but empties the board, which moves the first real
        // play to index 1.
        Assert.Equal("Clear Play", Cards()[0].nameText.Text);
        hand.Click(Cards()[0].button.Object);
        Assert.Null(state.ActivePlayState.ActivePlay);
        hand.Click(Cards()[1].button.Object);
        Assert.NotNull(state.ActivePlayState.ActivePlay);

        // The same button now turns the list into the full playbook, with its panel and exit and
        // without the bottom controls.
        hand.Click("SelectPlaybookButton");
        Settle();
        Assert.True(hand.Sees("LearnPanel") && hand.Sees("ExitButton") && !hand.Sees("BottomControls"));
    }

    [Fact]
    public void In_a_long_playbook_a_play_gets_its_picture_when_somebody_scrolls_to_it()
    {
        // Kept to compare with: a card that shows this very image has only the bare field and no
        // drawn play yet.
        var field = new PixelImage(4, 8);
        store.Dispatch(ACTIONS.STORE_COURT_IMAGE, (COURT_TYPE.NONE, field));
        // There are 20 more plays than previews are kept, numbered from 100. "Play 199" below
        // exists only if MostPreviews is at least 80.
        var ids = Enumerable.Range(100, PlaybookUIState.MostPreviews + 20);
        store.Dispatch(ACTIONS.LOAD_CONFIG, Quizbook.Of([.. ids.Select(id => ($"{id}", new[] { Quizbook.Option() }))]));
        store.Dispatch(ACTIONS.CONFIG_AUTHENTICATE);
        store.Dispatch(ACTIONS.CONFIG_LOADED);
        Settle();
        // An offset far beyond the length of the list, to bring the last cards into view.
        Cards()[0].Object.GetAbove<ScrollView>()!.Offset = new Vector2(0, 100_000);
        // The cards are looked up again at each step, and one that is missing or still shows the
        // bare field just means waiting longer.
        Assert.True(world.Frames.StepUntil(() =>
            Cards().Find(card => card.nameText.Text == "Play 199")?.previewImage.Sprite is PictureSprite { Picture: var picture } && picture != field));
    }

    [Fact]
    public void A_double_click_on_a_card_or_enter_watches_the_play()
    {
        SceneObject card = Cards().First(card => card.nameText.Text == "Vertical Stack Read").button.Object;
        hand.Click(card);
        // A second between the first two clicks keeps them from counting as a double click. The
        // third follows the second directly and does.
        hand.Wait(1);
        hand.Click(card);
        Assert.Equal(ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE, state.ActiveModeState.ActiveMode);
        hand.Click(card);
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);

        store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
        Settle();
        world.Get<Focus>().Select(Cards().First(card => card.nameText.Text == "Horizontal Stack").button, isShown: true);
        hand.Hit(Key.Enter);
        Assert.Equal(("Horizontal Stack", ACTIVE_MODES.PLAY_MODE), (state.ActivePlayState.ActivePlay!.Name, state.ActiveModeState.ActiveMode));
    }

    [Fact]
    public void What_was_watched_to_its_end_is_known_the_next_time()
    {
        Choose("Vertical Stack Read");
        hand.Click("WatchPlay");
        hand.Click("PlayPauseButtonContainer");
        ((CountedTime)world.Clock.Source).Step = 0.1;
        // The clock goes forward 0.1 seconds a step from here on, which brings the play to its end
        // in few steps.
        Assert.True(world.Frames.StepUntil(() => state.TimeState.PlayComplete));
        hand.Click("SelectPlaybookButton");
        Settle();
        Assert.Equal([true, false, false], state.ConfigState.PlayProgressionsById["ult-02"].Watched);
        // One of three options was watched, so a third of the ring is filled.
        Assert.Equal(1 / 3f, Cards().Single(card => card.nameText.Text == "Vertical Stack Read").watchPlayIndicator.image.FillAmount, 0.01f);

        // The coach adds options while the program runs.
        PlayProgressionData shorter = PlayProgressionData.For("ult-02", 1);
        // This progress knows a single option, while the play has three. Completing option 2 must
        // lengthen the list and keep the first entry: [true] becomes [true, false, true].
        shorter.Watch(0);
        state.ConfigState.PlayProgressionsById["ult-02"] = shorter;
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU);
        store.Dispatch(ACTIONS.SYSTEM_PLAY_SET_OPTION, 2);
        store.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);
        Assert.Equal([true, false, true], state.ConfigState.PlayProgressionsById["ult-02"].Watched);

        // With the memory emptied, the lengthened progress can only come back from what was saved.
        state.ConfigState.PlayProgressionsById.Clear();
        store.Dispatch(ACTIONS.CONFIG_LOADED);
        Settle();
        Assert.Equal([true, false, true], state.ConfigState.PlayProgressionsById["ult-02"].Watched);
    }

    [Fact]
    public void What_is_watched_while_the_playbook_comes_in_takes_nothing_from_before()
    {
        Choose("Vertical Stack Read");
        hand.Click("WatchPlay");
        // Option 0 is saved first, then option 2 with nothing in memory. Saving just what memory
        // holds would lose the first, so the end result shows that the stored progress was merged
        // in.
        foreach (int option in (int[])[0, 2])
        {
            // Nobody has read yet what was reached before.
            state.ConfigState.PlayProgressionsById.Clear();
            store.Dispatch(ACTIONS.SYSTEM_PLAY_SET_OPTION, option);
            store.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
            Settle();
        }

        state.ConfigState.PlayProgressionsById.Clear();
        store.Dispatch(ACTIONS.CONFIG_LOADED);
        Settle();
        Assert.Equal([true, false, true], state.ConfigState.PlayProgressionsById["ult-02"].Watched);
    }

    /// <summary>
    /// Room is made either while the program runs on, where a later attempt must save, or just
    /// before it quits, where quitting must do it.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_full_disk_is_told_once_and_what_was_watched_is_kept_as_soon_as_there_is_room(bool isRoomMadeAtTheEnd)
    {
        var disk = (TroubledFiles)world.Outside.Data;
        disk.IsFull = true;
        Choose("Vertical Stack Read");
        hand.Click("WatchPlay");
        store.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
        hand.Wait(1);
        Assert.True(hand.Sees("AlertWarning"));
        hand.Hit(Key.Enter);
        // The disk is still full for longer than the wait between attempts, and the user must not
        // be told a second time.
        hand.Wait(SavingTrouble.Patience + 1);
        Assert.False(hand.Sees("AlertWarning"));

        disk.IsFull = false;
        if (isRoomMadeAtTheEnd) world.Quit();
        else hand.Wait(SavingTrouble.Patience + 1);
        Settle();
        // Memory is emptied only now, after the saving: before that it was the only place that
        // held the progress.
        state.ConfigState.PlayProgressionsById.Clear();
        store.Dispatch(ACTIONS.CONFIG_LOADED);
        Settle();
        Assert.Equal([true, false, false], state.ConfigState.PlayProgressionsById["ult-02"].Watched);
    }

    [Fact]
    public void What_one_user_has_watched_does_not_count_for_the_next()
    {
        Choose("Vertical Stack Read");
        hand.Click("WatchPlay");
        store.Dispatch(ACTIONS.SYSTEM_PLAY_COMPLETE);
        Settle();
        // First brings the progress back from the store under the first user, so there is
        // something that the change of user has to remove.
        state.ConfigState.PlayProgressionsById.Clear();
        store.Dispatch(ACTIONS.CONFIG_LOADED);
        Globals.SetToAuthMode();
        Globals.SetLastUserId("another");
        Settle();
        Assert.DoesNotContain("ult-02", state.ConfigState.PlayProgressionsById.Keys);
    }

    /// <summary>
    /// Needs exactly one card of that name, otherwise Single throws. This is one click, so the play
    /// is selected and not watched.
    /// </summary>
    void Choose(string play)
    {
        hand.Click(Cards().Single(card => card.nameText.Text == play).button.Object);
        Settle();
    }

    /// <summary>From the upper left on.</summary>
    List<PlaySelectSubController> Cards() =>
        [.. hand.Find("PlaybookCanvas").GetAllBelow<PlaySelectSubController>()
            .OrderBy(card => -card.GetUiRect().Area.Y).ThenBy(card => card.GetUiRect().Area.X)];

    /// <summary>
    /// Lets the screen settle first, because a new playlist or sorting shows only after some
    /// frames. Cards whose progression is inactive are left out.
    /// </summary>
    IEnumerable<string> ShownPlays()
    {
        Settle();
        return Cards().Where(card => card.progression.IsActive).Select(card => card.nameText.Text);
    }

    /// <summary>
    /// The condition never holds, so the world always runs up to the limit of 4 and the result says
    /// nothing.
    /// </summary>
    void Settle() => world.Frames.StepUntil(() => false, 4);
}
