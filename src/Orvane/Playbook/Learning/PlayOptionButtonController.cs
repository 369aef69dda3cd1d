/*
 * Makes and drives the small button for one option of a play, with a short label above a bar in
 * the option's colour. Build creates the object and serves as the template from which
 * LearnSubPanelController makes its buttons. For each play the controller then calls SetData,
 * SetName, SetColor and Select, with SetData before SetName because both write the label.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Chooses one option of the play in the learn panel.</summary>
public sealed class PlayOptionButtonController : UIButtonHandler
{
    public required RoundedImage background { get; init; }
    public required Image optionImage { get; init; }
    public required FadeGroup optionCanvasGroup { get; init; }
    public required Label text { get; init; }

    public static SceneObject Build()
    {
        // The plate with the white rim marks the chosen option. It lies outside the fading
        // content, and Select switches it on and off.
        SceneObject plate = Plate(Theme.Ink3, Theme.ControlRadius).Fill().Out(out RoundedImage background);
        background.Rim = new Rim(2, Color.White);
        SceneObject content = Box(
            Text("", Theme.Control with { Weight = 700, Align = TextAlign.Center }).Pin(Side.Top, 0, 10, 48, 24).Out(out Label text),
            Pill(Color.White).Pin(Side.Bottom, 0, 11, 32, 8).Out(out RoundedImage color)).Fill().With(new FadeGroup()).Out(out FadeGroup fade);
        return Pressable(ButtonLook.Quiet).Named("PlayOption").Holding(plate, content).With(new PlayOptionButtonController
        {
            MyButtonActionType = ACTIONS.LEARN_PANEL_SET_OPTION,
            background = background,
            optionImage = color,
            optionCanvasGroup = fade,
            text = text,
        });
    }

    /// <param name="data">The option's index.</param>
    public override void SetData(object? data)
    {
        // The index must be an int and not null, as the cast below unboxes it. Index 0 gives "A",
        // index 2 gives "C".
        base.SetData(data);
        text.Text = ((char)('A' + (int)data!)).ToString();
    }

    /// <summary>Two letters for the name, which is written out under the mouse; an option without one keeps its letter.</summary>
    public void SetName(string name)
    {
        Object.Hinted(name);
        string[] words = name.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // "Zone Press Left" gives "ZP" and "Zone" gives "Zo". The Min keeps a word of one letter
        // from being cut beyond its end, and a name that is blank leaves the letter from SetData.
        if (words.Length > 0) text.Text = words.Length > 1 ? $"{words[0][0]}{words[1][0]}" : words[0][..Math.Min(2, words[0].Length)];
    }

    public void SetColor(string colorString) => optionImage.Color = ColorOf(colorString);

    /// <summary>Options name their colour, or write it as a number.</summary>
    public static Color ColorOf(string text) => Colors.IsStandardColor(text) ? Colors.ColorStringToColor(text) : Colors.UnparsedHexStringToColor(text);

    public void Select(bool state)
    {
        // Options that are not chosen lose the plate and show label and colour at half strength.
        background.Object.SetActive(state);
        optionCanvasGroup.Opacity = state ? 1 : 0.5f;
    }
}
