using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Shows the keyboard as long as the user has a text field chosen, and types into that.</summary>
public sealed class VRKeyboardWrapper(SceneObject keyboard) : Component
{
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
        else World.Input.Post(new InputEvent(InputKind.Text) { Text = key });
    }
}
