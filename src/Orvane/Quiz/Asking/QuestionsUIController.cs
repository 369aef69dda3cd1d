/*
 * Runs a quiz by comparing the new state with the previous one on each render. A change of stage
 * goes through ChangeStage, which asks a question, reveals its answer or clears it away; the
 * choice, the time left and the dialog are brought up to date beside it. OnFrame works between
 * renders: it moves the camera once the panel has its new size, and sends the time that passed
 * back to the store while a question is live. StopAsking is the common way out, whether the
 * questions are hidden, the stage falls back to NONE or the component unmounts.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using STAGE = Orvane.QuestionsUIState.QUESTION_STAGE;

namespace Orvane;

/// <summary>Asks the questions of a quiz over the running play, and tells when the quiz is over.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class QuestionsUIController : OrvaneComponent<QuestionsUIController.Props>
{
    public struct Props
    {
        public QuestionsUIState QuestionsUIState;
        public ConfigState ConfigState;
        public CurrentSpeedState SpeedState;
        public PlaybookUIState PlaybookUIState;
        public ActivePlayState ActivePlayState;
        public WorldObjectsState WorldObjects;
    }

    public required QuestionPanel Panel { get; init; }
    public required SceneObject EarlyExitUI { get; init; }

    /// <summary>Hears the Escape key while there is no question that could be closed.</summary>
    public required SceneObject ExitBetweenQuestions { get; init; }
    public required SceneObject StartHint { get; init; }
    public required FieldAnswers OnField { get; init; }
    public required QuestionKeys Keys { get; init; }

    AnswerElements answers = null!; // made when it wakes up
    /// <summary>
    /// True from Ask until Reveal or StopAsking; OnFrame sends no time without it.
    /// </summary>
    bool questionIsLive;
    /// <summary>
    /// The frame in which the question, the window or the folding last changed, or null once the
    /// camera has been set for it.
    /// </summary>
    int? unframedSince;
    (Vector2 Window, bool IsFolded) framed;

    static string TemplatePath(Props props) => "QuestionsUI";

    protected override void DidAwake()
    {
        answers = new AnswerElements(Panel.TextAnswerParent, Object.Root);
        // Cancelling the dialog means the same as its button for going on.
        EarlyExitUI.Get<Modal>()!.Cancelled.Add(() => Dispatch(ACTIONS.QUIZ_EARLY_EXIT_CONTINUE));
    }

    protected override IReadOnlyList<Element> Render()
    {
        QuestionsUIState quiz = props.QuestionsUIState;
        ExitBetweenQuestions.SetActive(props.ActivePlayState.ShowQuestions);
        if (!props.ActivePlayState.ShowQuestions)
        {
            // The look at oldProps makes this go out only in the render where the questions
            // disappear; otherwise each later render without them would send the grade again.
            if (oldProps.ActivePlayState.ShowQuestions && quiz.ActiveTest != null) Dispatch(ACTIONS.IN_PLAY_QUIZ_ENDED, quiz.ActiveTest.Grade);
            StopAsking();
            EarlyExitUI.SetActive(false);
            StartHint.SetActive(false);
            return quiz.Stage == STAGE.RESULTS ? [QuizResultsSubController.Element] : NoChildren;
        }

        // Another try waits for the user, too.
        if (!oldProps.ActivePlayState.ShowQuestions) StartHint.SetActive(true);
        // Stands after the line that shows the hint, so that a play already moving hides it in the
        // same render. Stopping the play later does not bring it back.
        if (props.SpeedState.GameSpeed > 0) StartHint.SetActive(false);
        // Ask runs on entering a stage, so a question that follows another is only asked if the
        // stage was something else in between.
        if (quiz.Stage != oldProps.QuestionsUIState.Stage) ChangeStage(quiz.Stage, oldProps.QuestionsUIState.Stage);
        // Runs on each render, because the choice changes while the stage stays the same. It has
        // to follow ChangeStage, which creates the field controls that ShowChosen goes through.
        if (quiz is { Stage: STAGE.SHOW_PROMPT, CurrentQuestion: { } asked, Answers: { } selected })
        {
            Panel.NavButton.IsInteractable = Answering.HasAnswer(asked.Question, selected);
            OnField.ShowChosen(answer => Answering.IsSelected(asked.Question, selected, answer));
        }

        if (quiz.TimeRemaining != oldProps.QuestionsUIState.TimeRemaining) Panel.ShowTime(quiz.TimeRemaining);
        EarlyExitUI.SetActive(quiz.EarlyExit.IsVisible());
        // Without a question the comparison with null is false, which hides the list as well.
        Panel.TextAnswerScroll.SetActive(quiz.CurrentQuestion?.Question.QuestionType == QUESTION_TYPE.TEXT_MULTIPLE_CHOICE);
        return answers.Of(quiz, props.WorldObjects);
    }

    /// <summary>Folding and new answers change the panel's height: nobody is to see it in between.</summary>
    protected override void AfterRender() => Panel.StandardMenu_Rect.LayOutNow();

    protected override void OnFrame()
    {
        // One frame later the panel is as high as the question makes it, and the window.
        var now = (World.Screen.Size, Panel.IsFolded);
        if (framed != now) (unframedSince, framed) = (World.Clock.Frame, now);
        // A change noted in frame 500 is acted on in 501 at the earliest. With null the comparison
        // is false, so the camera target is set once per change; without a question the change
        // stays noted until there is one.
        if (unframedSince < World.Clock.Frame && props.QuestionsUIState.CurrentQuestion is { Question: var question })
        {
            unframedSince = null;
            bool hasAnswers = question.ChoiceType == CHOICE_TYPE.TEXT && !Panel.IsFolded;
            World.Get<CameraShift>().Target = QuestionFraming.ShiftFor(GetStore().appState, question, Panel.Area, hasAnswers);
        }

        // Whoever is asked something else, looks at another menu, moves the window or lets the machine sleep loses no time.
        if (questionIsLive && Panel.IsTimed && !World.Get<Focus>().HasModal)
            Dispatch(ACTIONS.QUESTION_TIME_UPDATE, Math.Min(World.Clock.UnscaledFrameTime, Clock.LongestFrame));
    }

    protected override void Unmount()
    {
        // Goes first, because the camera shift belongs to the world and would outlive this object.
        StopAsking();
        Object.Destroy();
    }

    void ChangeStage(STAGE now, STAGE before)
    {
        switch (now)
        {
            case STAGE.SHOW_PROMPT:
                // Relies on the store to set the current question no later than the stage; the
                // same holds for Reveal.
                Ask(props.QuestionsUIState.CurrentQuestion!.Question);
                break;
            case STAGE.SHOW_ANSWER:
                Reveal(props.QuestionsUIState.CurrentQuestion!.Question);
                break;
            // Coming from RESULTS matches no case, so closing the results does not start the time.
            case STAGE.NONE when before != STAGE.RESULTS:
                StopAsking();
                Dispatch(ACTIONS.TIME_START_TIME);
                break;
        }
    }

    void Ask(QuestionData question)
    {
        Panel.Ask(question);
        if (question.PausesAnimation) Dispatch(ACTIONS.TIME_STOP_TIME);
        (questionIsLive, unframedSince) = (true, World.Clock.Frame);
        OnField.Offer(question, props.ActivePlayState, props.WorldObjects);
        // Begin gets a function and not a control: the text answers for this question are only
        // returned at the end of the running Render, so there is nothing to look up yet.
        Keys.Begin(() => question.ChoiceType == CHOICE_TYPE.TEXT ? Panel.TextAnswerParent.GetBelow<Button>() : OnField.First);
    }

    void Reveal(QuestionData question)
    {
        questionIsLive = false;
        OnField.Clear();
        // Time counts as up only below zero; exactly 0 does not.
        Panel.Reveal(question, props.QuestionsUIState.SubmissionIsCorrect, isTimeUp: props.QuestionsUIState.TimeRemaining < 0);
        Dispatch(ACTIONS.TIME_STOP_TIME);
        Keys.Answered();
    }

    /// <summary>
    /// Runs on each render without questions, so each step has to bear being repeated. It leaves
    /// the game's time alone; ChangeStage starts that itself.
    /// </summary>
    void StopAsking()
    {
        questionIsLive = false;
        OnField.Clear();
        Panel.QuestionUI.SetActive(false);
        World.Get<CameraShift>().Target = default;
    }
}
