using Engine.Ui;

namespace Orvane;

/// <summary>Dispatches the index of the button that the user clicks, also when it was chosen already.</summary>
public class RadioButtonGroup : ControlHandler<RadioGroup>
{
    public ACTIONS Action { get; init; }

    public void UpdateButtonsWithoutInvoke(int index) => Control?.Show(index);

    protected virtual void buttonInGroupClicked(int index) => Dispatch(Action, index);

    protected override void Bind(RadioGroup group) => group.Changed.AddLasting(buttonInGroupClicked);
}
