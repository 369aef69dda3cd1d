namespace Kelvo;

/// <summary>Walks actions through the middlewares of a store.</summary>
sealed class MiddlewareManager<TState, TAction>
    where TState : BaseStateContainer, new()
    where TAction : class
{
    readonly Store<TState, TAction> store;
    readonly Middleware<TState, TAction>[] middlewares;
    readonly Action<TAction> dispatch;

    public MiddlewareManager(Store<TState, TAction> store, IReadOnlyList<Middleware<TState, TAction>> middlewares)
    {
        this.store = store;
        this.middlewares = [.. middlewares];
        dispatch = store.Dispatch;
        for (int i = 0; i < this.middlewares.Length; i++)
        {
            int next = i + 1;
            this.middlewares[i].DispatchForward = action => store.DispatchUnsafe(action, next);
        }
    }

    /// <summary>The action as the last middleware passed it on, or null when one kept it back.</summary>
    public TAction? ProcessAction(TAction action, int startAt)
    {
        TAction? current = action;
        for (int i = startAt; i < middlewares.Length && current != null; i++)
            current = middlewares[i].HandleAction(store.appState, dispatch, current);
        return current;
    }
}
