/*
 * Keeps the practice setup panel in step with the state. Render switches the canvas on or off and
 * goes no further while the panel is hidden or no play is active. When the panel opens,
 * ShowChoices loads the dropdowns and toggles; while it is shown, renders refresh the tier
 * displays and the helper text and return the element that fits the panel to the window's shape.
 * DidAwake fills the camera dropdown beforehand, since ShowChoices selects in it by index.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Shows in the practice setup panel what the state says. What the user changes there, the controls send themselves.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PracticeModeSetupUIController : OrvaneComponent<PracticeModeSetupUIController.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public PracticeModeState PracticeModeState;
        public PracticeModeSetupUIState PracticeSetupUIState;
        public CurrentSpeedState SpeedState;
        public PlayerInputState PlayerInputs;
        public CameraState CameraState;
        public VRState VRState;
    }

    /// <summary>From this shape of the window on the panel takes its whole height.</summary>
    const float WideScreen = 1.5f;

    public required SceneObject PracticeModeSetupCanvas { get; init; }
    public required UiRect MenuParent { get; init; }
    public required RoundedImage MenuBody { get; init; }
    public required UISliderHandler TierSlider { get; init; }
    public required Label[] TierNumbers { get; init; }
    public required Label TierTitle { get; init; }

    /// <summary>Speed, pass assist, ghost, routes, buttons.</summary>
    public required Label[] TierStatusTexts { get; init; }
    public required Dropdown CameraViewDropdown { get; init; }
    public required Dropdown OptionsDropdown { get; init; }
    public required UIToggleHandler ShowDefenseToggle { get; init; }
    public required UIToggleHandler MirrorPlayToggle { get; init; }
    public required SceneObject ActionButtonHelperTextContainer { get; init; }
    public required Label ActionButtonTitleText { get; init; }
    public required Label ActionButtonDescriptionText { get; init; }

    /// <summary>
    /// Takes the props as a parameter so that Render can ask the same of the old ones and so notice
    /// the panel opening or giving way to the run.
    /// </summary>
    static bool IsShown(in Props props) =>
        props.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE_SETUP && props.PracticeSetupUIState.PracticeModeSetupMenuVisibile;

    protected override void DidAwake()
    {
        CameraViewDropdown.SetOptions(CameraViewExtensions.PracticeViews.Select(view => view.ViewToString()));
        // The index counts within PracticeViews, which also filled the options, so both uses need
        // the same list in the same order.
        CameraViewDropdown.Changed.AddLasting(index => Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CameraViewExtensions.PracticeViews[index]));
    }

    protected override IReadOnlyList<Element> Render()
    {
        bool isShown = IsShown(props);
        PracticeModeSetupCanvas.SetActive(isShown);
        // In the run, keys and controller are the player's, wherever the focus was before.
        if (IsShown(oldProps) && props.ActiveModeState.ActiveMode == ACTIVE_MODES.PRACTICE_MODE) World.Get<Focus>().Select(null);
        if (!isShown || props.ActivePlayState.ActivePlay is not { } play) return NoChildren;

        // Afterwards these follow the user's own changes.
        if (!IsShown(oldProps)) ShowChoices(play);
        updateSettingsDisplays();
        activateHelperText();
        return [screenResizingElement()];
    }

    void ShowChoices(PlayData play)
    {
        // The distance from the first practice view serves as the index, which holds only while
        // PracticeViews runs through consecutive enum values: the third view is 2 past the first.
        CameraViewDropdown.Show(props.CameraState.LastPracticeCameraView - CameraViewExtensions.PracticeViews[0]);
        string[] options = [.. play.PlayOptions.Select(option => option.optionName)];
        // "Random" is added only where there is a choice. Two options give three entries, with
        // "Random" at index 2, the count of the real options; a single option stands alone in a
        // locked dropdown.
        OptionsDropdown.SetOptions(options.Length > 1 ? [.. options, "Random"] : options);
        OptionsDropdown.IsInteractable = options.Length > 1;
        OptionsDropdown.Show(play.PlayOption);
        ShowDefenseToggle.ManuallySetValue(props.ActivePlayState.ShowDefense);
        ShowDefenseToggle.SetInteractable(play.Players.HasOffensivePlayers());
        MirrorPlayToggle.ManuallySetValue(props.ActivePlayState.MirrorPlay);
    }

    void updateSettingsDisplays()
    {
        int tier = props.PracticeModeState.DifficultyTier;
        TierSlider.ManuallySetValue(tier);
        TierTitle.Text = $"Difficulty {tier}";
        // Tiers count from 1 and labels from 0, so tier 3 makes the label at index 2 bold.
        for (int i = 0; i < TierNumbers.Length; i++)
            (TierNumbers[i].Weight, TierNumbers[i].Color) = i == tier - 1 ? (700, Theme.Text1) : (400, Theme.Text2);

        // Follows the order of TierStatusTexts, which needs a label for each entry. The tier has
        // to be 1 to 4, because tier - 1 indexes lists of four texts and anything else throws. A
        // base speed of 0.85 reads "85%".
        string[] texts =
        [
            $"{(int)MathF.Round(props.SpeedState.BasePracticeModeSpeed * 100)}%",
            PracticeModeSetupUIState.TierPassAssistText[tier - 1],
            PracticeModeSetupUIState.TierGhostText[tier - 1],
            props.PracticeModeState.GetPathDrawingVisibility() ? "On" : "Off",
            tier == 1 ? "Off" : "On",
        ];
        for (int i = 0; i < texts.Length; i++) TierStatusTexts[i].Text = texts[i];
    }

    /// <summary>
    /// The first match wins, so pass held together with sprint shows the pass text. In VR, or with
    /// none of these pressed, the container is hidden and the labels keep their last texts unseen.
    /// </summary>
    void activateHelperText()
    {
        (string Title, string Description)? held = props.VRState.UsingVR ? null : props.PlayerInputs switch
        {
            { PassIsPressed: true } => ("Pass or Face direction", "Release to pass in the direction you're facing"),
            { ShootIsPressed: true } or { ScreenIsPressed: true } => ("Shoot or Screen", "Screen if you do not have the ball"),
            { SprintIsPressed: true } => ("Sprint", "Move at maximum speed"),
            _ => null,
        };
        ActionButtonHelperTextContainer.SetActive(held != null);
        if (held is { } texts) (ActionButtonTitleText.Text, ActionButtonDescriptionText.Text) = texts;
    }

    /// <summary>
    /// The two tests meet at WideScreen without gap or overlap: a ratio of exactly 1.5 is standard,
    /// 1.78 is mobile.
    /// </summary>
    UIAutoResizeComponentElement screenResizingElement() => UIAutoResizeComponent.Element
        .MainCamera(props.CameraState.MainCamera)
        .AspectRatioTests([new(ratio => ratio <= WideScreen, setScreenForStandard), new(ratio => ratio > WideScreen, setScreenForMobile)])
        .ForceUpdateTest(() => false);

    void setScreenForStandard() => Place(PracticeModeSetupUIState.ParentUIRectSizes_forStandardScreens, UIAutoResizeComponent.MenuCornerRadius);

    void setScreenForMobile() => Place(PracticeModeSetupUIState.ParentUIRectSizes_forMobileScreens, 0);

    void Place(UIRectResizeData size, float corners)
    {
        MenuParent.SetSizeData(size);
        MenuBody.Corners = corners;
    }
}
