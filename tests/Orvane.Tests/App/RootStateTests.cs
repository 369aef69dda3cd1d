/*
 * Guards what the whole store relies on: cheap dispatching, readable reports of actions and
 * distinct action numbers. The cost is measured on a real field, once at rest and once from within
 * a practice, by the same local function.
 */
using Gallery.Pages;
using Kelvo;
using Xunit;

namespace Orvane.Tests;

public sealed class RootStateTests : StoreFixture
{
    /// <summary>Dozens of actions come with every picture.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_action_that_concerns_nobody_costs_nothing(bool isPractising)
    {
        const int Actions = 100;
        using var field = new PracticeField(SPORTS.BASKETBALL, 1);
        field.Store.Dispatch(new OrvaneAction(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, new OrvaneNetworkedPlayerData(), 5));
        bool isMeasured = false;
        if (isPractising) field.Practise(field.Play.Players.GetPlayers()[1], Measure);
        else Measure();

        void Measure()
        {
            // The practice may call back more than once, but one measurement is enough.
            if (isMeasured) return;
            isMeasured = true;
            // One dispatch goes ahead uncounted, so that what is allocated only the first time
            // doesn't weigh on the average.
            field.Store.Dispatch(ACTIONS.TEST_CANCEL_PREVIEWS);
            BaseStateContainer[] before = Slices();
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < Actions; i++) field.Store.Dispatch(ACTIONS.TEST_CANCEL_PREVIEWS);
            Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - bytes) / Actions, 0, 2000);

            // Slices must equal those from before, and none may be left marked as dirty.
            Assert.Equal(before, Slices());
            Assert.All(Slices(), each => Assert.False(each.Dirty));
        }

        // The record of the menus' slices is always a new one.
        BaseStateContainer[] Slices() =>
            [.. field.Store.appState.ImmediateChildren.Where(each => each is not UIState), .. field.Store.appState.UIState.ImmediateChildren];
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
        // Two names with one number would both be listed by GetValues with the same value, and
        // Distinct would then count fewer.
        Assert.Equal(all.Length, all.Distinct().Count());
    }
}
