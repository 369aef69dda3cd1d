namespace Orvane;

/// <summary>Finds, hosts and joins sessions.</summary>
public sealed class NetworkingSetupMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
