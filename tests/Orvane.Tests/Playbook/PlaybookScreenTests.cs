using System.Numerics;
using Engine;
using Engine.Ui;
using Orvane.Tests.App;

namespace Orvane.Tests.Ui;

/// <summary>Choosing a play from the playbook, by hand.</summary>
public sealed class PlaybookScreenTests : StoreFixture
{
    public PlaybookScreenTests() : base(new Outside { Assets = new DiskFiles(Path.Combine(AppContext.BaseDirectory, "assets")) })
    {
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        Assert.True(world.Frames.StepUntil(() => state.SceneState.ActiveScene == SCENES.SPORT && !state.LoadingState.IsLoading && IsShown("SelectPlaybookButton")));
        Click("SelectPlaybookButton");
        Settle();
    }

    [Fact]
    public void A_play_is_found_read_about_and_watched()
    {
        Assert.True(IsShown("PlaybookCanvas") && !IsShown("BottomControls"));
        Dropdown playlists = Find("SelectPlaylistDropdown").Get<Dropdown>()!;
        playlists.Value = 2;
        Assert.Equal(["Cup Slides", "Force to the Line", "Switch Deep"], ShownPlays());
        Find("SortPlaysDropdown").Get<Dropdown>()!.Value = (int)SORTING.ALPHA_REVERSE;
        Assert.Equal(["Switch Deep", "Force to the Line", "Cup Slides"], ShownPlays());

        Choose("Force to the Line");
        Assert.Equal("Force to the Line", Find("PlayName").Get<Label>()!.Text);
        Assert.True(IsShown("PlaybookCanvas"), "there is something to read before the play is watched");

        Click("WatchPlay");
        Settle();
        Assert.False(IsShown("PlaybookCanvas"));
        Assert.Equal(("Force to the Line", false), (state.ActivePlayState.ActivePlay!.Name, state.GameSpeedState.Paused));
        Assert.True(state.TimeState.AnimationTime > 0);
        Assert.True(state.CameraValuesState.CameraPosition.Y > 5, "the camera comes to the play");

        Click("SelectPlaybookButton");
        Settle();
        Assert.True(IsShown("PlaybookCanvas") && state.GameSpeedState.Paused);
        Assert.Equal(2, playlists.Value);
        Assert.Single(Cards(), card => card.playSelectedOutline.IsActive && card.nameText.Text == "Force to the Line");
    }

    [Fact]
    public void Another_option_is_chosen_before_watching()
    {
        Choose("Vertical Stack Read");
        SceneObject[] options = [.. Find("PlayOptions").GetAllBelow<PlayOptionButtonController>().Select(option => option.Object)];
        Assert.Equal(["OU", "DS", "RS"], options.Select(option => option.GetBelow<Label>()!.Text));
        options[2].Get<Button>()!.Click();
        Assert.Equal(2, state.ActivePlayState.ActivePlay!.PlayOption);
        Assert.Equal([false, false, true], options.Select(option => option.Get<PlayOptionButtonController>()!.background.Object.IsActive));

        Choose("Give-and-Go Strike");
        Assert.False(IsShown("PlayOptions"), "a single option is no choice");
    }

    [Fact]
    public void Nothing_leads_to_where_there_is_no_way_back()
    {
        foreach (Button button in Find("PlaybookCanvas").GetAllBelow<Button>())
        {
            if (!button.IsUsable) continue;
            button.Click();
            Settle();
            Assert.True(IsShown("PlaybookCanvas") || IsShown("SelectPlaybookButton"), button.Object.Name);
            store.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
            Settle();
        }

        world.Input.Post(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
        Settle();
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);
    }

    [Fact]
    public void Beside_the_whiteboard_it_is_a_list_that_can_clear_the_board()
    {
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU);
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Settle();
        Assert.True(IsShown("PlaybookCanvas") && IsShown("BottomControls") && !IsShown("LearnPanel") && !IsShown("ExitButton"));
        Assert.False(Find("SelectPlaybookButton").Get<Button>()!.IsInteractable, "it is open already");
        Assert.Equal("Clear Play", Cards()[0].nameText.Text);
        Cards()[0].button.Click();
        Assert.Null(state.ActivePlayState.ActivePlay);
        Cards()[1].button.Click();
        Assert.NotNull(state.ActivePlayState.ActivePlay);
    }

    [Fact]
    public void What_was_watched_to_its_end_is_known_the_next_time()
    {
        Choose("Vertical Stack Read");
        Click("WatchPlay");
        ((CountedTime)world.Clock.Source).Step = 0.1;
        Assert.True(world.Frames.StepUntil(() => state.TimeState.PlayComplete));
        Click("SelectPlaybookButton");
        Settle();
        Assert.Equal([true, false, false], state.ConfigState.PlayProgressionsById["ult-02"].Watched);
        Assert.Equal(1 / 3f, Cards().Single(card => card.nameText.Text == "Vertical Stack Read").watchPlayIndicator.image.FillAmount, 0.01f);

        state.ConfigState.PlayProgressionsById.Clear();
        store.Dispatch(ACTIONS.CONFIG_LOADED);
        Settle();
        Assert.Equal([true, false, false], state.ConfigState.PlayProgressionsById["ult-02"].Watched);
    }

    void Choose(string play)
    {
        Cards().Single(card => card.nameText.Text == play).button.Click();
        Settle();
    }

    /// <summary>From the upper left on.</summary>
    List<PlaySelectSubController> Cards() =>
        [.. Find("PlaybookCanvas").GetAllBelow<PlaySelectSubController>().OrderBy(card => -card.GetUiRect().Area.Y).ThenBy(card => card.GetUiRect().Area.X)];

    IEnumerable<string> ShownPlays()
    {
        Settle();
        return Cards().Where(card => card.progression.IsActive).Select(card => card.nameText.Text);
    }

    SceneObject Find(string name) => world.Scenes.Objects().Where(each => each.Name == name).MaxBy(each => each.IsActive)!;

    bool IsShown(string name) => Find(name).IsActive;

    void Click(string name)
    {
        Vector2 middle = Find(name).Get<UiRect>()!.PixelArea.Center;
        foreach (InputKind kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp])
        {
            world.Input.Post(new InputEvent(kind) { Position = middle });
            world.Frames.Step();
        }
    }

    void Settle() => world.Frames.StepUntil(() => false, 4);
}
