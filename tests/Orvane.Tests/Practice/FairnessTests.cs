/*
 * Checks that practice is judged by what the player does and not by the machine or the camera.
 * Grade plays one role with a Follower at a chosen step length and returns the total, so equal
 * behaviour can be compared at two frame rates. The other tests steer through the store themselves
 * and watch its state from inside the run.
 */
using System.Numerics;
using Engine;
using Gallery.Pages;

namespace Orvane.Tests;

public sealed class FairnessTests
{
    /// <summary>
    /// Seconds per step, as on machines that draw 20 and 60 pictures a second.
    /// </summary>
    const double Slow = 1 / 20.0, Fast = 1 / 60.0;

    [Theory]
    [InlineData(SPORTS.ULTIMATE, "H1")]
    [InlineData(SPORTS.BASKETBALL, "5")]
    [InlineData(SPORTS.SOCCER, "RW")]
    public void The_ghosts_own_way_is_worth_everything_and_a_slow_machine_costs_nothing(SPORTS sport, string role)
    {
        Assert.Equal((100, 100), (Grade(sport, role, Slow, rests: false), Grade(sport, role, Fast, rests: false)));
        int slow = Grade(sport, role, Slow, rests: true), fast = Grade(sport, role, Fast, rests: true);
        // Resting has to cost something but not everything. Without these limits, two runs stuck
        // at 0 or at 100 would also agree below.
        Assert.InRange(fast, 30, 97);
        Assert.InRange(slow, fast - 2, fast + 2);
    }

    /// <summary>The ghost runs on while the disc comes down, and takes it at arm's length.</summary>
    [Theory]
    [InlineData(0.8f)]
    [InlineData(-0.8f)]
    public void Who_stands_anywhere_in_the_ring_catches(float aside)
    {
        using var field = new PracticeField(SPORTS.ULTIMATE, 11);
        PlayerData role = field.Play.Players.GetPlayers().First(player => player.Label == "H1");
        bool hasPassed = false, hasCaught = false;
        field.Practise(role, () =>
        {
            OrvaneState state = field.Store.appState;
            bool hasDisc = state.ControlledInstantsState.PlayerInfoForId.Values.FirstOrDefault() is { IsCarrier: true };
            // The first second is left out, so not yet holding the disc at the start does not
            // count as having passed it.
            hasPassed |= state.TimeState.AnimationTime > 1 && !hasDisc;
            // Counts only after the pass, since the player has held the disc before.
            hasCaught |= hasPassed && hasDisc;
            SceneObject? ring = World.Current.Scenes.Objects(alsoInactive: false).FirstOrDefault(each => each.Name == "place");
            // Used while no ring is shown, so that the stick still gives some input.
            Vector2 push = new(0, 0.001f);
            if (ring != null && state.ControlledPlayersState.CurrentFocusedPlayer is { Transform: var user })
                push = Follower.OnScreen(ring.Transform.Position + aside * Vector3.UnitX - user.Position, user, state.CameraState);
            // Shortens long pushes to the stick's full length and keeps short ones: a length of 3
            // becomes 1, while 0.5 stays 0.5.
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, push / MathF.Max(push.Length(), 1));
        });
        Assert.True(hasCaught);
    }

    [Fact]
    public void Only_time_turns_a_player_round()
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, 1);
        float last = 0;
        int turns = 0;
        field.Practise(field.Play.Players.GetPlayers()[1], () =>
        {
            OrvaneState state = field.Store.appState;
            string user = state.ControlledPlayersState.CurrentControlledPlayerId ?? "";
            if (!state.PlayerFacingsState.AngleForPlayer.TryGetValue(user, out float angle)) return;
            if (angle != last) turns++;
            last = angle;
            // Moves the camera without letting time pass. The angle read right after it must be
            // the one from before.
            field.Store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.FREE, new Vector3(turns, 2, 3)));
            Assert.Equal(angle, field.Store.appState.PlayerFacingsState.AngleForPlayer[user]);
            // Throws the stick from side to side every half second, to give the player reason to
            // turn.
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(state.TimeState.AnimationTime % 1 < 0.5f ? 1 : -1, 0));
        });
        // The lower limit shows that the player did turn, without which the check inside the run
        // would prove nothing.
        Assert.InRange(turns, 5, 1000);
    }

    /// <param name="rests">The athlete stands still for two seconds of the play, runs for two, and so on.</param>
    static int Grade(SPORTS sport, string role, double step, bool rests)
    {
        using var field = new PracticeField(sport, 0, step);
        var athlete = new Follower(field.Store);
        field.Practise(field.Play.Players.GetPlayers().First(player => player.Label == role), () =>
        {
            // The remainder gives rounds of four seconds: at 5 s it is 1 and the athlete stands,
            // at 6.5 s it is 2.5 and they run.
            if (!rests || field.Store.appState.TimeState.AnimationTime % 4 >= 2) athlete.Steer();
            else field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.001f));
        });
        return field.Grades().PerformanceMetric;
    }
}
