/*
 * Drives recorded practice runs to their end and checks what is left: grades, delay, facing,
 * slowed time and camera heading. PracticeField.Practise calls the given action as the run goes on
 * and returns a fault text, and Grades then fetches the performance. The actions steer through the
 * store, so they can react to its current state. Checks on a new try dispatch the retry only after
 * the first run has ended.
 */
using System.Numerics;
using Engine;
using Gallery.Pages;

namespace Orvane.Tests;

/// <summary>What becomes of a recorded run when it is over.</summary>
public sealed class EndOfRunTests
{
    /// <summary>C3 has a run and a catch to make, and fails before either begins.</summary>
    [Theory]
    [InlineData(PRACTICE_FAIL_TYPES.PASS_WRONG, 2)]
    [InlineData(PRACTICE_FAIL_TYPES.PASS_WRONG_TARGET, 2)]
    [InlineData(PRACTICE_FAIL_TYPES.SHOOT_WRONG, 2)]
    [InlineData(PRACTICE_FAIL_TYPES.RECEIVE_MISSED, 1)]
    public void Who_fails_at_once_gets_nothing_and_has_time_to_see_what_was_wrong(PRACTICE_FAIL_TYPES failure, float seconds)
    {
        using var field = new PracticeField(SPORTS.ULTIMATE, 0);
        field.Practise(Role(field, "C3"), () =>
        {
            // A push this small is input without noticeable movement, so the player practically
            // stays where they are.
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.001f));
            // Fails only in PLAYING, so the failure meets a run that has begun, though none of its
            // actions has.
            if (field.Store.appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.PLAYING) field.Store.Dispatch(ACTIONS.GAME_PRACTICE_FAILED, failure);
        });
        // Taken between the end of Practise and the call of Grades, so the difference is how long
        // the grades are held back, 2 s after a wrong pass and 1 s after a missed catch.
        double failedAt = World.Current.Clock.RealSeconds;
        PlayerTestPerformance run = field.Grades();
        Assert.Equal(seconds, World.Current.Clock.RealSeconds - failedAt, 0.15);
        Assert.Equal((0, 0), (run.ActionScores.Count, run.PerformanceMetric));
    }

    [Fact]
    public void Who_slowed_the_play_down_was_late_for_the_catch()
    {
        using var field = new PracticeField(SPORTS.ULTIMATE, 0);
        var athlete = new Follower(field.Store);
        int waits = 0;
        string fault = field.Practise(Role(field, "C4"), () =>
        {
            // Stands still until the play has been slow for a second.
            if (field.Store.appState.PracticeModeState.TimeWarped) waits++;
            // Counts slowed steps and turns them into seconds. Once past one second the athlete
            // steers for good, because waits never goes down.
            if (waits * PracticeField.Step > 1) athlete.Steer();
            else field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.001f));
        });
        PlayerTestPerformance.SubGrade timing = field.Grades().ActionScores.First(row => row.Action == ACTION_TYPES.RECEIVE).Timing;
        Assert.True(timing.Grade < 100 && timing.Measure?.Contains("slowed down for you") == true, $"{fault} {timing}");
        // A retry must forget the slowing of the last run, or it would count against the new one.
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_GRADE_RETRY);
        Assert.Empty(field.Store.appState.PracticeModeState.TimeWarpAmount);
    }

    /// <summary>The wrong shot ends the run, and is on its way then.</summary>
    [Fact]
    public void Whose_shot_ends_the_run_goes_on_facing_the_basket()
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, 0);
        string fault = field.Practise(Role(field, "1"), () =>
        {
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, -0.5f));
            if (field.Store.appState.TimeState.AnimationTime > 1) field.Store.Dispatch(ACTIONS.INPUT_ACTION_BUTTON_DOWN, ACTION_TYPES.SHOOT);
        }, tier: 2);
        Assert.StartsWith("SHOOT_WRONG", fault);
        // The run is already over here. The further steps give the body time to turn away from the
        // basket, if anything still turned it.
        for (int i = 0; i < 40; i++) World.Current.Frames.Step();
        Transform user = field.Store.appState.ControlledPlayersState.CurrentFocusedPlayer!.Transform;
        // Both directions are compared on the ground, since the height of the basket would add to
        // the angle.
        Assert.InRange(Angles.Between(user.Forward, (Goals.ClosestTo(user.Position) - user.Position).Flat()), 0, 10);
    }

    [Fact]
    public void Another_try_begins_with_the_same_view_through_the_players_eyes()
    {
        using var field = new PracticeField(SPORTS.ULTIMATE, 1);
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.PRACTICE_FIRST);
        float? first = null;
        field.Practise(Role(field, "C4"), () =>
        {
            // Keeps the first heading seen while the run waits for a move. Until then it stays
            // null, and later calls leave it alone.
            first ??= field.Store.appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE ? Heading() : null;
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, new Vector2(0, 0.001f));
        });
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_GRADE_RETRY);
        // One step lets the camera take up the new try before its heading is compared.
        World.Current.Frames.Step();
        Assert.Equal(first!.Value, Heading(), 0.1f);

        float Heading() => field.Store.appState.CameraState.UserInputRotationOffset.Y;
    }

    /// <summary>
    /// Labels are matched exactly, and First throws when the play has no such player.
    /// </summary>
    static PlayerData Role(PracticeField field, string label) => field.Play.Players.GetPlayers().First(player => player.Label == label);
}
