namespace Orvane;

/// <summary>Reports watched plays and finished quizzes to the team.</summary>
public sealed class UsageDataMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
