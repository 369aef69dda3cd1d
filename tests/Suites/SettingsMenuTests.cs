/*
 * Changes controls in the settings menu and reads the result back from the settings state.
 * BeforeEachTest opens the demo, leaves the playbook for play mode and opens the menu, so
 * scenarios can click at once. Choose handles groups of radio buttons, AssertCamera compares the
 * inversion and the six speeds together, and verifyYAxisInversion leaves the menu to try the
 * setting on the camera.
 */
using Engine;
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>Every group of controls in the settings menu. Each scenario begins in it.</summary>
public sealed class SettingsMenuTests : BaseTestSuite
{
    /// <summary>
    /// The order is relied upon: three joystick speeds, then three touch speeds, both as move,
    /// rotation, zoom. ChangeCameraSettings works out the group and the slider from the index, and
    /// AssertCamera compares by position.
    /// </summary>
    static readonly SETTINGS[] speeds =
    [
        SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE, SETTINGS.CAMERA_JOYSTICK_SPEED_ROTATION, SETTINGS.CAMERA_JOYSTICK_SPEED_ZOOM,
        SETTINGS.CAMERA_TOUCH_SPEED_MOVE, SETTINGS.CAMERA_TOUCH_SPEED_ROTATION, SETTINGS.CAMERA_TOUCH_SPEED_ZOOM,
    ];

    protected override void BeforeEachTest()
    {
        base.BeforeEachTest();
        OpenDemo();
        // Both waits keep the presses apart: ExitButton must meet the playbook, and SettingsButton
        // must meet play mode.
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE);
        Press("ExitButton");
        Wait.Until(() => appState.ActiveModeState.ActiveMode == ACTIVE_MODES.PLAY_MODE);
        Press("SettingsButton");
    }

    [Scenario]
    public void ChangePlayerModels() =>
        Choose("PlayerModelButtons", SETTINGS.RADIO_PLAYER_MODELS, ("Women", (int)MODEL_TYPE.WOMEN), ("Mixed", (int)MODEL_TYPE.MIXED), ("Men", (int)MODEL_TYPE.MEN));

    [Scenario]
    public void ChangeInputControls() =>
        Choose("ControlTypeButtons", SETTINGS.RADIO_INPUT_CONTROLS, ("Joysticks", (int)CONTROL_TYPES.JOYSTICKS), ("Keys", (int)CONTROL_TYPES.KEYS), ("Default", (int)CONTROL_TYPES.DEFAULT));

    [Scenario]
    public void ChangeFaceMasks()
    {
        Toggle masks = ToggleIn("FaceMasks");
        Click(masks);
        Assert.True(Setting<bool>(SETTINGS.TOGGLE_FACE_MASKS));
        Click(masks);
        Assert.False(Setting<bool>(SETTINGS.TOGGLE_FACE_MASKS));
    }

    [Scenario]
    public void ChangeCameraSettings()
    {
        AssertCamera(isInverted: false, 5, 5, 5, 5, 5, 5);
        Toggle inversion = ToggleIn("InvertYAxis");
        foreach (bool isInverted in (bool[])[true, false])
        {
            Click(inversion);
            Assert.Equal(isInverted, Setting<bool>(SETTINGS.CAMERA_INVERT_Y_AXIS));
            verifyYAxisInversion(isInverted);
        }

        // The loop ended with the inversion off. It is turned on again so that Reset has something
        // to undo.
        Click(inversion);
        // The values all differ and none is the default 5, so a slider that sets the wrong speed,
        // or none, is noticed.
        int[] wanted = [2, 3, 4, 6, 7, 8];
        for (int i = 0; i < speeds.Length; i++)
        {
            // For i = 4 this is TouchCamera, 4 % 3 = 1 gives RotationSlider, and the value 7 must
            // arrive in CAMERA_TOUCH_SPEED_ROTATION.
            SceneObject group = Wait.ForObject(() => Find.SceneObjectWithName(i < 3 ? "JoystickCamera" : "TouchCamera"));
            SetSlider(group.Find(((string[])["MoveSlider", "RotationSlider", "ZoomSlider"])[i % 3])!.GetBelow<Slider>()!, wanted[i]);
            Assert.Equal(wanted[i], Setting<int>(speeds[i]));
        }

        AssertCamera(isInverted: true, wanted);
        PressText("Reset");
        AssertCamera(isInverted: false, 5, 5, 5, 5, 5, 5);
    }

    [Scenario]
    public void ResetTutorial()
    {
        Press("ViewTutorialButton");
        // False is also the fallback, so a segment with no stored value counts as reset too.
        Assert.All(Enum.GetValues<Tutorials.SEGMENT>(), segment => Assert.False(StorageManager.GetValue(segment.ToStorageString(), false)));
    }

    [Scenario]
    public void SubmitFeedback()
    {
        Press("WriteFeedbackButton");
        Assert.Equal((ACTIVE_MODES.SETTINGS_MENU_ACTIVE, VISIBILITY.VISIBLE), (appState.ActiveModeState.ActiveMode, appState.UIState.SettingsUIState.FeedbackModalVisibility));
    }

    /// <summary>Looks up on the field, with whatever controls are there, and comes back.</summary>
    void verifyYAxisInversion(bool isInverted)
    {
        Press("ExitButton");
        // Inactive objects are included because the control type decides which of the two is
        // shown; the one that is active gets the input.
        SceneObject keys = Wait.ForObject(() => Find.SceneObjectWithName("ArrowKeys", includeInactives: true));
        SceneObject stick = Wait.ForObject(() => Find.SceneObjectWithName("RightJoystick", includeInactives: true));
        float before = Pitch();
        if (stick.IsActive) MoveAndHold(stick, 0.5f, new(0, 0.35f));
        if (keys.IsActive) PointerDownAndUp(keys.Find("KeyOutline (^)")!, 0.15f);
        // The same push must raise the pitch when inverted and lower it otherwise. Pitch is read
        // afresh on each try, while before keeps the value from ahead of the input.
        Wait.Until(() => isInverted ? Pitch() > before : Pitch() < before);
        // Back into the menu, where the caller goes on clicking the toggle.
        Press("SettingsButton");

        float Pitch() => appState.CameraState.UserInputRotationOffset.X;
    }

    void Choose(string group, SETTINGS setting, params (string Button, int Value)[] choices)
    {
        SceneObject buttons = Wait.ForObject(() => Find.SceneObjectWithName(group));
        // The setting has to start at 0, so values left over from elsewhere can't pass for the
        // result of a click.
        Wait.Until(() => Setting<int>(setting) == 0);
        foreach ((string button, int value) in choices)
        {
            FindAndClick(() => buttons.Find(button)?.Get<Button>());
            Assert.Equal(value, Setting<int>(setting));
        }
    }

    void AssertCamera(bool isInverted, params int[] expected)
    {
        Assert.Equal(isInverted, Setting<bool>(SETTINGS.CAMERA_INVERT_Y_AXIS));
        Assert.Equal(expected, speeds.Select(Setting<int>));
    }

    T Setting<T>(SETTINGS setting) where T : notnull => appState.SettingsState.GetSetting<T>(setting);

    static Toggle ToggleIn(string name) => Wait.ForObject(() => Find.SceneObjectWithName(name)?.GetBelow<Toggle>());
}
