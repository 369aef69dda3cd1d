/*
 * Takes a play from loading to its grade menu and fails if a run ends in a failure or an error is
 * logged. Open loads the sport and its first play, First finds the role to practise, Choose
 * selects role and tier, and Run lets a simulated athlete play until grades appear. The athlete's
 * decisions reach the program through Thumbs or Fingers, which Run receives as a delegate.
 */
using System.Numerics;
using Engine;
using Engine.Paint;
using Gallery.Pages;

namespace Orvane.Tests;

/// <summary>Whole runs in the whole program, with nothing but a game controller or fingers.</summary>
public sealed class WholeRunTests()
    : StoreFixture(new Outside { Assets = DiskFiles.Shipped, Time = new CountedTime() })
{
    [Theory]
    [InlineData(SPORTS.ULTIMATE, 1)]
    [InlineData(SPORTS.ULTIMATE, 2)]
    [InlineData(SPORTS.BASKETBALL, 1)]
    [InlineData(SPORTS.BASKETBALL, 2)]
    [InlineData(SPORTS.SOCCER, 1)]
    [InlineData(SPORTS.SOCCER, 2)]
    public void Who_passes_and_who_catches_get_to_their_grades(SPORTS sport, int tier)
    {
        PlayData play = Open(sport);
        foreach (PlayerData role in (PlayerData[])[First<PlayerPassTimingData>(play), First<PlayerReceiveTimingData>(play)])
        {
            store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
            Choose(role, tier);
            hand.Click("GO");
            Run(role, tier, new Thumbs(world).Use);
            // Lets go of the controller, so that the last push of one role does not carry over
            // into the next.
            world.Input.Controller = default;
        }

        Assert.DoesNotContain(log, entry => entry.Kind >= LogKind.Error);
    }

    [Theory]
    [InlineData(SPORTS.ULTIMATE, 2, 405)]
    [InlineData(SPORTS.ULTIMATE, 1, 1280)]
    [InlineData(SPORTS.BASKETBALL, 1, 405)]
    [InlineData(SPORTS.BASKETBALL, 2, 1280)]
    [InlineData(SPORTS.SOCCER, 2, 405)]
    [InlineData(SPORTS.SOCCER, 2, 1280)]
    public void Fingers_are_enough_from_the_play_to_the_grades_for_another_try_and_back(SPORTS sport, int tier, int width)
    {
        Paintbox.Install(world);
        // At a height of 720, a width of 405 gives an upright screen and 1280 a wide one.
        world.Screen.Resize(new Vector2(width, 720), 1);
        PlayData play = Open(sport);
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_INPUT_CONTROLS, (int)CONTROL_TYPES.JOYSTICKS));
        Tap("PracticeModeButtonPlay");
        PlayerData role = First<PlayerPassTimingData>(play);
        Choose(role, tier);
        Tap("GO");
        var fingers = new Fingers(world);
        Run(role, tier, fingers.Use);
        // Fingers left down at the end of the run are lifted before the next button is tapped.
        fingers.LiftAll();

        Tap("Retry");
        // The push after Retry must start a second run, which shows that the fingers work again
        // after the grades.
        fingers.Use(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitY);
        hand.Wait(0.2f);
        Assert.Equal(PRACTICE_MODE_SUB_STATE.PLAYING, state.PracticeModeState.PracticeModeSubState);
        fingers.LiftAll();
        Tap("PracticeModeButtonStop");
        Tap("ExitButton");
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);
        // Any entry with "route" in lower case fails the test too, whatever its kind.
        Assert.DoesNotContain(log, entry => entry.Kind >= LogKind.Error || entry.Text.Contains("route", StringComparison.Ordinal));
    }

    PlayData Open(SPORTS sport)
    {
        // The sport is set before the scene loads; the wait for the button then leaves time for
        // the config, whose first play is read below.
        Configurator.Sport = sport;
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.StepUntil(() => hand.Sees("SelectPlaybookButton"));
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, state.ConfigState.Config.PlaysById.Keys[0]);
        world.Frames.Step();
        return state.ActivePlayState.ActivePlay!;
    }

    void Choose(PlayerData role, int tier)
    {
        store.Dispatch(ACTIONS.PRACTICE_MODE_TIER_SELECT, tier);
        store.Dispatch(ACTIONS.SIDE_MENU_SELECT_PLAYER_SELECT, role);
        hand.Wait(0.2f);
    }

    void Run(PlayerData role, int tier, Action<ACTIONS, object?> thumbs)
    {
        Action athlete = tier == 1 ? new Follower(store, thumbs).Steer : new Expert(store, thumbs: thumbs).Play;
        // The athlete acts inside the condition, so it gets a turn each time the condition is
        // checked. Without grades the loop gives up after 6000 frames, and the message tells where
        // the run got stuck.
        bool hasGrades = world.Frames.StepUntil(
            () =>
            {
                athlete();
                return state.UIState.PracticeModeUIState.GradeMenuVisibility.IsVisible();
            },
            atMost: 6000);
        Assert.True(hasGrades, $"{role.Label}: {state.PracticeModeState.PracticeModeSubState} at {state.TimeState.AnimationTime:0.0}");
        // A visible grade menu is not enough; the run must also have ended without a reason for
        // failure.
        Assert.Equal(PRACTICE_FAIL_TYPES.NONE, state.PracticeModeState.FailReason);
    }

    // Taps as a finger would: Aim also names what is in the way, and a covered button fails the
    // test instead of being pressed regardless.
    void Tap(string what)
    {
        (Vector2 place, string? hindrance) = hand.Aim(hand.Find(what));
        Assert.Null(hindrance);
        hand.Press(place, pointer: 1);
        hand.Release(place, pointer: 1);
    }

    // Compares players by the start of their first action of type T. Who has none counts as
    // float.MaxValue and comes last: with starts of 3.2, none and 1.5 the third player is chosen.
    // If nobody has such an action, the first player is returned.
    static PlayerData First<T>(PlayData play) where T : PlayerActionTimingData => play.Players.GetPlayers().MinBy(player =>
        play.PlayTiming.PlayerTimings.GetActionsForPlayer(player.Id).OfType<T>().FirstOrDefault()?.StartTime ?? float.MaxValue)!;
}
