namespace Orvane;

/// <summary>Loads the looks of the user's teams.</summary>
public sealed class TeamConfigurationMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
