namespace Engine.Ui;

/// <summary>Turns a dropdown's arrow over and holds its plate light while its list is open.</summary>
sealed class DropdownLook : Component
{
    Dropdown? dropdown;

    public required Image Arrow { get; init; }

    protected override void OnEnabled()
    {
        dropdown = Object.Get<Dropdown>();
        dropdown?.StateChanged.Add(Follow);
        Follow();
    }

    protected override void OnDisabled() => dropdown?.StateChanged.Remove(Follow);

    void Follow()
    {
        bool isOpen = dropdown is { IsOpen: true };
        Arrow.Sprite = Sprite.Icon(isOpen ? "chevron-up" : "chevron-down");
        Object.Get<StateTint>()!.IsChosen = isOpen;
    }
}
