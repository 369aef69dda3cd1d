namespace Orvane;

/// <summary>Fetches reports about opponents.</summary>
public sealed class ScoutingReportsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
