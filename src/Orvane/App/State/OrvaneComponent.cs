using Kelvo;

namespace Orvane;

/// <summary>Base of every component that is rendered from the program's state.</summary>
public abstract class OrvaneComponent<TProps> : Component<OrvaneState, OrvaneAction, TProps> where TProps : struct
{
    protected sealed override Store<OrvaneState, OrvaneAction> GetStore() => OrvaneStore.Instance;

    protected void Dispatch(ACTIONS type, object? data = null) => Dispatch(new OrvaneAction(type, data));
}

/// <summary>Base of components that only dispatch.</summary>
public abstract class ProplessComponent : Behaviour<OrvaneState, OrvaneAction>
{
    protected sealed override Store<OrvaneState, OrvaneAction> GetStore() => OrvaneStore.Instance;

    protected void Dispatch(ACTIONS type, object? data = null) => Dispatch(new OrvaneAction(type, data));
}
