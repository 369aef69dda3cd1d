using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The controls over the field. They keep to the lower corners and the right edge, where thumbs are.</summary>
public static class InputControls
{
    const float KeySize = 58, KeyStep = 66;
    const float StickBase = 180, StickKnob = 84, AimingSize = 0.62f;

    static readonly Rim StickRim = new(2, Theme.StickLine), ButtonRim = new(2, Color.White.WithAlpha(0.55f));

    [SceneContent(SceneState.GameSharedSceneName, order: 10)]
    public static SceneObject Screen()
    {
        SceneObject left = Stick("LeftJoystick", "pan", out UiRect leftKnob)
            .With(Moving(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, INPUT_TYPE.LEFT_JOYSTICK, leftKnob)).Pin(Side.BottomLeft, 20, 20, 230, 230);
        SceneObject right = Stick("RightJoystick", "eye", out UiRect rightKnob)
            .With(Moving(ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE, INPUT_TYPE.RIGHT_JOYSTICK, rightKnob)).Pin(Side.BottomRight, 25, 20, 230, 230);
        SceneObject slider = Elevator().Pin(Side.TopRight, 25, 236, 56, 200);
        SceneObject wasd = Keys("WASDKeys", Letter("W", Key.W, 1, 0), Letter("A", Key.A, 0, 1), Letter("S", Key.S, 1, 1), Letter("D", Key.D, 2, 1))
            .Pin(Side.BottomLeft, 20, 36, KeySize + 2 * KeyStep, KeySize + KeyStep);
        SceneObject arrows = Keys("ArrowKeys", Arrow("^", Key.Up, "arrow-up", 1, 0), Arrow("<", Key.Left, "arrow-left", 0, 1),
                Arrow("v", Key.Down, "arrow-down", 1, 1), Arrow(">", Key.Right, "arrow-right", 2, 1))
            .Pin(Side.BottomRight, 25, 36, KeySize + 2 * KeyStep, KeySize + KeyStep);
        SceneObject rf = Keys("RFKeys", Letter("R", Key.R, 0, 0), Letter("F", Key.F, 0, 1)).Pin(Side.TopRight, 25, 236, KeySize, KeySize + KeyStep);

        (string ball, string shoot) = Configurator.Sport switch
        {
            SPORTS.BASKETBALL => ("pass-basketball", "shoot-basketball"),
            SPORTS.SOCCER => ("pass-soccer", "shoot-soccer"),
            _ => ("pass-disc", "shoot-basketball"),
        };
        SceneObject sprint = Box(Action("Sprint", "sprint", ACTION_TYPES.SPRINT)).Named("SprintButtonContainer");
        SceneObject pass = Action("Pass", ball, ACTION_TYPES.PASS), face = Action("Face", "face", ACTION_TYPES.FACE).Off();
        SceneObject shot = Action("Shoot", shoot, ACTION_TYPES.SHOOT), screen = Action("Screen", "screen", ACTION_TYPES.SCREEN).Off();
        SceneObject passing = Box(pass, face).Named("PassAndFaceButtonContainer"), shooting = Box(shot, screen).Named("ShootAndScreenButtonContainer");

        // Whoever holds one of these aims with the same finger; the stick over it only shows where to.
        SceneObject facing = Box(Stick("UITouchJoystick", "face", out UiRect facingKnob, AimingSize).Fill()).Named("FacingJoystickContainer");
        foreach (Graphic graphic in facing.GetAllBelow<Graphic>()) graphic.CatchesPointer = false;
        foreach (SceneObject aiming in (ReadOnlySpan<SceneObject>)[pass, face])
            aiming.With(Moving(ACTIONS.INPUT_ACTION_JOYSTICK, INPUT_TYPE.ACTION_JOYSTICK, facingKnob, AimingSize));
        SceneObject actions = Box(sprint, passing, shooting, facing).Named("ActionButtonsContainer").Pin(Side.BottomRight, 25, 20, 250, 250);

        foreach (SceneObject group in (ReadOnlySpan<SceneObject>)[left, right, slider, wasd, arrows, rf, actions]) group.Off();
        return new SceneObject("InputCanvas", new Canvas(), new InputMenuUIController
        {
            LeftJoystick = left,
            RightJoystick = right,
            TouchSlider = slider,
            WASDKeys = wasd,
            ArrowKeys = arrows,
            RFKeys = rf,
            ActionButtonsContainer = actions,
            SprintButtonContainer = sprint,
            PassAndFaceButtonContainer = passing,
            ShootAndScreenButtonContainer = shooting,
            FacingJoystickContainer = facing,
            PassButton = pass,
            FaceButton = face,
            ShootButton = shot,
            ScreenButton = screen,
        }).Holding(left, right, Box(slider, rf).Named("Elevator").Fill(), wasd, arrows, actions);
    }

    static SceneObject Stick(string name, string icon, out UiRect knob, float size = 1)
    {
        SceneObject handle = Pill(Theme.Text1.WithAlpha(0.94f), Theme.Low).Named("Knob").Pin(Side.Center, 0, 0, StickKnob * size, StickKnob * size)
            .Holding(Icon(icon, Theme.Ink1).Pin(Side.Center, 0, 0, 34 * size, 34 * size));
        knob = handle.Get<UiRect>()!;
        return Box(Pill(Theme.Stick).Named("JoystickBackground").Pin(Side.Center, 0, 0, StickBase * size, StickBase * size)
            .Set<RoundedImage>(image => image.Rim = StickRim).Holding(handle)).Named(name);
    }

    static UICustomJoystickHandler Moving(ACTIONS action, INPUT_TYPE type, UiRect knob, float size = 1) => new()
    {
        JoystickMovedAction = action,
        InputReleaseType = type,
        JoystickKnob = knob,
        MaxOffset = (StickBase - StickKnob) / 2 * size,
    };

    static SceneObject Elevator()
    {
        SceneObject knob = Pill(Theme.Text1.WithAlpha(0.94f), Theme.Low).Named("Knob").Pin(Side.Center, 0, 0, 48, 48)
            .Holding(Icon("raise-lower", Theme.Ink1).Pin(Side.Center, 0, 0, 24, 24));
        return Pill(Theme.Stick).Named("TouchSlider").Set<RoundedImage>(image => image.Rim = StickRim)
            .With(new UICustomJoystickHandler
            {
                JoystickMovedAction = ACTIONS.INPUT_SLIDER_MOVE,
                InputReleaseType = INPUT_TYPE.ELEVATOR_SLIDER,
                JoystickKnob = knob.Get<UiRect>()!,
                MaxOffset = 40,
                JoystickPower = 2,
                IsSlider = true,
            })
            .Holding(Icon("chevron-up").Pin(Side.Top, 0, 12, 24, 24), Icon("chevron-down").Pin(Side.Bottom, 0, 12, 24, 24), knob);
    }

    static SceneObject Keys(string name, params ReadOnlySpan<SceneObject> keys) => Box(keys).Named(name).With(new UIKeyboardButtonGroupHandler());

    static SceneObject Letter(string sign, Key key, int column, int row) =>
        KeyButton(sign, key, column, row, Text(sign, Theme.Heading with { Align = TextAlign.Center }));

    static SceneObject Arrow(string sign, Key key, string icon, int column, int row) =>
        KeyButton(sign, key, column, row, Box(Icon(icon).Pin(Side.Center, 0, 0, 28, 28)));

    static SceneObject KeyButton(string sign, Key key, int column, int row, SceneObject face) =>
        Plate(UIKeyboardButtonHandler.Rest, Theme.ControlRadius).Named($"KeyOutline ({sign})")
            .At(column * KeyStep, row * KeyStep, KeySize, KeySize)
            .Set<RoundedImage>(image => image.Rim = ButtonRim)
            .With(new UIKeyboardButtonHandler(key)).Holding(face.Fill());

    /// <summary>A round button that fills its slot and is dark on light while it is held.</summary>
    static SceneObject Action(string name, string icon, ACTION_TYPES type)
    {
        var plate = new StateColors(Theme.Ink1.WithAlpha(0.82f), Theme.Ink1.WithAlpha(0.82f), Theme.Text1, Theme.Ink1.WithAlpha(0.4f));
        var sign = new StateColors(Theme.Text1, Theme.Text1, Theme.Ink1, Theme.TextOff);
        return Pill(plate.Normal).Named(name + "Button").Fill().Set<RoundedImage>(image => image.Rim = ButtonRim)
            .With(new Button()).With(new StateTint(plate))
            .With(new UIActionButtonHandler { ButtonDownAction = ACTIONS.INPUT_ACTION_BUTTON_DOWN, ButtonUpAction = ACTIONS.INPUT_ACTION_BUTTON_UP, Data = type })
            .Holding(
                Icon(icon).With(new StateTint(sign)).Pin(Side.Center, 0, -10, 38, 38),
                Text(name, Theme.Caption with { Align = TextAlign.Center }).With(new StateTint(sign)).Pin(Side.Center, 0, 20, 80, 18));
    }
}
