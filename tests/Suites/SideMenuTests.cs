/*
 * Watches a play, has the camera follow a player and changes that player with the arrows and in
 * the expanded panel. choosePlayer does all this and leaves the panel open; the scenarios then
 * close it or go to another play with it.
 */
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>The player whom the camera follows, and the panel that offers all others.</summary>
public sealed class SideMenuTests : BaseTestSuite
{
    protected override void BeforeEachTest()
    {
        base.BeforeEachTest();
        OpenDemoAndPlay("Double Down", WATCH_PLAY);
    }

    [Scenario]
    public void PlayersSelectedFromSideMenu()
    {
        choosePlayer();
        Press("ExitExpandedPlayerSelectButton");
    }

    [Scenario]
    public void SideMenuLeftOpenBetweenPlays()
    {
        choosePlayer();
        SelectPlayAndLearnFromPlayMode("Simple Flex", WATCH_PLAY);
        // choosePlayer had switched to the third-person view, so FREE shows that the new play
        // starts with its own view although the panel was never closed.
        Assert.Equal((ACTIVE_MODES.PLAY_MODE, CAMERA_VIEWS.FREE), (appState.ActiveModeState.ActiveMode, appState.CameraState.CameraView));
    }

    void choosePlayer()
    {
        Press("CameraModeButton");
        PressText(CAMERA_VIEWS.THIRD.ViewToString());
        string? first = appState.ActivePlayState.ActivePlayerId;
        Press("PlayerSwitchButton (up)");
        Assert.NotEqual(first, appState.ActivePlayState.ActivePlayerId);
        Press("PlayerSwitchButton (down)");
        // Down must undo up, which brings back the player from the start.
        Assert.Equal(first, appState.ActivePlayState.ActivePlayerId);
        Press("PlayerSelectExpandButton");
        foreach (string label in (string[])["3", "1"])
        {
            FindAndClick(() => Find.SceneObjectWithName($"OffensePlayerButton ({label})")?.GetBelow<Button>());
            Wait.Until(() => Find.SceneObjectWithName($"Offense Player ({label})")?.Find("FocusRing") is { IsActive: true });
        }
    }
}
