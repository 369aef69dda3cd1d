/*
 * Keeps each gamepad that SDL reports open, and turns the state of one of them into the world's
 * controller input. Handle changes the list when a pad comes or goes; Read then polls the last
 * entry and replaces the whole controller state, so pads earlier in the list are ignored. Raw axes
 * are first scaled to -1 to 1 and then pass through Settled, which silences small readings near
 * rest. Button names are only looked up when another pad becomes the last one.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The game controllers of this computer. The one that was plugged in last speaks; its sticks point upwards like the screen.</summary>
sealed unsafe class GameControllers(World world)
{
    /// <summary>
    /// Shares of the full way, compared after scaling. Up to them a reading counts as 0; above
    /// TriggerRest a trigger keeps its value, while a stick is stretched again from Rest.
    /// </summary>
    const float Rest = 0.12f, TriggerRest = 0.02f;

    /// <summary>
    /// The order is that of arrival, and Read relies on it. Each entry holds an open SDL handle
    /// until its removal; it is kept as nint because a pointer can't be a type argument.
    /// </summary>
    readonly List<(SDL_JoystickID Id, nint Pad)> pads = [];
    /// <summary>
    /// The pad whose names the world has now. It starts at 0, which SDL gives to no device, so the
    /// first pad gets its names too.
    /// </summary>
    SDL_JoystickID named;

    public void Handle(in SDL_GamepadDeviceEvent happened)
    {
        SDL_JoystickID id = happened.which;
        if (happened.type == SDL_EventType.SDL_EVENT_GAMEPAD_ADDED)
        {
            // A second entry for the same pad would outlive its removal, which takes out only one.
            if (pads.Exists(each => each.Id == id)) return;
            SDL_Gamepad* opened = SDL_OpenGamepad(id);
            // A pad that can't be opened is not listed, so its removal later finds no place and
            // does nothing.
            if (opened != null) pads.Add((id, (nint)opened));
        }
        else if (happened.type == SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED && pads.FindIndex(each => each.Id == id) is >= 0 and var place)
        {
            SDL_CloseGamepad((SDL_Gamepad*)pads[place].Pad);
            pads.RemoveAt(place);
            // Read returns early without pads, so a button held at the moment of unplugging would
            // otherwise stay down. If others remain, the next Read overwrites the state.
            if (pads.Count == 0) world.Input.Controller = default;
        }
    }

    public void Read()
    {
        // A scenario that is shown in a window pretends one.
        if (pads.Count == 0) return;

        var pad = (SDL_Gamepad*)pads[^1].Pad;
        if (named != pads[^1].Id) world.Input.ButtonNames = NamesOn(pad);
        named = pads[^1].Id;
        world.Input.Controller = new ControllerState
        {
            IsPresent = true,
            LeftStick = Stick(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY),
            RightStick = Stick(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY),
            LeftTrigger = Settled(Axis(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER)),
            RightTrigger = Settled(Axis(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER)),
            LeftBumper = IsDown(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER) ? 1 : 0,
            RightBumper = IsDown(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER) ? 1 : 0,
            LeftStickButton = IsDown(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_STICK),
            RightStickButton = IsDown(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_STICK),
            South = IsDown(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH),
            East = IsDown(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST),
            West = IsDown(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST),
            North = IsDown(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH),
            Start = IsDown(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START),
            Back = IsDown(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK),
            Pad = new Vector2(
                Way(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT),
                Way(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP)),
        };

        bool IsDown(SDL_GamepadButton button) => SDL_GetGamepadButton(pad, button);
        // Both directions at once cancel each other to 0.
        float Way(SDL_GamepadButton less, SDL_GamepadButton more) => (IsDown(more) ? 1 : 0) - (IsDown(less) ? 1 : 0);
        // SDL's axes go from -32768 to 32767, so the lowest value would fall just below -1.
        float Axis(SDL_GamepadAxis axis) => Math.Clamp(SDL_GetGamepadAxis(pad, axis) / 32767f, -1, 1);
        // SDL counts y downwards, hence the minus. Both axes settle together, which keeps the
        // direction of the stick.
        Vector2 Stick(SDL_GamepadAxis x, SDL_GamepadAxis y) => Settled(new Vector2(Axis(x), -Axis(y)));
    }

    static ButtonNames NamesOn(SDL_Gamepad* pad)
    {
        (string left, string right, string start, string back) = SDL_GetGamepadType(pad) switch
        {
            SDL_GamepadType.SDL_GAMEPAD_TYPE_PS3 => ("L2", "R2", "Start", "Select"),
            SDL_GamepadType.SDL_GAMEPAD_TYPE_PS4 => ("L2", "R2", "Options", "Share"),
            SDL_GamepadType.SDL_GAMEPAD_TYPE_PS5 => ("L2", "R2", "Options", "Create"),
            SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_PRO or SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_PAIR => ("ZL", "ZR", "+", "-"),
            SDL_GamepadType.SDL_GAMEPAD_TYPE_XBOX360 => ("LT", "RT", "Start", "Back"),
            _ => ("LT", "RT", "Menu", "View"),
        };
        return new ButtonNames(
            Name(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, "A"), Name(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST, "B"),
            Name(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST, "X"), Name(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH, "Y"), left, right, start, back);

        // The label printed on the pad wins over the usual name of that position, which is used
        // when SDL knows none of these labels.
        string Name(SDL_GamepadButton button, string usual) => SDL_GetGamepadButtonLabel(pad, button) switch
        {
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_A => "A",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_B => "B",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_X => "X",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_Y => "Y",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CROSS => "Cross",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CIRCLE => "Circle",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_SQUARE => "Square",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_TRIANGLE => "Triangle",
            _ => usual,
        };
    }

    /// <summary>Worn triggers press themselves a little.</summary>
    internal static float Settled(float trigger) => trigger <= TriggerRest ? 0 : trigger;

    /// <summary>A stick never comes back to its middle quite; beyond that it counts from 0 again, so that nothing jumps.</summary>
    internal static Vector2 Settled(Vector2 stick)
    {
        float length = stick.Length();
        // With Rest 0.12 a length of 0.56 becomes 0.44 / 0.88 = 0.5. A corner at (1, 1) is cut to
        // length 1. A stick at zero returns before the division.
        return length <= Rest ? Vector2.Zero : stick / length * Math.Min((length - Rest) / (1 - Rest), 1);
    }
}
