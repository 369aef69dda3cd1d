/*
 * Checks that a play loads with its menus, players and ball, both from a fresh start and after a
 * logout.
 */
using Orvane;

namespace Suites;

/// <summary>The way from the sign-in page to a play that is complete.</summary>
public sealed class StartupTests : BaseTestSuite
{
    [Scenario]
    public void PlayModeLoads()
    {
        OpenDemoAndPlay("Double Down", WATCH_PLAY);
        Wait.Until(() => Find.ComponentInAllScenes<BottomMenuUIController>()?.BottomControlsShelfCanvas.IsActive == true);
        Wait.Until(() => Find.ComponentInAllScenes<TopMenuUIController>() is { TopLeftMenu.IsActive: true, TopCenterMenu.IsActive: true, TopRightMenu.IsActive: true });
        // Exactly ten players and one ball: leftovers of an earlier play would fail as well as
        // missing ones.
        Wait.Until(() => Find.ComponentsInAllScenes<AutonomousPlayerController>().Count() == 10 && Find.ComponentsInAllScenes<Ball>().Count() == 1);
    }

    [Scenario]
    public void PlayModeLoadsAfterLogout()
    {
        LoginAsUsernamePassword(Accounts.Example);
        Press("ExitButton");
        Press("SettingsButton");
        Press("LogOutButton");
        // Runs the other scenario as its second half, which opens the demo again after the logout.
        PlayModeLoads();
    }
}
