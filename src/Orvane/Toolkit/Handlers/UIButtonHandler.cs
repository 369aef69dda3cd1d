using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>A click dispatches an action, always the same record: whoever keeps it sees its latest contents.</summary>
public class UIButtonHandler : ControlHandler<Button>
{
    OrvaneAction? action;
    object? data;

    public ACTIONS MyButtonActionType { get; init; }

    /// <summary>The button on the handler's own object unless another is given.</summary>
    public Button? UIButton { get => Control; init => Control = value; }
    public object? Data { get => data; init => data = value; }

    public virtual void SetData(object? data)
    {
        this.data = data;
        if (action != null) action.Data = data;
    }

    public void SetAction(ACTIONS type) => action = new OrvaneAction(type, Data);

    public bool Click()
    {
        Dispatch(action ??= new OrvaneAction(MyButtonActionType, Data));
        return true;
    }

    protected override void Bind(Button button) => button.Clicked.AddLasting(() => Click());
}

public static class Sending
{
    /// <summary>Makes a button's click send an action.</summary>
    public static SceneObject Sends(this SceneObject button, ACTIONS action, object? data = null) =>
        button.With(new UIButtonHandler { MyButtonActionType = action, Data = data });

    /// <summary>For an action whose contents only the rendering knows, which gives them to the button's handler.</summary>
    public static SceneObject SendsWhatIsSet(this SceneObject button, ACTIONS action) =>
        button.With(new UIButtonHandler { MyButtonActionType = action });
}
