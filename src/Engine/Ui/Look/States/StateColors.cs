namespace Engine.Ui;

/// <summary>What something on a control looks like in each of its states.</summary>
public readonly record struct StateColors(Color Normal, Color Hovered, Color Pressed, Color Disabled)
{
    /// <summary>The same for as long as the control can be used.</summary>
    public StateColors(Color usable, Color disabled) : this(usable, usable, usable, disabled) { }

    public Color this[ControlState state] => state switch
    {
        ControlState.Hovered => Hovered,
        ControlState.Pressed => Pressed,
        ControlState.Disabled => Disabled,
        _ => Normal,
    };
}
