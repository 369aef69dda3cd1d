namespace Engine.Ui;

/// <summary>
/// Marks a menu, dialog or open list that has the user's attention while it is shown: keys and a controller move among its
/// controls and leave the rest alone. Among several the one that lies on top has them.
/// </summary>
/// <example>
/// <c>TextField("Name").FocusedFirst()</c> has the focus when the dialog comes up;
/// <c>Button("Save", ButtonLook.Primary).PressedByEnter()</c> answers Enter wherever that means nothing else.
/// </example>
public sealed class Modal : Component
{
    /// <summary>Escape, or the controller's button for going back.</summary>
    public Signal Cancelled { get; } = new();

    protected override void OnEnabled() => World.Get<Focus>().Open(this);
    protected override void OnDisabled() => World.Get<Focus>().Close(this);
}

/// <summary>Marks a panel that comes up beside others and leaves them usable: Tab starts in it, and leads back when it has gone.</summary>
public sealed class Forefront : Component
{
    Control? opener;

    protected override void OnEnabled()
    {
        var focus = World.Get<Focus>();
        focus.Forefronts.Add(this);
        opener = focus.UsesKeys ? focus.Place : null;
    }

    protected override void OnDisabled()
    {
        var focus = World.Get<Focus>();
        focus.Forefronts.Remove(this);
        if (opener != null && focus.UsesKeys && focus.Place?.Object.IsWithin(Object) != false) focus.GoBackTo(opener);
    }
}
