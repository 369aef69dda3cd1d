namespace Orvane;

/// <summary>Tells which parts of the program are used, where the user permits it.</summary>
public sealed class AnalyticsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
