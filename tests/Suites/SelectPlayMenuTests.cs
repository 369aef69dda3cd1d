/*
 * Signs in or opens the demo, then compares the plays listed with the same plays sorted here. Sort
 * picks an order in the dropdown, Shown reads the displayed plays from the state, and the two
 * verify methods join them for both directions. Cards counts what is drawn instead, including the
 * quiz card.
 */
using Engine;
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>What the playbook lists, and in which order.</summary>
public sealed class SelectPlayMenuTests : BaseTestSuite
{
    [Scenario]
    public void ExamplePlaysDateSortedProperly()
    {
        LogIn();
        verifyDateSortInvariants();
    }

    [Scenario]
    public void ExamplePlaysNameSortedProperly()
    {
        LogIn();
        verifyNameSortInvariants();
    }

    [Scenario]
    public void ExampleRefreshedPlaysPresent()
    {
        LogIn();
        // Counting while the wheel still turns could give a number that is too low, and the
        // comparison after the refresh would fail.
        Wait.Until(() => Find.SceneObjectWithName("LoadingWheel") == null);
        int before = Cards();
        Assert.True(before > 1);
        Press("RefreshPlaysButton");
        Wait.Until(() => appState.LoadingState.NotificationTrayProcesses.Count == 0 && Find.SceneObjectWithName("LoadingWheel") == null);
        Assert.Equal(before, Cards());
    }

    [Scenario]
    public void DemoPlaysPresentAndNameSortedProperly()
    {
        const int Plays = 8, Quiz = 1;
        OpenDemo();
        Wait.Until(() => appState.ConfigState.IsAuthenticated);
        // The demo draws 8 plays and 1 quiz, so 9 cards; Shown would leave the quiz out.
        Wait.Until(() => Cards() == Plays + Quiz);
        verifyNameSortInvariants();
    }

    [Scenario]
    public void AppRecoversFromInvalidSort()
    {
        // Dispatched before the login, so that the list is first built with a sort type that
        // doesn't exist. It must fall back to names from A to Z, and the dropdown must still work.
        dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.CONFIG_SORT_TYPE, -1));
        LogIn();
        Assert.Equal(Shown().OrderBy(play => play.Name, UserLanguage.ByName), Shown());
        verifyNameSortInvariants();
    }

    void LogIn()
    {
        LoginAsUsernamePassword(Accounts.Example);
        Wait.ForObject(Find.ComponentInAllScenes<RecyclingVerticalGridView>);
        Wait.Until(() => appState.ConfigState.IsAuthenticated);
    }

    void verifyNameSortInvariants()
    {
        Sort("A to Z");
        Assert.Equal(Shown().OrderBy(play => play.Name, UserLanguage.ByName), Shown());
        Sort("Z to A");
        Assert.Equal(Shown().OrderByDescending(play => play.Name, UserLanguage.ByName), Shown());
    }

    void verifyDateSortInvariants()
    {
        Sort("New to Old");
        // OrderByDescending is stable, so plays with the same date keep the order shown and pass
        // either way round.
        Assert.Equal(Shown().OrderByDescending(play => play.LastModified), Shown());
        Sort("Old to New");
        Assert.Equal(Shown().OrderBy(play => play.LastModified), Shown());
    }

    static void Sort(string order)
    {
        Dropdown dropdown = Wait.ForObject(() => Find.DropdownWithName("PlaySort"));
        Click(dropdown);
        Assert.True(dropdown.IsOpen);
        FindAndClick(() => Find.ToggleWithText(order));
    }

    /// <summary>The plays on the screen; the quiz before them is none.</summary>
    List<PlayData> Shown()
    {
        // OfType drops the ids for which no play is found. At least two plays must remain, since a
        // shorter list is in order whatever the sort does.
        List<PlayData> plays = [.. appState.PlaylistsPanelState.CurrentDisplayedPlays.Select(appState.ConfigState.Config.GetPlayWithId).OfType<PlayData>()];
        Assert.True(plays.Count > 1);
        return plays;
    }

    static int Cards() => Find.ComponentsInAllScenes<PlaySelectSubController>().Count();
}
