/*
 * Ties a button's click to one dispatched OrvaneAction. On the first frame the base handler builds
 * the action from its type and data, unless SetAction has done so already, and subscribes Click to
 * the button. The typed subclasses store their required value as data before they let the base do
 * this.
 */
using Engine.Ui;

namespace Orvane;

/// <summary>A click dispatches an action, always the same record: whoever keeps it sees its latest contents.</summary>
public class UIButtonHandler : ControlHandler<Button>
{
    OrvaneAction? action;
    object? data;

    public ACTIONS MyButtonActionType { get; init; }
    public Button? UIButton { get => Control; init => Control = value; }
    public object? Data { get => data; init => data = value; }

    /// <summary>
    /// Updates the action too if it exists; before that only the field is set, and the action takes
    /// it over when it is built.
    /// </summary>
    public virtual void SetData(object? data)
    {
        this.data = data;
        if (action != null) action.Data = data;
    }

    /// <summary>
    /// Makes a new object with the current data, so holders of an earlier action no longer see
    /// changes.
    /// </summary>
    public void SetAction(ACTIONS type) => action = new OrvaneAction(type, Data);

    public bool Click()
    {
        // Until SetAction or the first frame has made an action, a click sends nothing and still
        // returns true.
        if (action != null) Dispatch(action);
        return true;
    }

    protected override void OnFirstFrame()
    {
        action ??= new OrvaneAction(MyButtonActionType, Data);
        UIButton?.Clicked.AddLasting(() => Click());
    }
}

public sealed class UIButtonWithBoolDataHandler : UIButtonHandler
{
    public required bool BoolData { get; init; }

    protected override void OnFirstFrame()
    {
        // Must come before the base call, which builds the action from Data; it overwrites any
        // Data given by an initializer.
        SetData(BoolData);
        base.OnFirstFrame();
    }
}

public sealed class UIButtonWithIntDataHandler : UIButtonHandler
{
    public required int IntData { get; init; }

    protected override void OnFirstFrame()
    {
        SetData(IntData);
        base.OnFirstFrame();
    }
}

public sealed class UIButtonWithStringDataHandler : UIButtonHandler
{
    public required string StringData { get; init; }

    protected override void OnFirstFrame()
    {
        SetData(StringData);
        base.OnFirstFrame();
    }
}
