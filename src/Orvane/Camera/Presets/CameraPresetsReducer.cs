using Kelvo;

namespace Orvane;

public static class CameraPresetsReducer
{
    public static CameraPresetsState Reduce(CameraPresetsState old, OrvaneAction action, CameraState camera, SettingsState settings)
    {
        var next = new Draft<CameraPresetsState>(old);
        // A view leaves its preset for a play that cannot be seen from there.
        foreach (CAMERA_VIEWS view in old.CameraPresetDataByView.Keys)
            if (camera.FramingOf(view) == FRAMING.PLAY) LeavePreset(ref next, old, view);

        CameraPresetsState.CameraPresetData? current = old.CameraPresetDataByView.GetValueOrDefault(camera.CameraView);
        switch (action.Action)
        {
            // Whoever moves the camera by hand has left the preset, and wants to see the field.
            case >= ACTIONS.INPUT_LEFT_JOYSTICK_MOVE and <= ACTIONS.INPUT_SLIDER_MOVE:
                if (current is { CurrentPresetIndex: not -1 }) SetIndex(ref next, camera.CameraView, -1);
                Hide(ref next);
                break;
            // So does a touch of the field beside the menu, the play's start, a leap in it, a stroke of the pen, and another play's choice.
            case ACTIONS.INPUT_SCREEN_TAP or ACTIONS.BOTTOM_MENU_PLAY_PAUSE or ACTIONS.BOTTOM_MENU_SCRUB or ACTIONS.BOTTOM_MENU_RESTART
                or ACTIONS.DRAWING_DRAW_START or ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY:
                Hide(ref next);
                break;
            // The first play is framed in every view, and no preset may take a view away from it.
            case ACTIONS.SYSTEM_LOAD_PLAY when camera.FirstPlay:
                foreach (CAMERA_VIEWS view in old.CameraPresetDataByView.Keys) LeavePreset(ref next, old, view);
                Hide(ref next);
                break;
            case ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT when current != null:
                SetIndex(ref next, camera.CameraView, action.Get<int>());
                break;
            case ACTIONS.TOP_MENU_OPEN_PLAY_MENU or ACTIONS.TOP_MENU_PRACTICE_START or ACTIONS.TOP_MENU_SETTINGS_SELECT or ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN
                or ACTIONS.GAME_REFRESH_STORE:
                Hide(ref next);
                break;
            case ACTIONS.BOTTOM_MENU_TOGGLE_CAMERA_VIEW_MENU:
                next.Edit.CameraViewsMenuVisibility = old.CameraViewsMenuVisibility.IsVisible() ? VISIBILITY.HIDDEN : VISIBILITY.VISIBLE;
                break;
            case ACTIONS.SETTINGS_MENU_RESTORE_DEFAULTS:
                SetIndex(ref next, CAMERA_VIEWS.FREE, CameraPresetsState.DefaultIndex(CAMERA_VIEWS.FREE));
                SetIndex(ref next, CAMERA_VIEWS.TWO_D, CameraPresetsState.DefaultIndex(CAMERA_VIEWS.TWO_D));
                break;
            case ACTIONS.SETTINGS_INITIALIZED:
                SetIndex(ref next, CAMERA_VIEWS.FREE, settings.GetSetting<int>(SETTINGS.CAMERA_FREE_PRESET));
                SetIndex(ref next, CAMERA_VIEWS.TWO_D, settings.GetSetting<int>(SETTINGS.CAMERA_TWO_D_PRESET));
                break;
            // The whiteboard is seen from the stored place. The other view stays where the user has moved it.
            case ACTIONS.GAME_WHITEBOARD_TOGGLE when action.Get<bool>():
                if (old.CameraPresetDataByView[CAMERA_VIEWS.TWO_D].CurrentPresetIndex == -1)
                    SetIndex(ref next, CAMERA_VIEWS.TWO_D, settings.GetSetting<int>(SETTINGS.CAMERA_TWO_D_PRESET));
                break;
            // The view from before comes back with its own place, and not with one that was chosen for the whiteboard.
            case ACTIONS.GAME_WHITEBOARD_TOGGLE when camera.BeforeWhiteboard is { } before && old.CameraPresetDataByView.ContainsKey(before.View)
                && (before.Position, before.Rotation) != (camera.PositionOf(before.View), camera.RotationOf(before.View)):
                LeavePreset(ref next, old, before.View);
                break;
        }

        return next.Result;
    }

    static void LeavePreset(ref Draft<CameraPresetsState> next, CameraPresetsState old, CAMERA_VIEWS view)
    {
        if (old.CameraPresetDataByView[view].CurrentPresetIndex != -1) SetIndex(ref next, view, -1);
    }

    static void SetIndex(ref Draft<CameraPresetsState> next, CAMERA_VIEWS view, int index) =>
        next.Edit.CameraPresetDataByView[view].SetIndex(index);

    static void Hide(ref Draft<CameraPresetsState> next)
    {
        if (next.Result.CameraViewsMenuVisibility.IsVisible()) next.Edit.CameraViewsMenuVisibility = VISIBILITY.HIDDEN;
    }
}
