/*
 * Drives the practice setup through its real controls, from the choices in the menu to the first
 * movement of the run. The constructor loads the first scene, opens a play and enters practice, so
 * each test begins in the setup menu with no run started. Tests act through hand and then compare
 * the store's state with what the screen shows.
 */
using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane.Tests;

public sealed class SetupTests : StoreFixture
{
    public SetupTests() : base(new Outside { Assets = DiskFiles.Shipped, Time = new CountedTime() })
    {
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.StepUntil(() => hand.Sees("SelectPlaybookButton"));
        // More than one option is needed for the dropdown to offer a real choice.
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, state.ConfigState.Config.PlaysById.Values.First(play => play.PlayOptions.Length > 1).Id);
        world.Frames.Step();
        store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
        hand.Wait(0.2f);
    }

    PracticeModeState Run => state.PracticeModeState;
    Color Plate => hand.Find("SprintButton").Get<RoundedImage>()!.Color;
    Vector3 Place => state.ControlledPlayersState.CurrentFocusedPlayer!.Transform.Position;

    [Fact]
    public void What_is_chosen_before_a_run_holds_in_it()
    {
        hand.Slide(hand.Find("TierSlider").Get<Slider>()!, 3);
        hand.Click("Advanced");
        // Index 0 is skipped and then every second label is taken, so the five values come from
        // places 2, 4, 6, 8 and 10.
        Assert.Equal(["75%", "Weak", "Far", "Off", "On"], hand.Find("AdvancedSettings").GetAllBelow<Label>().Select(label => label.Text).Where((_, place) => place > 0 && place % 2 == 0));
        hand.Find("CameraViewDropdownContainer").GetBelow<Dropdown>()!.Value = 1;
        // The options fill the indexes below this one, so with two options the value is 2, the
        // entry that sets PracticeRandomOption.
        hand.Find("OptionDropdown").Get<Dropdown>()!.Value = state.ActivePlayState.ActivePlay!.PlayOptions.Length;
        hand.Click(hand.Find("MirrorPlayToggleContainer").GetBelow<Toggle>()!.Object);
        hand.Click(hand.Find("DefenseToggleContainer").GetBelow<Toggle>()!.Object);
        hand.Click("GO");

        Assert.Equal((3, CAMERA_VIEWS.BROADSIDE, true), (Run.DifficultyTier, state.CameraState.CameraView, state.UIState.PracticeModeUIState.PracticeRandomOption));
        Assert.Equal((true, false), (state.ActivePlayState.MirrorPlay, state.ActivePlayState.ShowDefense));
        Assert.Equal(PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE, Run.PracticeModeSubState);

        // Escape goes back one level at a time: from the waiting run to the setup, then to the
        // play.
        hand.Hit(Key.Escape);
        Assert.Equal(ACTIVE_MODES.PRACTICE_MODE_SETUP, state.ActiveModeState.ActiveMode);
        hand.Hit(Key.Escape);
        Assert.Equal(ACTIVE_MODES.PLAY_MODE, state.ActiveModeState.ActiveMode);
        Assert.DoesNotContain(log, entry => entry.Kind >= LogKind.Error);
    }

    [Fact]
    public void A_key_says_before_the_run_what_it_will_do_and_lights_its_button()
    {
        // The colour at rest is taken before the key goes down, so that it can be compared while
        // the key is held and again after its release.
        Color rest = Plate;
        hand.Do(new InputEvent(InputKind.KeyDown) { Key = Key.LeftShift });
        hand.Wait(0.3f);
        Assert.True(hand.Sees("ActionButtonHelperText"));
        Assert.NotEqual(rest, Plate);
        hand.Do(new InputEvent(InputKind.KeyUp) { Key = Key.LeftShift });
        hand.Wait(0.3f);
        Assert.False(hand.Sees("ActionButtonHelperText"));
        Assert.Equal(rest, Plate);
    }

    [Theory]
    [InlineData("keys")]
    [InlineData("controller")]
    [InlineData("finger")]
    public void The_first_push_starts_the_run_and_moves_the_player_away_from_the_camera(string by)
    {
        // The on-screen stick needs the joystick setting; keys and controller both run with the
        // key setting.
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_INPUT_CONTROLS, (int)(by == "finger" ? CONTROL_TYPES.JOYSTICKS : CONTROL_TYPES.KEYS)));
        hand.Click("GO");
        hand.Wait(0.5f);
        // Half a second without input must not start the run: the start menu is still up and goes
        // away with the first push.
        Assert.True(hand.Sees("PracticeModeStartMenu"));
        Vector3 start = Place;
        if (by == "keys") hand.Hold(Key.W, 1);
        else if (by == "controller") hand.Use(now => now with { LeftStick = Vector2.UnitY }, 1);
        else hand.Hold(hand.Find("LeftJoystick"), 1, new Vector2(0, 80));

        Assert.Equal(PRACTICE_MODE_SUB_STATE.PLAYING, Run.PracticeModeSubState);
        Assert.False(hand.Sees("PracticeModeStartMenu"));
        // Moving away from the camera means a falling Z, hence start minus present place.
        Assert.InRange(start.Z - Place.Z, 0.5f, 6);
        Vector3 there = Place;
        // Once the input has ended the player must stand exactly still, without gliding on.
        hand.Wait(0.3f);
        Assert.Equal(there, Place);
    }
}
