/*
 * Frames what is known about an opponent: a bar with title, report choice, quiz switch and
 * buttons, over an area that holds one panel at a time. Render derives the whole bar from the
 * props and picks the panel by view. Choices go out as actions and come back as new props, so the
 * controller keeps no state of its own. The panel reports its scrolling to handleHeaderBackground,
 * which fades the bar's ground and the shade at the lower edge.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;
using static Orvane.PlaybookUIState;

namespace Orvane;

/// <summary>What is known about an opponent, in place of the plays: a bar to choose the game, and a panel below it.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class ScoutingUIController : OrvaneComponent<ScoutingUIController.Props>
{
    /// <summary>
    /// BarHeight sets the bar, its ground and the top inset of the panels alike, so the three stay
    /// in line. EndHeight is both the height of the lower shade and the distance over which it
    /// fades.
    /// </summary>
    const float BarHeight = 90, EndHeight = 48;

    public struct Props
    {
        public ConfigState ConfigState;
        public LoadingState LoadingState;
        public PlaybookUIState PlaybookUIState;
    }

    public required FadeGroup HeaderBackgroundCanvasGroup { get; init; }
    public required Label TitleBarHeader { get; init; }
    public required SceneObject PlayerDetailsBackButton { get; init; }
    public required Dropdown ReportDropdown { get; init; }
    public required UIToggleHandler QuizToggle { get; init; }
    public required SceneObject Panels { get; init; }
    public required FadeGroup MoreBelow { get; init; }
    public required SceneObject NoReport { get; init; }

    static string TemplatePath(Props props) => "ScoutingMenu";

    [Template("ScoutingMenu")]
    public static SceneObject Build()
    {
        SceneObject back = Button("Roster", ButtonLook.Secondary, "back").Named("RosterButton").Sends(ACTIONS.PLAYER_ROSTER_BACK);
        SceneObject header = Text("", Theme.Title with { MaxLines = 1 }).Out(out Label titleText);
        // Title and back button share this room, so Render shows one or the other. Its least width
        // of 180 still holds the button's 150.
        SceneObject title = Box(header.Fill(), back.Pin(Side.Left, 0, 0, 150, 60)).Sized(height: 60)
            .Set<LayoutElement>(room => (room.MinWidth, room.PreferredWidth) = (180, 308));
        SceneObject reports = Dropdown(ButtonLook.Secondary, "calendar").Named("ReportDropdown").Out(out Dropdown reportDropdown)
            .Sized(height: 60).Set<LayoutElement>(room => (room.MinWidth, room.PreferredWidth) = (170, 402));
        SceneObject toggle = Toggle().Named("QuizToggle")
            .With(new UIToggleHandler { MyButtonActionType = ACTIONS.SELECT_PLAY_MENU_TOGGLE_QUIZZING });
        SceneObject quiz = Row(12, default, Icon("quiz", Theme.Text2).Sized(24, 24), Text("Quiz", Theme.Control), toggle)
            .Set<HorizontalLayout>(row => row.FillsAcross = false).Sized(width: 152, height: 60);
        SceneObject refresh = IconButton("refresh", ButtonLook.Secondary).Named("RefreshReportsButton").Hinted("Look for new reports")
            .Sends(ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG).Sized(60, 60);
        SceneObject exit = IconButton("close", ButtonLook.Secondary).Named("ExitButton")
            .Sends(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU).Sized(60, 60);
        SceneObject gap = Box().Sized(width: 0).Stretched();
        // Anchored to the upper edge and reaching 90 down, just as the bar is. It comes before the
        // bar in contents, so that it lies behind the buttons, and it starts unseen until a panel
        // reports scrolling.
        SceneObject ground = Plate(Theme.Ink1).Named("BarGround").With(new FadeGroup { Opacity = 0, BlocksPointer = false })
            .Out(out FadeGroup groundFade).Fill()
            .Set<UiRect>(rect => (rect.AnchorMin, rect.OffsetMin) = (Vector2.UnitY, new Vector2(0, -BarHeight)));
        SceneObject bar = Row(12, new Padding(20, 15, 20, 15), title, reports, quiz, gap, refresh, exit).Named("Bar").Fill()
            .Set<UiRect>(rect => (rect.AnchorMin, rect.OffsetMin) = (Vector2.UnitY, new Vector2(0, -BarHeight)));

        SceneObject panels = Box().Named("Panels").Fill(new Padding(0, BarHeight, 0, 0));
        // A strip 48 high along the lower edge, ending 20 short of the right side. It lies over
        // the panels, so it must not catch the pointer, or what is under it could not be pressed.
        SceneObject moreBelow = new SceneObject("MoreBelow", new UiRect(), new FadeGroup { Opacity = 0, BlocksPointer = false },
            new Fade { Color = Theme.Ink0.WithAlpha(0), Bottom = Theme.Ink0, CatchesPointer = false }).Out(out FadeGroup more).Fill()
            .Set<UiRect>(rect => (rect.AnchorMax, rect.OffsetMax) = (Vector2.UnitX, new Vector2(-20, EndHeight)));
        SceneObject noReport = PlaybookScreen.Message("offline", "This report is not here", "Check your connection and refresh.");
        SceneObject contents = Box(ground, bar, panels, moreBelow, noReport).Named("Contents").Fill();
        return Plate(Theme.Ink0).Named("ScoutingMenu").Fill().Holding(contents).With(new ScoutingUIController
        {
            HeaderBackgroundCanvasGroup = groundFade,
            TitleBarHeader = titleText,
            PlayerDetailsBackButton = back,
            ReportDropdown = reportDropdown,
            QuizToggle = toggle.Get<UIToggleHandler>()!,
            Panels = panels,
            MoreBelow = more,
            NoReport = noReport,
        });
    }

    protected override void DidAwake() => ReportDropdown.Changed.AddLasting(selectScoutingReport);

    protected override IReadOnlyList<Element> Render()
    {
        PlaybookUIState screen = props.PlaybookUIState;
        ScoutingReport? report = props.ConfigState.ActiveScoutingReport;
        // Both views have to match: RosterView may still say PLAYER_DETAILS while another panel is
        // chosen, and the back button has no place there.
        bool isAboutPlayer = screen is { PlaybookView: PLAYBOOK_VIEW.ROSTERS, RosterView: ROSTER_VIEW.PLAYER_DETAILS };
        TitleBarHeader.Text = isAboutPlayer ? "" : getHeaderText(screen.PlaybookView);
        PlayerDetailsBackButton.SetActive(isAboutPlayer);
        // The switch follows the state and not the last press; any quiz view other than OFF counts
        // as on.
        QuizToggle.ManuallySetValue(screen.QuizView != QUIZ_VIEW.OFF);
        // The service has questions about groups and the team, not about single players.
        QuizToggle.SetInteractable(report != null && screen.PlaybookView != PLAYBOOK_VIEW.ROSTERS);
        // During loading the message is held back, since a missing report may still arrive.
        NoReport.SetActive(report == null && !props.LoadingState.IsLoading);
        populateScoutingReportsDropdown();

        // The bar is already up to date here, so another report can be chosen or looked for even
        // when there is no panel to show.
        if (report == null) return NoChildren;
        // The arm for a single player has to come before the plain ROSTERS arm, which would match
        // it as well. Views without an arm of their own fall to the team panel.
        return
        [
            screen.PlaybookView switch
            {
                PLAYBOOK_VIEW.ROSTERS when isAboutPlayer =>
                    PlayerDetailsController.Element.Parent(Panels).HeaderUpdateFunc(handleHeaderBackground),
                PLAYBOOK_VIEW.ROSTERS => RosterPanelController.Element.Parent(Panels).HeaderUpdateFunc(handleHeaderBackground),
                PLAYBOOK_VIEW.PLAYER_GROUPS => PlayerGroupsPanelController.Element.Parent(Panels).HeaderUpdateFunc(handleHeaderBackground),
                _ => TeamInfoPanelController.Element.Parent(Panels).HeaderUpdateFunc(handleHeaderBackground),
            },
        ];
    }

    protected override void Unmount() => Object.Destroy();

    /// <summary>
    /// The index counts within ScoutingReports, so the dropdown's options must keep exactly that
    /// order, without sorting or filtering.
    /// </summary>
    void selectScoutingReport(int index) =>
        Dispatch(ACTIONS.FETCH_SCOUTING_REPORT, props.ConfigState.ScoutingReportUser.ScoutingReports[index].Id);

    /// <summary>
    /// Panels call this through HeaderUpdateFunc with their scrolled contents and the scroll
    /// position.
    /// </summary>
    void handleHeaderBackground(UiRect container, float value)
    {
        HeaderBackgroundCanvasGroup.Opacity = HeaderFade.OpacityOver(container, value);
        // The product is the length still hidden below. With contents of 1000 in an area of 600, a
        // value of 0.06 leaves 24, and 24 / 48 gives half opacity; at 0 the shade is gone.
        // Contents no taller than the area give zero or less.
        MoreBelow.Opacity = value * (container.Height - Panels.Get<UiRect>()!.Height) / EndHeight;
    }

    static string getHeaderText(PLAYBOOK_VIEW view) => view switch
    {
        PLAYBOOK_VIEW.TEAM_INFO => "Team Info",
        PLAYBOOK_VIEW.ROSTERS => "Roster",
        PLAYBOOK_VIEW.PLAYER_GROUPS => "Player Groups",
        _ => "",
    };

    void populateScoutingReportsDropdown()
    {
        ScoutingReport[] reports = props.ConfigState.ScoutingReportUser.ScoutingReports;
        // The invariant culture keeps month names the same on every machine: a game on the fifth
        // of November ends in "Nov, 05".
        ReportDropdown.SetOptions(reports.Select(report =>
            string.Create(CultureInfo.InvariantCulture, $"{report.Opponent.Name}  \u00b7  {report.GameDate:MMM, dd}")));
        // The choice is found by id and not by the loaded report, so it can be marked before that
        // report is there. An id that is not in the list gives -1.
        ReportDropdown.Show(Array.FindIndex(reports, report => report.Id == props.ConfigState.ActiveScoutingReportId));
    }
}
