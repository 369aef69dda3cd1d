using Xunit;

namespace Orvane.Tests;

public sealed class RootStateTests : StoreFixture
{
    [Fact]
    public void An_action_that_concerns_nobody_leaves_the_slices_as_they_are()
    {
        store.Dispatch(ACTIONS.TEST_CANCEL_PREVIEWS);
        OrvaneState before = store.appState;
        store.Dispatch(ACTIONS.TEST_CANCEL_PREVIEWS);

        Assert.NotSame(before, store.appState);
        Assert.All(before.ImmediateChildren.Zip(store.appState.ImmediateChildren), pair =>
        {
            bool isAlwaysNew = pair.First is UIState or ControlledInstantsState or AllPlayerInstantsState;
            if (!isAlwaysNew) Assert.Same(pair.First, pair.Second);
            Assert.False(pair.Second.Dirty);
        });
        Assert.Equal(before.UIState.ImmediateChildren, store.appState.UIState.ImmediateChildren);
    }

    [Theory]
    [InlineData(null, 0, "[SET_MODE (0): no data]")]
    [InlineData("", 0, "[SET_MODE (0): ]")]
    [InlineData(ACTIVE_MODES.PLAY_MODE, NetworkState.HostNetworkingId, "[SET_MODE (-1): PLAY_MODE]")]
    public void Reports_show_an_action_with_its_sender_and_payload(object? data, int sender, string text) =>
        Assert.Equal(text, new OrvaneAction(ACTIONS.SET_MODE, data, sender).ToString());

    [Fact]
    public void Every_kind_of_action_has_one_number()
    {
        ACTIONS[] all = Enum.GetValues<ACTIONS>();
        Assert.Equal(all.Length, all.Distinct().Count());
    }
}
