/*
 * Raises a test error while a play is being watched, then leaves the error screen by continuing or
 * by writing feedback. The set-up opens the play, triggers the error and names the log entries it
 * must cause, so the base suite does not count them as failures. Each scenario then starts on the
 * error screen and checks the state it leads to.
 */
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>The two ways out of the error screen. Every scenario begins on it.</summary>
public sealed class ErrorModalTests : BaseTestSuite
{
    protected override void BeforeEachTest()
    {
        base.BeforeEachTest();
        OpenDemoAndPlay("Simple Flex", WATCH_PLAY);
        triggerError();
    }

    /// <summary>
    /// Continuing returns to PLAY_MODE but drops the play that was open, so no play is active
    /// afterwards.
    /// </summary>
    [Scenario]
    public void ContinueFromError()
    {
        PressText("Continue");
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE);
        Assert.Null(appState.ActivePlayState.ActivePlay);
        Assert.Null(Find.SceneObjectWithName("ErrorMenu"));
    }

    [Scenario]
    public void SubmitFeedbackFromError()
    {
        const string Feedback = "Providing feedback for your product...";
        PressText("Submit Feedback");
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.SETTINGS_MENU_ACTIVE);
        Assert.Equal(VISIBILITY.VISIBLE, appState.UIState.SettingsUIState.FeedbackModalVisibility);
        TextField content = Wait.ForObject(() => Find.InputWithPlaceholder("Add your feedback here")), email = Wait.ForObject(() => Find.InputWithPlaceholder("Email"));
        // The button is checked before anything is typed and again once both fields have reached
        // the state, which shows that it depends on them.
        Assert.False(Find.ButtonWithName("SubmitFeedbackButton")!.IsUsable);
        EnterText(content, Feedback);
        Wait.Until(() => appState.UIState.SettingsUIState.CurrentFeedback.Content == Feedback);
        EnterText(email, Accounts.Example.Email);
        Wait.Until(() => appState.UIState.SettingsUIState.CurrentFeedback.Email == Accounts.Example.Email);
        Assert.True(Find.ButtonWithName("SubmitFeedbackButton")!.IsUsable);
    }

    void triggerError()
    {
        dispatch(ACTIONS.DEV_TEST_ERROR);
        // These are regular expressions, matched in this order with one logged error each. A
        // missing, additional or reordered error fails the scenario when the log is judged at its
        // end, so registering them after the dispatch is early enough.
        foreach (string part in (string[])["^Error caught in Dispatch loop\n.*: Test Exception", "^System.InvalidOperationException: Test Exception", "^Stack Trace", "^DebugInfo", "^Recent Actions"])
            ExpectLog(part);
    }
}
