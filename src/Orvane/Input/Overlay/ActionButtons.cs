using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The practising player's buttons. Two of them share a slot each: who has the ball passes and shoots, the others face it and set screens.</summary>
public sealed class ActionButtons : Component
{
    static readonly Rim Edge = new(2, Color.White.WithAlpha(0.55f));

    static readonly StateColors PlateColors = new(Theme.Ink1.WithAlpha(0.82f), Theme.Ink1.WithAlpha(0.82f), Theme.Text1, Theme.Ink1.WithAlpha(0.4f));
    static readonly StateColors SignColors = new(Theme.Text1, Theme.Text1, Theme.Ink1, Theme.TextOff);
    static readonly StateColors HeldPlate = new(Theme.Text1, Theme.Text1), HeldSign = new(Theme.Ink1, Theme.Ink1);

    /// <summary>How far below a button's middle its name stands.</summary>
    const float UnderIcon = 20, UnderKnob = 35;

    readonly SceneObject sprint = Button("Sprint", "sprint", ACTION_TYPES.SPRINT);
    readonly SceneObject pass = Button("Pass", Icons.Pass, ACTION_TYPES.PASS), face = Button("Face", "face", ACTION_TYPES.FACE).Off();
    readonly SceneObject shoot = Button("Shoot", Icons.Shoot, ACTION_TYPES.SHOOT), screen = Button("Screen", "screen", ACTION_TYPES.SCREEN).Off();
    readonly (SceneObject Slot, CONTROLS Control)[] slots;
    readonly SceneObject facing;

    ActionButtons()
    {
        slots =
        [
            (Box(sprint).Named("SprintButtonContainer"), CONTROLS.SPRINT_BUTTON),
            (Box(pass, face).Named("PassAndFaceButtonContainer"), CONTROLS.PASS_FACE_BUTTON),
            (Box(shoot, screen).Named("ShootAndScreenButtonContainer"), CONTROLS.SHOOT_SCREEN_BUTTON),
        ];

        // Whoever holds one of these aims with the same finger; the stick over it only shows where to.
        const float Size = 0.62f;
        facing = Box(Stick.Build("UITouchJoystick", "face", out UiRect knob, Size).Fill()).Named("FacingJoystickContainer").Off();
        foreach (Graphic graphic in facing.GetAllBelow<Graphic>(alsoInactive: true)) graphic.CatchesPointer = false;
        // Its ground would dim the button's name.
        facing.GetBelow<RoundedImage>(alsoInactive: true)!.Color = Color.Clear;
        foreach (SceneObject aiming in (ReadOnlySpan<SceneObject>)[pass, face])
            aiming.With(Stick.Moving(ACTIONS.INPUT_ACTION_JOYSTICK, INPUT_TYPE.ACTION_JOYSTICK, knob, Size));
    }

    public static SceneObject Build()
    {
        var buttons = new ActionButtons();
        return Box([.. buttons.slots.Select(each => each.Slot), buttons.facing]).Named("ActionButtonsContainer").With(buttons);
    }

    public void Show(CONTROLS actions, bool hasRightStick)
    {
        foreach ((SceneObject slot, CONTROLS control) in slots) slot.SetActive(actions.HasControls(control));
        SceneObject[] shown = [.. slots.Where(each => actions.HasControls(each.Control)).Select(each => each.Slot)];
        IReadOnlyList<UIRectResizeData> places = InputActionButtonAlignment.GetButtonAlignmentForNButtons(shown.Length, hasRightStick);
        bool aims = actions.HasControls(CONTROLS.FACING_JOYSTICK);
        for (int i = 0; i < shown.Length; i++)
            shown[i].Get<UiRect>()!.SetSizeData(aims && i != 1 ? InputActionButtonAlignment.Shrink(places[i]) : places[i]);

        // The stick's knob lies over the middle of the button, in the place of its icon.
        foreach (SceneObject aiming in (ReadOnlySpan<SceneObject>)[pass, face])
        {
            aiming.Children[0].SetActive(!aims);
            aiming.Children[1].Pin(Side.Center, 0, aims ? UnderKnob : UnderIcon, 80, 18);
        }

        facing.SetActive(aims);
        if (aims) facing.Get<UiRect>()!.SetSizeData(InputActionButtonAlignment.GetActionJoystickAlignmentForNButtons(shown.Length));
    }

    /// <summary>Tells whoever plays with a keyboard or a controller what each button is called there.</summary>
    public void ShowNames(bool hasKeys, ButtonNames? controller)
    {
        Name(sprint, "Shift", controller?.South);
        Name(pass, "Space", controller?.LeftTrigger);
        Name(face, "Arrows", controller == null ? null : "Right stick");
        Name(shoot, "E", controller?.RightTrigger);
        Name(screen, "Q", controller?.West);

        void Name(SceneObject button, string key, string? onController)
        {
            const float Letter = 9;
            string name = onController ?? key;
            SceneObject sign = button.Children[^1].Pin(Side.Left, -5 - Letter * name.Length, -26, 20 + Letter * name.Length, 24);
            sign.SetActive(hasKeys || controller != null);
            sign.GetBelow<Label>(alsoInactive: true)!.Text = name;
        }
    }

    /// <summary>Shows what is held on a keyboard or a controller too.</summary>
    public void ShowHeld(PlayerInputState inputs)
    {
        Show(sprint, inputs.SprintIsPressed);
        Show(pass, inputs.PassIsPressed);
        Show(face, inputs.ActionJoystickActive);
        Show(shoot, inputs.ShootIsPressed);
        Show(screen, inputs.ScreenIsPressed);

        static void Show(SceneObject button, bool isHeld)
        {
            foreach (StateTint tint in button.GetAllBelow<StateTint>(alsoInactive: true)) tint.IsChosen = isHeld;
        }
    }

    /// <param name="looks">Whoever looks through the player's eyes turns them with the right stick.</param>
    /// <param name="screens">There is somebody for whom the player can set a screen.</param>
    public void ShowByPossession(bool isCarrier, bool looks, bool screens)
    {
        pass.SetActive(isCarrier);
        shoot.SetActive(isCarrier);
        face.SetActive(!isCarrier && !looks);
        screen.SetActive(!isCarrier && screens && Configurator.Sport == SPORTS.BASKETBALL);
    }

    /// <summary>A round button that fills its slot and is dark on light while it is held.</summary>
    static SceneObject Button(string name, string icon, ACTION_TYPES type) =>
        Pill(PlateColors.Normal).Named(name + "Button").Fill().Set<RoundedImage>(image => image.Rim = Edge)
            .With(new Button()).With(new StateTint(PlateColors) { Chosen = HeldPlate })
            .With(new UIActionButtonHandler
            {
                ButtonDownAction = ACTIONS.INPUT_ACTION_BUTTON_DOWN,
                ButtonUpAction = ACTIONS.INPUT_ACTION_BUTTON_UP,
                Data = type,
                IsStick = type is ACTION_TYPES.PASS or ACTION_TYPES.FACE,
            })
            .Holding(
                Icon(icon).With(new StateTint(SignColors) { Chosen = HeldSign }).Pin(Side.Center, 0, -10, 38, 38),
                Text(name, Theme.Caption with { Align = TextAlign.Center }).With(new StateTint(SignColors) { Chosen = HeldSign }).Pin(Side.Center, 0, UnderIcon, 80, 18),
                Plate(Theme.Ink1, 6).Named("Key").Set<RoundedImage>(image => image.Rim = Edge)
                    .Holding(Text("", Theme.Caption with { Align = TextAlign.Center }).Fill()));

    static class Icons
    {
        public static string Pass => Configurator.Sport switch
        {
            SPORTS.BASKETBALL => "pass-basketball",
            SPORTS.SOCCER => "pass-soccer",
            _ => "pass-disc",
        };

        public static string Shoot => Configurator.Sport == SPORTS.SOCCER ? "shoot-soccer" : "shoot-basketball";
    }
}
