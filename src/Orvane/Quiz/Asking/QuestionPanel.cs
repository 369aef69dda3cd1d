using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>The question with its timer, and after the answer the reason for it; whole, or folded up to one line.</summary>
public sealed class QuestionPanel : Component
{
    /// <summary>On a lower panel there is no room for the timer beside the prompt.</summary>
    const float NARROW_RESIZE_HEIGHT = 160;

    /// <summary>From so many seconds on a question has no limit.</summary>
    const float Unlimited = 1000;

    const float StoppedTimer = 0.4f;

    /// <summary>Seconds after the time is up in which a press of the button was still meant to submit.</summary>
    const float LatePress = 1;

    /// <summary>In a low window the panel fills what the buttons in the corners leave free.</summary>
    const float LowWidth = 836;

    /// <summary>Leaves room for two lines, so that a longer explanation moves no answer.</summary>
    const float PromptHeight = 92, LowPromptHeight = 68;

    /// <summary>Below the play's name, whose place it takes in a low window, so that more of the field is left; and above the bar.</summary>
    const float Top = 92, LowTop = 8, Bar = 104;

    /// <summary>Of the folded panel. In a low window it hides the play's name whole.</summary>
    const float FoldedHeight = 56, LowFoldedHeight = 72;

    /// <summary>Of an answer. Where many are short, four stand side by side.</summary>
    const float LeastWidth = 300, LeastShortWidth = 150;
    const int Many = 4, ShortText = 15;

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
    public required SceneObject TextAnswerParent { get; init; }
    public required SceneObject TextAnswerScroll { get; init; }
    public required UiRect TimerContainer_Rect { get; init; }
    public required UiRect StandardMenu_Rect { get; init; }
    public required UiRect TopBar_Rect { get; init; }
    public required UiRect BottomBarContainer_Rect { get; init; }
    public required UiRect InstructionsContainer_Rect { get; init; }

    /// <summary>Seconds for the question on the panel.</summary>
    float timeToAnswer;

    bool isLow, hasTexts, hasManyShortTexts, isAnswered;
    double leadsOnFrom;

    /// <summary>The answers leave so little of a low window that the buttons move up beside the prompt.</summary>
    bool IsCompact => isLow && hasTexts;

    public bool IsTimed => timeToAnswer < Unlimited;
    public bool IsFolded => MinimizedMenu.IsActiveSelf;

    /// <summary>What it covers of the window, in pixels.</summary>
    public Rect Area => (IsFolded ? MinimizedMenu.Get<UiRect>()! : StandardMenu_Rect).PixelArea;

    protected override void OnCreated()
    {
        StandardMenu.GetOrAdd<UIBehaviourTracker>().UiRectDimensionsChangeCallback = PlaceTimer;
        foreach (UIButtonHandler exit in (UIButtonHandler[])[ExitButtonKelvoComponent, ExitButtonKelvoComponent_min])
            exit.SetData(QuestionsUIState.EARLY_EXIT_DESTINATION.PLAY_MODE);
        MinimizeButton.Clicked.AddLasting(() => Fold(true));
        MaximizeButton.Clicked.AddLasting(() => Fold(false));
        NarrowWindow.Follow(Object, Arrange);
    }

    protected override void OnFrame()
    {
        if (isAnswered && World.Clock.UnscaledSeconds >= leadsOnFrom) NavButton.IsInteractable = true;
    }

    /// <summary>A low window has all answers in one row, so that more of the field is left.</summary>
    void Arrange()
    {
        isLow = NarrowWindow.IsLow(Object) && !NarrowWindow.Holds(Object);
        QuestionUI.Fill(new Padding(0, isLow ? LowTop : Top, 0, Bar));
        float width = isLow ? LowWidth : QuestionsUI.Width;
        StandardMenu_Rect.Width = width;
        MinimizedMenu.Pin(Side.Top, 0, 0, width, isLow ? LowFoldedHeight : FoldedHeight);

        // Beside the prompt is the button that folds the panel, and in other windows the timer.
        Padding around = IsCompact ? new Padding(72, 8, 320, 8)
            : isLow ? new Padding(QuestionsUI.Edge, 8, 80, 8) : new Padding(QuestionsUI.Edge, 18, 148, 18);
        float below = hasTexts ? QuestionsUI.AboveAnswers : 0;
        TopBar_Rect.Object.Get<VerticalLayout>()!.Padding = around with { Bottom = around.Bottom - below };
        TopBar_Rect.Object.Get<LayoutElement>()!.MinHeight = hasTexts ? (isLow ? LowPromptHeight : PromptHeight) - below : null;
        TextAnswerParent.Get<CardLayout>()!.LeastWidth = isLow || hasManyShortTexts ? LeastShortWidth : LeastWidth;
        SceneObject bottomBar = BottomBarContainer_Rect.Object.Parent!.Sized(height: isLow ? 56 : 72);
        bottomBar.Get<LayoutElement>()!.IsIgnored = IsCompact;
        if (IsCompact) bottomBar.Pin(Side.Top, 0, 0, width, LowPromptHeight);
        BottomBarContainer_Rect.Object.Fill(IsCompact ? new Padding(0, 9, 48, 9) : new Padding(0, 4, 0, 4));
        PlaceTimer();
    }

    public void Ask(QuestionData question)
    {
        (hasTexts, isAnswered) = (question.ChoiceType == CHOICE_TYPE.TEXT, false);
        hasManyShortTexts = question.Choices.Count > Many && question.Choices.OfType<TextChoice>().All(choice => choice.Text.Length <= ShortText);
        Arrange();
        ShowText(question.Prompt, QuestionsUI.Prompt);
        TextAnswerScroll.Get<ScrollView>()!.Offset = default;
        (InstructionsText.Text, InstructionsText.Color, InstructionsText.Weight) = (QuestionsUIState.PromptTypeText(question.QuestionType), Theme.Text2, 500);

        timeToAnswer = question.TimeToAnswer;
        foreach (Ring timer in (Ring[])[TimerImage, TimerImage_min])
        {
            timer.FillAmount = 1;
            timer.Object.SetActive(IsTimed);
            timer.Object.Get<FadeGroup>()!.Opacity = 1;
        }

        (NavButton.IsInteractable, NavButtonText.Text) = (false, "Submit");
        NavButtonKelvoComponent.SetAction(ACTIONS.QUESTION_ANSWER_SUBMIT);
        QuestionUI.SetActive(true);
        Fold(false);
        PlaceTimer();
    }

    public void Reveal(QuestionData question, bool isRight, bool isTimeUp)
    {
        (InstructionsText.Text, InstructionsText.Color, InstructionsText.Weight) = isRight ? ("Correct", Theme.Success, 700) : ("Incorrect", Theme.Wrong, 700);

        // The answers stay where they are.
        TopBar_Rect.Object.Get<LayoutElement>()!.MinHeight = TopBar_Rect.Height;
        if (!string.IsNullOrWhiteSpace(question.Explanation)) ShowText(question.Explanation, QuestionsUI.Explanation);
        TimerImage.Object.Get<FadeGroup>()!.Opacity = TimerImage_min.Object.Get<FadeGroup>()!.Opacity = StoppedTimer;
        (NavButton.IsInteractable, NavButtonText.Text) = (!isTimeUp, "Continue");
        leadsOnFrom = World.Clock.UnscaledSeconds + (isTimeUp ? LatePress : 0);
        NavButtonKelvoComponent.SetAction(ACTIONS.QUESTION_CONTINUE);
        isAnswered = true;
        Fold(false);
        PlaceTimer();
    }

    public void ShowTime(float remaining)
    {
        TimeRemaining.Text = TimeRemaining_min.Text = (IsTimed ? MathF.Max(remaining, 0) : 0).ToString("0", CultureInfo.InvariantCulture);
        TimerImage.FillAmount = TimerImage_min.FillAmount = timeToAnswer > 0 ? remaining / timeToAnswer : 0;
    }

    void ShowText(string text, TextStyle style)
    {
        PromptText.Text = PromptText_min.Text = text;
        PromptText.Style = style;
    }

    void Fold(bool isFolded)
    {
        StandardMenu.SetActive(!isFolded);
        MinimizedMenu.SetActive(isFolded);
        if (!isFolded) StandardMenu_Rect.LayOutNow();
    }

    void PlaceTimer()
    {
        if (!StandardMenu.IsActive) return;
        bool isNarrow = isLow || StandardMenu_Rect.Height < NARROW_RESIZE_HEIGHT;
        UiRect home = isNarrow ? BottomBarContainer_Rect : StandardMenu_Rect;
        if (TimerContainer_Rect.Object.Parent != home.Object) TimerContainer_Rect.Object.SetParent(home.Object, keepWorld: false);
        TimerContainer_Rect.SetSizeData(isNarrow ? QuestionsUIState.Timer_Narrow : QuestionsUIState.Timer_Standard);
        InstructionsContainer_Rect.SetSizeData(isNarrow ? QuestionsUIState.Instructions_Narrow : QuestionsUIState.Instructions_Standard);
        // There is room for one of them: what the answers are for is plain, until it says whether they were right.
        if (IsCompact) InstructionsContainer_Rect.Object.Pin(Side.Right, 168, 0, 90, 24);
        InstructionsContainer_Rect.Object.SetActive(!IsCompact || isAnswered);
        TimerContainer_Rect.Object.SetActive(IsTimed && !(IsCompact && isAnswered));
        TimeRemaining.FontSize = isNarrow ? 18 : 22;
        MinimizeButton.Object.Pin(Side.TopRight, isNarrow || !IsTimed ? 16 : 88, isNarrow ? 8 : 22, 48, 48);
    }
}
