using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The controls over the field. They keep to the lower corners and the right edge, where thumbs are.</summary>
public static class InputControls
{
    [SceneContent(SceneState.GameSharedSceneName, order: 10)]
    public static SceneObject Screen()
    {
        SceneObject left = Stick.Build("LeftJoystick", "pan", out UiRect leftKnob).Pin(Side.BottomLeft, 20, 20, 230, 230)
            .With(Stick.Moving(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, INPUT_TYPE.LEFT_JOYSTICK, leftKnob));
        SceneObject right = Stick.Build("RightJoystick", "eye", out UiRect rightKnob).Pin(Side.BottomRight, 25, 20, 230, 230)
            .With(Stick.Moving(ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE, INPUT_TYPE.RIGHT_JOYSTICK, rightKnob));
        SceneObject slider = Stick.Elevator().Pin(Side.TopRight, 25, 236, 56, 200);

        SceneObject wasd = KeyPads.Wasd().Pin(Side.BottomLeft, 20, 36, 190, 124);
        SceneObject arrows = KeyPads.Arrows().Pin(Side.BottomRight, 25, 36, 190, 124);
        SceneObject rf = KeyPads.RaiseAndLower().Pin(Side.TopRight, 25, 236, 58, 124);
        SceneObject actions = ActionButtons.Build().Pin(Side.BottomRight, 25, 20, 250, 250);

        foreach (SceneObject group in (ReadOnlySpan<SceneObject>)[left, right, slider, wasd, arrows, rf, actions]) group.Off();
        foreach (SceneObject low in (ReadOnlySpan<SceneObject>)[left, right, wasd, arrows]) low.Add(AboveTheBar());
        // Practice has no bar, but a panel above them while it is set up, and a line of text below them later.
        actions.Add(new MovedInSmallWindow { Narrow = new(0, 64) });
        // In a low one the slider stands beside the right stick, and not above it.
        slider.Add(new MovedInSmallWindow { Narrow = new(0, -230), Low = new(-255, 0) });
        rf.Add(new MovedInSmallWindow { Narrow = new(0, -230) });
        return new SceneObject("InputCanvas", new Canvas { Rooms = NarrowWindow.FieldRooms, IsFilmed = false }, new InputMenuUIController
        {
            LeftJoystick = left,
            RightJoystick = right,
            TouchSlider = slider,
            WASDKeys = wasd,
            ArrowKeys = arrows,
            RFKeys = rf,
            ActionButtonsContainer = actions.Get<ActionButtons>()!,
        }).Holding(left, right, Box(slider, rf).Named("Elevator").Fill(), wasd, arrows, actions);
    }

    /// <summary>In a narrow window the bar below and a question above take its whole width.</summary>
    internal static MovedInSmallWindow AboveTheBar() => new() { Narrow = new(0, 88) };
}
