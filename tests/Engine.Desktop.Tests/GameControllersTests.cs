/*
 * Drives GameControllers with virtual SDL joysticks and compares what arrives in the world's
 * input. PlugIn and PullOut change the devices and pass the news on directly, the tests set
 * buttons and axes, and Read carries the state over. Nothing reaches the world's input before Read
 * is called. The list of plugged devices lets Dispose detach those that a test left behind.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop.Tests;

/// <summary>A controller that SDL pretends, plugged in, used and pulled out again. While another test had a window, SDL would keep its buttons from this one.</summary>
[Collection("windows")]
public sealed unsafe class GameControllersTests : IDisposable
{
    readonly World world = new();
    readonly GameControllers controllers;
    readonly List<SDL_JoystickID> plugged = [];

    public GameControllersTests()
    {
        controllers = new GameControllers(world);
        // Other tests have windows without the focus, and SDL would take them for a program in the background.
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8);
        // SDL counts these calls, and the Quit in Dispose is the counterpart of this one.
        Assert.True(SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD), SDL_GetError());
    }

    public void Dispose()
    {
        // The devices belong to the subsystem, so they are detached before it is left.
        foreach (SDL_JoystickID id in plugged) SDL_DetachVirtualJoystick(id);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
        world.Dispose();
    }

    [Fact]
    public void What_a_hand_does_on_a_controller_is_what_the_program_sees()
    {
        Read();
        Assert.False(world.Input.Controller.IsPresent);
        SDL_Joystick* pad = PlugIn(SDL_GamepadType.SDL_GAMEPAD_TYPE_XBOXONE);
        Read();
        // The whole state is compared, so a button or stick that reports something unasked fails
        // the test too.
        Assert.Equal(new ControllerState { IsPresent = true }, world.Input.Controller);

        // Each button is pressed alone and must change just its own part of the state. Bumpers are
        // numbers and give 1, and up on the pad is positive y.
        Dictionary<SDL_GamepadButton, ControllerState> meanings = new()
        {
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH] = new() { South = true },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST] = new() { East = true },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST] = new() { West = true },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH] = new() { North = true },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START] = new() { Start = true },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK] = new() { Back = true },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER] = new() { LeftBumper = 1 },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER] = new() { RightBumper = 1 },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_STICK] = new() { LeftStickButton = true },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_STICK] = new() { RightStickButton = true },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP] = new() { Pad = Vector2.UnitY },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN] = new() { Pad = -Vector2.UnitY },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT] = new() { Pad = -Vector2.UnitX },
            [SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT] = new() { Pad = Vector2.UnitX },
        };
        foreach ((SDL_GamepadButton button, ControllerState meaning) in meanings)
        {
            SDL_SetJoystickVirtualButton(pad, (int)button, true);
            Read();
            Assert.Equal(meaning with { IsPresent = true }, world.Input.Controller);
            // Released before the next is pressed, and the next Read sees both changes at once.
            SDL_SetJoystickVirtualButton(pad, (int)button, false);
        }

        // A little beside the middle is at rest, and half way is half.
        Push(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, 0.05f);
        // SDL counts y downwards, so -1 is a stick pushed up and must arrive as positive y.
        Push(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY, -1);
        Push(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER, -1);
        // A trigger's axis runs from -1 at rest to 1 when fully pulled, so 0 is half way and gives
        // 0.5.
        Push(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, 0);
        Read();
        Assert.Equal((Vector2.Zero, Vector2.UnitY, 0), (world.Input.Controller.LeftStick, world.Input.Controller.RightStick, world.Input.Controller.LeftTrigger));
        Assert.Equal(0.5f, world.Input.Controller.RightTrigger, 0.02f);
    }

    [Fact]
    public void The_controller_that_came_last_speaks_and_its_buttons_go_by_their_own_names()
    {
        SDL_Joystick* first = PlugIn(SDL_GamepadType.SDL_GAMEPAD_TYPE_XBOXONE);
        Read();
        Assert.Equal(("A", "LT"), (world.Input.ButtonNames.South, world.Input.ButtonNames.LeftTrigger));
        PlugIn(SDL_GamepadType.SDL_GAMEPAD_TYPE_PS4);
        // The first controller's button stays down until the end. It must not show while the
        // second speaks, and must show as soon as the second is gone.
        SDL_SetJoystickVirtualButton(first, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, true);
        Read();
        Assert.False(world.Input.Controller.South);
        Assert.Equal(("Cross", "L2"), (world.Input.ButtonNames.South, world.Input.ButtonNames.LeftTrigger));

        PullOut(1);
        Read();
        Assert.True(world.Input.Controller.South);
        Assert.Equal("A", world.Input.ButtonNames.South);
    }

    /// <summary>The next one lies where the last one was in memory.</summary>
    [Fact]
    public void The_buttons_of_a_controller_that_takes_another_one_s_place_go_by_their_own_names()
    {
        // Whether a new controller gets the memory of the old one is up to the allocator, so the
        // exchange is repeated, each time with the other kind. Names kept by address would then be
        // the wrong ones.
        for (int i = 0; i < 50; i++)
        {
            Swap(SDL_GamepadType.SDL_GAMEPAD_TYPE_PS4, "Cross");
            Swap(SDL_GamepadType.SDL_GAMEPAD_TYPE_XBOXONE, "A");
        }

        void Swap(SDL_GamepadType kind, string name)
        {
            // A joystick opened here as well would stay in use after the controllers let go of it,
            // and its memory would not be free for the next.
            PlugIn(kind, isOpened: false);
            Read();
            Assert.Equal(name, world.Input.ButtonNames.South);
            PullOut(0);
        }
    }

    void PullOut(int place)
    {
        // The controllers hear of the removal while the device still exists, then it is detached.
        // Taking it off the list keeps Dispose from detaching it again, and moves later devices
        // down one place.
        Tell(SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED, plugged[place]);
        SDL_DetachVirtualJoystick(plugged[place]);
        plugged.RemoveAt(place);
    }

    /// <summary>
    /// A way from -1 to 1 becomes -32767 to 32767; 0.05 gives 1638.
    /// </summary>
    static void Push(SDL_Joystick* pad, SDL_GamepadAxis axis, float way) => SDL_SetJoystickVirtualAxis(pad, (int)axis, (short)(way * 32767));

    SDL_Joystick* PlugIn(SDL_GamepadType kind, bool isOpened = true)
    {
        // SDL numbers its buttons from 0, and the last one used here, right on the pad, is 14, so
        // there must be 15. The six axes are two for each stick and one for each trigger.
        const int Axes = 6, Buttons = 15;
        var about = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            naxes = Axes,
            nbuttons = Buttons,
            vendor_id = kind == SDL_GamepadType.SDL_GAMEPAD_TYPE_PS4 ? (ushort)0x054c : (ushort)0x045e,
            product_id = kind == SDL_GamepadType.SDL_GAMEPAD_TYPE_PS4 ? (ushort)0x09cc : (ushort)0x02ea,
        };
        plugged.Add(SDL_AttachVirtualJoystick(&about));
        // SDL answers with 0 if it could not attach the device.
        Assert.NotEqual(default, plugged[^1]);
        Tell(SDL_EventType.SDL_EVENT_GAMEPAD_ADDED, plugged[^1]);
        return isOpened ? SDL_OpenJoystick(plugged[^1]) : null;
    }

    /// <summary>As SDL does, whose own news the window of another test may take.</summary>
    void Tell(SDL_EventType what, SDL_JoystickID whom) => controllers.Handle(new SDL_GamepadDeviceEvent { type = what, which = whom });

    void Read()
    {
        // SDL first takes over the values set on the virtual joysticks; without this, the
        // controllers would read old ones.
        SDL_UpdateGamepads();
        controllers.Read();
    }
}
