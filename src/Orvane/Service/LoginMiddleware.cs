namespace Orvane;

/// <summary>Signs users in and out.</summary>
public sealed class LoginMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
