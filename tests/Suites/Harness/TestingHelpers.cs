/*
 * Takes the program through its screens by pressing, typing and then waiting until the store shows
 * the result, so that a scenario can begin from a known place. OpenDemo and
 * LoginAsUsernamePassword are the two ways out of the sign-in page; OpenPlay or
 * SelectPlayAndLearnFromPlayMode then lead on to one play. What is on screen and in the store is
 * looked up afresh at each step, so the helpers depend on being called from the right screen. A
 * step that does not come about ends in the TimeoutException of Wait.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>Ways through several screens that many scenarios share.</summary>
public static class TestingHelpers
{
    public enum LEARN_BUTTON { WATCH_PLAY, PLAY_QUIZ, PRACTICE }

    /// <summary>Aside and a little down, as a part of the stick's radius.</summary>
    static readonly Vector2 push = new(0.5f, -0.1f);

    /// <summary>
    /// Read through Instance at each access, so that a condition polled by Wait.Until sees the
    /// state of the current frame and not one captured before the wait.
    /// </summary>
    static OrvaneState State => OrvaneStore.Instance.appState;

    /// <summary>Who starts the program for the first time meets these before anything else.</summary>
    public static void AcceptAgreements()
    {
        foreach (LEGAL_PAGE page in LegalPanelState.Agreements.Keys)
        {
            // The accept button has the same name on each page, so the page must be the expected
            // one before the press. The order of Agreements.Keys has to be the order in which the
            // pages appear.
            Wait.Until(() => State.LoginState.LegalPanel.ActiveLegalPage == page);
            Press("AcceptAgreement");
        }
    }

    /// <summary>From the sign-in page into the demo, with nothing learned yet.</summary>
    public static void OpenDemo()
    {
        PressText("Try the Demo");
        Wait.ForObject(() => Find.SceneNamed(SceneState.GameSharedSceneName));
        // The shared scene can be there while the wheel still turns, hence two waits before
        // anything is dispatched.
        Wait.Until(() => Find.SceneObjectWithName("LoadingWheel") == null);
        OrvaneStore.Instance.Dispatch(ACTIONS.TEST_CANCEL_PREVIEWS);
        HardClearProgressions();
        Assert.True(State.ActiveModeState.ActiveMode is ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE or ACTIVE_MODES.STARTUP_MENU_ACTIVE);
    }

    /// <summary>
    /// Set expectStartupMenu when the demo comes up with its startup menu: the two extra presses go
    /// from there to the playbook, where OpenPlay has to begin.
    /// </summary>
    public static void OpenDemoAndPlay(string playName, LEARN_BUTTON button, bool expectStartupMenu = false)
    {
        OpenDemo();
        if (expectStartupMenu)
        {
            Press("ExitButton");
            Press("SelectPlaybookButton");
        }

        OpenPlay(playName, button);
    }

    /// <summary>From the playbook.</summary>
    public static void OpenPlay(string playName, LEARN_BUTTON button = LEARN_BUTTON.WATCH_PLAY)
    {
        Wait.ForObject(Find.SportScene);
        PressText(playName);
        PressText(TextOn(button));
        // A part of the name is enough. Without an active play the left side is null, which is not
        // equal to true, so the wait goes on.
        Wait.Until(() => State.ActivePlayState.ActivePlay?.Name.Contains(playName) == true);
        Wait.Frame();
    }

    /// <summary>Starts the quiz of the playlist that shows first.</summary>
    public static void OpenDemoPlaylistQuiz()
    {
        OpenDemo();
        Wait.ForObject(Find.SportScene);
        // OpenDemo waits for the shared scene to appear, not for the sign-in scene to go, so that
        // is waited for here.
        Wait.Until(() => Find.SceneNamed(SceneState.LoginSceneName) == null);
        PressText("Quiz this Playlist");
        Wait.Frame();
    }

    /// <param name="fromPlaybook">The playbook is open already.</param>
    public static void SelectPlayAndLearnFromPlayMode(string playName, LEARN_BUTTON button, bool fromPlaybook = false)
    {
        if (!fromPlaybook) Press("SelectPlaybookButton");
        SelectPlayInPlaybook(playName);
        PressText(TextOn(button));
    }

    public static void SelectPlayInPlaybook(string playName)
    {
        Wait.Until(() => State.ConfigState.IsAuthenticated);
        RecyclingVerticalGridView plays = Wait.ForObject(
            () => Find.ComponentInAllScenes<PlaylistsPanelController>()?.Object.GetBelow<RecyclingVerticalGridView>());
        // First throws when no play's name contains the text; when several do, the grid scrolls to
        // the first one found. The scrolling comes before PressText, which looks for the name on
        // screen.
        plays.ScrollToItemPosition(State.ConfigState.Config.PlaysById.Values.First(play => play.Name.Contains(playName)).Id);
        Wait.Seconds(0.1f);
        PressText(playName);
        Wait.Until(() => State.ActivePlayState.ActivePlay?.Name.Contains(playName) == true, 5);
    }

    public static void LoginAsUsernamePassword(Account account)
    {
        EnterText(Wait.ForObject(() => Find.InputWithPlaceholder("Email")), account.Email);
        EnterText(Wait.ForObject(() => Find.InputWithPlaceholder("Password")), account.Password);
        PressText("Log In");
        // Loading must be seen to begin first. Right after the press IsLoading can still be false,
        // and the last wait would then pass before the sign-in had done anything.
        Wait.Until(() => State.LoadingState.IsLoading);
        Wait.ForObject(() => Find.SceneNamed(SceneState.GameSharedSceneName), 15);
        Wait.Until(() => !State.LoadingState.IsLoading);
        OrvaneStore.Instance.Dispatch(ACTIONS.TEST_CANCEL_PREVIEWS);
    }

    /// <summary>Uses whatever the program offers for walking: a stick, keys, or both.</summary>
    public static void LeftControlsMove() => MoveControls("LeftJoystick", "WASDKeys", "KeyOutline (S)", "KeyOutline (A)");

    public static void RightControlsMove() => MoveControls("RightJoystick", "ArrowKeys", "KeyOutline (v)", "KeyOutline (<)");

    /// <summary>
    /// The two checks are independent, so a device that shows both slider and keys has both of them
    /// used in one call.
    /// </summary>
    public static void ElevatorControlsMove()
    {
        SceneObject slider = Known("TouchSlider"), keys = Known("RFKeys");
        if (slider.IsActive) MoveAndHold(slider, 0.4f, new Vector2(0, 0.25f));
        if (keys.IsActive) PointerDownAndUp(keys.Find("KeyOutline (R)")!, 0.25f);
    }

    /// <summary>Forgets what was reached with the plays, on the device too.</summary>
    public static void HardClearProgressions()
    {
        OrvaneStore.Instance.Dispatch(ACTIONS.TEST_CLEAR_PROGRESSIONS);
        // Callers go on to check which progressions exist, so this returns only once the store
        // holds none.
        Wait.Until(() => State.ConfigState.PlayProgressionsById.Count == 0);
    }

    /// <summary>
    /// Stick and keys must both exist, though either may be inactive; activity decides which is
    /// used. With an active key pad the first key gets 0.15 and the second half of that, 0.075.
    /// </summary>
    static void MoveControls(string stick, string keys, string firstKey, string secondKey)
    {
        SceneObject joystick = Known(stick), keyPad = Known(keys);
        if (joystick.IsActive) MoveAndHold(joystick, 0.45f, push);
        if (!keyPad.IsActive) return;
        PointerDownAndUp(keyPad.Find(firstKey)!, 0.15f);
        PointerDownAndUp(keyPad.Find(secondKey)!, 0.075f);
    }

    /// <summary>
    /// Inactive objects are found too, so that a control the device does not show can be skipped by
    /// its IsActive instead of running into the timeout.
    /// </summary>
    static SceneObject Known(string name) => Wait.ForObject(() => Find.SceneObjectWithName(name, includeInactives: true));

    /// <summary>
    /// The texts must equal the captions on screen, since PressText finds the buttons by them.
    /// WATCH_PLAY falls to the default arm.
    /// </summary>
    static string TextOn(LEARN_BUTTON button) => button switch
    {
        LEARN_BUTTON.PLAY_QUIZ => "Play Quiz",
        LEARN_BUTTON.PRACTICE => "Practice",
        _ => "Watch Play",
    };
}
