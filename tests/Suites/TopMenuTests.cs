/*
 * Opens a play to watch and uses the buttons above it to change plays, practise, open the settings
 * and show the drawer. Menu and Drawer look their objects up at each read, so the waits see the
 * present state, and null until the object exists.
 */
using Engine;
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>The bar above a play that is watched.</summary>
public sealed class TopMenuTests : BaseTestSuite
{
    static TopMenuUIController? Menu => Find.ComponentInAllScenes<TopMenuUIController>();
    static SceneObject? Drawer => Find.ComponentInAllScenes<PlayDrawerUIController>()?.DrawerParent.Object;

    protected override void BeforeEachTest()
    {
        base.BeforeEachTest();
        OpenDemoAndPlay("Simple Flex", WATCH_PLAY);
        Assert.True(Find.ButtonWithName("PracticeModeButtonPlay")!.IsUsable);
    }

    [Scenario]
    public void ChangePlays()
    {
        Press("SelectPlaybookButton");
        PressText("Double Down");
        PressText("Watch Play");
        Assert.Contains("Double Down", appState.ActivePlayState.ActivePlay!.Name);
        Assert.True(Find.ButtonWithName("PracticeModeButtonPlay")!.IsUsable);
    }

    [Scenario]
    public void EnterAndExitPractice()
    {
        // Both objects are fetched before the first press and kept, so the pairs below can be read
        // at once. Setup and the right menu take turns: one is active while the other is not.
        SceneObject setup = Wait.ForObject(Find.ComponentInAllScenes<PracticeModeSetupUIController>).PracticeModeSetupCanvas, right = Wait.ForObject(() => Menu).TopRightMenu;
        Press("PracticeModeButtonPlay");
        Assert.Equal((true, false), (setup.IsActive, right.IsActive));
        PressText("GO");
        Assert.Equal((false, true), (setup.IsActive, right.IsActive));
        // Stop leads back to the setup, not to the watched play; it takes the exit to get there.
        Press("PracticeModeButtonStop");
        Assert.True(setup.IsActive);
        Press("ExitButton");
        Assert.Equal((false, true), (setup.IsActive, right.IsActive));
    }

    [Scenario]
    public void OpenSettingsMenu()
    {
        Press("SettingsButton");
        Wait.Until(() => Find.ComponentInAllScenes<SettingsMenuUIController>()?.SettingsMenuCanvas.IsActive == true);
    }

    [Scenario]
    public void TogglePlayDrawer()
    {
        Press("ExpandDrawerButton");
        // The open drawer takes the place of the left menu, while the right one stays.
        Wait.Until(() => Drawer is { IsActive: true } && Menu is { TopLeftMenu.IsActive: false, TopRightMenu.IsActive: true });
        // Searched for inside the drawer, because ExitButton is a name that other screens use too.
        FindAndClick(() => Find.SceneObjectWithName("PlayToolsDrawer")?.Find("ExitButton")?.Get<Button>());
        Wait.Until(() => Drawer is { IsActive: false } && Menu is { TopLeftMenu.IsActive: true, TopRightMenu.IsActive: true });
    }
}
