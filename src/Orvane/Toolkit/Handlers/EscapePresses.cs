using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Lets the Escape key press the button on its object, when no dialog and no text is in the way. What was opened last closes first.</summary>
public sealed class EscapePresses : Component
{
    /// <summary>Nothing to see: while it is active, Escape sends an action.</summary>
    public static SceneObject Sending(ACTIONS action, object data) =>
        new SceneObject("Escape", new Button { CanHaveFocus = false }, new EscapePresses()).Sends(action, data).Off();

    protected override void OnEnabled() => World.Get<Opened>().InOrder.Add(this);

    protected override void OnDisabled() => World.Get<Opened>().InOrder.Remove(this);

    protected override void OnFrame()
    {
        var focus = World.Get<Focus>();
        if (World.Input.WasPressed(Key.Escape) && !focus.HasModal && !focus.HasCancelled && !focus.IsTyping) World.Get<Opened>().PressLast(focus);
    }

    sealed class Opened
    {
        public List<EscapePresses> InOrder { get; } = [];

        /// <summary>All of them hear the key, but one press is for one of them.</summary>
        public void PressLast(Focus focus)
        {
            if (InOrder.Select(each => each.Object.Get<Button>()).LastOrDefault(button => button is { IsUsable: true }) is not { } last) return;
            focus.UseUpEscape();
            if (focus.UsesKeys) focus.GoBackTo(focus.Dropped ?? last, last);
            last.Click();
        }
    }
}
