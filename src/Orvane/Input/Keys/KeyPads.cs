/*
 * Lays out key buttons on a grid of columns and rows. Letter and Arrow differ only in the face
 * they give Button, which ties the plate to its key through a UIKeyboardButtonHandler; Pad gathers
 * the buttons under one group handler.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Keys on the screen, laid out as on a keyboard.</summary>
static class KeyPads
{
    /// <summary>
    /// Step is the distance between the starts of neighbouring keys, so 66 - 58 leaves a gap of 8.
    /// Column 2 starts at 132 and ends at 190.
    /// </summary>
    const float Size = 58, Step = 66;

    static readonly Rim Edge = new(2, Color.White.WithAlpha(0.55f));

    public static SceneObject Wasd() =>
        Pad("WASDKeys", Letter("W", Key.W, 1, 0), Letter("A", Key.A, 0, 1), Letter("S", Key.S, 1, 1), Letter("D", Key.D, 2, 1));

    public static SceneObject Arrows() => Pad("ArrowKeys",
        Arrow("^", Key.Up, "arrow-up", 1, 0), Arrow("<", Key.Left, "arrow-left", 0, 1),
        Arrow("v", Key.Down, "arrow-down", 1, 1), Arrow(">", Key.Right, "arrow-right", 2, 1));

    public static SceneObject RaiseAndLower() => Pad("RFKeys", Letter("R", Key.R, 0, 0), Letter("F", Key.F, 0, 1));

    static SceneObject Pad(string name, params ReadOnlySpan<SceneObject> keys) => Box(keys).Named(name).With(new UIKeyboardButtonGroupHandler());

    static SceneObject Letter(string sign, Key key, int column, int row) =>
        Button(sign, key, column, row, Text(sign, Theme.Heading with { Align = TextAlign.Center, IsTitle = false }));

    /// <summary>
    /// The sign only goes into the object's name here; what shows is the icon, 28 wide in the
    /// middle of the 58 wide key.
    /// </summary>
    static SceneObject Arrow(string sign, Key key, string icon, int column, int row) =>
        Button(sign, key, column, row, Box(Icon(icon).Pin(Side.Center, 0, 0, 28, 28)));

    static SceneObject Button(string sign, Key key, int column, int row, SceneObject face) =>
        Plate(UIKeyboardButtonHandler.Rest, Theme.ControlRadius).Named($"KeyOutline ({sign})")
            .At(column * Step, row * Step, Size, Size)
            .Set<RoundedImage>(image => image.Rim = Edge)
            .With(new UIKeyboardButtonHandler(key)).Holding(face.Fill());
}
