/*
 * Lists the opponent's players as pressable cards, or a message when the report names none. Render
 * passes a newly active report to Show, which fills a pool of cards that is kept from one report
 * to the next. Each card holds the ids its buttons send, so a press tells the rest of the program
 * which player was meant.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The opponent's players with their faces and numbers; a press on one shows more.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class RosterPanelController : ReportPanel
{
    public const string Unknown = "N/A";

    public required SceneObject PlayerCardsContainer { get; init; }
    public required SceneObject Nobody { get; init; }

    /// <summary>
    /// Grows to the longest roster shown so far and does not shrink; spare cards are hidden. Their
    /// order is that of the players in the report.
    /// </summary>
    readonly List<PlayerCardSubController> playerCards = [];
    ScoutingReport? shown;

    static string TemplatePath(Props props) => "RosterPanel";

    [Template("RosterPanel")]
    public static SceneObject Build()
    {
        SceneObject cards = Box().Named("Players").Fitted()
            .With(new CardLayout { LeastWidth = 330, Spacing = 12, Padding = new Padding(20, 8, 20, 20) });
        SceneObject nobody = PlaybookScreen.Message("team", "No players yet", "This report names none.");
        return Box(Scrolling(cards, barInset: 6).Fill(), nobody).Named("RosterPanel").Fill()
            .With(new RosterPanelController { PlayerCardsContainer = cards, Nobody = nobody });
    }

    /// <summary>
    /// PlayerDetailsController uses this too, so a player without a number reads the same in both
    /// panels.
    /// </summary>
    public static string NumberOf(ScoutingReportPlayer player) => player.JerseyNumber.Length > 0 ? player.JerseyNumber : Unknown;

    protected override IReadOnlyList<Element> Render()
    {
        // While no report is active the former cards stay as they are, and the same report is not
        // filled in twice.
        if (props.ConfigState.ActiveScoutingReport is { } report && report != shown) Show(shown = report);
        return NoChildren;
    }

    void Show(ScoutingReport report)
    {
        ScoutingReportPlayer[] players = report.Opponent.Players;
        // Only the missing cards are made: after a roster of 12, one of 15 adds three.
        while (playerCards.Count < players.Length)
        {
            playerCards.Add(new PlayerCardSubController());
            PlayerCardsContainer.Add(playerCards[^1].Object);
        }

        // This goes over the whole pool and not just the players, since a roster of 10 after one
        // of 12 has to hide the last two cards.
        for (int i = 0; i < playerCards.Count; i++)
        {
            playerCards[i].Object.SetActive(i < players.Length);
            if (i < players.Length) playerCards[i].Show(players[i]);
        }

        Nobody.SetActive(players.Length == 0);
    }

    sealed class PlayerCardSubController
    {
        readonly WebPicture face;
        readonly Label name, number;
        readonly UIButtonHandler button, startQuiz;
        readonly SceneObject startQuizButton;

        public PlayerCardSubController()
        {
            TextStyle large = Theme.Body with { Size = 24, LineHeight = 30, Wraps = false, MaxLines = 1 };
            startQuizButton = IconButton("quiz", ButtonLook.Secondary).Named("StartQuizButton").Hinted("Quiz about this player")
                .SendsWhatIsSet(ACTIONS.SELECT_PLAY_MENU_START_QUIZ).Out(out startQuiz).Sized(56, 56).Off();
            // The name starts from no width and stretches, so it gets what the face, the number
            // and the quiz button leave. A long one is held to a single line, as the card's height
            // is fixed.
            SceneObject contents = Row(16, new Padding(16, 0, 20, 0), PlayerFace.Round(56, out face),
                Text("", large).Out(out name).Sized(width: 0).Stretched(),
                Text("", Theme.Heading, Theme.Text2).Out(out number), startQuizButton)
                .Set<HorizontalLayout>(row => row.FillsAcross = false);
            Object = Pressable(ButtonLook.Secondary).Named("PlayerCard").Sized(height: 88)
                .SendsWhatIsSet(ACTIONS.PLAYER_ROSTER_PLAYER_DETAILS).Out(out button).Holding(contents.Fill());
        }

        public SceneObject Object { get; }

        public void Show(ScoutingReportPlayer player)
        {
            (name.Text, number.Text) = (player.FullName, NumberOf(player));
            // Cards are used again for other players, so both ids have to be renewed along with
            // the texts; otherwise a press would send the former player's id.
            button.SetData(player.StatSourceId);
            startQuiz.SetData((QUESTION_SUBJECT.PLAYER_STATS, player.StatSourceId));
            face.Show(player);
        }

        /// <summary>For a service that has questions about single players; until then the button stays hidden.</summary>
        public void SetQuizVisibility(bool visible) => startQuizButton.SetActive(visible);
    }
}
