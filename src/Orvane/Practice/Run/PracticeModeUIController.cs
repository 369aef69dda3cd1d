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
        public PracticeModeState PracticeModeState;
        public PracticeModeUIState PracticeUIState;
        public PracticePerformanceState PracticePerformanceState;
        public SettingsState SettingsState;
        public VRState VRState;
    }

    public required SceneObject PracticeModeStartMenu { get; init; }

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

    PracticePerformanceState.GradeDisplayInformation? shown;

    static string TemplatePath(Props props) => nameof(PracticeModeUI);

    protected override void DidAwake() => ControlGradedResultsUI.Get<Modal>()!.Cancelled.AddLasting(() => Dispatch(ACTIONS.PRACTICE_MODE_GRADE_QUIT));

    protected override IReadOnlyList<Element> Render()
    {
        bool hasHint = props.PracticeUIState.PracticeModeStartButtonVisibility.IsVisible();
        PracticeModeStartMenu.SetActive(hasHint && !props.VRState.UsingVR);
        VRStartHint.SetActive(hasHint && props.VRState.UsingVR);
        bool hasKeys = FieldControls.AreKeys(props.SettingsState);
        KeysOutline.SetActive(hasKeys);
        JoystickOutline.SetActive(!hasKeys);

        bool hasGrades = props.PracticeUIState.GradeMenuVisibility.IsVisible();
        if (hasGrades && shown != props.PracticePerformanceState.DisplayInfo) displayFinalGrade(shown = props.PracticePerformanceState.DisplayInfo);
        ControlGradedResultsUI.SetActive(hasGrades);
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    void displayFinalGrade(PracticePerformanceState.GradeDisplayInformation run)
    {
        foreach (SceneObject old in ScrollviewContent.Children.ToArray()) old.DestroyNow();
        foreach (PlayerTestPerformance.ActionSubGrades row in run.ActionGrades ?? []) ScrollviewContent.Add(ActionReportController.Build(row));
        PlayNameText.Text = run.PlayName ?? "";
        displayGradeAndFlavorText(run, props.PracticeUIState.PracticeFailDescriptionString + RightReceiver());
        NewOptionButtonContainer.SetActive(props.PracticeUIState.PracticeRandomOption);
    }

    void displayGradeAndFlavorText(PracticePerformanceState.GradeDisplayInformation run, string failure)
    {
        bool hasFailed = failure.Length > 0, hasRows = run.ActionGrades is { Count: > 0 };
        int grade = hasRows ? run.OverallGrade : 0;
        GradeLetterText.Text = hasRows ? PracticePerformanceState.GetLetterGrade(grade) : "N/A";
        GradeLetterText.Style = GradeLetterText.Style with { Size = hasRows ? 128 : 92 };
        GradeValueText.Text = hasRows ? $"{grade}%" : "N/A";
        FlavorText.Style = hasFailed
            ? FlavorText.Style with { Size = 22, LineHeight = 28, Weight = 700 }
            : FlavorText.Style with { Size = 18, LineHeight = 26, Weight = 400 };
        FlavorText.Color = hasFailed ? Theme.Warning : Theme.Text1;
        FlavorText.Text = hasFailed ? failure
            : !hasRows ? "This player has no actions to perform!"
            : grade >= PlayerTestPerformance.BEST_GRADE_CUTOFF && run.DifficultyTier < 4 ? "Increase the difficulty for a harder test!"
            : "";
        if (!hasFailed && hasRows && Praise(grade) is { } praise) Dispatch(ACTIONS.TOAST_POST_MESSAGE, praise);
    }

    /// <summary>Whoever passed to somebody else, or not at all, wants to know who was waiting.</summary>
    string RightReceiver() =>
        props.PracticeModeState.FailReason is PRACTICE_FAIL_TYPES.PASS_WRONG_TARGET or PRACTICE_FAIL_TYPES.PASS_MISSED
        && PracticeModeMiddleware.NextOf(props.ActivePlayState, props.PracticeModeState) is PlayerPassTimingData pass
        && PracticeModeMiddleware.ReceiverOf(pass, props.ActivePlayState) is { } label ? $" It was for {label}." : "";

    static string? Praise(int grade) => grade switch
    {
        >= PlayerTestPerformance.BEST_GRADE_CUTOFF => "Awesome job!",
        >= PlayerTestPerformance.GOOD_GRADE_CUTOFF => "Great work!",
        >= PlayerTestPerformance.BAD_GRADE_CUTOFF => "Good try!",
        _ => null,
    };
}
