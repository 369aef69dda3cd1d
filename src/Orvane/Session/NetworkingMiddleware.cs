namespace Orvane;

/// <summary>Carries actions between the devices of a session.</summary>
public sealed class NetworkingMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
