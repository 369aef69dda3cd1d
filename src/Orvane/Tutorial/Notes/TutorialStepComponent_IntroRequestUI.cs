/*
 * Shows a tutorial's opening question in a note and goes on to the next step when the button is
 * clicked. The first render fills in and opens the note; when that fade ends, another render
 * brings the extras, if there are any. The click closes the note, and TUTORIAL_ADVANCE is
 * dispatched only after that fade.
 */
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Asks whether the user wants a tutorial at all. The field can be used meanwhile.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class TutorialStepComponent_IntroRequestUI : OrvaneComponent<TutorialStepComponent_IntroRequestUI.Props>
{
    public struct Props
    {
        public Func<bool> StepClearConditionMet;
        public IReadOnlyList<Element>? OptionalElements;
        public UIRectResizeData UiRectData;
        public string Prompt;
        public TutorialState TutorialState;
    }

    public required TutorialNote Note { get; init; }
    public required Label prompt { get; init; }
    public required Button showTutorial_Button { get; init; }

    bool transitioning;

    static string TemplatePath(Props props) => "TutorialStep_IntroRequestUI";
    static int MaxPoolSize(Props props) => 1;

    protected override void DidAwake() => showTutorial_Button.Clicked.AddLasting(() =>
    {
        transitioning = true;
        Note.Close(props.TutorialState.StepCompletionDelay, () => Dispatch(ACTIONS.TUTORIAL_ADVANCE));
    });

    protected override IReadOnlyList<Element> Render()
    {
        // Text and place are set on this render alone, so later changes of these props neither
        // rewrite nor move an open note.
        if (IsFirstRender)
        {
            transitioning = true;
            prompt.Text = props.Prompt;
            Note.Place(props.UiRectData);
            Note.Open(props.TutorialState.StepCompletionDelay, () =>
            {
                transitioning = false;
                RunRender();
            });
        }

        return transitioning ? NoChildren : props.OptionalElements ?? NoChildren;
    }

    protected override void Unmount()
    {
        Note.Cancel();
        LocalPoolManager.Free(Object);
    }
}
