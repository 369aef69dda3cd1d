namespace Engine.Ui;

/// <summary>Puts a light plate with dark content under the chosen button of a radio group.</summary>
public sealed class ChoiceLook : Component
{
    static readonly StateColors Clear = new(Color.Clear, Theme.Hover, Theme.Press, Color.Clear),
        Chosen = new(Theme.Text1, Theme.Text1), Quiet = new(Theme.Text2, Theme.TextOff), Dark = new(Theme.TextPaper, Theme.TextPaper);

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
            bool isChosen = i == group.Value;
            foreach (StateTint tint in group.Buttons[i].Object.GetAllBelow<StateTint>(alsoInactive: true))
                tint.Colors = tint.Object == group.Buttons[i].Object ? isChosen ? Chosen : Clear : isChosen ? Dark : Quiet;
            foreach (Label label in group.Buttons[i].Object.GetAllBelow<Label>(alsoInactive: true)) label.Weight = isChosen ? 700 : 500;
        }
    }
}
