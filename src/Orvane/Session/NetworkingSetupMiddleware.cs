namespace Orvane;

/// <summary>The place to find, host and join sessions. There are none yet.</summary>
public sealed class NetworkingSetupMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
