using Engine.Ui;

namespace Orvane;

/// <summary>Dispatches whether a toggle is on when the user flips it. How it looks is the toggle's own business.</summary>
public class UIToggleHandler : ControlHandler<Toggle>
{
    ACTIONS? actionType;

    public ACTIONS MyButtonActionType { get => actionType ?? ACTIONS.NONE; init => actionType = value; }
    public Toggle? UIToggle { get => Control; init => Control = value; }

    public void ManuallySetValue(bool on) => UIToggle?.Show(on);

    public void SetInteractable(bool interactable)
    {
        if (UIToggle != null) UIToggle.IsInteractable = interactable;
    }

    public void SetAction(ACTIONS type) => actionType = type;

    protected virtual void valueToggled(bool on) => Dispatch(MyButtonActionType, on);

    protected override void Bind(Toggle toggle) => toggle.Changed.AddLasting(valueToggled);
}
