using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Engine.Testing;
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>
/// Uses controls as a person does: with the mouse, and only when nothing hides, covers or disables them. Waits until that is so;
/// what it still lacks after that stands in the failure, with the line that asked for it.
/// </summary>
public static class Interact
{
    static Hand Hand => new(World.Current);

    /// <summary>Presses the control of this name.</summary>
    public static void Press(string name, [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1) =>
        Hand.Click(Reach(() => Find.ComponentsInAllScenes<Control>().Select(each => each.Object).Where(each => each.Name == name), name, filePath, lineNum));

    /// <summary>Presses the button on which this text stands; where it is part of several, the one that says the least else.</summary>
    public static void PressText(string text, [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1) =>
        Hand.Click(Reach(() => Find.ComponentsInAllScenes<Button>().Select(button => (button, Length: LengthOf(button, text)))
            .Where(each => each.Length < int.MaxValue).OrderBy(each => each.Length).Select(each => each.button.Object), text, filePath, lineNum));

    public static void FindAndClick(Func<Control?> getter, [CallerArgumentExpression(nameof(getter))] string what = "",
        [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1) =>
        Hand.Click(Reach(() => getter() is { } control ? [control.Object] : [], what, filePath, lineNum));

    public static void Click(Control control, [CallerArgumentExpression(nameof(control))] string what = "",
        [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1) => FindAndClick(() => control, what, filePath, lineNum);

    /// <summary>Drags the knob to where the value lies.</summary>
    public static void SetSlider(Slider slider, float value, [CallerArgumentExpression(nameof(slider))] string what = "",
        [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1)
    {
        Reach(() => [slider.Object], what, filePath, lineNum);
        Hand.Slide(slider, value);
    }

    /// <summary>Opens the list and clicks the option.</summary>
    public static void Choose(Dropdown dropdown, int index, [CallerArgumentExpression(nameof(dropdown))] string what = "",
        [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1)
    {
        Click(dropdown, what, filePath, lineNum);
        FindAndClick(() => Find.ToggleWithText(dropdown.Options[index]), what, filePath, lineNum);
    }

    /// <summary>Types over what stands in the field, and goes on to the next.</summary>
    public static void EnterText(TextField field, string text, [CallerArgumentExpression(nameof(field))] string what = "",
        [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1)
    {
        Click(field, what, filePath, lineNum);
        Hand.Hit(Key.A, KeyModifiers.Control);
        Hand.Hit(Key.Backspace);
        Hand.Type(text);
        Hand.Hit(Key.Tab);
    }

    /// <summary>Keeps a control pressed, and moves it like a stick by a part of half its width.</summary>
    public static void MoveAndHold(
        SceneObject control, float seconds, Vector2 move, [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1) =>
        Hand.Hold(Reach(() => [control], control.Name, filePath, lineNum), seconds, move * control.Get<UiRect>()!.PixelArea.Width / 2);

    public static void PointerDownAndUp(SceneObject control, float seconds, [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1) =>
        Hand.Hold(Reach(() => [control], control.Name, filePath, lineNum), seconds);

    static Vector2 Reach(Func<IEnumerable<SceneObject>> candidates, string what, string filePath, int lineNum)
    {
        string? hindrance = null;
        Vector2 pixel = default;
        Wait.Run(() => candidates().ToArray().Any(IsFree), Wait.defaultTimeout,
            () => $"Couldn't find button in call on line {lineNum} in file {Path.GetFileName(filePath)}: "
                + $"{what} {(hindrance == null ? "does not show." : $"- {hindrance}")}");
        World.Current.Find<Audience>()?.Follow(pixel);
        return pixel;

        bool IsFree(SceneObject control)
        {
            (pixel, hindrance) = Hand.Aim(control);
            return hindrance == null;
        }
    }

    static int LengthOf(Button button, string text) => button.Object.GetAllBelow<Label>()
        .Where(label => label.Text.Contains(text, StringComparison.Ordinal)).Select(label => label.Text.Length).DefaultIfEmpty(int.MaxValue).Min();
}
