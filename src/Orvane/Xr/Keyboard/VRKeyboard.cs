/*
 * Builds a keyboard of five rows that stands in the world and reports its keys as strings through
 * Pressed. Build makes the component first, because the rows register their labels in it and their
 * handlers read its layer. A letter goes through Type, which raises it and may turn the layer;
 * Turn then rewrites the labels from the same table the handlers cut from.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The keys that lie before the user's hands, like a desk in the room. Whoever wants to know what is typed listens.</summary>
public sealed class VRKeyboard : Component
{
    /// <summary>
    /// Longer than typed text, which is one character a press, so a listener can tell both apart on
    /// one signal.
    /// </summary>
    public const string Back = "BACK", Enter = "ENTER", Accent = "ACCENT";

    const string Shift = "SHIFT";

    /// <summary>In units, of which a metre has a thousand.</summary>
    const float Key = 70, Gap = 6, Edge = 14;

    /// <summary>Small letters, capitals, signs: what the same key types. Each row is ten keys wide.</summary>
    static readonly string[][] Letters =
    [
        ["1234567890", "1234567890", "1234567890"],
        ["qwertyuiop", "QWERTYUIOP", "!\"#$%&/()="],
        ["asdfghjkl@", "ASDFGHJKL@", "?+*~^<>[]`"],
        ["zxcvbnm.", "ZXCVBNM.", "\\|{}';:."],
    ];

    readonly List<(Label Label, string[] Row, int Place)> keys = [];
    /// <summary>
    /// Index into a row's three strings: 0 small, 1 capitals, 2 signs. Labels and handlers share
    /// it, so change it through Turn.
    /// </summary>
    int layer;

    VRKeyboard() { }

    /// <summary>Told what a key types, or which other key it is.</summary>
    public Signal<string> Pressed { get; } = new();

    public static SceneObject Build()
    {
        // Ten keys across and five rows down: 700 + 54 + 28 = 782 wide, 350 + 24 + 28 = 402 high.
        const float Width = 10 * Key + 9 * Gap + 2 * Edge, Height = 5 * Key + 4 * Gap + 2 * Edge;
        var keyboard = new VRKeyboard();
        SceneObject rows = Column(Gap, Edge, [.. Letters.Select(keyboard.Row), keyboard.LastRow()]);
        return new SceneObject("VRKeyboard", new UiRect { OffsetMax = new Vector2(Width, Height) }, new CanvasVisual { SortingOrder = 55 },
            new Canvas { Space = CanvasSpace.World, WorldScale = 1.5f }, keyboard, new KeepsFocus(), new SimpleXrSelector())
        {
            Transform = { LocalScale = new Vector3(0.001f) },
        }.Holding(Panel().Fill().Holding(rows.Fill()));
    }

    SceneObject Row(string[] row)
    {
        SceneObject made = Make.Row(Gap).Sized(height: Key);
        // Compares references, which works because Build passes the very arrays of Letters. This
        // row has eight letters; shift and back make it ten keys.
        bool isLast = row == Letters[^1];
        if (isLast) made.Add(Special("arrow-up", Shift));
        for (int i = 0; i < row[0].Length; i++)
        {
            // The handler needs its own copy: the loop shares one i, which would stand past the
            // row's end by the time a key is pressed.
            int place = i;
            SceneObject letter = Text(row[0][i..(i + 1)], Theme.Heading with { Align = TextAlign.Center }).Out(out Label label).Fill();
            SceneObject key = Press(letter, () => Type(row[layer][place..(place + 1)]));
            keys.Add((label, row, i));
            made.Add(key.Sized(Key));
        }

        if (isLast) made.Add(Special("back", Back));
        return made;
    }

    /// <summary>
    /// Wide keys take in the gaps they cover, so seven keys still fill ten columns: 4 + 3 + 1 + 2.
    /// </summary>
    SceneObject LastRow() => Make.Row(Gap, default,
        Word("#+=", () => Turn(layer == 2 ? 0 : 2)).Named("SIGNS").Sized(Key),
        Word("é ñ", () => Pressed.Raise(Accent)).Named(Accent).Sized(Key),
        Word("-", () => Type("-")).Sized(Key), Word("_", () => Type("_")).Sized(Key),
        Word("Space", () => Type(" ")).Sized(3 * Key + 2 * Gap), Word(",", () => Type(",")).Sized(Key),
        Word("Done", () => Pressed.Raise(Enter)).Sized(2 * Key + Gap)).Sized(height: Key);

    SceneObject Special(string icon, string key) => Press(Icon(icon).Pin(Side.Center, 0, 0, 30, 30), () =>
    {
        if (key == Shift) Turn(layer == 1 ? 0 : 1);
        else Pressed.Raise(key);
    }).Named(key).Sized(Key);

    static SceneObject Word(string text, Action press) => Press(Text(text, Theme.Control with { Align = TextAlign.Center }).Fill(), press);

    static SceneObject Press(SceneObject face, Action press)
    {
        SceneObject key = Pressable(ButtonLook.Secondary).Holding(face).Out(out Button button);
        // VRKeyboardWrapper types into the selected text field, so a key that took the focus would
        // end the typing.
        button.CanHaveFocus = false;
        button.Clicked.AddLasting(press);
        return key;
    }

    /// <summary>One capital is enough for a name.</summary>
    void Type(string letter)
    {
        Pressed.Raise(letter);
        if (layer == 1) Turn(0);
    }

    void Turn(int to)
    {
        layer = to;
        // Cuts by place without a check, so the three strings of a row must be equally long.
        foreach ((Label label, string[] row, int place) in keys) label.Text = row[layer][place..(place + 1)];
    }
}
