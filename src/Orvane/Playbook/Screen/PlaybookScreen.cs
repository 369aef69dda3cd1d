/*
 * Builds the playbook's scene objects and wires them to their controllers. The browser with its
 * choices, list and messages is made first, and its parts go to a PlaylistsPanelController; around
 * it come the panels, the switcher, the modal menu and the canvas, which go to a
 * PlaybookUIController. Nothing here decides what is visible later: canvas, switcher and messages
 * start switched off, and the controllers turn them on from the state.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class PlaybookScreen
{
    /// <summary>
    /// The place in this array is the number stored as the sort setting, and the panel shows the
    /// stored number as the chosen option. Moving an entry would change the meaning of settings
    /// already saved.
    /// </summary>
    static readonly string[] Orders = ["A to Z", "Z to A", "New to Old", "Old to New", "Most Quizzes"];

    [SceneContent(SceneState.GameSharedSceneName, order: 40)]
    public static SceneObject Build()
    {
        SceneObject learnPanel = LearnPanel.Build(out LearnSubPanelController learn);

        SceneObject playlists = Dropdown(ButtonLook.Secondary, "playbook").Named("SelectPlaylistDropdown").Out(out Dropdown playlistDropdown);
        // The dropdown spans 2 to 212 from its anchor and the view button beside it 224 to 284,
        // which leaves a gap of 12. A change to one of them has to be matched in the other.
        SceneObject sorting = Dropdown(ButtonLook.Secondary, "sort").Named("PlaySortDropdown").Out(out Dropdown sortDropdown)
            .With(new UISettingsDropdownHandler { Setting = SETTINGS.CONFIG_SORT_TYPE, DropdownActionType = ACTIONS.SETTINGS_SET_INT })
            .Set<UiRect>(rect => rect.SetSizeData(new((0.45f, 1), (0.45f, 1), (2, -75), (212, -15), (0.5f, 0.5f))));
        sortDropdown.SetOptions(Orders);
        // The button sends whatever value it was last given; PlaylistsPanelController gives it the
        // view that is not showing, so that a press switches over.
        SceneObject asList = IconButton("list", ButtonLook.Secondary).Named("PlaysViewButton").Hinted("As a list")
            .SendsWhatIsSet(ACTIONS.SELECT_PLAY_MENU_TOGGLE_PLAYS_GRID).Out(out UIButtonHandler viewButton).Out(out StateTint viewTint)
            .With(new PlaySortSubController { Background = viewTint })
            .Set<UiRect>(rect => rect.SetSizeData(new((0.45f, 1), (0.45f, 1), (224, -75), (284, -15), (0.5f, 0.5f))));
        // Starts 92 from the right edge: 20 of margin, 60 for the exit button and a gap of 12.
        SceneObject refresh = IconButton("refresh", ButtonLook.Secondary).Named("RefreshPlaysButton").Hinted("Look for new plays")
            .Sends(ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG).Pin(Side.TopRight, 92, 15, 60, 60);
        // Takes the same corner as the refresh button. The panel controller offers refreshing in
        // authenticated mode and logging in in demo mode. Its press sends the log-out action,
        // which is how the demo is left.
        SceneObject logIn = Button("Log In", ButtonLook.Secondary, "player").Named("LogInButton").Sends(ACTIONS.SELECT_PLAY_MENU_LOG_OUT)
            .Pin(Side.TopRight, 92, 15, 132, 60);
        SceneObject exit = IconButton("close", ButtonLook.Secondary).Named("ExitButton").Sends(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU)
            .Pin(Side.TopRight, 20, 15, 60, 60);

        // The four messages share one place in the middle. The panel controller compares each with
        // a single error state, so no two of them show at once.
        SceneObject noPlaylist = Message("playbook", "No plays yet", "Your coach makes them on the website. Refresh the playbook to see whether there are any.");
        SceneObject noTeam = Message("player", "You are not in a team yet", "Ask your coach to add you to the team. Then log out and in again.");
        SceneObject noneLoaded = Message("warning", "Plays could not be loaded", "Check your connection and refresh the playbook.");
        SceneObject noPlays = Message("playbook", "This playlist is empty", "Choose another one above.");
        // The buttons above end at 15 + 60 = 75, so a top padding of 90 leaves another 15 before
        // the plays.
        SceneObject list = Box().Named("Plays").Fill(new Padding(0, 90, 0, 0)).Out(out UiRect listRect);
        SceneObject browser = Box(playlists, sorting, asList, refresh, logIn, exit, list, noPlaylist, noTeam, noneLoaded, noPlays).Named("Browser").Out(out UiRect browserRect);

        var panel = new PlaylistsPanelController
        {
            PlaylistDropdown = playlistDropdown,
            PlaySortDropdown = sortDropdown,
            PlaysViewButton = viewButton,
            RefreshButton = refresh.Get<Button>()!,
            LogInButton = logIn,
            ExitButton = exit,
            LearnPanelController = learn,
            ContainerRect = browserRect,
            PlaylistScrollview_UiRect = listRect,
            NoPlaysGotoOrvaneMessage = noPlaylist,
            NoTeamMessage = noTeam,
            NoPlaysErrorMessage = noneLoaded,
            NoPlaysInPlaylistMessage = noPlays,
        };
        // The controller sits on the object that is switched off while a report is shown, so it
        // renders again when that object is enabled.
        SceneObject plays = Box(learnPanel, browser).Named("PlaylistsPanel").Fill().With(panel);
        SceneObject panels = Box(plays).Named("Panels").Fill().Out(out UiRect panelsRect);
        // Built from the rectangle of the panels, which therefore has to exist first.
        SceneObject switcher = PanelSwitcher.Build(panelsRect).Off();
        SceneObject menu = Plate(Theme.Ink0).Named("Playbook").With(new Modal()).Out(out Modal modal).Out(out UiRect menuRect).Holding(panels, switcher);
        SceneObject canvas = new SceneObject("PlaybookCanvas", new Canvas()).Holding(menu);
        // The controller sits above the canvas and not on it: the canvas starts switched off, and
        // the controller's rendering is what switches it on.
        return new SceneObject("PlaybookMenu", new PlaybookUIController
        {
            PlaybookCanvas = canvas,
            MenuParentRect = menuRect,
            MenuModal = modal,
            Panels = panels,
            PlaylistsPanel = plays,
            PanelSwitcher = switcher,
        }).Holding(canvas.Off());
    }

    /// <summary>Stands where there is nothing to list.</summary>
    public static SceneObject Message(string icon, string title, string text) => Box(
        Icon(icon, Theme.Text2).Pin(Side.Top, 0, 0, 48, 48),
        Text(title, Theme.Heading with { Align = TextAlign.Center, MaxLines = 1 }).Pin(Side.Top, 0, 62, 420, 28),
        Text(text, Theme.Body with { Align = TextAlign.Center }, Theme.Text2).Pin(Side.Top, 0, 98, 420, 52)).Named(title).Pin(Side.Center, 0, 45, 420, 150)
            .Off();
}
