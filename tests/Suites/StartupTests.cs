using Engine;
using Orvane;

namespace Suites;

/// <summary>The way from the sign-in page to a play that is complete.</summary>
public sealed class StartupTests : BaseTestSuite
{
    [Scenario]
    public void PlayModeLoads()
    {
        TestingHelpers.OpenDemoAndPlay("Double Down", TestingHelpers.LEARN_BUTTON.WATCH_PLAY);
        Wait.Until(() => Find.ComponentInAllScenes<BottomMenuUIController>()?.BottomControlsShelfCanvas.IsActive == true);
        Wait.Until(() => Find.ComponentInAllScenes<TopMenuUIController>() is { TopLeftMenu.IsActive: true, TopCenterMenu.IsActive: true, TopRightMenu.IsActive: true });
        Wait.Until(() => Find.ComponentsInAllScenes<AutonomousPlayerController>().Count() == 10 && Find.ComponentsInAllScenes<Ball>().Count() == 1);
    }
}
