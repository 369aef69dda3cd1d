namespace Engine.Ui;

/// <summary>
/// Marks a menu, dialog or open list that has the user's attention while it is shown: keys and a controller move among its
/// controls and leave the rest alone.
/// </summary>
public sealed class Modal : Component
{
    /// <summary>Escape, or the controller's button for going back.</summary>
    public Signal Cancelled { get; } = new();

    protected override void OnEnabled() => World.Get<Focus>().Open(this);
    protected override void OnDisabled() => World.Get<Focus>().Close(this);
}
