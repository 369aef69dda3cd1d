/*
 * Lays out buttons, toggles, a radio group and sliders at fixed positions on one canvas. Buttons
 * form a grid with a row for each look and a column for each state, and the states are brought
 * about by sending pointer events or setting flags rather than by real input. The right-hand side
 * shows the settings controls with the values they start from.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>Every control in every state.</summary>
sealed class Controls1 : Page
{
    /// <summary>
    /// These words are both the column captions and what Put compares with, so renaming one here
    /// without changing Put leaves its column at rest.
    /// </summary>
    static readonly string[] States = ["Rest", "Hover", "Pressed", "Focus", "Disabled"];

    public override IEnumerable<string> Names => ["controls-1"];
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        SceneObject page = new SceneObject("Page", new Canvas()).Holding(
            Plate(Theme.Ink0).Fill(),
            Text("Controls and their states", Theme.Heading).At(40, 20, 500, 28));
        world.Scenes.Active.Add(page);
        AddButtons(page);
        AddSettings(page);
    }

    /// <summary>
    /// Each row holds a function rather than a button, since every column needs a new one. Places
    /// are given by the column's middle, so buttons of different widths line up: column 0 has its
    /// middle at 196, and a button 112 wide starts at 140.
    /// </summary>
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
            float middle = 196 + 124 * column;
            page.Add(Note(States[column], middle - 56, 60, 112).Set<Label>(label => label.Align = TextAlign.Center));
            foreach (var row in rows)
            {
                SceneObject button = row.Make().At(middle - row.Width / 2, row.Top, row.Width, row.Height);
                page.Add(button);
                Put(button, States[column]);
            }
        }

        foreach (var row in rows) page.Add(Text(row.Name, Theme.Compact with { Weight = 400 }, Theme.Text2).At(40, row.Top + 13, 90, 20));
    }

    static void AddSettings(SceneObject page)
    {
        page.Add(Note("Toggle: off, on, disabled", 800, 60));
        // Odd ones are on and the last two are disabled, which gives off, on, disabled off and
        // disabled on.
        for (int i = 0; i < 4; i++)
        {
            page.Add(Toggle(isOn: i % 2 == 1).At(800 + 84 * i, 88, 64, 32).Out(out Toggle toggle));
            toggle.IsInteractable = i < 2;
        }

        page.Add(Note("Radio group", 800, 140));
        page.Add(Choice("Default", "Joysticks", "Keys").At(800, 164, 440, 48).Out(out RadioGroup group));
        group.Show(1);

        page.Add(Note("Slider: whole steps and continuous", 800, 230));
        // The first slider runs from 0 to 4 in whole steps and starts at 2; the second runs from 0
        // to 1 and starts at its lower end.
        page.Add(Slider(0, 4, 2, isWhole: true).At(800, 250, 216, 48), Slider(0, 1, 0).At(1027, 250, 216, 48));
    }

    /// <summary>
    /// Call it once on a fresh button: it only adds to the state and never takes one back. "Rest"
    /// matches nothing and leaves the button as made.
    /// </summary>
    static void Put(SceneObject button, string state)
    {
        Control control = button.Get<Control>()!;
        // A press also needs the pointer to have entered first, as it would with a real mouse.
        if (state is "Hover" or "Pressed") control.OnPointer(new PointerEvent(PointerKind.Enter));
        if (state is "Pressed") control.OnPointer(new PointerEvent(PointerKind.Down));
        // Switches the ring on directly, so all the buttons of the column can show it at once.
        if (state is "Focus") button.Get<FocusRing>()!.IsShown = true;
        if (state is "Disabled") control.IsInteractable = false;
    }

    /// <summary>
    /// The default width of 440 fits the settings column; the button captions pass their own.
    /// </summary>
    static SceneObject Note(string text, float x, float y, float width = 440) => Text(text, Theme.Caption, Theme.Text2).At(x, y, width, 18);
}
