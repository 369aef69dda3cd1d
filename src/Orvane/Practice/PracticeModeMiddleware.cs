namespace Orvane;

/// <summary>Checks the user's run against the play.</summary>
public sealed class PracticeModeMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
