namespace Engine.Ui;

/// <summary>Turns a dropdown's arrow over and holds its plate light while its list is open. A narrow one keeps its room for the text.</summary>
sealed class DropdownLook : Component
{
    Dropdown? dropdown;

    /// <summary>Below this a sign beside the text leaves too little of it.</summary>
    const float Narrow = 200;

    public required Image Arrow { get; init; }
    public required Label Caption { get; init; }

    /// <summary>Left of the text.</summary>
    public SceneObject? Sign { get; init; }

    protected override void OnCreated()
    {
        Object.Get<UiRect>()!.SizeChanged += MakeRoom;
        MakeRoom();
    }

    void MakeRoom()
    {
        bool isNarrow = Object.Get<UiRect>()!.Width is > 0 and < Narrow;
        Sign?.SetActive(!isNarrow);
        Caption.Object.Fill(isNarrow ? new Padding(12, 0, 34, 0) : new Padding(Sign == null ? 16 : 50, 0, 44, 0));
        Arrow.Object.Pin(Side.Right, isNarrow ? 10 : 14, 0, 20, 20);
    }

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
