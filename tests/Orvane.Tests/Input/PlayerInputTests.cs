/*
 * Checks how stick and button actions become the player's movement, aim and pressed state. Each
 * test enters its own world, picks a camera view, dispatches input through the shared store and
 * reads PlayerInputState back. The view has to be set before the input, because the same push
 * gives different results in different views.
 */
using System.Numerics;
using Engine;

namespace Orvane.Tests;

public sealed class PlayerInputTests : IDisposable
{
    readonly World world = new();
    readonly World.Scope scope;

    public PlayerInputTests() => scope = world.Enter();

    public void Dispose() => scope.Dispose();

    static PlayerInputState Inputs => OrvaneStore.Instance.appState.PlayerInputState;

    static void Dispatch(ACTIONS action, object? data = null) => OrvaneStore.Instance.Dispatch(action, data);

    [Theory]
    [InlineData(CAMERA_VIEWS.DRIVE, 0, 0, 0, 1)]
    [InlineData(CAMERA_VIEWS.BROADSIDE, 0, 0, 0, 1)]
    [InlineData(CAMERA_VIEWS.PRACTICE_FIRST, 0, 0, -1, 0)]
    [InlineData(CAMERA_VIEWS.PRACTICE_FIRST, 90, 0, 0, 1)]
    [InlineData(CAMERA_VIEWS.FREE, 0, 0, 0, 0)]
    public void ThePlayerWalksAsTheViewShowsIt(CAMERA_VIEWS view, float yaw, float pitch, float x, float z)
    {
        // In first person the push turns with the player: at yaw 0 it leads to (-1, 0, 0), and a
        // yaw of 90 turns that to (0, 0, 1). In FREE the stick leaves the player where he is.
        var player = new SceneObject("player", new ControllablePlayerController()) { Transform = { LocalEuler = new Vector3(pitch, yaw, 0) } };
        world.Scenes.Permanent.Add(player);
        ControlledPlayersState controlled = OrvaneStore.Instance.appState.ControlledPlayersState;
        controlled.CurrentControlledPlayerId = "me";
        controlled.ControllablePlayersById["me"] = player.Get<ControllablePlayerController>()!;

        Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, view);
        Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitY);

        Assert.True(Vector3.Distance(new Vector3(x, 0, z), Inputs.PlayerMoveBy) < 0.001f, Inputs.PlayerMoveBy.ToString());
    }

    [Fact]
    public void ThePassButtonAimsTooExceptInFirstPerson()
    {
        Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.DRIVE);
        Dispatch(ACTIONS.INPUT_ACTION_BUTTON_DOWN, ACTION_TYPES.PASS);
        Dispatch(ACTIONS.INPUT_ACTION_JOYSTICK, Vector2.UnitX);
        // Taken before the button goes up, because JUST_RELEASED can only be told from an earlier
        // and a later state together.
        PlayerInputState held = Inputs;
        Assert.True(held.PassIsPressed && held.ActionJoystickActive);
        Assert.Equal(new Vector3(-1, 0, 0), held.ActionFacing);

        Dispatch(ACTIONS.INPUT_ACTION_BUTTON_UP, ACTION_TYPES.PASS);
        var released = new PracticeModeInputs(held, Inputs);
        Assert.Equal(PracticeModeInputs.BUTTON_STATE.JUST_RELEASED, released.PassButton);
        Assert.False(released.PassIsDown || released.JoystickIsDown);

        Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.PRACTICE_FIRST);
        Dispatch(ACTIONS.INPUT_ACTION_BUTTON_DOWN, ACTION_TYPES.PASS);
        Assert.True(Inputs.PassIsPressed && !Inputs.ActionJoystickActive);

        // No button-up comes before this, so the retry itself has to clear the press.
        Dispatch(ACTIONS.PRACTICE_MODE_GRADE_RETRY);
        Assert.False(Inputs.PassIsPressed);
    }
}
