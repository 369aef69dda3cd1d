using Engine;
using Kelvo;

namespace Orvane;

/// <summary>The one store of a world. After a failed dispatch it stands still until the user has answered the error screen.</summary>
public sealed class OrvaneStore() : Store<OrvaneState, OrvaneAction>(RootReducer.Reduce, OrvaneMiddlewares.all)
{
    public static OrvaneStore Instance => World.Current.Find<OrvaneStore>() ?? ResetStore();

    /// <summary>Puts a fresh store in place. Who listened to the old one goes on listening to that.</summary>
    public static OrvaneStore ResetStore()
    {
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

    protected override void Error(Exception exception)
    {
        World.Current.Log.Error("Error caught in Dispatch loop");
        World.Current.Log.Exception(exception, "dispatch");
        stopProcessing = true;
        DispatchUnsafe(new OrvaneAction(ACTIONS.ERROR_POST_ERROR, exception), 0);
    }
}
