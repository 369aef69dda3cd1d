namespace Orvane;

/// <summary>Makes the next state out of the old one and an action.</summary>
public static class RootReducer
{
    /// <summary>
    /// Every reducer is given the slices as they were before the action. What earlier ones change in place, like a setting or the play
    /// itself, later ones see already.
    /// </summary>
    public static OrvaneState Reduce(OrvaneState old, OrvaneAction action)
    {
        UIState ui = old.UIState;
        var next = new OrvaneState(initStateContainers: false);

        next.ARState = ARReducer.Reduce(old.ARState, action, old.SettingsState);
        next.VRState = VRReducer.Reduce(old.VRState, action, old.SceneState, old.CameraValuesState, old.HardwareState);
        next.SettingsState = SettingsStateReducer.Reduce(old.SettingsState, action, old.CameraState, old.CameraPresetsState);
        next.CameraPresetsState = CameraPresetsReducer.Reduce(old.CameraPresetsState, action, old.CameraState, old.SettingsState);
        next.DrawingsState = DrawingsReducer.Reduce(old.DrawingsState, action, ui.PlayDrawerState, old.NetworkState);
        next.PlayModeState = PlayModeReducer.Reduce(old.PlayModeState, action);
        next.PracticeModeState = PracticeModeReducer.Reduce(
            old.PracticeModeState, action, old.ActivePlayState, old.ActiveModeState, old.ControlledPlayersState, old.TimeState);
        next.PracticePerformanceState = PracticePerformanceReducer.Reduce(old.PracticePerformanceState, action, old.ActivePlayState);
        next.WorldObjectsState = WorldObjectsReducer.Reduce(old.WorldObjectsState, action);
        next.ControlledPlayersState = ControlledPlayersReducer.Reduce(old.ControlledPlayersState, action);
        next.PlayerInputState = PlayerInputReducer.Reduce(
            old.PlayerInputState, action, old.CameraState, old.VRState, old.ControlledPlayersState, old.HardwareState);
        next.TeamConfigState = TeamConfigurationReducer.Reduce(old.TeamConfigState, action);
        next.AssignedPlayerState = AssignedPlayerReducer.Reduce(old.AssignedPlayerState, action);
        next.ActiveModeState = ActiveModeReducer.Reduce(old.ActiveModeState, action);
        next.ConfigState = ConfigReducer.Reduce(old.ConfigState, action, old.SettingsState);
        next.ActivePlayState = ActivePlayReducer.Reduce(
            old.ActivePlayState, action, old.ActiveModeState, old.ConfigState, ui.QuestionsUIState, old.TimeState, ui.PlaybookUIState);
        next.GameSpeedState = GameSpeedReducer.Reduce(old.GameSpeedState, action, old.ActivePlayState, old.TimeState);
        next.PlaySetupState = PlaySetupReducer.Reduce(old.PlaySetupState, action, old.ActivePlayState);

        // After the active play: an option that was chosen there is judged here by its own length.
        next.TimeState = TimeReducer.Reduce(old.TimeState, action, old.ActiveModeState, old.ActivePlayState, old.VRState);
        next.NetworkState = NetworkReducer.Reduce(old.NetworkState, action);
        next.HardwareState = HardwareReducer.Reduce(old.HardwareState, action);
        next.RouteState = RouteReducer.Reduce(old.RouteState, action);
        next.CameraState = CameraReducer.Reduce(
            old.CameraState, action, old.ActiveModeState, old.ActivePlayState, old.VRState, ui.VRMenuState, old.SettingsState,
            ui.PlayDrawerState, old.PlayerFacingsState, old.HardwareState);
        next.UIState = UIReducer.Reduce(ui, action, old);
        // With the new settings: the next agreement is shown as soon as one is accepted.
        next.LoginState = LoginReducer.Reduce(old.LoginState, action, next.SettingsState);
        next.SceneState = SceneReducer.Reduce(old.SceneState, action);
        next.LoadingState = LoadingReducer.Reduce(old.LoadingState, action);

        calculateDerivedState(old, next);
        return next;
    }

    /// <summary>
    /// Works out what follows from the new slices. Each step may use what the steps before it have found, and of later ones what they
    /// found after the last action.
    /// </summary>
    static void calculateDerivedState(OrvaneState old, OrvaneState next)
    {
        bool hasTurned = next.ActivePlayState.MirrorPlay != old.ActivePlayState.MirrorPlay;
        if (hasTurned) next.DrawingsState = DrawingsReducer.Mirror(next.DrawingsState);
        next.CameraState = CameraReducer.MakeRoom(
            next.CameraState, next.UIState.PlayDrawerState, next.ActivePlayState, next.CameraState.CameraView != old.CameraState.CameraView);
        next.CameraState = PlayFraming.Follow(next.CameraState, next.ActivePlayState, next.TimeState, hasTurned);
        TopMenuUIReducer.Derive(old, next);
        PlaylistsPanelReducer.Derive(old, next);
        BallTimeBasedReducer.Derive(old, next);
        LooksReducer.Derive(old, next);
        CourtItemsReducer.Derive(old, next);
        PlayerTimeBasedReducer.Derive(old, next);
        CurrentSpeedReducer.Derive(old, next);
        PlayerDataReducer.Derive(old, next);
        CameraValuesReducer.Derive(old, next);
        ControlledInstantsReducer.Derive(old, next);
        AllPlayerInstantsReducer.Derive(old, next);
        PlayerFacingsReducer.Derive(old, next);
        PlayerStanceReducer.Derive(old, next);
        IKReducer.Derive(old, next);
    }
}
