namespace Orvane;

/// <summary>The small rules that tie input, plays and quizzes together.</summary>
public sealed class GameSystemMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
