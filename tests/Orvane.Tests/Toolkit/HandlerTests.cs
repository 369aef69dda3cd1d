/*
 * Checks the handlers that tie controls to the store. Put hangs a control with its handler on a
 * shared canvas and steps one frame, so that the handler is ready before the test touches it; the
 * world and the state come from StoreFixture. Setting controls are tested in both directions, and
 * a held button is tested through a Recorder that lists its presses and releases.
 */
using Engine;
using Engine.Ui;
using Xunit;
using static Engine.Ui.Make;

namespace Orvane.Tests;

public sealed class HandlerTests : StoreFixture
{
    readonly SceneObject canvas = new("canvas", new Canvas());

    public HandlerTests() => world.Scenes.Permanent.Add(canvas);

    T Put<T>(SceneObject control, T handler) where T : Component
    {
        canvas.Add(control.With(handler));
        world.Frames.Step();
        return handler;
    }

    [Fact]
    public void SettingControlsStoreWhatTheUserChoosesAndShowWhatIsStoredInSilence()
    {
        var inverts = Put(Toggle(), new UISettingsToggleHandler { MyButtonActionType = ACTIONS.SETTINGS_SET_BOOL, Setting = SETTINGS.CAMERA_INVERT_Y_AXIS });
        var speed = Put(Slider(0, 10, 5, isWhole: true), new UISettingsSliderHandler { ActionType = ACTIONS.SETTINGS_SET_INT, Setting = SETTINGS.CAMERA_TOUCH_SPEED_MOVE });
        var keys = Put(Choice("Default", "Joysticks", "Keys"), new SettingsRadioButtonGroup { Action = ACTIONS.SETTINGS_SET_INT, Setting = SETTINGS.RADIO_INPUT_CONTROLS });

        inverts.UIToggle!.IsOn = true;
        speed.UISlider!.Value = 7;
        // The last of three buttons has index 2, which is the number stored.
        keys.Object.GetAllBelow<Button>().Last().Click();
        Assert.True(state.SettingsState.GetSetting<bool>(SETTINGS.CAMERA_INVERT_Y_AXIS));
        Assert.Equal((7, 2), (state.SettingsState.GetSetting<int>(SETTINGS.CAMERA_TOUCH_SPEED_MOVE), state.SettingsState.GetSetting<int>(SETTINGS.RADIO_INPUT_CONTROLS)));
        Assert.Equal(7, world.Preferences.GetInt("settings.CAMERA_TOUCH_SPEED_MOVE"));

        // These calls only change what the controls show. Each value differs from the stored one,
        // so a handler that passed it on would break the checks below.
        inverts.ManuallySetValue(false);
        speed.ManuallySetValue(1);
        keys.UpdateButtonsWithoutInvoke(0);
        Assert.True(state.SettingsState.GetSetting<bool>(SETTINGS.CAMERA_INVERT_Y_AXIS));
        Assert.Equal((7, 2), (state.SettingsState.GetSetting<int>(SETTINGS.CAMERA_TOUCH_SPEED_MOVE), state.SettingsState.GetSetting<int>(SETTINGS.RADIO_INPUT_CONTROLS)));
    }

    [Fact]
    public void AHeldButtonLetsGoOnceWhenItIsLeftOrHidden()
    {
        var told = new List<ACTIONS>();
        var held = Put(IconButton("pass-disc", ButtonLook.OnField), new Recorder { ButtonDownAction = ACTIONS.INPUT_ACTION_BUTTON_DOWN, Told = told });
        held.OnPointer(new PointerEvent(PointerKind.Down));
        // Leaving the button already lets go, so the Up that follows must add nothing. Hiding it
        // after the second Down must let go too, as no Up will follow; hence four entries in turn.
        held.OnPointer(new PointerEvent(PointerKind.Exit));
        held.OnPointer(new PointerEvent(PointerKind.Up));
        held.OnPointer(new PointerEvent(PointerKind.Down));
        held.Object.SetActive(false);
        Assert.Equal([ACTIONS.INPUT_ACTION_BUTTON_DOWN, ACTIONS.INPUT_ACTION_BUTTON_UP, ACTIONS.INPUT_ACTION_BUTTON_DOWN, ACTIONS.INPUT_ACTION_BUTTON_UP], told);
    }

    /// <summary>
    /// Writes presses and releases to the test's own list in place of any other effect, so that
    /// their order and number can be compared.
    /// </summary>
    sealed class Recorder : HeldButton
    {
        public required List<ACTIONS> Told { get; init; }
        protected override void Press() => Told.Add(ButtonDownAction);
        protected override void Release() => Told.Add(ACTIONS.INPUT_ACTION_BUTTON_UP);
    }
}
