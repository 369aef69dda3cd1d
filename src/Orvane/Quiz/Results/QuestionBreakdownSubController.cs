/*
 * Builds and fills one row of the quiz results: a prompt that works as a toggle, with the given
 * answer, the right answer and the explanation folded below it. Build makes the objects and hands
 * the parts that change to the component. DidAwake then writes the texts from the props, picks the
 * verdict icon and decides whether the row starts open. From then on the toggle calls Open, which
 * folds and unfolds the row.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;
using SOURCE = Orvane.QuestionsUIState.PlayTest.QUIZ_SOURCE;

namespace Orvane;

/// <summary>One question in the results: a line that opens to what was answered, what was right, and why.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class QuestionBreakdownSubController : OrvaneComponent<QuestionBreakdownSubController.Props>
{
    const string YOUR_ANSWER = "<color=#A60000><b>Your Answer:</b></color> ";
    const string CORRECT_ANSWER = "<color=#00A600><b>Correct Answer:</b></color> ";
    const string EXPLANATION = "<b>Explanation:</b> ";

    static readonly TextStyle Line = Theme.Body with { Size = 19, LineHeight = 29 };

    public struct Props
    {
        public SOURCE QuizSource;
        public PlayBreakdown playBreakdown;
    }

    public required Label promptText { get; init; }
    public required Label yourAnswerText { get; init; }
    public required Label correctAnswerText { get; init; }
    public required Label explanationText { get; init; }
    public required Toggle questionViewToggle { get; init; }
    public required UiRect arrow { get; init; }

    /// <summary>Says also in a closed row whether the answer was right.</summary>
    public required Image Verdict { get; init; }
    public required SceneObject contentContainer { get; init; }

    static string TemplatePath(Props props) => "QuestionBreakdown";

    [Template("QuestionBreakdown")]
    public static SceneObject Build()
    {
        // The three paragraphs share one parent, so Open can hide them with a single SetActive
        // while the prompt stays.
        SceneObject content = Column(0, default, Paragraph(out Label yours), Paragraph(out Label right), Paragraph(out Label reason)).Named("Content");
        // Ignored by the vertical layout, which would otherwise stack it with the texts. It spans
        // 16 to 36 from the left, within the 48 of padding that the texts leave free, and its
        // middle pivot lets it turn on the spot.
        SceneObject arrow = Icon("chevron-down", Theme.TextPaper2).With(new LayoutElement { IsIgnored = true }).At(16, 18, 20, 20)
            .Set<UiRect>(place => place.Pivot = new Vector2(0.5f)).Out(out UiRect arrowRect);
        SceneObject verdict = Icon("check").With(new LayoutElement { IsIgnored = true }).Pin(Side.TopRight, 18, 17, 22, 22).Out(out Image verdictImage);
        SceneObject row = new SceneObject("QuestionBreakdown", new UiRect(), new RoundedImage { Corners = Theme.ControlRadius }, new Toggle(),
            new StateTint(new StateColors(Theme.Paper, Theme.Paper)), new FocusRing { Corners = Theme.ControlRadius },
            new VerticalLayout { Spacing = 8, Padding = new Padding(48, 13, 56, 14) }).Holding(Paragraph(out Label prompt), content, arrow, verdict);
        return row.With(new QuestionBreakdownSubController
        {
            promptText = prompt,
            yourAnswerText = yours,
            correctAnswerText = right,
            explanationText = reason,
            questionViewToggle = row.Get<Toggle>()!,
            arrow = arrowRect,
            Verdict = verdictImage,
            contentContainer = content,
        });
    }

    static SceneObject Paragraph(out Label label) => RichText("", Line with { Color = Theme.TextPaper }).Out(out label);

    protected override void DidAwake()
    {
        PlayBreakdown question = props.playBreakdown;
        (Verdict.Sprite, Verdict.Color) = question.IsCorrect ? (Sprite.Icon("check"), Globals.Colors.CorrectDark) : (Sprite.Icon("cross"), Globals.Colors.IncorrectDark);
        promptText.Text = $"<b>{question.QuestionNumber}.</b> {Untagged(question.Question.Prompt)}";
        yourAnswerText.Text = YOUR_ANSWER + Untagged(question.YourAnswer);
        // Shown for wrong answers only, because YourAnswer says "Incorrect region" for whatever
        // region was picked, without judging it. A question that was never answered counts as
        // wrong and shows "No Answer".
        yourAnswerText.Object.SetActive(!question.IsCorrect);
        correctAnswerText.Text = CORRECT_ANSWER + Untagged(question.CorrectAnswer);
        explanationText.Text = EXPLANATION + Untagged(question.Question.Explanation);
        explanationText.Object.SetActive(question.Question.Explanation.Length > 0);

        questionViewToggle.Changed.AddLasting(Open);
        questionViewToggle.Show(!question.IsCorrect);
        // Called directly so that the look matches the toggle from the start, whether or not Show
        // raises Changed; a second call would only set the same values.
        Open(questionViewToggle.IsOn);
    }

    protected override void Unmount() => Object.Destroy();

    void Open(bool isOpen)
    {
        // A closed row holds the prompt to one unwrapped line, so a long question can be read in
        // full only once the row is open.
        promptText.Style = Line with { Wraps = isOpen, MaxLines = isOpen ? 0 : 1 };
        arrow.Angle = isOpen ? 0 : 90;
        contentContainer.SetActive(isOpen);
    }
}
