using System.Numerics;
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>An athlete's thumbs on a pretended game controller.</summary>
sealed class Thumbs(World world)
{
    /// <summary>A real stick that is pushed less is at rest.</summary>
    const float FirstPush = 0.3f;

    public void Use(ACTIONS wish, object? how)
    {
        ControllerState pad = world.Input.Controller with { IsPresent = true };
        bool isDown = wish == ACTIONS.INPUT_ACTION_BUTTON_DOWN;
        world.Input.Controller = (wish, how) switch
        {
            // Comes once a frame: a tap on the trigger lasts until the next one.
            (ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2 push) => pad with { LeftStick = IsWaiting ? FirstPush * Vector2.UnitY : push, RightTrigger = 0 },
            (ACTIONS.INPUT_ACTION_JOYSTICK, Vector2 aim) => pad with { RightStick = aim },
            (_, ACTION_TYPES.SPRINT) => pad with { South = isDown },
            (_, ACTION_TYPES.SCREEN) => pad with { West = isDown },
            (_, ACTION_TYPES.SHOOT) => isDown ? pad with { RightTrigger = 1 } : pad,
            (_, ACTION_TYPES.PASS) => pad with { LeftTrigger = isDown ? 1 : 0, RightStick = Vector2.Zero },
            _ => throw new ArgumentException($"No thumb does {wish} {how}."),
        };
    }

    static bool IsWaiting => OrvaneStore.Instance.appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE;
}
