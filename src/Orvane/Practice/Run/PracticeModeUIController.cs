/*
 * Shows the start hint before a practice run and the graded results after it, as the states in its
 * props demand. Render switches the objects built by PracticeModeUI, words the hint anew while it
 * is visible, and fills the results only when the grade information has changed. Filling replaces
 * the rows, then chooses between a failure, advice and praise for the texts. Buttons and the
 * cancelled dialog only send actions; the reducers decide what becomes visible next.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Tells the user to start, and after the run how it went.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class PracticeModeUIController : OrvaneComponent<PracticeModeUIController.Props>
{
    public struct Props
    {
        public ActivePlayState ActivePlayState;
        public CameraState CameraState;
        public PracticeModeState PracticeModeState;
        public PracticeModeUIState PracticeUIState;
        public PracticePerformanceState PracticePerformanceState;
        public SettingsState SettingsState;
        public VRState VRState;
    }

    public required SceneObject PracticeModeStartMenu { get; init; }
    public required Label StartText { get; init; }

    /// <summary>Who wears a headset sees no controls, and is told which one to use.</summary>
    public required SceneObject VRStartHint { get; init; }

    /// <summary>Round the controls that start the run.</summary>
    public required SceneObject JoystickOutline { get; init; }
    public required SceneObject KeysOutline { get; init; }
    public required SceneObject ControlGradedResultsUI { get; init; }
    public required Label PlayNameText { get; init; }
    public required Label GradeLetterText { get; init; }
    public required Label GradeValueText { get; init; }
    public required Label FlavorText { get; init; }

    /// <summary>Holds the rows.</summary>
    public required SceneObject ScrollviewContent { get; init; }
    public required SceneObject NewOptionButtonContainer { get; init; }

    /// <summary>
    /// The grade that the rows and labels were last filled from, or null before the first one.
    /// </summary>
    PracticePerformanceState.GradeDisplayInformation? shown;

    /// <summary>
    /// Must be the name that Build carries in its Template attribute.
    /// </summary>
    static string TemplatePath(Props props) => nameof(PracticeModeUI);

    /// <summary>
    /// Cancelling the dialog sends the same action as its close button, so both ways out end alike.
    /// </summary>
    protected override void DidAwake() => ControlGradedResultsUI.Get<Modal>()!.Cancelled.AddLasting(() => Dispatch(ACTIONS.PRACTICE_MODE_GRADE_QUIT));

    protected override IReadOnlyList<Element> Render()
    {
        bool hasHint = props.PracticeUIState.PracticeModeStartButtonVisibility.IsVisible();
        PracticeModeStartMenu.SetActive(hasHint && !props.VRState.UsingVR);
        VRStartHint.SetActive(hasHint && props.VRState.UsingVR);
        bool hasKeys = FieldControls.AreKeys(props.SettingsState);
        // Set even without a hint: the outlines lie inside the start menu and can't be seen while
        // that is off.
        KeysOutline.SetActive(hasKeys);
        if (hasHint)
        {
            StartText.Text = HowToStart(hasKeys);
            // Fit measures the text, so the text has to be set first. The label's parent is the
            // plate itself.
            PracticeModeUI.Fit(StartText.Object.Parent!, StartText);
        }
        JoystickOutline.SetActive(!hasKeys);

        bool hasGrades = props.PracticeUIState.GradeMenuVisibility.IsVisible();
        // Render may run many times for one grade, but filling destroys rows and can post a toast,
        // so it happens once per grade. The field is assigned before the method is entered, so a
        // render set off by that toast finds nothing new. The results are filled before they are
        // switched on.
        if (hasGrades && shown != props.PracticePerformanceState.DisplayInfo) displayFinalGrade(shown = props.PracticePerformanceState.DisplayInfo);
        ControlGradedResultsUI.SetActive(hasGrades);
        return NoChildren;
    }

    /// <summary>The first step begins the run. Whose ghost stays must not take a second one.</summary>
    string HowToStart(bool hasKeys)
    {
        // On tiers 3 and 4 no path is drawn, so the hint can't speak of an arrow; without a play
        // there is no first step to look up.
        if (!props.PracticeModeState.GetPathDrawingVisibility() || props.ActivePlayState.ActivePlay == null) return "Move to start";
        // The order matters: a player without a first step is told to wait in any view, and the
        // turning keys are mentioned only in the first-person practice view.
        return PracticeAdvice.FirstStep(props.ActivePlayState) == null ? "Tap any direction to start, then wait"
            : props.CameraState.CameraView != CAMERA_VIEWS.PRACTICE_FIRST ? "Run along your arrow to start"
            : hasKeys ? "Move to start: the arrow keys turn you" : "Move to start";
    }

    /// <summary>
    /// The controller sits on the template's root, so the hints and the results go with it.
    /// </summary>
    protected override void Unmount() => Object.Destroy();

    void displayFinalGrade(PracticePerformanceState.GradeDisplayInformation run)
    {
        // Goes through a copy, because destroying a row changes the list of children. The old rows
        // must be gone before the new ones are added.
        foreach (SceneObject old in ScrollviewContent.Children.ToArray()) old.DestroyNow();
        foreach (PlayerTestPerformance.ActionSubGrades row in run.ActionGrades ?? []) ScrollviewContent.Add(ActionReportController.Build(row));
        PlayNameText.Text = run.PlayName ?? "";
        // The two parts join into one sentence after the other, such as "Passed to the wrong
        // player! It was for" and the receiver's label; the second brings its own leading space.
        // Both are empty after a run without a failure, and that emptiness is how the next method
        // knows.
        displayGradeAndFlavorText(run, Failure() + RightReceiver());
        NewOptionButtonContainer.SetActive(props.PracticeUIState.PracticeRandomOption);
    }

    void displayGradeAndFlavorText(PracticePerformanceState.GradeDisplayInformation run, string failure)
    {
        // Null and an empty list of grades count alike: the letter and the value then read "N/A",
        // and no praise is sent.
        bool hasFailed = failure.Length > 0, hasRows = run.ActionGrades is { Count: > 0 };
        int grade = hasRows ? run.OverallGrade : 0;
        GradeLetterText.Text = hasRows ? PracticePerformanceState.GetLetterGrade(grade) : "N/A";
        GradeLetterText.Style = GradeLetterText.Style with { Size = hasRows ? 128 : 92 };
        GradeValueText.Text = hasRows ? $"{grade}%" : "N/A";
        FlavorText.Style = hasFailed
            ? FlavorText.Style with { Size = 22, LineHeight = 28, Weight = 700 }
            : FlavorText.Style with { Size = 18, LineHeight = 26, Weight = 400 };
        FlavorText.Color = hasFailed ? Theme.Warning : Theme.Text1;
        // The first match wins: a failure, then a run without actions, then advice on the row with
        // the lowest grade, the earlier one on a tie. The list can't be empty by then. Only a
        // grade at or above the best cutoff leads to the hint about difficulty, and tier 4 has
        // nothing harder to offer.
        FlavorText.Text = hasFailed ? failure
            : !hasRows ? "This player has no actions to perform!"
            : grade < PlayerTestPerformance.BEST_GRADE_CUTOFF ? AdviceFor(run.ActionGrades!.MinBy(row => row.OverallGrade))
            : run.DifficultyTier < 4 ? "Increase the difficulty for a harder test!" : "";
        // A failed run gets no praise however good its rows are, and a grade below the lowest
        // cutoff gives null and posts nothing.
        if (!hasFailed && hasRows && Praise(grade) is { } praise) Dispatch(ACTIONS.TOAST_POST_MESSAGE, praise);
    }

    /// <summary>A pass to where nobody stands is one to the wrong player for the referee.</summary>
    string Failure() => props.PracticeModeState.FailReason == PRACTICE_FAIL_TYPES.PASS_WRONG_TARGET
        && GetStore().appState is var state && state.ControlledInstantsState.UserOf(state.ControlledPlayersState) is { Target: null }
        ? "Passed to nobody!" : props.PracticeUIState.PracticeFailDescriptionString;

    /// <summary>The rows of actions say themselves what was wrong.</summary>
    static string AdviceFor(PlayerTestPerformance.ActionSubGrades worst) => worst.Course switch
    {
        COURSE.LATE => "You were late on your route: set out with the ghost, and sprint.",
        COURSE.EARLY => "You were early on your route: wait for the ghost.",
        COURSE.ASIDE => "You left your route: watch the play once more.",
        _ => "",
    };

    /// <summary>Whoever passed to somebody else, or not at all, wants to know who was waiting. The sentence stays on one line.</summary>
    string RightReceiver() =>
        props.PracticeModeState.FailReason is PRACTICE_FAIL_TYPES.PASS_WRONG_TARGET or PRACTICE_FAIL_TYPES.PASS_MISSED
        && PracticeModeMiddleware.NextOf(props.ActivePlayState, props.PracticeModeState) is PlayerPassTimingData pass
        && PracticeModeMiddleware.ReceiverOf(pass, props.ActivePlayState) is { } receiver ? $" It\u00a0was\u00a0for\u00a0{receiver.Label}." : "";

    /// <summary>
    /// The arms are tried from the top, so the cutoffs must fall from one to the next: the first
    /// one reached decides.
    /// </summary>
    static string? Praise(int grade) => grade switch
    {
        >= PlayerTestPerformance.BEST_GRADE_CUTOFF => "Awesome job!",
        >= PlayerTestPerformance.GOOD_GRADE_CUTOFF => "Great work!",
        >= PlayerTestPerformance.BAD_GRADE_CUTOFF => "Good try!",
        _ => null,
    };
}
