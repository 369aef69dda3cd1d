namespace Orvane;

/// <summary>The place to report watched plays and finished quizzes to the team. Nothing is reported yet.</summary>
public sealed class UsageDataMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
