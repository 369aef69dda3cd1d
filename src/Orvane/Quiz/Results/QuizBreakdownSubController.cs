/*
 * Shows one quiz of a finished test as a header with its name and grade, above a row for each
 * question. Build makes the header and an empty column; DidAwake looks up the toggle and the
 * layout and sets the first fold, and Render fills the header and mounts the question rows into
 * the column. Render writes to the layout that DidAwake finds, so DidAwake has to run first.
 * Folding only hides the column, so the rows stay mounted.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;
using SOURCE = Orvane.QuestionsUIState.PlayTest.QUIZ_SOURCE;

namespace Orvane;

/// <summary>The questions of one quiz of a test, below a header that folds them away.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class QuizBreakdownSubController : OrvaneComponent<QuizBreakdownSubController.Props>
{
    public struct Props
    {
        public SOURCE QuizSource;
        public QuestionsUIState.PlayQuiz PlayQuiz;
        public PracticeModeState PracticeState;
        public PlaybookUIState PlaybookUIState;
    }

    public required SceneObject Header { get; init; }
    public required UiRect header_HeaderArrow { get; init; }
    public required Label header_QuizNameText { get; init; }
    public required Label header_QuizGradeText { get; init; }
    public required SceneObject Questions { get; init; }

    Toggle header_Toggle = null!; // found when it wakes up
    VerticalLayout questions_VLG = null!;

    static string TemplatePath(Props props) => "QuizBreakdown";

    [Template("QuizBreakdown")]
    public static SceneObject Build()
    {
        // The name keeps 84 free on the right for the grade, which takes up 20 to 80 from that
        // edge.
        SceneObject header = new SceneObject("Header", new UiRect(), new RoundedImage { Corners = Theme.ControlRadius }, new Toggle(),
            new StateTint(ButtonLook.Secondary.Plate), new FocusRing { Corners = Theme.ControlRadius }).Sized(height: 56).Holding(
                Icon("chevron-down", Theme.Text2).Pin(Side.Left, 16, 0, 20, 20).Set<UiRect>(place => place.Pivot = new Vector2(0.5f)).Out(out UiRect arrow),
                Name("", new TextStyle(19, 700, Theme.Text1)).Fill(new Padding(48, 0, 84, 0)).Out(out Label name),
                Text("", Theme.Section with { Align = TextAlign.Right }).Pin(Side.Right, 20, 0, 60, 26).Out(out Label grade));
        SceneObject questions = Column(8).Named("Questions");
        return Column(8, default, header, questions).Named("QuizBreakdown").With(new QuizBreakdownSubController
        {
            Header = header,
            header_HeaderArrow = arrow,
            header_QuizNameText = name,
            header_QuizGradeText = grade,
            Questions = questions,
        });
    }

    /// <summary>What went wrong lies open.</summary>
    protected override void DidAwake()
    {
        (header_Toggle, questions_VLG) = (Header.Get<Toggle>()!, Questions.Get<VerticalLayout>()!);
        header_Toggle.Changed.AddLasting(ShowQuestions);
        // An in-play quiz has to start open, since Render hides the header with which one could
        // open it. Other quizzes start folded only at a grade of 100.
        header_Toggle.Show(props.QuizSource == SOURCE.PLAY_QUIZ || props.PlayQuiz.Grade < 100);
        ShowQuestions(header_Toggle.IsOn);
    }

    protected override IReadOnlyList<Element> Render()
    {
        // Relies on the order of the enum: PRACTICE and SCOUTING_REPORT come after OPTION_QUIZ and
        // get no rows. A new source placed before OPTION_QUIZ would get them.
        if (props.QuizSource > SOURCE.OPTION_QUIZ) return NoChildren;
        QuestionsUIState.PlayQuiz quiz = props.PlayQuiz;
        bool isAlone = props.QuizSource == SOURCE.PLAY_QUIZ;
        Header.SetActive(!isAlone);
        questions_VLG.Padding = new Padding(isAlone ? 20 : 40, 0, 0, 0);
        header_QuizNameText.Text = props.QuizSource == SOURCE.PLAYLIST_QUIZ ? $"{quiz.PlayName}: {quiz.OptionName}" : quiz.OptionName;
        header_QuizGradeText.Text = $"{quiz.Grade}";
        // A question's index is its key and, plus 1, its number. An unanswered question has null
        // as IsRight, which becomes wrong here, and without an entry in Answers its answer is
        // null.
        return
        [
            .. quiz.Questions.Select((question, i) => QuestionBreakdownSubController.Element.Key($"{i}").Parent(Questions)
                .QuizSource(props.QuizSource).playBreakdown(new PlayBreakdown
                {
                    QuestionNumber = i + 1,
                    IsCorrect = question.IsRight == true,
                    Answer = quiz.Answers.GetValueOrDefault(question.Question.Question.Id),
                    Players = quiz.Players,
                    Question = question.Question.Question,
                })),
        ];
    }

    protected override void Unmount() => Object.Destroy();

    void ShowQuestions(bool areShown)
    {
        header_HeaderArrow.Angle = areShown ? 0 : 90;
        // A quiz without questions has grade 0, so its toggle starts on; the count keeps the empty
        // column from taking up space between the quizzes.
        Questions.SetActive(areShown && props.PlayQuiz.Questions.Count > 0);
    }
}
