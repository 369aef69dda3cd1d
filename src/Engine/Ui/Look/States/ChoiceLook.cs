namespace Engine.Ui;

/// <summary>Lets the chosen button of a radio group stand out: its tints take their chosen colours, its texts are bold.</summary>
public sealed class ChoiceLook : Component
{
    RadioGroup? group;

    protected override void OnEnabled()
    {
        group = Object.Get<RadioGroup>();
        group?.ChoiceShown.Add(Follow);
        Follow();
    }

    protected override void OnDisabled() => group?.ChoiceShown.Remove(Follow);

    void Follow()
    {
        for (int i = 0; i < group?.Buttons.Count; i++)
        {
            SceneObject button = group.Buttons[i].Object;
            foreach (StateTint tint in button.GetAllBelow<StateTint>(alsoInactive: true)) tint.IsChosen = i == group.Value;
            foreach (Label label in button.GetAllBelow<Label>(alsoInactive: true)) label.Weight = i == group.Value ? 700 : 500;
        }
    }
}
