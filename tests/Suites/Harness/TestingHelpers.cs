using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>Ways through several screens that many scenarios share.</summary>
public static class TestingHelpers
{
    public enum LEARN_BUTTON { WATCH_PLAY, PLAY_QUIZ, PRACTICE }

    static OrvaneState State => OrvaneStore.Instance.appState;

    /// <summary>Who starts the program for the first time meets these before anything else.</summary>
    public static void AcceptAgreements()
    {
        foreach (LEGAL_PAGE page in LegalPanelState.Agreements.Keys)
        {
            Wait.Until(() => State.LoginState.LegalPanel.ActiveLegalPage == page);
            Interact.FindAndClick(() => Find.ButtonWithName("AcceptAgreement"));
        }
    }

    /// <summary>From the sign-in page into the demo, with nothing learned yet.</summary>
    public static void OpenDemo()
    {
        Interact.FindAndClick(() => Find.ButtonWithText("Try the Demo"));
        Wait.ForObject(() => Find.SceneNamed(SceneState.GameSharedSceneName));
        Wait.Until(() => Find.SceneObjectWithName("LoadingWheel") == null);
        HardClearProgressions();
        Assert.True(State.ActiveModeState.ActiveMode is ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE or ACTIVE_MODES.STARTUP_MENU_ACTIVE);
    }

    public static void OpenDemoAndPlay(string playName, LEARN_BUTTON button, bool expectStartupMenu = false)
    {
        OpenDemo();
        if (expectStartupMenu)
        {
            Interact.FindAndClick(() => Find.SceneObjectWithName("ExitButton")?.Get<Button>());
            Interact.FindAndClick(() => Find.ButtonWithName("SelectPlaybookButton"));
        }

        OpenPlay(playName, button);
    }

    /// <summary>From the playbook.</summary>
    public static void OpenPlay(string playName, LEARN_BUTTON button = LEARN_BUTTON.WATCH_PLAY)
    {
        Wait.ForObject(Find.SportScene);
        Interact.FindAndClick(() => Find.ButtonWithText(playName));
        Interact.FindAndClick(() => Find.ButtonWithText(TextOn(button)));
        Wait.Until(() => State.ActivePlayState.ActivePlay?.Name.Contains(playName) == true);
        Wait.Frame();
    }

    /// <summary>Forgets what was reached with the plays, on the device too.</summary>
    public static void HardClearProgressions()
    {
        OrvaneStore.Instance.Dispatch(ACTIONS.TEST_CLEAR_PROGRESSIONS);
        Wait.Until(() => State.ConfigState.PlayProgressionsById.Count == 0);
    }

    static string TextOn(LEARN_BUTTON button) => button switch
    {
        LEARN_BUTTON.PLAY_QUIZ => "Play Quiz",
        LEARN_BUTTON.PRACTICE => "Practice",
        _ => "Watch Play",
    };
}
