using Engine;
using Kelvo;

namespace Orvane;

/// <summary>The one store of a world. After a failed dispatch it stands still until the user has answered the error screen.</summary>
public sealed class OrvaneStore() : Store<OrvaneState, OrvaneAction>(Reduce, OrvaneMiddlewares.all)
{
    public static OrvaneStore Instance => World.Current.Find<OrvaneStore>() ?? ResetStore();

    /// <summary>Puts a fresh store in place. Who listened to the old one goes on listening to that.</summary>
    public static OrvaneStore ResetStore()
    {
        // From now on it hears of all that fails.
        World.Current.Get<ErrorReports>();
        var store = new OrvaneStore();
        World.Current.Set(store);
        return store;
    }

    public void Dispatch(ACTIONS type, object? data = null) => Dispatch(new OrvaneAction(type, data));

    public override void Dispatch(OrvaneAction action)
    {
        if (action.Action != ACTIONS.NONE) base.Dispatch(action);
    }

    protected override bool ShouldResumeProcessing(OrvaneAction action) =>
        action.Action is ACTIONS.ERROR_CONTINUE or ACTIONS.ERROR_SUBMIT_FEEDBACK;

    /// <summary>Stops the store and shows the error screen, whatever else fails on the way there.</summary>
    protected override void Error(Exception exception)
    {
        Log log = World.Current.Log;
        log.Error($"Error caught in Dispatch loop\n{exception}");
        stopProcessing = true;

        // A component that fails now is only one of many that are told. A middleware that fails keeps everybody from it.
        var action = new OrvaneAction(ACTIONS.ERROR_POST_ERROR, exception);
        if (!TryPost(action, 0) && appState.ActiveModeState.ActiveMode != ACTIVE_MODES.ERROR) TryPost(action, OrvaneMiddlewares.all.Count);
    }

    bool TryPost(OrvaneAction action, int startAtMiddleware)
    {
        try
        {
            DispatchUnsafe(action, startAtMiddleware);
            return true;
        }
        catch (Exception exception)
        {
            World.Current.Log.Exception(exception, "the way to the error screen");
            return false;
        }
    }

    static OrvaneState Reduce(OrvaneState old, OrvaneAction action)
    {
        try
        {
            return RootReducer.Reduce(old, action);
        }
        catch (Exception exception) when (action.Action == ACTIONS.ERROR_POST_ERROR)
        {
            World.Current.Log.Exception(exception, "error reduction");
            OrvaneState next = old.Clone();
            next.ActiveModeState = ActiveModeReducer.Reduce(old.ActiveModeState, action);
            return next;
        }
    }
}
