/*
 * Builds the scene tree of the play tools: the drawer, an unseen mask that closes it, the drawing
 * palette and an object that hears Escape on the whiteboard. Build calls Tools and Palette, which
 * each return a tree and hand out the component that updates it later. Both components go to
 * PlayDrawerUIController, which shows, hides and resizes the parts as the store changes. The
 * controls only send actions, so what a press changes comes back to them through the state and a
 * render.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class PlayDrawer
{
    /// <summary>Basketball has two more rows than the others. All of them fit into a window of the usual height.</summary>
    static float RowHeight => Configurator.Sport == SPORTS.BASKETBALL ? 48 : 52;

    [SceneContent(SceneState.GameSharedSceneName, order: 60)]
    public static SceneObject Build()
    {
        SceneObject tools = Tools(out DrawerSubController controller);
        // The rows begin 80 below the top, clear of the exit button, which reaches from 12 to 68.
        SceneObject drawer = Plate(Theme.Ink1, default, Theme.Side).Named("PlayToolsDrawer").With(controller).With(new Mask()).With(new Forefront())
            .Out(out UiRect drawerRect).Holding(
            Text("Play Tools", Theme.Heading).At(24, 26, 250, 28),
            IconButton("close", ButtonLook.Quiet).Named("ExitButton").Pin(Side.TopRight, 9, 12, 56, 56)
                .Sends(ACTIONS.PLAY_DRAWER_CLOSE_MENU).With(new EscapePresses()),
            Scrolling(tools.Fitted(), barInset: 9).Fill(new Padding(0, 80, 0, 0)));
        // The controller resizes only when the play mode changes, so the standard sizes have to be
        // set while building, here and for the mask.
        drawerRect.SetSizeData(PlayDrawerUIState.Drawer_Standard);

        SceneObject mask = new SceneObject("CloseMask", new UiRect(), new Canvas { Order = -1 }, new Image { Color = Color.Clear }, new Button { CanHaveFocus = false })
            .Sends(ACTIONS.PLAY_DRAWER_CLOSE_MENU).Off();
        // The mask begins 400 from the left, just where the drawer ends, so a press on the drawer
        // does not close it.
        mask.Get<UiRect>()!.SetSizeData(PlayDrawerUIState.DrawerCloseMask_Standard);
        // One parent lets the controller hide mask and drawer together. The mask has its own
        // switch besides, because it comes on later than the drawer does.
        SceneObject parent = Box(mask, drawer).With(new Canvas { Order = ScreenOrder.Choices, IsFilmed = false }).Named("DrawerParent").Off();

        // The toggle goes out with false, so Escape leaves the whiteboard and cannot enter it.
        SceneObject boardExit = EscapePresses.Sending(ACTIONS.GAME_WHITEBOARD_TOGGLE, false);
        SceneObject palette = Palette(out PalettesSubController colors);
        // The controller sits on the root, which is not switched off here, so that its renders can
        // switch on the palette and the drawer's parent, which both start off.
        return new SceneObject("PlayDrawer", new Canvas { Rooms = NarrowWindow.FieldRooms, IsFilmed = false }, new PlayDrawerUIController
        {
            PlayDrawer = drawerRect,
            DrawerParent = parent.Get<UiRect>()!,
            DrawerCloseMask = mask.Get<UiRect>()!,
            DrawPalette = palette,
            WhiteboardExit = boardExit,
            PalettesController = colors,
            drawerController = controller,
        }).Holding(palette, parent, boardExit);
    }

    /// <summary>
    /// The rows are made before the controller, because it is filled with the handlers they give
    /// out. Rows that UpdateToggles hides as a whole are kept as objects too.
    /// </summary>
    static SceneObject Tools(out DrawerSubController controller)
    {
        SceneObject controls = Switch("joystick", "Controls", ACTIONS.PLAY_DRAWER_TOGGLE_CONTROLS, out UIToggleHandler showControls);
        // The divider lies inside this column, so hiding the column leaves just one line between
        // labels and whiteboard instead of two.
        SceneObject visualization = Column(0, default,
            Switch("passing-lanes", "Passing Lanes", ACTIONS.PLAY_DRAWER_TOGGLE_PASSING_LANES, out UIToggleHandler lanes),
            Switch("influence", "Influence", ACTIONS.PLAY_DRAWER_TOGGLE_INFLUENCE, out UIToggleHandler influence),
            Divider()).Named("VisualizationsToolsContainer");
        // Made ahead of the rows because the same instance is attached to the choice and handed to
        // the controller.
        var drawing = new RadioButtonGroup { Action = ACTIONS.PLAY_DRAWER_SET_DRAW_MODE };

        // With all rows shown, basketball takes 10 rows of 48, the drawing row of 64 and 4
        // dividers of 17, together 612. Other sports take 8 rows of 52, the 64 and 3 dividers,
        // together 531. The 80 above the rows come on top.
        SceneObject all = Column(0, new Padding(24, 0, 24, 0),
            controls,
            Switch("defense", "Defense", ACTIONS.PLAY_DRAWER_TOGGLE_DEFENSE, out UIToggleHandler defense),
            Switch("mirror", "Mirror Play", ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, out UIToggleHandler mirror),
            Divider(),
            Switch("overlays", "Overlays", ACTIONS.PLAY_DRAWER_TOGGLE_OVERLAYS, out UIToggleHandler overlays),
            Switch("paths", "Paths", ACTIONS.PLAY_DRAWER_TOGGLE_PATHS, out UIToggleHandler paths, indent: 24),
            Switch("label", "Labels", ACTIONS.PLAY_DRAWER_TOGGLE_LABELS, out UIToggleHandler labels, indent: 24),
            Divider(),
            visualization,
            Switch("whiteboard", "Whiteboard", ACTIONS.GAME_WHITEBOARD_TOGGLE, out UIToggleHandler whiteboard),
            Tool("draw", "Drawing", Choice("Off", Terminology.Current.Court).With(drawing)
                .Pin(Side.Right, 0, 0, DrawerSubController.ChoiceWidth, 48), height: 64),
            RecordEntry(out SceneObject recording));

        // The members are required, so a control added to the class must also be set here or the
        // code does not compile.
        controller = new DrawerSubController
        {
            ControlsToggle = showControls,
            ControlsToggleContainer = controls,
            DefenseToggle = defense,
            MirrorPlayToggle = mirror,
            OverlaysToggle = overlays,
            PathsToggle = paths,
            LabelsToggle = labels,
            PassingLanesToggle = lanes,
            InfluenceToggle = influence,
            VisualizationToolsContainer = visualization,
            WhiteboardToggle = whiteboard,
            DrawingButtonGroup = drawing,
            ScreenCapture = recording,
        };
        return all;
    }

    /// <summary>
    /// Returns the same object that it hands out, so the call can stand inside the column while
    /// Tools keeps the reference. The divider belongs to the entry and vanishes with it.
    /// </summary>
    static SceneObject RecordEntry(out SceneObject entry) => entry = Column(0, default,
        Divider(),
        Pressable(ButtonLook.Quiet).Named("RecordScreenButton").Sized(height: RowHeight).Sends(ACTIONS.PLAY_DRAWER_SHOW_SCREEN_CAPTURE).Holding(
            Icon("record", Theme.AccentLine).Pin(Side.Left, 0, 0, 24, 24),
            Text("Record Screen", Theme.Control with { Weight = 400, MaxLines = 1 }).Fill(new Padding(40, 0, 40, 0)),
            Icon("chevron-right", Theme.Text2).Pin(Side.Right, 0, 0, 20, 20))).Named("ScreenCaptureContainer");

    /// <summary>
    /// Makes the handler first, so that one instance is both attached to the toggle and given to
    /// the caller for the controller.
    /// </summary>
    static SceneObject Switch(string icon, string name, ACTIONS action, out UIToggleHandler handler, float indent = 0)
    {
        handler = new UIToggleHandler { MyButtonActionType = action };
        return Tool(icon, name, Toggle().Named(name + "Toggle").With(handler).Pin(Side.Right, 0, 0, 64, 32), indent);
    }

    /// <summary>
    /// The name begins 16 after the 24 wide icon and ends 72 before the right edge, which leaves 8
    /// beside a toggle 64 wide. An indent of 24 moves the icon to 24 and the name to 64. Without a
    /// height the row takes RowHeight.
    /// </summary>
    static SceneObject Tool(string icon, string name, SceneObject control, float indent = 0, float? height = null) => Box(
        Icon(icon, Theme.Text2).Pin(Side.Left, indent, 0, 24, 24),
        Text(name, Theme.Control with { Weight = 400, MaxLines = 1 }).Fill(new Padding(indent + 40, 0, 72, 0)),
        control).Named(name).Sized(height: height ?? RowHeight);

    /// <summary>
    /// The height is 8 above, 1 for the line and 8 below.
    /// </summary>
    static SceneObject Divider() => Box(Line().Fill(new Padding(0, 8, 0, 8))).Named("Divider").Sized(height: 17);

    static SceneObject Palette(out PalettesSubController controller)
    {
        SceneObject draw = Pen("draw", "Draw", ACTIONS.PLAY_DRAWER_DRAW_SET_DRAW), pan = Pen("pan", "Move the View", ACTIONS.PLAY_DRAWER_DRAW_SET_PAN);
        // A disc's place in this array is the index that its press sends later. The discs stay
        // white until InitializeColorPalette colours them.
        SceneObject[] colors = [.. Enumerable.Range(0, PlayDrawerUIState.ColorPalette.Count).Select(_ => Disc())];
        // Arrange fills its rows in this order: in four columns the pens make up the first row, in
        // two columns the first two. It counts full rows only for the palette's height, so 12
        // buttons would give 3 rows of 4 or 6 rows of 2.
        SceneObject[] buttons = [draw, pan, Pen("undo", "Undo", ACTIONS.PLAY_DRAWER_DRAW_UNDO), Pen("clear", "Erase All", ACTIONS.PLAY_DRAWER_DRAW_CLEAR),
            .. colors];
        // The images are found by the name "Ink" that Disc gives them; a change of the name in one
        // place only would break the building of the palette.
        controller = new PalettesSubController
        {
            SetDrawTransform = draw,
            SetPanTransform = pan,
            Buttons = buttons,
            ColorButtons = colors,
            ColorImages = [.. colors.Select(color => color.Find("Ink")!.Get<Image>()!)],
            DrawStateIndicator = Outline(Color.White, 3, Theme.ControlRadius).Fill(),
            SelectedColorIndicator = Outline(Color.White, 3, 22).Pin(Side.Center, 0, 0, 44, 44),
        };
        // Each indicator is a single outline that moves by changing its parent, so it starts out
        // as the child of a button.
        draw.Add(controller.DrawStateIndicator);
        // Needs at least one colour, or the index throws. The ring stays here until the
        // controller's DidAwake moves it to the active colour.
        colors[0].Add(controller.SelectedColorIndicator);
        return Plate(Theme.Ink1, Theme.PanelRadius, Theme.Low).Named("DrawPalette").With(controller).Holding(buttons).Off();
    }

    static SceneObject Pen(string icon, string hint, ACTIONS action) =>
        IconButton(icon, ButtonLook.Quiet).Named(icon).Hinted(hint).Sends(action);

    /// <summary>
    /// Unlike a pen, a disc sends the data set on its handler, the colour's index. The ink is inset
    /// by 2 in a pill of 36, so it is 32 wide with a rim around it.
    /// </summary>
    static SceneObject Disc() => Pressable(ButtonLook.Quiet).Named("Color").SendsWhatIsSet(ACTIONS.PLAY_DRAWER_DRAW_SET_COLOR)
        .Holding(Pill(Theme.Outline).Pin(Side.Center, 0, 0, 36, 36).Holding(Pill(Color.White).Named("Ink").Fill(2)));
}
