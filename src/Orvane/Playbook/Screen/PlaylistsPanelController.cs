/*
 * Runs the part of the playbook where plays are chosen: the choices above, a recycled grid or list
 * of cells, the messages for when there is nothing to list, and the learn panel for the active
 * play. Render arranges the panels first, because the cell width is read from a rectangle that
 * this moves, and then gives the grid a callback that turns an id into an Entry for
 * PlaySelectSubController. Presses leave as dispatched actions, and their results come back
 * through the props. Plays met without a picture gather in a list that OnFrame reports.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>The plays of a playlist to choose from, and what there is to know about the chosen one.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PlaylistsPanelController : OrvaneComponent<PlaylistsPanelController.Props>
{
    /// <summary>The part of the window's width that the learn panel takes.</summary>
    public const float LearnPanelShare = 0.25f;

    /// <summary>Of the learn panel where it lies below the plays, in a window that is higher than wide.</summary>
    const float LearnPanelHeight = 500;

    /// <summary>Brings the grid in line with the choices above it, and the list into the middle of its column.</summary>
    const float MarginOfGrid = 16, MarginOfList = 24;

    /// <summary>Beside the whiteboard of a small window, where names need all the width that the chosen play's outline leaves.</summary>
    const int MarginOfNarrowList = 10;

    /// <summary>In less room the choices above the plays would lie over each other.</summary>
    const float RoomForPlaysView = 945;

    /// <summary>
    /// The tutorial can be the active play without the learn panel offering its usual content for
    /// it.
    /// </summary>
    const string TutorialId = "tutorial";

    static readonly Template PlaySelectButtonTemplate = new("PlayCard", PlayCard.Build);

    /// <summary>Plays whose cards have come into sight with an empty field. They are told after the rendering or scrolling that filled the cards.</summary>
    readonly List<string> withoutPicture = [];

    public struct Props
    {
        public ActivePlayState ActivePlayState;
        public ActiveModeState ActiveModeState;
        public ConfigState ConfigState;
        public PlaybookUIState PlaybookUIState;
        public SettingsState SettingsState;
        public PlaylistsPanelState PlaylistsState;
        public VRState VrState;
    }

    public required Dropdown PlaylistDropdown { get; init; }
    public required Dropdown PlaySortDropdown { get; init; }
    public required UIButtonHandler PlaysViewButton { get; init; }
    public required Button RefreshButton { get; init; }

    /// <summary>Leads from the demo to the team's own plays.</summary>
    public required SceneObject LogInButton { get; init; }
    public required SceneObject ExitButton { get; init; }
    public required LearnSubPanelController LearnPanelController { get; init; }
    public required UiRect ContainerRect { get; init; }
    public required UiRect PlaylistScrollview_UiRect { get; init; }
    public required SceneObject NoPlaysGotoOrvaneMessage { get; init; }
    public required SceneObject NoTeamMessage { get; init; }
    public required SceneObject NoPlaysErrorMessage { get; init; }
    public required SceneObject NoPlaysInPlaylistMessage { get; init; }

    /// <summary>
    /// In VR the whiteboard mode does not count, and the panel keeps its full layout.
    /// </summary>
    bool IsWhiteboard => props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD && !props.VrState.UsingVR;

    Config Playbook => props.ConfigState.Config;

    protected override void DidAwake()
    {
        // The dropdown reports a position, which is looked up in the same collection that
        // ShowChoices lists the names from. Sorting or filtering the names there would make a
        // choice select the wrong playlist.
        PlaylistDropdown.Changed.Add(index => Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAYLIST, Playbook.PlaylistsById.GetItem(index).Key));
        // Cell widths are worked out in Render, so a list or the narrow whiteboard needs a full
        // render when the window changes. For the grid it is enough to move the panels.
        NarrowWindow.Follow(Object, () =>
        {
            // Rows are as wide as the window lets them be.
            if (mounted && (IsWhiteboard || props.PlaybookUIState.PlaysView == PlaybookUIState.PLAYS_VIEW.LIST)) RunRender();
            else Arrange();
        });
        LearnPanelController.playQuiz.Object.Get<Button>()!.Clicked.AddLasting(QuizPlay);
    }

    /// <summary>What was not shown has missed renders.</summary>
    protected override void OnEnabled()
    {
        // Render returns early while the object is inactive, so coming back has to make up for
        // changes in the meantime. Before mounting there is nothing to catch up on.
        if (mounted) RunRender();
    }

    protected override void OnFrame()
    {
        if (withoutPicture.Count == 0) return;
        // Copied and cleared before the dispatch, so that ids added while the action is handled
        // stay in the list for the next frame and are not wiped out with the old ones.
        string[] missing = [.. withoutPicture];
        withoutPicture.Clear();
        Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAY_PREVIEWS_MISSING, missing);
    }

    protected override IReadOnlyList<Element> Render()
    {
        // Saves the work while a report takes the panel's place; OnEnabled renders again later.
        if (!Object.IsActive) return NoChildren;
        // Has to come before the width of the scroll view is read below, since it sets the anchors
        // and offsets on which that width depends.
        LayOut();
        ShowChoices();
        ShowActivePlay();
        ERROR_PANEL error = props.PlaylistsState.ErrorState;
        // Each message is compared with the one error state, so a new state also takes the former
        // message away.
        NoPlaysGotoOrvaneMessage.SetActive(error == ERROR_PANEL.GOTO_ORVANE);
        NoTeamMessage.SetActive(error == ERROR_PANEL.NO_TEAM);
        NoPlaysErrorMessage.SetActive(error == ERROR_PANEL.NO_PLAYS_ERROR);
        NoPlaysInPlaylistMessage.SetActive(error == ERROR_PANEL.NO_PLAYS);

        bool isList = props.PlaybookUIState.PlaysView == PlaybookUIState.PLAYS_VIEW.LIST;
        (int left, int right, int top, int bottom) = PlaylistsPanelState.CellPadding;
        // Only the left side gets the extra margin; the list beside the whiteboard gets 24 and
        // everything else 16.
        var padding = new Padding(left + (isList && IsWhiteboard ? MarginOfList : MarginOfGrid), top, right, bottom);
        Vector2 cell = isList ? PlaylistsPanelState.PlayButtonSizeList : PlaylistsPanelState.PlayButtonSizeGrid;
        float width = PlaylistScrollview_UiRect.Width;
        // Away from the whiteboard a row fills what the padding leaves: in a width of 900 with 40
        // of padding it is 860 wide.
        if (isList && !IsWhiteboard) cell.X = width - padding.Width;
        else if (isList && width < cell.X + padding.Width)
        {
            // Beside the whiteboard a row shrinks only if it must, and is then centred. For a cell
            // of 288, a width of 300 gives min(288, 280) = 280 with 10 on each side; a width of
            // 310 leaves the cell at 288 with 11 on each side.
            cell.X = MathF.Min(cell.X, width - 2 * MarginOfNarrowList);
            float beside = (width - cell.X) / 2;
            padding = new Padding(beside, top, beside, bottom);
        }

        // The grid gets ids and not plays; playButtonSetup looks each one up when a cell is
        // filled, so a play that has not arrived can still hold its place. One column at least and
        // at most makes the list, three to ten the grid.
        Element plays = RecyclingVerticalGridView.Element.Parent(PlaylistScrollview_UiRect.Object).ChildTemplate(PlaySelectButtonTemplate)
            .OrderedList(props.PlaylistsState.CurrentDisplayedPlays).OnChildSetup(playButtonSetup)
            .CellSize(cell)
            .MinNumberOfColumns(isList ? 1 : 3).MaxNumberOfColumns(isList ? 1 : 10)
            .Padding(padding).Spacing(PlaylistsPanelState.CellSpacing);
        return props.PlaybookUIState.OptionQuizMenuVisible.IsVisible() ? [plays, OptionQuizMenuController.Element] : [plays];
    }

    void LayOut()
    {
        LearnPanelController.Object.SetActive(!IsWhiteboard);
        PlaySortDropdown.Object.SetActive(!IsWhiteboard);
        ExitButton.SetActive(!IsWhiteboard);
        // Refreshing is for authenticated use; while the configuration loads, the button stays in
        // view but cannot be pressed.
        RefreshButton.Object.SetActive(Globals.IsAuthMode() && !IsWhiteboard);
        // Hidden as well when the start options open a play of the demo directly.
        LogInButton.SetActive(Globals.IsDemoMode() && !IsWhiteboard && !World.Get<StartOptions>().OpensDemoPlay);
        RefreshButton.IsInteractable = props.ConfigState.ConfigStatus != CONFIG_STATUS.LOADING;
        bool isList = props.PlaybookUIState.PlaysView == PlaybookUIState.PLAYS_VIEW.LIST;
        // The button holds the view that a press leads to, so it is given the opposite of the
        // current one, while its light shows whether the list is on.
        PlaysViewButton.SetData(isList ? PlaybookUIState.PLAYS_VIEW.GRID : PlaybookUIState.PLAYS_VIEW.LIST);
        PlaysViewButton.Object.Get<PlaySortSubController>()!.SetOn(isList);
        Arrange();
        PlaylistDropdown.Object.Get<UiRect>()!.SetSizeData(IsWhiteboard
            ? PlaybookUIState.PlaylistDropdown_Whiteboard : PlaybookUIState.PlaylistDropdown_Standard);
    }

    /// <summary>The learn panel stands beside the plays, or below them.</summary>
    void Arrange()
    {
        // Beside the whiteboard the learn panel is hidden, so a narrow window makes no difference
        // there.
        bool isBelow = !IsWhiteboard && NarrowWindow.Holds(Object);
        UiRect learn = LearnPanelController.Object.Get<UiRect>()!;
        // Below the plays the panel spans the full width, with its top edge 500 units above the
        // bottom; beside them it takes a quarter of the width and the full height. The container's
        // anchor and offset below mirror these numbers, so that the two never overlap.
        learn.AnchorMax = isBelow ? Vector2.UnitX : new Vector2(LearnPanelShare, 1);
        learn.OffsetMax = new Vector2(0, isBelow ? LearnPanelHeight : 0);
        // Beside the plays it also stands beside the switcher, and reaches the window's edge.
        learn.OffsetMin = new Vector2(0, props.PlaybookUIState.HasScoutingReport && !IsWhiteboard && !isBelow ? -PanelSwitcher.Height : 0);
        // Without a learn panel at the side the plays begin at the left edge, otherwise where its
        // quarter ends.
        ContainerRect.AnchorMin = new Vector2(IsWhiteboard || isBelow ? 0 : LearnPanelShare, 0);
        ContainerRect.OffsetMin = new Vector2(0, isBelow ? LearnPanelHeight : 0);
        // Read last, because the anchors set above decide the width. With the learn panel at the
        // side, a parent 1260 wide leaves 0.75 * 1260 = 945, just enough for the button.
        PlaysViewButton.Object.SetActive(!IsWhiteboard && ContainerRect.Width >= RoomForPlaysView);
    }

    void ShowChoices()
    {
        List<PlaylistData> playlists = Playbook.PlaylistsById.Values;
        PlaylistDropdown.SetOptions(playlists.Select(playlist => playlist.Name));
        // The position is -1 if the active playlist is not among those loaded; the dropdown is
        // then left as it is.
        int active = playlists.FindIndex(playlist => playlist.Id == props.PlaybookUIState.ActivePlaylistID);
        if (active >= 0) PlaylistDropdown.Show(active);
        PlaySortDropdown.Show(props.SettingsState.GetSetting<int>(SETTINGS.CONFIG_SORT_TYPE));
    }

    void ShowActivePlay()
    {
        PlayData? play = props.ActivePlayState.ActivePlay;
        LearnPanelController.UpdateContentVisibility(play != null && play.Id != TutorialId);
        // A play that has no recorded progress gets a fresh record with as many options as the
        // play has, so the panel need not deal with null.
        if (play != null) LearnPanelController.UpdatePlayInfo(play, ProgressOf(play.Id) ?? PlayProgressionData.For(play.Id, play.PlayOptions.Length));
    }

    /// <summary>
    /// Null both for a missing id and for a play without a record; the cells read it as no
    /// progress, and ShowActivePlay puts a new record in its place.
    /// </summary>
    PlayProgressionData? ProgressOf(string? playId) => playId == null ? null : props.ConfigState.PlayProgressionsById.GetValueOrDefault(playId);

    /// <summary>
    /// Called by the grid for a cell coming into use, with its place in the displayed list. That
    /// list mixes play ids with three identifiers for buttons, so these are matched first and
    /// whatever is left counts as a play's id.
    /// </summary>
    void playButtonSetup(IRecycle cell, int index)
    {
        PlaySelectSubController.Entry entry = props.PlaylistsState.CurrentDisplayedPlays[index] switch
        {
            PlaylistsPanelState.ClearButtonIdentifier => ClearPlay(),
            PlaylistsPanelState.WatchButtonIdentifier => WatchPlaylist(),
            PlaylistsPanelState.QuizButtonIdentifier => QuizPlaylist(),
            var id => Play(id),
        };
        ((PlaySelectSubController)cell).RenderButton(entry, props.PlaybookUIState.PlaysView, IsWhiteboard);
    }

    PlaySelectSubController.Entry Play(string? id)
    {
        // Null as long as the configuration lacks the play. The entry then has no name, picture or
        // action and is not usable, which makes the cell draw an empty plate.
        PlayData? play = Playbook.GetPlayWithId(id);
        return new()
        {
            Play = play,
            Progression = ProgressOf(id),
            Name = play?.Name ?? "",
            Data = "",
            Picture = play == null ? null : PictureOf(play),
            Action = play == null ? null : () => Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, play.Id),
            Open = play == null || IsWhiteboard ? null : () => Dispatch(ACTIONS.LEARN_PANEL_WATCH_PLAY),
            IsSelected = play != null && play.Id == props.ActivePlayState.ActivePlay?.Id,
            IsUsable = play != null,
        };
    }

    /// <summary>The empty field until the play has a picture of its own.</summary>
    Sprite? PictureOf(PlayData play)
    {
        // A missing preview is noted here and not dispatched, since this runs in the middle of
        // filling cells; OnFrame sends the collected ids. Until a later render finds the preview,
        // the general court image stands in, or no picture if that is missing too.
        PixelImage? own = props.PlaybookUIState.PlayPreviewsByPlayId.GetValueOrDefault(play.Id);
        if (own == null) withoutPicture.Add(play.Id);
        PixelImage? image = own ?? props.ConfigState.CourtImageByType.GetValueOrDefault(COURT_TYPE.NONE);
        return image == null ? null : (Sprite)image;
    }

    /// <summary>
    /// Has neither a play nor a picture, so the cell goes by its type alone, and a double click
    /// does no more than a single one.
    /// </summary>
    PlaySelectSubController.Entry ClearPlay() => new()
    {
        Type = PlaylistsPanelState.BUTTON_TYPE.CLEAR_PLAY,
        Name = "Clear Play",
        Data = "",
        Action = () => Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, ""),
        IsUsable = true,
    };

    /// <summary>
    /// Play stays null; the type keeps the cell from taking it for a play still on its way. The
    /// number counts the plays available in the active playlist, and the button is greyed until the
    /// user is authenticated.
    /// </summary>
    PlaySelectSubController.Entry WatchPlaylist() => new()
    {
        Type = PlaylistsPanelState.BUTTON_TYPE.PLAYLIST_WATCH,
        Name = "Watch this Playlist",
        Data = Plays(Playbook.GetAvailablePlayIdsForPlaylist(props.PlaybookUIState.ActivePlaylistID).Count),
        Picture = Sprite.Icon("watch"),
        Action = () => Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_WATCH),
        IsUsable = props.ConfigState.IsAuthenticated,
    };

    /// <summary>
    /// The number comes ready from the state and covers only plays that can be quizzed, so it can
    /// differ from the one on the watch button.
    /// </summary>
    PlaySelectSubController.Entry QuizPlaylist() => new()
    {
        Type = PlaylistsPanelState.BUTTON_TYPE.PLAYLIST_QUIZ,
        Name = "Quiz this Playlist",
        Data = Plays(props.PlaylistsState.numQuizzablePlays),
        Picture = Sprite.Icon("quiz"),
        Action = () => Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ),
        IsUsable = props.ConfigState.IsAuthenticated,
    };

    /// <summary>Whoever has options to choose from is asked first.</summary>
    void QuizPlay()
    {
        // The pattern fails for no active play and for one with 0 or 1 quizzes, and the quiz
        // action is then sent at once. From 2 quizzes on, the menu of options opens instead.
        if (props.ActivePlayState.ActivePlay is not { NumQuizzes: > 1 } play)
        {
            Dispatch(ACTIONS.LEARN_PANEL_PLAY_QUIZ);
            return;
        }

        Dispatch(ACTIONS.OPTION_QUIZ_OPEN_MENU);
        // Sent after the menu has been opened, so that it starts with the option that the play is
        // currently set to.
        Dispatch(ACTIONS.OPTION_QUIZ_TOGGLE_OPTION, (true, play.PlayOption));
    }

    static string Plays(int count) => $"{count} play{(count >= 2 ? "s" : "")}";
}
