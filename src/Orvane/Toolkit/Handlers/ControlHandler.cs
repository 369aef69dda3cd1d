using Engine;

namespace Orvane;

/// <summary>
/// Ties a control to the store: what the user does with it becomes an action, and what the state says can be shown on it
/// without dispatching anything. Looks for the control on its own object when it is given none.
/// </summary>
public abstract class ControlHandler<T> : ProplessComponent where T : Component
{
    T? control;

    /// <summary>Looked for on demand: a control under a hidden screen is set before its object has ever been active.</summary>
    protected T? Control
    {
        get => control.Live() ?? (HasObject ? control = Object.Get<T>() : null);
        init => control = value;
    }

    /// <summary>Listens to what the user does.</summary>
    protected abstract void Bind(T control);

    protected sealed override void OnCreated()
    {
        if (Control is { } found) Bind(found);
        else Logger.Warn("{0}", $"{GetType().Name} {Object.Name} ({GetType().FullName}) has no {typeof(T).FullName} component");
    }
}
