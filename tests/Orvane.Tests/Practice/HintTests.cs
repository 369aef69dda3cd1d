/*
 * Checks the line and the arrow that guide a practising user, by running whole plays and noting
 * what is shown. A test opens a PracticeField for one play, puts up the hint window, whose first
 * child is the plate with the text and whose second is the arrow, and gives Practise a callback
 * that steers and observes while the run goes on. Follower, Expert and Newcomer steer for the
 * user, or the test pushes the stick itself. Where a good run is wanted, the text Practise returns
 * must be empty; where the user is meant to go wrong, it is ignored. Named and Role find plays and
 * players by name.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Gallery.Pages;

namespace Orvane.Tests;

/// <summary>What leads a practising user on while they run.</summary>
public sealed class HintTests
{
    /// <summary>
    /// Who is sent to the ring while the ghost curls around a screen loses the way, and the grade. Nobody is told to hold what they throw.
    /// </summary>
    [Theory]
    [InlineData(SPORTS.BASKETBALL, 3, "2", "A pass comes to you: follow your arrow", "A pass comes to you: be in the ring")]
    [InlineData(SPORTS.BASKETBALL, 0, "1", "The ball goes to 3 by itself", "A pass comes to you: be in the ring", "A pass comes to you: stay in the ring")]
    [InlineData(SPORTS.ULTIMATE, 6, "H1", "The disc goes to C2 by itself", "Your part is done: the play runs to its end")]
    public void What_is_said_leads_on(SPORTS sport, int play, string role, params string[] expected)
    {
        using var field = new PracticeField(sport, play);
        SceneObject screen = PracticeHint.Screen();
        World.Current.Scenes.Permanent.Add(screen);
        SceneObject plate = screen.Children[0];
        // Inactive objects are included, because the plate may still be hidden before the run.
        Label line = plate.GetBelow<Label>(alsoInactive: true)!;
        var said = new List<string>();
        var athlete = new Follower(field.Store);
        Assert.Equal("", field.Practise(Role(field, role), () =>
        {
            athlete.Steer();
            // Notes a line once, when it first shows, so the list holds the lines in the order in
            // which the user meets them.
            if (plate.IsActive && !said.Contains(line.Text)) said.Add(line.Text);
        }));
        // Only the opening lines are laid down; others may follow them.
        Assert.Equal(expected, said.Take(expected.Length));
    }

    [Fact]
    public void A_screen_that_nobody_wanted_does_not_silence_the_help()
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, 6);
        SceneObject screen = PracticeHint.Screen();
        World.Current.Scenes.Permanent.Add(screen);
        var athlete = new Expert(field.Store);
        bool hasScreened = false;
        var said = new HashSet<string>();
        Assert.Equal("", field.Practise(Role(field, "SG"), () =>
        {
            athlete.Play();
            // Turns true once any action is on record and stays so, which is the signal to let the
            // button go.
            hasScreened |= field.Store.appState.PracticeModeState.PlayerActions.Count > 0;
            // Pressed again at each step until the screen is recorded, then released, so that
            // exactly this unwanted action comes first.
            if (!hasScreened) field.Store.Dispatch(ACTIONS.INPUT_ACTION_BUTTON_DOWN, ACTION_TYPES.SCREEN);
            else field.Store.Dispatch(ACTIONS.INPUT_ACTION_BUTTON_UP, ACTION_TYPES.SCREEN);
            if (screen.Children[0] is { IsActive: true } plate) said.Add(plate.GetBelow<Label>()!.Text);
        }, tier: 2));
        Assert.Equal(ACTION_TYPES.SCREEN, field.Store.appState.PracticeModeState.PlayerActions[0].Action);
        Assert.Contains(said, each => each.StartsWith("Pass to ", StringComparison.Ordinal));
    }

    /// <summary>Sent after a ghost that is behind them, they would run farther away from it.</summary>
    [Fact]
    public void Who_runs_ahead_is_told_to_wait()
    {
        using var field = new PracticeField(SPORTS.ULTIMATE, 0);
        SceneObject plate = field.OpenWindow().Children[0];
        PlayerData role = Role(field, "C1");
        var said = new List<string>();
        field.Practise(role, () =>
        {
            OrvaneState state = field.Store.appState;
            // There may be no focused player yet, and then there is nobody to steer.
            if (state.ControlledPlayersState.CurrentFocusedPlayer?.Transform is not { } user) return;
            // Aims at where the ghost will be in 1.5 s, not where it is, which keeps the user
            // ahead of it.
            Vector3 way = field.Play.PlayTiming.PlayerTimings.PlaceOf(role.Id, state.TimeState.AnimationTime + 1.5f)!.Value - user.Position;
            Vector2 push = Follower.OnScreen(way, user, state.CameraState);
            // Far from the target the stick is pushed fully. Close to it the push stays small,
            // since a vector of length zero cannot be normalized, and the 0.001 still counts as
            // input.
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, push.Length() > 0.3f ? Vector2.Normalize(push) : push + new Vector2(0, 0.001f));
            if (plate.IsActive) said.Add(plate.GetBelow<Label>()!.Text);
        });
        Assert.Contains("You are early: wait", said);
        Assert.DoesNotContain("Sprint after the ghost", said);
    }

    /// <summary>The ghost still curls around its screen when the ball sets out.</summary>
    [Fact]
    public void Who_waits_as_they_are_told_is_sent_to_the_ring_in_time()
    {
        // The ball arrives at 3.1 s. With 0.5 s to run and 0.4 s to react, the ring has to be
        // named by 2.2 s.
        const float Catch = 3.1f, Run = 0.5f, Reaction = 0.4f;
        using PracticeField field = Named(SPORTS.BASKETBALL, "Double Down");
        SceneObject plate = field.OpenWindow().Children[0];
        PlayerData role = Role(field, "2");
        // Two metres beside the place of the catch: near enough to get there in time, but not
        // there yet.
        Vector3 ahead = field.Play.PlayTiming.PlayerTimings.PlaceOf(role.Id, Catch)!.Value + new Vector3(2, 0, 0);
        bool hasWaited = false;
        float? sent = null;
        field.Practise(role, () =>
        {
            OrvaneState state = field.Store.appState;
            if (state.ControlledPlayersState.CurrentFocusedPlayer?.Transform is not { } user) return;
            string line = plate.IsActive ? plate.GetBelow<Label>()!.Text : "";
            // Once told to wait, the user stays put for the rest of the run, even when the line
            // changes.
            hasWaited |= line == "You are early: wait";
            // Keeps only the first moment, and only after the wait, so an earlier mention of the
            // ring does not count.
            if (hasWaited && line == "A pass comes to you: be in the ring") sent ??= state.TimeState.AnimationTime;
            Vector2 push = Follower.OnScreen(ahead - user.Position, user, state.CameraState);
            // Runs to the chosen place and then barely touches the stick, until the end of the
            // run.
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, hasWaited || push.Length() < 0.3f ? new Vector2(0, 0.001f) : Vector2.Normalize(push));
        });
        // If the ring was never named, sent is null and reading its Value fails the test.
        Assert.InRange(sent!.Value, 1, Catch - Run - Reaction);
    }

    /// <summary>Where the ghost comes back to them later, they are behind it all the same. And it fades away where they are near it.</summary>
    [Theory]
    [InlineData(SPORTS.ULTIMATE, "Cup Slides", "D2", 1)]
    [InlineData(SPORTS.SOCCER, "High Press", "RM", 2)]
    [InlineData(SPORTS.BASKETBALL, "Pinch Backdoor", "4", 2)]
    public void Who_stands_still_is_not_called_early_and_sees_whatever_is_named(SPORTS sport, string play, string role, int tier)
    {
        using PracticeField field = Named(sport, play);
        SceneObject plate = field.OpenWindow().Children[0];
        var said = new HashSet<string>();
        field.Practise(field.Play.Players.GetPlayers().First(player => player.Label == role), () =>
        {
            OrvaneState state = field.Store.appState;
            // Enough of a push to begin the run, too little to get anywhere.
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.001f));
            if (!plate.IsActive) return;
            string line = plate.GetBelow<Label>()!.Text;
            said.Add(line);
            // The check below concerns only lines that name the ghost; those that name the arrow
            // or the ring are let through.
            if (!line.EndsWith("the ghost", StringComparison.Ordinal)) return;
            Vector3 ghost = state.PlayerTimeBasedState.PlayerInstantsById[state.ControlledPlayersState.CurrentGhostPlayerId!].LocationInstant.Location;
            string user = state.ControlledPlayersState.CurrentControlledPlayerId!;
            // The function is built for the present state and then asked about the ghost's place.
            // Its result is how much of the ghost can be seen: at 0.15 or more, the line names
            // something visible.
            Assert.InRange(PracticeModeState.InvisibilityFunction(state.PracticeModeState, state.ControlledInstantsState, user)(ghost), 0.15f, 1);
        }, tier);
        // Without this, a plate that stayed hidden would pass the two checks after it.
        Assert.Contains(said, line => line.StartsWith("Follow", StringComparison.Ordinal));
        Assert.DoesNotContain("You are early: wait", said);
        Assert.DoesNotContain("Your part is done: the play runs to its end", said);
    }

    /// <summary>Whom to screen, when to hold the button and when to let it go, and whom to pass to.</summary>
    [Theory]
    [InlineData("Simple Flex", "1")]
    [InlineData("Pinch Backdoor", "5")]
    [InlineData("Horns Lob", "4")]
    public void Who_does_what_the_line_says_gets_an_A_with_the_buttons_too(string play, string role)
    {
        using PracticeField field = Named(SPORTS.BASKETBALL, play);
        // The newcomer gets the hint window itself and steers by what is shown there, so a
        // misleading line costs the grade.
        Assert.Equal("", field.Practise(Role(field, role), new Newcomer(field.Store, field.OpenWindow()).Steer, tier: 2));
        // Grades can be asked for only after the run.
        Assert.InRange(field.Grades().PerformanceMetric, PlayerTestPerformance.BEST_GRADE_CUTOFF, 100);
    }

    /// <summary>The pass goes where they look; until they throw it, the ball is theirs, though the play's own is with its receiver.</summary>
    [Fact]
    public void Who_looks_away_from_their_receiver_is_told_to_turn_and_still_has_the_ball()
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, 0);
        SceneObject plate = field.OpenWindow().Children[0];
        var said = new List<string>();
        bool isElsewhere = false;
        field.Practise(Role(field, "1"), () =>
        {
            OrvaneState state = field.Store.appState;
            // First away from the receiver, then towards them.
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(state.TimeState.AnimationTime < 1 ? 0.2f : -0.2f, 0));
            // The stick has been pushed before this return, because that push is what starts the
            // run; lines shown while waiting are not collected.
            if (state.PracticeModeState.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.PLAYING) return;
            if (plate.IsActive) said.Add(plate.GetBelow<Label>()!.Text);
            // Looks at the overlays of all active objects, the user's own among them, and
            // remembers if the ball's mark showed on one at any step.
            isElsewhere |= World.Current.Scenes.Objects(alsoInactive: false).Any(each => each.Get<PlayerOverlays>()?.PlayerLabelRichText.HasBall == true);
        }, tier: 2);
        // Distinct keeps the order of first appearance, so the turn must be asked for before the
        // pass, with no third line.
        Assert.Equal(["Turn to 3 with the arrow keys, then pass", "Pass to 3"], said.Distinct());
        Assert.False(isElsewhere);
    }

    /// <summary>Through whom they run, in a crowd, they lose sight of themselves.</summary>
    [Fact]
    public void A_defender_who_stands_in_the_way_is_run_around()
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, 0);
        PlayerData guard = field.Play.Players.GetPlayers().First(player => !player.TeamIsOffense && player.Label == "1");
        float closest = float.MaxValue, beyond = 0;
        field.Practise(Role(field, "1"), () =>
        {
            // Straight ahead all the time: the user does nothing to avoid the defender, so getting
            // past is the work of the game.
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitY);
            OrvaneState state = field.Store.appState;
            if (state.ControlledPlayersState.CurrentFocusedPlayer is not { } user) return;
            // From the user to the defender. Its z grows as the user's own z falls, so the largest
            // value tells how far the user got beyond them.
            Vector3 way = state.PlayerTimeBasedState.PlayerInstantsById[guard.Id].LocationInstant.Location - user.Transform.Position;
            (closest, beyond) = (MathF.Min(closest, way.Length()), MathF.Max(beyond, way.Z));
        });
        // Not under 0.5, which would be running through the defender, and not over 1, which would
        // mean that they were never in the way.
        Assert.InRange(closest, 0.5f, 1);
        Assert.InRange(beyond, 3, 20);
    }

    /// <summary>They begin with their eyes on the opponent whom they mark.</summary>
    [Fact]
    public void Through_their_own_eyes_an_arrow_shows_a_marker_where_to_run_before_they_start()
    {
        using var field = new PracticeField(SPORTS.ULTIMATE, 0);
        SceneObject arrow = field.OpenWindow().Children[1];
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.PRACTICE_FIRST);
        PlayerData marker = field.Play.Players.GetPlayers().First(player => !player.TeamIsOffense && player.Label == "D2");
        PlayerTimingContainer timings = field.Play.PlayTiming.PlayerTimings;
        // The heading from the ghost's place at the start to that one second later is what the
        // arrow ought to show.
        float way = Angles.Heading(timings.PlaceOf(marker.Id, 1)!.Value - timings.PlaceOf(marker.Id, 0)!.Value);
        float? shown = null;
        field.Practise(marker, () =>
        {
            OrvaneState state = field.Store.appState;
            // The arrow's angle on the screen counts against the heading, so it is taken off the
            // player's own: facing 90 with the arrow at 30 means a way of 60. Only the first
            // reading counts.
            if (state.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE && arrow.IsActive)
                shown ??= state.ControlledPlayersState.CurrentFocusedPlayer!.Transform.Euler.Y - arrow.Children[0].Get<UiRect>()!.Angle;
            // The stick stays untouched until the arrow has been read, as the first push ends the
            // waiting.
            if (shown != null) field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.001f));
        });
        // Goes through Angles.Difference because the subtraction can leave the circle: facing 10
        // with the arrow at 30 gives -20.
        Assert.InRange(Angles.Difference(way, shown!.Value), -10, 10);
    }

    /// <summary>The ghost stands for a moment before it sets out, and its way on the ground is short or none.</summary>
    [Fact]
    public void An_arrow_that_is_named_can_be_seen_and_leads_on()
    {
        using PracticeField field = Named(SPORTS.BASKETBALL, "Double Down");
        SceneObject hints = field.OpenWindow(), plate = hints.Children[0], arrow = hints.Children[1];
        PlayerData role = Role(field, "2");
        PlayerTimingContainer timings = field.Play.PlayTiming.PlayerTimings;
        bool wasTold = false;
        float? first = null;
        field.Practise(role, () =>
        {
            OrvaneState state = field.Store.appState;
            bool waits = state.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE;
            // Here the camera is not the player's eyes, so the arrow's angle is taken off the
            // heading of the camera.
            if (waits && arrow.IsActive)
                first ??= Angles.Heading(state.CameraState.MainCamera!.Transform.Forward) - arrow.Children[0].Get<UiRect>()!.Angle;
            // Holds the start back until the arrow was read, then keeps the run going with a push
            // that leads nowhere.
            if (!waits || first != null) field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.001f));
            if (!plate.IsActive || !plate.GetBelow<Label>()!.Text.EndsWith("arrow", StringComparison.Ordinal)) return;
            wasTold = true;
            // The path drawn on the ground for this player, as it is at this step.
            List<Vector3> way = state.WorldObjectsState.PlayerTransformForId[role.Id].Object.GetBelow<PlayerOverlays>()!.PlayerPath.Foreground.Points;
            // "Arrow" may mean the one on the screen or the path on the ground. The path counts
            // only if its pieces add up to more than 1 m: points at 0, 0.4 and 0.9 m would not do.
            Assert.True(arrow.IsActive || way.Zip(way.Skip(1), Vector3.Distance).Sum() > 1);
        });
        // Shows that the check inside the callback was reached at all.
        Assert.True(wasTold);
        Assert.InRange(Angles.Difference(first!.Value, Angles.Heading(timings.PlaceOf(role.Id, 1)!.Value - timings.PlaceOf(role.Id, 0)!.Value)), -10, 10);
    }

    /// <summary>Half a second later a marker has lost the ghost; half a second earlier a receiver is ahead of it.</summary>
    /// <param name="leaves">Seconds into the play at which the ghost sets out.</param>
    [Theory]
    [InlineData(SPORTS.ULTIMATE, 3, "D5", "Follow the arrow", 4.25f)]
    [InlineData(SPORTS.BASKETBALL, 4, "5", "A pass comes to you: be in the ring", 4)]
    public void Through_their_own_eyes_they_are_told_at_once_that_the_ghost_leaves(SPORTS sport, int play, string role, string words, float leaves)
    {
        using var field = new PracticeField(sport, play);
        SceneObject screen = PracticeHint.Screen();
        World.Current.Scenes.Permanent.Add(screen);
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.PRACTICE_FIRST);
        float? told = null;
        field.Practise(field.Play.Players.GetPlayers().First(player => player.Label == role), () =>
        {
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.001f));
            // Compares only the beginning of the line, so words added after it do not matter; the
            // first time it shows is kept.
            if (screen.Children[0] is { IsActive: true } plate && plate.GetBelow<Label>()!.Text.StartsWith(words, StringComparison.Ordinal))
                told ??= field.Store.appState.TimeState.AnimationTime;
        });
        // The line may come at most 0.15 s before or after the ghost sets out, well within the
        // half second that would spoil the run.
        Assert.Equal(leaves, told!.Value, 0.15f);
    }

    [Fact]
    public void Through_their_own_eyes_a_line_stays_until_it_is_read()
    {
        using PracticeField field = Named(SPORTS.SOCCER, "Fast Counter");
        SceneObject plate = field.OpenWindow().Children[0];
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.PRACTICE_FIRST);
        // Starts with an empty line at time 0, so there is a last entry to compare with from the
        // first step on.
        var shown = new List<(string Line, double Since)> { ("", 0) };
        field.Practise(Role(field, "ST"), () =>
        {
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0.7f, -0.7f));
            string line = plate.IsActive ? plate.GetBelow<Label>()!.Text : "";
            // Adds an entry only when the text changes. The time is the world's clock and not the
            // play's, as reading takes real seconds even when the play slows down.
            if (line != shown[^1].Line) shown.Add((line, World.Current.Clock.Seconds));
            // Four seconds of play show enough changes, so the run is stopped instead of played to
            // its end.
            if (field.Store.appState.TimeState.AnimationTime > 4) field.Store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_STOP);
        });
        // The empty first entry counts too. Fewer than 4 would leave little to compare, and more
        // than 20 would be flicker.
        Assert.InRange(shown.Count, 4, 20);
        // Pairs each entry with the next and keeps those where one text replaced another directly.
        // The first of the two must have stood for at least 0.25 s; a line that gave way to an
        // empty plate is not measured.
        Assert.All(shown.Zip(shown.Skip(1)).Where(pair => pair.First.Line != "" && pair.Second.Line != ""),
            pair => Assert.InRange(pair.Second.Since - pair.First.Since, 0.25, 100));
    }

    /// <summary>Where the ghost sets out behind the player's back, or no farther than a step, which nobody sees who looks ahead.</summary>
    /// <param name="defender">The other team's player of this label.</param>
    [Theory]
    [InlineData(SPORTS.ULTIMATE, 3, "D5", true)]
    [InlineData(SPORTS.ULTIMATE, 10, "C3")]
    [InlineData(SPORTS.ULTIMATE, 1, "C3")]
    [InlineData(SPORTS.BASKETBALL, 2, "SG")]
    [InlineData(SPORTS.BASKETBALL, 3, "2", true)]
    [InlineData(SPORTS.BASKETBALL, 0, "4")]
    [InlineData(SPORTS.SOCCER, 3, "RCM", true)]
    public void Who_has_never_seen_the_play_gets_an_A_through_the_players_eyes(SPORTS sport, int play, string role, bool defender = false)
    {
        using var field = new PracticeField(sport, play);
        SceneObject hints = field.OpenWindow();
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.PRACTICE_FIRST);
        // The comparison picks the team: with defender false it wants TeamIsOffense to be true,
        // with defender true the opposite. Both teams can use the same label, so the label alone
        // would not do.
        Assert.Equal("", field.Practise(
            field.Play.Players.GetPlayers().First(player => player.TeamIsOffense != defender && player.Label == role), new Newcomer(field.Store, hints).Steer));
        Assert.InRange(field.Grades().PerformanceMetric, PlayerTestPerformance.BEST_GRADE_CUTOFF, 100);
    }

    [Fact]
    public void Only_the_users_hand_turns_their_own_eyes()
    {
        using var field = new PracticeField(SPORTS.SOCCER, 0);
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.PRACTICE_FIRST);
        var athlete = new Follower(field.Store);
        var headings = new HashSet<int>();
        // The follower pushes only towards the ghost, and through the whole run this must not turn
        // the view.
        Assert.Equal("", field.Practise(Role(field, "RCM"), () =>
        {
            athlete.Steer();
            if (field.Store.appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.PLAYING) headings.Add(Heading());
        }));
        // Exactly one heading was seen while playing; it is also the one to compare with after the
        // retry.
        int before = Assert.Single(headings);

        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_GRADE_RETRY);
        // One frame lets the retry take effect before new input arrives.
        World.Current.Frames.Step();
        for (int i = 0; i < 10; i++)
        {
            // Runs and looks at once: the right stick stands for the user's hand, and ten frames
            // are enough for a turn that can be measured.
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitY);
            field.Store.Dispatch(ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE, Vector2.UnitX);
            World.Current.Frames.Step();
        }

        // At least 5 degrees, so that rounding cannot pass for a turn, and with a positive sign,
        // so it went to one side only.
        Assert.InRange(Angles.Difference(before, Heading()), 5, 175);

        // Whole degrees, so tiny differences between floats do not count as a second heading in
        // the set.
        int Heading() => (int)MathF.Round(field.Store.appState.ControlledPlayersState.CurrentFocusedPlayer!.Transform.Euler.Y);
    }

    /// <summary>
    /// Tries the sport's plays by index until the name fits and disposes those that do not. The
    /// loop has no end of its own, so the name must exist; the caller disposes the field it gets.
    /// </summary>
    static PracticeField Named(SPORTS sport, string play)
    {
        for (int i = 0; ; i++)
        {
            var field = new PracticeField(sport, i);
            if (field.Play.Name == play) return field;
            field.Dispose();
        }
    }

    /// <summary>
    /// Looks among the offense only, as a defender may bear the same label; an unknown label makes
    /// First throw.
    /// </summary>
    static PlayerData Role(PracticeField field, string label) =>
        field.Play.Players.GetPlayers().First(player => player.TeamIsOffense && player.Label == label);
}
