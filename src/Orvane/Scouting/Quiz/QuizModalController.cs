/*
 * Runs the quiz dialog: it shows the question or the results and turns presses into actions. Build
 * lays out the panel once, with an empty body in the middle; Render then decides from the props
 * between results, waiting, a slider and a choice, switches the fixed parts on or off, and returns
 * what is to be mounted in the body. The button at the lower right is Submit, Next or Done, as
 * SetButton makes it. No progress is kept here, for index, answer and grades come from
 * PlaybookUIState.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;
using static Orvane.PlaybookUIState;

namespace Orvane;

/// <summary>Asks about an opponent, one slide after the other, and tells in the end how it went.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class QuizModalController : OrvaneComponent<QuizModalController.Props>
{
    /// <summary>
    /// The body ends at 114 + 268 = 382. The lower buttons are 56 high and stand 32 above the
    /// bottom, so they begin at 402 and leave 20 between.
    /// </summary>
    const float Width = 840, Height = 490, Edge = 32, BodyTop = 114, BodyHeight = 268;

    public struct Props
    {
        public ConfigState ConfigState;
        public LoadingState LoadingState;
        public PlaybookUIState PlaybookUIState;
    }

    public required Label questionProgressText { get; init; }
    public required Label promptText { get; init; }
    public required SceneObject QuestionContainer { get; init; }
    public required SceneObject errorMessage { get; init; }
    public required SceneObject endButton { get; init; }
    public required UIButtonHandler submitButton { get; init; }
    public required SceneObject nextArrow { get; init; }
    public required SceneObject retryButton { get; init; }

    static string TemplatePath(Props props) => "QuizModal";

    [Template("QuizModal")]
    public static SceneObject Build()
    {
        // This is a rich text label, since Render puts a tag into the progress line. Plain text
        // shown here has to go through Untagged, as ShowResults does.
        SceneObject progress = RichText("", Theme.Compact with { Color = Theme.Text2, MaxLines = 1 }).At(Edge, 26, 640, 20).Out(out Label progressLabel);
        // The further 48 keep the prompt clear of the close button, which takes up the last 64 of
        // the panel's width: the prompt ends 80 before the edge.
        SceneObject prompt = Name("", Theme.PlayName with { IsTitle = false })
            .At(Edge, 50, Width - 2 * Edge - 48, 64).Out(out Label promptLabel);
        promptLabel.Vertical = TextVertical.Top;
        SceneObject body = Box().Named("Question").At(Edge, BodyTop, Width - 2 * Edge, BodyHeight);
        // Has a retry button of its own, apart from the one for the results. Both this one and
        // Submit answer to Enter, so Render hides Submit while the message shows.
        SceneObject error = PlaybookScreen.Message("warning", "No question came", "Check your connection and try again.")
            .Named("errorMessage").Pin(Side.Center, 0, 0, 420, 206)
            .Holding(Retry(ButtonLook.Primary).PressedByEnter().Pin(Side.Bottom, 0, 0, 180, 56));
        SceneObject close = IconButton("close", ButtonLook.Quiet).Named("CloseQuizButton")
            .Sends(ACTIONS.SELECT_PLAY_MENU_END_QUIZ).Pin(Side.TopRight, 12, 12, 52, 52);
        SceneObject end = Button("End Quiz", ButtonLook.Quiet).Named("EndQuizButton")
            .Sends(ACTIONS.SCOUTING_REPORT_QUIZ_END).Pin(Side.BottomLeft, Edge - 20, Edge, 112, 56);
        // Shares the lower left corner with the end button. Render shows this one only when the
        // quiz is over and the other only before that, so they never overlap.
        SceneObject retry = Retry(ButtonLook.Secondary).Pin(Side.BottomLeft, Edge, Edge, 180, 56);
        SceneObject submit = Button("Submit", ButtonLook.Primary, "next").IconLast().Named("SubmitButton")
            .Sends(ACTIONS.SCOUTING_REPORT_QUIZ_SUBMIT_ANSWER).PressedByEnter().Out(out UIButtonHandler submitHandler)
            .Pin(Side.BottomRight, Edge, Edge, 180, 56);

        SceneObject panel = Panel().Pin(Side.Center, 0, 0, Width, Height).Holding(progress, prompt, body, error, end, retry, submit, close);
        var canvas = new Canvas { Order = ScreenOrder.Dialogs, Rooms = [new Vector2(Width + 24, Height + 24)] };
        return new SceneObject("QuizModal", canvas, new Modal(), new QuizModalController
        {
            questionProgressText = progressLabel,
            promptText = promptLabel,
            QuestionContainer = body,
            errorMessage = error,
            endButton = end,
            submitButton = submitHandler,
            nextArrow = submit.Children[0].Children[^1],
            retryButton = retry,
        }).Holding(Plate(Theme.Veil).Fill(), panel);
    }

    static SceneObject Retry(ButtonLook look) =>
        Button("Try Again", look, "restart").Named("RetryButton").Sends(ACTIONS.SCOUTING_REPORT_QUIZ_RETRY);

    /// <summary>
    /// Cancelling the dialog sends the same action as the close button, upon which ReportFetching
    /// cancels a question still being fetched.
    /// </summary>
    protected override void DidAwake() => Object.Get<Modal>()!.Cancelled.AddLasting(() => Dispatch(ACTIONS.SELECT_PLAY_MENU_END_QUIZ));

    protected override IReadOnlyList<Element> Render()
    {
        PlaybookUIState quiz = props.PlaybookUIState;
        // An error does not count while something is loading, so the message gives way during
        // another try.
        bool isOver = quiz.QuizView == QUIZ_VIEW.RESULTS, hasFailed = quiz.ErrorBuildingQuestion && !props.LoadingState.IsLoading;
        errorMessage.SetActive(hasFailed);
        retryButton.SetActive(isOver);
        endButton.SetActive(!isOver && !hasFailed);
        submitButton.Object.SetActive(!hasFailed);
        if (isOver) return ShowResults(quiz);

        // Slides and question are both needed. Until they are there, the texts are emptied, the
        // button is locked and no children are returned, so nothing of an earlier question stays
        // in the body.
        if (quiz.QuestionSlides is not { } slides || props.ConfigState.ActiveScoutingReportQuestion is not { } question)
        {
            (promptText.Text, questionProgressText.Text) = ("", "");
            SetButton("Submit", ACTIONS.SCOUTING_REPORT_QUIZ_SUBMIT_ANSWER, isUsable: false);
            return NoChildren;
        }

        promptText.Text = question.Prompt ?? "";
        questionProgressText.Text = $"Question <mono=0.65em>{quiz.QuestionSlideIndex + 1}/{slides.Length}";
        // Before the answer is revealed, the button submits and needs an answer; afterwards it
        // leads on, on the last slide as well.
        if (quiz.QuestionIsRevealed) SetButton("Next", ACTIONS.SCOUTING_REPORT_QUIZ_NEXT_QUESTION, isUsable: true);
        else SetButton("Submit", ACTIONS.SCOUTING_REPORT_QUIZ_SUBMIT_ANSWER, isUsable: quiz.QuestionAnswer != null);
        if (question is SliderQuestion slider) return [SliderQuestionSubController.Element.Parent(QuestionContainer).Question(slider)];
        // ScoutingQuiz.SlidesOf makes slides for these two kinds of question only, and a third
        // kind would fail at this cast.
        var choice = (SingleCategoryQuestion)question;
        return [.. slides[quiz.QuestionSlideIndex].Select((option, place) => Option(choice, (QuestionOption)option, place, quiz))];
    }

    protected override void Unmount() => Object.Destroy();

    /// <summary>
    /// Keyed by place, an option's component can stay from slide to slide while its props change.
    /// QuestionAnswer holds an int for a choice and a float for a slider; null matches neither, so
    /// nothing is marked as chosen.
    /// </summary>
    Element Option(SingleCategoryQuestion question, QuestionOption option, int place, PlaybookUIState quiz) =>
        QuestionOptionSubController.Element.Key($"{place}").Parent(QuestionContainer).Option(option).Index(place)
            .Player(props.ConfigState.ActiveScoutingReport?.Opponent.GetPlayerWithId(option.Id)).IsRight(question.IsRight(option))
            .IsChosen(quiz.QuestionAnswer is int chosen && chosen == place).IsRevealed(quiz.QuestionIsRevealed);

    /// <summary>
    /// The two labels change roles: the small line repeats the question and the large one tells the
    /// score. An unanswered slide is null and counts in the total only, so one right, one wrong and
    /// one null give "1 of 3 right".
    /// </summary>
    Element[] ShowResults(PlaybookUIState quiz)
    {
        GradedAnswer?[] answers = quiz.QuizAnswers ?? [];
        questionProgressText.Text = Untagged(props.ConfigState.ActiveScoutingReportQuestion?.Prompt ?? "");
        promptText.Text = $"{answers.Count(answer => answer is { IsRight: true })} of {answers.Length} right";
        SetButton("Done", ACTIONS.SELECT_PLAY_MENU_END_QUIZ, isUsable: true);
        return [QuizOutcome.Element.Parent(QuestionContainer).Answers(answers)];
    }

    void SetButton(string text, ACTIONS action, bool isUsable)
    {
        // After a failure Render has already hidden the button when it gets here, so the search
        // has to include inactive objects.
        submitButton.Object.GetBelow<Label>(alsoInactive: true)!.Text = text;
        submitButton.Object.Get<Button>()!.IsInteractable = isUsable;
        submitButton.SetAction(action);
        nextArrow.SetActive(action == ACTIONS.SCOUTING_REPORT_QUIZ_NEXT_QUESTION);
    }
}
