/*
 * Each class overrides just the change method that its base handler's Bind subscribes, so lookup,
 * binding and setting from code stay as inherited. The payload becomes a tuple, setting first.
 */
namespace Orvane;

// Controls of the settings screens: each sends the key of its setting together with the value.

public sealed class SettingsRadioButtonGroup : RadioButtonGroup
{
    public required SETTINGS Setting { get; init; }

    protected override void buttonInGroupClicked(int index) => Dispatch(Action, (Setting, index));
}

public sealed class UISettingsSliderHandler : UISliderHandler
{
    public required SETTINGS Setting { get; init; }

    protected override void valueChanged(float value)
    {
        // The two branches make different tuple types, (SETTINGS, int) and (SETTINGS, float), and
        // a receiver has to unpack the matching one. The cast cuts: 3.7 goes out as 3.
        if (SliderValueType == SLIDER_RETURN_TYPES.INT) Dispatch(ActionType, (Setting, (int)value));
        else Dispatch(ActionType, (Setting, value));
        // The base method that refreshes the label is not called here, so this does it.
        ManuallySetValue(value);
    }
}

public sealed class UISettingsToggleHandler : UIToggleHandler
{
    public required SETTINGS Setting { get; init; }

    protected override void valueToggled(bool on) => Dispatch(MyButtonActionType, (Setting, on));
}

public sealed class UISettingsDropdownHandler : UIDropdownHandler
{
    public required SETTINGS Setting { get; init; }

    protected override void valueChanged(int index) => Dispatch(DropdownActionType, (Setting, index));
}
