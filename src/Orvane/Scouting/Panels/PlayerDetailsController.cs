/*
 * Shows one opposing player on a scrolling page: a card with face, name, number and measures,
 * beside blocks of box score figures. Build makes the tree and hands the parts that change to the
 * controller, and DidAwake ties the card's width to that of the panel. Render then looks up the
 * focused player in the active report and calls Show when that player differs from the one last
 * shown, so the blocks are not rebuilt on each render.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>One player of the opponent: who that is, and a block for each figure of the latest game.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class PlayerDetailsController : ReportPanel
{
    /// <summary>
    /// The card takes 36 percent of the panel's width, but stays at 260 in panels narrower than
    /// about 722 and at 400 in those wider than about 1111.
    /// </summary>
    const float Edge = 20, NarrowestCard = 260, WidestCard = 400, ShareOfCard = 0.36f;

    public required UiRect Card { get; init; }
    public required WebPicture PlayerPicture { get; init; }
    public required Label PlayerName { get; init; }
    public required Label PlayerNumber { get; init; }
    public required Label height { get; init; }
    public required Label weight { get; init; }
    public required SceneObject StatsTitle { get; init; }
    public required SceneObject PlayerDetailsStats { get; init; }
    public required SceneObject NoStats { get; init; }

    /// <summary>
    /// Render sets this together with its call of Show. Set alone, it would leave the former
    /// player's figures standing under the new one.
    /// </summary>
    ScoutingReportPlayer? shown;

    static string TemplatePath(Props props) => "PlayerDetails";

    [Template("PlayerDetails")]
    public static SceneObject Build()
    {
        SceneObject picture = PlayerFace.Build(out WebPicture face, PlayerFace.RoundAbove(Theme.PanelRadius)).Named("Picture");
        SceneObject person = Row(12, new Padding(24, 0, 24, 0),
            Text("", Theme.Body with { Size = 24, LineHeight = 30, MaxLines = 2 }).Out(out Label name).Sized(width: 0).Stretched(),
            Text("", new TextStyle(56, 900, Theme.Text1)).Out(out Label number)).Set<HorizontalLayout>(row => row.FillsAcross = false);
        SceneObject body = Row(12, new Padding(24, 4, 24, 24), Measure("Height", out Label height), Measure("Weight", out Label weight));
        SceneObject card = Plate(Theme.Ink1, Theme.PanelRadius).Named("PlayerCard").With(new VerticalLayout { Spacing = 8 })
            .Out(out UiRect cardRect).Holding(picture, person, body);

        SceneObject title = Text("Latest game", Theme.Section);
        SceneObject blocks = Box().Named("Stats").With(new CardLayout { LeastWidth = 175, Spacing = 12 });
        SceneObject noStats = Text("This report has no figures of this player.", Theme.Body, Theme.Text2).Off();
        SceneObject stats = Column(12, default, title, blocks, noStats).Sized(width: 0).Stretched();
        SceneObject contents = Row(Edge, new Padding(Edge, 8, Edge, Edge), card, stats)
            .Set<HorizontalLayout>(row => (row.FillsAcross, row.Vertical) = (false, TextVertical.Top)).Fitted();
        return Box(Scrolling(contents, barInset: 6).Fill()).Named("PlayerDetails").Fill().With(new PlayerDetailsController
        {
            Card = cardRect,
            PlayerPicture = face,
            PlayerName = name,
            PlayerNumber = number,
            height = height,
            weight = weight,
            StatsTitle = title,
            PlayerDetailsStats = blocks,
            NoStats = noStats,
        });
    }

    static SceneObject Measure(string caption, out Label value) =>
        Column(2, default, Text(caption, Theme.Caption, Theme.Text2), Text("", Theme.Section).Out(out value)).Sized(width: 0).Stretched();

    /// <summary>
    /// SizeChanged covers later resizes, while the direct call gives the card its size at once. The
    /// base call ties the scroll view to HeaderUpdateFunc, so the bar above would hear nothing
    /// without it.
    /// </summary>
    protected override void DidAwake()
    {
        Object.Get<UiRect>()!.SizeChanged += LayOut;
        LayOut();
        base.DidAwake();
    }

    protected override IReadOnlyList<Element> Render()
    {
        // Without a report, or with an id that finds nobody, this is null and the page keeps what
        // it showed last.
        ScoutingReportPlayer? player = props.ConfigState.ActiveScoutingReport?.Opponent.GetPlayerWithId(props.PlaybookUIState.FocusedPlayerId);
        if (player != null && player != shown) Show(shown = player);
        return NoChildren;
    }

    void LayOut()
    {
        // A panel 1000 wide gives a card of 360, and the picture's ratio of 4 to 3 then makes it
        // 270 high.
        float width = Math.Clamp(Object.Get<UiRect>()!.Width * ShareOfCard, NarrowestCard, WidestCard);
        Card.Object.Sized(width: width);
        PlayerPicture.Object.Sized(height: width / PlayerFace.Ratio);
    }

    void Show(ScoutingReportPlayer player)
    {
        PlayerPicture.Show(player);
        (PlayerName.Text, PlayerNumber.Text) = (player.FullName, RosterPanelController.NumberOf(player));
        // Height counts inches: 79 becomes 6' 7" by whole division and remainder. Zero or less
        // counts as not known.
        height.Text = player.Height > 0 ? $"{player.Height / 12}' {player.Height % 12}\"" : RosterPanelController.Unknown;
        weight.Text = player.Weight > 0 ? $"{player.Weight} lbs" : RosterPanelController.Unknown;
        // The walk goes over a copy, since destroying a block may change the list of children.
        foreach (SceneObject block in PlayerDetailsStats.Children.ToArray()) block.Destroy();
        // A missing box score yields no keys and so no blocks; the title then gives way to the
        // message.
        foreach (string key in player.BoxScore?.Keys ?? [])
            PlayerDetailsStats.Add(Block(player.BoxScore!.LabelByKey(key), StatTableContent.Figure(player.BoxScore.DataByKey(key))));
        StatsTitle.SetActive(player.BoxScore != null);
        NoStats.SetActive(player.BoxScore == null);
    }

    /// <summary>
    /// The value is set as rich text, so it has to come through StatTableContent.Figure, which
    /// untags what the service wrote. The label is set as plain text.
    /// </summary>
    static SceneObject Block(string stat, string value) => Plate(Theme.Ink1, Theme.ControlRadius).Named("Stat")
        .With(new VerticalLayout { Spacing = 4, Padding = new Padding(20, 32, 12, 32) }).Holding(
            Text(stat, Theme.Compact with { MaxLines = 1 }, Theme.Text2),
            RichText(value, new TextStyle(40, 900, Theme.Text1) { LineHeight = 48, MaxLines = 1 }));
}
