using Kelvo;

namespace Orvane;

/// <summary>What the menus and panels know, one slice for each.</summary>
public sealed class UIState(bool initStateContainers) : BaseStateContainer(initStateContainers)
{
    public AlertWarningUIState AlertWarningState = null!;
    public BottomMenuUIState BottomMenuState = null!;
    public DevToolsUIState DevToolsUIState = null!;
    public PlaybookUIState PlaybookUIState = null!;
    public PlayDrawerUIState PlayDrawerState = null!;
    public PracticeModeUIState PracticeModeUIState = null!;
    public PracticeModeSetupUIState PracticeModeSetupUIState = null!;
    public QuestionsUIState QuestionsUIState = null!;
    public ScreenCaptureUIState ScreenCaptureUIState = null!;
    public SettingsMenuUIState SettingsUIState = null!;
    public SideMenuUIState SideMenuState = null!;
    public ToastMessageUIState ToastMessageState = null!;

    /// <summary>Worked out from other slices, after all of them.</summary>
    public TopMenuUIState TopMenuState = null!;
    public TutorialState TutorialModeState = null!;
    public VRMenuUIState VRMenuState = null!;

    public UIState() : this(true) { }

    protected override void initializeStateContainers()
    {
        AlertWarningState = new();
        BottomMenuState = new();
        DevToolsUIState = new();
        PlaybookUIState = new();
        PlayDrawerState = new();
        PracticeModeUIState = new();
        PracticeModeSetupUIState = new();
        QuestionsUIState = new();
        ScreenCaptureUIState = new();
        SettingsUIState = new();
        SideMenuState = new();
        ToastMessageState = new();
        TopMenuState = new();
        TutorialModeState = new();
        VRMenuState = new();
    }

    protected override IReadOnlyList<BaseStateContainer> getChildBaseStateContainers() =>
    [
        AlertWarningState, BottomMenuState, DevToolsUIState, PlaybookUIState, PlayDrawerState, PracticeModeUIState,
        PracticeModeSetupUIState, QuestionsUIState, ScreenCaptureUIState, SettingsUIState, SideMenuState, ToastMessageState, TopMenuState,
        TutorialModeState, VRMenuState,
    ];
}
