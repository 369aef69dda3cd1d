using Kelvo;

namespace Orvane;

/// <summary>What the menus and panels know, one slice for each.</summary>
[AutoGenerateStateContainers]
public sealed partial class UIState : BaseStateContainer
{
    public AlertWarningUIState AlertWarningState;
    public BottomMenuUIState BottomMenuState;
    public DevToolsUIState DevToolsUIState;
    public PlaybookUIState PlaybookUIState;
    public PlayDrawerUIState PlayDrawerState;
    public PracticeModeUIState PracticeModeUIState;
    public PracticeModeSetupUIState PracticeModeSetupUIState;
    public QuestionsUIState QuestionsUIState;
    public ScreenCaptureUIState ScreenCaptureUIState;
    public SettingsMenuUIState SettingsUIState;
    public SideMenuUIState SideMenuState;
    public ToastMessageUIState ToastMessageState;

    /// <summary>Worked out from other slices, after all of them.</summary>
    public TopMenuUIState TopMenuState;
    public TutorialState TutorialModeState;
    public VRMenuUIState VRMenuState;
}
