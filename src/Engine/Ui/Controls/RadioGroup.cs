namespace Engine.Ui;

/// <summary>Buttons of which one is chosen. Without a list it takes the active buttons below its object.</summary>
public sealed class RadioGroup : Component
{
    int value;

    public List<Button> Buttons { get; init; } = [];

    /// <summary>Told for every click, also on the chosen button.</summary>
    public Signal<int> Changed { get; } = new();

    /// <summary>Raised when the looks of the buttons have to follow the choice.</summary>
    public Signal ChoiceShown { get; } = new();

    /// <summary>The chosen button; one outside the list chooses none.</summary>
    public int Value
    {
        get => value;
        set
        {
            Show(value);
            Changed.Raise(value);
        }
    }

    /// <summary>Chooses without telling <see cref="Changed"/>.</summary>
    public void Show(int value)
    {
        this.value = value;
        ChoiceShown.Raise();
    }

    protected override void OnCreated()
    {
        if (Buttons.Count == 0) Buttons.AddRange(Object.GetAllBelow<Button>());
        for (int i = 0; i < Buttons.Count; i++)
        {
            int index = i;
            Buttons[i].Clicked.AddLasting(() => Value = index);
        }
    }

    protected override void OnEnabled() => Show(value);
}
