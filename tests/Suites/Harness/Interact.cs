using System.Runtime.CompilerServices;
using Engine;
using Engine.Testing;
using Engine.Ui;

namespace Suites;

/// <summary>Uses controls as a person does: with the mouse, and only when nothing hides, covers or disables them. Waits until that is so.</summary>
public static class Interact
{
    static Hand Hand => new(World.Current);

    public static void Click(Control control, [CallerArgumentExpression(nameof(control))] string what = "",
        [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1)
    {
        Reach(() => control, what, filePath, lineNum);
        Hand.Click(control.Object);
    }

    /// <summary>Also waits until there is such a control.</summary>
    public static void FindAndClick(Func<Control?> getter, [CallerArgumentExpression(nameof(getter))] string what = "",
        [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1) =>
        Hand.Click(Reach(getter, what, filePath, lineNum).Object);

    /// <summary>Drags the knob to where the value lies.</summary>
    public static void SetSlider(Slider slider, float value, [CallerArgumentExpression(nameof(slider))] string what = "",
        [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1)
    {
        Reach(() => slider, what, filePath, lineNum);
        Hand.Slide(slider, value);
    }

    /// <summary>Opens the list and clicks the option.</summary>
    public static void Choose(Dropdown dropdown, int index, [CallerArgumentExpression(nameof(dropdown))] string what = "",
        [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1)
    {
        Click(dropdown, what, filePath, lineNum);
        FindAndClick(() => Orvane.Find.ToggleWithText(dropdown.Options[index]), what, filePath, lineNum);
    }

    /// <summary>Types over what stands in the field.</summary>
    public static void EnterText(TextField field, string text, [CallerArgumentExpression(nameof(field))] string what = "",
        [CallerFilePath] string filePath = "", [CallerLineNumber] int lineNum = -1)
    {
        Click(field, what, filePath, lineNum);
        Hand.Hit(Key.A, KeyModifiers.Control);
        Hand.Hit(Key.Backspace);
        Hand.Type(text);
    }

    static Control Reach(Func<Control?> getter, string what, string filePath, int lineNum)
    {
        string? hindrance = "it does not show.";
        Control? control = null;
        Wait.Run(() => (control = getter().Live()) != null && (hindrance = Hand.Hindrance(control.Object)) == null, Wait.defaultTimeout,
            () => $"Couldn't find button in call on line {lineNum} in file {Path.GetFileName(filePath)}: {what.TrimStart('(', ')', '=', '>', ' ')}: {hindrance}");
        return control!;
    }
}
