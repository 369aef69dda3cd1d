using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>The plays of a playlist to choose from: the whole window, or a column beside the whiteboard.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PlaybookUIController : OrvaneComponent<PlaybookUIController.Props>
{
    static readonly Template row = new("PlayRow", PlayRow.Build);

    public required SceneObject PlaybookCanvas { get; init; }
    public required UiRect MenuParentRect { get; init; }
    public required UiRect PlaysRect { get; init; }
    public required Dropdown PlaylistDropdown { get; init; }
    public required SceneObject ExitButtonContainer { get; init; }

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public ConfigState ConfigState;
        public PlaybookUIState PlaybookUIState;
        public VRState VrState;
    }

    IReadOnlyList<PlaylistData> Playlists => props.ConfigState.Config.PlaylistsById.Values;

    bool IsBesideBoard => props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD && !props.VrState.UsingVR;

    protected override void DidAwake() =>
        PlaylistDropdown.Changed.Add(index => Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAYLIST, Playlists[index].Id));

    protected override IReadOnlyList<Element> Render()
    {
        bool isShown = IsBesideBoard || props.ActiveModeState.ActiveMode == ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE;
        PlaybookCanvas.SetActive(isShown);
        if (!isShown) return NoChildren;

        Arrange(IsBesideBoard);
        ShowPlaylists();

        List<string> plays = props.ConfigState.Config.GetAvailablePlayIdsForPlaylist(props.PlaybookUIState.ActivePlaylistID);
        return
        [
            RecyclingVerticalGridView.Element.Parent(PlaysRect.Object).ChildTemplate(row).OrderedList(plays)
                .OnChildSetup((cell, index) => Show((PlayRow)cell, plays[index]))
                .CellSize(IsBesideBoard ? PlaylistsPanelState.PlayButtonSizeList : PlayRow.Size)
                .Spacing(PlaylistsPanelState.CellSpacing).Padding(new Padding(4, 4, 20, 20))
                .MinNumberOfColumns(1).MaxNumberOfColumns(IsBesideBoard ? 1 : 4),
        ];
    }

    void Arrange(bool isBesideBoard)
    {
        MenuParentRect.SetSizeData(isBesideBoard ? PlaybookUIState.MenuRect_Whiteboard : PlaybookUIState.MenuRect_Standard);
        PlaylistDropdown.Object.Get<UiRect>()!.SetSizeData(
            isBesideBoard ? PlaybookUIState.PlaylistDropdown_Whiteboard : PlaybookUIState.PlaylistDropdown_Standard);
        PlaysRect.OffsetMin = new Vector2(isBesideBoard ? 6 : 16, 0);
        ExitButtonContainer.SetActive(!isBesideBoard);
    }

    void ShowPlaylists()
    {
        string[] names = [.. Playlists.Select(playlist => playlist.Name)];
        if (!names.SequenceEqual(PlaylistDropdown.Options)) PlaylistDropdown.SetOptions(names);
        PlaylistDropdown.Show(Playlists.ToList().FindIndex(playlist => playlist.Id == props.PlaybookUIState.ActivePlaylistID));
    }

    void Show(PlayRow cell, string id)
    {
        if (props.ConfigState.Config.GetPlayWithId(id) is not { } play) return;
        cell.Show(play, isSelected: id == props.ActivePlayState.ActivePlay?.Id, hasRoom: !IsBesideBoard, () =>
        {
            Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, id);
            if (!IsBesideBoard) Dispatch(ACTIONS.LEARN_PANEL_WATCH_PLAY);
        });
    }
}
