namespace Orvane;

/// <summary>The place to carry actions between the devices of a session. There are no sessions yet.</summary>
public sealed class NetworkingMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
