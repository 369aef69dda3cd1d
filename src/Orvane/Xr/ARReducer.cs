/*
 * Reduces AR actions to the next ARState through a draft, so the old state is read for decisions
 * and the draft takes the changes. Starting and stopping are handled first and work in either
 * state; other actions reach Move only if AR was active before them. There, stick and finger input
 * become turns, zooms and position requests. Rotation and zoom add up in the state, while a
 * position request replaces the one before it.
 */
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

public static class ARReducer
{
    public static ARState Reduce(ARState old, OrvaneAction action, SettingsState settings)
    {
        var next = new Draft<ARState>(old);
        switch (action.Action)
        {
            case ACTIONS.AR_START:
                // With the menu setting on, the first start only shows the intro, and a second one
                // while it is visible hides it and activates AR. With the setting off, one start
                // is enough.
                bool isIntroDone = old.IntroVisible || !settings.GetSetting<bool>(SETTINGS.SHOW_AR_MENU);
                next.Edit.IntroVisible = !isIntroDone;
                if (isIntroDone) next.Edit.Active = true;
                break;
            case ACTIONS.AR_STOP:
                next.Replace(new());
                break;
            case var _ when old.Active:
                Move(ref next, action);
                break;
        }

        return next.Result;
    }

    /// <summary>While it is on, what otherwise moves the camera moves the play.</summary>
    static void Move(ref Draft<ARState> next, OrvaneAction action)
    {
        switch (action.Action)
        {
            case ACTIONS.AR_RESET_TRANSFORMS:
                (next.Edit.Rotation, next.Edit.Zoom) = (0, 1);
                break;
            case ACTIONS.INPUT_LEFT_JOYSTICK_MOVE:
                Push(next.Edit, 0.4f * action.Get<Vector2>());
                break;
            case ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE:
                var stick = action.Get<Vector2>();
                Turn(next.Edit, 2 * stick.X);
                // The exponential keeps the factor above zero and makes opposite pushes cancel
                // out: 1 gives about 1.01, -1 about 0.99.
                Scale(next.Edit, MathF.Exp(0.01f * stick.Y));
                break;
            case ACTIONS.INPUT_FINGER_PAN:
                Push(next.Edit, 0.1f * action.Get<(Vector2 Focus, Vector2 Delta)>().Delta);
                break;
            case ACTIONS.INPUT_FINGER_ZOOM:
                Scale(next.Edit, action.Get<float>());
                break;
            case ACTIONS.INPUT_FINGER_ROTATE:
                Turn(next.Edit, 2 * action.Get<float>());
                break;
            case ACTIONS.INPUT_SLIDER_MOVE:
                next.Edit.PositionUpdate = Unique.Wrap(new Vector3(0, action.Get<Vector2>().Y, 0));
                break;
            case ACTIONS.INPUT_SCREEN_TAP:
                next.Edit.LastScreenTap = Unique.Wrap(action.Get<Vector2>());
                break;
        }
    }

    /// <summary>
    /// The input's Y becomes Z, so a push slides along the ground; height comes from the slider
    /// alone.
    /// </summary>
    static void Push(ARState state, Vector2 by) => state.PositionUpdate = Unique.Wrap(new Vector3(by.X, 0, by.Y));

    static void Turn(ARState state, float degrees) => state.Rotation = Angles.Wrap360(state.Rotation + degrees);

    static void Scale(ARState state, float factor) => state.Zoom = Math.Clamp(state.Zoom * factor, ARState.MinZoom, ARState.MaxZoom);
}
