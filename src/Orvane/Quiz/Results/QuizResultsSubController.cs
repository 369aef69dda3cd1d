/*
 * Fills the results screen of a finished test with its subject, a grade that counts up in a ring,
 * and one breakdown for each quiz that was begun. Build sets up a summary and an answers part in a
 * common box, and LayOut places them side by side or stacked whenever that box changes size.
 * Render reads the test from the quiz state, writes the subject, starts the count and mounts the
 * breakdowns. Retry and close only send actions; the screen itself changes no quiz state.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;
using SOURCE = Orvane.QuestionsUIState.PlayTest.QUIZ_SOURCE;

namespace Orvane;

/// <summary>The grade of a whole test and, beside it, what was asked, answered and right.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class QuizResultsSubController : OrvaneComponent<QuizResultsSubController.Props>
{
    const float CountUpTime = 1.5f, CountUpDelay = 0.5f;

    /// <summary>Of the left side, which holds the grade.</summary>
    const float Column = 400;

    /// <summary>Of the same part when it stands above the answers, in a window that is higher than wide.</summary>
    const float Head = 304;

    /// <summary>
    /// Fits both layouts with even margins: 76 + 248 + 76 is the 400 of Column, and 28 + 248 + 28
    /// is the 304 of Head.
    /// </summary>
    const float RingSize = 248;

    public struct Props
    {
        public ActivePlayState ActivePlayState;
        public ConfigState ConfigState;
        public PlaybookUIState PlaybookUIState;
        public QuestionsUIState QuestionsUIState;
    }

    public required Label subheaderText { get; init; }
    public required Label gradeText { get; init; }
    public required Ring gradeImage { get; init; }
    public required SceneObject breakdownsContainer { get; init; }
    public required UIButtonHandler retryButton { get; init; }
    public required SceneObject summary { get; init; }
    public required SceneObject answers { get; init; }

    bool startedAnim;

    public string? GradeText => gradeText?.Text;

    static string TemplatePath(Props props) => "QuizResultsMenu";

    [Template("QuizResultsMenu")]
    public static SceneObject Build()
    {
        SceneObject ring = new SceneObject("Grade", new UiRect(), new Ring { Width = 18, Color = Theme.Text1, Track = Theme.Ink4, CatchesPointer = false })
            .Out(out Ring gradeRing).Holding(
                Text("0", new TextStyle(92, 900, Theme.Text1) { Align = TextAlign.Center }).Pin(Side.Center, 0, -6, 220, 92).Out(out Label grade),
                Text("out of 100", Theme.Control with { Align = TextAlign.Center }, Theme.Text2).Pin(Side.Center, 0, 46, 220, 24));
        SceneObject summary = Plate(Theme.Ink0).Named("Summary").Holding(
            Text("Quiz results", Theme.Title).At(40, 28, 320, 34),
            Name("", Theme.Body with { Color = Theme.Text2 }).Named("Subject").At(40, 68, 320, 52)
                .Set<Label>(label => label.Vertical = TextVertical.Top).Out(out Label subject),
            ring,
            Button("Try Again", ButtonLook.Primary, "restart").Named("Retry").Sends(ACTIONS.IN_PLAY_QUIZ_RETRY)
                .Set<Label>(label => (label.FontSize, label.Weight) = (20, 700)).Out(out UIButtonHandler retry));
        // The qualifier tells the layout method from the Column width of this class.
        SceneObject breakdowns = Make.Column(8, new Padding(0, 0, 28, 40)).Named("Breakdowns").Fitted();
        SceneObject answers = Box(
            Text("What you answered", Theme.Heading).At(40, 31, 600, 28),
            IconButton("close", ButtonLook.Quiet).Named("ExitButton").Sends(ACTIONS.IN_PLAY_QUIZ_CLOSE).Pin(Side.TopRight, 20, 20, 56, 56),
            Scrolling(breakdowns).Fill(new Padding(40, 92, 12, 0)));
        // DidAwake expects the Modal on this same object, and LayOut measures the box that holds
        // summary and answers, so neither can be moved without changing those methods.
        return new SceneObject("QuizResults", new Canvas { Order = ScreenOrder.FullMenus, Rooms = [new(780, 560)] }, new Modal(), new QuizResultsSubController
        {
            subheaderText = subject,
            gradeText = grade,
            gradeImage = gradeRing,
            breakdownsContainer = breakdowns,
            retryButton = retry,
            summary = summary,
            answers = answers,
        }).Holding(Plate(Theme.Ink1).Fill(), Box(summary, answers).Fill());
    }

    protected override void DidAwake()
    {
        // Cancelling sends the same action as the close button, so both ways out end alike.
        Object.Get<Modal>()!.Cancelled.Add(() => Dispatch(ACTIONS.IN_PLAY_QUIZ_CLOSE));
        summary.Parent!.Get<UiRect>()!.SizeChanged += LayOut;
        // The event tells only of later changes, so the first layout is made by hand.
        LayOut();
    }

    protected override IReadOnlyList<Element> Render()
    {
        // Outside the results stage, without a test, or for sources after OPTION_QUIZ in the enum,
        // nothing is written or mounted.
        if (props.QuestionsUIState is not { Stage: QuestionsUIState.QUESTION_STAGE.RESULTS, ActiveTest: { QuizSource: <= SOURCE.OPTION_QUIZ } test })
            return NoChildren;
        subheaderText.Text = SubjectOf(test);
        // The grade pools all questions instead of averaging the quizzes: 3 of 4 right in one and
        // 1 of 1 in another give 4 of 5, so 80.
        setGrade(test.Grade);
        retryButton.SetAction(ACTIONS.IN_PLAY_QUIZ_RETRY);
        return [.. test.TestList.Select((quiz, i) => QuizBreakdownSubController.Element.Key($"{i}").Parent(breakdownsContainer).QuizSource(test.QuizSource)
            .PlayQuiz(quiz))];
    }

    protected override void Unmount() => Object.Destroy();

    /// <summary>
    /// Each Fill keeps one part clear of the other. In a room of 800 by 1200 the summary leaves 896
    /// free below it, the answers begin at 304 and the ring stands at x 512. In 1200 by 800 the
    /// summary leaves 800 free on its right and the answers begin at 400. A square room is laid out
    /// side by side.
    /// </summary>
    void LayOut()
    {
        Vector2 room = summary.Parent!.Get<UiRect>()!.Size;
        bool isStacked = room.Y > room.X;
        summary.Fill(isStacked ? new Padding(0, 0, 0, room.Y - Head) : new Padding(0, 0, room.X - Column, 0));
        answers.Fill(isStacked ? new Padding(0, Head, 0, 0) : new Padding(Column, 0, 0, 0));
        gradeImage.Object.At(isStacked ? room.X - 40 - RingSize : 76, isStacked ? 28 : 176, RingSize, RingSize);
        retryButton.Object.Pin(isStacked ? Side.BottomLeft : Side.Bottom, isStacked ? 40 : 0, isStacked ? 28 : 40, 320, 60);
    }

    /// <summary>What has left the playbook meanwhile is called what it was called at the start.</summary>
    string SubjectOf(QuestionsUIState.PlayTest test)
    {
        string play = test.TestList.FirstOrDefault()?.PlayName ?? test.QuizSubHeader;
        Config playbook = props.ConfigState.Config;
        string? playlist = props.PlaybookUIState.ActivePlaylistID;
        // Several options of one play are separate quizzes with the same PlayId, so a playlist
        // counts distinct plays: three quizzes on two plays read ": 2 plays" after the name. An
        // option quiz counts the quizzes themselves.
        return test.QuizSource switch
        {
            SOURCE.PLAYLIST_QUIZ => (playbook.PlaylistWithIdExists(playlist) ? playbook.PlaylistsById[playlist!].Name : test.QuizSubHeader)
                + Counted(test.TestList.DistinctBy(quiz => quiz.PlayId).Count(), "play"),
            SOURCE.OPTION_QUIZ => play + Counted(test.TestList.Count, "option"),
            _ => play,
        };

        static string Counted(int count, string what) => $": {count} {what}{(count > 1 ? "s" : "")}";
    }

    /// <summary>Counts up once; later renders leave the number alone.</summary>
    void setGrade(int grade)
    {
        if (startedAnim) return;
        startedAnim = true;
        // Puts the ring and the number at 0 at once, since the transition waits out its delay
        // before it counts.
        Show(0);
        new TransitionDriver(this, 0, grade, CountUpTime, timingCurve: TimingCurves.EaseOut, initialDelay: CountUpDelay) { OnUpdate = Show }.Run();

        // The ring takes a share of 1 and the text a whole number, so a value of 75 fills 0.75 and
        // reads "75".
        void Show(float value) => (gradeImage.FillAmount, gradeText.Text) = (value / 100, $"{value:F0}");
    }
}
