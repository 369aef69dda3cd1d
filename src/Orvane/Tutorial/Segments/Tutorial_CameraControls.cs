/*
 * Defines the tutorial on moving and looking around: when it may start, when it must stop, and its
 * eight steps. Render hands ShouldStart, ShouldStop and steps as delegates to a TutorialComponent,
 * which calls them in its own renders and does the dispatching. Most steps end when an expected
 * input action turns up in TutorialState.LastActions, which the reducer clears at each new step.
 * Wording and highlights depend on the controls in use.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Orvane.TutorialStep;

namespace Orvane;

/// <summary>Moving and looking around, for who has just come to the field.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class Tutorial_CameraControls : OrvaneComponent<Tutorial_CameraControls.Props>
{
    public const string CameraControls_Tutorial_intro = "Want a quick overview of how to navigate our app?";
    public const string CameraControls_Tutorial_leftControls = "Use the left controls for movement.";
    public const string CameraControls_Tutorial_rightControls = "Look around with the right controls.";
    public const string CameraControls_Tutorial_elevation = "Use the slider to move up and down.";
    public const string CameraControls_Tutorial_fingerPan = "You can also swipe to move around.";
    public const string CameraControls_Tutorial_multiTouch = "You can also swipe with two fingers to look around.";

    // For who has keys and a mouse, the same steps.
    public const string ElevationByKeys = "Use R and F to move up and down.";
    /// <summary>
    /// A property and not a constant, because the word for the court is looked up in the current
    /// terminology at each use.
    /// </summary>
    public static string PanByMouse => $"You can also drag the {Terminology.Current.court} with the mouse.";
    public const string LookByMouse = "Drag with the right mouse button to look around.";

    public const string CameraControls_Tutorial_settings = "You can modify the sensitivity of these controls in the settings menu.";
    public const string CameraControls_Tutorial_playbook = "Now choose a play by opening your playbook!";

    static readonly UIRectResizeData Middle = At((0.5f, 0.5f), (-170, -39.25f), (170, 39.25f), (0.5f, 0.5f));

    public struct Props
    {
        public ActivePlayState ActivePlay;
        public ActiveModeState ActiveMode;
        public TutorialState TutorialState;
        public PlayDrawerUIState PlayToolsState;
        public CameraState CameraState;
        public ConfigState Config;
        public VRState VrState;
        public SettingsState Settings;
    }

    protected override IReadOnlyList<Element> Render() =>
    [
        TutorialComponent.Element.Key(nameof(Tutorials.SEGMENT.CAMERA_CONTROLS)).ThisTutorialSegment(Tutorials.SEGMENT.CAMERA_CONTROLS)
            .TutorialShouldTrigger(ShouldStart).TutorialShouldEarlyExit(ShouldStop).Steps(steps),
    ];

    /// <summary>
    /// This waits for a field without an active play. The demo play is the exception:
    /// OpenedByItself lets the tutorial start although that play is active.
    /// </summary>
    bool ShouldStart() => !props.VrState.UsingVR && props.ActiveMode.ActiveMode == ACTIVE_MODES.PLAY_MODE
        && (!props.ActivePlay.IsPlayActive() || OpenedByItself);

    /// <summary>Who starts the program without a sign-in has not chosen the play that lies on the field.</summary>
    bool OpenedByItself => World.Get<StartOptions>().OpensDemoPlay && props.ActivePlay.ActivePlay?.Id == props.Config.TutorialPlayId;

    /// <summary>
    /// One of these is enough to end the tutorial early. If the last step is running and its own
    /// condition is met by then, TutorialComponent counts the tutorial as completed instead.
    /// </summary>
    bool ShouldStop() => props.ActiveMode.ActiveMode != ACTIVE_MODES.PLAY_MODE || props.ActiveMode.PlayMode != PLAY_MODE_VIEWS.NONE
        || props.PlayToolsState.PlayDrawerActive || props.ActivePlay.ShowQuestions || props.CameraState.CameraView != CAMERA_VIEWS.FREE;

    /// <summary>
    /// Built anew whenever TutorialComponent asks while this tutorial is active, so texts and
    /// highlights follow the settings. ActiveTutorialStepIndex points into this array, so the
    /// number and order of the steps must not change with the state. The settings step has a
    /// condition that is never true and is not skippable; its invisible full-screen button carries
    /// TUTORIAL_ADVANCE instead.
    /// </summary>
    Element[] steps() =>
    [
        Request(nameof(CameraControls_Tutorial_intro), CameraControls_Tutorial_intro,
            At((0.5f, 0.5f), (-210, -83.85f), (210, 83.85f), (0.5f, 0.5f))),
        Do(nameof(CameraControls_Tutorial_leftControls), CameraControls_Tutorial_leftControls,
            At((0, 0.5f), (275, -200), (560, -121.5f), (0, 0)),
            () => Did(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE), Filled(() => StickOrKey("LeftJoystick", "WASDKeys", "W"))),
        Do(nameof(CameraControls_Tutorial_rightControls), CameraControls_Tutorial_rightControls,
            At((1, 0.5f), (-540, -200), (-275, -121.5f), (1, 0)),
            () => Did(ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE), Filled(() => StickOrKey("RightJoystick", "ArrowKeys", "^"))),
        Do(nameof(CameraControls_Tutorial_elevation), FieldControls.AreKeys(props.Settings) ? ElevationByKeys : CameraControls_Tutorial_elevation,
            At((1, 0.5f), (-420, 0), (-190, 78.5f), (1, 0.5f)),
            () => Did(ACTIONS.INPUT_SLIDER_MOVE), Filled(() => StickOrKey("TouchSlider", "RFKeys", "R"))),
        Do(nameof(CameraControls_Tutorial_fingerPan), HasMouse ? PanByMouse : CameraControls_Tutorial_fingerPan, Middle,
            () => Did(ACTIONS.INPUT_FINGER_PAN)),
        Do(nameof(CameraControls_Tutorial_multiTouch), HasMouse ? LookByMouse : CameraControls_Tutorial_multiTouch, Middle,
            () => Did(ACTIONS.INPUT_FINGER_ROTATE) || Did(ACTIONS.INPUT_TWO_FINGER_PAN)),
        Do(nameof(CameraControls_Tutorial_settings), CameraControls_Tutorial_settings + "\n\nPress anywhere to continue.",
            At((0.5f, 0.5f), (-170, -83.085f), (170, 83.085f), (0.5f, 0.5f)), () => false,
            ButtonFullscreenInvisibleComponent.Element.Key("Anywhere").Parent(TutorialManager.ParentCanvas).Action(ACTIONS.TUTORIAL_ADVANCE),
            Outlined(() => Find.ImageWithName("SettingsButton"))).Skippable(false),
        Do(nameof(CameraControls_Tutorial_playbook), CameraControls_Tutorial_playbook,
            At((0, 1), (20, -190), (290, -111.5f), (0, 1)),
            () => Did(ACTIONS.TOP_MENU_OPEN_PLAY_MENU), Outlined(() => Find.ImageWithName("SelectPlaybookButton"))),
    ];

    /// <summary>It lies beside the keys, also while a game controller is in use and the screen shows sticks.</summary>
    bool HasMouse => props.Settings.InputControls == CONTROL_TYPES.KEYS;

    /// <summary>
    /// Looks back only to the start of the current step: moving the left stick during the opening
    /// question does not complete the step for the left controls.
    /// </summary>
    bool Did(ACTIONS action) => props.TutorialState.LastActions.Contains(action);

    /// <summary>The control on the screen, or where keys are shown instead, the first of them.</summary>
    static Image? StickOrKey(string control, string keys, string key)
    {
        // A control on the screen gives its JoystickBackground image, or its own image if it has
        // no such part. Without the control, the arguments "LeftJoystick", "WASDKeys", "W" lead to
        // "KeyOutline (W)" under WASDKeys. The result is null when no image is found.
        if (Find.SceneObjectWithName(control) is { } shown) return shown.FindDescendantFuzzy("JoystickBackground")?.Get<Image>() ?? shown.Get<Image>();
        return Find.SceneObjectWithName(keys)?.FindDescendantFuzzy($"KeyOutline ({key})")?.GetBelow<Image>();
    }

    protected override void Unmount() => Remove();
}
