/*
 * Fills the two rows of the shared VRMenuRows template with buttons that dispatch actions or open
 * the networking menu. DidAwake finds the rows, and Render then makes the buttons from the current
 * props, with two more while a play is active.
 */
using Kelvo;

namespace Orvane;

/// <summary>Around a play in a headset: large buttons in place of the small ones at a window's edge.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class VRMainMenu : OrvaneComponent<VRMainMenu.Props>
{
    VRMenuRows rows;

    public struct Props
    {
        public ActivePlayState ActivePlayState;
        public ConfigState ConfigState;
        public PlaybookUIState PlaybookUIState;
        public PlayDrawerUIState PlayDrawerState;
    }

    static string TemplatePath(Props props) => VRMenuRows.TemplatePath;

    /// <summary>
    /// Has to come before Render, which gets its buttons from rows; the rows are looked up by name
    /// in the mounted object.
    /// </summary>
    protected override void DidAwake() => rows = new(Object);

    protected override IReadOnlyList<Element> Render()
    {
        // The open drawer lies in the same place.
        Object.Children[0].SetActive(!props.PlayDrawerState.PlayDrawerActive);
        List<Element> buttons = [rows.Tall("Change Play", "exchange", () => Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU))];
        if (props.ActivePlayState.IsPlayActive())
        {
            buttons.Add(rows.Tall("Practice\nPlay", SideMenu.SportIcon(), () => Dispatch(ACTIONS.TOP_MENU_PRACTICE_START)));
            buttons.Add(rows.Tall("Quiz\nPlaylist", "timer", QuizPlaylist));
        }

        // One flat list serves both rows: Tall and Low set the parent of the button they make.
        return
        [
            .. buttons,
            rows.Low("Play Tools", "bars", () => Dispatch(ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN)),
            rows.Low("Controls", "gamepad", () => Dispatch(ACTIONS.GO_TO_ROUTE, Routes.VrControls)),
            rows.Low("Settings", "settings", () => Dispatch(ACTIONS.TOP_MENU_SETTINGS_SELECT)),
            rows.Low("Connect", "network", () => NetworkingMenuUIController.Open(Dispatch)),
        ];
    }

    protected override void Unmount() => Object.Destroy();

    void QuizPlaylist()
    {
        // Read at the press, not when the button is made. The id may be null, and a playlist
        // without questions gets an alert instead of a quiz.
        string? id = props.PlaybookUIState.ActivePlaylistID;
        if (props.ConfigState.NumQuizzablePlays(id) > 0)
        {
            Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ);
            return;
        }

        Config playbook = props.ConfigState.Config;
        // The lookup is reached after the id is known to exist. The leading space belongs to the
        // name, so without one the sentence still reads "This playlist doesn't".
        string name = playbook.PlaylistWithIdExists(id) ? $" ({playbook.PlaylistsById[id!].Name})" : "";
        Dispatch(ACTIONS.ALERT_POST, new AlertInfo(
            $"This playlist{name} doesn't contain any questions in it. Coaches can add questions to plays in the play editor on the Orvane website.",
            "", "No Questions In This Playlist"));
    }
}
