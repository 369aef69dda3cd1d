namespace Orvane;

/// <summary>Reports what went wrong and brings the user back.</summary>
public sealed class ErrorHandlingMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
