using System.Globalization;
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
    /// <summary>On a lower panel there is no room for the timer beside the prompt.</summary>
    const float NARROW_RESIZE_HEIGHT = 160;

    /// <summary>From so many seconds on a question has no limit.</summary>
    const float Unlimited = 1000;

    const float StoppedTimer = 0.4f;

    public struct Props
    {
        public QuestionsUIState QuestionsUIState;
        public ConfigState ConfigState;
        public CurrentSpeedState SpeedState;
        public PlaybookUIState PlaybookUIState;
        public ActivePlayState ActivePlayState;
        public WorldObjectsState WorldObjects;
    }

    public required SceneObject QuestionUI { get; init; }
    public required SceneObject StandardMenu { get; init; }
    public required SceneObject MinimizedMenu { get; init; }
    public required Label PromptText { get; init; }
    public required Label PromptText_min { get; init; }
    public required Label InstructionsText { get; init; }
    public required Label TimeRemaining { get; init; }
    public required Label TimeRemaining_min { get; init; }
    public required Ring TimerImage { get; init; }
    public required Ring TimerImage_min { get; init; }
    public required Button NavButton { get; init; }
    public required Label NavButtonText { get; init; }
    public required UIButtonHandler NavButtonKelvoComponent { get; init; }
    public required UIButtonHandler ExitButtonKelvoComponent { get; init; }
    public required UIButtonHandler ExitButtonKelvoComponent_min { get; init; }
    public required Button MinimizeButton { get; init; }
    public required Button MaximizeButton { get; init; }
    public required SceneObject EarlyExitUI { get; init; }
    public required SceneObject StartHint { get; init; }
    public required SceneObject TextAnswerParent { get; init; }
    public required UiRect TimerContainer_Rect { get; init; }
    public required UiRect StandardMenu_Rect { get; init; }
    public required UiRect TopBar_Rect { get; init; }
    public required UiRect BottomBarContainer_Rect { get; init; }
    public required UiRect InstructionsContainer_Rect { get; init; }

    public required FieldAnswers OnField { get; init; }
    public required QuestionKeys Keys { get; init; }

    AnswerElements answers = null!; // made when it wakes up
    bool questionIsLive;
    int? unframedSince;
    float questionTimeDuration;

    bool timedQuestion => questionTimeDuration < Unlimited;

    static string TemplatePath(Props props) => "QuestionsUI";

    protected override void DidAwake()
    {
        answers = new AnswerElements(TextAnswerParent, Object.Root);
        StandardMenu.GetOrAdd<UIBehaviourTracker>().UiRectDimensionsChangeCallback = menuContainerResized;
        foreach (UIButtonHandler exit in (UIButtonHandler[])[ExitButtonKelvoComponent, ExitButtonKelvoComponent_min])
            exit.SetData(QuestionsUIState.EARLY_EXIT_DESTINATION.PLAY_MODE);
        MinimizeButton.Clicked.AddLasting(() => Fold(true));
        MaximizeButton.Clicked.AddLasting(() => Fold(false));
        EarlyExitUI.Get<Modal>()!.Cancelled.Add(() => Dispatch(ACTIONS.QUIZ_EARLY_EXIT_CONTINUE));
    }

    protected override IReadOnlyList<Element> Render()
    {
        QuestionsUIState quiz = props.QuestionsUIState;
        if (!props.ActivePlayState.ShowQuestions)
        {
            if (oldProps.ActivePlayState.ShowQuestions && quiz.ActiveTest != null) Dispatch(ACTIONS.IN_PLAY_QUIZ_ENDED, quiz.ActiveTest.Grade);
            StopAsking();
            EarlyExitUI.SetActive(false);
            StartHint.SetActive(false);
            return quiz.Stage == STAGE.RESULTS ? [QuizResultsSubController.Element] : NoChildren;
        }

        if (props.SpeedState.GameSpeed > 0) StartHint.SetActive(false);
        if (quiz.Stage != oldProps.QuestionsUIState.Stage) ChangeStage(quiz.Stage, oldProps.QuestionsUIState.Stage);
        if (quiz is { Stage: STAGE.SHOW_PROMPT, CurrentQuestion: { } asked, Answers: { } selected })
        {
            NavButton.IsInteractable = Answering.HasAnswer(asked.Question, selected);
            OnField.ShowChosen(answer => Answering.IsSelected(asked.Question, selected, answer));
        }

        if (quiz.TimeRemaining != oldProps.QuestionsUIState.TimeRemaining) ShowTime(quiz.TimeRemaining);
        EarlyExitUI.SetActive(quiz.EarlyExit.IsVisible());
        TextAnswerParent.SetActive(quiz.CurrentQuestion?.Question.QuestionType == QUESTION_TYPE.TEXT_MULTIPLE_CHOICE);
        return answers.Of(quiz, props.WorldObjects);
    }

    /// <summary>Folding and new answers change the panel's height: nobody is to see it in between.</summary>
    protected override void AfterRender() => StandardMenu_Rect.LayOutNow();

    protected override void OnFrame()
    {
        // One frame later the panel is as high as the question makes it.
        if (unframedSince < World.Clock.Frame && props.QuestionsUIState.CurrentQuestion is { Question: var question })
        {
            unframedSince = null;
            World.Get<CameraShift>().Target = QuestionFraming.ShiftFor(GetStore().appState, question, StandardMenu_Rect.PixelArea);
        }

        // Whoever is asked something else, or looks at another menu, loses no time.
        if (questionIsLive && timedQuestion && !World.Get<Focus>().HasModal) Dispatch(ACTIONS.QUESTION_TIME_UPDATE, World.Clock.UnscaledFrameTime);
    }

    protected override void Unmount()
    {
        StopAsking();
        Object.Destroy();
    }

    void ChangeStage(STAGE now, STAGE before)
    {
        switch (now)
        {
            case STAGE.SHOW_PROMPT:
                Ask(props.QuestionsUIState.CurrentQuestion!.Question);
                break;
            case STAGE.SHOW_ANSWER:
                Reveal(props.QuestionsUIState.CurrentQuestion!.Question);
                break;
            case STAGE.NONE when before != STAGE.RESULTS:
                StopAsking();
                Dispatch(ACTIONS.TIME_START_TIME);
                break;
        }
    }

    void Ask(QuestionData question)
    {
        TopBar_Rect.Object.Get<LayoutElement>()!.MinHeight = question.ChoiceType == CHOICE_TYPE.TEXT ? 92 : null;
        ShowText(question.Prompt, QuestionsUI.Prompt);
        (InstructionsText.Text, InstructionsText.Color, InstructionsText.Weight) = (QuestionsUIState.PromptTypeText(question.QuestionType), Theme.Text2, 500);

        questionTimeDuration = question.TimeToAnswer;
        TimerImage.FillAmount = TimerImage_min.FillAmount = timedQuestion ? 1 : 0;
        foreach (Ring timer in (Ring[])[TimerImage, TimerImage_min])
        {
            timer.Object.SetActive(timedQuestion);
            timer.Object.Get<FadeGroup>()!.Opacity = 1;
        }

        if (question.PausesAnimation) Dispatch(ACTIONS.TIME_STOP_TIME);
        (NavButton.IsInteractable, NavButtonText.Text) = (false, "Submit");
        NavButtonKelvoComponent.SetAction(ACTIONS.QUESTION_ANSWER_SUBMIT);
        (questionIsLive, unframedSince) = (true, World.Clock.Frame);
        QuestionUI.SetActive(true);
        Fold(false);
        OnField.Offer(question, props.ActivePlayState, props.WorldObjects);
        Keys.Begin(() => question.ChoiceType == CHOICE_TYPE.TEXT ? TextAnswerParent.GetBelow<Button>() : OnField.First);
    }

    void Reveal(QuestionData question)
    {
        questionIsLive = false;
        OnField.Clear();
        bool isRight = props.QuestionsUIState.SubmissionIsCorrect;
        (InstructionsText.Text, InstructionsText.Color, InstructionsText.Weight) = isRight ? ("Correct", Theme.Success, 700) : ("Incorrect", Theme.Wrong, 700);

        // The answers stay where they are.
        TopBar_Rect.Object.Get<LayoutElement>()!.MinHeight = TopBar_Rect.Height;
        ShowText(question.Explanation, QuestionsUI.Explanation);
        TimerImage.Object.Get<FadeGroup>()!.Opacity = TimerImage_min.Object.Get<FadeGroup>()!.Opacity = StoppedTimer;
        (NavButton.IsInteractable, NavButtonText.Text) = (true, "Continue");
        NavButtonKelvoComponent.SetAction(ACTIONS.QUESTION_CONTINUE);
        Dispatch(ACTIONS.TIME_STOP_TIME);
        Fold(false);
        Keys.Answered();
    }

    void StopAsking()
    {
        questionIsLive = false;
        OnField.Clear();
        QuestionUI.SetActive(false);
        World.Get<CameraShift>().Target = default;
    }

    void ShowText(string text, TextStyle style)
    {
        PromptText.Text = PromptText_min.Text = text;
        PromptText.Style = style;
    }

    void ShowTime(float remaining)
    {
        TimeRemaining.Text = TimeRemaining_min.Text = (timedQuestion ? MathF.Max(remaining, 0) : 0).ToString("0", CultureInfo.InvariantCulture);
        TimerImage.FillAmount = TimerImage_min.FillAmount = questionTimeDuration > 0 ? remaining / questionTimeDuration : 0;
    }

    void Fold(bool isFolded)
    {
        StandardMenu.SetActive(!isFolded);
        MinimizedMenu.SetActive(isFolded);
        if (!isFolded) StandardMenu_Rect.LayOutNow();
    }

    void menuContainerResized()
    {
        if (!StandardMenu.IsActive) return;
        bool isNarrow = StandardMenu_Rect.Height < NARROW_RESIZE_HEIGHT;
        UiRect home = isNarrow ? BottomBarContainer_Rect : StandardMenu_Rect;
        if (TimerContainer_Rect.Object.Parent != home.Object) TimerContainer_Rect.Object.SetParent(home.Object, keepWorld: false);
        TimerContainer_Rect.SetSizeData(isNarrow ? QuestionsUIState.Timer_Narrow : QuestionsUIState.Timer_Standard);
        InstructionsContainer_Rect.SetSizeData(isNarrow ? QuestionsUIState.Instructions_Narrow : QuestionsUIState.Instructions_Standard);
        TimeRemaining.FontSize = isNarrow ? 18 : 22;
        MinimizeButton.Object.Pin(Side.TopRight, isNarrow ? 16 : 88, isNarrow ? 8 : 22, 48, 48);
    }
}
