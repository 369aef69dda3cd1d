using System.Globalization;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The few things that an athlete takes along into the game, under a title.</summary>
public sealed class KeysTableSubController
{
    readonly KeysListSubController keysList = new();

    public KeysTableSubController() => Object = Plate(Theme.Ink1, Theme.PanelRadius).Named("KeysTable")
        .With(new VerticalLayout { Padding = new Padding(24, 16, 24, 16), Spacing = 12 })
        .Holding(Text("Remember", Theme.Section), keysList.Object);

    public SceneObject Object { get; }

    public void Show(IEnumerable<string> keys)
    {
        keysList.ClearTable();
        foreach (string key in keys) keysList.AddRow(key);
        SetQuizVisibility(false);
    }

    /// <summary>Where quizzes are offered it would give the answers away. Without anything to remember there is no table either.</summary>
    public void SetQuizVisibility(bool visible) => Object.SetActive(!visible && keysList.Count > 0);
}

/// <summary>Numbered lines, beside each other where there is room.</summary>
public sealed class KeysListSubController
{
    readonly List<(SceneObject Object, Label Text)> rows = [];

    public SceneObject Object { get; } = Box().Named("KeysList").With(new CardLayout { LeastWidth = 330, Spacing = 12 });

    /// <summary>How many are shown.</summary>
    public int Count { get; private set; }

    public void AddRow(string key)
    {
        if (Count == rows.Count)
        {
            string number = (Count + 1).ToString(CultureInfo.InvariantCulture);
            SceneObject row = Row(12, default, Text(number, Theme.Heading, Theme.Text2).Sized(width: 16),
                Text("", Theme.Body with { MaxLines = 2, Wraps = true }).Out(out Label text).Sized(width: 0).Stretched()).Named("Key");
            rows.Add((row, text));
            Object.Add(row);
        }

        rows[Count].Text.Text = key;
        rows[Count++].Object.SetActive(true);
    }

    public void ClearTable()
    {
        foreach ((SceneObject row, _) in rows) row.SetActive(false);
        Count = 0;
    }
}
