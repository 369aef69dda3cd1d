/*
 * Runs the program from controller states and checks the store after them. Enter brings up a
 * sport's demo play, paused at time 0, and the first two tests then play fixed sequences on it.
 * The theory presses random controls instead: PressAnything draws them, Hold steps the frames and
 * asks Contradiction after each one whether mode, clock, quiz and focus still agree, and GoBack
 * must then find the way to the plain play. Story adds the latest presses to a failure message, so
 * that it can be followed by hand.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Engine.Ui;
using STAGE = Orvane.QuestionsUIState.QUESTION_STAGE;

namespace Orvane.Tests;

/// <summary>The whole program with nothing but a game controller.</summary>
public sealed class ControllerTests : StoreFixture
{
    public ControllerTests() : base(new Outside { Assets = DiskFiles.Shipped }) { }

    float Time => state.TimeState.AnimationTime;
    /// <summary>
    /// Needs an active play, so Contradiction asks IsPlayActive before it reads this.
    /// </summary>
    float End => state.ActivePlayState.ActivePlay!.PlayTiming.PlayDuration;

    [Fact]
    public void Triggers_go_through_the_play_and_never_out_of_it_and_bumpers_set_its_speed()
    {
        Enter(SPORTS.ULTIMATE);
        // A full pull held for 2 takes the clock from 0 to about 3, which is one and a half times
        // as fast as the play itself.
        hand.Use(pad => pad with { RightTrigger = 1 }, 2);
        Assert.Equal(3, Time, 0.1f);
        // At that rate 4 would go back about 6, twice what there is, so the clock has to stop at
        // exactly 0. The pull to the right below overshoots End in the same way.
        hand.Use(pad => pad with { LeftTrigger = 1 }, 4);
        Assert.Equal(0, Time);
        hand.Use(pad => pad with { RightTrigger = 1 }, End);
        Assert.Equal(End, Time);

        int speed = state.GameSpeedState.PlaybackSpeedIndex;
        hand.Use(pad => pad with { RightBumper = 1 });
        Assert.Equal(speed + 1, state.GameSpeedState.PlaybackSpeedIndex);
        hand.Use(pad => pad with { LeftBumper = 1 });
        Assert.Equal(speed, state.GameSpeedState.PlaybackSpeedIndex);

        // Whoever pulls one while the play runs has it run on, but not behind a menu.
        hand.Use(pad => pad with { LeftTrigger = 1 }, 2);
        // The clock stood at End, and the pull to the left made room, so the play has something
        // left to run when North starts it.
        hand.Use(pad => pad with { North = true });
        Assert.False(state.GameSpeedState.Paused);
        hand.Use(pad => pad with { LeftTrigger = 1 }, 0.2f);
        Assert.False(state.GameSpeedState.Paused);
        // The state is set directly here because the trigger must stay down while Start opens the
        // menu and come up only behind it. Letting go must not set the play running again there.
        world.Input.Controller = new ControllerState { IsPresent = true, LeftTrigger = 1 };
        hand.Wait(0.1f);
        world.Input.Controller = new ControllerState { IsPresent = true, LeftTrigger = 1, Start = true };
        hand.Wait(0.3f);
        world.Input.Controller = new ControllerState { IsPresent = true };
        hand.Wait(0.3f);
        Assert.Equal((ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE, true), (state.ActiveModeState.ActiveMode, state.GameSpeedState.Paused));
    }

    [Fact]
    public void The_button_for_the_playbook_asks_before_it_leaves_a_quiz()
    {
        Enter(SPORTS.BASKETBALL);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ);
        hand.Wait(0.5f);
        hand.Use(pad => pad with { Start = true }, 0.3f);
        Assert.True(hand.Sees("End Quiz"));
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);
    }

    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void Whatever_is_pressed_play_clock_quiz_and_mode_agree_and_there_is_a_way_back(SPORTS sport)
    {
        const float Seconds = 20;
        // Ten rounds over five beginnings use each one twice; round 7, for example, takes index 2
        // and opens practice and confirms its menu. The empty one starts from wherever the round
        // before was led back to.
        ACTIONS[][] beginnings =
        [
            [], [ACTIONS.TOP_MENU_PRACTICE_START], [ACTIONS.TOP_MENU_PRACTICE_START, ACTIONS.PRACTICE_MODE_MENU_CONFIRM],
            [ACTIONS.TOP_MENU_SETTINGS_SELECT], [ACTIONS.SELECT_PLAY_MENU_PLAYLIST_QUIZ],
        ];
        Enter(sport);
        // The seed depends on the sport alone, so a failing run draws the same presses when it is
        // repeated.
        var chance = new Random((int)sport + 1);
        var presses = new Queue<string>();
        var modes = new HashSet<ACTIVE_MODES>();
        for (int round = 0; round < 10; round++)
        {
            foreach (ACTIONS beginning in beginnings[round % beginnings.Length]) store.Dispatch(beginning);
            // The time is compared only between presses, so the last press and its pause may run
            // past the 20 seconds.
            for (double end = world.Clock.Seconds + Seconds; world.Clock.Seconds < end;) PressAnything();
            for (int i = 0; i < 12 && !IsBack(); i++) GoBack();
            Assert.True(IsBack(), Story("There is no way back"));
        }

        // Modes are noted just before each press, so this proves that the random presses really
        // were made in five different modes and did not stay on one screen.
        Assert.Equal(5, modes.Count);
        Assert.DoesNotContain(log, entry => entry.Kind >= LogKind.Error);

        void PressAnything()
        {
            // Two draws are laid over each other, so South and Start can be down together. If both
            // draws set the same control, the outer one wins.
            ControllerState pressed = Pressed(chance, Pressed(chance, new ControllerState { IsPresent = true }));
            // The entry is written before the frames run, so a press that fails in Hold is already
            // in the story, with the mode and focus it met.
            presses.Enqueue($"{state.ActiveModeState.ActiveMode}, {world.Get<Focus>().Selected?.Object}: {AtRest.Replace($"{pressed}", "")}");
            if (presses.Count > 12) presses.Dequeue();
            modes.Add(state.ActiveModeState.ActiveMode);
            Hold(pressed, chance.NextSingle() * 0.6f);
            Hold(new ControllerState { IsPresent = true }, chance.NextSingle() * 0.3f);
        }

        bool IsBack() => state.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE && !world.Get<Focus>().HasModal && !state.ActivePlayState.ShowQuestions;
        string Story(string problem) => $"{problem}.\n{string.Join('\n', presses)}\n{state.ActiveModeState.ActiveMode} {Time}";

        void GoBack()
        {
            // With EndButton in sight, the pad goes left and South presses what is selected there.
            // Otherwise East answers a modal and Start leaves a menu, one layer a call, which is
            // why the caller repeats it.
            if (hand.Sees("EndButton"))
            {
                hand.Use(pad => pad with { Pad = -Vector2.UnitX });
                hand.Use(pad => pad with { South = true }, 3);
            }
            else hand.Use(pad => world.Get<Focus>().HasModal ? pad with { East = true } : pad with { Start = true }, 1);
        }

        void Hold(ControllerState pad, float seconds)
        {
            world.Input.Controller = pad;
            // The <= makes even a hold of 0 seconds last one frame; at a rate of 60, half a second
            // makes 31. The pad stays as set afterwards, so PressAnything holds a resting one
            // next.
            for (int i = 0; i <= seconds * world.Frames.TargetRate; i++)
            {
                world.Frames.Step();
                if (Contradiction() is { } problem) Assert.Fail(Story(problem));
            }
        }
    }

    /// <summary>
    /// Returns the first broken rule in words, or null if the state is consistent. It runs after
    /// every frame, so a rule must also hold in the middle of a transition.
    /// </summary>
    string? Contradiction()
    {
        ACTIVE_MODES mode = state.ActiveModeState.ActiveMode;
        QuestionsUIState quiz = state.UIState.QuestionsUIState;
        bool isAsking = state.ActivePlayState.ShowQuestions;
        if (mode == ACTIVE_MODES.ERROR) return "An error is shown";
        if (Time < 0) return "The clock is before the play";
        if (mode is ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE or ACTIVE_MODES.SETTINGS_MENU_ACTIVE && !state.GameSpeedState.Paused) return "A play runs behind a menu";
        if (isAsking && mode != ACTIVE_MODES.PLAY_MODE) return "A quiz goes on behind another screen";
        // A missing quiz also counts as another one, as null differs from the id of the play.
        if (isAsking && quiz.CurrentQuiz?.PlayId != state.ActivePlayState.ActivePlay?.Id) return "The quiz is about another play";
        // The small allowances here and at the end of the play let the clock overshoot a limit
        // slightly within a frame.
        if (isAsking && Time > QuestionsMiddleware.getMaxAllowableTime(state) + 0.01f) return "The clock has run past a question";
        if (mode == ACTIVE_MODES.PRACTICE_MODE && state.ActivePlayState.GetActivePlayer() == null) return "Nobody practises";
        if (state.ActivePlayState.IsPlayActive() && !state.TimeState.PlayComplete && Time > End + 0.1f) return "The clock is behind the play, which goes on";
        // Only a focus that is shown and has a selected object can break this rule.
        return world.Get<Focus>() is { IsShown: true, Selected: { Object.IsActive: false } hidden } ? $"{hidden.Object} has the focus and is hidden" : null;
    }

    /// <summary>
    /// Removes the controls at rest from a printed state: "South = True, East = False" keeps only
    /// its first half. The minus is there because rounding a small negative number gives -0.
    /// </summary>
    static readonly Regex AtRest = new(@"\w+ = (False|0|<-?0, -?0>),? ?");

    static ControllerState Pressed(Random chance, ControllerState pad)
    {
        // Each axis becomes -1, 0 or 1: a draw of 0.1 gives -0.8 and so -1, while 0.5 gives 0.
        // Both are drawn even if the control chosen below has no use for them.
        Vector2 way = new(MathF.Round(2 * chance.NextSingle() - 1), MathF.Round(2 * chance.NextSingle() - 1));
        // 13 and 14 both fall through to the pad, which makes it twice as likely as any other
        // case.
        return chance.Next(15) switch
        {
            0 => pad with { South = true },
            1 => pad with { East = true },
            2 => pad with { West = true },
            3 => pad with { North = true },
            4 => pad with { Start = true },
            5 => pad with { Back = true },
            6 => pad with { LeftBumper = 1 },
            7 => pad with { RightBumper = 1 },
            8 => pad with { LeftTrigger = chance.NextSingle() },
            9 => pad with { RightTrigger = chance.NextSingle() },
            10 => pad with { LeftStick = way },
            11 => pad with { RightStick = way },
            12 => pad with { LeftStickButton = true, RightStickButton = true },
            _ => pad with { Pad = way },
        };
    }

    void Enter(SPORTS sport)
    {
        // Sport and start options are set before the content is registered and the scene loaded.
        // Pausing and setting the time come last, once the button shows that the screen is up, so
        // that every test starts from a clock standing at 0.
        Configurator.Sport = sport;
        world.Get<StartOptions>().OpensDemoPlay = true;
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        Assert.True(world.Frames.StepUntil(() => hand.Sees("SelectPlaybookButton")));
        store.Dispatch(ACTIONS.BOTTOM_MENU_PAUSE);
        store.Dispatch(ACTIONS.TIME_SET_TIME, 0f);
    }
}
