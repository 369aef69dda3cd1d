using System.Numerics;
using Engine;
using Engine.Ui;
using STAGE = Orvane.QuestionsUIState.QUESTION_STAGE;

namespace Orvane.Tests;

/// <summary>The whole program with nothing but a game controller.</summary>
public sealed class ControllerTests : StoreFixture
{
    public ControllerTests() : base(new Outside { Assets = DiskFiles.Shipped }) { }

    float Time => state.TimeState.AnimationTime;
    float End => state.ActivePlayState.ActivePlay!.PlayTiming.PlayDuration;

    [Fact]
    public void Triggers_go_through_the_play_and_never_out_of_it()
    {
        Enter(SPORTS.ULTIMATE);
        hand.Use(pad => pad with { RightTrigger = 1 }, 2);
        Assert.Equal(3, Time, 0.1f);
        hand.Use(pad => pad with { LeftTrigger = 1 }, 4);
        Assert.Equal(0, Time);
        hand.Use(pad => pad with { RightTrigger = 1 }, End);
        Assert.Equal(End, Time);

        // Whoever pulls one while the play runs has it run on, but not behind a menu.
        hand.Use(pad => pad with { LeftTrigger = 1 }, 2);
        hand.Use(pad => pad with { North = true });
        Assert.False(state.GameSpeedState.Paused);
        hand.Use(pad => pad with { LeftTrigger = 1 }, 0.2f);
        Assert.False(state.GameSpeedState.Paused);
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

    void Enter(SPORTS sport)
    {
        Configurator.Sport = sport;
        world.Get<StartOptions>().OpensDemoPlay = true;
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        Assert.True(world.Frames.StepUntil(() => hand.Sees("SelectPlaybookButton")));
        store.Dispatch(ACTIONS.BOTTOM_MENU_PAUSE);
        store.Dispatch(ACTIONS.TIME_SET_TIME, 0f);
    }
}
