/*
 * Switches the whiteboard on after a login and checks that plays run on it, that the playbook
 * changes its view and that some tools disappear, then switches it off and looks for the opposite.
 * startWhiteboard and exitWhiteboardMode both use ToggleWhiteboard, which flips the mode, so they
 * have to be called in turn.
 */
using Engine;
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>The whiteboard, and what it changes in the playbook and among the tools.</summary>
public sealed class WhiteboardTests : BaseTestSuite
{
    /// <summary>
    /// Hidden as long as the whiteboard is on and back when it is off; one scenario checks both.
    /// </summary>
    static readonly string[] hiddenTools = ["Controls", "VisualizationsToolsContainer", "ScreenCaptureContainer"];

    [Scenario]
    public void WhiteboardLoadPlays()
    {
        startWhiteboard();
        foreach (string play in (string[])["Post Dive", "Double Down"])
        {
            SelectPlayInPlaybook(play);
            // A newly chosen play must begin unfinished. It then runs to its end without a press
            // on play, and the second round shows that the finished state is reset.
            Assert.False(appState.TimeState.PlayComplete);
            Wait.Until(() => appState.TimeState.PlayComplete);
        }

        exitWhiteboardMode();
        Press("ExitButton");
    }

    [Scenario]
    public void WhiteboardVerifyButtonVisibility()
    {
        startWhiteboard();
        // The whiteboard shows the playbook as a list without the playlist quiz; outside it the
        // grid and the quiz return.
        Assert.Equal(PlaybookUIState.PLAYS_VIEW.LIST, appState.UIState.PlaybookUIState.PlaysView);
        Wait.Until(() => Find.SceneObjectWithName("PlaylistQuizButton") == null);
        exitWhiteboardMode();
        Press("ExitButton");
        Press("SelectPlaybookButton");
        Assert.Equal(PlaybookUIState.PLAYS_VIEW.GRID, appState.UIState.PlaybookUIState.PlaysView);
        Wait.ForObject(() => Find.SceneObjectWithName("PlaylistQuizButton"));
        Wait.ForObject(() => Find.ButtonWithText("Quiz this Playlist"));
        Press("ExitButton");
    }

    [Scenario]
    public void WhiteboardVerifyPlayToolsChanges()
    {
        startWhiteboard();
        // Inactive objects must be included, or the hidden tools would not be found. IsActiveSelf
        // asks about the tool itself, not about what it lies in.
        Assert.All(hiddenTools, name => Assert.False(Find.SceneObjectWithName(name, includeInactives: true)!.IsActiveSelf));
        exitWhiteboardMode();
        // The tools are looked for once the mode has really changed.
        Wait.Until(() => appState.ActiveModeState.PlayMode != PLAY_MODE_VIEWS.WHITEBOARD);
        Assert.All(hiddenTools, name => Assert.True(Wait.ForObject(() => Find.SceneObjectWithName(name)).IsActiveSelf));
        Press("ExitButton");
    }

    void startWhiteboard()
    {
        LoginAsUsernamePassword(Accounts.Test);
        Press("ExitButton");
        ToggleWhiteboard();
        Assert.Equal(PLAY_MODE_VIEWS.WHITEBOARD, appState.ActiveModeState.PlayMode);
        Press("ExitButton");
    }

    /// <summary>
    /// A plain flip: called while the whiteboard is off, it would switch it on.
    /// </summary>
    static void exitWhiteboardMode() => ToggleWhiteboard();

    static void ToggleWhiteboard()
    {
        Press("ExpandDrawerButton");
        FindAndClick(() => Find.SceneObjectWithName("Whiteboard")?.GetBelow<Toggle>());
    }
}
