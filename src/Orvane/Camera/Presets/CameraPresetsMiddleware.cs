namespace Orvane;

/// <summary>Moves the camera to the preset that was chosen, before the choice itself is reduced: both then reach the scene together.</summary>
public sealed class CameraPresetsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        CAMERA_VIEWS view = state.CameraState.CameraView;
        switch (action.Action)
        {
            case ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT:
                CAMERA_VIEWS chosen = action.Get<CAMERA_VIEWS>();
                Apply(chosen, state.CameraPresetsState.CameraPresetDataByView.GetValueOrDefault(chosen)?.CurrentPresetIndex ?? -1);
                break;
            case ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT:
                Apply(view, action.Get<int>());
                break;
            case ACTIONS.SETTINGS_MENU_RESTORE_DEFAULTS:
                // The view that is not open too, or it would go there when it is chosen, and perhaps away from the play.
                foreach (CAMERA_VIEWS each in state.CameraPresetsState.CameraPresetDataByView.Keys) Apply(each, CameraPresetsState.DefaultIndex(each));
                break;
            // Without a choice of the user's it shows all of the play.
            case ACTIONS.GAME_WHITEBOARD_TOGGLE when action.Get<bool>() && (!state.ActivePlayState.IsPlayActive() || state.VRState.UsingVR
                || state.SettingsState.GetSetting<int>(SETTINGS.CAMERA_TWO_D_PRESET) != CameraPresetsState.DefaultIndex(CAMERA_VIEWS.TWO_D)):
                if (!state.VRState.UsingVR) view = CAMERA_VIEWS.TWO_D;
                goto case ACTIONS.SETTINGS_INITIALIZED;
            case ACTIONS.SETTINGS_INITIALIZED:
                Apply(view, state.SettingsState.GetSetting<int>(CameraPresetsState.SettingOf(view)));
                break;
            case ACTIONS.SYSTEM_SCENE_LOADED when state.VRState.UsingVR && state.SceneState.ActiveScene == SCENES.LOGIN:
                dispatch(new(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.VR, VRState.VrLoginScenePosition)));
                break;
        }

        return action;

        void Apply(CAMERA_VIEWS of, int index)
        {
            if (index < 0
                || state.CameraPresetsState.CameraPresetDataByView.GetValueOrDefault(of)?.GetPresetsForCurrentSport() is not { Count: > 0 } presets)
                return;
            // A stored choice may come from another sport, which has more presets.
            CameraPreset preset = presets[Math.Min(index, presets.Count - 1)];
            dispatch(new(ACTIONS.GAME_SET_CAMERA_POSITION, (of, preset.Position)));
            dispatch(new(ACTIONS.GAME_SET_CAMERA_ROTATION, (of, preset.Rotation)));
        }
    }
}
