using Engine;
using Gallery.Pages;

namespace Orvane.Tests;

public sealed class PassTargetTests
{
    /// <summary>The hint says "be in the ring", so there must not be two.</summary>
    [Fact]
    public void Nobody_else_has_a_ring_while_the_user_is_called_to_theirs()
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, 0);
        int called = 0, aimed = 0;
        PlayerData role = field.Play.Players.GetPlayers().First(player => player.TeamIsOffense && player.Label == "2");
        var expert = new Expert(field.Store);
        Assert.Equal("", field.Practise(role, () =>
        {
            expert.Play();
            if (field.Store.appState.ControlledPlayersState.CurrentFocusedPlayer is not { } user) return;
            bool isCalled = user.Object.GetAllBelow<NextCatchMarks>().Any(marks => marks.Ring.IsActive);
            bool aims = user.Object.GetAllBelow<ControlledPlayerOverlays>().Any(marks => marks.Target.IsActive);
            Assert.False(isCalled && aims, $"Two rings at {field.Store.appState.TimeState.AnimationTime:0.00}");
            called += isCalled ? 1 : 0;
            aimed += aims ? 1 : 0;
        }, tier: 2));
        Assert.True(called > 0 && aimed > 0, $"{called} steps with the ring of a catch, {aimed} with the target of a pass");
    }
}
