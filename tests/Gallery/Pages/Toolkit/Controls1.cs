/*
 * Lays out the controls at fixed positions on one canvas and puts them into their states by code,
 * since nobody points or types here. Open adds the page to the scene first, and each Add method
 * then fills its own area. That order is needed because some states are reached through the live
 * control: a field takes the focus of its world, and the dropdown is opened before one of its rows
 * is hovered.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>Every control in every state.</summary>
sealed class Controls1 : Page
{
    /// <summary>
    /// The column titles, and also the words that Put compares with; a word changed here alone
    /// would leave its column at rest.
    /// </summary>
    static readonly string[] States = ["Rest", "Hover", "Pressed", "Focus", "Disabled"];

    public override IEnumerable<string> Names => ["controls-1"];
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        SceneObject page = new SceneObject("Page", new Canvas()).Holding(
            Plate(Theme.Ink0).Fill(),
            Text("Controls and their states", Theme.Heading).At(40, 20, 500, 28));
        // Comes before the Add methods, as AddFields reads the World of a field that it has just
        // added.
        world.Scenes.Active.Add(page);
        AddButtons(page);
        AddSettings(page);
        AddDropdown(page);
        AddFields(page);
        AddCells(page);
    }

    static void AddButtons(SceneObject page)
    {
        (string Name, float Top, float Width, float Height, Func<SceneObject> Make)[] rows =
        [
            ("Primary", 88, 112, 48, () => Button("Submit", ButtonLook.Primary)),
            ("Secondary", 152, 112, 48, () => Button("Set Up", ButtonLook.Secondary)),
            ("Quiet", 216, 112, 48, () => Button("Reset", ButtonLook.Quiet)),
            ("Icon", 280, 48, 48, () => IconButton("close", ButtonLook.Quiet)),
            ("On field", 344, 56, 56, () => IconButton("settings", ButtonLook.OnField)),
        ];
        for (int column = 0; column < States.Length; column++)
        {
            // The columns have their middles at 196, 320, 444, 568 and 692. Buttons and titles are
            // centred on these, so rows of different widths still line up.
            float middle = 196 + 124 * column;
            page.Add(Note(States[column], middle - 56, 60, 112).Set<Label>(label => label.Align = TextAlign.Center));
            foreach (var row in rows)
            {
                // Make runs once per column, because each state needs a button of its own.
                SceneObject button = row.Make().At(middle - row.Width / 2, row.Top, row.Width, row.Height);
                page.Add(button);
                Put(button, States[column]);
            }
        }

        // The name is 20 high and starts 14 below the top of its row, which centres it on the
        // buttons that are 48 high.
        foreach (var row in rows) page.Add(Text(row.Name, Theme.Compact with { Weight = 400 }, Theme.Text2).At(40, row.Top + 14, 90, 20));
    }

    static void AddSettings(SceneObject page)
    {
        page.Add(Note("Toggle: off, on, disabled", 800, 60));
        for (int i = 0; i < 4; i++)
        {
            // The index gives both properties: 0 is off, 1 is on, and 2 and 3 repeat these as
            // disabled.
            page.Add(Toggle(isOn: i % 2 == 1).At(800 + 84 * i, 88, 64, 32).Out(out Toggle toggle));
            toggle.IsInteractable = i < 2;
        }

        page.Add(Note("Radio group", 800, 140));
        page.Add(Choice("Default", "Joysticks", "Keys").At(800, 164, 440, 48).Out(out RadioGroup group));
        group.Show(1);

        page.Add(Note("Slider: whole steps and continuous", 800, 230));
        page.Add(Slider(0, 4, 2, isWhole: true).At(800, 250, 216, 48), Slider(0, 1, 0).At(1027, 250, 216, 48));
    }

    static void AddFields(SceneObject page)
    {
        page.Add(
            Note("Text field: empty, focus, error, disabled", 800, 312),
            TextField("Email").At(800, 336, 214, 56),
            TextField("Email").At(1026, 336, 214, 56).Out(out TextField typing),
            TextField("Email").At(800, 402, 214, 56).Out(out TextField wrong).Set<FieldLook>(look => look.HasError = true),
            TextField("Email").At(1026, 402, 214, 56).Out(out TextField disabled));
        // The text comes first, so that position 5, after the last letter of "maria", exists when
        // it is selected. This field takes the real focus, whereas the buttons of the Focus column
        // only show their ring.
        typing.Text = "maria";
        typing.Select(5, 5);
        typing.World.Get<Focus>().Select(typing);
        // The error look is set by hand above and doesn't depend on this text.
        wrong.Text = "maria@";
        disabled.IsInteractable = false;
    }

    static void AddDropdown(SceneObject page)
    {
        page.Add(Note("Dropdown and its list", 40, 428), Dropdown(ButtonLook.Secondary).At(40, 452, 300, 56).Out(out Dropdown dropdown));
        dropdown.SetOptions(["Red Zone", "Weak Side", "Strong side with a late switch"]);
        // The options are set before the list opens, and the rows are searched for only once it is
        // open.
        dropdown.Open();
        // Finds the last toggle named "Row", goes up to its parent and takes the second child,
        // which then gets the pointer. This throws if the list has fewer than two rows.
        page.GetAllBelow<Toggle>().Last(toggle => toggle.Object.Name == "Row").Object.Parent!.Children[1].Get<Toggle>()!
            .OnPointer(new PointerEvent(PointerKind.Enter));
    }

    /// <summary>
    /// The selected cell is 194 wide and starts 3 further right than the cell above it; its outline
    /// reaches out 3 on each side, so together they fill the same 200. The radius grows by the same
    /// 3 to keep the corners parallel. The loading wheel has its spin switched off and stands
    /// still.
    /// </summary>
    static void AddCells(SceneObject page) => page.Add(
        Note("List cell: rest, hover, selected, playlist entry", 380, 428),
        Cell("Dominator", Theme.Ink3, 400).At(380, 452, 200, 50),
        Cell("Four Lines", Theme.Ink4, 400).At(600, 452, 180, 50),
        Cell("Vertical Stack: Break-Side Flood", Theme.Ink3, 700).At(383, 520, 194, 50)
            .Holding(Outline(Theme.Text1, 3, Theme.ControlRadius + 3).Fill(-3)),
        Cell("Clear Play", Theme.Accent, 700).At(600, 520, 180, 50),
        Note("Learn panel cells: to do, reached", 380, 592),
        LearnCell(Plate(Theme.Accent, Theme.ControlRadius), "58", 0xFFD900).At(380, 616, 194, 60),
        LearnCell(Outline(Color.White, 2, Theme.ControlRadius), "92", 0x1AB31A).At(586, 616, 194, 60),
        Note("Panel switcher (with a scouting report)", 800, 476),
        PanelSwitcher().At(800, 500, 440, 84),
        Note("Progress on a play card; loading", 800, 604),
        Row(10, default, Progress("watch", 1, 0x1AB31A), Progress("quiz", 0.67f, 0xFFD900), Progress("practice", 0.5f, 0x40BF1A)).At(803, 628, 194, 14),
        LoadingWheel().At(1083, 623, 66, 66).Set<Spin>(spin => spin.IsEnabled = false));

    /// <summary>
    /// MaxLines keeps a long name on one line, as with the playbook entry that is selected.
    /// </summary>
    static SceneObject Cell(string name, Color color, int weight) => Plate(color, Theme.ControlRadius)
        .Holding(Text(name, Theme.Control with { Size = 19, Weight = weight, MaxLines = 1 }).Fill(new Padding(12, 0, 12, 0)));

    /// <summary>
    /// The caller's face tells the two states apart, filled or only outlined; the content on top is
    /// the same.
    /// </summary>
    static SceneObject LearnCell(SceneObject face, string grade, uint color) => face.Holding(
        Icon("practice").Pin(Side.Left, 16, 0, 26, 26),
        Text("Practice", Theme.Control).Pin(Side.Left, 54, 0, 80, 24),
        Pill(Color.FromRgb(color)).Pin(Side.Right, 12, 0, 44, 36)
            .Holding(Text(grade, Theme.Compact with { Weight = 700, Align = TextAlign.Center }, Theme.Ink0).Fill()));

    static SceneObject PanelSwitcher()
    {
        SceneObject switcher = Choice([("stats", "Team Info"), ("team", "Roster"), ("player-groups", "Groups"), ("playbook", "Plays")]);
        switcher.Get<RadioGroup>()!.Show(3);
        return switcher;
    }

    /// <summary>
    /// The icon takes 14 and the bar 41, which leaves a gap of 3 in the width of 58. Three of these
    /// with two gaps of 10 make the 194 that the row is given.
    /// </summary>
    static SceneObject Progress(string icon, float amount, uint color)
    {
        SceneObject bar = Bar(Color.FromRgb(color), Theme.Ink4, out Image fill).Pin(Side.Right, 0, 0, 41, 6);
        fill.FillAmount = amount;
        return Box(Icon(icon, Theme.Text2).Pin(Side.Left, 0, 0, 14, 14), bar).Sized(58, 14);
    }

    /// <summary>
    /// Brings a button into a state; "Rest" matches none of the tests and leaves it as built.
    /// </summary>
    static void Put(SceneObject button, string state)
    {
        Control control = button.Get<Control>()!;
        // Pressed gets Enter as well and then Down, the order in which a real pointer would send
        // them.
        if (state is "Hover" or "Pressed") control.OnPointer(new PointerEvent(PointerKind.Enter));
        if (state is "Pressed") control.OnPointer(new PointerEvent(PointerKind.Down));
        // Shows the ring without moving the focus, so all the rows can show it at the same time.
        if (state is "Focus") button.Get<FocusRing>()!.IsShown = true;
        if (state is "Disabled") control.IsInteractable = false;
    }

    static SceneObject Note(string text, float x, float y, float width = 440) => Text(text, Theme.Caption, Theme.Text2).At(x, y, width, 18);
}
