namespace Engine.Ui;

/// <summary>Shows the page that belongs to the chosen button of the <see cref="RadioGroup"/> on its object, and hides the others.</summary>
public sealed class Tabs : Component
{
    RadioGroup? group;

    public required IReadOnlyList<SceneObject> Pages { get; init; }

    protected override void OnEnabled()
    {
        group = Object.Get<RadioGroup>();
        group?.ChoiceShown.Add(Follow);
        Follow();
    }

    protected override void OnDisabled() => group?.ChoiceShown.Remove(Follow);

    void Follow()
    {
        for (int i = 0; i < Pages.Count; i++) Pages[i].SetActive(i == group?.Value);
    }
}
