namespace Engine.Ui;

/// <summary>Marks the chosen row of an open list.</summary>
sealed class RowLook : Component
{
    public required Label Text { get; init; }
    public required SceneObject Check { get; init; }

    protected override void OnEnabled()
    {
        bool isChosen = Object.Get<Toggle>() is { IsOn: true };
        Text.Weight = isChosen ? 700 : 400;
        Check.SetActive(isChosen);
    }
}
