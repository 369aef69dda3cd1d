/*
 * Plays through the demo with simulated pad input, from the agreements to the quiz results.
 * Scenarios are put together from steps such as OpenPlay, Practise and TakeQuiz, each of which
 * expects the screen that the one before it left. Choose moves the focus ring to a control with
 * GoTo and then confirms, and pad input goes through Use, which lets the program settle
 * afterwards. A few dispatches only prepare settings or stop previews. Waiting for state before
 * the next press matters, because a press goes to whatever has the ring at that moment.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Orvane;
using STAGE = Orvane.QuestionsUIState.QUESTION_STAGE;

namespace Suites;

/// <summary>A whole visit by somebody who holds a game controller and touches nothing else, from the first dialog on.</summary>
public sealed class ControllerTests : BaseTestSuite
{
    const string Play = "Double Down";

    Focus focus => world.Get<Focus>();

    /// <summary>
    /// The base set-up calls AcceptAgreements, which is overridden below, so the pad already gets
    /// through the legal pages here.
    /// </summary>
    protected override void BeforeEachTest()
    {
        base.BeforeEachTest();
        Mocks.QuestionTimeToAnswer = 60;
    }

    protected override void AcceptAgreements()
    {
        foreach (LEGAL_PAGE page in LegalPanelState.Agreements.Keys)
        {
            // Confirm names no control, so it must wait for its own page. Pressed early, it would
            // go to the page before.
            Wait.Until(() => appState.LoginState.LegalPanel.ActiveLegalPage == page);
            Confirm();
        }
    }

    [Scenario]
    public void PlayIsWatchedAndEveryScreenLeft()
    {
        OpenPlay();
        Watch();
        OpenEveryScreen();
    }

    [Scenario]
    public void PlayIsPractisedAndQuizzed()
    {
        OpenPlay();
        OpenPlaybookAnd("Practice");
        Practise();
        OpenPlaybookAnd("PlayQuiz");
        TakeQuiz();
    }

    void OpenPlay()
    {
        Choose("Try the Demo");
        // The mode alone is not enough, as the menu can be active while its loading wheel still
        // turns.
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE && Find.SceneObjectWithName("LoadingWheel") == null);
        dispatch(ACTIONS.TEST_CANCEL_PREVIEWS);
        Wait.ForObject(Find.SportScene);

        Choose(Play);
        Wait.Until(() => appState is { ActivePlayState.ActivePlay.Name: Play, ActiveModeState.ActiveMode: ACTIVE_MODES.PLAY_MODE });
        Wait.Seconds(1);
    }

    /// <summary>Who starts for the first time is welcomed and offered help, and gets on without either.</summary>
    [Scenario]
    public void WelcomeAndTutorialsAreLeft()
    {
        // The base set-up switched the startup menu off and stopped the tutorials. Both are
        // brought back before the demo is entered, or there would be nothing to leave.
        dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.SHOW_STARTUP_MENU, true));
        dispatch(ACTIONS.TUTORIAL_SETTINGS_RESET);
        Choose("Try the Demo");
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.STARTUP_MENU_ACTIVE);
        Choose("Let’s play");
        Wait.Until(() => Sees("Sure") && focus.IsShown);
        Choose("Not Now");
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE);
        Use(pad => pad with { East = true });
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE);
    }

    void Watch()
    {
        // North both starts and pauses. The time is read only after the second press has settled,
        // so that what is added later comes from the trigger alone.
        Use(pad => pad with { North = true });
        Wait.Until(() => appState.TimeState.AnimationTime > 1);
        Use(pad => pad with { North = true });
        float paused = appState.TimeState.AnimationTime;
        // Holding the trigger fully for one second must move a paused play by 1 to 2 seconds: from
        // 1.2, it has to end between 2.2 and 3.2.
        Use(pad => pad with { RightTrigger = 1 }, 1);
        Assert.InRange(appState.TimeState.AnimationTime, paused + 1, paused + 2);
        CAMERA_VIEWS view = appState.CameraState.CameraView;
        Use(pad => pad with { Pad = Vector2.UnitY });
        Assert.NotEqual(view, appState.CameraState.CameraView);
        Use(pad => pad with { Pad = -Vector2.UnitY });
        Assert.Equal(view, appState.CameraState.CameraView);
    }

    /// <summary>What opens closes again, and then the controller is back on the field.</summary>
    void OpenEveryScreen()
    {
        // Each pair holds the control to choose and something that can be seen only while its
        // screen is open.
        foreach ((string button, string screen) in new[]
        {
            ("SettingsButton", "WriteFeedbackButton"), ("ExpandDrawerButton", "ControlsToggle"), ("CameraModeButton", "CameraViewsContainer"),
            ("PracticeModeButtonPlay", "GoButton"), ("SelectPlaybookButton", "PlaybookCanvas"),
        })
        {
            Use(pad => pad with { Back = true });
            Choose(button);
            Wait.Until(() => Sees(screen), what: screen);
            Use(pad => pad with { East = true });
            Wait.Until(() => !Sees(screen), what: $"{screen} closes");
            Wait.Seconds(0.5f);
            // Closing a screen may leave the ring showing. Back is pressed only then, since it
            // also brings the ring up and would do so here if it were hidden.
            if (focus.IsShown) Use(pad => pad with { Back = true });
            Assert.False(focus.IsShown);
            Assert.Equal(ACTIVE_MODES.PLAY_MODE, appState.ActiveModeState.ActiveMode);
        }
    }

    /// <summary>
    /// Practice runs twice: Start breaks off the first run and returns to the set-up, and the
    /// second goes on to its grades. On the first visit GoButton must have the ring by itself, so
    /// Confirm comes without GoTo.
    /// </summary>
    void Practise()
    {
        Wait.Until(() => focus.Selected?.Object.Name == "GoButton" && focus.IsShown);
        Confirm();
        Wait.Until(() => appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE);
        Use(pad => pad with { LeftStick = Vector2.UnitY }, 0.5f);
        Assert.Equal(PRACTICE_MODE_SUB_STATE.PLAYING, appState.PracticeModeState.PracticeModeSubState);
        Use(pad => pad with { Start = true });
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE_SETUP);

        Choose("GoButton");
        Wait.Until(() => appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE);
        Use(pad => pad with { LeftStick = Vector2.UnitY }, 0.5f);
        Wait.Until(() => Sees("GradeResults"), 40);
        Wait.Seconds(0.5f);
        Use(pad => pad with { East = true });
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE);
    }

    void TakeQuiz()
    {
        Use(pad => pad with { North = true });
        // One right answer out of two gives the grade of 50 expected below, so changing either
        // answer or the play can change that number.
        foreach (string answer in new[] { "Curl First Screen", "Answer Defense Player (5)" })
        {
            Wait.Until(() => appState.UIState.QuestionsUIState.Stage == STAGE.SHOW_PROMPT);
            Wait.Seconds(1.5f);
            Choose(answer);
            Choose("NavButton");
            Wait.Until(() => appState.UIState.QuestionsUIState.Stage == STAGE.SHOW_ANSWER);
            // The ring is still on NavButton after Choose, so this confirms it a second time and
            // leaves the shown answer.
            Confirm();
        }

        Wait.Until(() => appState.UIState.QuestionsUIState.Stage == STAGE.RESULTS);
        Wait.Seconds(2.5f);
        Assert.Equal(50, appState.UIState.QuestionsUIState.OverallGrade);
        Use(pad => pad with { East = true });
        Wait.Until(() => appState.UIState.QuestionsUIState.Stage == STAGE.NONE);
    }

    /// <summary>
    /// Waits for the playbook both to show and to go, so the caller's next press cannot land on it
    /// while it closes.
    /// </summary>
    void OpenPlaybookAnd(string purpose)
    {
        Use(pad => pad with { Start = true });
        Wait.Until(() => Sees("PlaybookCanvas"));
        Wait.Seconds(0.5f);
        Choose(purpose);
        Wait.Until(() => !Sees("PlaybookCanvas"));
        Wait.Seconds(0.5f);
    }

    void Choose(string control)
    {
        GoTo(control);
        Confirm();
    }

    void Confirm() => Use(pad => pad with { South = true });

    /// <summary>Presses the pad towards a control, as the eye leads the thumb, until the ring is on it.</summary>
    void GoTo(string control)
    {
        Wait.Until(() => Sees(control), what: control);
        // Each round looks up the target and the ring afresh and moves at most one control on. The
        // limit of 40 turns a ring that circles without arriving into a failure with a message.
        for (int i = 0; i < 40; i++)
        {
            // A control of exactly this object name comes first; otherwise the hand looks for it,
            // which lets callers pass a visible text such as an answer.
            SceneObject target = Find.ComponentsInAllScenes<Control>().FirstOrDefault(each => each.Object.Name == control)?.Object ?? hand.Find(control);
            Control? now = focus.IsShown ? focus.Selected : null;
            if (now?.Object == target) return;
            // With no ring showing there is nothing to measure from, so a press downwards brings
            // it up.
            Vector2 way = now == null ? -Vector2.UnitY : Engine.Testing.Hand.MiddleOf(target) - Engine.Testing.Hand.MiddleOf(now.Object);
            Vector2 across = new(MathF.Sign(way.X), 0), along = new(0, MathF.Sign(way.Y));
            // The longer distance is tried first. For a way of (120, -30) that is right, then
            // down; equal distances begin with up or down.
            Vector2[] steps = MathF.Abs(way.X) > MathF.Abs(way.Y) ? [across, along] : [along, across];
            foreach (Vector2 step in steps)
            {
                if (step == Vector2.Zero) continue;
                Use(pad => pad with { Pad = step });
                // The second direction is only for when the first moved nothing. Without this
                // stop, one round could go two controls on and past the target.
                if (focus.Selected != now) break;
            }

            // Checked after each round, so a ring that is hidden or partly off the screen on the
            // way fails too, not just at the target.
            Assert.True(focus is { IsShown: true, Selected: { } reached } && SeesAll(reached),
                $"on the way to {control} nobody sees the ring on {focus.Selected?.Object}");
        }

        throw new InvalidOperationException($"No way leads to {control}; the ring is on {focus.Selected?.Object}.");
    }

    bool Sees(string what) => hand.Sees(what);

    /// <summary>
    /// One pixel of slack at each edge absorbs rounding: a left edge at -0.5 passes, one at -2 does
    /// not. Only the screen's borders count, not what may cover the control.
    /// </summary>
    bool SeesAll(Control control)
    {
        Rect area = control.Object.Get<UiRect>()!.PixelArea;
        return area.X >= -1 && area.Y >= -1 && area.Right <= world.Screen.Size.X + 1 && area.Top <= world.Screen.Size.Y + 1;
    }

    /// <summary>
    /// With zero seconds it is a short press; a longer time holds the input. The pause afterwards
    /// gives the program time to react before state or ring is read.
    /// </summary>
    void Use(Func<ControllerState, ControllerState> push, float seconds = 0)
    {
        hand.Use(push, seconds);
        Wait.Seconds(0.1f);
    }
}
