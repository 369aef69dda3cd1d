/*
 * Builds the scene tree of the quiz screen: the full question panel, its folded one-line twin, the
 * dialog for leaving, the start hint and the layer of controls over the field. Build makes each
 * piece, catches the components that must change later through Out, and hands them to a
 * QuestionPanel, a QuestionKeys and a QuestionsUIController, which sit together on the root
 * object. The pieces hold no quiz logic: buttons only carry actions, and the controller reacts to
 * the state. The small builders at the end supply the parts that Build puts together.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The panel below the play's name: a question with its answers, or folded up to one line.</summary>
static class QuestionsUI
{
    /// <summary>
    /// Edge insets both the answers and the submit button, so that their right sides line up.
    /// </summary>
    public const float Width = 740, Edge = 24;

    /// <summary>Room for the badge that sticks out of an answer.</summary>
    public const float AboveAnswers = 16;

    /// <summary>
    /// The side of the square buttons and the height of the wide ones.
    /// </summary>
    const float Control = 48;

    public static readonly TextStyle Prompt = Theme.Heading with { Wraps = true, IsTitle = false };
    public static readonly TextStyle Explanation = Theme.Control with { LineHeight = 26, Wraps = true };

    /// <summary>
    /// The name is the one that TemplatePath in QuestionsUIController returns, so the two have to
    /// change together.
    /// </summary>
    [Template("QuestionsUI")]
    public static SceneObject Build()
    {
        SceneObject topBar = Column(0, default, Text("", Prompt).Named("Prompt").Out(out Label prompt))
            .Named("TopBar").With(new LayoutElement());
        // Starts empty: the controller hands this object to AnswerElements as the place for the
        // text answers.
        SceneObject answers = Box().Named("TextAnswers").Fitted()
            .With(new CardLayout { Spacing = TextAnswer.Gap, Padding = new Padding(Edge, AboveAnswers, Edge, 8) });
        SceneObject scroll = Scrolling(answers, barInset: 12);

        SceneObject instructions = Box(Text("", Theme.Control with { MaxLines = 1 }, Theme.Text2).Fill().Out(out Label instructionsText)).Named("Instructions");
        // Enter presses this button from elsewhere, provided the focused control leaves the key
        // alone. A chosen answer does so by its TakesEnter.
        SceneObject next = Button("Submit", ButtonLook.Primary).Named("NavButton").Pin(Side.Right, Edge, 0, 132, Control)
            .Out(out Button navButton).Out(out Label navText).Sends(ACTIONS.QUESTION_ANSWER_SUBMIT).Out(out UIButtonHandler navHandler).PressedByEnter();
        SceneObject bottom = Box(Exit().Pin(Side.Left, 12, 0, Control, Control).Out(out UIButtonHandler exit), instructions, next).Named("BottomBar");
        // Of the 72 units 4 go above and 4 below, which leaves 64 for the content and 16 to spare
        // around a 48 high button.
        SceneObject bottomBar = Box(bottom.Fill(new Padding(0, 4, 0, 4))).Sized(height: 72);

        SceneObject timer = Timer(22).Out(out Label seconds).Out(out Ring ring);
        SceneObject minimize = IconButton("minimize", ButtonLook.Quiet).Named("MinimizeButton").Out(out Button minimizeButton);
        // Only the top bar, the scrolled answers and the bottom bar stack up as rows. The minimize
        // button and the timer are freed from the layout, or each would take a row of its own. The
        // height of 300 is a start, since the question decides how high the panel gets.
        SceneObject standard = Panel().Named("StandardMenu").With(new VerticalLayout()).Fitted(margin: 0)
            .Holding(topBar, scroll, bottomBar, Free(minimize), Free(timer)).Pin(Side.Top, 0, 0, Width, 300);

        // The paddings of the prompt follow from its neighbours. On the left the exit button ends
        // at 12 + 48 = 60 and the text begins at 72. On the right the maximize button ends at 60,
        // the timer reaches from 76 to 116, and the text stops at 132. Moving one of them means
        // changing the paddings, too.
        SceneObject minimized = Panel().Named("MinimizedMenu").Holding(
            Exit().Pin(Side.Left, 12, 0, Control, Control).Out(out UIButtonHandler exitSmall),
            Text("", Theme.Control with { Weight = 700, MaxLines = 1 }).Fill(new Padding(72, 0, 132, 0)).Out(out Label promptSmall),
            Timer(15).Pin(Side.Right, 76, 0, 40, 40).Out(out Label secondsSmall).Out(out Ring ringSmall),
            IconButton("maximize", ButtonLook.Quiet).Named("MaximizeButton").Pin(Side.Right, 12, 0, Control, Control).Out(out Button maximizeButton));

        SceneObject panel = Box(standard, minimized.Off()).Named("QuestionPanel")
            .With(new Canvas { Order = ScreenOrder.Panels }).With(new Forefront());
        // Right above the bar, where no player stands.
        SceneObject hint = Glass().Named("StartHint").Pin(Side.Bottom, 0, 108, 400, 56)
            .Holding(Text("Press play to start", Theme.Section with { Align = TextAlign.Center }).Fill())
            // A narrow window has no room for it between the sticks.
            .With(new MovedInSmallWindow { Narrow = new(0, 238) });
        SceneObject leave = LeaveDialog(), onField = FieldAnswers.Build();
        SceneObject exitBetween = EscapePresses.Sending(ACTIONS.QUIZ_EARLY_EXIT, QuestionsUIState.EARLY_EXIT_DESTINATION.PLAY_MODE);

        // Only the submit button is known now; where the keys begin depends on the question and is
        // given to Begin each time.
        var keys = new QuestionKeys { Next = navButton };
        var questionPanel = new QuestionPanel
        {
            QuestionUI = panel,
            StandardMenu = standard,
            MinimizedMenu = minimized,
            PromptText = prompt,
            PromptText_min = promptSmall,
            InstructionsText = instructionsText,
            TimeRemaining = seconds,
            TimeRemaining_min = secondsSmall,
            TimerImage = ring,
            TimerImage_min = ringSmall,
            NavButton = navButton,
            NavButtonText = navText,
            NavButtonKelvoComponent = navHandler,
            ExitButtonKelvoComponent = exit,
            ExitButtonKelvoComponent_min = exitSmall,
            MinimizeButton = minimizeButton,
            MaximizeButton = maximizeButton,
            TextAnswerParent = answers,
            TextAnswerScroll = scroll,
            TimerContainer_Rect = timer.Get<UiRect>()!,
            StandardMenu_Rect = standard.Get<UiRect>()!,
            TopBar_Rect = topBar.Get<UiRect>()!,
            BottomBarContainer_Rect = bottom.Get<UiRect>()!,
            InstructionsContainer_Rect = instructions.Get<UiRect>()!,
        };

        // Everything hangs below this root, so the controller's Unmount removes the dialog and the
        // field controls by destroying one object. The panel and the dialog start switched off.
        return new SceneObject("QuestionsUI", new Canvas { Order = ScreenOrder.Menus, Rooms = [new(790, 1100), NarrowWindow.LowRoom] },
            new QuestionsUIController
        {
            Panel = questionPanel,
            EarlyExitUI = leave,
            ExitBetweenQuestions = exitBetween,
            StartHint = hint,
            OnField = onField.Get<FieldAnswers>()!,
            Keys = keys,
        }, questionPanel, keys).Holding(exitBetween, onField, panel.Off(), hint, leave.Off());
    }

    /// <summary>Stands where it likes and not in its parent's column.</summary>
    static SceneObject Free(SceneObject each) => each.With(new LayoutElement { IsIgnored = true });

    /// <summary>
    /// Only the action is fixed here, not its data. Whoever holds the handler has to set that,
    /// which is why both uses catch it with Out.
    /// </summary>
    static SceneObject Exit() =>
        IconButton("close", ButtonLook.Quiet).Named("ExitButton").SendsWhatIsSet(ACTIONS.QUIZ_EARLY_EXIT).With(new EscapePresses());

    /// <summary>
    /// The size of the digits is 22 on the full panel and 15 on the folded one. The ring lets the
    /// pointer through, so that it takes no clicks from what lies beneath.
    /// </summary>
    static SceneObject Timer(float letters) => new SceneObject("Timer", new UiRect(), new FadeGroup(),
        new Ring { Color = Theme.Text1, Track = Theme.Ink4, CatchesPointer = false }).Holding(
            Text("", new TextStyle(letters, 700, Theme.Text1) { Align = TextAlign.Center }).Fill());

    /// <summary>
    /// While this modal is open the controller's OnFrame counts no time. The buttons fill the width
    /// of 480 exactly: 24 + 160, a gap of 12, then 260 + 24. Enter keeps the quiz going, so that a
    /// hasty key does not end it.
    /// </summary>
    static SceneObject LeaveDialog() => new SceneObject("EarlyExit", new Canvas { Order = ScreenOrder.Dialogs }, new Modal()).Holding(
        Plate(Theme.Veil).Fill(),
        Panel().Pin(Side.Center, 0, 0, 480, 206).Holding(
            Text("Leave the quiz?", Theme.Heading).At(24, 24, 432, 28),
            Text("Questions of this play that you have not answered count as wrong.", Theme.Body, Theme.Text2).At(24, 60, 432, 52),
            Button("End Quiz", ButtonLook.Secondary).Named("EndButton").Sends(ACTIONS.QUIZ_EARLY_EXIT_END).At(24, 134, 160, Control),
            Button("Keep Going", ButtonLook.Primary).Named("KeepGoingButton").Sends(ACTIONS.QUIZ_EARLY_EXIT_CONTINUE).PressedByEnter()
                .At(196, 134, 260, Control)));
}
