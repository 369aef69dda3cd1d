using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Lets the Escape key press the button on its object, when no dialog and no text is in the way.</summary>
public sealed class EscapePresses : Component
{
    protected override void OnFrame()
    {
        var focus = World.Get<Focus>();
        if (World.Input.WasPressed(Key.Escape) && !focus.HasModal && !focus.IsTyping && Object.Get<Button>() is { IsUsable: true } button) button.Click();
    }
}
