using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Shows the sticks, keys and buttons over the field that are of use now.</summary>
[AutoGenerateComponentMethods]
public sealed partial class InputMenuUIController : OrvaneComponent<InputMenuUIController.Props>
{
    public struct Props
    {
        public ARState ARState;
        public PlayerInputState PlayerInputs;
        public ActiveModeState ActiveModeState;
        public PracticeModeState PracticeModeState;
        public PlayModeStateContainer PlayModeState;
        public SettingsState SettingsState;
        public PlayDrawerUIState PlayDrawerState;
        public CameraState CameraState;
        public ControlledPlayersState ControlledPlayersState;
        public ControlledInstantsState ControlledInstants;
        public VRState VRState;
    }

    public required SceneObject LeftJoystick { get; init; }
    public required SceneObject RightJoystick { get; init; }
    public required SceneObject TouchSlider { get; init; }
    public required SceneObject WASDKeys { get; init; }
    public required SceneObject ArrowKeys { get; init; }
    public required SceneObject RFKeys { get; init; }

    public required SceneObject ActionButtonsContainer { get; init; }
    public required SceneObject SprintButtonContainer { get; init; }
    public required SceneObject PassAndFaceButtonContainer { get; init; }
    public required SceneObject ShootAndScreenButtonContainer { get; init; }
    public required SceneObject FacingJoystickContainer { get; init; }
    public required SceneObject PassButton { get; init; }
    public required SceneObject FaceButton { get; init; }
    public required SceneObject ShootButton { get; init; }
    public required SceneObject ScreenButton { get; init; }

    protected override IReadOnlyList<Element> Render()
    {
        CONTROLS groups = props.VRState.UsingVR ? CONTROLS.NONE : ControlsByMode.Groups(props);
        bool hasKeys = ControlType == CONTROL_TYPES.KEYS;
        Show(LeftJoystick, WASDKeys, CONTROLS.LEFT_JOYSTICK);
        Show(RightJoystick, ArrowKeys, CONTROLS.RIGHT_JOYSTICK);
        Show(TouchSlider, RFKeys, CONTROLS.ELEVATOR);

        ActionButtonsContainer.SetActive(groups.HasControls(CONTROLS.ACTION_BUTTONS));
        if (ActionButtonsContainer.IsActiveSelf) ShowActions(ControlsByMode.Actions(props), groups.HasControls(CONTROLS.RIGHT_JOYSTICK));
        return NoChildren;

        void Show(SceneObject stick, SceneObject keys, CONTROLS group)
        {
            stick.SetActive(groups.HasControls(group) && !hasKeys);
            keys.SetActive(groups.HasControls(group) && hasKeys);
        }
    }

    CONTROL_TYPES ControlType
    {
        get
        {
            var chosen = (CONTROL_TYPES)props.SettingsState.GetSetting<int>(SETTINGS.RADIO_INPUT_CONTROLS);
            return chosen == CONTROL_TYPES.DEFAULT ? SettingsState.DefaultInputControls : chosen;
        }
    }

    void ShowActions(CONTROLS actions, bool hasRightStick)
    {
        (SceneObject Slot, CONTROLS Control)[] slots =
        [
            (SprintButtonContainer, CONTROLS.SPRINT_BUTTON),
            (PassAndFaceButtonContainer, CONTROLS.PASS_FACE_BUTTON),
            (ShootAndScreenButtonContainer, CONTROLS.SHOOT_SCREEN_BUTTON),
        ];
        foreach ((SceneObject slot, CONTROLS control) in slots) slot.SetActive(actions.HasControls(control));

        bool aims = actions.HasControls(CONTROLS.FACING_JOYSTICK);
        SceneObject[] shown = [.. slots.Where(each => actions.HasControls(each.Control)).Select(each => each.Slot)];
        IReadOnlyList<UIRectResizeData> places = InputActionButtonAlignment.GetButtonAlignmentForNButtons(shown.Length, hasRightStick);
        for (int i = 0; i < shown.Length; i++)
            shown[i].Get<UiRect>()!.SetSizeData(aims && i != 1 ? InputActionButtonAlignment.Shrink(places[i]) : places[i]);

        FacingJoystickContainer.SetActive(aims);
        if (aims) FacingJoystickContainer.Get<UiRect>()!.SetSizeData(InputActionButtonAlignment.GetActionJoystickAlignmentForNButtons(shown.Length));
        ShowByPossession();
    }

    /// <summary>Who has the ball passes and shoots; the others face it, and set screens in basketball.</summary>
    void ShowByPossession()
    {
        if (props.PracticeModeState.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.PLAYING) return;
        bool isCarrier = props.ControlledInstants.PlayerInfoForId
            .GetValueOrDefault(props.ControlledPlayersState.CurrentControlledPlayerId ?? "") is { IsCarrier: true };
        PassButton.SetActive(isCarrier);
        ShootButton.SetActive(isCarrier);
        FaceButton.SetActive(!isCarrier);
        ScreenButton.SetActive(!isCarrier && Configurator.Sport == SPORTS.BASKETBALL);
    }
}
