namespace Orvane;

/// <summary>Makes the next state out of the old one and an action.</summary>
public static class RootReducer
{
    /// <summary>Every reducer is given what was before the action, so their order makes no difference to them.</summary>
    public static OrvaneState Reduce(OrvaneState old, OrvaneAction action)
    {
        UIState ui = old.UIState;
        var next = new OrvaneState(initStateContainers: false);

        next.ARState = ARReducer.Reduce(old.ARState, action, old.SettingsState);
        next.VRState = VRReducer.Reduce(old.VRState, action, old.SceneState, old.CameraValuesState);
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

        // The play's own record is changed in place: an option chosen above is judged here by its own length.
        next.TimeState = TimeReducer.Reduce(old.TimeState, action, old.ActiveModeState, old.ActivePlayState, old.VRState);
        next.NetworkState = NetworkReducer.Reduce(old.NetworkState, action);
        next.HardwareState = HardwareReducer.Reduce(old.HardwareState, action);
        next.RouteState = RouteReducer.Reduce(old.RouteState, action);
        next.CameraState = CameraReducer.Reduce(
            old.CameraState, action, old.ActiveModeState, old.ActivePlayState, old.VRState, ui.VRMenuState, old.SettingsState,
            ui.PlayDrawerState, old.PlayerFacingsState, old.HardwareState);
        next.UIState = UIReducer.Reduce(ui, action, old);
        next.LoginState = LoginReducer.Reduce(old.LoginState, action, old.SettingsState);
        next.SceneState = SceneReducer.Reduce(old.SceneState, action);
        next.LoadingState = LoadingReducer.Reduce(old.LoadingState, action);

        calculateDerivedState(old, next);
        return next;
    }

    /// <summary>
    /// Works out what follows from the new slices. Each step may use what the steps before it have found, and leaves its old
    /// slice in place where nothing that it looks at is dirty.
    /// </summary>
    static void calculateDerivedState(OrvaneState old, OrvaneState next)
    {
        UIState oldUi = old.UIState, ui = next.UIState;

        if (next.ActivePlayState.MirrorPlay != old.ActivePlayState.MirrorPlay) next.DrawingsState = DrawingsReducer.Mirror(next.DrawingsState);
        ui.TopMenuState = TopMenuUIReducer.Reduce(
            oldUi.TopMenuState, next.ActiveModeState, next.ActivePlayState, old.ActivePlayState, ui.PlayDrawerState, next.NetworkState,
            next.PracticeModeState, next.ConfigState, ui.PlaybookUIState, next.TimeState, old.TimeState, next.VRState);
        next.PlaylistsPanelState = PlaylistsPanelReducer.Reduce(
            old.PlaylistsPanelState, next.ConfigState, old.ConfigState, ui.PlaybookUIState, oldUi.PlaybookUIState, next.SettingsState,
            old.SettingsState, next.ActiveModeState, next.VRState);
        next.BallTimeBasedState = BallTimeBasedReducer.Reduce(old.BallTimeBasedState, next.ActivePlayState, next.TimeState);
        next.LooksState = LooksReducer.Reduce(old.LooksState, next.ActivePlayState, next.TimeState);
        next.CourtItemsState = CourtItemsReducer.Reduce(old.CourtItemsState, next.ActivePlayState, next.TimeState);
        next.PlayerTimeBasedState = PlayerTimeBasedReducer.Reduce(
            old.PlayerTimeBasedState, next.ActivePlayState, next.PracticeModeState, next.TimeState, next.WorldObjectsState);
        next.CurrentSpeedState = CurrentSpeedReducer.Reduce(
            old.CurrentSpeedState, next.GameSpeedState, next.PracticeModeState, next.ActiveModeState, next.LooksState, next.VRState);
        next.PlayerDataState = PlayerDataReducer.Reduce(
            old.PlayerDataState, old.ActivePlayState, next.ActivePlayState, old.ControlledPlayersState, next.ControlledPlayersState,
            old.NetworkState, next.NetworkState);
        next.CameraValuesState = CameraValuesReducer.Reduce(
            old.CameraValuesState, old.CameraState, next.CameraState, next.ActivePlayState, next.ActiveModeState, next.PracticeModeState,
            next.WorldObjectsState, next.ControlledPlayersState, old.ControlledInstantsState, next.VRState, next.HardwareState,
            next.PlayerTimeBasedState, next.TimeState);
        next.ControlledInstantsState = ControlledInstantsReducer.Reduce(
            old.ControlledInstantsState, old.IKState, old.PlayerInputState, next.PlayerInputState, old.PracticeModeState, next.PracticeModeState,
            old.TimeState, next.TimeState, next.ActivePlayState, next.ActiveModeState, next.ControlledPlayersState, next.CurrentSpeedState,
            next.PlayerTimeBasedState, next.BallTimeBasedState, next.WorldObjectsState, next.VRState, next.HardwareState, next.CameraState);
        next.AllPlayerInstantsState = AllPlayerInstantsReducer.Reduce(
            old.AllPlayerInstantsState, next.PlayerDataState, next.PlayerTimeBasedState, next.ControlledInstantsState, next.NetworkState);
        next.PlayerFacingsState = PlayerFacingsReducer.Reduce(
            old.PlayerFacingsState, next.PlayerTimeBasedState, next.ControlledInstantsState, next.TimeState, next.ActivePlayState,
            next.BallTimeBasedState, next.WorldObjectsState, next.CameraState, next.VRState, next.NetworkState, next.HardwareState);
        next.PlayerStanceState = PlayerStanceReducer.Reduce(
            old.PlayerStanceState, next.PlayerFacingsState, next.ControlledInstantsState, next.AllPlayerInstantsState, next.ActivePlayState,
            next.PlayerDataState, next.TimeState);
        next.IKState = IKReducer.Reduce(
            old.IKState, next.ActivePlayState, next.ControlledInstantsState, next.ControlledPlayersState, next.TimeState, next.WorldObjectsState,
            next.PlayerStanceState, next.PlayerTimeBasedState, next.BallTimeBasedState, next.LooksState);
    }
}
