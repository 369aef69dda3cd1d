/*
 * Builds a titled panel of numbered lines with a quiz button beneath, which callers fill through
 * its methods. Lines pass to an inner list that keeps its row objects and reuses them after a
 * clear. Clearing empties only the lines: title, quiz data and the button's visibility stay until
 * set again.
 */
using System.Globalization;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>What to take along into a game, under a title. Reports have no such lines yet, so no panel shows one.</summary>
public sealed class KeysTableSubController
{
    readonly KeysListSubController keysList = new();
    readonly UIButtonHandler startQuiz;
    readonly SceneObject startQuizButton;
    readonly Label tableTitle;

    public KeysTableSubController()
    {
        startQuizButton = Button("Start Quiz", ButtonLook.Secondary, "quiz").Named("StartQuizButton")
            .SendsWhatIsSet(ACTIONS.SELECT_PLAY_MENU_START_QUIZ).Out(out startQuiz).Sized(height: 56).Off();
        Object = Plate(Theme.Ink1, Theme.PanelRadius).Named("KeysTable")
            .With(new VerticalLayout { Padding = new Padding(24, 16, 24, 16), Spacing = 12 })
            .Holding(Text("", Theme.Section).Out(out tableTitle), keysList.Object, startQuizButton);
    }

    public SceneObject Object { get; }

    public void SetTitle(string title) => tableTitle.Text = title;
    public void AddRow(string key) => keysList.AddRow(key);
    public void Clear() => keysList.ClearTable();
    public void SetQuizData(QUESTION_SUBJECT subject, string id) => startQuiz.SetData((subject, id));
    public void SetQuizVisibility(bool visible) => startQuizButton.SetActive(visible);
}

/// <summary>Numbered lines, beside each other where there is room.</summary>
public sealed class KeysListSubController
{
    readonly List<(SceneObject Object, Label Text)> rows = [];
    /// <summary>
    /// Rows in use, never more than there are in the list; those from this index on are hidden
    /// leftovers.
    /// </summary>
    int count;

    public SceneObject Object { get; } = Box().Named("KeysList").With(new CardLayout { LeastWidth = 330, Spacing = 12 });

    public void AddRow(string key)
    {
        // A row is built only when no hidden one is left. Its number is written once, since a row
        // keeps its index: the third always reads 3.
        if (count == rows.Count)
        {
            string number = (count + 1).ToString(CultureInfo.InvariantCulture);
            SceneObject row = Row(12, default, Text(number, Theme.Heading, Theme.Text2).Sized(width: 16),
                Text("", Theme.Body with { MaxLines = 2, Wraps = true }).Out(out Label text).Sized(width: 0).Stretched()).Named("Key");
            rows.Add((row, text));
            Object.Add(row);
        }

        rows[count].Text.Text = key;
        rows[count++].Object.SetActive(true);
    }

    /// <summary>
    /// After three lines and a clear, two new ones refill rows 1 and 2, while row 3 stays hidden
    /// with its old text.
    /// </summary>
    public void ClearTable()
    {
        foreach ((SceneObject row, _) in rows) row.SetActive(false);
        count = 0;
    }
}
