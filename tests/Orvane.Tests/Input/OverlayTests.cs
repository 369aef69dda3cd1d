/*
 * Checks which touch controls show for a mode, a camera view and the chosen input setting. xUnit
 * builds the class anew for each test, so the constructor enters a fresh world, adds the input
 * screen, chooses joysticks and steps one frame. The tests then dispatch actions into the shared
 * store and read back which objects are active. Dispose leaves the world's scope again.
 */
using Engine;
using Engine.Ui;

namespace Orvane.Tests;

public sealed class OverlayTests : IDisposable
{
    readonly World world = new();
    readonly World.Scope scope;
    readonly SceneObject screen;

    public OverlayTests()
    {
        scope = world.Enter();
        screen = world.Scenes.Permanent.Add(InputControls.Screen());
        Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_INPUT_CONTROLS, (int)CONTROL_TYPES.JOYSTICKS));
        world.Frames.Step();
    }

    public void Dispose() => scope.Dispose();

    static void Dispatch(ACTIONS action, object? data = null) => OrvaneStore.Instance.Dispatch(action, data);

    /// <summary>
    /// Filters a fixed list, so the names come out in this order whatever the order in the scene,
    /// and expected strings must follow it. With no control active the result is "". A name missing
    /// from the screen throws.
    /// </summary>
    string Shown => string.Join(' ', new[] { "LeftJoystick", "RightJoystick", "TouchSlider", "WASDKeys", "SprintButton", "PassButton", "ShootButton" }
        .Where(name => screen.Find(name)!.IsActive));

    [Theory]
    [InlineData(ACTIVE_MODES.PLAY_MODE, CAMERA_VIEWS.FREE, "LeftJoystick RightJoystick TouchSlider")]
    [InlineData(ACTIVE_MODES.PLAY_MODE, CAMERA_VIEWS.TWO_D, "LeftJoystick TouchSlider")]
    [InlineData(ACTIVE_MODES.PLAY_MODE, CAMERA_VIEWS.FIRST, "RightJoystick")]
    [InlineData(ACTIVE_MODES.SETTINGS_MENU_ACTIVE, CAMERA_VIEWS.FREE, "")]
    [InlineData(ACTIVE_MODES.PRACTICE_MODE_SETUP, CAMERA_VIEWS.DRIVE, "TouchSlider SprintButton")]
    [InlineData(ACTIVE_MODES.PRACTICE_MODE_SETUP, CAMERA_VIEWS.PRACTICE_FIRST, "RightJoystick SprintButton")]
    public void EachModeHasItsControls(ACTIVE_MODES mode, CAMERA_VIEWS view, string expected)
    {
        Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, view);
        Dispatch(ACTIONS.SET_MODE, mode);
        Assert.Equal(expected, Shown);
    }

    [Fact]
    public void AChangeOfTheSettingSwapsSticksForKeysButNeverShowsHiddenOnes()
    {
        Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
        Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_INPUT_CONTROLS, (int)CONTROL_TYPES.KEYS));
        Assert.Equal("WASDKeys", Shown);

        // The whiteboard hides the controls first. Going back to joysticks then must not bring the
        // sticks out, so the result is empty.
        Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
        Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_INPUT_CONTROLS, (int)CONTROL_TYPES.JOYSTICKS));
        Assert.Equal("", Shown);
    }

    [Fact]
    public void AimingMakesTheOtherButtonsSmaller()
    {
        Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.DRIVE);
        OrvaneStore.Instance.appState.PracticeModeState.DifficultyTier = 3;
        Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PRACTICE_MODE_SETUP);
        Dispatch(ACTIONS.INPUT_ACTION_BUTTON_DOWN, ACTION_TYPES.PASS);

        UiRect sprint = screen.Find("SprintButtonContainer")!.Get<UiRect>()!, facing = screen.Find("FacingJoystickContainer")!.Get<UiRect>()!;
        Assert.True(facing.Object.IsActive);
        // The upper anchors are rounded to drop float error. The button spans 0.46 - 0.14 = 0.32
        // both ways.
        Assert.Equal((0.14f, 0.05f, 0.46f, 0.37f), (sprint.AnchorMin.X, sprint.AnchorMin.Y, MathF.Round(sprint.AnchorMax.X, 4), MathF.Round(sprint.AnchorMax.Y, 4)));
        Assert.Equal(0.3f, facing.AnchorMin.X);
    }
}
