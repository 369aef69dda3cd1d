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
        Assert.Equal((ACTIVE_MODES.PLAY_MODE, CAMERA_VIEWS.FREE), (appState.ActiveModeState.ActiveMode, appState.CameraState.CameraView));
    }

    static void choosePlayer()
    {
        Press("CameraModeButton");
        PressText(CAMERA_VIEWS.THIRD.ViewToString());
        Press("PlayerSwitchButton (up)");
        Press("PlayerSwitchButton (down)");
        Press("PlayerSelectExpandButton");
        FindAndClick(() => Find.SceneObjectWithName("OffensePlayerButton (1)")?.GetBelow<Button>());
        Wait.ForObject(() => Find.SceneObjectWithName("Offense Player (1)")?.Find("FocusRing") is { IsActive: true } ring ? ring : null);
    }
}
