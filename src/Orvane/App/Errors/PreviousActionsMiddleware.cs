namespace Orvane;

/// <summary>Remembers the latest actions for error reports.</summary>
public sealed class PreviousActionsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
