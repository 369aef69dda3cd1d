using System.Globalization;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Tables, two beside each other where there is room. While quizzing is on, each offers a quiz instead.</summary>
public sealed class StatTables : Component
{
    readonly List<StatsTableSubController> cards = [];
    ScoutingReport? shown;

    public required SceneObject Cards { get; init; }
    public required ScrollView Scroll { get; init; }
    public required SceneObject Nothing { get; init; }

    public static SceneObject Build(SceneObject nothing)
    {
        SceneObject cards = Box().Named("Tables").Fitted()
            .With(new CardLayout { LeastWidth = 500, Spacing = 20, Padding = new Padding(20, 8, 20, 20) });
        SceneObject scrolling = Scrolling(cards, barInset: 6).Fill().Out(out ScrollView scroll);
        return Box(scrolling, nothing).Fill().With(new StatTables { Cards = cards, Scroll = scroll, Nothing = nothing });
    }

    /// <param name="tablesOf">Chooses what to show of a report; asked only when there is another one.</param>
    public void Show(
        ScoutingReport? report, PlaybookUIState.QUIZ_VIEW quiz, Func<ScoutingReportOpponent, IEnumerable<StatTableContent>> tablesOf)
    {
        if (report != null && report != shown)
        {
            Fill([.. tablesOf(report.Opponent)]);
            // The same report may have come anew while it was read.
            if (report.Id != shown?.Id) Scroll.Offset = default;
        }

        shown = report;
        bool isQuizzing = quiz != PlaybookUIState.QUIZ_VIEW.OFF;
        foreach (StatsTableSubController card in cards) card.SetQuizVisibility(isQuizzing);
    }

    void Fill(StatTableContent[] tables)
    {
        while (cards.Count < tables.Length)
        {
            cards.Add(new StatsTableSubController());
            Cards.Add(cards[^1].Object);
        }

        for (int i = 0; i < cards.Count; i++)
        {
            cards[i].Object.SetActive(i < tables.Length);
            if (i < tables.Length) cards[i].Show(tables[i]);
        }

        Nothing.SetActive(tables.Length == 0);
    }
}

/// <param name="QuizAbout">Which question its quiz asks for.</param>
public sealed record StatTableContent(
    string Title, IReadOnlyList<TableColumn> Columns, IReadOnlyList<string[]> Rows, (QUESTION_SUBJECT Subject, string Group) QuizAbout)
{
    /// <summary>Whether its rows are of one kind.</summary>
    public bool CanSort { get; init; }

    /// <summary>A column of figures, which line up at their points.</summary>
    public static TableColumn Figures(string title, float share = 1) => new(title, share, TextAlign.Right) { HasMarkup = true };

    /// <summary>What the service writes is no markup.</summary>
    public static string Figure(string text) => Texts.ParseStat(Untagged(text));
}

/// <summary>A titled table on a plate of its own.</summary>
sealed class StatsTableSubController
{
    readonly Label title;
    readonly Table table;
    readonly QuizOffer quiz;

    public StatsTableSubController()
    {
        SceneObject figures = Table().Out(out table);
        quiz = new QuizOffer(figures);
        SceneObject titleRow = Row(0, new Padding(16, 0, 16, 0), Text("", Theme.Section with { Wraps = true, MaxLines = 2 }).Out(out title).Stretched());
        Object = Plate(Theme.Ink1, Theme.PanelRadius).Named("StatsTable")
            .With(new VerticalLayout { Padding = new Padding(8, 20, 8, 8), Spacing = 8 }).Holding(titleRow, figures, quiz.StartQuizButton);
    }

    public SceneObject Object { get; }

    public void Show(StatTableContent content)
    {
        TextInfo text = CultureInfo.InvariantCulture.TextInfo;
        title.Text = content.Title;
        table.CanSort = content.CanSort;
        table.Show(content.Columns.Select(column => column with { Title = text.ToTitleCase(column.Title) }), content.Rows);
        quiz.SetQuizData(content.QuizAbout.Subject, content.QuizAbout.Group);
    }

    public void SetQuizVisibility(bool visible) => quiz.SetQuizVisibility(visible);
}
