using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Sends one action, always the same object, whenever its button is clicked.</summary>
public class UIButtonHandler : ProplessComponent
{
    OrvaneAction? action;

    public ACTIONS MyButtonActionType { get; init; }

    /// <summary>The button on the handler's own object unless another is given.</summary>
    public Button? UIButton { get; set; }
    public object? Data { get; set; }

    public virtual void SetData(object? data)
    {
        Data = data;
        if (action != null) action.Data = data;
    }

    public void SetAction(ACTIONS type) => action = new OrvaneAction(type, Data);

    public bool Click()
    {
        Dispatch(action ??= new OrvaneAction(MyButtonActionType, Data));
        return true;
    }

    protected override void OnCreated()
    {
        UIButton ??= Object.Get<Button>();
        if (UIButton == null) Logger.Warn("{0}", $"{GetType().Name} {Object.Name} has no {typeof(Button).FullName} component");
        else UIButton.Clicked.AddLasting(() => Click());
    }
}

public static class Sending
{
    /// <summary>Makes a button's click send an action.</summary>
    public static SceneObject Sends(this SceneObject button, ACTIONS action, object? data = null)
    {
        button.Add(new UIButtonHandler { MyButtonActionType = action, Data = data });
        return button;
    }
}
