namespace Orvane;

/// <summary>The place to fetch reports about opponents. None are fetched yet.</summary>
public sealed class ScoutingReportsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
