/*
 * Builds the on-screen sticks and the handlers that let their knobs follow a finger. Build hands
 * out the knob it has made, and the caller passes that knob to Moving, which sets what is
 * dispatched and how far the knob goes. Elevator does both steps itself for a vertical slider,
 * whose power of 2 turns half a push into a quarter.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>What sticks on the screen look like, and how far they go.</summary>
static class Stick
{
    const float Ground = 180, Knob = 84;

    static readonly Rim Edge = new(2, Theme.StickLine);
    static readonly Color KnobColor = Theme.Text1.WithAlpha(0.94f);

    public static SceneObject Build(string name, string icon, out UiRect knob, float size = 1) =>
        Box(Pill(Theme.Stick).Named("JoystickBackground").Pin(Side.Center, 0, 0, Ground * size, Ground * size)
            .Set<RoundedImage>(image => image.Rim = Edge)
            .Holding(Handle(icon, Knob * size, 34 * size).Out(out knob))).Named(name);

    /// <summary>
    /// Give the same size as to Build. MaxOffset is then the gap between knob and ground, (180 -
    /// 84) / 2 = 48 at size 1, so the knob stops where its edge meets the edge of the ground.
    /// </summary>
    public static UICustomJoystickHandler Moving(ACTIONS action, INPUT_TYPE type, UiRect knob, float size = 1) => new()
    {
        JoystickMovedAction = action,
        InputReleaseType = type,
        JoystickKnob = knob,
        MaxOffset = (Ground - Knob) / 2 * size,
    };

    /// <summary>Raises and lowers the camera, gently at first.</summary>
    public static SceneObject Elevator() =>
        Pill(Theme.Stick).Named("TouchSlider").Set<RoundedImage>(image => image.Rim = Edge).Holding(
                Icon("chevron-up").Pin(Side.Top, 0, 12, 24, 24),
                Icon("chevron-down").Pin(Side.Bottom, 0, 12, 24, 24),
                Handle("raise-lower", 48, 24).Out(out UiRect knob))
            .With(new UICustomJoystickHandler
            {
                JoystickMovedAction = ACTIONS.INPUT_SLIDER_MOVE,
                InputReleaseType = INPUT_TYPE.ELEVATOR_SLIDER,
                JoystickKnob = knob,
                MaxOffset = 40,
                JoystickPower = 2,
                IsSlider = true,
            });

    static SceneObject Handle(string icon, float size, float iconSize) => Pill(KnobColor, Theme.Low).Named("Knob")
        .Pin(Side.Center, 0, 0, size, size).Holding(Icon(icon, Theme.Ink1).Pin(Side.Center, 0, 0, iconSize, iconSize));
}
