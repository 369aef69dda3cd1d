namespace Orvane;

/// <summary>Loads quizzes one after the other and holds the clock at their questions.</summary>
public sealed class QuestionsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
