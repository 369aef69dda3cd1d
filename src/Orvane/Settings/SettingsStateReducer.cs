using Kelvo;

namespace Orvane;

public static class SettingsStateReducer
{
    static readonly SETTINGS[] CameraSettings =
    [
        SETTINGS.CAMERA_INVERT_Y_AXIS,
        SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE, SETTINGS.CAMERA_JOYSTICK_SPEED_ROTATION, SETTINGS.CAMERA_JOYSTICK_SPEED_ZOOM,
        SETTINGS.CAMERA_TOUCH_SPEED_MOVE, SETTINGS.CAMERA_TOUCH_SPEED_ROTATION, SETTINGS.CAMERA_TOUCH_SPEED_ZOOM,
    ];

    /// <summary>What the user allowed or forbade is nobody else's to change.</summary>
    static readonly SETTINGS[] Permissions = [SETTINGS.PERMISSIONS_REPORT_ANALYTICS, SETTINGS.PERMISSIONS_REPORT_ERRORS];

    public static SettingsState Reduce(SettingsState oldState, OrvaneAction action, CameraState cameraState, CameraPresetsState cameraPresetsState)
    {
        var next = new Draft<SettingsState>(oldState);
        switch (action.Action)
        {
            case ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT:
                if (PresetSetting(cameraState.CameraView) is { } preset) next.Edit.SetSetting(preset, action.Get<int>());
                break;
            case ACTIONS.STARTUP_MENU_CLOSE_MENU:
                next.Edit.SetSetting(SETTINGS.SHOW_STARTUP_MENU, false);
                break;
            case ACTIONS.SETTINGS_MENU_RESTORE_DEFAULTS:
                next.Edit.LoadFromStorage(SettingsState.DefaultSettingsBySETTING.Keys.Except(Permissions), forceDefault: true);
                break;
            case ACTIONS.SETTINGS_MENU_RESET_CAMERA:
                next.Edit.LoadFromStorage(CameraSettings, forceDefault: true);
                break;
            case ACTIONS.SETTINGS_SET_BOOL:
                Set<bool>(action, ref next);
                break;
            case ACTIONS.SETTINGS_SET_FLOAT:
                Set<float>(action, ref next);
                break;
            case ACTIONS.SETTINGS_SET_INT:
                Set<int>(action, ref next);
                break;
            case ACTIONS.INITIALIZE_SETTINGS_FROM_STORAGE:
                next.Edit.LoadFromStorage(forceDefault: false);
                break;
            case ACTIONS.GAME_WHITEBOARD_TOGGLE:
                next.Edit.SetSetting(SETTINGS.CONFIG_SORT_TYPE, (int)SORTING.ALPHA);
                foreach (CAMERA_VIEWS view in (ReadOnlySpan<CAMERA_VIEWS>)[CAMERA_VIEWS.FREE, CAMERA_VIEWS.TWO_D])
                {
                    // The whiteboard needs a known place to start from.
                    if (cameraPresetsState.CameraPresetDataByView[view].CurrentPresetIndex == -1 && cameraState.FramingOf(view) == FRAMING.MOVED)
                        next.Edit.LoadFromStorage([PresetSetting(view)!.Value], forceDefault: true);
                }

                break;
        }

        return next.Result;
    }

    static void Set<T>(OrvaneAction action, ref Draft<SettingsState> next) where T : notnull
    {
        (SETTINGS key, T value) = action.Get<(SETTINGS, T)>();
        next.Edit.SetSetting(key, value);
    }

    static SETTINGS? PresetSetting(CAMERA_VIEWS view) => view switch
    {
        CAMERA_VIEWS.FREE => SETTINGS.CAMERA_FREE_PRESET,
        CAMERA_VIEWS.TWO_D => SETTINGS.CAMERA_TWO_D_PRESET,
        _ => null,
    };
}
