namespace Kelvo;

/// <summary>Sees every action before it is reduced, and may answer it, rewrite it or keep it back.</summary>
public abstract class Middleware<TState, TAction>
    where TState : BaseStateContainer, new()
    where TAction : class
{
    /// <summary>
    /// Takes an action through the later middlewares and the reducers at once. Whoever calls it returns null afterwards,
    /// so that the action is not processed twice.
    /// </summary>
    public Action<TAction> DispatchForward { get; internal set; } = _ => throw new InvalidOperationException("The middleware belongs to no store.");

    /// <param name="state">The state as earlier middlewares and their own actions have left it.</param>
    /// <param name="dispatch">Dispatches another action; it is completely processed when the call returns.</param>
    /// <returns>The action to pass on, or null to keep it back.</returns>
    public abstract TAction? HandleAction(TState state, Action<TAction> dispatch, TAction action);
}
