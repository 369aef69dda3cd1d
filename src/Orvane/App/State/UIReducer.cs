/*
 * Makes the next slices for menus and panels by handing each old slice and the action to its own
 * reducer. RootReducer calls it with the old root state, after most other slices are made, and
 * then completes the result through TopMenuUIReducer.Derive. Until that step nothing may read
 * TopMenuState from the new record.
 */
namespace Orvane;

/// <summary>
/// Slices from root and from old are both those before the action. QuestionsUIReducer therefore
/// gets the old PlaybookUIState, not the one made a few lines above it.
/// </summary>
public static class UIReducer
{
    /// <summary>Always a new record. The top menu's slice is missing in it: it follows from the others, once all of them are there.</summary>
    public static UIState Reduce(UIState old, OrvaneAction action, OrvaneState root) => new(initStateContainers: false)
    {
        AlertWarningState = AlertWarningUIReducer.Reduce(old.AlertWarningState, action),
        BottomMenuState = BottomMenuUIReducer.Reduce(old.BottomMenuState, action),
        DevToolsUIState = DevToolsUIReducer.Reduce(old.DevToolsUIState, action),
        PlaybookUIState = PlaybookUIReducer.Reduce(old.PlaybookUIState, root.ConfigState, root.ActivePlayState, action),
        PlayDrawerState = PlayDrawerUIReducer.Reduce(old.PlayDrawerState, action),
        PracticeModeUIState = PracticeModeUIReducer.Reduce(old.PracticeModeUIState, action, root.ActivePlayState),
        PracticeModeSetupUIState = PracticeModeSetupUIReducer.Reduce(old.PracticeModeSetupUIState, action),
        QuestionsUIState = QuestionsUIReducer.Reduce(
            old.QuestionsUIState, action, root.ConfigState, root.ActivePlayState, old.PlaybookUIState, root.TimeState, root.VRState),
        ScreenCaptureUIState = ScreenCaptureUIReducer.Reduce(old.ScreenCaptureUIState, action),
        SettingsUIState = SettingsMenuUIReducer.Reduce(old.SettingsUIState, action),
        SideMenuState = SideMenuUIReducer.Reduce(old.SideMenuState, action),
        ToastMessageState = ToastMessageUIReducer.Reduce(old.ToastMessageState, action),
        TutorialModeState = TutorialReducer.Reduce(old.TutorialModeState, action),
        VRMenuState = VRMenuUIReducer.Reduce(old.VRMenuState, action, root.PracticeModeState),
    };
}
