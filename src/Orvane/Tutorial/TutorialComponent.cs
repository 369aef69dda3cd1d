using Kelvo;

namespace Orvane;

/// <summary>Runs one tutorial: starts it when its moment has come, shows its steps one by one, and ends it.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class TutorialComponent : OrvaneComponent<TutorialComponent.Props>
{
    public struct Props
    {
        public Tutorials.SEGMENT ThisTutorialSegment;
        public Func<bool> TutorialShouldTrigger;

        /// <summary>The user went elsewhere: it stops now and comes back at the next start.</summary>
        public Func<bool> TutorialShouldEarlyExit;
        public Func<Element[]> Steps;
        public TutorialState TutorialState;
        public NetworkState Network;
    }

    /// <summary>Somebody explains a play already, and what the tutorials ask for is the coach's to do.</summary>
    bool IsWithCoach => props.Network.Status == NetworkState.NetworkStatus.IS_CONNECTED_CLIENT;

    protected override IReadOnlyList<Element> Render()
    {
        TutorialState tutorial = props.TutorialState;
        if (tutorial.TutorialIsActive) return tutorial.CurrentTutorial == props.ThisTutorialSegment ? activeTutorialElements() : NoChildren;

        // One that has just ended renders once more before it is taken away, and must not begin again.
        if (tutorial.AvailableTutorials.Contains(props.ThisTutorialSegment) && !IsWithCoach && props.TutorialShouldTrigger())
            Dispatch(ACTIONS.TUTORIAL_START, props.ThisTutorialSegment);
        return NoChildren;
    }

    IReadOnlyList<Element> activeTutorialElements()
    {
        Element[] steps = props.Steps();
        int current = props.TutorialState.ActiveTutorialStepIndex;
        if (current < steps.Length && !IsWithCoach && !props.TutorialShouldEarlyExit()) return [steps[current]];

        // The last thing that a tutorial asks for may itself lead elsewhere.
        bool isComplete = current >= steps.Length || (current == steps.Length - 1 && IsDone(steps[current]));
        Dispatch(isComplete ? ACTIONS.TUTORIAL_COMPLETE_BY_USER : ACTIONS.TUTORIAL_TRIGGER_EARLY_EXIT);
        return NoChildren;
    }

    static bool IsDone(Element step) => step.GetProps() is TutorialStepComponent_GeneralUI.Props props && props.StepClearConditionMet();

    protected override void Unmount() => Remove();
}
