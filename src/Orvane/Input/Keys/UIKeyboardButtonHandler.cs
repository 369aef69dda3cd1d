/*
 * Passes pointer presses on to the scene's KeyToGamepadInputHandler and colours the key each frame
 * by what that handler reports as held.
 */
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>A key on the screen. It shows presses of the real key too.</summary>
public sealed class UIKeyboardButtonHandler(Key keycodeTrigger) : Component
{
    public static readonly Color Rest = Theme.Ink1.WithAlpha(0.62f);

    KeyToGamepadInputHandler? keyboard;
    bool isShownHeld;

    /// <summary>Held by a pointer.</summary>
    public bool IsPressed
    {
        get;
        set
        {
            // A repeated value ends here, so one press and one release are each recorded once.
            if (field == value) return;
            field = value;
            Keyboard?.RecordVirtualKeyPress(keycodeTrigger, value);
        }
    }

    KeyToGamepadInputHandler? Keyboard =>
        keyboard = keyboard.Live() ?? World.Scenes.Objects().Select(each => each.Get<KeyToGamepadInputHandler>()).FirstOrDefault(found => found != null);

    protected override void OnFrame()
    {
        // With no handler found, the key shows its own pointer state.
        bool isHeld = Keyboard?.IsHeld(keycodeTrigger) ?? IsPressed;
        if (isHeld == isShownHeld) return;
        isShownHeld = isHeld;
        Object.Get<RoundedImage>()!.Color = isHeld ? Theme.Text1 : Rest;
        // Needs a first child, whose graphics are recoloured in contrast to the plate.
        foreach (Graphic sign in Object.Children[0].GetAllBelow<Graphic>()) sign.Color = isHeld ? Theme.Ink1 : Theme.Text1;
    }
}
