using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Slides the settings menu in and out, and keeps its controls as the state says.</summary>
[AutoGenerateComponentMethods]
public sealed partial class SettingsMenuUIController : OrvaneComponent<SettingsMenuUIController.Props>
{
    public const int FEEDBACK_CHARACTER_LIMIT = 1500, FEEDBACK_CHARACTER_MIN = 20;

    /// <summary>Left free around the menu.</summary>
    public const float Margin = 20;

    /// <summary>From where the menu slides in, in canvas units; and how long that takes.</summary>
    const float Away = 1000, SlideSeconds = 0.3f;

    public required SceneObject SettingsMenuCanvas { get; init; }
    public required UiRect MenuParent_UiRect { get; init; }
    public required RoundedImage Menu_CornerModifier { get; init; }
    public required RoundedImage TitleBar_CornerModifier { get; init; }
    public required FadeGroup HeaderBackground { get; init; }
    public required ScrollView Scroll { get; init; }

    /// <summary>Where the menu doesn't fill the window, it is as high as its rows as long as there is room for them.</summary>
    public required FitToContent Fitting { get; init; }
    public required VerticalLayout ContentLayout { get; init; }
    public required LayoutElement SheetWidth { get; init; }
    public required UiRect TitleRow { get; init; }
    public required SceneObject FirstColumn { get; init; }
    public required SceneObject SecondColumn { get; init; }

    /// <summary>What stands in the second column, or in a small window below the first.</summary>
    public required IReadOnlyList<SceneObject> SecondSections { get; init; }
    public required Button ViewTutorial_Button { get; init; }

    public required SettingsRadioButtonGroup PlayerModelSelector { get; init; }
    public required SettingsRadioButtonGroup ControlTypeSelector { get; init; }
    public required SceneObject PlayerFaceMaskSettings { get; init; }

    /// <summary>What a headset makes pointless.</summary>
    public required IReadOnlyList<SceneObject> nonVRSettings { get; init; }
    public required TeamLookSettings TeamLooks { get; init; }
    public required FeedbackForm Feedback { get; init; }

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public SettingsState Settings;
        public SettingsMenuUIState SettingsUIState;
        public TeamConfigurationState TeamConfigState;
        public CameraState CameraState;
    }

    bool activeTransition;

    protected override void DidAwake()
    {
        setScreenForMobile();
        SettingsMenuCanvas.SetActive(false);
        ViewTutorial_Button.Clicked.AddLasting(() =>
        {
            Dispatch(ACTIONS.TUTORIAL_SETTINGS_RESET);
            Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, "");
            Dispatch(ACTIONS.SETTINGS_MENU_CLOSE_MENU);
        });
        PlayerFaceMaskSettings.SetActive(Configurator.Sport == SPORTS.BASKETBALL);
        Scroll.Scrolled.Add(handleHeaderBackground);
        SettingsMenuCanvas.Get<Modal>()?.Cancelled.Add(() => Dispatch(ACTIONS.SETTINGS_MENU_CLOSE_MENU));
    }

    protected override IReadOnlyList<Element> Render()
    {
        bool entering = IsOpen(props);
        if (entering != SettingsMenuCanvas.IsActive && !activeTransition) runTransition(entering);
        else if (entering != IsOpen(oldProps)) World.Routines.Start(this, waitForTransition(entering));
        if (!entering) return NoChildren;

        foreach (SceneObject part in nonVRSettings) part.SetActive(!VRManager.UsingVR());
        Feedback.Show(props.SettingsUIState.FeedbackModalVisibility.IsVisible());
        if (SettingsMenuCanvas.IsActiveSelf) moveSettingsToValues();
        return [screenResizingElement()];
    }

    static bool IsOpen(Props props) => props.ActiveModeState.ActiveMode == ACTIVE_MODES.SETTINGS_MENU_ACTIVE;

    IEnumerator<Wait> waitForTransition(bool entering)
    {
        while (activeTransition) yield return Wait.Frame;
        // The mode may have gone back and forth meanwhile.
        if (entering != SettingsMenuCanvas.IsActive) runTransition(entering);
    }

    void runTransition(bool entering)
    {
        activeTransition = true;
        new TransitionDriver(this, Away, 0, SlideSeconds, reverse: !entering, TimingCurves.EaseOut)
        {
            OnUpdate = y => MenuParent_UiRect.AnchoredPosition = MenuParent_UiRect.AnchoredPosition with { Y = y },
            OnStateChange = state =>
            {
                SettingsMenuCanvas.SetActive(state != TransitionState.Off);
                moveSettingsToValues();
                if (state == TransitionState.WillTurnOn) Scroll.Offset = default;
                if (state is TransitionState.On or TransitionState.Off) activeTransition = false;
                handleHeaderBackground();
            },
        }.Run();
    }

    /// <summary>Shows the state on every control; none of them tells anybody.</summary>
    void moveSettingsToValues()
    {
        PlayerModelSelector.UpdateButtonsWithoutInvoke(props.Settings.GetSetting<int>(SETTINGS.RADIO_PLAYER_MODELS));
        ControlTypeSelector.UpdateButtonsWithoutInvoke(props.Settings.GetSetting<int>(SETTINGS.RADIO_INPUT_CONTROLS));
        foreach (UISettingsToggleHandler toggle in SettingsMenuCanvas.GetAllBelow<UISettingsToggleHandler>())
            toggle.ManuallySetValue(props.Settings.GetSetting<bool>(toggle.Setting));
        foreach (UISettingsSliderHandler slider in SettingsMenuCanvas.GetAllBelow<UISettingsSliderHandler>())
            slider.ManuallySetValue(props.Settings.GetSetting<int>(slider.Setting));
        TeamLooks.Show(props.TeamConfigState);
    }

    void handleHeaderBackground() => HeaderBackground.Opacity = HeaderFade.OpacityOver(Scroll.Content!, Scroll.Position.Y);

    Element screenResizingElement() => UIAutoResizeComponent.Element
        .MainCamera(props.CameraState.MainCamera)
        .AspectRatioTests([new(ratio => ratio <= 1.5f, setScreenForStandard), new(ratio => ratio > 1.5f, setScreenForMobile)])
        .ForceUpdateTest(() => false);

    void setScreenForStandard() => Lay(SettingsMenuUIState.ParentUIRectSize_forStandardScreens, UIAutoResizeComponent.MenuCornerRadius, 940, 80);
    void setScreenForMobile() => Lay(SettingsMenuUIState.ParentUIRectSize_forMobileScreens, 0, 1160, 96);

    void Lay(UIRectResizeData size, float radius, float width, float headerHeight)
    {
        float room = SettingsMenuCanvas.Get<Canvas>()!.Size.X - 2 * Margin;
        bool isSmall = room > 0 && room < width;
        if (isSmall) (size, radius, width) = (SettingsMenuUIState.ParentUIRectSize_forMobileScreens, 0, room);
        foreach (SceneObject section in SecondSections) section.SetParent(isSmall ? FirstColumn : SecondColumn, keepWorld: false);
        SecondColumn.SetActive(!isSmall);
        SettingsMenuCanvas.Find("FullScreenHint")!.SetActive(!isSmall && !VRManager.UsingVR());

        Fitting.IsEnabled = radius > 0;
        float slid = MenuParent_UiRect.AnchoredPosition.Y;
        size.SetParametersOnAssociatedTransform(MenuParent_UiRect);
        // The window may change its shape while the menu is on its way.
        if (activeTransition) MenuParent_UiRect.AnchoredPosition = MenuParent_UiRect.AnchoredPosition with { Y = slid };
        (Menu_CornerModifier.Corners, Menu_CornerModifier.Shadow) = (radius, radius > 0 ? Theme.High : default);
        TitleBar_CornerModifier.Corners = new Corners(radius, radius, 0, 0);
        SheetWidth.PreferredWidth = TitleRow.Width = width;
        TitleRow.Parent!.Height = headerHeight;
        ContentLayout.Padding = new Padding(0, headerHeight, 0, radius);
    }
}
