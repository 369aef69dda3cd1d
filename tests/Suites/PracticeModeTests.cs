/*
 * Takes practice runs from watch mode or straight from the playbook through the choice of player
 * and tier to the grade, and checks the result and the recorded progress. The steps build on each
 * other: enterPractice needs the set-up screen, startPractice needs the run waiting for a first
 * move, and runPractice joins both and waits for the grade menu. Scenarios that break off, fail or
 * steer the run themselves call the two smaller steps and go on by hand.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>Practice runs from the set-up to the grade.</summary>
public sealed class PracticeModeTests : BaseTestSuite
{
    /// <summary>
    /// The team is put into the name of a button, as in "OffensePlayerButton (3)", so its spelling
    /// must match the scene.
    /// </summary>
    const string Offense = "Offense", Defense = "Defense", Play = "Double Down";

    [Scenario]
    public void PracticeTier1Follow()
    {
        OpenDemoAndPlay("3 - Man Passing", WATCH_PLAY);
        enterPracticeModeFromWatchMode();
        enterPractice(Offense, "SG", 1);
        // The user walks at the pace of a real run.
        Mocks.IsTesting = false;
        SceneObject ghost = Wait.ForObject(() => Find.SceneObjectWithName("Offense Player (SG) [Ghost]"));
        SceneObject own = Wait.ForObject(() => Find.SceneObjectWithName("Offense Player (SG) [Controlled]"));
        startPractice();
        // The direction is worked out anew in each frame, as both ghost and player move. The loop
        // has no limit of its own; Wait.Frame throws once the scenario has taken 60 seconds.
        while (appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.PLAYING)
        {
            Vector3 away = own.Transform.Position - ghost.Transform.Position;
            var push = new Vector2(away.X, away.Z);
            // A gap of (3, 4) has length 5 and becomes (0.6, 0.8), a full push. Up to 0.1 the gap
            // is sent as it is, so the push fades near the ghost, and a gap of zero is never
            // normalized, which would give NaN.
            dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, push.Length() > 0.1f ? Vector2.Normalize(push) : push);
            Wait.Frame();
        }

        Assert.Equal(PRACTICE_MODE_SUB_STATE.FINISHED, appState.PracticeModeState.PracticeModeSubState);
        // Set back as soon as the run is over, so that the wait for the grade goes at the pace of
        // tests again.
        Mocks.IsTesting = true;
        Wait.ForObject(() => Find.SceneObjectWithName("GradeResults"));
        Assert.InRange(appState.PracticePerformanceState.DisplayInfo.OverallGrade, 91, 100);
        Assert.True(appState.TimeState.PlayComplete);
        Press("ExitButton");
    }

    [Scenario]
    public void PracticeCompletes()
    {
        LogInAndOpen(WATCH_PLAY);
        enterPracticeModeFromWatchMode();
        runPractice(Offense, "3", 1);
        Press("ExitButton");
    }

    [Scenario]
    public void MovesOnlyPracticeCompletes()
    {
        LogInAndOpen(PRACTICE);
        runPractice(Defense, "3", 1);
        SceneObject rows = Wait.ForObject(Find.ComponentInAllScenes<PracticeModeUIController>).ScrollviewContent;
        // Assert.Single fails on no row as well as on several: this player's report consists of
        // one sprint and nothing else.
        Assert.Equal(ACTION_TYPES.SPRINT, Assert.Single(rows.Children).Get<ActionReportController>()!.ActionType);
        Press("ExitButton");
    }

    [Scenario]
    public void PracticeCompletesWithRetry()
    {
        LogInAndOpen(WATCH_PLAY);
        enterPracticeModeFromWatchMode();
        runPractice(Offense, "3", 1);
        PressText("Retry");
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE);
        // Retry leads back to the start of the run, without passing through the set-up screen
        // again.
        Assert.Equal(PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE, appState.PracticeModeState.PracticeModeSubState);
        Press("PracticeModeButtonStop");
        Press("ExitButton");
    }

    [Scenario]
    public void ProgressionPracticeEarlyExit()
    {
        OpenDemoAndPlay(Play, WATCH_PLAY);
        enterPracticeModeFromWatchMode();
        enterPractice(Offense, "3", 1);
        startPractice();
        string play = appState.ActivePlayState.ActivePlay!.Id;
        Press("PracticeModeButtonStop");
        Press("ExitButton");
        // A run stopped early leaves no entry at all, whereas a failed one that reached its end
        // counts as practised.
        Assert.False(appState.ConfigState.PlayProgressionsById.ContainsKey(play));
    }

    [Scenario]
    public void ProgressionPracticeFail()
    {
        OpenDemoAndPlay(Play, PRACTICE);
        enterPractice(Offense, "1", 2);
        startPractice();
        // Nobody passes the ball.
        Wait.Until(() => appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.FINISHED);
        // The sub-state turns to FINISHED before the grade menu need be visible, and the exit is
        // pressed only when it is.
        Wait.Until(() => appState.UIState.PracticeModeUIState.GradeMenuVisibility == VISIBILITY.VISIBLE);
        Assert.Equal(PRACTICE_FAIL_TYPES.PASS_MISSED, appState.PracticeModeState.FailReason);
        Press("ExitButton");
        AssertProgress(appState.ActivePlayState.ActivePlay!.Id, hasPractised: true);
    }

    [Scenario]
    public void ProgressionPracticeComplete()
    {
        LogInAndOpen(PRACTICE);
        // Signing in, unlike OpenDemo, clears nothing, so progress the account already has must go
        // before the run can prove that it was recorded.
        HardClearProgressions();
        runPractice(Offense, "3", 1);
        Press("ExitButton");
        AssertProgress(appState.ActivePlayState.ActivePlay!.Id, hasPractised: true);
    }

    static void LogInAndOpen(LEARN_BUTTON button)
    {
        LoginAsUsernamePassword(Accounts.Test);
        OpenPlay(Play, button);
    }

    void enterPracticeModeFromWatchMode()
    {
        Press("PracticeModeButtonPlay");
        Wait.ForObject(() => Find.LabelWithText("Practice Mode"));
        Assert.Equal(ACTIVE_MODES.PRACTICE_MODE_SETUP, appState.ActiveModeState.ActiveMode);
    }

    /// <summary>
    /// Must be called on the set-up screen. It ends with the press on "GO" and does not wait for
    /// the run, which startPractice does.
    /// </summary>
    static void enterPractice(string team, string playerLabel, int tier)
    {
        // The screen opens with the first tier.
        if (tier != 1) SetSlider(Wait.ForObject(() => Find.SliderWithName("TierSlider")), tier);
        FindAndClick(() => Find.SceneObjectWithName($"{team}PlayerButton ({playerLabel})")?.GetBelow<Button>());
        PressText("GO");
    }

    void startPractice()
    {
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE);
        Assert.Equal(PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE, appState.PracticeModeState.PracticeModeSubState);
        // At the pace of tests a run that fails early is over before the user has made the first steps.
        bool hasBegun = false;
        // Subscribed before the first move, since PLAYING may come and go during the frames that
        // LeftControlsMove takes. The |= keeps what was once seen, so the wait below passes even
        // when the run is already over.
        OrvaneStore.Instance.OnStoreUpdate += (_, state, _) => hasBegun |= state.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.PLAYING;
        LeftControlsMove();
        Wait.Until(() => hasBegun);
    }

    void runPractice(string team, string playerLabel, int tier)
    {
        enterPractice(team, playerLabel, tier);
        startPractice();
        // The play gets 30 seconds instead of the usual 10. On return the grade menu is open, so
        // callers can press "Retry" or the exit directly.
        Wait.Until(() => appState.TimeState.PlayComplete, 30);
        Wait.Until(() => appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.FINISHED);
        Wait.Until(() => appState.UIState.PracticeModeUIState.GradeMenuVisibility == VISIBILITY.VISIBLE);
    }
}
