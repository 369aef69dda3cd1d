/*
 * Lists the graded answers of a finished quiz in a scrolling column, one plate for each. Build
 * makes the empty column, and DidAwake fills it once through Line. As there is no Render, the
 * answers have to be complete when the component is mounted.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>What was right in a quiz about an opponent, and what the user had said.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class QuizOutcome : OrvaneComponent<QuizOutcome.Props>
{
    public struct Props
    {
        public GradedAnswer?[] Answers;
    }

    public required SceneObject Rows { get; init; }

    static string TemplatePath(Props props) => "QuizOutcome";

    [Template("QuizOutcome")]
    public static SceneObject Build()
    {
        SceneObject rows = Column(8).Named("Rows").Fitted();
        return Scrolling(rows).Named("QuizOutcome").Fill().With(new QuizOutcome { Rows = rows });
    }

    protected override void DidAwake()
    {
        foreach (GradedAnswer? answer in props.Answers) Rows.Add(Line(answer));
    }

    protected override void Unmount() => Object.Destroy();

    /// <summary>
    /// The right answer stands on the left, and what the user said follows only after a mistake.
    /// For null, isRight is false and the cross is picked, but its clear colour hides it while it
    /// still takes up its 22, so the texts of all rows begin at the same place.
    /// </summary>
    static SceneObject Line(GradedAnswer? answer)
    {
        bool isRight = answer is { IsRight: true };
        // What was not asked any more is no mistake.
        (Color sign, Color text) = answer == null ? (Color.Clear, Theme.Text2) : (isRight ? Theme.Success : Theme.Error, Theme.Text1);
        return Plate(Theme.Ink2, Theme.ControlRadius).Sized(height: 56).Holding(Row(14, new Padding(16, 0, 16, 0),
            Icon(isRight ? "check" : "cross", sign).Sized(22, 22),
            Text(answer?.Right ?? "Not answered", Theme.Control with { Weight = 700, MaxLines = 1 }, text).Stretched(),
            Text(answer is { IsRight: false } ? $"You said {answer.Given}" : "", Theme.Control with { MaxLines = 1 }, Theme.Text2))
            .Set<HorizontalLayout>(row => row.FillsAcross = false).Fill());
    }
}
