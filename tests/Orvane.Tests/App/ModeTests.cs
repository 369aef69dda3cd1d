/*
 * Dispatches actions to the store and reads the resulting mode, routes and history back from its
 * state. The store and its log come from the fixture, so each test starts with routes and messages
 * of its own.
 */
using Xunit;

namespace Orvane.Tests;

public sealed class ModeTests : StoreFixture
{
    [Fact]
    public void A_route_is_set_before_the_mode_and_the_mode_before_its_cause()
    {
        store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PRACTICE_MODE);
        // The newest route stands first. The explicit SET_MODE adds a second "Empty" on top of the
        // one that starting practice had set.
        Assert.Equal(["Practice/Playing", "Empty", "Empty"], state.RouteState.routes.Select(route => route.Id));

        string history = OrvaneMiddlewares.Get<PreviousActionsMiddleware>().ToString(5);
        // The heading and the last two lines are cut off; of "[SET_MODE (0)..." the second piece
        // is the name. The newest action comes first, so reading backwards gives route, mode,
        // cause.
        string[] names = [.. history.Split('\n')[1..^2].Select(line => line.Split('[', ' ')[1])];
        Assert.Equal(["SET_MODE", "GO_TO_ROUTE", "TOP_MENU_PRACTICE_START", "SET_MODE", "GO_TO_ROUTE"], names);
    }

    [Theory]
    [InlineData(true, false, ACTIVE_MODES.STARTUP_MENU_ACTIVE)]
    [InlineData(true, true, ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE)]
    [InlineData(false, false, ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE)]
    public void The_game_opens_with_its_first_menu(bool showsStartup, bool usesVR, ACTIVE_MODES first)
    {
        store.Dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.SHOW_STARTUP_MENU, showsStartup));
        store.Dispatch(ACTIONS.VR_SET_ACTIVE, usesVR);
        store.Dispatch(ACTIONS.GAME_INITIALIZED);
        Assert.Equal(first, state.ActiveModeState.ActiveMode);
    }

    [Fact]
    public void The_way_back_is_ten_routes_long()
    {
        foreach (int i in Enumerable.Range(0, 12)) store.Dispatch(ACTIONS.GO_TO_ROUTE, new Route($"{i}", () => []));
        Assert.Equal(Enumerable.Range(2, 10).Reverse().Select(i => $"{i}"), state.RouteState.routes.Select(route => route.Id));

        store.Dispatch(ACTIONS.GO_TO_ROUTE, new Route("11", () => []));
        Assert.Contains(log, entry => entry.Text == "Tried to go to the route we're already at: 11");
        // Ten routes allow nine steps back, down to "2"; the other three are refused and logged.
        foreach (int _ in Enumerable.Range(0, 12)) store.Dispatch(ACTIONS.GO_BACK_ROUTE);
        Assert.Equal("2", state.RouteState.CurrentRoute.Id);
        Assert.Contains(log, entry => entry.Text == "Tried to go back a route but route count is currently: 1");
    }
}
