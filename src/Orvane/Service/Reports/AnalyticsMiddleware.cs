namespace Orvane;

/// <summary>The place to tell which parts of the program are used, where the user permits it. Nothing is told yet.</summary>
public sealed class AnalyticsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
