/*
 * Checks how settings travel between the store's state and the stored preferences, and what the
 * state makes of the values it is given. A restart is played by building a second World on the
 * same Outside and entering its scope. The new state holds defaults until
 * INITIALIZE_SETTINGS_FROM_STORAGE is dispatched, so that action has to come before stored values
 * are expected.
 */
using Engine;
using Engine.Testing;
using Xunit;

namespace Orvane.Tests;

public sealed class SettingsTests : StoreFixture
{
    [Fact]
    public void Settings_outlive_a_run()
    {
        store.Dispatch(ACTIONS.INITIALIZE_SETTINGS_FROM_STORAGE);
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.CAMERA_TOUCH_SPEED_MOVE, 10));
        store.Dispatch(ACTIONS.STARTUP_MENU_CLOSE_MENU);
        world.Preferences.Save();

        using var next = new World(world.Outside);
        using World.Scope scope = next.Enter();
        // The default 5 before loading proves that the 10 below comes from storage and is not left
        // over from the first world.
        Assert.Equal(5, OrvaneStore.Instance.appState.SettingsState.GetSetting<int>(SETTINGS.CAMERA_TOUCH_SPEED_MOVE));
        OrvaneStore.Instance.Dispatch(ACTIONS.INITIALIZE_SETTINGS_FROM_STORAGE);
        SettingsState settings = OrvaneStore.Instance.appState.SettingsState;
        Assert.Equal(10, settings.GetSetting<int>(SETTINGS.CAMERA_TOUCH_SPEED_MOVE));
        Assert.False(settings.GetSetting<bool>(SETTINGS.SHOW_STARTUP_MENU));
    }

    [Fact]
    public void Settings_that_cannot_be_read_at_the_start_are_there_the_next_time()
    {
        var files = new TroubledFiles();
        files.WriteText("preferences.json", """{ "settings.CAMERA_TOUCH_SPEED_MOVE": "10" }""");
        files.IsHeld = true;
        var outside = new Outside { Data = files };
        using (var held = new World(outside))
        {
            using World.Scope scope = held.Enter();
            // The files are held only while the world is being built. They are free again before
            // the settings load, and closing the startup menu then writes a preference, which must
            // not wipe out the 10 that could not be read earlier.
            files.IsHeld = false;
            OrvaneStore.Instance.Dispatch(ACTIONS.INITIALIZE_SETTINGS_FROM_STORAGE);
            OrvaneStore.Instance.Dispatch(ACTIONS.STARTUP_MENU_CLOSE_MENU);
        }

        using var next = new World(outside);
        // The fallback of 1 would show if the closed menu had not been written, so 0 proves that
        // the new value arrived beside the old 10.
        Assert.Equal((10, 0), (next.Preferences.GetInt("settings.CAMERA_TOUCH_SPEED_MOVE"), next.Preferences.GetInt("settings.SHOW_STARTUP_MENU", 1)));
    }

    [Fact]
    public void Restored_defaults_replace_what_was_stored()
    {
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.CAMERA_TOUCH_SPEED_MOVE, 10));
        store.Dispatch(ACTIONS.SETTINGS_MENU_RESTORE_DEFAULTS);
        // The fallback here is 0, so 5 shows that the default was really written and the key not
        // just removed.
        Assert.Equal((5, 5), (state.SettingsState.GetSetting<int>(SETTINGS.CAMERA_TOUCH_SPEED_MOVE), StorageManager.GetValue(SETTINGS.CAMERA_TOUCH_SPEED_MOVE, 0)));
    }

    /// <summary>
    /// Steps 0 to 10 span 0.001 to 0.05 for the touch speed: step 5 gives 0.001 + 0.5 × 0.049 =
    /// 0.0255, and 12 is held at the upper end. The sort type has no such range, and 3 becomes 0.3.
    /// </summary>
    [Theory]
    [InlineData(SETTINGS.CAMERA_TOUCH_SPEED_MOVE, 0, 0.001f)]
    [InlineData(SETTINGS.CAMERA_TOUCH_SPEED_MOVE, 5, 0.0255f)]
    [InlineData(SETTINGS.CAMERA_TOUCH_SPEED_MOVE, 12, 0.05f)]
    [InlineData(SETTINGS.CONFIG_SORT_TYPE, 3, 0.3f)]
    public void Steps_stand_for_speeds(SETTINGS key, int step, float speed)
    {
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (key, step));
        Assert.Equal(speed, state.SettingsState.GetSettingScaled(key), 5);
    }

    [Fact]
    public void A_value_of_the_wrong_type_changes_nothing()
    {
        // This setting is a bool, so an int is refused: the mismatch is logged, and neither the
        // state nor the preferences change.
        store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.CAMERA_INVERT_Y_AXIS, 1));
        Assert.Contains(log, entry => entry.Text.Contains("Type Mismatch in SettingsState.SetSetting"));
        Assert.False(state.SettingsState.GetSetting<bool>(SETTINGS.CAMERA_INVERT_Y_AXIS));
        Assert.False(world.Preferences.Has("settings.CAMERA_INVERT_Y_AXIS"));
    }

    [Fact]
    public void A_preset_is_remembered_for_its_own_view()
    {
        SettingsState before = state.SettingsState;
        state.CameraState.CameraView = CAMERA_VIEWS.FIRST;
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, 3);
        // The first-person view has no remembered preset, so the very same settings object must
        // remain.
        Assert.Same(before, state.SettingsState);

        state.CameraState.CameraView = CAMERA_VIEWS.TWO_D;
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT, 3);
        Assert.Equal((1, 3), (Preset(SETTINGS.CAMERA_FREE_PRESET), Preset(SETTINGS.CAMERA_TWO_D_PRESET)));
        store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Assert.Equal((1, 3), (Preset(SETTINGS.CAMERA_FREE_PRESET), Preset(SETTINGS.CAMERA_TWO_D_PRESET)));

        // Every start does this.
        store.Dispatch(ACTIONS.SETTINGS_INITIALIZED);
        // The preset index lives in a second state, which takes the remembered 3 over once the
        // settings are initialized.
        Assert.Equal(3, state.CameraPresetsState.CameraPresetDataByView[CAMERA_VIEWS.TWO_D].CurrentPresetIndex);

        int Preset(SETTINGS key) => state.SettingsState.GetSetting<int>(key);
    }

    [Fact]
    public void The_access_token_is_never_stored_in_the_clear()
    {
        // A token in plain text under the old key must still be readable, and setting a new one
        // must remove it from the files. The pattern below looks for a piece of either token.
        world.Preferences.Set("settings.AUTH_TOKEN", "from an older version");
        Assert.Equal("from an older version", Globals.GetAuthToken());
        Globals.SetAuthToken("secret");
        world.Preferences.Save();

        Assert.Equal("secret", Globals.GetAuthToken());
        Assert.All(world.Outside.Data.List(""), name => Assert.DoesNotMatch("secret|older", world.Outside.Data.ReadText(name)!));
        StorageManager.ClearAllOrvaneSettings();
        Assert.Equal("", Globals.GetAuthToken());
    }
}
