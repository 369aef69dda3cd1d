namespace Orvane;

/// <summary>Records how far the user has come with each play.</summary>
public sealed class ProgressionsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
