using Engine.Ui;

namespace Orvane;

/// <summary>Dispatches the text of a field when the user is done with it, and if wanted with every letter.</summary>
public class UIInputHandler : ControlHandler<TextField>
{
    public ACTIONS InputEndEditAction { get; init; }
    public bool Option_OnValueChanged { get; init; }

    protected override void Bind(TextField field)
    {
        // The event's own text: scripted runs type by events alone.
        field.Ended.AddLasting(text => Dispatch(InputEndEditAction, text));
        if (Option_OnValueChanged) field.Changed.AddLasting(text => Dispatch(InputEndEditAction, text));
    }
}

/// <summary>The same for the forms that name it so.</summary>
public sealed class UIVanillaInputHandler : UIInputHandler;
