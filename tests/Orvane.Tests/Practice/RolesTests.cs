/*
 * Plays role after role through practice runs and expects each to end without a failure, which
 * Practise reports as an empty string. The broad theories go through PractiseAll, which opens a
 * field per play and picks Follower or Expert by tier. The other tests set up one field themselves
 * to look at long time steps, at the speed of a pushed player and at how long a play waits.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Engine;
using Gallery.Pages;

namespace Orvane.Tests;

public sealed class RolesTests
{
    /// <summary>
    /// On the easiest tier nobody needs to know a play to get through it: running after the ghost is enough. Who only runs cannot fail.
    /// </summary>
    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void Every_role_can_be_finished_by_following_the_ghost(SPORTS sport) => PractiseAll(sport, tier: 1, every: 1);

    [Theory]
    [InlineData(SPORTS.ULTIMATE, 2)]
    [InlineData(SPORTS.BASKETBALL, 3)]
    [InlineData(SPORTS.SOCCER, 4)]
    public void Who_knows_a_play_gets_through_every_role_with_the_buttons(SPORTS sport, int tier) => PractiseAll(sport, tier, every: 3);

    /// <summary>The ball may be in the hands a step after its flight has ended.</summary>
    [Theory]
    [InlineData(0.15)]
    [InlineData(0.2)]
    [InlineData(0.25)]
    [InlineData(0.3)]
    public void A_catch_counts_however_few_pictures_a_second_there_are(double step)
    {
        // The third argument is the length of a step, so these cases run at roughly 6.7 down to
        // 3.3 steps a second.
        using var field = new PracticeField(SPORTS.SOCCER, 2, step);
        PlayerData striker = field.Play.Players.GetPlayers().First(player => player.TeamIsOffense && player.Label == "ST");
        Assert.Equal("", field.Practise(striker, new Follower(field.Store).Steer));
    }

    /// <summary>Many ghosts shift their weight at first, others run already.</summary>
    [Fact]
    public void Whoever_pushes_the_stick_gets_away_from_a_ghost_that_hardly_moves()
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, 0);
        foreach (PlayerData role in field.Play.Players.GetPlayers())
        {
            field.Store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
            field.Store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, role);
            field.Store.Dispatch(ACTIONS.PRACTICE_MODE_MENU_CONFIRM);
            // One frame has to pass before the position is read, since Place() relies on a focused
            // player being there.
            World.Current.Frames.Step();
            Vector3 start = Place();
            for (int i = 0; i < 20; i++)
            {
                field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitY);
                World.Current.Frames.Step();
            }

            // The distance is a straight line from start to end, so a detour lowers the speed: 3
            // metres in 2 seconds give exactly 1.5, which is not enough.
            float speed = Vector3.Distance(start, Place()) / field.Store.appState.TimeState.AnimationTime;
            Assert.True(speed > 1.5f, $"{role.Label} of the {(role.TeamIsOffense ? "offence" : "defence")} does {speed:0.0} m/s");
        }

        Vector3 Place() => field.Store.appState.ControlledPlayersState.CurrentFocusedPlayer!.Transform.Position;
    }

    /// <summary>At the usual speed the catch would be over within seconds.</summary>
    [Fact]
    public void The_play_waits_for_who_does_not_come_but_not_for_ever()
    {
        using var field = new PracticeField(SPORTS.ULTIMATE, 0);
        // A hundredth of a full push is still input, but hardly moves the player towards the
        // catch.
        string result = field.Practise(field.Play.Players.GetPlayers().First(player => player.Label == "C4"), () => field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.01f)));
        Assert.StartsWith("RECEIVE_MISSED", result);
        // One entry is taken per step, so count times step length gives seconds: the run must last
        // from 8 to 90.
        Assert.InRange(field.Store.appState.PracticeModeState.TimeWarpAmount.Count * PracticeField.Step, 8, 90);
    }

    static void PractiseAll(SPORTS sport, int tier, int every)
    {
        // Failures are gathered instead of asserted at once, so a single message names every role
        // that failed. The bag is concurrent because up to three plays run at the same time.
        var failures = new ConcurrentBag<string>();
        Parallel.ForEach(Enumerable.Range(0, CountPlays(sport)).Where(number => number % every == 0), new ParallelOptions { MaxDegreeOfParallelism = 3 }, number =>
        {
            using var field = new PracticeField(sport, number);
            // Roles without a timed action have nothing to finish and are left out.
            foreach (PlayerData role in field.Play.Players.GetPlayers().Where(player => field.Play.PlayTiming.PlayerTimings.GetActionsForPlayer(player.Id).Count > 0))
            {
                string result = field.Practise(role, tier == 1 ? new Follower(field.Store).Steer : new Expert(field.Store).Play, tier);
                if (result != "") failures.Add($"{field.Play.Name}, {role.Label} of the {(role.TeamIsOffense ? "offence" : "defence")}: {result}");
            }
        });
        // Parallel plays finish in changing order; sorting keeps the message the same from run to
        // run.
        Assert.True(failures.IsEmpty, string.Join("\n", failures.Order()));
    }

    /// <summary>
    /// Opens play 0 just to read the number of plays from its loaded config.
    /// </summary>
    static int CountPlays(SPORTS sport)
    {
        using var field = new PracticeField(sport, 0);
        return field.Store.appState.ConfigState.Config.PlaysById.Count;
    }
}
