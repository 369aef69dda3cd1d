/*
 * Switches scene objects that were built elsewhere on and off, and creates no children. Render
 * takes the groups from ControlsByMode, chooses sticks or keys for each, then has ActionButtons
 * lay out, name and tint its buttons. Whether a controller is in use is not part of the props, so
 * OnFrame watches for that and renders again.
 */
using Engine;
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
        public ActivePlayState ActivePlayState;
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

    public required ActionButtons ActionButtonsContainer { get; init; }

    /// <summary>
    /// The names used by the last Render, kept for OnFrame to compare with the current ones.
    /// </summary>
    ButtonNames? controller;

    /// <summary>
    /// Null stands for no controller in use, and ShowNames then falls back on the keyboard's names.
    /// </summary>
    ButtonNames? Controller => World.Input.UsesController ? World.Input.ButtonNames : null;

    protected override IReadOnlyList<Element> Render()
    {
        // In VR no group is left, so the sticks, keys, elevator and action buttons are all hidden.
        CONTROLS groups = props.VRState.UsingVR ? CONTROLS.NONE : ControlsByMode.Groups(props);
        bool hasKeys = FieldControls.AreKeys(props.SettingsState);
        // Stored on every render; otherwise OnFrame would see a difference each frame and keep
        // rendering.
        controller = Controller;
        Show(LeftJoystick, WASDKeys, CONTROLS.LEFT_JOYSTICK);
        Show(RightJoystick, ArrowKeys, CONTROLS.RIGHT_JOYSTICK);
        Show(TouchSlider, RFKeys, CONTROLS.ELEVATOR);

        ActionButtonsContainer.Object.SetActive(groups.HasControls(CONTROLS.ACTION_BUTTONS));
        // The right stick's flag is passed whether it appears as a stick or as arrow keys, so the
        // buttons make room for either.
        ActionButtonsContainer.Show(ControlsByMode.Actions(props), groups.HasControls(CONTROLS.RIGHT_JOYSTICK));
        ActionButtonsContainer.ShowNames(hasKeys, controller);
        ActionButtonsContainer.ShowHeld(props.PlayerInputs);
        // Before a run they are shown as to somebody who has the ball.
        bool hasBall = props.PracticeModeState.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.PLAYING || IsCarrier;
        ActionButtonsContainer.ShowByPossession(hasBall, props.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST, Screens);
        return NoChildren;

        void Show(SceneObject stick, SceneObject keys, CONTROLS group)
        {
            // At most one of the pair is active. While waiting to move with keys chosen, WASDKeys
            // is on, LeftJoystick is off and the other two pairs are hidden.
            stick.SetActive(groups.HasControls(group) && !hasKeys);
            keys.SetActive(groups.HasControls(group) && hasKeys);
        }
    }

    protected override void OnFrame()
    {
        // Picking up or putting down a controller also changes AreKeys, so this render can swap
        // keys for sticks as well as rename buttons.
        if (controller != Controller) RunRender();
    }

    /// <summary>A defender has nobody to screen for, unless the play says so.</summary>
    bool Screens => props.ActivePlayState is { ActivePlay: { } play, ActivePlayerId: var id }
        && (play.Players.GetPlayerWithId(id) is { TeamIsOffense: true } || play.PlayTiming.PlayerTimings.GetActionsForPlayer(id).Exists(each => each is PlayerScreenTimingData));

    /// <summary>
    /// False too when no controlled user is found.
    /// </summary>
    bool IsCarrier => props.ControlledInstants.UserOf(props.ControlledPlayersState) is { IsCarrier: true };
}
