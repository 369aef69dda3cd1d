/*
 * Shows one step of a tutorial as a note that fades in, waits and fades out again. The first
 * render opens it; later renders ask the step's condition and close it once that holds, and a
 * click on the next button closes it too. When the closing fade ends, TUTORIAL_ADVANCE is
 * dispatched and the reducer moves to the next step. The flag transitioning covers both fades:
 * while it is set, no extras are shown and no closing begins.
 */
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>A step of a tutorial: what to do, and the ways out.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class TutorialStepComponent_GeneralUI : OrvaneComponent<TutorialStepComponent_GeneralUI.Props>
{
    public const string ShowTutorialLater = "Show me later", SkipTutorial = "Skip this section", StopAllTutorials = "Stop showing these";
    public static readonly float EarlyExitRectWidth = 340;

    public struct Props
    {
        public Func<bool> StepClearConditionMet;
        public IReadOnlyList<Element>? OptionalElements;
        public UIRectResizeData UiRectData;
        public bool Skippable;
        public string Prompt;
        public TutorialState TutorialState;
    }

    public required TutorialNote Note { get; init; }
    public required Label prompt { get; init; }
    public required Button exit_Button { get; init; }
    public required Button next_Button { get; init; }
    public required UiRect next_Icon { get; init; }
    public required Engine.SceneObject Choices { get; init; }

    bool transitioning;

    string UserCancelPrompt => $"Skip {props.TutorialState.CurrentTutorial.TutorialTypeToString()} tutorial?";
    bool ShowsChoices => props.TutorialState.UiStatus == TutorialState.TutorialUiStatus.USER_EXIT;

    static string TemplatePath(Props props) => "TutorialStep_GeneralUI";
    static int MaxPoolSize(Props props) => 1;

    /// <summary>
    /// Added once to an object that is pooled, so the handler reads props and UiStatus at the time
    /// of the click.
    /// </summary>
    protected override void DidAwake() => next_Button.Clicked.AddLasting(() =>
    {
        if (ShowsChoices) Dispatch(ACTIONS.TUTORIAL_USER_EXIT_RETURN);
        else Close();
    });

    protected override IReadOnlyList<Element> Render()
    {
        if (IsFirstRender) Open();
        else if (!transitioning && props.StepClearConditionMet()) Close();
        if (transitioning) return NoChildren;
        renderUi();
        return props.OptionalElements ?? NoChildren;
    }

    void Open()
    {
        transitioning = true;
        renderUi();
        Note.Open(props.TutorialState.StepCompletionDelay, () =>
        {
            transitioning = false;
            RunRender();
        });
    }

    /// <summary>The highlight goes at once, then the note.</summary>
    void Close()
    {
        // A click during a fade is dropped. Two closings would dispatch TUTORIAL_ADVANCE twice,
        // and step 2 would be followed by step 4.
        if (transitioning) return;
        transitioning = true;
        Note.Close(props.TutorialState.StepCompletionDelay, () =>
        {
            transitioning = false;
            Dispatch(ACTIONS.TUTORIAL_ADVANCE);
        });
        // transitioning is set by now, so this render returns no children, and the highlight goes
        // while the note still fades.
        RunRender();
    }

    void renderUi()
    {
        bool asks = ShowsChoices;
        prompt.Text = asks ? UserCancelPrompt : props.Prompt;
        prompt.Weight = asks ? 700 : 500;
        next_Icon.Angle = asks ? 180 : 0;
        // While the exit question is shown this button is the way back, so it appears even on a
        // step that is not skippable.
        next_Button.Object.SetActive(asks || props.Skippable);
        next_Button.Object.Get<EscapePresses>()!.IsEnabled = asks;
        exit_Button.Object.SetActive(!asks);
        Choices.SetActive(asks);
        Note.Place(props.UiRectData, asks ? EarlyExitRectWidth : null);
    }

    protected override void Unmount()
    {
        Note.Cancel();
        transitioning = false;
        LocalPoolManager.Free(Object);
    }
}
