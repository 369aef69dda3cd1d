using System.Numerics;

namespace Orvane;

/// <summary>Fits the speed of the left stick to the size of the field, for a user who moves through it in a headset.</summary>
public sealed class JoystickSensitivityMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        if (action.Action == ACTIONS.INPUT_LEFT_JOYSTICK_MOVE && state.VRState.UsingVR && state.ActiveModeState.ActiveMode != ACTIVE_MODES.PRACTICE_MODE)
            action.Data = action.Get<Vector2>() * MoveSpeed;
        return action;
    }

    static float MoveSpeed => Configurator.Sport switch
    {
        SPORTS.BASKETBALL => 0.25f,
        SPORTS.ULTIMATE => 0.4f,
        _ => 0.5f,
    };
}
