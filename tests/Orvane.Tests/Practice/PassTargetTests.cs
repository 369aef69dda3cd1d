/*
 * Plays practice runs of basketball play number 0 and watches the markers of catches and passes
 * while they go on. Both tests hand PracticeField.Practise a callback that acts for the user and
 * reads the store in the same call, so input and observation share one step. The first lets Expert
 * play and counts which markers are up; the second steers with Follower, then sends its own stick
 * direction to see whom the pass is aimed at.
 */
using System.Numerics;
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
        // The check inside the callback would also pass in a run where neither marker came up, so
        // both must have been seen at least once.
        Assert.True(called > 0 && aimed > 0, $"{called} steps with the ring of a catch, {aimed} with the target of a pass");
    }

    [Theory]
    [InlineData(110, true)]
    [InlineData(130, false)]
    public void The_ring_stays_with_the_plays_receiver_while_the_user_turns_a_little(float degrees, bool stays)
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, 0);
        PlayerData role = field.Play.Players.GetPlayers().First(player => player.TeamIsOffense && player.Label == "1");
        PlayerPassTimingData pass = field.Play.PlayTiming.PlayerTimings.GetActionsForPlayer(role.Id).OfType<PlayerPassTimingData>().First();
        var legs = new Follower(field.Store);
        PlayerCharacter? receiver = null, ringed = null;
        int step = 0;
        field.Practise(role, () =>
        {
            legs.Steer();
            OrvaneState state = field.Store.appState;
            // Steps are counted from half a second before the pass; until then the follower alone
            // steers.
            if (state.TimeState.AnimationTime < pass.StartTime - 0.5f) return;
            step++;
            if (step == 1) field.Store.Dispatch(ACTIONS.INPUT_ACTION_BUTTON_DOWN, ACTION_TYPES.PASS);
            PlayerCharacter? target = state.ControlledInstantsState.PlayerInfoForId.Values.Single().Target;
            // The stick turns away from this step on, because the direction below is rotated once
            // a receiver is known. Step 7 therefore reads the target after three turned inputs: at
            // 110 degrees it must be the same player, at 130 another.
            if (step == 4) receiver = target;
            if (step == 7) ringed = target;
            Transform user = state.ControlledPlayersState.CurrentFocusedPlayer!.Transform;
            Vector3 way = Vector3.Normalize((receiver?.Transform.Position ?? pass.ReceiverLocation) - user.Position);
            if (receiver != null) way = Vector3.Transform(way, Matrix4x4.CreateRotationY(degrees * Angles.ToRadians));
            field.Store.Dispatch(ACTIONS.INPUT_ACTION_JOYSTICK, Follower.OnScreen(way, user, state.CameraState));
        }, tier: 2);
        Assert.NotNull(receiver);
        Assert.Equal(stays, ringed == receiver);
    }
}
