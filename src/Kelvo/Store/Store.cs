using System.Collections.Immutable;
using System.Runtime.ExceptionServices;
using Engine;

namespace Kelvo;

/// <summary>
/// Owns the state and is the only way to change it: an action passes the middlewares in order, then the root reducer.
/// An action dispatched while another is under way is finished first; subscribers hear once, after the outermost one.
/// </summary>
public abstract class Store<TState, TAction>
    where TState : BaseStateContainer, new()
    where TAction : class
{
    public delegate void UpdateDelegate(TState oldState, TState newState, int updateId);

    /// <summary>Answers to answers that go deeper than this never end.</summary>
    const int DeepestDispatch = 50;

    readonly Func<TState, TAction, TState> rootReducer;
    readonly MiddlewareManager<TState, TAction> middlewareMgr;
    ImmutableArray<UpdateDelegate> subscribers = [];
    int updateId;
    int processing, depth;

    protected Store(Func<TState, TAction, TState> rootReducer, IReadOnlyList<Middleware<TState, TAction>> middlewares)
    {
        this.rootReducer = rootReducer;
        middlewareMgr = new MiddlewareManager<TState, TAction>(this, middlewares);
    }

    /// <summary>Each action that reaches the root reducer puts a new root here. <see cref="BaseStateContainer"/> says what the old one still knows.</summary>
    public TState appState { get; private set; } = new();

    /// <summary>While set, only actions that <see cref="ShouldResumeProcessing"/> accepts are let in.</summary>
    protected bool stopProcessing { get; set; }

    /// <summary>Who subscribes or leaves while the others are being told counts from the next update on.</summary>
    public event UpdateDelegate OnStoreUpdate
    {
        add => subscribers = subscribers.Add(value);
        remove => subscribers = subscribers.Remove(value);
    }

    /// <summary>The entry for everybody. Whatever fails ends up in <see cref="Error"/>, never at the caller.</summary>
    public virtual void Dispatch(TAction action)
    {
        if (stopProcessing)
        {
            if (!ShouldResumeProcessing(action)) return;
            stopProcessing = false;
        }

        try
        {
            if (++depth > DeepestDispatch) throw new InvalidOperationException($"Whoever hears of {action} dispatches anew without end.");
            DispatchUnsafe(action, 0);
        }
        catch (Exception exception)
        {
            Error(exception);
        }
        finally
        {
            depth--;
        }
    }

    /// <summary>Subscribers hear once of everything that is dispatched meanwhile, after the last of it.</summary>
    public void Together(Action dispatches)
    {
        TState oldState = appState;
        processing++;
        try { dispatches(); }
        finally
        {
            if (--processing <= 0)
            {
                processing = 0;
                try { if (appState != oldState) Notify(oldState); }
                catch (Exception exception) { Error(exception); }
            }
        }
    }

    /// <summary>Processes an action from one of the middlewares on, without looking at the stop flag and without catching errors.</summary>
    public void DispatchUnsafe(TAction action, int startAtMiddleware)
    {
        processing++;
        bool wasStopped = stopProcessing;
        TState oldState;
        try
        {
            TAction? surviving = middlewareMgr.ProcessAction(action, startAtMiddleware);
            oldState = appState;
            // An error on the way has stopped the store, and what it shows must not be overwritten.
            if (surviving != null && (wasStopped || !stopProcessing)) appState = rootReducer(oldState, surviving);
        }
        catch
        {
            processing = 0;
            throw;
        }

        // An error in a nested dispatch has set the count to 0 already, so that it may be below 0 here.
        if (--processing > 0) return;
        processing = 0;
        Notify(oldState);
    }

    /// <summary>Called after a dispatch has failed.</summary>
    protected virtual void Error(Exception exception) { }

    /// <summary>Whether an action sets a stopped store going again.</summary>
    protected virtual bool ShouldResumeProcessing(TAction action) => false;

    void Notify(TState oldState)
    {
        int id = ++updateId;
        TState newState = appState;
        Exception? failure = null;
        foreach (UpdateDelegate subscriber in subscribers)
        {
            try
            {
                subscriber(oldState, newState, id);
            }
            catch (Exception exception)
            {
                // The others must hear of the change all the same; the first failure then counts as the dispatch's own.
                if (failure == null) failure = exception;
                else World.Current.Log.Exception(exception, "store update");
            }
        }

        // A subscriber may have dispatched, so this is not always the state that was announced.
        appState.UnsetDirtyRecursively();
        if (failure != null) ExceptionDispatchInfo.Throw(failure);
    }
}
