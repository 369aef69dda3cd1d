using Engine;
using InputState = Orvane.GamepadInputHandler.InputState;

namespace Orvane;

/// <summary>Two controls that go through the play while they are pulled, one back and one forward. The clock stands still meanwhile.</summary>
sealed class Scrubbing(Func<ControllerState, float> back, Func<ControllerState, float> forward)
{
    /// <summary>Seconds of the play for each second of a full pull.</summary>
    const float Speed = 1.5f;

    /// <param name="share">Of that speed.</param>
    public void Follow(GamepadInputHandler gamepad, float share = 1)
    {
        OrvaneStore store = OrvaneStore.Instance;
        InputState left = gamepad.StateOf(back), right = gamepad.StateOf(forward);
        bool isHeld = left.IsDown() || right.IsDown();
        InputState change = isHeld ? InputState.JUST_PRESSED : InputState.JUST_RELEASED;
        if (left == change || right == change) store.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB, isHeld);
        if (!isHeld) return;
        float way = Speed * share * (forward(gamepad.Now) - back(gamepad.Now));
        store.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, store.appState.TimeState.AnimationTime + World.Current.Clock.FrameTime * way);
    }
}
