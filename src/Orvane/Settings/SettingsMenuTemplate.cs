/*
 * Builds the settings screen as one tree of scene objects. Screen lets a method for each section
 * make its part, gathers the controls that are needed later through out parameters, and passes
 * them to SettingsMenuUIController. The small builders at the end give the sections their common
 * look and tie a switch, slider or dropdown to the action it sends, mostly together with the
 * SETTINGS entry it stands for. Little is decided here about when something shows: parts that
 * depend on the situation start switched off and are handed on.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

public static class SettingsMenuTemplate
{
    /// <summary>
    /// The root stays on and carries the controller and the team looks, while the canvas below it
    /// starts switched off.
    /// </summary>
    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject Screen()
    {
        // This comes first because its two parts end up in different places: the jerseys inside
        // the players' section, the courts as a section of their own in the first column.
        var looks = TeamLooks();
        SceneObject players = Players(looks, out SettingsRadioButtonGroup models, out SceneObject masks);
        SceneObject controls = Controls(out SettingsRadioButtonGroup controlTypes);
        SceneObject help = Help(out Button viewTutorial);
        SceneObject speeds = CameraSpeed();
        // Both columns begin at width 0 and stretch, so they share the room evenly instead of by
        // the width of what they hold.
        SceneObject first = Column(16, default, players, looks.CustomCourtSetting, controls, help).Stretched().Sized(width: 0);
        SceneObject second = Column(16, default, speeds, Account(out Button restore)).Stretched().Sized(width: 0);
        SceneObject columns = Row(20, default, first, second).Named("Columns");
        SceneObject sheet = Column(4, default, columns, Footer()).Named("Sheet").With(new LayoutElement()).Out(out LayoutElement sheetWidth);

        SceneObject content = Column(0, default, sheet).Named("Content").Fitted().Out(out VerticalLayout contentLayout)
            .Set<VerticalLayout>(column => { column.FillsAcross = false; column.Align = TextAlign.Center; });
        // The header is held after the scrolling content and takes no part in the panel's column,
        // so the content can run beneath it.
        SceneObject panel = Plate(Theme.Ink0).Named("Panel").Out(out RoundedImage plate)
            .With(new VerticalLayout()).Fitted(margin: SettingsMenuUIController.Margin).Out(out FitToContent fitting)
            .Holding(Scrolling(content, barInset: 12).Out(out ScrollView scroll).Stretched(down: true),
                Header(out RoundedImage header, out FadeGroup headerFade, out UiRect titleRow));
        // The restore button sends nothing itself. Confirmation.Before puts a question in front of
        // it, and only the button in that question carries the action that restores the defaults.
        SceneObject canvas = new SceneObject("SettingsMenuCanvas", new Canvas { Order = ScreenOrder.FullMenus, Rooms = [new(600, 450)] }, new Modal())
            .Holding(Plate(Theme.Veil).Fill(), panel, FeedbackTemplate.Dialog(out FeedbackForm feedback), Confirmation.Before(restore, "Restore all settings?",
                "Players, jerseys, controls and cameras go back to what they were at first, and the next start asks its questions again. What the program may report stays as you chose.",
                Button("Restore", ButtonLook.Secondary).Sends(ACTIONS.SETTINGS_MENU_RESTORE_DEFAULTS), no: "Keep My Settings"));

        // SecondSections is a copy of the column's children as they are now, so it keeps these
        // sections and their order even if the column's children change later. The name in Find
        // must be the one CameraSpeed gives the touch sliders; the exclamation mark only quiets
        // the compiler and would not catch a name that has changed.
        return new SceneObject("SettingsMenu", looks, new SettingsMenuUIController
        {
            SettingsMenuCanvas = canvas,
            MenuParent_UiRect = panel.Get<UiRect>()!,
            Menu_CornerModifier = plate,
            TitleBar_CornerModifier = header,
            HeaderBackground = headerFade,
            Scroll = scroll,
            Fitting = fitting,
            SheetWidth = sheetWidth,
            FirstColumn = first,
            SecondColumn = second,
            SecondSections = [.. second.Children],
            TitleRow = titleRow,
            ContentLayout = contentLayout,
            ViewTutorial_Button = viewTutorial,
            PlayerModelSelector = models,
            ControlTypeSelector = controlTypes,
            nonVRSettings = [controls, speeds.Find("TouchCamera")!],
            PlayerFaceMaskSettings = masks,
            TeamLooks = looks,
            Feedback = feedback,
        }).Holding(canvas.Off());
    }

    /// <summary>
    /// The ground is an object of its own beside the title row, so fading it leaves the title and
    /// the close button visible. The anchors are set after Pin and span the full width, from (0, 1)
    /// to (1, 1), so the width of 0 given to Pin adds nothing to the panel's own. The line at the
    /// bottom is stretched in the same way.
    /// </summary>
    static SceneObject Header(out RoundedImage ground, out FadeGroup fade, out UiRect titleRow) => Box(
            Plate(Theme.Ink1).With(new FadeGroup { BlocksPointer = false }).Out(out ground).Out(out fade).Fill()
                .Holding(Line().Pin(Side.Bottom, 0, 0, 0, 1).Set<UiRect>(line => (line.AnchorMin, line.AnchorMax) = (Vector2.Zero, Vector2.UnitX))),
            Box(Text("Settings", Theme.Title).Pin(Side.Left, 0, 0, 400, 34),
                IconButton("close", ButtonLook.Secondary).Named("ExitButton").Sends(ACTIONS.SETTINGS_MENU_CLOSE_MENU).Pin(Side.Right, 0, 0, 56, 56))
                .Pin(Side.Center, 0, 0, 1160, 56).Out(out titleRow))
        .Named("Header").With(new LayoutElement { IsIgnored = true }).Pin(Side.Top, 0, 0, 0, 96)
        .Set<UiRect>(bar => (bar.AnchorMin, bar.AnchorMax) = (Vector2.UnitY, Vector2.One));

    /// <summary>
    /// The masks switch starts hidden and is handed out, so that the controller can decide about
    /// it. The group handed out is the very one attached to the buttons.
    /// </summary>
    static SceneObject Players(TeamLookSettings looks, out SettingsRadioButtonGroup models, out SceneObject masks)
    {
        models = new SettingsRadioButtonGroup { Setting = SETTINGS.RADIO_PLAYER_MODELS, Action = ACTIONS.SETTINGS_SET_INT };
        masks = Switch("Face masks", SETTINGS.TOGGLE_FACE_MASKS).Named("FaceMasks").Off();
        return Section("Players",
            Segments("Men", "Women", "Mixed").Named("PlayerModelButtons").With(models),
            masks,
            looks.CustomJerseySetting);
    }

    /// <summary>
    /// Makes the dropdowns and the component that holds them, but places nothing; that is left to
    /// Screen and Players. Both parts start switched off. The word for the court is read once,
    /// while the screen is built.
    /// </summary>
    static TeamLookSettings TeamLooks()
    {
        SceneObject jerseys = Pair(
            Chooser("Offense jersey", ACTIONS.SET_JERSEY_OFFENSE, out Dropdown offense),
            Chooser("Defense jersey", ACTIONS.SET_JERSEY_DEFENSE, out Dropdown defense));
        SceneObject courts = Section(Terminology.Current.Court,
            Pair(Chooser("Team", ACTIONS.SET_TEAM, out Dropdown teams),
                Chooser(Terminology.Current.Court + " lines", ACTIONS.SET_TEAM_COURT, out Dropdown lines)));
        return new TeamLookSettings
        {
            CustomJerseySetting = jerseys.Named("CustomJerseys").Off(),
            CustomJersey_OffenseJerseysDropdown = offense,
            CustomJersey_DefenseJerseysDropdown = defense,
            CustomCourtSetting = courts.Named("CustomCourts").Off(),
            CustomCourt_TeamsDropdown = teams,
            CustomCourt_CourtsDropdown = lines,
        };
    }

    static SceneObject Controls(out SettingsRadioButtonGroup types)
    {
        types = new SettingsRadioButtonGroup { Setting = SETTINGS.RADIO_INPUT_CONTROLS, Action = ACTIONS.SETTINGS_SET_INT };
        SceneObject segments = Segments("Default", "Joysticks", "Keys").Named("ControlTypeButtons").With(types);
        // The numbers are positions in the list of texts above: 1 is Joysticks, 2 is Keys, and
        // Default gets no icon. Whoever reorders the texts has to move the icons too.
        AddIcon(segments.Children[1], "joystick");
        AddIcon(segments.Children[2], "keyboard");
        return Section("On-screen controls", segments, Switch("Invert up and down", SETTINGS.CAMERA_INVERT_Y_AXIS).Named("InvertYAxis"));
    }

    static SceneObject CameraSpeed()
    {
        SceneObject reset = Button("Reset", ButtonLook.Quiet).Set<Label>(label => label.Style = Theme.Compact with { Align = TextAlign.Center });
        // Kept out of the section's column, the button can sit in the top right corner, level with
        // the title.
        reset.Add(new LayoutElement { IsIgnored = true });
        return Section("Camera speed",
            reset.Sends(ACTIONS.SETTINGS_MENU_RESET_CAMERA).Pin(Side.TopRight, 8, 14, 82, 44),
            Speeds("JoystickCamera", "joystick", "Joysticks", SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE, SETTINGS.CAMERA_JOYSTICK_SPEED_ROTATION,
                SETTINGS.CAMERA_JOYSTICK_SPEED_ZOOM),
            Box().Sized(height: 20),
            Speeds("TouchCamera", "tap", "Touch", SETTINGS.CAMERA_TOUCH_SPEED_MOVE, SETTINGS.CAMERA_TOUCH_SPEED_ROTATION, SETTINGS.CAMERA_TOUCH_SPEED_ZOOM));
    }

    static SceneObject Help(out Button viewTutorial) => Section("Help", Pair(
        Button("View Tutorial", ButtonLook.Secondary, "tutorial").Named("ViewTutorialButton").Out(out viewTutorial),
        Button("Write Feedback", ButtonLook.Secondary, "feedback").Named("WriteFeedbackButton").Sends(ACTIONS.SETTINGS_MENU_OPEN_FEEDBACK)).Sized(height: 48));

    /// <summary>
    /// One button serves for logging in and out, and both send the same action. In the demo with a
    /// service it says Log In and can be pressed; where the program opens the demo play it is
    /// locked and a hint tells why. The restore button is handed out without an action, for Screen
    /// to put its question in front.
    /// </summary>
    static SceneObject Account(out Button restore)
    {
        // Who looks at the demo has not logged in, and may do so where there is a service.
        bool isDemo = Globals.IsDemoMode(), hasService = !World.Current.Get<StartOptions>().OpensDemoPlay;
        SceneObject leave = Button(isDemo ? "Log In" : "Log Out", ButtonLook.Secondary, isDemo ? "player" : "log-out").Named("LogOutButton")
            .Sends(ACTIONS.SETTINGS_MENU_LOG_OUT).Set<Button>(button => button.IsInteractable = hasService);
        if (!hasService) leave.Hinted("Your club's own program has this");
        return Section("Account", Pair(leave, Button("Restore Defaults", ButtonLook.Quiet).Out(out restore)).Sized(height: 48));
    }

    /// <summary>What the program may tell its makers, and which program it is.</summary>
    static SceneObject Footer() => Row(12, default,
            Permission("Send error reports", SETTINGS.PERMISSIONS_REPORT_ERRORS),
            Box().Sized(width: 12),
            Permission("Send usage statistics", SETTINGS.PERMISSIONS_REPORT_ANALYTICS),
            Text("F11 fills the screen", Theme.Caption with { Weight = 400, Align = TextAlign.Center, MaxLines = 1 }, Theme.Text2).Named("FullScreenHint")
                .Stretched(),
            Text("v" + Configurator.VersionNumber, Theme.Caption with { Weight = 400, Align = TextAlign.Right }, Theme.Text2).Named("Version").Stretched())
        .Named("Footer").Sized(height: 32);

    /// <summary>
    /// The small form of Switch for the footer, tied to its setting by the same handler and action.
    /// </summary>
    static SceneObject Permission(string text, SETTINGS setting) => Row(4, default,
        Text(text, Theme.Caption with { Weight = 400 }, Theme.Text2),
        Toggle().Set<UiRect>(toggle => toggle.Scale = new Vector2(0.75f))
            .With(new UISettingsToggleHandler { Setting = setting, MyButtonActionType = ACTIONS.SETTINGS_SET_BOOL }));

    /// <summary>
    /// The title is also the object's name, so the court section's name follows the terminology.
    /// The title goes in by a call of its own, since the parts arrive as a finished span, and it
    /// has to come first to stand on top.
    /// </summary>
    static SceneObject Section(string title, params ReadOnlySpan<SceneObject> parts) =>
        Plate(Theme.Ink1, Theme.PanelRadius).Named(title).With(new VerticalLayout { Padding = new Padding(24, 23, 24, 20) })
            .Holding(Text(title, Theme.Section).Set<Label>(label => label.Vertical = TextVertical.Top).Sized(height: 39)).Holding(parts);

    static SceneObject Segments(params ReadOnlySpan<string> texts)
    {
        SceneObject choice = Choice(texts).Sized(height: 48);
        // Names each segment after its text, relying on Choice to make one child for each text in
        // the same order.
        for (int i = 0; i < texts.Length; i++) choice.Children[i].Name = texts[i];
        return choice;
    }

    /// <summary>
    /// Expects the label as the segment's first child, and puts it into a centred row behind the
    /// icon. Afterwards the row holds the label, so this is meant to run once for a segment.
    /// </summary>
    static void AddIcon(SceneObject segment, string icon)
    {
        SceneObject text = segment.Children[0];
        segment.Add(Row(8, default, Icon(icon).With(ButtonLook.Segment.ContentTint).Sized(20, 20), text)
            .Set<HorizontalLayout>(row => { row.Align = TextAlign.Center; row.FillsAcross = false; }).Fill());
    }

    static SceneObject Switch(string text, SETTINGS setting) => Box(
        Text(text, Theme.Body with { Wraps = false }).Fill(new Padding(0, 8, 0, 0)),
        Toggle().Pin(Side.Right, 0, 4, 64, 32)
            .With(new UISettingsToggleHandler { Setting = setting, MyButtonActionType = ACTIONS.SETTINGS_SET_BOOL })).Sized(height: 64);

    /// <summary>
    /// Both halves start at width 0 and stretch, so a long caption on one side does not squeeze the
    /// other.
    /// </summary>
    static SceneObject Pair(SceneObject left, SceneObject right) =>
        Row(12, default, left.Stretched().Sized(width: 0), right.Stretched().Sized(width: 0));

    /// <summary>
    /// The dropdown is handed out because its choices are not known here; the handler only ties it
    /// to the action.
    /// </summary>
    static SceneObject Chooser(string caption, ACTIONS action, out Dropdown dropdown) => Column(8, new Padding(0, 16, 0, 0),
        Text(caption, Theme.Caption, Theme.Text2),
        Dropdown(ButtonLook.Secondary).Out(out dropdown).With(new UIDropdownHandler { DropdownActionType = action }).Sized(height: 56));

    /// <summary>
    /// The three settings must come in the order move, turn, zoom. They share one type, so the
    /// compiler would not notice a swap.
    /// </summary>
    static SceneObject Speeds(string name, string icon, string caption, SETTINGS move, SETTINGS turn, SETTINGS zoom) => Column(0, default,
        Row(10, default, Icon(icon, Theme.Text2).Sized(18, 18), Text(caption, Theme.Caption, Theme.Text2))
            .Set<HorizontalLayout>(row => row.FillsAcross = false).Sized(height: 24),
        Speed("Move", "MoveSlider", move), Speed("Turn", "RotationSlider", turn), Speed("Zoom", "ZoomSlider", zoom)).Named(name);

    /// <summary>
    /// Arguments are evaluated from left to right, so Value has assigned the label's object by the
    /// time the last argument places it in the row. The slider goes from 0 to 10 in whole steps,
    /// and its padding leaves 107 on the left for the caption and 31 on the right for the number.
    /// </summary>
    static SceneObject Speed(string caption, string name, SETTINGS setting) => Box(
        Text(caption, Theme.Body with { Size = 17, Wraps = false }).Fill(),
        Slider(0, 10, 5, isWhole: true).Named(name).Fill(new Padding(107, 0, 31, 0))
            .With(new UISettingsSliderHandler { Setting = setting, ActionType = ACTIONS.SETTINGS_SET_INT, Text = Value(out SceneObject value) }),
        value).Sized(height: 48);

    /// <summary>
    /// The text starts as 5 to agree with the slider's first position. The object goes into the
    /// row, while the label goes to the slider's handler.
    /// </summary>
    static Label Value(out SceneObject text)
    {
        text = Text("5", new TextStyle(17, 700, Theme.Text1) { Align = TextAlign.Right }).Pin(Side.Right, 0, 0, 40, 24).Out(out Label label);
        return label;
    }
}
