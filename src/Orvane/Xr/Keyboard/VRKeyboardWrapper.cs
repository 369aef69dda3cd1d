using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Shows the keyboard as long as the user has a text field chosen, and types into that.</summary>
public sealed class VRKeyboardWrapper(SceneObject keyboard) : Component
{
    /// <summary>What the accent key makes of a letter, one after the other.</summary>
    static readonly string[] Accents =
        ["aáàâäãåæăą", "cçčć", "dďđð", "eéèêëěę", "gğ", "iíìîï", "lłľ", "nñńň", "oóòôöõøőœ", "rř", "sšśşß", "tťț", "uúùûüůű", "yýÿ", "zžźż"];

    /// <summary>A hand cannot put the caret between two letters, so it stays at the end.</summary>
    TextField? ActiveTextField => World.Get<Focus>().Selected as TextField;

    protected override void OnCreated() => keyboard.Get<VRKeyboard>()!.Pressed.AddLasting(HandleClick);

    protected override void OnFrame()
    {
        keyboard.SetActive(ActiveTextField != null);
        if (ActiveTextField is not { } field) return;
        int end = field.Text.Length;
        if ((field.Caret, field.SelectionAnchor) != (end, end)) field.Select(end, end);
    }

    void HandleClick(string key)
    {
        if (ActiveTextField == null) return;
        if (key == VRKeyboard.Enter) World.Get<Focus>().Select(null);
        else if (key == VRKeyboard.Back) World.Input.Post(new InputEvent(InputKind.KeyDown) { Key = Key.Backspace });
        else if (key != VRKeyboard.Accent) World.Input.Post(new InputEvent(InputKind.Text) { Text = key });
        else if (ActiveTextField.Text is [.., var last] && NextAccent(last) is { } next)
        {
            HandleClick(VRKeyboard.Back);
            HandleClick(next);
        }
    }

    static string? NextAccent(char letter)
    {
        char small = char.ToLowerInvariant(letter);
        if (Array.Find(Accents, each => each.Contains(small)) is not { } all) return null;
        char next = all[(all.IndexOf(small) + 1) % all.Length];
        return $"{(small == letter ? next : char.ToUpperInvariant(next))}";
    }
}
