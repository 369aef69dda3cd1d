/*
 * Follows the tutorials step by step, with the startup menu and tutorials switched on for this
 * suite. Follow waits for a text, checks the step index and does what is asked; the next call then
 * proves that the step was accepted. A tutorial counts as over when activeTutorials has fallen
 * below the number noted beforehand. BeginPlayControls and OpenExitChoices bring the play controls
 * tutorial to the point where it is completed, skipped or refused.
 */
using Engine;
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>What the program shows its new users: done as it asks, skipped, and refused for good.</summary>
public sealed class TutorialTests : BaseTestSuite
{
    protected override bool showStartupMenu => true;
    protected override bool showTutorials => true;

    TutorialState Tutorial => appState.UIState.TutorialModeState;
    int activeTutorials => Tutorial.AvailableTutorials.Count;

    [Scenario]
    public void CameraControlsTutorialCompletes()
    {
        OpenDemo();
        Wait.ForObject(() => Find.LabelWithText("Welcome to"));
        Press("ExitButton");
        // Noted before the first step, as the count falls when the tutorial is done.
        int before = activeTutorials;
        Follow("Want a quick overview of how to navigate our app?", 0, () => PressText("Sure"));
        Follow("Use the left controls for movement.", 1, LeftControlsMove);
        Follow("Look around with the right controls.", 2, RightControlsMove);
        Follow("Use R and F to move up and down.", 3, ElevatorControlsMove);
        Follow("You can also drag the court with the mouse.", 4, () => Swipe(default));
        // The same path as the step before, so the button alone makes the difference between
        // dragging the court and looking around.
        Follow("Drag with the right mouse button to look around.", 5, () => Swipe(PointerButton.Right));
        Follow("You can modify the sensitivity of these controls in the settings menu.", 6, () => Press("Button_FullScreen_Invisible"));
        Follow("Now choose a play by opening your playbook!", 7, () => Press("SelectPlaybookButton"));
        Wait.Until(() => activeTutorials < before);
    }

    [Scenario]
    public void PlayControlsTutorialCompletes()
    {
        OpenDemoAndPlay("Double Down", WATCH_PLAY, showStartupMenu);
        int before = activeTutorials;
        BeginPlayControls();
        OpenExitChoices();
        // They stay open: whoever does what was asked goes on all the same.
        SetSlider(Wait.ForObject(Find.ComponentInAllScenes<BottomMenuUIController>).Scrubber.Object.GetBelow<Slider>()!, 0.1f);
        // Step 2 can only come if the slider was accepted as the answer to step 1 with the exit
        // choices still open.
        Follow("Change the playback speed here.", 2, () => Press("TimeScaleButtonContainer"));
        Follow("Change your viewing mode here.", 3, () => Press("CameraModeButton"));
        Wait.Until(() => activeTutorials < before);
    }

    [Scenario]
    public void PlayControlsTutorialSkipped()
    {
        OpenDemoAndPlay("Double Down", WATCH_PLAY, showStartupMenu);
        skipPlayControlsTutorial();
    }

    [Scenario]
    public void CameraMenuTutorialCompletes()
    {
        OpenDemoAndPlay("Double Down", WATCH_PLAY, showStartupMenu);
        skipPlayControlsTutorial();
        // Noted after the skip, which lowers the count itself. An earlier number would satisfy the
        // last wait before this tutorial had ended.
        int before = activeTutorials;
        Press("CameraModeButton");
        // Opening the camera menu is what starts this tutorial.
        Wait.Until(() => Tutorial.TutorialIsActive);
        Follow("Try a new preset here.", 0, () =>
        {
            PressText("Baseline");
            PressText("Halfcourt High");
        });
        Follow("View your plays in 2D, as they were originally created.", 1, () => PressText(CAMERA_VIEWS.TWO_D.ViewToString()));
        Follow("You can return to the 3D view here.", 2, () => PressText(CAMERA_VIEWS.FREE.ViewToString()));
        Wait.Until(() => activeTutorials < before);
    }

    [Scenario]
    public void AllTutorialsForceComplete()
    {
        OpenDemoAndPlay("Double Down", WATCH_PLAY, showStartupMenu);
        BeginPlayControls();
        OpenExitChoices();
        PressText("Stop showing these");
        Wait.Until(() => activeTutorials == 0);
        // The fallback is false here, so a segment that was never stored fails. Refusing must mark
        // even the tutorials that were not begun.
        Assert.All(Enum.GetValues<Tutorials.SEGMENT>(), segment => Assert.True(StorageManager.GetValue(segment.ToStorageString(), false)));
    }

    void BeginPlayControls()
    {
        Follow("Want a quick intro to the play controls?", 0, () => PressText("Sure"));
        // Does nothing on purpose: it confirms that step 1 is reached and leaves the scrubbing or
        // the exit to the caller.
        Follow("Drag the timing bar to \"scrub\" through the play.", 1, () => { });
    }

    void skipPlayControlsTutorial()
    {
        int before = activeTutorials;
        BeginPlayControls();
        OpenExitChoices();
        PressText("Skip this section");
        // Both are needed: no tutorial is running now, and the skipped one is no longer on offer.
        Wait.Until(() => !Tutorial.TutorialIsActive && activeTutorials < before);
    }

    /// <summary>Waits for what the tutorial asks, and does it.</summary>
    void Follow(string text, int step, Action act)
    {
        Wait.ForObject(() => Find.LabelWithText(text));
        // Compared once, without waiting, so the index must already be right when the text is
        // there. Indices start at 0.
        Assert.Equal(step, Tutorial.ActiveTutorialStepIndex);
        act();
    }

    static void OpenExitChoices()
    {
        Press("TutorialExitButton");
        // All three choices must be there before a caller presses one of them.
        foreach (string choice in (string[])["Show me later", "Skip this section", "Stop showing these"]) Wait.ForObject(() => Find.ButtonWithText(choice));
    }

    /// <summary>Over the field, from its middle to the left; the right button stands for a second finger.</summary>
    void Swipe(PointerButton button) => hand.Drag(world.Screen.Size / 2, world.Screen.Size * new System.Numerics.Vector2(0.15f, 0.5f), steps: 8, button);
}
