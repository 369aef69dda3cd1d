/*
 * Sends picks from Bind through the overridable valueChanged to Dispatch, while ManuallySetValue
 * goes straight to the dropdown's Show and does nothing when there is none.
 */
using Engine.Ui;

namespace Orvane;

/// <summary>Dispatches the index of the option that the user picks.</summary>
public class UIDropdownHandler : ControlHandler<Dropdown>
{
    public ACTIONS DropdownActionType { get; init; }
    public Dropdown? Dropdown { get => Control; init => Control = value; }

    public void ManuallySetValue(int index) => Dropdown?.Show(index);

    protected virtual void valueChanged(int index) => Dispatch(DropdownActionType, index);

    protected override void Bind(Dropdown dropdown) => dropdown.Changed.AddLasting(valueChanged);
}
