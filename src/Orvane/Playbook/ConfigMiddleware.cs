namespace Orvane;

/// <summary>Keeps the playbook up to date.</summary>
public sealed class ConfigMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
